/*
 * Models trees around a trunk at (1, 1), apart from bamboo, which scatters its canes near that
 * point. Broad trees call Trunk and then Crown, which joins clumps of leaves to the trunk with
 * branches; the willow, plum and ginkgo add loops of their own, and the cypress is a stack of
 * clumps from Spire. Variation comes from Chance.At keyed by loop indices, with a different last
 * number for each property so that they vary separately. Many loops turn by 2.4 radians, about 137
 * degrees, so successive parts point in well separated directions.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Ten trees, told apart by their outline first and by their colour second.</summary>
public static partial class Buildings
{
    static readonly Vector3 Blossom = Mix(VermilionLight, Snow, 0.55f);

    /// <summary>Darker below than above.</summary>
    static Stuff Green(Vector3 dark, Vector3 light) => new((_, uv) => Mix(dark, light, 0.2f + uv.Y * 0.7f));

    /// <summary>
    /// With a bend, x swings out and returns to 1 at the top, while y ends shifted by almost half
    /// the bend: 0.22 gives about 1.1. The trunk tapers to 0.6 of r, and without a bark colour it
    /// is Wood.
    /// </summary>
    static void Trunk(Solid s, float height, float bend = 0, Vector3? bark = null, float r = 0.14f) =>
        s.Bar(t => new(1 + bend * MathF.Sin(t * MathF.PI), 1 - bend * 0.5f * MathF.Sin(t * MathF.PI * 1.4f), height * t), r, r * 0.6f, 8, Stuffs.Timber(bark ?? Wood), 7);

    /// <summary>Boughs, each on a branch from the trunk.</summary>
    static void Crown(Solid s, Vector3 dark, Vector3 light, params (float X, float Y, float Z, float R, float Flat)[] boughs)
    {
        // X and Y are offsets from the trunk's axis, but Z is a height above the ground. The
        // branch leaves the axis at half that height and steepens toward the clump: for Z = 1.35
        // it starts at 0.675. Flat is the clump's height relative to its width, and the index
        // varies the leaves.
        foreach (var (i, (x, y, z, r, flat)) in boughs.Index())
        {
            s.Bar(t => new(1 + x * t, 1 + y * t, z * (0.5f + 0.5f * t * t)), 0.07f, 0.04f, 4, Stuffs.Timber(Wood), 5);
            s.Leaves(new(1 + x, 1 + y, z), new(r, r, r * flat), dark, light, i, 0.09f);
        }
    }

    /// <summary>Clouds of needles on a bent trunk.</summary>
    static void PineTree(Solid s, int g)
    {
        Trunk(s, 2.3f, 0.22f, Mix(Wood, VermilionDark, 0.3f));
        Crown(s, JadeDark * 0.75f, Mix(Jade, GrassLight, 0.4f), (-0.45f, -0.3f, 1.35f, 0.48f, 0.36f), (0.55f, 0.15f, 1.8f, 0.5f, 0.36f), (-0.1f, 0.05f, 2.4f, 0.5f, 0.42f), (0.5f, 0.5f, 1.0f, 0.34f, 0.36f));
    }

    static void Willow(Solid s, int g)
    {
        Trunk(s, 1.8f, 0.12f);
        Vector3 dark = Mix(Grass, Jade, 0.25f), light = Mix(GrassLight, BrassLight, 0.3f);
        Crown(s, dark, light, (0, 0, 2.1f, 0.5f, 0.6f));
        for (var i = 0; i < 70; i++)
        {
            float a = i * 2.4f, r = 0.5f + 0.45f * Chance.At(i, 3), low = 0.45f + 0.8f * Chance.At(i, 4);
            // The strand first rises and then falls, ending exactly at low, since 2.85 is the sum
            // of 2.35 and 0.5. Change one of these and the others must follow, or strands may
            // reach into the ground.
            s.Bar(t => new(1 + r * MathF.Sin(t * 1.7f) * MathF.Cos(a), 1 + r * MathF.Sin(t * 1.7f) * MathF.Sin(a), 2.35f + 0.5f * t - (2.85f - low) * t * t), 0.055f, 0.02f, 8, Mix(dark, light, Chance.At(i, 5)), 4);
        }
    }

    static void PeachTree(Solid s, int g)
    {
        Trunk(s, 1.2f, 0.12f);
        Crown(s, Mix(Blossom, Vermilion, 0.35f), Mix(Blossom, Snow, 0.5f), (-0.45f, -0.25f, 1.3f, 0.4f, 0.7f), (0.48f, 0.2f, 1.4f, 0.42f, 0.7f), (-0.15f, 0.4f, 1.55f, 0.4f, 0.7f), (0.25f, -0.35f, 1.3f, 0.32f, 0.7f), (0, 0, 1.85f, 0.42f, 0.7f));
    }

    /// <summary>More branch than leaf: red flowers on dark wood.</summary>
    static void PlumTree(Solid s, int g)
    {
        var wood = Stuffs.Timber(Lacquer * 1.3f);
        Trunk(s, 1.2f, 0.25f, Lacquer * 1.3f, 0.15f);
        for (var i = 0; i < 9; i++)
        {
            float a = i * 2.4f, reach = 0.6f + 0.25f * Chance.At(i, 2), top = 1.45f + 0.85f * Chance.At(i, 3);
            Vector3 tip = new(1 + reach * MathF.Cos(a), 1 + reach * MathF.Sin(a), top);
            // The sine is zero at both ends, so the branch arches by up to 0.14 and still meets
            // the trunk and its tip.
            s.Bar(t => Vector3.Lerp(new(1, 1, 1.05f), tip, t) + new Vector3(0, 0, 0.14f * MathF.Sin(t * MathF.PI)), 0.07f, 0.03f, 5, wood, 5);
            // Flowers start at 0.4 of the branch, which leaves the inner wood bare. The last is at
            // 1.075; Lerp does not clamp, so it sits a little past the tip. Every third one is
            // pale.
            for (var k = 0; k < 16; k++)
                s.Ball(Vector3.Lerp(new(1, 1, 1.15f), tip, 0.4f + 0.045f * k) + new Vector3(0.34f * (Chance.At(i, k, 5) - 0.5f), 0.34f * (Chance.At(i, k, 6) - 0.5f), 0.1f), new(0.06f), k % 3 == 0 ? Mix(VermilionLight, Snow, 0.5f) : VermilionLight, 6);
        }
    }

    /// <summary>One tall, ragged crown that is just turning from green to gold.</summary>
    static void Ginkgo(Solid s, int g)
    {
        const int sprays = 30;
        Trunk(s, 2.2f, 0.04f, null, 0.11f);
        for (var i = 0; i < sprays; i++)
        {
            // The cast to float keeps the division from giving 0 each time. The square root
            // narrows the crown slowly at first and fast near the top: halfway up, 0.71 of the
            // spread is left.
            float up = (float)i / sprays, off = 0.5f * MathF.Sqrt(1 - up) * (0.8f + 0.3f * Chance.At(i, 1)), r = 0.3f - 0.08f * up;
            // Higher sprays get more gold, so the turning colour spreads from the top down.
            var light = Mix(GrassLight, Mix(Gold, Rarity[4], 0.3f), 0.3f + 0.6f * up + 0.2f * Chance.At(i, 2));
            s.Leaves(new(1 + off * MathF.Cos(i * 2.4f), 1 + off * MathF.Sin(i * 2.4f), 1 + 1.45f * up), new(r, r, r * 0.8f), Mix(light, Grass * 0.6f, 0.55f), light * 1.08f, i, 0.085f);
        }
    }

    static void Maple(Solid s, int g)
    {
        Trunk(s, 1.3f, 0.08f);
        Crown(s, VermilionDark * 0.85f, Mix(VermilionLight, Rarity[4], 0.4f), (-0.45f, -0.2f, 1.35f, 0.46f, 0.6f), (0.48f, 0.15f, 1.45f, 0.48f, 0.6f), (0.2f, -0.35f, 1.35f, 0.36f, 0.6f), (-0.1f, 0.3f, 1.7f, 0.46f, 0.65f), (0.03f, -0.05f, 2.0f, 0.4f, 0.7f));
    }

    static void Bamboo(Solid s, int g)
    {
        var (cane, leaves) = (new Stuff((_, uv) => uv.Y % 0.14f < 0.02f ? Mix(GrassLight, Snow, 0.4f) : Mix(Grass, GrassLight, 0.7f)), Green(Grass, Mix(GrassLight, JadeLight, 0.3f)));
        for (var i = 0; i < 11; i++)
        {
            float x = 0.55f + 0.9f * Chance.At(i, 1), y = 0.55f + 0.9f * Chance.At(i, 2), h = 1.9f + 0.9f * Chance.At(i, 3), lean = 0.9f * (Chance.At(i, 4) - 0.5f);
            // The lean grows with the square of t, so a cane leaves the ground upright and bends
            // mostly near its top.
            s.Bar(t => new(x + lean * t * t, y - lean * t * t, h * t), 0.05f, 0.03f, 6, cane, 6);
            for (var k = 0; k < 9; k++)
            {
                // Adding i turns the whole set of leaves on each cane, so that neighbours do not
                // look alike. Leaves get shorter toward the top.
                float a = k * 2.4f + i, up = 0.42f + 0.068f * k, reach = 0.3f * (1.25f - up);
                // This is the cane's own curve at t = up. Both must change together, or the leaves
                // come loose from the cane.
                Vector3 from = new(x + lean * up * up, y - lean * up * up, h * up);
                // A leaf lifts slightly up to t = 0.2 and then droops, its tip hanging 0.18 below
                // where it began.
                s.Bar(t => from + new Vector3(reach * 1.6f * t * MathF.Cos(a), reach * 1.6f * t * MathF.Sin(a), 0.12f * t - 0.3f * t * t), 0.085f, 0.01f, 4, leaves, 5);
            }
        }
    }

    static void ScholarTree(Solid s, int g)
    {
        Trunk(s, 1.4f, 0.05f, null, 0.2f);
        Crown(s, Grass * 0.75f, Mix(GrassLight, Gold, 0.15f), (-0.5f, 0, 1.6f, 0.5f, 0.8f), (0.5f, 0.05f, 1.65f, 0.52f, 0.8f), (0, 0.45f, 1.75f, 0.5f, 0.8f), (0.05f, -0.45f, 1.6f, 0.46f, 0.8f), (0, 0, 2.15f, 0.62f, 0.8f));
    }

    static void Cypress(Solid s, int g) => Spire(s, 1, 1, 1.25f, 4);

    /// <summary>A tree like a flame.</summary>
    static void Spire(Solid s, float x, float y, float size, int seed)
    {
        s.Bar(new(x, y, 0), new(x, y, 0.4f * size), 0.09f * size, Stuffs.Timber(Wood), 6);
        for (var i = 0; i < 6; i++)
        {
            // The second clump is the widest at 0.36, and the sixth is down to 0.185. The formula
            // turns negative at i = 7, so it allows seven clumps at most.
            var r = size * (0.36f - 0.011f * (i - 1) * (i - 1));
            // Clumps stand 0.36 apart and reach 0.36 up and down, so each overlaps the next by
            // half and no gap shows.
            s.Leaves(new(x, y, size * (0.6f + 0.36f * i)), new(r, r, size * 0.36f), JadeDark * 0.75f, Mix(Jade, Grass, 0.6f), seed + i, 0.08f);
        }
    }

    static void Osmanthus(Solid s, int g)
    {
        Trunk(s, 0.9f);
        // The last bough sits on the axis above the other four and closes the round crown at the
        // top.
        Crown(s, Mix(JadeDark, Grass, 0.3f) * 0.8f, Mix(GrassLight, Jade, 0.15f), (-0.32f, -0.25f, 1.15f, 0.44f, 0.8f), (0.35f, 0.25f, 1.2f, 0.44f, 0.8f), (0.25f, -0.3f, 1.1f, 0.38f, 0.8f), (-0.2f, 0.3f, 1.3f, 0.4f, 0.8f), (0, 0, 1.65f, 0.48f, 0.8f));
    }
}
