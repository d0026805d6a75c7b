/*
 * Adds plants, rocks, people, animals and vehicles to a Solid, built from its balls, bars, sheets
 * and similar shapes. Trees, pines and bushes get their leaves from Foliage, and hills take their
 * grass from GroundMap. Larger things reuse smaller ones: Gossips and Boat call Citizen, which
 * dresses a Person, and Cart calls Wheel. Where a seed is taken, it picks the variation, so
 * different seeds keep neighbours from looking alike.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

/// <summary>Plants, and what walks between them.</summary>
public static class Nature
{
    public static void Stump(this Solid s, float x, float y, float r = 0.2f) => s.Cylinder(x, y, 0, 0.25f, r * 1.2f, r, WoodLight, Parchment, 8);

    /// <summary>
    /// The centre is only 0.3 r above z, so with the default flatness the lowest 0.45 r is sunk
    /// into the ground.
    /// </summary>
    public static void Boulder(this Solid s, float x, float y, float r, Vector3? colour = null, int seed = 1, float flat = 0.75f, float z = 0) =>
        s.Ball(new(x, y, z + r * 0.3f), new(r, r, r * flat), Stuffs.Rock(colour ?? Mix(Earth, Hex(0x9A9A96), 0.6f)), 9, 0.42f, seed);

    /// <summary>A hill that grows out of the meadow without an edge; steep ones show their rock.</summary>
    public static void Hill(this Solid s, float x, float y, float r, float height, Vector3 grass, int seed = 0)
    {
        var rock = Mix(Parchment, Hex(0x85837E), 0.62f);
        // With r = 4 the limit is 1.8, so a height of 2 is steep.
        bool steep = height > r * 0.45f;
        // Takes the noise on a circle rather than by the angle itself, so the sheet's first and
        // last edges meet at the same height.
        float Ridge(float angle, float t) => Chance.Cloud(MathF.Cos(angle) * 2.6f + 20, MathF.Sin(angle) * 2.6f + 20 + t * 0.8f, seed);
        s.Sheet((u, t) =>
        {
            // Falls from 1 at the top to 0 at the rim. Max guards against a tiny negative from
            // rounding, which Pow would turn into NaN.
            float angle = u * MathF.Tau, reach = r * t, slope = MathF.Max(0, 0.5f + 0.5f * MathF.Cos(t * MathF.PI));
            // The noise fades out towards t = 0, where all directions meet in one point and must
            // agree on its height.
            float rise = height * MathF.Pow(slope, steep ? 1.5f : 1.1f) * (1 + (steep ? 1.1f : 0.12f) * (Ridge(angle, t) - 0.5f) * MathF.Min(1, t * 4));
            // The rim sinks 0.02 below the ground so that it doesn't show.
            return new(x + reach * MathF.Cos(angle), y + reach * MathF.Sin(angle), rise - 0.02f);
        }, 64, 24, new Stuff((p, _) =>
        {
            float angle = MathF.Atan2(p.Y - y, p.X - x), grain = Chance.Cloud(angle * 9 + 60, p.Z * 0.5f + 20, seed + 1);
            // With grain at 0.5, rock begins at 0.26 of the height and is complete at 0.46; gentle
            // hills stay at 0, all grass.
            float bare = steep ? (p.Z / height - 0.26f) * 5 + (grain - 0.5f) * 2.4f : 0;
            var stone = rock * (0.86f + 0.26f * grain);
            // Snow starts at a height that varies with the grain, 0.82 of the full height when
            // grain is 0.5.
            return Mix(GroundMap.Grassland(grass, p), p.Z > height * (0.72f + 0.2f * grain) ? Mix(stone, Snow, 0.7f) : stone, bare);
        }));
    }

    public static void Tree(this Solid s, float x, float y, float size = 1, int seed = 0, Vector3? leaf = null)
    {
        var tone = leaf ?? Mix(Grass, GrassLight, Chance.At(seed, 1) * 0.7f);
        // A colour passed in is only darkened and lightened; the default is also drawn towards
        // JadeDark and Gold.
        var (dark, light) = leaf is null ? (Mix(tone, JadeDark, 0.5f) * 0.8f, Mix(tone, Gold, 0.18f) * 1.08f) : (tone * 0.78f, tone * 1.08f);
        s.Bar(t => new(x, y, 1.1f * size * t), 0.12f * size, 0.07f * size, 1, Stuffs.Timber(Wood), 6);
        for (int i = 0; i < 5; i++)
        {
            // Four boughs a quarter turn apart, and a larger fifth above the middle.
            float a = i * 1.57f + seed, d = i == 4 ? 0 : 0.38f * size, r = (i == 4 ? 0.52f : 0.42f) * size;
            // Leaves grow with the root of size, so their number rises with size: an outer bough
            // has 71 at size 1 and 284 at size 4.
            s.Leaves(new(x + d * MathF.Cos(a), y + d * MathF.Sin(a), (i == 4 ? 1.62f : 1.08f + 0.24f * Chance.At(seed, i)) * size), new(r, r, r * 0.8f), dark, light, seed + i, 0.125f * MathF.Sqrt(size));
        }
    }

    public static void Pine(this Solid s, float x, float y, float size = 1, int seed = 0)
    {
        var tone = Mix(JadeDark, Grass, 0.25f + 0.3f * Chance.At(seed, 2));
        s.Bar(new(x, y, 0), new(x, y, 0.8f * size), 0.09f * size, Stuffs.Timber(Wood), 5);
        // Tiers go from the bottom up, shorter each time. Each hangs further than the 0.31 step
        // between them, so they overlap, and the lowest hides the end of the stem.
        for (int i = 0; i < 6; i++)
            s.Twigs(new(x, y, (1.05f + i * 0.31f) * size), (0.7f - i * 0.09f) * size, (0.72f - i * 0.03f) * size, tone * 0.7f, Mix(tone, GrassLight, 0.45f), seed + i);
    }

    public static void Bush(this Solid s, float x, float y, float r, Vector3? flower = null, int seed = 0)
    {
        // Leaf size follows r, so a bush has 47 leaves whatever its radius.
        s.Leaves(new(x, y, r * 0.45f), new(r, r, r * 0.75f), Grass * 0.85f, GrassLight * 1.05f, seed, r * 0.36f);
        if (flower is not { } colour)
            return;
        for (int i = 0; i < 7; i++)
        {
            // The root of i with a turn of 2.4 radians spreads the flowers evenly; the first sits
            // in the middle and the last at 0.81 r.
            float off = 0.33f * r * MathF.Sqrt(i);
            s.Ball(new(x + off * MathF.Cos(i * 2.4f + seed), y + off * MathF.Sin(i * 2.4f + seed), r * (1.25f - 0.06f * i)), new(r * 0.19f), colour, 5);
        }
    }

    /// <summary>Someone in a robe who looks along +x when turn is 0.</summary>
    public static void Person(this Solid s, float x, float y, Vector3 robe, float z = 0, float size = 1, float turn = 0) =>
        s.Within(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, z), () =>
        {
            s.Lathe(0, 0, t => 0.15f - 0.06f * t, t => 0.48f * t, 8, 3, robe);
            s.Ball(new(0, 0, 0.46f), new(0.1f, 0.13f, 0.08f), robe, 7);
            s.Cylinder(0, 0, 0.27f, 0.32f, 0.125f, 0.12f, robe * 0.5f, null, 8);
            // Sleeves bend forward from the shoulders and close in, so the hands end in front of
            // the body.
            foreach (int side in new[] { -1, 1 })
                s.Bar(t => new(0.13f * t * t, side * (0.12f + 0.04f * MathF.Sin(t * 4)), 0.48f - 0.17f * t), 0.04f, 0.055f, 3, robe * 1.08f, 5);
            s.Ball(new(0.01f, 0, 0.62f), new(0.1f), Hex(0xE0B48C), 7);
            // Hair is the head's ball moved back and up, which leaves the face free on the +x
            // side.
            s.Ball(new(-0.03f, 0, 0.66f), new(0.1f, 0.1f, 0.085f), Lacquer, 7);
            s.Ball(new(-0.04f, 0, 0.76f), new(0.04f), Lacquer, 5);
        });

    /// <summary>Someone of the town, as tall as a door; the seed chooses dress, hat and load.</summary>
    public static void Citizen(this Solid s, float x, float y, float turn, int seed, float size = 1.35f)
    {
        // The seed must not be negative, since it picks the robe by remainder. Hat and load use
        // other divisors, so the combinations repeat only after 140 seeds.
        Vector3[] robes = [Vermilion, IndigoLight, Snow, Jade, Mix(VermilionLight, Snow, 0.45f), Indigo, Brass];
        s.Within(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, 0), () =>
        {
            s.Person(0, 0, robes[seed % robes.Length]);
            if (seed % 4 == 1)
                s.Lathe(0, 0, t => 0.19f * (1 - t), t => 0.69f + 0.13f * t, 10, 2, BrassLight);
            if (seed % 5 == 2)
                s.Cylinder(0.2f, 0, 0.22f, 0.35f, 0.07f, 0.1f, Brass, VermilionLight, 8);
        });
    }

    /// <summary>So many people who stand around a spot and talk.</summary>
    public static void Gossips(this Solid s, float x, float y, int count, int seed)
    {
        for (int i = 0; i < count; i++)
        {
            // The ring widens with the count, 0.52 for four people.
            float a = seed + i * MathF.Tau / count, off = 0.2f + 0.08f * count;
            // Half a turn added to the angle makes them face the middle. The third is smaller than
            // the rest.
            s.Citizen(x + off * MathF.Cos(a), y + off * MathF.Sin(a), a + MathF.PI, seed + i, i == 2 ? 1 : 1.35f);
        }
    }

    /// <summary>A boat along x with its boatman.</summary>
    public static void Boat(this Solid s)
    {
        // u runs from end to end and t from side to side. The fourth power narrows the hull to
        // nothing at both ends and lifts them by 0.25. It lies around the origin, so the caller
        // has to place it.
        s.Sheet((u, t) => new(1.5f * (2 * u - 1), 0.42f * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(2 * u - 1, 4))) * MathF.Cos(t * MathF.PI), 0.1f + 0.3f * MathF.Abs(MathF.Cos(t * MathF.PI)) + 0.25f * MathF.Pow(2 * u - 1, 4)), 14, 8, Stuffs.Timber(WoodLight));
        s.Sheet((u, t) => new(-0.7f + 1.1f * u, 0.42f * MathF.Cos(t * MathF.PI), 0.38f + 0.55f * MathF.Sin(t * MathF.PI)), 1, 10, Stuffs.Thatch(EarthLight));
        // Seed 21 gives a Vermilion robe and a hat, without a load.
        s.At(0, 0, 0.22f, () => s.Citizen(0.95f, 0, 0, 21, 1.15f));
        s.Bar(new(1.05f, -0.2f, 1.3f), new(1.5f, -0.45f, 0), 0.02f, Wood, 4);
    }

    /// <summary>A horse that looks along +x when turn is 0.</summary>
    public static void Horse(this Solid s, float x, float y, Vector3 coat, float turn = 0, float size = 1) =>
        s.Within(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, 0), () =>
        {
            // The mane colour serves the tail too.
            Stuff hide = coat, mane = coat * 0.45f;
            s.Ball(new(0, 0, 0.68f), new(0.46f, 0.2f, 0.23f), hide, 10);
            foreach (float lx in new[] { -0.32f, 0.3f })
                foreach (float ly in new[] { -0.1f, 0.1f })
                    s.Bar(new(lx, ly, 0), new(lx, ly, 0.6f), 0.055f, hide, 5);
            s.Ball(new(0.28f, 0, 0.74f), new(0.22f, 0.19f, 0.24f), hide, 9);
            // Neck and head are separate bars that overlap, so no gap opens at the bend.
            s.Bar(t => new(0.34f + 0.24f * t, 0, 0.8f + 0.34f * t), 0.16f, 0.11f, 3, hide, 8);
            s.Bar(t => new(0.54f + 0.32f * t, 0, 1.17f - 0.2f * t), 0.125f, 0.075f, 3, hide, 8);
            foreach (float ey in new[] { -0.06f, 0.06f })
                s.Bar(new(0.52f, ey, 1.2f), new(0.5f, ey, 1.36f), 0.035f, hide, 4);
            s.Bar(t => new(0.22f + 0.28f * t, 0, 0.96f + 0.3f * t), 0.09f, 0.07f, 3, mane, 6);
            s.Bar(t => new(-0.42f - 0.2f * t, 0, 0.8f - 0.5f * t * t), 0.08f, 0.06f, 4, mane, 6);
        });

    public static void Wheel(this Solid s, float x, float y, float z, float r, bool alongX = true)
    {
        // A point at angle a and k radii from the axle, in the upright plane along x or along y.
        Vector3 P(float a, float k) => alongX ? new(x + MathF.Cos(a) * r * k, y, z + MathF.Sin(a) * r * k) : new(x, y + MathF.Cos(a) * r * k, z + MathF.Sin(a) * r * k);
        s.Bar(t => P(t * MathF.Tau, 1), 0.06f, 0.06f, 14, Stuffs.Timber(Wood), 5);
        // Each bar crosses the whole wheel, so four of them make eight spokes.
        for (int i = 0; i < 4; i++)
            s.Bar(P(i * 0.785f, 1), P(i * 0.785f + MathF.PI, 1), 0.03f, Stuffs.Timber(WoodLight), 4);
    }

    /// <summary>
    /// Here x and y are a corner of the cart, not its middle.
    /// </summary>
    public static void Cart(this Solid s, float x, float y, Vector3 load)
    {
        s.Box(x, y, 0.32f, x + 1.1f, y + 0.7f, 0.55f, Stuffs.Planks(WoodLight));
        s.Ball(new(x + 0.55f, y + 0.35f, 0.58f), new(0.45f, 0.28f, 0.26f), Stuffs.Rock(load), 9, 0.3f, 3);
        // The wheel stands just outside the low-y side, which faces the viewer in Lens.Grid.
        s.Wheel(x + 0.55f, y - 0.06f, 0.3f, 0.3f);
        s.Bar(new(x + 1.1f, y + 0.35f, 0.4f), new(x + 1.7f, y + 0.35f, 0.25f), 0.04f, Stuffs.Timber(Wood), 4);
    }
}
