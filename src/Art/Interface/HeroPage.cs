/*
 * Builds two kinds of sprite: five backdrops, coloured by star count, and a narrow strip that
 * darkens downward. PaintBackdrop layers a gradient, faint rays and two rings round one point,
 * then shades the border.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>What a hero's large portrait stands before, in the colour of their stars, and the dusk that their name is written on.</summary>
public static class HeroPage
{
    const int Rays = 24;

    /// <summary>
    /// Stars run from 1 to 5 while Rarity counts from 0, so three stars take Rarity[2].
    /// </summary>
    public static readonly Sprite[] All =
    [
        .. Enumerable.Range(1, 5).Select(stars => new Sprite($"hero.backdrop.{stars}", 440, 610, 0, 0, 0, (canvas, box) => PaintBackdrop(canvas, box, Rarity[stars - 1]))),
        new("hero.dusk", 8, 190, 0, 0, 0, (canvas, box) => canvas.Fill(Rounded(box, 0), Down(box, Ink.Fade(0), Ink.Fade(0.3f), Ink.Fade(0.75f), Ink.Fade(0.92f), Ink))),
    ];

    static void PaintBackdrop(SKCanvas canvas, SKRect box, SKColor colour)
    {
        var (head, light) = (new SKPoint(box.MidX, box.Top + 270), colour.Mix(Snow, 0.45f));
        canvas.Save();
        canvas.ClipRect(box);
        canvas.Fill(Rounded(box, 0), SKShader.CreateRadialGradient(head, 400, [colour.Mix(Snow, 0.1f), colour.Mix(Ink, 0.45f), colour.Mix(Ink, 0.82f)], SKShaderTileMode.Clamp));
        for (int ray = 0; ray < Rays; ray++)
        {
            // The turns add up on the canvas: 24 steps of 15 degrees close the circle. Restore
            // drops the turn and the clip together, before Hollow shades the border.
            canvas.RotateDegrees(360f / Rays, head.X, head.Y);
            canvas.Fill(Svg("M0,0 L-26,-440 H26 Z").Moved(head.X, head.Y), light.Fade(0.06f));
        }
        canvas.Line(Disc(head.X, head.Y, 168), light.Fade(0.5f), 3);
        canvas.Line(Disc(head.X, head.Y, 178), light.Fade(0.25f), 1);
        canvas.Restore();
        canvas.Hollow(Rounded(box, 0), 10, 0.6f);
    }
}
