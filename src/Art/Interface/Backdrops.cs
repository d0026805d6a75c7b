/*
 * Paints the scenes that stand behind something a window displays, each as a Sprite that pairs a
 * name and a size with a painter. Nothing is drawn when All is built; a painter runs when its
 * sprite is given a canvas and a box. The painters are independent of each other, and each works
 * from back to front. Those that clip, scale or open a layer save the canvas first and restore it
 * at the end, so the caller's state comes back unchanged.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>What a window shows a soldier, a building or an emblem against.</summary>
public static class Backdrops
{
    /// <summary>
    /// Twenty rays stand 18 degrees apart. A ray 22 to each side at a distance of 280 is about 9
    /// degrees wide, so light and gap come out equal; another count changes that balance.
    /// </summary>
    const int Rays = 20;

    public static readonly Sprite[] All =
    [
        new("showcase", 420, 250, 0, 0, 0, PaintShowcase),
        new("parade", 492, 608, 0, 0, 0, PaintParade),
        new("yard", 328, 230, 0, 0, 0, PaintYard),
        new("niche", 200, 140, 0, 0, 0, PaintNiche),
    ];

    /// <summary>The light behind an emblem, which fades into the dark panel below it.</summary>
    static void PaintShowcase(SKCanvas canvas, SKRect box)
    {
        var middle = new SKPoint(box.MidX, box.Top + 102);
        // The layer keeps the DstIn fade below to this picture. Drawn straight onto the canvas, it
        // would also thin out whatever was there before.
        canvas.SaveLayer();
        canvas.ClipRect(box);
        canvas.Fill(Rounded(box, 3), SKShader.CreateRadialGradient(middle, 250, [IndigoLight.Mix(ParchmentDark, 0.2f), IndigoDark, IndigoDark.Mix(Ink, 0.7f)], [0, 0.6f, 1], SKShaderTileMode.Clamp));
        for (int ray = 0; ray < Rays; ray++)
            canvas.Fill(Svg("M0,0 L-22,-280 H22 Z").Turned(ray * 360f / Rays, 0, 0).Moved(middle.X, middle.Y), Snow.Fade(0.035f));
        // DstIn keeps what is painted and multiplies it by the opacity of this shader, so only the
        // fades matter here, not the colour Ink.
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = Down(box, Ink, Ink, Ink, Ink.Fade(0.7f), Ink.Fade(0)) };
        canvas.DrawRect(box, fade);
        canvas.Restore();
    }

    /// <summary>A drill ground before the battlements, in the evening sun: a soldier stands on it to be looked at.</summary>
    static void PaintParade(SKCanvas canvas, SKRect box)
    {
        // Heights count from y 0 rather than from box.Top, so the scene fits a box that starts at
        // 0.
        const float wallTop = 286, ground = 356;
        var sun = new SKPoint(box.MidX, 250);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Save();
        canvas.ClipRect(box);
        paint.Shader = SKShader.CreateRadialGradient(sun, 400, [BrassLight, BrassMid.Mix(WoodDark, 0.3f), WoodDark], SKShaderTileMode.Clamp);
        canvas.DrawRect(box, paint);
        using var halo = Surface.Paint(BrassLight.Fade(0.55f));
        (halo.IsStroke, halo.StrokeWidth) = (true, 3);
        canvas.DrawCircle(sun, 206, halo);

        var wall = new SKRect(box.Left, wallTop, box.Right, ground);
        var lit = WoodLight.Mix(BrassMid, 0.25f);
        // Merlons 28 wide every 44 leave gaps of 16. They reach 2 below the wall's top, and the
        // wall painted next covers that overlap, so no seam shows.
        for (float x = box.Left - 6; x < box.Right; x += 44)
            canvas.Fill(Rounded(SKRect.Create(x, wallTop - 18, 28, 20), 0), Down(wall, lit, lit));
        canvas.Fill(Rounded(wall, 0), Down(wall, lit, WoodDark));
        var floor = new SKRect(box.Left, ground, box.Right, box.Bottom);
        canvas.Fill(Rounded(floor, 0), Down(floor, EarthLight.Mix(BrassMid, 0.3f), EarthDark, Ink));

        // Squashes the round shadow to a flat one, 190 across and 68 down from its centre.
        // Whatever is drawn between here and Restore is squashed too.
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
        // The fixed seed puts the tufts in the same places at each painting. An extra call to Next
        // would shift all that follow.
        var chance = new Random(7);
        for (int i = 0; i < 150; i++)
        {
            var (x, y) = (chance.Next((int)box.Width), chance.Next((int)box.Height));
            canvas.Line(Svg($"M{x - 2},{y - 3} l2,3 l0,-4 m0,4 l2,-3"), (i % 3 == 0 ? ParchmentDark : JadeDark).Fade(0.3f), 0.8f);
        }
        // Both streets are one path, stroked wide and dark, then narrower and light. That leaves a
        // kerb of 2 on each side and none across the junction.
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
        canvas.Fill(all, SKShader.CreateRadialGradient(new(box.MidX, box.MidY + 10), box.Width * 0.62f, light, SKShaderTileMode.Clamp));
        canvas.Hollow(all, 8, 0.45f);
    }
}
