/*
 * Paints one title image for each language: the name, a red seal after it, and a caption between
 * two tapering rules. Pictures numbers the languages from 1, and Paint looks the name up by that
 * number less one. The seal's place follows from the finished outline of the name, so that outline
 * must come first.
 */
using Marrowgate.Art.Letters;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Title;

/// <summary>The game's name in its five languages, in the order of the game's language numbers.</summary>
public static class Logo
{
    const float Width = 600, Height = 190;

    static readonly (string Name, float Size, float Spacing)[] Names =
    [
        ("玛洛城", 112, 14), ("瑪洛城", 112, 14), ("Marrowgate", 85, 0), ("マロウの城", 92, 4), ("마로게이트", 92, 6),
    ];

    public static IEnumerable<Sprite> Pictures => Enumerable.Range(1, Names.Length).Select(language =>
        new Sprite($"LogoAndIcon/{language}", Width, Height, 0, 0, 10, (canvas, box) => Paint(canvas, box, language)));

    static void Paint(SKCanvas canvas, SKRect box, int language)
    {
        var (name, size, spacing) = Names[language - 1];
        // M lies below z, and Chinese, Japanese and Korean signs far above it, so the first letter
        // tells which layout and caption to use.
        var latin = name[0] < 'z';
        // Set left of the middle to leave room for the seal on the right.
        var letters = Lettering.Outline(name, Lettering.Serif(language), size, box.MidX - (latin ? 16 : 20), box.Top + 118, spacing);
        Lettering.Cast(canvas, letters, size);
        Seal(canvas, letters.Bounds.Right + 24, latin ? box.Top + 116 : box.Top + 102);
        var foot = box.Top + 164;
        Rule(canvas, box.MidX - 200, foot, -1);
        Rule(canvas, box.MidX + 200, foot, 1);
        var caption = Lettering.Outline(latin ? "LORD OF THE WALLED CITY" : "MARROWGATE", Lettering.Serif(), latin ? 17 : 22, box.MidX, foot + 7, latin ? 3 : 9);
        canvas.Line(caption, Ink.Fade(0.7f), 3);
        canvas.Fill(caption, TextGold);
    }

    /// <summary>A stamp with the old sign for a gate, which all readers of Chinese characters know.</summary>
    static void Seal(SKCanvas canvas, float x, float y)
    {
        var seal = Shapes.Rounded(Shapes.Box(x - 18, y - 18, 36, 36), 4);
        canvas.Shadow(seal, 4);
        canvas.Solid(seal, Vermilion, 1, 1.5f);
        canvas.Line(Shapes.Rounded(Shapes.Box(x - 14, y - 14, 28, 28), 2), Snow.Fade(0.85f), 1.2f);
        canvas.Fill(Lettering.Outline("關", Lettering.Sans, 22, x, y + 8), Snow);
    }

    static void Rule(SKCanvas canvas, float x, float y, int side)
    {
        // With side -1 the strip runs from x - 70 to x, with side 1 from x to x + 70; both fade
        // away from the diamond at x.
        var line = Shapes.Box(MathF.Min(x, x + side * 70), y - 0.8f, 70, 1.6f);
        canvas.Fill(Shapes.Rounded(line, 0), Surface.Across(line, BrassLight.Fade(side < 0 ? 0 : 1), BrassLight.Fade(side < 0 ? 1 : 0)));
        canvas.Solid(Glyph.Diamond.Moved(x - 12, y - 12).Mirrored(0.4f, 0.4f, x, y), Brass, 0.8f, 0.8f);
    }
}
