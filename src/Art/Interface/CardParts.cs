/*
 * Paints the fixed pieces that cards and their places are put together from, each listed in All
 * with its name, size and painter. A painter gets a canvas and a box when its sprite is drawn, and
 * layers shadow, filling and edge in that order, so that each covers the raw rim of the one
 * before. Glow and Corners are shared helpers for a soft light and for brackets in the four
 * corners.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>What cards of heroes and skills, and the places for them, are built of.</summary>
public static class CardParts
{
    public static readonly Sprite[] All =
    [
        new("card.mark", 48, 28, 16, 0, 3, PaintMark),
        // Behind a soldier, who is too dark for a dark ground.
        new("card.disc", 30, 30, 0, 0, 1, (canvas, box) => canvas.Fill(Disc(box.MidX, box.MidY, 14), Down(box, ParchmentLight, EarthLight))),
        new("card.empty", 96, 96, 40, 40, 2, PaintEmpty),
        new("card.shelf", 48, 48, 16, 16, 8, PaintShelf),
        new("card.ground", 750, 544, 0, 0, 0, PaintGround),
        new("card.skill", 132, 172, 0, 0, 4, PaintSkill),
    ];

    /// <summary>A pennant that hangs from a card's right edge.</summary>
    static void PaintMark(SKCanvas canvas, SKRect box)
    {
        // The outline is fixed at 48 by 28, the size given in All; changing one means changing
        // both.
        var pennant = Svg("M0,0 H48 V28 H0 L9,14 Z").Moved(box.Left, box.Top);
        canvas.Shadow(pennant, 2, 0.5f);
        canvas.Fill(pennant, Down(box, VermilionMid, VermilionDark));
        canvas.Line(pennant, BrassMid, 1);
    }

    static void PaintEmpty(SKCanvas canvas, SKRect box)
    {
        var bed = Rounded(box.Shrink(1), 9);
        canvas.Fill(bed, Down(box, Ink, LacquerDark));
        canvas.Hollow(bed, 6, 0.6f);
        canvas.Line(bed, BrassDark, 1.5f);
        Corners(canvas, box.Shrink(11), 22, BrassDark);
    }

    /// <summary>The row of cards lies over other things, and hides them.</summary>
    static void PaintShelf(SKCanvas canvas, SKRect box)
    {
        var shelf = Rounded(box, 6);
        canvas.Shadow(shelf, 6, 0.6f);
        canvas.Fill(shelf, Down(box, Ink, LacquerDark));
        // Drawn 0.75 inside, half the line's width, so that the line's outer side meets the
        // shelf's edge and does not widen it.
        canvas.Line(Rounded(box.Shrink(0.75f), 5.5f), BrassMid, 1.5f);
    }

    /// <summary>Where a troop musters: a low sun behind the commander, and ridges that grow darker as they come nearer.</summary>
    static void PaintGround(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.ClipPath(Rounded(box, 5), antialias: true);
        canvas.Fill(Rounded(box, 0), Down(box, LacquerDark, VermilionDark.Mix(LacquerDark, 0.55f), LacquerDark));
        Glow(canvas, new(box.MidX, box.Top + 220), 400, BrassLight.Mix(VermilionMid, 0.35f).Fade(0.75f));
        // Far to near: each ridge starts 72 lower and covers the foot of the one before. Ink's
        // share in its tone grows from 0.3 to 0.9.
        for (int ridge = 0; ridge < 4; ridge++)
        {
            // The first wave swings 26 both ways, while the second, being absolute, only pushes
            // the crest down by up to 18. Ridge 0 thus stays between 164 and 234.
            float Height(int x) => 190 + ridge * 72 + 26 * MathF.Sin(x / 83f + ridge * 2.1f) + 18 * MathF.Abs(MathF.Sin(x / 47f + ridge));
            // 151 points 5 apart span 0 to 750, the width in All. Invariant is needed because a
            // decimal comma would split a height into two numbers. The query is lazy and reads
            // ridge when joined, so it must be used within the same turn of the loop.
            var crest = Enumerable.Range(0, 151).Select(i => FormattableString.Invariant($"L{i * 5},{Height(i * 5)}"));
            var tone = WoodDark.Mix(Ink, 0.3f + ridge * 0.2f);
            canvas.Fill(Svg($"M0,544 {string.Join(' ', crest)} V544 Z").Moved(box.Left, box.Top), Down(box, tone, tone.Mix(Ink, 0.4f)));
        }
        canvas.Restore();
    }

    static void PaintSkill(SKCanvas canvas, SKRect box)
    {
        var (plate, sky) = (Rounded(box.Shrink(1), 8), Box(box.Left + 8, box.Top + 8, box.Width - 16, 98));
        canvas.Shadow(plate, 3, 0.5f);
        canvas.Fill(plate, Down(box, WoodDark, LacquerDark));
        canvas.Fill(Rounded(sky, 5), Down(sky, Ink, LacquerLight));
        // The glow's radius of 54 is more than half the sky's height of 98, so its faint rim
        // spills 5 over the plate above and below.
        Glow(canvas, new(sky.MidX, sky.MidY), 54, BrassLight.Fade(0.6f));
        canvas.Line(Rounded(sky, 5), BrassDark, 1);
        Corners(canvas, sky.Shrink(4), 12, BrassMid);
        canvas.Line(plate, Ink, 2);
        canvas.Rim(plate, 2.5f, Brass);
    }

    /// <summary>
    /// Ends in the same colour at no opacity, so the light thins out without a change of hue.
    /// </summary>
    static void Glow(SKCanvas canvas, SKPoint middle, float radius, SKColor colour) =>
        canvas.Fill(Disc(middle.X, middle.Y, radius), SKShader.CreateRadialGradient(middle, radius, [colour, colour.Fade(0)], SKShaderTileMode.Clamp));

    static void Corners(SKCanvas canvas, SKRect box, float length, SKColor colour)
    {
        // Each edge is paired with the direction that leads inwards. With left and top at 10 and a
        // length of 22 the path is M32,10 H10 V32; at the right edge the sign turns, and the arm
        // runs left.
        foreach (var (x, across) in new[] { (box.Left, length), (box.Right, -length) })
            foreach (var (y, down) in new[] { (box.Top, length), (box.Bottom, -length) })
                canvas.Line(Svg(FormattableString.Invariant($"M{x + across},{y} H{x} V{y + down}")), colour, 1.5f);
    }
}
