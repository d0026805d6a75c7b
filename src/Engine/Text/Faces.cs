using System.Text;
using SkiaSharp;

namespace Marrowgate.Engine;

/// <summary>
/// The system's fonts. The same character looks different in China, Taiwan, Japan and Korea, so the chosen language comes
/// first; what its font lacks is looked for in others.
/// </summary>
public static class Faces
{
    static readonly Dictionary<(int Rune, bool Bold, bool Western), Letterform> Known = [];
    static readonly Dictionary<(string Family, bool Bold), Face?> Open = [];
    static string language = "zh-Hans";

    /// <summary>"zh-Hans", "zh-Hant", "en", "ja" or "ko".</summary>
    public static string Language
    {
        get => language;
        set
        {
            if (language == value)
                return;
            language = value;
            Known.Clear();
            Revision++;
            Changes.Picture();
        }
    }

    /// <summary>Grows when all texts must be measured anew.</summary>
    internal static int Revision { get; private set; }

    /// <summary>western: whatever the language, as English writes it.</summary>
    internal static Letterform Find(int rune, bool bold, bool western = false)
    {
        if (Known.TryGetValue((rune, bold, western), out var known))
            return known;
        var face = FaceWith(rune, bold, western ? "en" : language);
        return Known[(rune, bold, western)] = new(face, face.Glyph(rune), face.Advance(rune));
    }

    /// <summary>The system takes a while to list its fonts and open the first. This can be done before any text is shown.</summary>
    public static void Prepare()
    {
        Find('A', bold: false);
        Find('A', bold: true);
    }

    static Face FaceWith(int rune, bool bold, string language)
    {
        foreach (string family in Families(rune, language))
            if (OpenFace(family, bold) is { } face && face.Glyph(rune) != 0)
                return face;
        using var match = SKFontManager.Default.MatchCharacter(null, Style(bold), [language], rune);
        if (match is not null && OpenFace(match.FamilyName, bold) is { } other)
            return other;
        return Families(' ', language).Select(family => OpenFace(family, bold)).FirstOrDefault(face => face is not null) ?? Last(bold);
    }

    /// <summary>Chinese fonts draw quotation marks as wide as a character: English takes its punctuation from another one.</summary>
    static string[] Families(int rune, string language) => Asian(rune, language) switch
    {
        "zh-Hant" => [OnSystem("Noto Sans CJK TC", "Microsoft JhengHei UI", "PingFang TC"), .. Others],
        "ja" => [OnSystem("Noto Sans CJK JP", "Yu Gothic UI", "Hiragino Sans"), .. Others],
        "ko" => [OnSystem("Noto Sans CJK KR", "Malgun Gothic", "Apple SD Gothic Neo"), .. Others],
        "zh-Hans" => [OnSystem("Noto Sans CJK SC", "Microsoft YaHei UI", "PingFang SC"), .. Others],
        _ => [OnSystem("Noto Sans CJK KR", "Segoe UI", "Helvetica Neue"), .. Others],
    };

    static string[] Others { get; } = [OnSystem("DejaVu Sans", "Segoe UI", "Helvetica Neue")];

    static string Asian(int rune, string language) => language == "en" && rune >= 0x2E80 ? "zh-Hans" : language;

    public static string OnSystem(string linux, string windows, string mac) =>
        OperatingSystem.IsWindows() ? windows : OperatingSystem.IsMacOS() ? mac : linux;

    static Face? OpenFace(string family, bool bold)
    {
        if (Open.TryGetValue((family, bold), out var known))
            return known;
        var typeface = SKTypeface.FromFamilyName(family, Style(bold));
        // A family that isn't there is answered with another one.
        bool right = typeface is not null && typeface.FamilyName == family;
        if (!right)
            Log.Warning($"The font \"{family}\" is missing");
        return Open[(family, bold)] = right ? new(typeface!) : null;
    }

    static Face Last(bool bold) => Open.TryGetValue(("", bold), out var known) ? known! : (Open[("", bold)] = new(SKTypeface.Default))!;

    static SKFontStyle Style(bool bold) => bold ? SKFontStyle.Bold : SKFontStyle.Normal;
}

/// <summary>Where a character's picture comes from, and its width in sizes of the font.</summary>
readonly record struct Letterform(Face Face, ushort Glyph, float Advance);

/// <summary>One weight of one font.</summary>
sealed class Face(SKTypeface typeface)
{
    static int count;
    const float RulerSize = 1000;

    readonly SKFont ruler = new(typeface, RulerSize) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };
    readonly Dictionary<float, SKFont> sizes = [];

    /// <summary>Short name for the keys of the glyph atlas.</summary>
    public readonly int Number = count++;

    public ushort Glyph(int rune) => ruler.GetGlyph(rune);
    public float Advance(int rune) => Rune.IsValid(rune) ? ruler.MeasureText(new Rune(rune).ToString()) / RulerSize : 0;

    public SKFont At(float pixels)
    {
        if (sizes.TryGetValue(pixels, out var known))
            return known;
        return sizes[pixels] = new(typeface, pixels) { Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.Slight };
    }
}
