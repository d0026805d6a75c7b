/*
 * Builds ground covers, fences and low walls that each fill a single cell from 0 to 1 in x and y.
 * The flat ones go through Tile, which differs from call to call in its Stuff and height, while
 * the standing ones add their own shapes. Pieces meet their neighbours at the cell border, so
 * sizes and spacings near 0 and 1 must still fit when the same piece is repeated.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>One cell each; they are laid in rows, in either direction.</summary>
public static partial class Buildings
{
    /// <summary>Reaches a hair over its cell, so that no seam shows between neighbours.</summary>
    static void Tile(Solid s, Stuff stuff, float z = 0.02f)
    {
        // Two neighbours overlap by 0.04 in total.
        const float edge = 0.02f;
        s.Board(new(-edge, -edge, z), new(1 + edge, -edge, z), new(1 + edge, 1 + edge, z), new(-edge, 1 + edge, z), stuff);
    }

    static void SlabPath(Solid s, int g) => Tile(s, Stuffs.Paving(Mix(Parchment, Hex(0x9A968C), 0.35f), 0.5f));

    static void BrickPath(Solid s, int g) => Tile(s, Stuffs.Blocks(Mix(IndigoLight, Parchment, 0.55f) * 0.85f, 0.5f, 0.25f));

    /// <summary>
    /// A cast to int cuts toward zero, so without the added 90 the values just below and just above
    /// zero would share one speck. With it, -0.02 gives 89 and 0.02 gives 90.
    /// </summary>
    static void GravelPath(Solid s, int g) => Tile(s, new Stuff((p, _) => Mix(EarthLight, ParchmentLight, Chance.At((int)(p.X * 9 + 90), (int)(p.Y * 9 + 90))) * 0.95f));

    static void Boardwalk(Solid s, int g)
    {
        Tile(s, Stuffs.Planks(Mix(WoodLight, EarthLight, 0.35f), false), 0.1f);
        // Only the sides at y = 0 and x = 1 get an edge board, from the ground up to the deck at
        // 0.1.
        s.Board(new(0, 0, 0), new(1, 0, 0), new(1, 0, 0.1f), new(0, 0, 0.1f), Wood);
        s.Board(new(1, 0, 0), new(1, 1, 0), new(1, 1, 0.1f), new(1, 0, 0.1f), Wood);
    }

    static void Lawn(Solid s, int g)
    {
        Tile(s, new Stuff((p, _) => GroundMap.Grassland(Mix(Grass, GrassLight, 0.75f), p)));
        foreach (var (x, y, c) in new[] { (0.25f, 0.3f, Snow), (0.7f, 0.2f, Gold), (0.55f, 0.75f, VermilionLight) })
            s.Ball(new(x, y, 0.08f), new(0.055f), c, 5);
    }

    static void BambooFence(Solid s, int g)
    {
        var cane = Stuffs.Timber(Mix(GrassLight, BrassLight, 0.45f));
        var corners = new Vector2[] { new(0.03f, 0.03f), new(0.97f, 0.03f), new(0.97f, 0.97f), new(0.03f, 0.97f) };
        for (var side = 0; side < 4; side++)
            for (var i = 0; i < 5; i++)
            {
                // Dividing by 5 while i stops at 4 leaves out the far corner, which the next side
                // places as its own first cane. The remainder joins the last side to the first.
                var p = Vector2.Lerp(corners[side], corners[(side + 1) % 4], i / 5f);
                s.Bar(new(p, 0), new(p, 0.5f + 0.08f * (i % 2)), 0.045f, cane, 5);
            }
        for (var side = 0; side < 4; side++)
            s.Bar(new(corners[side], 0.36f), new(corners[(side + 1) % 4], 0.36f), 0.035f, cane, 4);
        s.Bush(0.35f, 0.6f, 0.22f, Snow, 3);
        s.Bush(0.65f, 0.38f, 0.2f, VermilionLight, 5);
    }

    static void Palisade(Solid s, int g)
    {
        for (var i = 0; i < 9; i++)
        {
            // The index becomes column i % 3 and row i / 3, with whole-number division: stake 7
            // stands in column 1, row 2, at (0.5, 0.83).
            float x = 0.17f + i % 3 * 0.33f, y = 0.17f + i / 3 * 0.33f, h = 0.78f + 0.1f * Chance.At(i, 3);
            // The stake keeps its full radius up to t = 0.8 and then shrinks evenly to a point; at
            // 0.9 half is left.
            s.Lathe(x, y, t => t < 0.8f ? 0.155f : 0.155f * (1 - t) / 0.2f, t => h * t, 8, 5, new Stuff((_, uv) => uv.Y > 0.8f ? Parchment * 0.9f : WoodLight * (0.95f + 0.15f * Chance.At(i, 5))));
        }
    }

    static void LowWall(Solid s, int g)
    {
        s.Box(0, 0, 0, 1, 1, 0.55f, Stuffs.Blocks(Mix(Parchment, Hex(0x8F8B80), 0.5f), 0.5f, 0.28f), Stuffs.Paving(Parchment, 0.5f));
        // The coping starts below the wall's top at 0.55 and overhangs by 0.04, so copings in a
        // row run into each other.
        s.Box(-0.04f, -0.04f, 0.5f, 1.04f, 1.04f, 0.62f, Mix(GreyRoof, Parchment, 0.2f));
    }

    static void Hedge(Solid s, int g)
    {
        var leaves = new Stuff((p, _) => Mix(Grass * 0.85f, GrassLight, Chance.At((int)(p.X * 10 + 900), (int)(p.Y * 10 + 900), (int)(p.Z * 10))));
        s.Box(0, 0, 0, 1, 1, 0.58f, leaves);
        for (var i = 0; i < 9; i++)
            s.Ball(new(0.17f + i % 3 * 0.33f, 0.17f + i / 3 * 0.33f, 0.56f), new(0.2f, 0.2f, 0.12f), leaves, 8, 0.2f, i);
    }
}
