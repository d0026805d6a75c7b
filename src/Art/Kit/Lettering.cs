using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Kit;

/// <summary>Words that are pictures: the game's name, seals and the numbers over a fight. All other texts are the game's own.</summary>
public static class Lettering
{
    public static SKTypeface Serif(string region = "SC") => Face($"Noto Serif CJK {region}");
    public static SKTypeface Sans => Face("Noto Sans CJK SC");

    static SKTypeface Face(string family) => SKTypeface.FromFamilyName(family, SKFontStyleWeight.Bold, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright) ?? SKTypeface.Default;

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
