/*
 * Paints what is seen while hero cards are drawn: the back, the mounts for a famous hero, the glow
 * and rays in the light of a card's stars, and the hall behind them. All lists the sprites; for
 * the starred ones it makes one per star count, and LightOf is asked for the colour only when the
 * sprite is painted. Radial, Star and Sparkle are the shapes and lights that several painters
 * share. AuraReach ties the aura's painting to the card edge it must surround.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>The back of a hero's card, and the light that it makes when it is turned.</summary>
public static class DrawnCards
{
    /// <summary>
    /// AuraReach is how far the aura's box extends beyond the card on each side: of 160, the middle
    /// 80 stands for the card.
    /// </summary>
    const float Width = 230, Height = 322, Corner = 9, AuraReach = 40;

    public static readonly Sprite[] All =
    [
        new("card.back", Width, Height, 0, 0, 4, PaintBack),
        new("card.famous", Width, Height, 0, 0, 28, PaintFamous),
        new("card.flash", 32, 32, 12, 12, 0, (canvas, box) => canvas.Fill(Rounded(box, Corner), SKColors.White)),
        new("card.spark", 44, 44, 0, 0, 0, (canvas, box) => Sparkle(canvas, box.MidX, box.MidY, 21)),
        new("card.stage", 1218, 610, 0, 0, 0, PaintStage) { Scale = 0.5f },
        .. Enumerable.Range(1, 5).Select(stars =>
            new Sprite($"card.aura.{stars}", 160, 160, 76, 76, 0, (canvas, box) => PaintAura(canvas, box, LightOf(stars))) { Scale = 1 }),
        .. Enumerable.Range(4, 2).Select(stars =>
            new Sprite($"card.rays.{stars}", 680, 680, 0, 0, 0, (canvas, box) => PaintRays(canvas, box, LightOf(stars))) { Scale = 0.6f }),
    ];

    /// <summary>
    /// Stars count from 1 and Rarity from 0. Five stars lean towards gold, the others towards
    /// white.
    /// </summary>
    static SKColor LightOf(int stars) => Rarity[stars - 1].Mix(stars == 5 ? TextGold : Snow, 0.35f);

    static SKShader Radial(float x, float y, float radius, params SKColor[] colours) =>
        SKShader.CreateRadialGradient(new(x, y), radius, colours, SKShaderTileMode.Clamp);

    /// <summary>Red lacquer with a pattern of waves, and a brass seal.</summary>
    static void PaintBack(SKCanvas canvas, SKRect box)
    {
        var (card, field) = (Rounded(box.Shrink(1), Corner), Scooped(box.Shrink(15), 14));
        canvas.Shadow(card, 3, 0.5f);
        canvas.Fill(card, Down(box, LacquerLight, Ink));
        canvas.Fill(field, Radial(box.MidX, box.MidY, 200, VermilionMid, VermilionDark, VermilionDark.Mix(Ink, 0.5f)));
        canvas.Save();
        canvas.ClipPath(field, antialias: true);
        // Rows lie 23 apart, and odd ones shift by 18, half the spacing of 36, so arcs sit over
        // the gaps of the next row. The outer arcs run past the field, and the clip cuts them.
        for (int line = 0; line < 14; line++)
            for (int wave = -3; wave <= 3; wave++)
                foreach (int radius in new[] { 17, 11 })
                    canvas.Line(Svg($"M{-radius},0 A{radius},{radius} 0 0 1 {radius},0").Moved(box.MidX + wave * 36 + line % 2 * 18, box.Top + 20 + line * 23), BrassLight.Fade(0.2f), 1.2f);
        // The clip has to end before the field's outline, or it would cut off the outer half of
        // that line.
        canvas.Restore();
        canvas.Hollow(field, 6, 0.6f);
        canvas.Line(field, BrassMid, 2);
        canvas.Line(card, Ink, 2);
        canvas.Rim(card, 5, Brass);
        Seal(canvas, box.MidX, box.MidY);
    }

    static void Seal(SKCanvas canvas, float x, float y)
    {
        foreach (int side in new[] { -1, 1 })
            canvas.Solid(Svg("M0,-15 L9,0 L0,15 L-9,0 Z").Moved(x, y + side * 108), Brass, 1, 2);
        // Two squares, one turned by 45 degrees, make an eight-pointed star. The disc's radius of
        // 54 is just under their half width of 56, so brass stays visible all round.
        foreach (int turn in new[] { 0, 45 })
            canvas.Solid(Rounded(Box(x - 56, y - 56, 112, 112), 5).Turned(turn, x, y), Brass, 1, 2);
        canvas.Solid(Disc(x, y, 54), Lacquer, 1, 2);
        canvas.Line(Disc(x, y, 47), BrassMid, 1.5f);
        canvas.Solid(Star(x, y, 38, 17, 5), Brass, 1, 3);
    }

    /// <summary>
    /// Yields x and y in turn, switching between outer and inner reach, clockwise from the top.
    /// Star(0, 0, 38, 17, 5) begins with (0, -38), then 36 degrees on with about (10, -13.8).
    /// </summary>
    static SKPath Star(float x, float y, float outer, float inner, int points) => Brush.Polygon([.. Enumerable.Range(0, points * 2).SelectMany(at =>
    {
        var (reach, angle) = (at % 2 == 0 ? outer : inner, at * MathF.PI / points);
        return new[] { x + reach * MathF.Sin(angle), y - reach * MathF.Cos(angle) };
    })]);

    static void Sparkle(SKCanvas canvas, float x, float y, float size)
    {
        // The halo ends at 0.8 of the size, so the star's tips stand clear of it: 16.8 against 21
        // for card.spark.
        canvas.Fill(Disc(x, y, size), Radial(x, y, size * 0.8f, TextGold.Fade(0.8f), TextGold.Fade(0)));
        canvas.Fill(Star(x, y, size, size / 5, 4), Snow);
    }

    /// <summary>Brass mounts and a crest for a hero of five stars.</summary>
    static void PaintFamous(SKCanvas canvas, SKRect box)
    {
        // Much of this lies outside the box: the crest rises 20 above it, and the sparkle at x 226
        // passes the right edge by 16.
        canvas.Rim(Rounded(box, Corner), 5, Brass);
        canvas.CornerMounts(box.Shrink(-3), 34);
        // The wing is mirrored about x 0 while still at the origin, and moved afterwards; the
        // other order would throw it off the card.
        foreach (int side in new[] { -1, 1 })
            canvas.Solid(Svg("M0,8 Q30,12 62,-8 Q40,-4 30,-12 Q16,-4 0,-10 Z").Mirrored(side, 1, 0, 0).Moved(box.MidX, box.Top), Brass, 1, 2);
        canvas.Solid(Disc(box.MidX, box.Top - 2, 18), Vermilion, 1, 2);
        canvas.Solid(Star(box.MidX, box.Top - 2, 15, 7, 5), Brass, 0.7f, 1);
        foreach (var (x, y, size) in new[] { (6, 70, 16), (226, 44, 20), (222, 210, 13), (4, 236, 11) })
            Sparkle(canvas, box.Left + x, box.Top + y, size);
    }

    /// <summary>Only around the card: it is drawn over it.</summary>
    static void PaintAura(SKCanvas canvas, SKRect box, SKColor light)
    {
        canvas.Save();
        // Keeps the light off the card itself. One more than AuraReach lets it reach 1 under the
        // card's edge, so no gap shows there.
        canvas.ClipPath(Rounded(box.Shrink(AuraReach + 1), Corner), SKClipOperation.Difference, antialias: true);
        using var paint = Paint(light);
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 11);
        // The lit shape stands 8 beyond the card. A blur of 11 dies out after roughly 33, about
        // the 32 that are left to the box's edge.
        canvas.DrawPath(Rounded(box.Shrink(AuraReach - 8), Corner), paint);
        canvas.Restore();
    }

    static void PaintRays(SKCanvas canvas, SKRect box, SKColor light)
    {
        const int Rays = 28;
        float reach = box.Width / 2;
        canvas.Fill(Disc(box.MidX, box.MidY, reach), Radial(box.MidX, box.MidY, reach, light, light.Fade(0.35f), light.Fade(0)));
        // Wide and narrow rays take turns, so the count must stay even or two wide ones would
        // meet. Their length of 340 is half the sprite's width, where the light reaches zero.
        for (int ray = 0; ray < Rays; ray++)
            canvas.Fill(Svg(ray % 2 == 0 ? "M0,0 L-22,-340 H22 Z" : "M0,0 L-8,-340 H8 Z").Moved(box.MidX, box.MidY).Turned(ray * 360f / Rays, box.MidX, box.MidY),
                Radial(box.MidX, box.MidY, reach, light, light.Fade(0.8f), light.Fade(0)));
    }

    /// <summary>A dark hall with a pool of lamplight where the cards lie.</summary>
    static void PaintStage(SKCanvas canvas, SKRect box)
    {
        canvas.Fill(Rounded(box, 5), Radial(box.MidX, box.Top + 270, 700, VermilionDark.Mix(LacquerDark, 0.35f), LacquerDark, Ink));
        // Twelve panels 84 wide, at 17, 117 and on to 1117; the last ends at 1201 and leaves 17 at
        // the right, as at the left.
        for (float x = box.Left + 17; x < box.Right - 90; x += 100)
            canvas.Line(Scooped(Box(x, box.Top + 20, 84, 400), 10), BrassDark.Fade(0.25f), 2);
        var table = Box(box.Left, box.Top + 448, box.Width, box.Height - 448);
        canvas.Fill(Rounded(table, 0), Radial(box.MidX, table.Top - 60, 640, WoodDark, LacquerDark, Ink));
        // A copy of the table's box cut to a height of 2: a bright front edge that fades out at
        // both ends.
        canvas.Fill(Rounded(table with { Bottom = table.Top + 2 }, 0), Across(table, BrassDark.Fade(0), BrassMid, BrassDark.Fade(0)));
    }
}
