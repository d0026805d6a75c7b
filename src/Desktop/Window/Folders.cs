namespace Marrowgate.Desktop;

/// <summary>Where the program finds what came with it, and where it keeps what is the player's.</summary>
static class Folders
{
    /// <summary>Beside the program; in a checkout, where the build puts it.</summary>
    public static string Program { get; } = new[] { Path.Combine(AppContext.BaseDirectory, "assets"), Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../assets")) }
        .First(folder => Directory.Exists(folder) || folder.Contains("artifacts"));

    public static string Data { get; } = Environment.GetEnvironmentVariable("MARROWGATE_DATA") is { Length: > 0 } chosen ? Path.GetFullPath(chosen)
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "marrowgate");
}
