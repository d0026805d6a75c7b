using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

/// <summary>Plants, and what walks between them.</summary>
public static class Nature
{
    public static void Stump(this Solid s, float x, float y, float r = 0.2f) => s.Cylinder(x, y, 0, 0.25f, r * 1.2f, r, WoodLight, Parchment, 8);

    public static void Boulder(this Solid s, float x, float y, float r, Vector3? colour = null, int seed = 1, float flat = 0.75f, float z = 0) =>
        s.Ball(new(x, y, z + r * 0.3f), new(r, r, r * flat), Stuffs.Rock(colour ?? Mix(Earth, Hex(0x9A9A96), 0.6f)), 9, 0.42f, seed);

    /// <summary>A hill that grows out of the meadow without an edge; steep ones show their rock.</summary>
    public static void Hill(this Solid s, float x, float y, float r, float height, Vector3 grass, int seed = 0)
    {
        var rock = Mix(Parchment, Hex(0x85837E), 0.62f);
        bool steep = height > r * 0.45f;
        float Ridge(float angle, float t) => Chance.Cloud(MathF.Cos(angle) * 2.6f + 20, MathF.Sin(angle) * 2.6f + 20 + t * 0.8f, seed);
        s.Sheet((u, t) =>
        {
            float angle = u * MathF.Tau, reach = r * t, slope = MathF.Max(0, 0.5f + 0.5f * MathF.Cos(t * MathF.PI));
            float rise = height * MathF.Pow(slope, steep ? 1.5f : 1.1f) * (1 + (steep ? 1.1f : 0.12f) * (Ridge(angle, t) - 0.5f) * MathF.Min(1, t * 4));
            return new(x + reach * MathF.Cos(angle), y + reach * MathF.Sin(angle), rise - 0.02f);
        }, 64, 24, new Stuff((p, _) =>
        {
            float angle = MathF.Atan2(p.Y - y, p.X - x), grain = Chance.Cloud(angle * 9 + 60, p.Z * 0.5f + 20, seed + 1);
            float bare = steep ? (p.Z / height - 0.26f) * 5 + (grain - 0.5f) * 2.4f : 0;
            var stone = rock * (0.86f + 0.26f * grain);
            return Mix(GroundMap.Grassland(grass, p), p.Z > height * (0.72f + 0.2f * grain) ? Mix(stone, Snow, 0.7f) : stone, bare);
        }));
    }

    public static void Tree(this Solid s, float x, float y, float size = 1, int seed = 0, Vector3? leaf = null)
    {
        var tone = leaf ?? Mix(Grass, GrassLight, Chance.At(seed, 1) * 0.7f);
        var leaves = Stuffs.Leaves(tone * 0.78f, Mix(tone, GrassLight, leaf is null ? 0.5f : 0) * 1.08f, seed);
        s.Bar(new(x, y, 0), new(x, y, 1.1f * size), 0.1f * size, Stuffs.Timber(Wood), 6);
        for (int i = 0; i < 5; i++)
        {
            float a = i * 1.257f + seed, d = i == 4 ? 0 : 0.34f * size, r = (i == 4 ? 0.56f : 0.44f) * size;
            s.Ball(new(x + d * MathF.Cos(a), y + d * MathF.Sin(a), (i == 4 ? 1.62f : 1.15f + 0.16f * Chance.At(seed, i)) * size), new(r, r, r * 0.86f), leaves, 12, 0.14f, seed + i);
        }
    }

    public static void Pine(this Solid s, float x, float y, float size = 1, int seed = 0)
    {
        var tone = Mix(JadeDark, Grass, 0.35f + 0.3f * Chance.At(seed, 2));
        var leaves = Stuffs.Leaves(tone * 0.8f, Mix(tone, Grass, 0.4f), seed);
        s.Bar(new(x, y, 0), new(x, y, 0.6f * size), 0.09f * size, Stuffs.Timber(Wood), 5);
        for (int i = 0; i < 4; i++)
        {
            float z = (0.4f + i * 0.48f) * size, r = (0.62f - i * 0.13f) * size;
            s.Lathe(x, y, t => r * (1 - t) * (1 + 0.12f * MathF.Sin(t * 9)), t => z + 0.85f * size * t - 0.08f, 9, 3, leaves);
        }
    }

    public static void Bush(this Solid s, float x, float y, float r, Vector3? flower = null, int seed = 0)
    {
        var leaves = new Stuff((p, uv) =>
        {
            float a = Chance.At((int)(p.X * 9 + 900), (int)(p.Y * 9 + 900), (int)(p.Z * 9));
            return flower is { } f && a > 0.72f ? f : Mix(Grass * 0.85f, GrassLight, a);
        });
        s.Ball(new(x, y, r * 0.45f), new(r, r, r * 0.75f), leaves, 8, 0.2f, seed);
    }

    public static void Person(this Solid s, float x, float y, Vector3 robe, float z = 0, float size = 1)
    {
        s.Lathe(x, y, t => size * (0.16f - 0.08f * t), t => z + size * 0.52f * t, 8, 3, robe);
        s.Ball(new(x, y, z + size * 0.62f), new(0.105f * size), Hex(0xE0B48C), 7);
        s.Ball(new(x - 0.01f, y + 0.02f, z + size * 0.67f), new(0.11f * size, 0.11f * size, 0.085f * size), Lacquer, 7);
    }

    /// <summary>A horse that looks along +x when turn is 0.</summary>
    public static void Horse(this Solid s, float x, float y, Vector3 coat, float turn = 0, float size = 1) =>
        s.Within(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, 0), () =>
        {
            Stuff hide = coat, mane = coat * 0.45f;
            s.Ball(new(0, 0, 0.68f), new(0.46f, 0.2f, 0.23f), hide, 10);
            foreach (float lx in new[] { -0.32f, 0.3f })
                foreach (float ly in new[] { -0.1f, 0.1f })
                    s.Bar(new(lx, ly, 0), new(lx, ly, 0.6f), 0.055f, hide, 5);
            s.Ball(new(0.28f, 0, 0.74f), new(0.22f, 0.19f, 0.24f), hide, 9);
            s.Bar(t => new(0.34f + 0.24f * t, 0, 0.8f + 0.34f * t), 0.16f, 0.11f, 3, hide, 8);
            s.Bar(t => new(0.54f + 0.32f * t, 0, 1.17f - 0.2f * t), 0.125f, 0.075f, 3, hide, 8);
            foreach (float ey in new[] { -0.06f, 0.06f })
                s.Bar(new(0.52f, ey, 1.2f), new(0.5f, ey, 1.36f), 0.035f, hide, 4);
            s.Bar(t => new(0.22f + 0.28f * t, 0, 0.96f + 0.3f * t), 0.09f, 0.07f, 3, mane, 6);
            s.Bar(t => new(-0.42f - 0.2f * t, 0, 0.8f - 0.5f * t * t), 0.08f, 0.06f, 4, mane, 6);
        });

    public static void Wheel(this Solid s, float x, float y, float z, float r, bool alongX = true)
    {
        Vector3 P(float a, float k) => alongX ? new(x + MathF.Cos(a) * r * k, y, z + MathF.Sin(a) * r * k) : new(x, y + MathF.Cos(a) * r * k, z + MathF.Sin(a) * r * k);
        s.Bar(t => P(t * MathF.Tau, 1), 0.06f, 0.06f, 14, Stuffs.Timber(Wood), 5);
        for (int i = 0; i < 4; i++)
            s.Bar(P(i * 0.785f, 1), P(i * 0.785f + MathF.PI, 1), 0.03f, Stuffs.Timber(WoodLight), 4);
    }

    public static void Cart(this Solid s, float x, float y, Vector3 load)
    {
        s.Box(x, y, 0.32f, x + 1.1f, y + 0.7f, 0.55f, Stuffs.Planks(WoodLight));
        s.Ball(new(x + 0.55f, y + 0.35f, 0.58f), new(0.45f, 0.28f, 0.26f), Stuffs.Rock(load), 9, 0.3f, 3);
        s.Wheel(x + 0.55f, y - 0.06f, 0.3f, 0.3f);
        s.Bar(new(x + 1.1f, y + 0.35f, 0.4f), new(x + 1.7f, y + 0.35f, 0.25f), 0.04f, Stuffs.Timber(Wood), 4);
    }
}
