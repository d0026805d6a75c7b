/*
 * Builds a soldier as a fresh Solid from an arm, a tier, a pose and the army's colour. Soldier
 * turns the tier into an Outfit, moves everything by Forward and picks a body on foot, a rider or
 * an engine. Body nests frames from hips to torso to shoulder to elbow to hand, so that a turn at
 * one joint carries all that hangs on it. At the end of each arm it calls the given hand method,
 * which draws the weapon. Every method adds to the same Solid, while pose and outfit are only
 * read.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Figures.Joints;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>Soldiers about 1.8 units tall, looking along +x, built limb by limb around their joints.</summary>
public static partial class Fighter
{
    static readonly Stuff Skin = Stuffs.Timber(Hex(0xE0AE84)), Boot = Stuffs.Timber(Lacquer * 1.25f), Shaft = Stuffs.Timber(WoodLight) with { Casts = false };

    static readonly Stuff Air = new((_, _) => ParchmentLight, 0.51f, 0, false);

    /// <summary>What a tier wears: from farmer's cloth to gilded armour.</summary>
    sealed record Outfit(int Tier, Vector3 Cloth, Vector3 Metal, Vector3 Trim)
    {
        /// <summary>
        /// Tiers outside 1 to 4 get an outfit whose Tier is 5, not the number passed in, so later
        /// checks for Tier == 5 hold for them too.
        /// </summary>
        public static Outfit Of(int tier, Vector3 army) => tier switch
        {
            1 => new(1, Mix(army, Earth, 0.3f), Mix(WoodLight, Earth, 0.4f), WoodLight),
            2 => new(2, Mix(army, Wood, 0.18f), Mix(WoodLight, Wood, 0.35f), Mix(Earth, Brass, 0.4f)),
            3 => new(3, army, Hex(0x8D9298), Mix(Hex(0x8D9298), Snow, 0.4f)),
            4 => new(4, army, Mix(Hex(0x9AA0A6), IndigoLight, 0.14f), Brass),
            _ => new(5, Mix(army, VermilionDark, 0.2f), Mix(Brass, BrassLight, 0.3f), BrassLight),
        };
        public Stuff Armour => Tier == 1 ? Stuffs.Timber(Cloth) : new((_, uv) =>
        {
            // Cuts the surface into 5 rows and 16 columns of plates; the fraction tells how far
            // into a plate a point lies. At uv.Y = 0.42 the row is 2.1, and 0.1 is below 0.16, so
            // the point falls in the dark gap. Row gaps are tested first and win where both cross.
            float row = uv.Y * 5, col = uv.X * 16;
            return row - MathF.Floor(row) < 0.16f ? Mix(Metal, Ink, 0.55f) : col - MathF.Floor(col) < 0.14f ? Mix(Metal, Ink, 0.3f) : Metal;
        }, 0, Tier > 2 ? 0.5f : 0.12f);
        public Stuff Steel => Stuffs.Metal(Metal);
        public Stuff Gilt => Stuffs.Metal(Trim);
    }

    public static Solid Soldier(Arm arm, int tier, Pose pose, Vector3 army)
    {
        var s = new Solid();
        var kit = Outfit.Of(tier, army);
        s.Within(Move(pose.Forward, 0, 0), () =>
        {
            switch (arm)
            {
                case Arm.Infantry:
                    Body(s, kit, pose, Spearman);
                    break;
                case Arm.Archer:
                    Body(s, kit, pose, Bowman);
                    break;
                case Arm.Cavalry:
                    Rider(s, kit, pose);
                    break;
                // Any arm other than the three above becomes an engine.
                default:
                    Engine(s, kit, pose);
                    break;
            }
        });
        return s;
    }

    // Hips lie at 0.62, shoulders at 1.12, the neck at 1.2.
    static void Body(Solid s, Outfit k, Pose p, Action<Solid, Outfit, Pose, bool> hand, bool seated = false)
    {
        s.Within(Move(0, 0, p.Rise), () =>
        {
            if (!seated)
            {
                Leg(s, k, 0.13f, p.LegLeft, p.KneeLeft);
                Leg(s, k, -0.13f, p.LegRight, p.KneeRight);
            }
            else
                foreach (float y in new[] { 0.24f, -0.24f })
                {
                    s.Bar(new(0, y * 0.6f, 0.62f), new(0.18f, y, 0.42f), 0.11f, k.Armour, 8);
                    s.Bar(new(0.18f, y, 0.42f), new(0.08f, y, 0.12f), 0.085f, Boot, 8);
                    s.Ball(new(0.14f, y, 0.1f), new(0.13f, 0.07f, 0.07f), Boot, 8);
                }
            // Moving down by 0.6, turning and moving back up makes the hips the pivot, so the
            // upper body twists and leans while the legs stay put. Twist counts whole turns.
            s.Within(Move(0, 0, -0.6f) * Matrix4x4.CreateRotationZ(p.Twist * MathF.Tau) * Swing(-p.Lean) * Move(0, 0, 0.6f), () =>
            {
                Torso(s, k);
                // Delegates made from the same static method compare equal, so this finds archers
                // without a further parameter. Wrapping Bowman in a lambda would lose the quiver.
                if (hand == Bowman)
                    Quiver(s, k);
                s.Within(Swing(0.05f) * Move(0, 0, 1.2f), () => Head(s, k));
                Limb(s, k, p, 1, hand);
                Limb(s, k, p, -1, hand);
            });
        });
    }

    /// <summary>
    /// The knee's frame lies inside the hip's, so its angle is measured from the thigh. With both
    /// at 0 the knee is at 0.32 and the middle of the foot at 0.05.
    /// </summary>
    static void Leg(Solid s, Outfit k, float y, float hip, float knee) =>
        s.Within(Swing(hip) * Move(0, y, 0.62f), () =>
        {
            s.Bar(new(0, 0, 0.02f), new(0, 0, -0.3f), 0.115f, Stuffs.Timber(Mix(k.Cloth, Ink, 0.35f)), 8);
            s.Within(Swing(knee) * Move(0, 0, -0.3f), () =>
            {
                s.Ball(Vector3.Zero, new(0.11f), k.Tier > 2 ? k.Steel : Boot, 8);
                s.Bar(Vector3.Zero, new(0, 0, -0.27f), 0.09f, k.Tier > 2 ? k.Armour : Boot, 8);
                s.Ball(new(0.05f, 0, -0.27f), new(0.16f, 0.09f, 0.075f), Boot, 8);
            });
        });

    static void Torso(Solid s, Outfit k)
    {
        // The skirt widens downwards, from 0.20 at height 0.74 to 0.28 at 0.47. Its eight stripes
        // are an even number, so the colours still alternate where the ring closes.
        s.Sheet((u, t) => Ring(u, 0.28f - 0.08f * t, 0.32f - 0.10f * t, 0.47f + 0.27f * t), 16, 4, k.Tier == 1 ? Stuffs.Timber(k.Cloth * 0.92f) : new Stuff((_, uv) => (int)(uv.X * 8) % 2 == 0 ? k.Cloth : Mix(k.Cloth, k.Metal, 0.55f)));
        s.Sheet((u, t) => Ring(u, 0.20f + 0.05f * MathF.Sin(t * 2.6f), 0.235f + 0.09f * MathF.Sin(t * 2.4f), 0.70f + 0.50f * t), 16, 8, k.Armour);
        // The radius shrinks to 0 and closes the open top of the chest.
        s.Sheet((u, t) => Ring(u, 0.25f * (1 - t), 0.31f * (1 - t), 1.2f + 0.03f * t), 16, 2, Stuffs.Timber(k.Cloth));
        s.Bar(u => Ring(u, 0.225f, 0.255f, 0.72f), 0.045f, 0.045f, 16, k.Tier > 3 ? k.Gilt : Stuffs.Timber(Wood), 6);
        if (k.Tier > 3)
            s.Ball(new(0.24f, 0, 0.98f), new(0.05f, 0.1f, 0.1f), k.Gilt, 10);
        // The cape ends at 0.67 for tier 3 and at 0.37 above that.
        if (k.Tier > 2)
            s.Sheet((u, t) => new(-0.24f - 0.10f * t - 0.03f * MathF.Sin(u * 9), (u - 0.5f) * (0.5f + 0.2f * t), 1.17f - (k.Tier == 3 ? 0.5f : 0.8f) * t), 8, 5, Stuffs.Timber(Mix(k.Cloth, k.Tier == 5 ? VermilionLight : Ink, 0.2f)));
    }

    /// <summary>
    /// u = 0 is the front and 0.25 the left side; callers rely on this to leave gaps or place
    /// details.
    /// </summary>
    static Vector3 Ring(float u, float rx, float ry, float z) => new(rx * MathF.Cos(u * MathF.Tau), ry * MathF.Sin(u * MathF.Tau), z);

    static void Head(Solid s, Outfit k)
    {
        s.Ball(new(0.02f, 0, 0.2f), new(0.225f, 0.215f, 0.235f), Skin, 14);
        foreach (float y in new[] { 0.085f, -0.085f })
            s.Ball(new(0.225f, y, 0.2f), new(0.022f, 0.03f, 0.042f), Ink, 6);
        if (k.Tier is 2 or 4)
            s.Bar(new(0.235f, -0.09f, 0.1f), new(0.235f, 0.09f, 0.1f), 0.022f, Lacquer, 5);
        // Tier 1 wears hair, a topknot and a headband, and returns before any of the helmet is
        // drawn.
        if (k.Tier == 1)
        {
            s.Ball(new(-0.035f, 0, 0.27f), new(0.232f, 0.232f, 0.2f), Stuffs.Timber(Lacquer), 12);
            s.Ball(new(-0.06f, 0, 0.5f), new(0.085f, 0.085f, 0.1f), Stuffs.Timber(Lacquer), 8);
            s.Bar(u => Ring(u, 0.237f, 0.235f, 0.3f), 0.035f, 0.035f, 16, Stuffs.Timber(VermilionLight), 6);
            return;
        }
        var shell = k.Tier == 2 ? Stuffs.Timber(k.Metal) : k.Steel;
        s.Sheet((u, t) => Ring(u, 0.262f * MathF.Cos(t * 1.5f), 0.262f * MathF.Cos(t * 1.5f), 0.32f + 0.21f * MathF.Sin(t * 1.5f)), 16, 6, shell);
        s.Bar(u => Ring(u, 0.266f, 0.266f, 0.325f), 0.032f, 0.032f, 18, k.Gilt, 6);
        // u covers only 0.24 to 0.76 of the circle, from the left side round the back to the
        // right, which keeps the face free.
        s.Sheet((u, t) => Ring(0.24f + u * 0.52f, 0.25f + 0.05f * t, 0.25f + 0.05f * t, 0.32f - 0.3f * t), 12, 2, k.Armour);
        if (k.Tier >= 3)
            s.Cylinder(0, 0, 0.5f, 0.62f, 0.04f, 0.025f, k.Gilt, null, 7);
        // The plume rises a little and then falls behind the head: the heights are 0.68, 0.695,
        // 0.64 and 0.515.
        if (k.Tier >= 4)
            for (int i = 0; i < 4; i++)
                s.Ball(new(-0.05f - i * 0.085f, 0, 0.68f + 0.05f * i - i * i * 0.035f), new(0.085f + 0.015f * i, 0.07f, 0.085f), Stuffs.Timber(Mix(Vermilion, VermilionLight, 0.5f)), 8);
        if (k.Tier == 5)
            foreach (int y in new[] { -1, 1 })
                s.Bar(t => new(0.12f - 0.1f * t, y * (0.2f + 0.15f * t), 0.38f + 0.14f * t), 0.055f, 0.02f, 4, k.Gilt, 6);
    }

    /// <summary>An arm with what its hand holds; side +1 is the left.</summary>
    static void Limb(Solid s, Outfit k, Pose p, int side, Action<Solid, Outfit, Pose, bool> hand)
    {
        float shoulder = side > 0 ? p.ArmLeft : p.ArmRight, elbow = side > 0 ? p.ElbowLeft : p.ElbowRight;
        // The tilt by side * 0.16 spreads both arms outwards, and it comes after the swing, so it
        // holds at every shoulder angle.
        s.Within(Swing(shoulder) * Matrix4x4.CreateRotationX(side * 0.16f) * Move(0, side * 0.33f, 1.1f), () =>
        {
            s.Bar(Vector3.Zero, new(0, 0, -0.25f), 0.085f, Stuffs.Timber(k.Cloth), 8);
            s.Ball(new(0, side * 0.02f, -0.01f), new(0.13f, 0.125f, 0.14f), k.Tier > 1 ? k.Armour : Stuffs.Timber(k.Cloth), 10);
            if (k.Tier > 3)
                s.Ball(new(0, side * 0.05f, 0.06f), new(0.12f, 0.1f, 0.07f), k.Gilt, 8);
            s.Within(Swing(elbow) * Move(0, 0, -0.25f), () =>
            {
                s.Bar(new(0, 0, 0.01f), new(0, 0, -0.2f), 0.075f, k.Tier > 2 ? k.Steel : Stuffs.Timber(k.Cloth * 0.85f), 8);
                s.Ball(new(0, 0, -0.25f), new(0.075f), Skin, 8);
                // Takes back the swings of shoulder and elbow, so the weapon's angle doesn't
                // depend on how the arm is bent: the hand carries it along but doesn't turn it.
                // The outward tilt and the torso's lean and twist remain.
                s.Within(Swing(-shoulder - elbow) * Move(0, 0, -0.25f), () => hand(s, k, p, side > 0));
            });
        });
    }
}
