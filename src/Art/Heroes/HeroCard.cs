using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>Cards and round heads around the busts. Names, stars and numbers are written over them by the game.</summary>
public static class HeroCard
{
    public static void Paint(SKCanvas canvas, Hero hero, SKRect box) =>
        Framed(canvas, hero.Rarity, hero.Number, box, () => Portrait.Bust(canvas, hero, 75, 84, 0.67f));

    /// <summary>Stands for any hero of a rarity, where the player may give whom he likes.</summary>
    public static void Anyone(SKCanvas canvas, int rarity, SKRect box) =>
        Framed(canvas, rarity, rarity * 7, box, () => Shadow(new Brush(canvas), 75, 92, 0.67f, Rarity[rarity - 1]));

    /// <summary>A face for a player's head frame: the frame hides the edge.</summary>
    public static void Face(SKCanvas canvas, Hero hero, SKRect box)
    {
        var (b, size) = (new Brush(canvas), box.Width);
        using var disc = Brush.Oval(box.MidX, box.MidY, size / 2, size / 2);
        b.Inside(disc, () =>
        {
            b.Lit(disc, Mix(Rarity[hero.Rarity - 1], Parchment, 0.25f), Mix(Rarity[hero.Rarity - 1], Lacquer, 0.6f));
            Portrait.Bust(canvas, hero, box.MidX, box.MidY + size * 0.05f, size * 0.0066f);
        });
    }

    public static void Round(SKCanvas canvas, Hero hero, SKRect box)
    {
        var inner = SKRect.Inflate(box, -1.5f, -1.5f);
        Surface.Shadow(canvas, Shapes.Disc(box.MidX, box.MidY, inner.Width / 2), 3);
        Face(canvas, hero, inner);
        Ring(canvas, inner, Rarity[hero.Rarity - 1]);
    }

    public static void Stranger(SKCanvas canvas, SKRect box)
    {
        var (b, inner) = (new Brush(canvas), SKRect.Inflate(box, -1.5f, -1.5f));
        using var disc = Brush.Oval(box.MidX, box.MidY, inner.Width / 2, inner.Width / 2);
        Surface.Shadow(canvas, disc, 3);
        b.Inside(disc, () =>
        {
            b.Lit(disc, Mix(Earth, LacquerLight, 0.4f), Lacquer);
            Shadow(b, box.MidX, box.MidY - 5, inner.Width * 0.0047f, Earth);
        });
        Ring(canvas, inner, Earth);
    }

    static void Ring(SKCanvas canvas, SKRect box, Vector3 colour)
    {
        var b = new Brush(canvas);
        using var disc = Brush.Oval(box.MidX, box.MidY, box.Width / 2, box.Width / 2);
        b.Outline(disc, box.Width * 0.07f, Ink);
        b.Outline(disc, box.Width * 0.042f, colour);
    }

    /// <summary>Head and shoulders without a face.</summary>
    public static void Shadow(Brush b, float x, float y, float scale, Vector3 colour)
    {
        b.Canvas.Save();
        b.Canvas.Translate(x, y);
        b.Canvas.Scale(scale);
        using var figure = Brush.Shape(0, -74, 38, -58, 48, -14, 38, 34, 24, 58, 26, 82, 74, 102, 104, 160, 104, 240, -104, 240, -104, 160, -74, 102, -26, 82, -24, 58, -38, 34, -48, -14, -38, -58);
        b.Lit(figure, Mix(colour, Lacquer, 0.5f), Mix(colour, Ink, 0.86f));
        b.Outline(figure, 2.4f, Ink, 0.8f);
        b.Canvas.Restore();
    }

    static void Framed(SKCanvas canvas, int rarity, int seed, SKRect box, Action figure)
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        var b = new Brush(canvas);
        var rare = Rarity[rarity - 1];
        using var card = Box(0, 0, 150, 210, 8);
        using var picture = Box(5, 5, 145, 205, 5);
        Surface.Shadow(canvas, card, 3);
        b.Fill(card, Ink);
        b.Inside(picture, () =>
        {
            Backdrop(b, rarity, seed, rare, 75, 86, 150, 210);
            figure();
        });
        Frame(b, rare);
        canvas.Restore();
    }

    static SKPath Box(float x0, float y0, float x1, float y1, float r) => Shapes.Rounded(new(x0, y0, x1, y1), r);

    static void Backdrop(Brush b, int rarity, int seed, Vector3 rare, float cx, float cy, float w, float h)
    {
        var deep = Mix(Mix(rare, Lacquer, 0.84f), IndigoDark, 0.15f);
        using var shader = SKShader.CreateRadialGradient(new(cx, cy - 8), 115, [Mix(Mix(rare, Parchment, 0.4f), deep, 0.1f).Sk(), Mix(rare, deep, 0.62f).Sk(), deep.Sk()], [0, 0.58f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        b.Canvas.DrawRect(0, 0, w, h, paint);
        if (rarity >= 5)
            Rays(b, cx, cy);
        if (rarity >= 3)
            b.Outline(Brush.Oval(cx, cy - 10, 58, 58), 1.6f, Mix(rare, Gold, 0.4f), 0.6f);
        for (var i = 0; i < 3; i++)
        {
            float y = 120 + i * 18, d = seed * 13 % 40;
            using var hill = Brush.Shape(-20, 240, -10, y + 8, 22 + d, y - 14 + i * 3, 60, y + 6, 100 + d * 0.4f, y - 18 + i * 5, 140, y + 2, 172, y - 8, 172, 240);
            b.Fill(hill, Mix(rare, deep, 0.55f + i * 0.16f), 0.75f);
        }
    }

    static void Rays(Brush b, float cx, float cy)
    {
        for (var i = 0; i < 24; i++)
        {
            float a = i * MathF.Tau / 24, e = MathF.Tau / 96;
            b.Fill(Brush.Polygon(cx, cy, cx + 190 * MathF.Cos(a - e), cy + 190 * MathF.Sin(a - e), cx + 190 * MathF.Cos(a + e), cy + 190 * MathF.Sin(a + e)), Gold, 0.16f);
        }
    }

    static void Frame(Brush b, Vector3 rare)
    {
        using var fade = Box(5, 150, 145, 205, 5);
        using var shader = SKShader.CreateLinearGradient(new(0, 150), new(0, 186), [Ink.Sk(0), Ink.Sk(0.9f)], SKShaderTileMode.Clamp);
        using (var paint = new SKPaint { Shader = shader })
            b.Canvas.DrawPath(fade, paint);
        using var outer = Box(1.5f, 1.5f, 148.5f, 208.5f, 7);
        using var mid = Box(4, 4, 146, 206, 5);
        using var inner = Box(6, 6, 144, 204, 4);
        b.Outline(outer, 3, Mix(rare, Lacquer, 0.55f));
        b.Outline(mid, 2.6f, rare);
        b.Outline(mid, 0.9f, Mix(rare, Snow, 0.6f), 0.8f);
        b.Outline(inner, 1, Ink, 0.8f);
        foreach (var (x, y) in new[] { (6f, 6f), (144f, 6f), (6f, 204f), (144f, 204f) })
        {
            using var corner = Brush.Polygon(x, y - 7, x + 7, y, x, y + 7, x - 7, y);
            b.Lit(corner, Mix(rare, Snow, 0.5f), Mix(rare, Lacquer, 0.4f));
            b.Outline(corner, 1);
        }
    }
}
