/*
 * Builds ruins out of simple shapes, each method adding its piece to the Solid it is given, with z
 * as height and doors on the side of negative y. RuinPictures stands BrokenWall along its plots
 * and picks the other public methods as landmarks. Most landmarks lay a Terrace first; its top is
 * at 0.5, and what starts at z = 0 simply passes through it.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Ruins;

/// <summary>What is left standing in the ruins, each with its middle on (0, 0). A landmark is about twelve units across.</summary>
public static class Relics
{
    /// <summary>
    /// These colours must stay above the materials: static fields are set in the order they are
    /// written, and Masonry and Carved are mixed from them.
    /// </summary>
    static readonly Vector3 Weathered = Mix(Parchment, Hex(0x8A8A86), 0.5f), Moss = Mix(Grass, GrassLight, 0.4f), Sand = Mix(Parchment, Brass, 0.35f);
    static readonly Stuff Masonry = Stuffs.Blocks(Weathered, 0.9f, 0.45f), Carved = Stuffs.Rock(Mix(Parchment, Snow, 0.3f));

    /// <summary>A stretch along x whose crown has fallen to its feet.</summary>
    public static void BrokenWall(Solid s, float length, int seed)
    {
        const int pieces = 6;
        for (var i = 0; i < pieces; i++)
        {
            // Heights move in steps of 0.45, the figure Masonry also gives to its blocks. The cast
            // drops the fraction: noise of 0.5 gives 3 + 3 steps, a height of 2.7.
            var (x, height) = (length * ((float)i / pieces - 0.5f), 0.45f * (3 + (int)(7 * Chance.Cloud(i * 0.6f + 9, seed * 3.3f, seed))));
            s.Box(x, -1.3f, 0, x + length / pieces, 1.3f, height, Masonry, Stuffs.Rock(Mix(Weathered, Moss, 0.6f * Chance.At(i, seed))));
            // Even pieces drop their boulder on the side of negative y, odd ones on the other, at
            // least 1.7 from the middle line and so beyond the wall's face at 1.3.
            s.Boulder(x + 0.5f, (i % 2 * 2 - 1) * (1.7f + 0.8f * Chance.At(i, seed, 2)), 0.3f + 0.45f * Chance.At(i, seed, 3), Weathered, i + seed);
        }
        s.Bush(length * (Chance.At(seed, 5) - 0.5f), -1.9f, 0.8f, null, seed);
    }

    /// <summary>The gate of the old city, on what remains of its square.</summary>
    public static void Gate(Solid s)
    {
        Terrace(s, 5.2f, Weathered);
        foreach (var (side, height) in new[] { (-1, 6.3f), (1, 4.95f) })
        {
            s.Box(side * 2.4f - 1, 0.4f, 0, side * 2.4f + 1, 2.8f, height, Masonry);
            s.Box(side * 4.2f - 0.8f, 0.8f, 0, side * 4.2f + 0.8f, 2.4f, height / 2, Masonry, Stuffs.Rock(Moss));
            Column(s, side * 2.6f, -3.4f, 2.4f + side, Carved);
        }
        // The lintel fills the gap between the posts, whose inner faces are at -1.4 and 1.4. Its
        // top at 5.4 stays below the left post and rises above the broken right one.
        s.Box(-1.4f, 0.6f, 3.9f, 1.4f, 2.6f, 5.4f, Masonry, Stuffs.Rock(Moss));
        s.Bar(new(3.2f, -1.8f, 0.9f), new(4.8f, -0.4f, 0.9f), 0.45f, Carved, 10);
        s.Boulder(-0.6f, -1.6f, 0.7f, Weathered, 2, z: 0.4f);
        s.Tree(-4.4f, 4, 2.2f, 4);
    }

    /// <summary>The temple's bell, askew in its flooded court.</summary>
    public static void Bell(Solid s)
    {
        Terrace(s, 5.2f, Weathered);
        // The water's top is 0.06 above the paving, enough to cover it, and leaves a rim 0.9 wide.
        s.Box(-4.3f, -4.3f, 0, 4.3f, 4.3f, 0.56f, Stuffs.Water(Water));
        var bronze = Stuffs.Metal(Mix(Brass, Earth, 0.45f) * 0.8f);
        s.Within(Matrix4x4.CreateRotationY(-0.2f), () =>
        {
            // The first function is the radius, the second the height. The radius is 3 at the lip,
            // about 2.16 halfway up and 0 at the crown; Max keeps rounding from putting a negative
            // number under the root.
            s.Lathe(0, 0, t => 2.1f * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(t, 12))) + 0.9f * MathF.Pow(1 - t, 4), t => 6.2f * t, 20, 24, bronze);
            s.Cylinder(0, 0, 1.3f, 1.7f, 2.55f, 2.45f, Stuffs.Metal(Jade), null, 20);
            s.Cylinder(0, 0, 4.2f, 4.5f, 2.18f, 2.16f, Stuffs.Metal(Jade), null, 20);
            s.Bar(t => new(0.8f * MathF.Cos(t * MathF.PI), 0, 6 + 1.3f * MathF.Sin(t * MathF.PI)), 0.2f, 0.2f, 8, bronze);
        });
        foreach (var (x, y, height) in new[] { (-4.6f, -4.6f, 3.2f), (4.6f, -4.6f, 1.2f), (-4.6f, 4.6f, 5), (4.6f, 4.6f, 4) })
            Column(s, x, y, height, Stuffs.Rock(Vermilion));
    }

    /// <summary>A mound, its door, and a stele on which nothing is written.</summary>
    public static void Tomb(Solid s)
    {
        Terrace(s, 5.2f, Weathered);
        s.Cylinder(0, 1.2f, 0, 1.6f, 3.8f, 3.7f, Masonry, null, 22);
        s.Ball(new(0, 1.2f, 1.6f), new(3.55f, 3.55f, 2.9f), Stuffs.Rock(Moss), 18);
        s.Box(-1.5f, -3, 0, 1.5f, -1, 3, Masonry);
        // The dark panel stands 0.05 in front of the masonry, or the wall would hide it.
        s.Box(-0.75f, -3.05f, 0.5f, 0.75f, -2.9f, 2.4f, Ink);
        s.Box(-1.8f, -3.3f, 3, 1.8f, -0.8f, 3.45f, Carved);
        s.Box(2.9f, -4.6f, 0, 4.7f, -3.4f, 1, Masonry);
        s.Box(3.15f, -4.2f, 1, 4.45f, -3.8f, 4.2f, Carved);
        Column(s, -3.8f, -4, 2.4f, Carved);
        s.Pine(-4.2f, 4.2f, 2.4f, 1);
        s.Pine(4.3f, 4.2f, 2, 2);
    }

    public static void Tower(Solid s)
    {
        Terrace(s, 4.4f, Sand);
        for (var floor = 0; floor < 4; floor++)
        {
            // Each storey is 2 high, 1.7 of wall and 0.3 of ledge, so the next begins where it
            // ends: z is 0.5, 2.5, 4.5 and 6.5.
            var (r, z) = (2.7f - 0.42f * floor, 0.5f + 2 * floor);
            s.Cylinder(0, 0, z, z + 1.7f, r, r - 0.15f, Stuffs.Blocks(Sand), null, 8);
            s.Cylinder(0, 0, z + 1.7f, z + 2, r + 0.45f, r, Stuffs.Rock(Sand * 0.8f), null, 8);
            s.Box(-0.35f, -r - 0.02f, z + 0.2f, 0.35f, 0, z + 1.3f, Ink);
        }
        s.Boulder(3.2f, -3, 0.9f, Sand, 3, z: 0.4f);
    }

    public static void Palace(Solid s)
    {
        Terrace(s, 5.2f, Sand);
        for (var i = 0; i < 4; i++)
        {
            Column(s, 2.5f * i - 3.75f, 3, 5, Carved);
            Column(s, 2.5f * i - 3.75f, -3, 1.2f + 2.6f * Chance.At(i, 4), Carved);
        }
        // The beam rests on the first three back columns, at x = -3.75, -1.25 and 1.25, and leaves
        // the fourth bare.
        s.Box(-4.5f, 2.3f, 5, 2, 3.7f, 5.8f, Stuffs.Blocks(Sand));
    }

    public static void Crater(Solid s)
    {
        const int rocks = 14;
        s.Cylinder(0, 0, 0, 0.3f, 5.4f, 5.2f, Stuffs.Rock(Earth * 0.7f), null, 20);
        for (var i = 0; i < rocks; i++)
            s.Boulder(4.8f * MathF.Cos(i * MathF.Tau / rocks), 4.8f * MathF.Sin(i * MathF.Tau / rocks), 1 + 0.6f * Chance.At(i, 2), Weathered * 0.8f, i);
        s.Boulder(0, 0, 2, IndigoLight, 5, 1.6f);
    }

    static void Terrace(Solid s, float half, Vector3 stone)
    {
        // With a half of 5.2 this lower step is 11.4 across, the width by which
        // RuinPictures.Landmark fits a landmark to its plot. A wider one would outgrow that
        // reckoning.
        s.Box(-half - 0.5f, -half - 0.5f, 0, half + 0.5f, half + 0.5f, 0.25f, Stuffs.Rock(Mix(stone, Moss, 0.4f)));
        s.Box(-half, -half, 0, half, half, 0.5f, Stuffs.Blocks(stone), Stuffs.Paving(stone, 1.3f));
    }

    static void Column(Solid s, float x, float y, float height, Stuff shaft)
    {
        s.Box(x - 0.65f, y - 0.65f, 0, x + 0.65f, y + 0.65f, 0.85f, Carved);
        // The shaft runs 0.1 past the given height, so that a beam laid there shows no gap. The
        // height has to be above 0.75, or the shaft would end below its plinth's top.
        s.Cylinder(x, y, 0.85f, height + 0.1f, 0.48f, 0.42f, shaft, null, 10);
    }
}
