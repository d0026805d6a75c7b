using System.Globalization;
using System.Text;

namespace Marrowgate.Engine;

/// <summary>
/// One character that is shown, or one inline picture, with what the tags around it say. Source is its place in the
/// text as it was written, Share the room of an inline picture by its edge length. Western: a mark that Chinese fonts
/// draw as wide as a character, in words where that would tear a gap.
/// </summary>
readonly record struct Letter(int Rune, int Source, float Size, Colour? Colour, bool Bold, int Link = -1, int Picture = -1, float Share = 1, bool Western = false);

/// <summary>
/// Reads a text with tags: &lt;color=#RRGGBB&gt;, &lt;size=20&gt;, &lt;b&gt;, and in rich texts links and inline pictures. The inner tag
/// wins; what is no tag is shown as it stands.
/// </summary>
sealed class Markup
{
    public readonly List<Letter> Letters = [];
    public readonly List<string> Links = [];
    /// <summary>Names of the inline pictures.</summary>
    public readonly List<string> Pictures = [];

    readonly Stack<Colour?> colours = new();
    readonly Stack<float> sizes = new();
    readonly Stack<bool> bolds = new();
    readonly bool rich;
    int link = -1;

    const int WideBlank = 0x3000;
    public static readonly Colour LinkColour = new(0x00, 0x8D, 0x07);

    /// <summary>baseSize is the size of what no tag says otherwise about.</summary>
    public Markup(string text, float baseSize, bool isBold, bool plain, bool rich)
    {
        this.rich = rich;
        sizes.Push(baseSize);
        colours.Push(null);
        bolds.Push(isBold);
        for (int at = 0; at < text.Length;)
        {
            if (!plain && text[at] == '<' && Tag(text.AsSpan(at), at) is > 0 and var length)
                at += length;
            else
                at += Character(text, at);
        }
        if (text.AsSpan().IndexOfAny(SharedMarks) >= 0)
            FindWesternMarks();
        if (!plain && Faces.Language is not ("en" or "ko") && text.AsSpan().ContainsAny(':', ','))
            WidenMarks();
    }

    /// <summary>
    /// Screens join their words with the colons and commas of ASCII, in all languages alike. Among Chinese and Japanese characters
    /// the wide ones are drawn, which bring their own gap.
    /// </summary>
    void WidenMarks()
    {
        for (int i = 0; i < Letters.Count; i++)
        {
            if (Letters[i].Rune is not (':' or ','))
                continue;
            var (first, last) = (IsBlank(i - 1) ? i - 1 : i, IsBlank(i + 1) ? i + 1 : i);
            bool isComma = Letters[i].Rune == ',';
            if (!IsWide(first - 1) && !(isComma && IsWide(last + 1)))
                continue;
            Letters[first] = Letters[i] with { Rune = !isComma ? '：' : Faces.Language == "ja" ? '、' : '，' };
            Letters.RemoveRange(first + 1, last - first);
            i = first;
        }

        bool IsBlank(int at) => at >= 0 && at < Letters.Count && Letters[at].Rune == ' ';
        bool IsWide(int at) => at >= 0 && at < Letters.Count && Letters[at].Rune != 0 && LineBreaks.Ideographic(Letters[at].Rune);
    }

    /// <summary>Quotation marks, apostrophes and dots that Chinese and western texts share.</summary>
    const string SharedMarks = "‘’“”·";

    /// <summary>All of them in a text without Chinese characters; in others the apostrophes inside words.</summary>
    void FindWesternMarks()
    {
        bool western = !Letters.Exists(letter => letter.Rune != 0 && LineBreaks.Ideographic(letter.Rune));
        for (int i = 0; i < Letters.Count; i++)
            if (Letters[i].Rune <= char.MaxValue && SharedMarks.Contains((char)Letters[i].Rune) && (western || InWord(i - 1) && InWord(i + 1)))
                Letters[i] = Letters[i] with { Western = true };

        bool InWord(int at) => at >= 0 && at < Letters.Count && Letters[at].Rune is > 0 and < 0x2000 and var rune && char.IsLetter((char)rune);
    }

    int Character(string text, int at)
    {
        if (Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out int length) != System.Buffers.OperationStatus.Done)
            rune = Rune.ReplacementChar;
        if (rune.Value == '\t')
            rune = new(WideBlank);
        else if (rune.IsBmp)
            rune = new(Text.Shown((char)rune.Value));
        if (!Unseen(rune.Value))
            Letters.Add(new(rune.Value, at, sizes.Peek(), colours.Peek(), bolds.Peek(), link));
        return Math.Max(1, length);
    }

    /// <summary>Carriage returns, joiners and variation marks have no picture of their own.</summary>
    static bool Unseen(int rune) => rune is '\r' or 0x200B or 0x200C or 0x200D or 0xFEFF or (>= 0xFE00 and <= 0xFE0F);

    /// <summary>How long the tag is; 0 when it is none.</summary>
    int Tag(ReadOnlySpan<char> text, int at)
    {
        int end = text.IndexOf('>');
        if (end < 0)
            return 0;
        var tag = text[1..end];
        bool known = tag switch
        {
            "b" => Open(bolds, true),
            "/b" => Close(bolds),
            "/color" => Close(colours),
            "/size" => Close(sizes),
            _ when tag.StartsWith("color=") => Colour.Parse(tag[6..].Trim('"')) is { } colour && Open(colours, colour),
            _ when tag.StartsWith("size=") => Number(tag[5..]) is { } size && Open(sizes, size),
            _ => rich && RichTag(tag, at),
        };
        return known ? end + 1 : 0;
    }

    static bool Open<T>(Stack<T> open, T value)
    {
        open.Push(value);
        return true;
    }

    static bool Close<T>(Stack<T> open)
    {
        if (open.Count > 1)
            open.Pop();
        return true;
    }

    bool RichTag(ReadOnlySpan<char> tag, int at)
    {
        if (tag is "/a" && link >= 0)
        {
            link = -1;
            return Close(colours);
        }
        if (tag.StartsWith("a href=") && tag.Length > 7 && link < 0)
        {
            link = Links.Count;
            Links.Add(tag[7..].ToString());
            return Open(colours, LinkColour);
        }
        return tag.StartsWith("quad name=") && InlinePicture(tag[10..], at);
    }

    /// <summary>&lt;quad name=smile size=23 width=1 /&gt;</summary>
    bool InlinePicture(ReadOnlySpan<char> tag, int at)
    {
        int size = tag.IndexOf(" size="), width = tag.IndexOf(" width=");
        if (size <= 0 || width < size || !tag.EndsWith(" /"))
            return false;
        if (Number(tag[(size + 6)..width]) is not { } edge || Number(tag[(width + 7)..^2]) is not { } share)
            return false;
        Letters.Add(new(0, at, edge, null, false, link, Pictures.Count, share));
        Pictures.Add(tag[..size].ToString());
        return true;
    }

    static float? Number(ReadOnlySpan<char> text) =>
        float.TryParse(text.TrimEnd('%'), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float value) && value is > 0 and < 1000 ? value : null;
}
