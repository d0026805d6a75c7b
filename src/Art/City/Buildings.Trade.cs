/*
 * Models the depot, the scouts' post and the shop. Each method sets up its ground and main
 * building first, then adds props and a mark that can be recognised from afar: a wheel or a coin
 * on a pole, or a tower. As g rises, marks grow or climb and further goods, horses, fences,
 * banners or an upper hall appear. The helpers draw around a local origin or from the position
 * they are given, so the callers decide placing and turning. Those that take cloth or a Look pick
 * up the building's colours.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Depot, scouts and shop.</summary>
public static partial class Buildings
{
    static void TransportDepot(Solid s, int g)
    {
        var look = Look.Of(g, BrownRoof, Jade);
        s.Yard(new(0.1f, 0.1f, 3.9f, 3.9f), EarthLight * 0.97f);
        var shed = new Plot(0.6f, 2.5f, 3.5f, 3.6f);
        s.Box(shed.X0, shed.Y1 - 0.1f, 0, shed.X1, shed.Y1, 1.3f, Stuffs.Planks(WoodLight));
        s.Pillars(shed, 0, 1.35f, 1.45f, look.Timber, 0.1f);
        s.GableRoof(shed.In(-0.1f, -0.42f), 1.25f, 1.2f, look, true, 0.3f, 0.08f, g == 1 ? Stuffs.Straw : null);
        // Three crates at g = 1 and five at g = 3. At a spacing of 0.52 the fifth starts from x =
        // 2.93, still within the shed, which ends at 3.5.
        for (var i = 0; i < 2 + g; i++)
            s.Crate(0.85f + i * 0.52f, 2.85f, 0.48f);
        if (g > 1)
            s.Crate(1.1f, 2.9f, 0.42f, 0.42f);
        s.At(2.0f, 1.25f, 0, () => Wagon(s, look));
        s.Horse(3.35f, 1.25f, Mix(WoodLight, Vermilion, 0.25f), 0, 0.95f);
        s.Bar(new(0.5f, 0.5f, 0), new(0.5f, 0.5f, 2.5f + 0.3f * g), 0.08f, Stuffs.Timber(Wood), 6);
        // Pole and wheel both climb 0.3 per grade, so they stay joined: at g = 1 the pole ends at
        // 2.8 and the rim reaches down to 2.64. The wheel turns about its own centre before it is
        // moved up.
        s.Within(ToViewer * Matrix4x4.CreateTranslation(0.5f, 0.5f, 2.9f + 0.3f * g), () => SignWheel(s, 0.52f + 0.04f * g, look));
        if (g > 2)
            s.Banner(3.6f, 3.75f, 2.9f, look.Cloth);
    }

    /// <summary>The depot's mark, turned to the viewer.</summary>
    static void SignWheel(Solid s, float r, Look look)
    {
        s.Bar(t => new(r * MathF.Cos(t * MathF.Tau), 0, r * MathF.Sin(t * MathF.Tau)), 0.1f, 0.1f, 20, look.Rich ? look.Ridge : Stuffs.Timber(WoodLight), 6);
        // Each bar crosses the whole wheel, so four of them over half a turn give eight spokes.
        for (var i = 0; i < 4; i++)
        {
            var (c, d) = (r * MathF.Cos(i * MathF.PI / 4), r * MathF.Sin(i * MathF.PI / 4));
            s.Bar(new(-c, 0, -d), new(c, 0, d), 0.045f, Stuffs.Timber(Wood), 5);
        }
        s.Ball(Vector3.Zero, new(0.15f), Stuffs.Metal(Brass), 8);
    }

    static void Wagon(Solid s, Look look)
    {
        s.Box(-0.75f, -0.36f, 0.34f, 0.75f, 0.36f, 0.6f, Stuffs.Planks(WoodLight));
        // The cover arches from one side of the cart to the other as t runs from 0 to 1. In float,
        // the sine of MathF.PI comes out slightly below zero, and Pow of a negative number with
        // exponent 0.7 is NaN, so Max is needed at the far edge. An exponent below 1 makes the
        // arch fuller: a sine of 0.5 becomes 0.62.
        s.Sheet((u, t) => new(-0.78f + 1.56f * u, 0.42f * MathF.Cos(t * MathF.PI), 0.58f + 0.62f * MathF.Pow(MathF.Max(0, MathF.Sin(t * MathF.PI)), 0.7f)), 6, 12, new Stuff((_, uv) => (int)(uv.X * 6) % 2 == 0 ? ParchmentLight : Mix(look.Cloth, ParchmentLight, 0.35f)));
        foreach (var x in new[] { -0.45f, 0.45f })
            foreach (var y in new[] { -0.45f, 0.45f })
                s.Wheel(x, y, 0.31f, 0.31f);
        s.Bar(new(0.75f, 0, 0.42f), new(1.5f, 0, 0.5f), 0.045f, Stuffs.Timber(Wood), 4);
    }

    static void ScoutPost(Solid s, int g)
    {
        var look = Look.Of(g, RedRoof, Vermilion);
        s.Yard(new(0.1f, 0.1f, 3.9f, 3.9f), Mix(EarthLight, Grass, 0.22f));
        s.At(2.55f, 2.55f, 0, () => LookOut(s, look, 2.5f + 0.4f * g));
        Tent(s, new(0.45f, 1.5f, 1.75f, 2.9f), look.Cloth);
        // The table top is painted as a map: where the noise exceeds 0.62 the parchment takes the
        // colour of water.
        s.Box(1.5f, 0.6f, 0.42f, 2.4f, 1.2f, 0.5f, Stuffs.Timber(WoodLight), new Stuff((p, _) => Chance.Cloud(p.X * 5, p.Y * 5) > 0.62f ? Mix(Water, Parchment, 0.4f) : ParchmentLight));
        foreach (var (x, y) in new[] { (1.55f, 0.65f), (2.35f, 0.65f), (1.55f, 1.15f), (2.35f, 1.15f) })
            s.Post(x, y, 0, 0.42f, 0.05f, Stuffs.Timber(Wood));
        if (g > 1)
            s.Horse(3.3f, 0.95f, Mix(Lacquer, Wood, 0.6f), 2.4f, 0.95f);
        s.Fence(new(0.2f, 0.2f), new(1.3f, 0.2f));
        if (g > 2)
            s.Fence(new(2.7f, 0.2f), new(3.8f, 0.2f));
        s.Banner(0.4f, 0.5f, 2 + 0.3f * g, look.Cloth);
    }

    /// <summary>The scouts' mark: a tower of poles with a roofed seat.</summary>
    static void LookOut(Solid s, Look look, float h)
    {
        var pole = Stuffs.Timber(WoodLight);
        foreach (var x in new[] { -1, 1 })
            foreach (var y in new[] { -1, 1 })
                s.Bar(new(x * 0.8f, y * 0.8f, 0), new(x * 0.5f, y * 0.5f, h), 0.085f, pole, 6);
        // Braces climb in two stages on the sides facing negative y and positive x. The legs stand
        // 0.8 from the axis at the ground and 0.5 at height h, so 0.8 - 0.3 * f is their place at
        // fraction f: the first stage runs from 0.77 to 0.65. If the legs change, this formula
        // must follow.
        foreach (var (from, to) in new[] { (0.1f, 0.5f), (0.5f, 0.92f) })
        {
            float a = 0.8f - 0.3f * from, b = 0.8f - 0.3f * to;
            s.Bar(new(-a, -a, h * from), new(b, -b, h * to), 0.045f, pole, 4);
            s.Bar(new(a, -a, h * from), new(b, b, h * to), 0.045f, pole, 4);
        }
        s.Box(-0.72f, -0.72f, h, 0.72f, 0.72f, h + 0.13f, look.Posts, Stuffs.Planks(WoodLight));
        s.Rail(new(-0.66f, -0.66f, 0.66f, 0.66f), h + 0.13f, 0.36f, Stuffs.Planks(look.Timber), 0.05f);
        // The posts start slightly inside the floor and end at h + 1.25, while the roof begins at
        // h + 1.15, so neither joint shows a gap.
        foreach (var x in new[] { -0.6f, 0.6f })
            foreach (var y in new[] { -0.6f, 0.6f })
                s.Post(x, y, h + 0.1f, 1.15f, 0.06f, look.Posts);
        s.HipRoof(new(-1.05f, -1.05f, 1.05f, 1.05f), h + 1.15f, 0.95f, look, 0.3f);
        s.Person(0, -0.1f, look.Cloth, h + 0.13f, 1.25f);
    }

    static void Tent(Solid s, Plot p, Vector3 cloth)
    {
        var canvas = new Stuff((_, uv) => uv.X % 0.5f < 0.08f ? Mix(cloth, Parchment, 0.3f) : Mix(ParchmentLight, Earth, 0.2f));
        // Each sheet runs from the ground at t = 0 to the ridge at t = 1. The squared share makes
        // the cloth sag: halfway up it hangs at 0.5 instead of 0.575. The last lambda gives uv.X
        // in lengths, so the seams stay 0.5 apart whatever the tent's width.
        foreach (var side in new[] { -1, 1 })
            s.Sheet((u, t) => new(p.X0 + p.Width * u, p.Cy + side * p.Depth / 2 * (1 - t), 1.15f * (t * 0.75f + t * t * 0.25f)), 6, 6, canvas, (u, t) => new(p.Width * u, t));
        s.Gable(new(p.X0, p.Y0, 0), new(p.X0, p.Y1, 0), new(p.X0, p.Cy, 1.15f), Mix(Parchment, Lacquer, 0.45f));
        s.Gable(new(p.X1, p.Y0, 0), new(p.X1, p.Y1, 0), new(p.X1, p.Cy, 1.15f), Mix(Parchment, Lacquer, 0.45f));
        s.Bar(new(p.X0 - 0.15f, p.Cy, 1.17f), new(p.X1 + 0.15f, p.Cy, 1.17f), 0.05f, Stuffs.Timber(Wood), 5);
    }

    static void Shop(Solid s, int g)
    {
        var look = Look.Of(g, BrownRoof, Vermilion);
        s.Plinth(new(0.2f, 0.2f, 3.8f, 3.8f), 0.18f);
        s.At(0, 0, 0.18f, () =>
        {
            var house = new Plot(0.8f, 1.7f, 3.3f, 3.4f);
            s.Hall(house, 0, 1.5f, 1.15f, look, 3, 2, Roof.Grand, false, 0.36f);
            // The upper hall appears at grade 3 and starts at 2.3, above the middle of the house.
            if (g == 3)
                s.Hall(new(1.5f, 2.1f, 2.6f, 3.0f), 2.3f, 0.95f, 0.85f, look, 1, 1, Roof.Hip, false, 0.3f);
            Counter(s, 0.75f, 0.95f, 2.6f, look.Cloth);
            s.Bar(new(0.4f, 0.55f, 0), new(0.4f, 0.55f, 2.15f + 0.25f * g), 0.075f, look.Posts, 6);
            // Pole and coin rise together by 0.25 per grade, and the coin's lower edge always dips
            // below the pole's top: 2.3 against 2.4 at g = 1.
            s.Within(ToViewer * Matrix4x4.CreateTranslation(0.4f, 0.55f, 2.6f + 0.25f * g), () => GreatCoin(s, 0.5f + 0.05f * g));
            s.Jar(3.55f, 0.75f, 0.24f, Jade);
            if (g > 1)
            {
                s.Jar(3.5f, 1.3f, 0.2f, Mix(Indigo, Snow, 0.3f));
                s.Crate(3.35f, 0.25f, 0.4f);
            }
        });
    }

    /// <summary>Goods under a striped awning.</summary>
    static void Counter(Solid s, float x, float y, float width, Vector3 cloth)
    {
        s.Box(x, y, 0, x + width, y + 0.42f, 0.46f, Stuffs.Planks(WoodLight), Parchment);
        Vector3[] goods = [VermilionLight, Gold, JadeLight, Brass, IndigoLight, ParchmentLight];
        // The number of goods follows the width: 2.6 gives nine, the last ending at 2.52. The
        // colour list starts again after six, and a counter narrower than 0.28 stays empty.
        for (var i = 0; i < (int)(width / 0.28f); i++)
            s.Ball(new(x + 0.16f + i * 0.28f, y + 0.2f, 0.53f), new(0.12f), goods[i % goods.Length], 7);
        foreach (var at in new[] { x + 0.05f, x + width - 0.05f })
            s.Post(at, y - 0.12f, 0, 1.05f, 0.045f, Stuffs.Timber(Wood));
        // The awning rises from 0.98 in front to 1.38 behind. Above the posts, at y - 0.12, it is
        // about 1.05 high, which is just where they end.
        s.Board(new(x - 0.12f, y - 0.3f, 0.98f), new(x + width + 0.12f, y - 0.3f, 0.98f), new(x + width + 0.12f, y + 0.75f, 1.38f), new(x - 0.12f, y + 0.75f, 1.38f), new Stuff((_, uv) => (int)(uv.X / 0.3f) % 2 == 0 ? cloth : ParchmentLight));
    }

    /// <summary>A coin with a square hole stands for trade; it faces along y.</summary>
    static void GreatCoin(Solid s, float r)
    {
        // Here uv runs from -1 to 1 across the coin. The larger of the two distances gives a
        // square, so the hole is painted dark up to 0.26 with a bright border to 0.36; Length
        // gives a circle for the outer rim.
        var face = new Stuff((_, uv) => MathF.Max(MathF.Abs(uv.X), MathF.Abs(uv.Y)) is var hole && hole < 0.26f ? Lacquer : hole < 0.36f || uv.Length() > 0.82f ? BrassLight : Mix(Brass, BrassLight, 0.25f), 0, 0.7f);
        // The second lambda repeats the position without r, so the pattern keeps its proportions
        // at any coin size.
        s.Sheet((u, t) => new(r * t * MathF.Cos(u * MathF.Tau), -0.08f, r * t * MathF.Sin(u * MathF.Tau)), 28, 5, face, (u, t) => new(t * MathF.Cos(u * MathF.Tau), t * MathF.Sin(u * MathF.Tau)));
        s.Sheet((u, t) => new(r * MathF.Cos(u * MathF.Tau), -0.08f + 0.16f * t, r * MathF.Sin(u * MathF.Tau)), 28, 1, Stuffs.Metal(Brass));
    }
}
