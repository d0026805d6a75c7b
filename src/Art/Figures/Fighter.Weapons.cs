/*
 * Supplies what soldiers hold or carry. Body passes Spearman or Bowman on to Limb, which calls it
 * once for each hand, in a frame whose origin is the hand; the flag tells left from right.
 * Polearm, Streak and Shield also serve the mounted lancer. Quiver alone works in body
 * coordinates, since it hangs on the back.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Figures.Joints;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

public static partial class Fighter
{
    // What the hands hold; upright when the weapon angle is 0.
    static void Spearman(Solid s, Outfit k, Pose p, bool left)
    {
        if (left)
        {
            Shield(s, k);
            return;
        }
        // The slide comes first and so runs along the shaft, whatever way it points afterwards;
        // then follow the sideways lean and the swing.
        s.Within(Move(0, 0, p.Slide) * Matrix4x4.CreateRotationX(Outward(p)) * Swing(p.Weapon), () => { Polearm(s, k, 1.15f); Streak(s, p, 1.5f); });
    }

    /// <summary>An upright spear leans away from the face.</summary>
    static float Outward(Pose p) => 0.12f * MathF.Max(0, 1 + p.Weapon * 8);

    /// <summary>The pale trail that makes a fast thrust readable.</summary>
    static void Streak(Solid s, Pose p, float tip)
    {
        if (p.Streak > 0)
            foreach (float side in new[] { -0.09f, 0.09f })
                s.Bar(t => new(0, side, tip - 0.3f - 0.9f * p.Streak * t), 0.045f, 0.01f, 3, Air, 4);
    }

    static void Polearm(Solid s, Outfit k, float up)
    {
        s.Bar(new(0, 0, -0.62f), new(0, 0, up), 0.028f, Shaft, 6);
        var blade = Stuffs.Metal(k.Tier == 1 ? Hex(0x8A8A86) : Mix(Snow, IndigoLight, 0.15f)) with { Casts = false };
        // The radius grows from 0 to 0.07 over the first 0.3 of the length and shrinks to 0 again
        // at the tip, so the blade is closed at both ends.
        s.Lathe(0, 0, t => t < 0.3f ? 0.07f * t / 0.3f : 0.07f * (1 - t) / 0.7f, t => up + 0.32f * t, 6, 6, blade);
        if (k.Tier >= 3)
            s.Ball(new(0, 0, up - 0.03f), new(0.07f, 0.07f, 0.1f), Stuffs.Timber(VermilionLight) with { Casts = false }, 7);
        if (k.Tier >= 4)
            s.Sheet((u, t) => new(0.04f + 0.2f * MathF.Sin(u * MathF.PI) * (0.5f + t * 0.5f), 0, up - 0.14f + 0.36f * u), 8, 2, blade);
        if (k.Tier == 5)
            s.Ball(new(0, 0, up + 0.01f), new(0.055f), k.Gilt with { Casts = false }, 7);
    }

    static void Shield(Solid s, Outfit k)
    {
        float h = k.Tier switch { 1 => 0.2f, 2 => 0.27f, 3 => 0.31f, 4 => 0.42f, _ => 0.46f }, w = k.Tier < 4 ? h : 0.27f;
        // Here t runs from the middle to the rim and u around it. The middle stands 0.07 further
        // forward than the rim, which domes the shield. Below tier 4 it is round; from there on it
        // is narrower than high, with Squared filling the corners.
        s.Sheet((u, t) => new(0.17f - 0.07f * t * t, 0.05f + w * t * MathF.Cos(u * MathF.Tau), 0.08f + h * t * (k.Tier < 4 ? MathF.Sin(u * MathF.Tau) : Squared(u))), 24, 5, new Stuff((_, uv) =>
            uv.Y > 0.82f ? k.Trim : uv.Y < 0.24f ? k.Trim : k.Tier == 1 ? WoodLight : k.Tier == 5 && MathF.Cos(uv.X * MathF.Tau * 8) > 0.3f ? VermilionLight : k.Cloth, 0, k.Tier > 2 ? 0.45f : 0));
    }

    /// <summary>
    /// A power below 1 pushes the sine outward: 0.707 becomes about 0.83. Sign and Abs are split
    /// off because Pow gives NaN for a negative base with such an exponent.
    /// </summary>
    static float Squared(float u) { float s = MathF.Sin(u * MathF.Tau); return MathF.Sign(s) * MathF.Pow(MathF.Abs(s), 0.55f); }

    static void Bowman(Solid s, Outfit k, Pose p, bool left)
    {
        var wood = k.Tier > 3 ? k.Gilt : Stuffs.Timber(Mix(WoodLight, VermilionDark, 0.3f));
        if (!left)
            return;
        float size = 0.5f + 0.04f * k.Tier;
        s.Bar(t => new(0.05f + 0.22f * MathF.Sin(t * MathF.PI) - 0.14f, 0, size * (2 * t - 1)), 0.032f, 0.032f, 14, wood, 6);
        bool drawn = p.Draw > 0.1f;
        // A negative Draw is allowed: the string then bulges forward past its rest at -0.09, while
        // Max keeps it from moving sideways. The ends match those of the stave at t = 0 and 1.
        Vector3 top = new(-0.09f, 0, size), low = new(-0.09f, 0, -size), pull = new(-0.09f - 0.36f * p.Draw, -0.1f * MathF.Max(0, p.Draw), 0);
        s.Bar(top, pull, 0.01f, ParchmentLight, 4);
        s.Bar(pull, low, 0.01f, ParchmentLight, 4);
        if (p.Streak > 0)
            s.Bar(t => new(0.35f + 0.85f * p.Streak * t, 0, 0.1f * t), 0.012f, 0.042f, 2, Air, 4);
        if (drawn)
        {
            s.Bar(pull, new(0.34f, 0, 0), 0.016f, Shaft, 5);
            s.Ball(new(0.38f, 0, 0), new(0.08f, 0.03f, 0.03f), Stuffs.Metal(Snow), 6);
        }
    }

    static void Quiver(Solid s, Outfit k)
    {
        s.Bar(new(-0.28f, -0.12f, 0.72f), new(-0.3f, 0.1f, 1.22f), 0.09f, Stuffs.Timber(k.Tier > 3 ? k.Trim : WoodLight), 8);
        // Remainder and quotient by 2 spread the four feathers over a grid of two by two.
        for (int i = 0; i < 4; i++)
            s.Ball(new(-0.33f + 0.05f * (i % 2), 0.08f + 0.05f * (i / 2), 1.34f), new(0.025f, 0.025f, 0.08f), i % 2 == 0 ? VermilionLight : Snow, 5);
    }
}
