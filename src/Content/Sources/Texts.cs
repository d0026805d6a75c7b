using System.Text.RegularExpressions;

namespace Marrowgate.Content.Sources;

/// <summary>
/// All texts in five languages. A short one stands in one line and is known by its Simplified Chinese. A long one has a
/// name in brackets and a line for each language; everybody asks for it by that name. A number as name makes a paragraph,
/// which the game asks for by its number.
/// </summary>
public sealed partial class Texts
{
    public const int Languages = 5;

    readonly Dictionary<string, SourceRow> words = [];
    readonly Dictionary<string, string> names = [];
    readonly SortedDictionary<int, SourceRow> paragraphs = [];

    public Texts(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            ReadFile(file);
    }

    /// <summary>The rows of the language table.</summary>
    public IEnumerable<string[]> Rows => words.Select(word => (string[])["0", .. word.Value.Cells])
        .Concat(paragraphs.Select(paragraph => (string[])[$"{paragraph.Key}", .. paragraph.Value.Cells]));

    /// <summary>Names and their texts. No table has a place for them.</summary>
    public IEnumerable<string[]> NameRows => names.Select(name => (string[])[name.Key, name.Value]);

    /// <summary>The names that start with a word and a dot, in the order of the files.</summary>
    public IEnumerable<string> Names(string group) => names.Keys.Where(name => name.StartsWith($"{group}.", StringComparison.Ordinal));

    /// <summary>Puts the text itself, by which the game knows it, in place of a name; reports what there is no text for.</summary>
    public string Resolve(string cell, Action<string> report) => KeyPattern().Replace(cell, match =>
    {
        var key = match.Groups[1].Value;
        if (names.TryGetValue(key, out var text))
            return $"{{{text}}}";
        if (!words.ContainsKey(key))
            report($"the texts lack {match.Value}");
        return match.Value;
    });

    [GeneratedRegex(@"\{([^{}]*)\}")]
    private static partial Regex KeyPattern();

    void ReadFile(string file)
    {
        var rows = SourceRow.ReadFile(file);
        for (var i = 0; i < rows.Count; i++)
        {
            if (!IsName(rows[i]))
            {
                AddWord(rows[i]);
                continue;
            }
            var lines = rows.Skip(i + 1).TakeWhile(row => !IsName(row)).Take(Languages).ToList();
            AddNamed(rows[i], [.. lines.Select(line => string.Join('|', line.Cells).Replace("\\n", "\n"))]);
            i += Languages;
        }
    }

    static bool IsName(SourceRow row) => row.Cells is [['[', .., ']']];

    void AddNamed(SourceRow heading, string[] texts)
    {
        var (name, text) = (heading[0].Trim('[', ']'), heading with { Cells = texts });
        CheckLanguages(text);
        if (int.TryParse(name, out var number))
        {
            if (!paragraphs.TryAdd(number, text))
                throw heading.Error($"{heading[0]} stands there twice");
            return;
        }
        AddWord(text);
        if (!names.TryAdd(name, texts[0]))
            throw heading.Error($"{heading[0]} stands there twice");
    }

    static void CheckLanguages(SourceRow row)
    {
        var languages = row.Cells.Count(cell => cell != "");
        if (languages != Languages || row.Cells.Length != Languages)
            throw row.Error($"a text needs {Languages} languages, not {languages}");
    }

    void AddWord(SourceRow row)
    {
        CheckLanguages(row);
        if (!words.TryAdd(row[0], row) && !words[row[0]].Cells.SequenceEqual(row.Cells))
            throw row.Error($"\"{row[0]}\" is translated another way in {words[row[0]].File}({words[row[0]].Line})");
    }
}
