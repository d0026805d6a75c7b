namespace Marrowgate.Art.Kit;

/// <summary>
/// Layouts and tables that pictures are painted after; Art.csproj lists them. A painter names one by its whole path from the checkout,
/// in one piece: only so is it found by Sources, which has the pictures painted anew when the file changes.
/// </summary>
public static class Embedded
{
    /// <summary>The cells of each line that is neither empty nor a comment.</summary>
    public static IEnumerable<string[]> Rows(string path, char between)
    {
        using var reader = new StreamReader(typeof(Embedded).Assembly.GetManifestResourceStream(path) ?? throw new FileNotFoundException($"Art.csproj lacks {path}."));
        return from line in reader.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
               where line[0] != '#'
               select line.Split(between, StringSplitOptions.TrimEntries);
    }
}
