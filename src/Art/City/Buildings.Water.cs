/*
 * Builds the city's water and rock decorations from simple solids on small plots, with positions
 * in cells from the plot's corner. Both ponds start with Basin, which lays the water and its
 * stones, and then add their own plants, fish or bridge just above that surface. Spring, Well and
 * Rockery stand alone. The grade that Structure's Build passes in changes nothing here.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Ponds, wells and rocks.</summary>
public static partial class Buildings
{
    /// <summary>Water inside a ring of stones.</summary>
    static void Basin(Solid s, float x, float y, float r, int seed)
    {
        // Radius of the shore at u, a share of a full turn. Whole numbers of waves, 2 and 3, make
        // u = 0 and u = 1 meet without a gap. The factor stays within 0.73 and 1.11, so a pond of
        // r 1.7 reaches at most 1.89 from its centre.
        float Shore(float u) => r * (0.92f + 0.12f * MathF.Sin(u * MathF.Tau * 2 + seed) + 0.07f * MathF.Sin(u * MathF.Tau * 3 + seed));
        s.Sheet((u, t) => new(x + Shore(u) * t * MathF.Cos(u * MathF.Tau), y + Shore(u) * t * MathF.Sin(u * MathF.Tau), 0.06f), 30, 4, Stuffs.Water(Water));
        for (var i = 0; i < 17; i++)
        {
            // The stones follow the same Shore as the water, 0.06 further out, so they cover its
            // edge whatever the seed.
            var (a, edge) = (i / 17f, Shore(i / 17f) + 0.06f);
            s.Boulder(x + edge * MathF.Cos(a * MathF.Tau), y + edge * MathF.Sin(a * MathF.Tau), 0.16f + 0.13f * Chance.At(i, seed), null, i, 0.6f);
        }
    }

    /// <summary>
    /// 0.08 lies just above Basin's water at 0.06; a lower value would sink the leaves.
    /// </summary>
    static void Lotus(Solid s, params (float X, float Y)[] places) => Lotus(s, 0.08f, places);

    static void Lotus(Solid s, float z, params (float X, float Y)[] places)
    {
        foreach (var (x, y) in places)
        {
            s.Cylinder(x, y, z, z + 0.02f, 0.2f, 0.2f, JadeLight * 0.9f, null, 10);
            s.Ball(new(x + 0.05f, y, z + 0.1f), new(0.09f, 0.09f, 0.08f), Mix(VermilionLight, Snow, 0.45f), 7);
        }
    }

    static void LotusPond(Solid s, int g)
    {
        Basin(s, 2, 2, 1.7f, 2);
        Lotus(s, (1.1f, 1.7f), (1.5f, 1.15f), (1.7f, 2.1f), (2.2f, 1.5f), (2.7f, 2.1f), (2.2f, 2.7f), (2.9f, 1.4f), (1.4f, 2.7f));
        s.Tree(3.25f, 3.35f, 1.2f, 6, Mix(GrassLight, Jade, 0.3f));
    }

    static void KoiPond(Solid s, int g)
    {
        Basin(s, 2, 2, 1.7f, 4);
        // Each fish is modelled around the origin with its tail towards negative X, then turned,
        // then moved. With the matrices swapped it would swing around the plot's corner instead of
        // its own middle.
        foreach (var (x, y, turn, colour) in new[] { (1.4f, 1.5f, 0.4f, VermilionLight), (1.9f, 1.1f, 2.1f, Snow), (2.6f, 2.6f, 3.6f, Gold), (1.5f, 2.5f, 5.1f, VermilionLight) })
            s.Within(Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, 0.075f), () =>
            {
                s.Ball(Vector3.Zero, new(0.2f, 0.07f, 0.03f), colour, 8);
                s.Ball(new(-0.22f, 0, 0), new(0.07f, 0.09f, 0.02f), colour, 6);
            });
        s.Bar(t => new(0.4f + 3.2f * t, 2.05f, 0.15f + 0.6f * MathF.Sin(t * MathF.PI)), 0.2f, 0.2f, 14, Stuffs.Timber(Vermilion), 4);
        foreach (var y in new[] { 1.85f, 2.25f })
        {
            // Deck, rails and posts share the curve 0.6 * sin(t * PI) and must change together. At
            // mid-span the deck is at 0.75, the rail at 1.1, and the posts run from 0.8 to 1.15.
            s.Bar(t => new(0.4f + 3.2f * t, y, 0.5f + 0.6f * MathF.Sin(t * MathF.PI)), 0.045f, 0.045f, 14, Stuffs.Timber(VermilionDark), 4);
            for (var i = 0; i < 6; i++)
            {
                var t = i / 5f;
                s.Bar(new(0.4f + 3.2f * t, y, 0.2f + 0.6f * MathF.Sin(t * MathF.PI)), new(0.4f + 3.2f * t, y, 0.55f + 0.6f * MathF.Sin(t * MathF.PI)), 0.045f, Stuffs.Timber(VermilionDark), 4);
            }
        }
        s.Tree(3.2f, 3.4f, 1.05f, 9, Mix(VermilionLight, Snow, 0.5f));
    }

    static void Spring(Solid s, int g)
    {
        var stone = Stuffs.Blocks(PaleStone, 0.5f, 0.3f);
        s.Cylinder(1.5f, 1.5f, 0, 0.34f, 1.2f, 1.2f, stone, PaleStone, 28);
        s.Cylinder(1.5f, 1.5f, 0.34f, 0.36f, 1.02f, 1.02f, Water, Stuffs.Water(Water), 28);
        s.Cylinder(1.5f, 1.5f, 0.3f, 0.95f, 0.2f, 0.16f, stone, null, 10);
        s.Lathe(1.5f, 1.5f, t => 0.15f + 0.42f * t, t => 0.95f + 0.16f * t, 18, 4, Stuffs.Rock(PaleStone));
        // The bowl's lip is at 1.11 with radius 0.57, so this disc, ending at 1.1 with radius 0.5,
        // stays just inside it.
        s.Cylinder(1.5f, 1.5f, 1.08f, 1.1f, 0.5f, 0.5f, Water, Stuffs.Water(Water), 18);
        var spray = new Stuff((_, _) => Mix(Snow, IndigoLight, 0.2f), 0.1f, 0, false);
        for (var i = 0; i < 7; i++)
        {
            float a = i * MathF.Tau / 7;
            // The jet leaves at 1.15, peaks near 1.47 at about a third of its way and ends at 1.15
            // - 0.75 = 0.4, just above the lower basin's water at 0.36.
            s.Bar(t => new(1.5f + 0.62f * t * MathF.Cos(a), 1.5f + 0.62f * t * MathF.Sin(a), 1.15f + 1.5f * t * (1 - t) * 1.2f - 0.75f * t * t), 0.035f, 0.055f, 8, spray, 5);
        }
    }

    static void Well(Solid s, int g)
    {
        s.Cylinder(1, 1, 0, 0.5f, 0.52f, 0.48f, Stuffs.Blocks(PaleStone * 0.92f, 0.2f, 0.25f), PaleStone, 18);
        // The shaft is not hollow: a dark disc on top stands for the opening.
        s.Cylinder(1, 1, 0.5f, 0.52f, 0.36f, 0.36f, Lacquer, Ink, 16);
        foreach (var x in new[] { 0.38f, 1.62f })
            s.Bar(new(x, 1, 0), new(x, 1, 1.5f), 0.07f, Stuffs.Timber(Wood), 6);
        s.Bar(new(0.3f, 1, 1.25f), new(1.7f, 1, 1.25f), 0.08f, Stuffs.Timber(WoodLight), 7);
        // The rope ends at 0.8, just below the bucket's rim at 0.82, so the two look joined.
        s.Bar(new(1, 1, 1.2f), new(1, 1, 0.8f), 0.02f, ParchmentLight, 4);
        s.Lathe(1, 1, t => 0.1f + 0.05f * t, t => 0.58f + 0.24f * t, 9, 2, Stuffs.Timber(WoodLight));
        s.GableRoof(new(0.3f, 0.45f, 1.7f, 1.55f), 1.45f, 0.6f, Look.Of(2, BrownRoof, Jade), true, 0.1f, 0.05f, Stuffs.Thatch(Mix(EarthLight, WoodLight, 0.25f)));
        s.Barrel(1.7f, 0.35f, 0.15f);
    }

    /// <summary>Rocks piled like a mountain range, with a little water and a bent pine.</summary>
    static void Rockery(Solid s, int g)
    {
        var rock = Mix(Hex(0x9A9A96), Parchment, 0.25f);
        (float X, float Y, float R, float Tall)[] rocks = [(1.7f, 1.9f, 0.72f, 2.3f), (1.0f, 1.6f, 0.52f, 1.7f), (2.3f, 1.5f, 0.48f, 1.35f), (1.5f, 1.15f, 0.42f, 1.0f), (2.1f, 2.4f, 0.45f, 1.5f), (0.7f, 1.0f, 0.32f, 0.8f)];
        for (var i = 0; i < rocks.Length; i++)
            s.Boulder(rocks[i].X, rocks[i].Y, rocks[i].R, rock * (0.92f + 0.05f * i), i + 3, rocks[i].Tall);
        s.Sheet((u, t) => new(1.9f + 0.7f * t * MathF.Cos(u * MathF.Tau), 0.7f + 0.42f * t * MathF.Sin(u * MathF.Tau), 0.05f), 20, 3, Stuffs.Water(Water));
        // The fall drops as 1.1 * (1 - t * t), slowly at first: 0.825 halfway, 0 at the end. It
        // lands at (1.85, 0.75), inside the pool laid above.
        s.Bar(t => new(1.75f + 0.1f * t, 1.25f - 0.5f * t, 1.1f * (1 - t * t)), 0.1f, 0.16f, 6, new Stuff((_, _) => Mix(Snow, IndigoLight, 0.25f), 0.08f, 0.2f, false), 6);
        s.Pine(0.75f, 2.2f, 0.95f, 5);
        s.Bush(2.6f, 0.9f, 0.2f, VermilionLight, 2);
    }
}
