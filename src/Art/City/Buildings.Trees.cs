using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.City;

/// <summary>Ten trees, told apart by their outline first and by their colour second.</summary>
public static partial class Buildings
{
    static readonly Vector3 Blossom = Mix(VermilionLight, Snow, 0.55f);

    /// <summary>Leaves between two tones; a share of the tufts is in flower.</summary>
    static Stuff Foliage(Vector3 dark, Vector3 light, Vector3? flower = null, float share = 0.2f, int seed = 0) => new((_, uv) =>
    {
        var row = (int)(uv.Y * 15);
        var tuft = Chance.At((int)(uv.X * 24 + (row & 1) * 0.5f), row, seed);
        return flower is { } colour && tuft > 1 - share ? colour : Mix(dark, light, 0.2f + uv.Y * 0.6f + (tuft > 0.6f ? 0.25f : -0.15f));
    });

    static void Trunk(Solid s, float height, float bend = 0, Vector3? bark = null, float r = 0.14f) =>
        s.Bar(t => new(1 + bend * MathF.Sin(t * MathF.PI), 1 - bend * 0.5f * MathF.Sin(t * MathF.PI * 1.4f), height * t), r, r * 0.6f, 8, Stuffs.Timber(bark ?? Wood), 7);

    static void Crown(Solid s, Stuff leaves, params (float X, float Y, float Z, float R, float Flat)[] balls)
    {
        for (var i = 0; i < balls.Length; i++)
            s.Ball(new(1 + balls[i].X, 1 + balls[i].Y, balls[i].Z), new(balls[i].R, balls[i].R, balls[i].R * balls[i].Flat), leaves, 14, 0.16f, i);
    }

    /// <summary>Clouds of needles on a bent trunk.</summary>
    static void PineTree(Solid s, int g)
    {
        Trunk(s, 2.1f, 0.22f, Mix(Wood, VermilionDark, 0.3f));
        Crown(s, Foliage(JadeDark * 0.85f, Mix(JadeDark, Grass, 0.6f)), (-0.35f, 0.1f, 1.35f, 0.5f, 0.42f), (0.45f, -0.15f, 1.75f, 0.52f, 0.42f), (-0.1f, 0.15f, 2.25f, 0.55f, 0.45f), (0.5f, 0.4f, 1.2f, 0.32f, 0.42f));
    }

    static void Willow(Solid s, int g)
    {
        Trunk(s, 1.8f, 0.12f);
        var leaves = Foliage(Mix(Grass, Jade, 0.25f), Mix(GrassLight, BrassLight, 0.2f), null, 0, 2);
        Crown(s, leaves, (0, 0, 2.1f, 0.62f, 0.7f));
        for (var i = 0; i < 15; i++)
        {
            float a = i * MathF.Tau / 15, r = 0.72f + 0.12f * (i % 2), low = 0.45f + 0.35f * Chance.At(i, 4);
            s.Bar(t => new(1 + r * MathF.Sin(t * 1.7f) * MathF.Cos(a), 1 + r * MathF.Sin(t * 1.7f) * MathF.Sin(a), 2.35f - (2.35f - low) * t * t), 0.13f, 0.045f, 8, leaves, 6);
        }
    }

    static void PeachTree(Solid s, int g)
    {
        Trunk(s, 1.2f, 0.12f);
        Crown(s, Foliage(Blossom * 0.85f, Mix(Blossom, Snow, 0.4f), GrassLight, 0.14f), (-0.35f, -0.1f, 1.35f, 0.48f, 0.85f), (0.38f, 0, 1.45f, 0.5f, 0.85f), (0, 0.3f, 1.5f, 0.45f, 0.85f), (0, -0.05f, 1.85f, 0.5f, 0.85f));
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
            s.Bar(t => Vector3.Lerp(new(1, 1, 1.05f), tip, t) + new Vector3(0, 0, 0.14f * MathF.Sin(t * MathF.PI)), 0.07f, 0.03f, 5, wood, 5);
            for (var k = 0; k < 6; k++)
                s.Ball(Vector3.Lerp(new(1, 1, 1.15f), tip, 0.4f + 0.12f * k) + new Vector3(0.13f * (Chance.At(i, k, 5) - 0.5f), 0.13f * (Chance.At(i, k, 6) - 0.5f), 0.1f), new(0.095f), k % 3 == 0 ? Mix(VermilionLight, Snow, 0.5f) : VermilionLight, 6);
        }
    }

    static void Ginkgo(Solid s, int g)
    {
        Trunk(s, 1.5f, 0.04f);
        Crown(s, Foliage(Mix(Brass, BrassLight, 0.3f), Mix(Gold, BrassLight, 0.3f)), (-0.25f, 0, 1.4f, 0.46f, 1), (0.28f, 0.1f, 1.55f, 0.46f, 1), (0, -0.15f, 1.95f, 0.44f, 1.1f), (0.02f, 0.05f, 2.45f, 0.32f, 1.3f));
    }

    static void Maple(Solid s, int g)
    {
        Trunk(s, 1.3f, 0.08f);
        Crown(s, Foliage(VermilionDark, VermilionLight, Gold, 0.12f), (-0.45f, 0.05f, 1.4f, 0.5f, 0.7f), (0.45f, -0.05f, 1.5f, 0.52f, 0.7f), (0, 0.25f, 1.75f, 0.5f, 0.75f), (0.05f, -0.1f, 2.05f, 0.42f, 0.8f));
    }

    static void Bamboo(Solid s, int g)
    {
        var (cane, leaves) = (new Stuff((_, uv) => uv.Y % 0.14f < 0.02f ? Mix(GrassLight, Snow, 0.4f) : Mix(Grass, GrassLight, 0.7f)), Foliage(Grass, Mix(GrassLight, JadeLight, 0.3f), null, 0, 3));
        for (var i = 0; i < 11; i++)
        {
            float x = 0.55f + 0.9f * Chance.At(i, 1), y = 0.55f + 0.9f * Chance.At(i, 2), h = 1.9f + 0.9f * Chance.At(i, 3), lean = 0.9f * (Chance.At(i, 4) - 0.5f);
            s.Bar(t => new(x + lean * t * t, y - lean * t * t, h * t), 0.05f, 0.03f, 6, cane, 6);
            for (var k = 0; k < 9; k++)
            {
                float a = k * 2.4f + i, up = 0.42f + 0.068f * k, reach = 0.3f * (1.25f - up);
                Vector3 from = new(x + lean * up * up, y - lean * up * up, h * up);
                s.Bar(t => from + new Vector3(reach * 1.6f * t * MathF.Cos(a), reach * 1.6f * t * MathF.Sin(a), 0.12f * t - 0.3f * t * t), 0.085f, 0.01f, 4, leaves, 5);
            }
        }
    }

    static void ScholarTree(Solid s, int g)
    {
        Trunk(s, 1.4f, 0.05f, null, 0.2f);
        Crown(s, Foliage(Grass * 0.85f, GrassLight, ParchmentLight, 0.1f), (-0.5f, 0, 1.6f, 0.5f, 0.8f), (0.5f, 0.05f, 1.65f, 0.52f, 0.8f), (0, 0.45f, 1.75f, 0.5f, 0.8f), (0.05f, -0.45f, 1.6f, 0.46f, 0.8f), (0, 0, 2.15f, 0.62f, 0.8f));
    }

    static void Cypress(Solid s, int g) => Spire(s, 1, 1, 1.25f, 4);

    /// <summary>A tree like a flame.</summary>
    static void Spire(Solid s, float x, float y, float size, int seed)
    {
        s.Bar(new(x, y, 0), new(x, y, 0.4f * size), 0.09f * size, Stuffs.Timber(Wood), 6);
        s.Lathe(x, y, t => 0.42f * size * MathF.Pow(MathF.Max(0, MathF.Sin((0.08f + 0.92f * t) * MathF.PI)), 0.8f) * (1.12f - 0.5f * t) * (1 + 0.08f * MathF.Sin(t * 21)), t => (0.25f + 2.4f * t) * size, 14, 18, Foliage(JadeDark * 0.9f, Mix(JadeDark, Grass, 0.7f), null, 0, seed));
    }

    static void Osmanthus(Solid s, int g)
    {
        Trunk(s, 0.9f);
        Crown(s, Foliage(Mix(JadeDark, Grass, 0.5f), Mix(Grass, GrassLight, 0.5f), Gold, 0.3f), (0, 0, 1.35f, 0.72f, 0.85f), (-0.2f, 0.1f, 1.75f, 0.5f, 0.85f), (0.25f, -0.1f, 1.7f, 0.48f, 0.85f));
    }
}
