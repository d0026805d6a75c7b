using System.Text.RegularExpressions;

namespace Marrowgate.Content.Sources;

/// <summary>
/// All texts in five languages. A word stands in one line and is known by its Simplified Chinese; a paragraph has a name
/// in brackets and one line for each language. Tables ask for both in braces.
/// </summary>
public sealed partial class Texts
{
    const int Languages = 5;
    /// <summary>Lower numbers are given by hand, as names of paragraphs that the code asks for.</summary>
    const int FirstNumber = 1001;

    readonly Dictionary<string, SourceRow> words = [];
    readonly Dictionary<string, (int Number, SourceRow Text)> paragraphs = [];

    public Texts(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            ReadFile(file);
    }

    /// <summary>The rows of the language table.</summary>
    public IEnumerable<string[]> Rows =>
        words.Values.Select(word => (string[])["0", .. word.Cells])
            .Concat(paragraphs.Values.Select(paragraph => (string[])[$"{paragraph.Number}", .. paragraph.Text.Cells]));

    /// <summary>Puts numbers in place of the names of paragraphs, and makes sure that every text exists.</summary>
    public string Resolve(string cell, Func<string, SourceException> error) => KeyPattern().Replace(cell, match =>
    {
        var key = match.Groups[1].Value;
        if (paragraphs.TryGetValue(key, out var paragraph)) return $"{{{paragraph.Number}}}";
        return words.ContainsKey(key) ? match.Value : throw error($"the texts lack {match.Value}");
    });

    [GeneratedRegex(@"\{([^{}]*)\}")]
    private static partial Regex KeyPattern();

    void ReadFile(string file)
    {
        var rows = SourceRow.ReadFile(file);
        for (var i = 0; i < rows.Count; i++)
        {
            if (rows[i].Cells[0].StartsWith('[')) i = ReadParagraph(rows, i);
            else AddWord(rows[i]);
        }
    }

    void AddWord(SourceRow row)
    {
        if (row.Cells.Length != Languages || row.Cells.Contains("")) throw row.Error($"a text needs {Languages} languages, not {row.Cells.Count(cell => cell != "")}");
        if (words.TryGetValue(row[0], out var other) && !other.Cells.SequenceEqual(row.Cells))
            throw row.Error($"\"{row[0]}\" is translated another way in {other.File}({other.Line})");
        words[row[0]] = row;
    }

    int ReadParagraph(List<SourceRow> rows, int start)
    {
        var name = rows[start].Cells[0].Trim('[', ']');
        var lines = rows.Skip(start + 1).TakeWhile(row => !row.Cells[0].StartsWith('[')).Take(Languages).ToList();
        if (lines.Count != Languages) throw rows[start].Error($"a paragraph needs {Languages} languages, not {lines.Count}");
        var text = new SourceRow(rows[start].File, rows[start].Line, [.. lines.Select(line => string.Join('|', line.Cells).Replace("\\n", "\n"))]);
        var number = int.TryParse(name, out var given) ? given : FirstNumber + paragraphs.Count;
        if (!paragraphs.TryAdd(name, (number, text))) throw text.Error($"[{name}] stands there twice");
        return start + Languages;
    }
}
