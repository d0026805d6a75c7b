using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Title;

/// <summary>The game's name as if cast in brass, with a seal in each language: "LogoAndIcon/1" to "LogoAndIcon/5".</summary>
public static class Logo
{
    const float Width = 720, Height = 132, Size = 104;

    static readonly string[] Seals = ["关", "關", "关", "関", "관"];

    public static IEnumerable<Sprite> All => Seals.Select((seal, i) =>
        new Sprite($"LogoAndIcon/{i + 1}", Width, Height, 0, 0, 8, (canvas, box) => Paint(canvas, box, seal)));

    static void Paint(SKCanvas canvas, SKRect box, string seal)
    {
        using var face = Serif('M');
        using var font = new SKFont(face, Size) { Subpixel = true };
        using var letters = font.GetTextPath("Marrowgate", new SKPoint(box.Left + (Width - 44 - font.MeasureText("Marrowgate")) / 2, box.Top + 92));
        canvas.Shadow(letters, 9, 0.8f);
        canvas.Line(letters, Ink, 7);
        canvas.Fill(letters, Down(letters.Bounds, Snow, BrassLight, BrassMid, BrassDark.Mix(BrassMid, 0.4f)));
        canvas.Bevel(letters, 2, Snow.Fade(0.9f), BrassDark.Fade(0.7f));
        PaintSeal(canvas, letters.Bounds.Right + 22, box.Top + 92, seal);
    }

    static void PaintSeal(SKCanvas canvas, float x, float y, string word)
    {
        var seal = Rounded(Box(x - 18, y - 18, 36, 36), 4);
        canvas.Shadow(seal, 4);
        canvas.Solid(seal, Vermilion, 1, 1.5f);
        canvas.Line(Rounded(Box(x - 14, y - 14, 28, 28), 2), Snow.Fade(0.85f), 1.2f);
        using var face = Serif(word[0]);
        using var font = new SKFont(face, 22);
        using var sign = font.GetTextPath(word, new SKPoint());
        canvas.Fill(sign.Moved(x - sign.Bounds.MidX, y - sign.Bounds.MidY), Snow);
    }

    static SKTypeface Serif(char sign) =>
        SKFontManager.Default.MatchCharacter("Noto Serif CJK SC", SKFontStyle.Bold, null, sign) ?? SKTypeface.Default;
}
