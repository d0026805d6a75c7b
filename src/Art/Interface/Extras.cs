/*
 * Defines further sprites for the screens: rail buttons, marks around slots, a dark band, a ring
 * and three scenes. Each is a field of its own, so that code can refer to it directly, and All
 * gathers them for whoever needs the whole set. Painters run only when a sprite is drawn, with the
 * canvas and box they are given. PaintChosen reuses PaintDrop, and PaintRailOn and PaintRailOff
 * keep to a common body width so that one can replace the other.
 */
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Interface;

/// <summary>Sprites that the screens need beyond the kit. They belong into its atlas.</summary>
public static class Extras
{
    public static readonly Sprite RailOn = new("rail.on", 64, 56, 24, 0, 4, PaintRailOn);
    public static readonly Sprite RailOff = new("rail.off", 64, 56, 24, 0, 4, PaintRailOff);
    public static readonly Sprite Drop = new("slot.drop", 64, 64, 24, 24, 10, PaintDrop);
    public static readonly Sprite Chosen = new("slot.chosen", 72, 72, 0, 0, 8, PaintChosen);

    public static readonly Sprite Band = new("band", 480, 200, 220, 0, 0, PaintBand);

    public static readonly Sprite Ring = new("ring", 128, 128, 0, 0, 0, PaintRing);

    /// <summary>
    /// Yard, Niche and Parade carry the same names, sizes and painting steps as the sprites in
    /// Backdrops. A change here does not reach those, so alter both if they are to match.
    /// </summary>
    public static readonly Sprite Yard = new("yard", 328, 230, 0, 0, 0, PaintYard);

    public static readonly Sprite Niche = new("niche", 200, 140, 0, 0, 0, PaintNiche);

    public static readonly Sprite Parade = new("parade", 492, 608, 0, 0, 0, PaintParade);

    /// <summary>
    /// Must stay below the fields it lists: static fields are set in the order they are written,
    /// and one that came later would still be null here. A new sprite has to be added by hand.
    /// </summary>
    public static readonly Sprite[] All = [RailOn, RailOff, Drop, Chosen, Band, Ring, Yard, Niche, Parade];

    /// <summary>A drill ground before the battlements, in the evening sun: a soldier stands on it to be looked at.</summary>
    static void PaintParade(SKCanvas canvas, SKRect box)
    {
        const float wallTop = 286, ground = 356;
        var sun = new SKPoint(box.MidX, 250);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Save();
        canvas.ClipRect(box);
        // The same paint serves the sky and later the shadow, so the shader has to be set before
        // each use.
        paint.Shader = SKShader.CreateRadialGradient(sun, 400, [BrassLight, BrassMid.Mix(WoodDark, 0.3f), WoodDark], SKShaderTileMode.Clamp);
        canvas.DrawRect(box, paint);
        using var halo = Surface.Paint(BrassLight.Fade(0.55f));
        (halo.IsStroke, halo.StrokeWidth) = (true, 3);
        canvas.DrawCircle(sun, 206, halo);

        var wall = new SKRect(box.Left, wallTop, box.Right, ground);
        var lit = WoodLight.Mix(BrassMid, 0.25f);
        for (float x = box.Left - 6; x < box.Right; x += 44)
            canvas.Fill(Rounded(SKRect.Create(x, wallTop - 18, 28, 20), 0), Down(wall, lit, lit));
        canvas.Fill(Rounded(wall, 0), Down(wall, lit, WoodDark));
        var floor = new SKRect(box.Left, ground, box.Right, box.Bottom);
        canvas.Fill(Rounded(floor, 0), Down(floor, EarthLight.Mix(BrassMid, 0.3f), EarthDark, Ink));

        // Comes last because the scale holds until Restore: a circle of 190 turns into a flat
        // patch from about y 382 to 518.
        canvas.Scale(1, 0.36f, box.MidX, 450);
        paint.Shader = SKShader.CreateRadialGradient(new(box.MidX, 450), 190, [Ink.Fade(0.5f), Ink.Fade(0.3f), Ink.Fade(0)], SKShaderTileMode.Clamp);
        canvas.DrawCircle(box.MidX, 450, 190, paint);
        canvas.Restore();
    }

    /// <summary>A meadow between two streets, on which a window shows a building.</summary>
    static void PaintYard(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.ClipRect(box);
        var all = Rounded(box, 0);
        canvas.Fill(all, Down(box, GrassDark, GrassLight, GrassLight.Mix(GrassDark, 0.4f)));
        var chance = new Random(7);
        for (int i = 0; i < 150; i++)
        {
            var (x, y) = (chance.Next((int)box.Width), chance.Next((int)box.Height));
            canvas.Line(Svg($"M{x - 2},{y - 3} l2,3 l0,-4 m0,4 l2,-3"), (i % 3 == 0 ? ParchmentDark : JadeDark).Fade(0.3f), 0.8f);
        }
        // The ends lie outside the box of 328 by 230, so that the clip cuts the streets off and no
        // line end shows.
        var streets = Svg("M-20,108 L240,294 M348,108 L88,294");
        canvas.Line(streets, EarthDark.Fade(0.6f), 25);
        canvas.Line(streets, ParchmentDark.Mix(EarthLight, 0.35f), 21);
        canvas.Hollow(all, 14, 0.45f);
        canvas.Restore();
    }

    /// <summary>Lamplight in a dark recess: what is for sale stands in it.</summary>
    static void PaintNiche(SKCanvas canvas, SKRect box)
    {
        var all = Rounded(box, 0);
        SKColor[] light = [BrassMid.Mix(WoodLight, 0.25f), WoodLight.Mix(WoodDark, 0.4f), LacquerLight, LacquerDark];
        // For a width of 200 the light's radius is 124. The upper corners, 128 from its middle,
        // are past that and take the last, darkest colour.
        canvas.Fill(all, SKShader.CreateRadialGradient(new(box.MidX, box.MidY + 10), box.Width * 0.62f, light, SKShaderTileMode.Clamp));
        canvas.Hollow(all, 8, 0.45f);
    }

    static void PaintBand(SKCanvas canvas, SKRect box)
    {
        // Eight opacities spread evenly over the width: the band is nearly solid in the middle and
        // vanishes at both ends.
        float[] fade = [0, 0.5f, 0.92f, 0.94f, 0.94f, 0.92f, 0.5f, 0];
        canvas.Fill(Rounded(box, 0), Across(box, [.. fade.Select(opacity => LacquerDark.Fade(opacity))]));
        // The lower line starts 2 above the bottom, as high as it is, so both lie within the box.
        foreach (var y in new[] { box.Top, box.Bottom - 2 })
            canvas.Fill(Rounded(Box(box.Left, y, box.Width, 2), 0), Across(box, BrassMid.Fade(0), BrassLight, BrassLight, BrassMid.Fade(0)));
    }

    static void PaintRing(SKCanvas canvas, SKRect box)
    {
        // A wide, half clear line below a bright narrow one gives a soft edge. It reaches 58 + 4.5
        // = 62.5 from the middle, within the box's 64.
        canvas.Line(Disc(box.MidX, box.MidY, 58), BrassMid.Fade(0.5f), 9);
        canvas.Line(Disc(box.MidX, box.MidY, 58), BrassLight, 4);
    }

    /// <summary>
    /// A plate with left corners rounded by 6 and a point at the right. For a box of 64 by 56 at
    /// the origin and a tip of 12, the top edge ends at 52, the point is (64, 28), and the way back
    /// starts at (52, 56). Invariant keeps a decimal comma from splitting a number in two.
    /// </summary>
    static SKPath Pointing(SKRect box, float tip) => Svg(FormattableString.Invariant(
        $"M{box.Left + 6},{box.Top} H{box.Right - tip} L{box.Right},{box.MidY} L{box.Right - tip},{box.Bottom} H{box.Left + 6} Q{box.Left},{box.Bottom} {box.Left},{box.Bottom - 6} V{box.Top + 6} Q{box.Left},{box.Top} {box.Left + 6},{box.Top} Z"));

    static void PaintRailOn(SKCanvas canvas, SKRect box)
    {
        var plate = Pointing(box, 12);
        canvas.Shadow(plate, 3, 0.5f);
        // Stroked before the filling, which hides the inner half and leaves 1 of Ink outside.
        canvas.Line(plate, Ink, 2);
        canvas.Fill(plate, Down(box, Snow, ParchmentLight));
        canvas.Rim(plate, 2.5f, new(BrassLight, BrassMid, BrassMid));
    }

    static void PaintRailOff(SKCanvas canvas, SKRect box)
    {
        // Stops 12 short of the right edge, as much as the tip in PaintRailOn, so the body keeps
        // its width when the two are swapped.
        var plate = Rounded(new(box.Left, box.Top, box.Right - 12, box.Bottom), 6);
        canvas.Fill(plate, Down(box, WoodDark.Mix(LacquerLight, 0.35f), LacquerLight));
        canvas.Line(Rounded(new(box.Left + 0.5f, box.Top + 0.5f, box.Right - 12.5f, box.Bottom - 0.5f), 5.5f), BrassDark.Fade(0.55f), 1);
    }

    static void PaintDrop(SKCanvas canvas, SKRect box)
    {
        // Half the line's width of 3, so the sharp frame just touches the box's edge while the
        // blurred glow spills over it.
        var frame = Rounded(box.Shrink(1.5f), 6);
        using var glow = Pen(TextGold.Fade(0.7f), 5);
        glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
        canvas.DrawPath(frame, glow);
        canvas.Line(frame, TextGold, 3);
    }

    static void PaintChosen(SKCanvas canvas, SKRect box)
    {
        // Grows the box by 3, from 72 to 78 a side. PaintDrop goes back in by 1.5, so the line's
        // inner side lies on the original edge, and the frame surrounds the chosen thing without
        // covering it.
        PaintDrop(canvas, box.Shrink(-3));
    }
}
