using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>Cards and round heads around the busts. Names, stars and numbers are written over them by the game.</summary>
public static class HeroCard
{
    /// <summary>Where the eyes lie below the upper edge, how large a head unit is, and how high the dark foot for name and stars is.</summary>
    public sealed record Format(float Width, float Height, float EyeLine, float Scale, float Foot);

    public static readonly Format Tall = new(230, 322, 120, 0.9f, 84), Square = new(180, 180, 76, 0.66f, 54);

    /// <summary>A head unit, as a share of the width of a round picture.</summary>
    const float HeadScale = 0.0057f;

    public static void Paint(SKCanvas canvas, Hero hero, int seed, Format format, SKRect box) => Framed(canvas, hero.Stars, format, box, () =>
    {
        var backdrop = new Backdrop(canvas, hero, seed);
        backdrop.Paint();
        // The rarer, the nearer; and who holds something beside his face steps aside for it.
        var aside = hero.Also == Thing.None && !hero.Across ? hero.Facing * (Props.IsOffered(hero.Holds) ? -8 : 8) : 0;
        Portrait.Bust(canvas, hero, aside, 0, 0.96f + hero.Stars * 0.014f);
        backdrop.Drift();
    });

    /// <summary>A face for a player's head frame: the frame hides the edge.</summary>
    public static void Face(SKCanvas canvas, Hero hero, SKRect box)
    {
        var (b, size, rare) = (new Brush(canvas), box.Width, Rarity[hero.Stars - 1]);
        using var disc = Brush.Oval(box.MidX, box.MidY, size / 2, size / 2);
        b.Inside(disc, () =>
        {
            b.Lit(disc, Mix(rare, Parchment, 0.25f), Mix(rare, Lacquer, 0.6f));
            Portrait.Head(canvas, hero, box.MidX, box.MidY + size * 0.05f, size * HeadScale);
        });
    }

    public static void Round(SKCanvas canvas, Hero hero, SKRect box)
    {
        var inner = SKRect.Inflate(box, -1.5f, -1.5f);
        Surface.Shadow(canvas, Shapes.Disc(box.MidX, box.MidY, inner.Width / 2), 3);
        Face(canvas, hero, inner);
        Ring(canvas, inner, Rarity[hero.Stars - 1]);
    }

    static void Ring(SKCanvas canvas, SKRect box, Vector3 colour)
    {
        var b = new Brush(canvas);
        using var disc = Brush.Oval(box.MidX, box.MidY, box.Width / 2, box.Width / 2);
        b.Outline(disc, box.Width * 0.07f, Ink);
        b.Outline(disc, box.Width * 0.042f, colour);
    }

    /// <summary>The picture is painted in head units around the eyes.</summary>
    static void Framed(SKCanvas canvas, int stars, Format format, SKRect box, Action picture)
    {
        var easel = new Easel(canvas, -1);
        using var card = Shapes.Rounded(box, 10);
        using var window = Shapes.Rounded(box.Shrink(4), 7);
        canvas.Shadow(card, 3);
        easel.Brush.Fill(card, Ink);
        easel.Brush.Inside(window, () =>
        {
            easel.At(box.MidX, box.Top + format.EyeLine, 0, format.Scale, picture);
            // The level is written into the upper left corner, which a moon or a halo would outshine.
            if (stars >= 4)
                easel.Glow(box.Left + 40, box.Top - 10, format.Width * 0.42f, Ink, 0.8f);
            var foot = box with { Top = box.Bottom - format.Foot };
            canvas.Fill(Shapes.Rounded(foot, 0), Surface.Down(foot, Ink.Sk(0), Ink.Sk(0.72f), Ink.Sk(0.88f), Ink.Sk(0.94f)));
        });
        Frame(easel, stars, box);
    }

    /// <summary>A plain rim for the common, mounts on the corners for the rare, scrolls and jewels for the rarest.</summary>
    static void Frame(Easel e, int stars, SKRect box)
    {
        var rare = Rarity[stars - 1];
        var metal = stars == 5 ? Mix(rare, Dyes.Gilt, 0.6f) : stars <= 2 ? Mix(rare, Earth, 0.3f) : rare;
        e.Metal(Shapes.Rounded(box.Shrink(3.5f), 7).Stroked(stars == 5 ? 6 : 4.6f), metal);
        if (stars >= 4)
            e.Brush.Outline(Shapes.Rounded(box.Shrink(9.5f), 4), 0.9f, Mix(metal, Snow, 0.4f), 0.7f);
        if (stars <= 2)
            return;
        var mount = Shapes.Svg(stars == 3 ? "M1,1 H18 L1,18Z" : "M0,0 H38 Q34,8 25,7 Q23,15 14,14 Q15,23 7,25 Q8,34 0,38Z").Mirrored(stars == 4 ? 0.7f : 0.9f, stars == 4 ? 0.7f : 0.9f, 0, 0).Moved(box.Left, box.Top);
        foreach (var (x, y) in new[] { (1, 1), (-1, 1), (1, -1), (-1, -1) })
        {
            e.Metal(mount.Mirrored(x, y, box.MidX, box.MidY), metal);
            if (stars == 5)
                e.Gem(box.MidX - x * (box.Width / 2 - 7), box.MidY - y * (box.Height / 2 - 7), 3.4f, Dyes.Crimson);
        }
    }
}
