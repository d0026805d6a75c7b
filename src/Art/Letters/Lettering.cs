using Faces = Marrowgate.Engine.Faces;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Letters;

/// <summary>Words that are pictures: the game's name, seals and the numbers over a fight. All other texts are the game's own.</summary>
public static class Lettering
{
    /// <summary>By the game's language numbers.</summary>
    static readonly (string Linux, string Windows, string Mac, string Code, string Sample)[] Serifs =
    [
        ("Noto Serif CJK SC", "SimSun", "Songti SC", "zh-Hans", "玛"), ("Noto Serif CJK TC", "PMingLiU", "Songti TC", "zh-Hant", "瑪"),
        ("Noto Serif CJK SC", "Georgia", "Georgia", "en", "M"),
        ("Noto Serif CJK JP", "Yu Mincho", "Hiragino Mincho ProN", "ja", "マ"), ("Noto Serif CJK KR", "Batang", "AppleMyungjo", "ko", "마"),
    ];
    const int English = 3;

    public static SKTypeface Serif(int language = English)
    {
        var (linux, windows, mac, code, sample) = Serifs[language - 1];
        return Face(Faces.OnSystem(linux, windows, mac), code, sample);
    }

    public static SKTypeface Sans => Face(Faces.OnSystem("Noto Sans CJK SC", "Microsoft YaHei", "PingFang SC"), "zh-Hans", "洛");

    /// <summary>A system may lack the family and hand out one without these characters: any that has them is better than empty boxes.</summary>
    static SKTypeface Face(string family, string language, string sample)
    {
        var face = SKTypeface.FromFamilyName(family, SKFontStyle.Bold) ?? SKTypeface.Default;
        using var font = new SKFont(face);
        return font.ContainsGlyphs(sample) ? face : SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [language], sample[0]) ?? SKTypeface.Default;
    }

    /// <summary>The outline of a line of text, its middle on x, its foot on y.</summary>
    public static SKPath Outline(string text, SKTypeface face, float size, float x, float y, float spacing = 0)
    {
        using var font = new SKFont(face, size) { Subpixel = true };
        var letters = new List<string>();
        foreach (var rune in text.EnumerateRunes())
            letters.Add(rune.ToString());
        var width = letters.Sum(letter => font.MeasureText(letter)) + spacing * (letters.Count - 1);
        using var all = new SKPathBuilder();
        var left = x - width / 2;
        foreach (var letter in letters)
        {
            using var path = font.GetTextPath(letter, new SKPoint(left, y));
            if (path is not null)
                all.AddPath(path);
            left += font.MeasureText(letter) + spacing;
        }
        return all.Detach();
    }

    /// <summary>As if cast in brass.</summary>
    public static void Cast(SKCanvas canvas, SKPath letters, float size)
    {
        canvas.Shadow(letters, size * 0.09f, 0.8f);
        canvas.Line(letters, Ink, size * 0.07f);
        canvas.Fill(letters, Surface.Down(letters.Bounds, Snow, BrassLight, BrassMid, BrassDark.Mix(BrassMid, 0.4f)));
        canvas.Bevel(letters, size * 0.018f, Snow.Fade(0.9f), BrassDark.Fade(0.7f));
    }
}
