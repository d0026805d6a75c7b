namespace Marrowgate.Client;

// What players may write to others.
public sealed partial class Function
{
    string[]? StrSplit;

    /// <summary>The words that nobody may send: one a line.</summary>
    public void StringLimit()
    {
        using var file = typeof(Function).Assembly.GetManifestResourceStream("insults.txt")!;
        using var reader = new StreamReader(file);
        StrSplit = reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }

    /// <summary>Whether a text must not be sent.</summary>
    public bool IsLimit(string str)
    {
        if (StrSplit is null)
            StringLimit();
        string text = str.Replace('\u3000', '\u00A0');
        return text.Any(c => c is >= '\uFF10' and <= '\uFF19')
            || StrSplit!.Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    public bool IsSafeStr(string str) => str.AsSpan().IndexOfAny("-|;,/()[]}{%@*!'") < 0;
}
