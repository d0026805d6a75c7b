using Marrowgate.Art.Interface;
using Marrowgate.Art.Packing;
using Marrowgate.Art.Things;
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Shop;

/// <summary>What stands in the shops' showcases, larger than the things of the bag.</summary>
public static class ShopPictures
{
    const float Stone = 44;

    /// <summary>Stones in the lowest row of each ruby pack, and how many rows.</summary>
    static readonly (int Base, int Rows)[] Heaps = [(2, 1), (2, 2), (3, 2), (4, 3), (4, 3), (5, 4)];

    public static readonly Bundle Bundle = new("shop", nameof(Shop))
    {
        Pictures = () =>
        [
            new("shop.glow", 256, 160, 0, 0, 0, PaintGlow) { Scale = 0.75f },
            .. Enumerable.Range(1, Heaps.Length).Select(n => new Sprite($"Shop_MoneyPanel/SJ_{n}", 300, 136, 0, 0, 6, (canvas, box) => PaintHeap(canvas, box, n))),
            .. Enumerable.Range(2, 4).Select(n => new Sprite($"shop.chest.{n}", 144, 144, 0, 0, 16, (canvas, box) => Thing(canvas, $"chest.{n}", box.MidX, box.MidY, 144))),
            new("shop.prestige", 180, 180, 0, 0, 12, (canvas, box) => Icons.Draw(canvas, "crown", box.MidX, box.MidY, 168)),
            new("shop.friendship", 180, 180, 0, 0, 12, (canvas, box) => Thing(canvas, "currency.friend", box.MidX, box.MidY, 180)),
            new("shop.merchant", 180, 180, 0, 0, 12, (canvas, box) => Thing(canvas, "opened.caravan", box.MidX, box.MidY, 180)),
            new("shop.hoard", 360, 300, 0, 0, 16, PaintHoard),
            new("shop.card.1", 280, 168, 0, 0, 12, (canvas, box) => PaintCard(canvas, box, JadeDark.Mix(Snow, 0.15f), JadeDark, "clock")),
            new("shop.card.2", 280, 168, 0, 0, 12, (canvas, box) => PaintCard(canvas, box, VermilionDark.Mix(BrassMid, 0.2f), VermilionDark, "crown")),
        ],
    };

    static void Thing(SKCanvas canvas, string name, float x, float y, float size) => Catalogue.Draw(canvas, Catalogue.All[name], x, y, size);

    static void PaintGlow(SKCanvas canvas, SKRect box)
    {
        var light = VermilionDark.Mix(WoodLight, 0.35f);
        canvas.Save();
        canvas.Scale(1, box.Height / box.Width, box.MidX, box.MidY);
        canvas.Fill(Disc(box.MidX, box.MidY, box.Width / 2), SKShader.CreateRadialGradient(new(box.MidX, box.MidY), box.Width / 2, [light, light.Fade(0.55f), light.Fade(0)], SKShaderTileMode.Clamp));
        canvas.Restore();
    }

    /// <summary>From two stones to a heap between chests: the picture grows with the pack.</summary>
    static void PaintHeap(SKCanvas canvas, SKRect box, int pack)
    {
        if (pack >= 5)
            Thing(canvas, $"chest.{pack - 1}.open", box.MidX - 84, box.Bottom - 62, 104);
        if (pack >= 6)
            Thing(canvas, "chest.5", box.MidX + 84, box.Bottom - 62, 104);
        Heap(canvas, box.MidX + (pack == 5 ? 28 : 0), box.Bottom - (pack < 4 ? 44 : 28), Heaps[pack - 1].Base, Heaps[pack - 1].Rows);
    }

    static void Heap(SKCanvas canvas, float x, float y, int stones, int rows)
    {
        for (int row = rows - 1; row >= 0; row--)
            for (int i = 0; i < stones - row; i++)
                Icons.Draw(canvas, "ruby", x + (i - (stones - row - 1) / 2f) * Stone * 0.8f, y - row * Stone * 0.54f, Stone);
    }

    static void PaintHoard(SKCanvas canvas, SKRect box)
    {
        Thing(canvas, "chest.5.open", box.MidX, box.Top + 130, 250);
        Heap(canvas, box.Left + 84, box.Bottom - 44, 4, 3);
        Heap(canvas, box.Right - 68, box.Bottom - 40, 3, 2);
    }

    /// <summary>A lacquer tablet with a brass edge.</summary>
    static void PaintCard(SKCanvas canvas, SKRect box, SKColor light, SKColor dark, string sign)
    {
        var tablet = Scooped(box, 14);
        canvas.Shadow(tablet, 5, 0.6f);
        canvas.Line(tablet, Ink, 3);
        canvas.Fill(tablet, Down(box, light, dark));
        canvas.Rim(tablet, 5, new(BrassLight, BrassMid, BrassDark));
        canvas.Line(Scooped(box.Shrink(13), 10), BrassLight.Fade(0.5f), 1.5f);
        canvas.Fill(Disc(box.MidX, box.MidY, 54), Down(box, dark.Mix(Ink, 0.45f), dark));
        canvas.Line(Disc(box.MidX, box.MidY, 54), BrassLight, 2.5f);
        Icons.Draw(canvas, sign, box.MidX, box.MidY, 76);
        foreach (int side in (int[])[-1, 1])
            Icons.Draw(canvas, "ruby", box.MidX + side * 90, box.MidY, 38);
    }
}
