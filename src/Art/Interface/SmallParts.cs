/*
 * Paints small pieces for skins: filters, rails, frames, bands and marks. The table gives name and
 * size and points to a painter, and some painters serve two entries. They mostly work from the box
 * they are given, laying shadow or dark edge first, then the fill, then the bright line.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>Marks, rails and bands that skins and their fragments put on.</summary>
public static class SmallParts
{
    /// <summary>
    /// slot.chosen grows its box by 3 on all sides; PaintDrop takes 1.5 back, so the frame's centre
    /// line runs 1.5 outside the picture's box.
    /// </summary>
    public static readonly Sprite[] All =
    [
        new("filter.on", 84, 36, 32, 0, 3, (canvas, box) => PaintFilter(canvas, box, true)),
        new("filter.off", 84, 36, 32, 0, 3, (canvas, box) => PaintFilter(canvas, box, false)),
        new("button.more", 28, 28, 0, 0, 3, PaintMore),
        new("tooltip.pointer.up", 24, 13, 0, 0, 0, PaintPointerUp),
        new("plate", 32, 24, 10, 10, 1, PaintPlate),
        new("ring.mark", 320, 228, 0, 0, 8, PaintMark),
        new("ring.mark.small", 120, 86, 0, 0, 8, PaintMark),
        new("rail.on", 64, 56, 24, 0, 4, PaintRailOn),
        new("rail.off", 64, 56, 24, 0, 4, PaintRailOff),
        new("slot.drop", 64, 64, 24, 24, 10, PaintDrop),
        new("slot.chosen", 72, 72, 0, 0, 8, (canvas, box) => PaintDrop(canvas, box.Shrink(-3))),
        new("band", 480, 200, 220, 0, 0, PaintBand),
        new("ring", 128, 128, 0, 0, 0, PaintRing),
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
        // A line is centred on its path, so half a unit less in box and radius keeps its outer
        // edge on the plate's: at height 36 the radius goes from 18 to 17.5.
        canvas.Line(Rounded(box.Shrink(0.5f), box.Height / 2 - 0.5f), on ? JadeLight : BrassDark, 1);
        // The mark sits 18 from the left, the centre of the round end when the box is 36 high.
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
        // Two half ellipses, there and back, because one arc cannot return to its own start.
        // Invariant formatting keeps decimal commas out of the path.
        var oval = Svg(FormattableString.Invariant(
            $"M{box.Left},{box.MidY} a{box.Width / 2},{box.Height / 2} 0 1 0 {box.Width},0 a{box.Width / 2},{box.Height / 2} 0 1 0 {-box.Width},0 Z"));
        canvas.Fill(oval, TextGold.Fade(0.38f));
        // Widths 11, 7 and 2 on one path leave dark edges, then gold, then a white core. The order
        // matters, as the widest would hide the others.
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
        // These points are fixed for the 24 by 13 sprite and do not follow box. The line below is
        // left open, so the base has no edge.
        canvas.Fill(Svg("M1,13 L12,1 L23,13 Z"), LacquerLight);
        canvas.Line(Svg("M2,12 L12,1.5 L22,12"), BrassMid, 1.5f);
    }

    static void PaintBand(SKCanvas canvas, SKRect box)
    {
        // Eight opacities become eight colours from left to right: clear at both ends, nearly
        // solid in the middle.
        float[] fade = [0, 0.5f, 0.92f, 0.94f, 0.94f, 0.92f, 0.5f, 0];
        canvas.Fill(Rounded(box, 0), Across(box, [.. fade.Select(opacity => LacquerDark.Fade(opacity))]));
        // The lower strip starts 2 above the bottom, so that its own height of 2 ends on the box's
        // edge.
        foreach (var y in new[] { box.Top, box.Bottom - 2 })
            canvas.Fill(Rounded(Box(box.Left, y, box.Width, 2), 0), Across(box, BrassMid.Fade(0), BrassLight, BrassLight, BrassMid.Fade(0)));
    }

    static void PaintRing(SKCanvas canvas, SKRect box)
    {
        canvas.Line(Disc(box.MidX, box.MidY, 58), BrassMid.Fade(0.5f), 9);
        canvas.Line(Disc(box.MidX, box.MidY, 58), BrassLight, 4);
    }

    /// <summary>
    /// The right side narrows to a point over the last tip units, and the left corners are rounded
    /// by 6. In a 64-wide box, tip 12 ends the straight edges at x 52.
    /// </summary>
    static SKPath Pointing(SKRect box, float tip) => Svg(FormattableString.Invariant(
        $"M{box.Left + 6},{box.Top} H{box.Right - tip} L{box.Right},{box.MidY} L{box.Right - tip},{box.Bottom} H{box.Left + 6} Q{box.Left},{box.Bottom} {box.Left},{box.Bottom - 6} V{box.Top + 6} Q{box.Left},{box.Top} {box.Left + 6},{box.Top} Z"));

    static void PaintRailOn(SKCanvas canvas, SKRect box)
    {
        var plate = Pointing(box, 12);
        canvas.Shadow(plate, 3, 0.5f);
        // The fill that follows covers the inner half of this line, leaving one unit of ink
        // outside the plate.
        canvas.Line(plate, Ink, 2);
        canvas.Fill(plate, Down(box, Snow, ParchmentLight));
        canvas.Rim(plate, 2.5f, new(BrassLight, BrassMid, BrassMid));
    }

    static void PaintRailOff(SKCanvas canvas, SKRect box)
    {
        // Stops 12 short on the right, where the point of PaintRailOn begins, so the bodies of
        // both states are equally wide.
        var plate = Rounded(new(box.Left, box.Top, box.Right - 12, box.Bottom), 6);
        canvas.Fill(plate, Down(box, WoodDark.Mix(LacquerLight, 0.35f), LacquerLight));
        // The right inset of 12.5 is those 12 plus the half unit that keeps the line inside.
        canvas.Line(Rounded(new(box.Left + 0.5f, box.Top + 0.5f, box.Right - 12.5f, box.Bottom - 0.5f), 5.5f), BrassDark.Fade(0.55f), 1);
    }

    static void PaintDrop(SKCanvas canvas, SKRect box)
    {
        var frame = Rounded(box.Shrink(1.5f), 6);
        using var glow = Pen(TextGold.Fade(0.7f), 5);
        // The blur softens the wide stroke into a glow; the sharp line goes over it afterwards and
        // stays crisp.
        glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
        canvas.DrawPath(frame, glow);
        canvas.Line(frame, TextGold, 3);
    }
}
