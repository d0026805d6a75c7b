using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

/// <summary>Crowns made of single leaves.</summary>
public static class Foliage
{
    /// <summary>
    /// A bough: leaves that hang like tiles around a dark core. They take the light almost as the ball beneath them would, so that the
    /// bough has one lit and one shaded side, and only its outline is ragged.
    /// </summary>
    public static void Leaves(this Solid s, Vector3 middle, Vector3 radius, Vector3 dark, Vector3 light, int seed, float leaf = 0.12f)
    {
        var tones = new Stuff((_, uv) => Mix(dark, light, uv.X));
        s.Ball(middle, radius * 0.8f, dark, 7);
        var count = (int)(7 * radius.X * (radius.X + radius.Z) / 2 / (leaf * leaf));
        for (var i = 0; i < count; i++)
        {
            var z = 1 - 1.7f * (i + 0.5f) / count;
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var outward = new Vector3(new Vector2(cos, sin) * MathF.Sqrt(1 - z * z), z);
            var stray = new Vector3(Chance.At(i, seed, 1), Chance.At(i, seed, 2), Chance.At(i, seed, 3)) - new Vector3(0.5f);
            var side = Vector3.Normalize(Vector3.Cross(outward, Vector3.UnitZ + stray));
            var tip = Vector3.Normalize(Vector3.Cross(outward, side) + outward * 0.45f) * (leaf * 1.25f);
            var at = middle + outward * radius * (0.86f + 0.2f * Chance.At(i, seed, 4));
            var normal = Vector3.Normalize(outward + stray * 0.35f + Vector3.UnitZ * 0.25f);
            Vector2 root = new(0.3f + 0.4f * z + 0.25f * stray.X, 0), end = root + new Vector2(0.3f, 0);
            side *= leaf * 0.8f;
            s.Triangle(at - tip, at + side, at + tip, normal, normal, normal, root, root, end, tones);
            s.Triangle(at - tip, at + tip, at - side, normal, normal, normal, root, end, root, tones);
        }
    }

    /// <summary>One tier of a fir: twigs that sweep down from the stem, all around.</summary>
    public static void Twigs(this Solid s, Vector3 top, float reach, float drop, Vector3 dark, Vector3 light, int seed)
    {
        const int count = 15;
        var tones = new Stuff((_, uv) => Mix(dark, light, uv.X));
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((i + seed * 0.37f) * MathF.Tau / count);
            Vector3 outward = new(cos, sin, 0), side = new Vector3(-sin, cos, 0) * (reach * 0.19f), normal = Vector3.Normalize(outward + Vector3.UnitZ * 0.8f);
            var length = 0.8f + 0.35f * Chance.At(i, seed);
            Vector3 knee = top + (outward * (reach * 0.6f) - Vector3.UnitZ * (drop * 0.75f)) * length, tip = top + (outward * reach - Vector3.UnitZ * drop) * length;
            Vector2 half = new(0.2f + 0.4f * Chance.At(i, seed, 1), 0);
            s.Triangle(top, knee - side, knee + side, normal, normal, normal, Vector2.Zero, half, half, tones);
            s.Triangle(tip, knee + side, knee - side, normal, normal, normal, Vector2.One, half, half, tones);
        }
    }
}
