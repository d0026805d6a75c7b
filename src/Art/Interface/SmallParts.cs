using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>Parts of widgets that only the skins' fragments use.</summary>
public static class SmallParts
{
    public static readonly Sprite[] All =
    [
        new("filter.on", 84, 36, 32, 0, 3, (canvas, box) => PaintFilter(canvas, box, true)),
        new("filter.off", 84, 36, 32, 0, 3, (canvas, box) => PaintFilter(canvas, box, false)),
        new("button.more", 28, 28, 0, 0, 3, PaintMore),
        new("tooltip.pointer.up", 24, 13, 0, 0, 0, PaintPointerUp),
        new("plate", 32, 24, 10, 10, 1, PaintPlate),
        new("ring.mark", 320, 228, 0, 0, 8, PaintMark),
        new("ring.mark.small", 120, 86, 0, 0, 8, PaintMark),
        // White, for the skin to colour.
        new("blank.disc", 32, 32, 0, 0, 1, (canvas, box) => canvas.Fill(Disc(box.MidX, box.MidY, 16), SKColors.White)),
        new("blank.bar", 12, 12, 5, 5, 1, (canvas, box) => canvas.Fill(Rounded(box, 5), SKColors.White)),
    ];

    /// <summary>On is jade with a tick, so that it reads without colour.</summary>
    static void PaintFilter(SKCanvas canvas, SKRect box, bool on)
    {
        var plate = Rounded(box, box.Height / 2);
        canvas.Shadow(plate, 2, 0.35f);
        canvas.Fill(plate, on ? Down(box, JadeMid.Mix(JadeDark, 0.4f), JadeDark) : Down(box, Ink.Fade(0.85f), LacquerDark));
        canvas.Line(Rounded(box.Shrink(0.5f), box.Height / 2 - 0.5f), on ? JadeLight : BrassDark, 1);
        if (on)
            Glyph.Draw(canvas, Glyph.Check, box.Left + 18, box.MidY, 16, Snow);
        else
            canvas.Line(Disc(box.Left + 18, box.MidY, 5.5f), EarthLight, 1.5f);
    }

    static void PaintPlate(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(Rounded(box, 8), Ink.Fade(0.9f));
        canvas.Line(Rounded(box.Shrink(0.5f), 7.5f), BrassDark, 1);
    }

    /// <summary>A circle of light on the ground.</summary>
    static void PaintMark(SKCanvas canvas, SKRect box)
    {
        var oval = Svg(FormattableString.Invariant(
            $"M{box.Left},{box.MidY} a{box.Width / 2},{box.Height / 2} 0 1 0 {box.Width},0 a{box.Width / 2},{box.Height / 2} 0 1 0 {-box.Width},0 Z"));
        canvas.Fill(oval, TextGold.Fade(0.38f));
        canvas.Line(oval, Ink.Fade(0.55f), 11);
        canvas.Line(oval, TextGold, 7);
        canvas.Line(oval, Snow, 2);
    }

    static void PaintMore(SKCanvas canvas, SKRect box)
    {
        canvas.Solid(Disc(box.MidX, box.MidY, 13), Jade, 1, 1.2f);
        Glyph.Draw(canvas, Glyph.Plus, box.MidX, box.MidY, 18, Snow);
    }

    static void PaintPointerUp(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(Svg("M1,13 L12,1 L23,13 Z"), LacquerLight);
        canvas.Line(Svg("M2,12 L12,1.5 L22,12"), BrassMid, 1.5f);
    }
}
