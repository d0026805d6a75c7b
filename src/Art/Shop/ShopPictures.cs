/*
 * Paints the shop's pictures: packs of stones, chests, emblems, two cards and a glow. Bundle lists
 * them all, and each entry hands its drawing to a callback. Solids go through CloseUp.Paint at one
 * shared Grain, while flat signs come from Icons or, by way of Thing, from the Catalogue.
 */
using Marrowgate.Art.Figures;
using Marrowgate.Art.Interface;
using Marrowgate.Art.Packing;
using Marrowgate.Art.Solids;
using Marrowgate.Art.Things;
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Shop;

/// <summary>What stands in the shops' showcases, larger than the things of the bag.</summary>
public static class ShopPictures
{
    /// <summary>Of solids that are looked at closely: see Painter.</summary>
    const float Grain = 0.5f;

    /// <summary>From three stones to a chest in a heap: the picture grows with the pack.</summary>
    static readonly Func<Solid>[] Packs =
        [() => Treasures.Heap(3), () => Treasures.Heap(7), () => Treasures.Heap(16), () => Treasures.Heap(32), () => Treasures.Hoard(4, 0, 12), () => Treasures.Hoard(5, 0, 24)];

    /// <summary>
    /// The list and its solids are made only when Pictures is called. Names follow the counts:
    /// packs are SJ_1 to SJ_6 in the order of Packs, and Range(2, 4) means four chests, 2 to 5. The
    /// hoard is the sixth pack again with its lid open.
    /// </summary>
    public static readonly Bundle Bundle = new("shop", nameof(Shop))
    {
        Pictures = () =>
        [
            new("shop.glow", 256, 160, 0, 0, 0, PaintGlow) { Scale = 0.75f },
            .. Packs.Select((pack, i) => new Sprite($"Shop_MoneyPanel/SJ_{i + 1}", 300, 136, 0, 0, 6, (canvas, box) => CloseUp.Paint(canvas, box, pack(), Grain))),
            .. Enumerable.Range(2, 4).Select(n => new Sprite($"shop.chest.{n}", 144, 144, 0, 0, 16, (canvas, box) => CloseUp.Paint(canvas, box, Rewards.Chest(n, 0), Grain))),
            new("shop.prestige", 180, 180, 0, 0, 12, (canvas, box) => Icons.Draw(canvas, "crown", box.MidX, box.MidY, 168)),
            new("shop.friendship", 180, 180, 0, 0, 12, (canvas, box) => Thing(canvas, "currency.friend", box.MidX, box.MidY, 180)),
            new("shop.merchant", 180, 180, 0, 0, 12, (canvas, box) => Thing(canvas, "opened.caravan", box.MidX, box.MidY, 180)),
            new("shop.hoard", 360, 300, 0, 0, 16, (canvas, box) => CloseUp.Paint(canvas, box, Treasures.Hoard(5, Rewards.OpenLid, 24), Grain)),
            new("shop.card.1", 280, 168, 0, 0, 12, (canvas, box) => PaintCard(canvas, box, JadeDark.Mix(Snow, 0.15f), JadeDark, "clock")),
            new("shop.card.2", 280, 168, 0, 0, 12, (canvas, box) => PaintCard(canvas, box, VermilionDark.Mix(BrassMid, 0.2f), VermilionDark, "crown")),
        ],
    };

    /// <summary>
    /// The name has to be a key of Catalogue.All.
    /// </summary>
    static void Thing(SKCanvas canvas, string name, float x, float y, float size) => Catalogue.Draw(canvas, Catalogue.All[name], x, y, size);

    static void PaintGlow(SKCanvas canvas, SKRect box)
    {
        var light = VermilionDark.Mix(WoodLight, 0.35f);
        canvas.Save();
        // Squeezes the disc into an ellipse as high as the box: at 256 by 160 the factor is 0.625,
        // so a radius of 128 becomes 80 upward. The gradient is squeezed with it and reaches zero
        // at the rim, which leaves no hard edge.
        canvas.Scale(1, box.Height / box.Width, box.MidX, box.MidY);
        canvas.Fill(Disc(box.MidX, box.MidY, box.Width / 2), SKShader.CreateRadialGradient(new(box.MidX, box.MidY), box.Width / 2, [light, light.Fade(0.55f), light.Fade(0)], SKShaderTileMode.Clamp));
        canvas.Restore();
    }

    /// <summary>A lacquer tablet with a brass edge.</summary>
    static void PaintCard(SKCanvas canvas, SKRect box, SKColor light, SKColor dark, string sign)
    {
        var tablet = Scooped(box, 14);
        canvas.Shadow(tablet, 5, 0.6f);
        // Drawn before the fill, which covers the inner half of the line and leaves a thin dark
        // contour outside.
        canvas.Line(tablet, Ink, 3);
        canvas.Fill(tablet, Down(box, light, dark));
        canvas.Rim(tablet, 5, new(BrassLight, BrassMid, BrassDark));
        canvas.Line(Scooped(box.Shrink(13), 10), BrassLight.Fade(0.5f), 1.5f);
        // Its shading runs from darker to lighter, against that of the tablet, so the disc looks
        // sunken.
        canvas.Fill(Disc(box.MidX, box.MidY, 54), Down(box, dark.Mix(Ink, 0.45f), dark));
        canvas.Line(Disc(box.MidX, box.MidY, 54), BrassLight, 2.5f);
        Icons.Draw(canvas, sign, box.MidX, box.MidY, 76);
        // Rubies 38 wide and 90 from the middle begin at 71, clear of the disc's edge at 54.
        foreach (int side in (int[])[-1, 1])
            Icons.Draw(canvas, "ruby", box.MidX + side * 90, box.MidY, 38);
    }
}
