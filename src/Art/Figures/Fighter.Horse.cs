/*
 * Draws the mounted soldier and the horse, which can also be had without a rider. Rider rears and
 * lifts both in one frame, draws the horse in its trappings, then calls Body seated, with Lancer
 * to fill the hands. The leg and knee angles of the pose move the horse here, since a seated body
 * doesn't use them.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Figures.Joints;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

public static partial class Fighter
{
    static void Rider(Solid s, Outfit k, Pose p) => s.Within(Swing(p.Rear) * Move(0, 0, p.Rise), () =>
    {
        Horse(s, k, p);
        // Half of the rearing is taken back, so the rider tips only half as far as the horse. Rise
        // is set to 0 because the outer frame has already applied it and Body would add it again.
        // The move of 0.52 brings the hips from 0.62 to 1.14, just above the horse's back at 1.08.
        s.Within(Swing(-p.Rear * 0.5f) * Move(-0.08f, 0, 0.52f), () => Body(s, k, p with { Rise = 0 }, Lancer, true));
    });

    static void Lancer(Solid s, Outfit k, Pose p, bool left)
    {
        if (!left)
            s.Within(Move(0, 0, p.Slide) * Matrix4x4.CreateRotationX(Outward(p)) * Swing(p.Weapon), () => { Polearm(s, k, 1.05f); Streak(s, p, 1.4f); });
        else if (k.Tier > 2)
            Shield(s, k);
    }

    static void Horse(Solid s, Outfit k, Pose p)
    {
        // A null hair colour lets the other overload darken the coat for mane and tail; only tier
        // 5 names its own.
        Horse(s, k.Tier switch { 1 => Mix(WoodLight, Earth, 0.4f), 2 => Mix(Wood, Vermilion, 0.22f), 3 => Mix(Lacquer, Wood, 0.5f), 4 => Mix(Parchment, Hex(0x9A9A96), 0.3f), _ => Snow * 0.96f }, p, k.Tier == 5 ? Mix(Brass, Vermilion, 0.4f) : null);
        s.Sheet((u, t) => new(-0.34f + 0.5f * u, (t - 0.5f) * 0.62f, 1.1f - MathF.Pow(MathF.Abs(t - 0.5f) * 2, 2) * 0.36f), 4, 10, Stuffs.Cloth(k.Cloth, k.Trim));
        if (k.Tier < 4)
            return;
        s.Ball(new(0.44f, 0, 0.85f), new(0.27f, 0.25f, 0.29f), k.Armour, 14);
        s.Ball(new(1.0f, 0, 1.47f), new(0.17f, 0.085f, 0.09f), k.Gilt, 9);
    }

    /// <summary>
    /// Reads only the leg and knee angles of the pose; Rear and Rise are left to the caller's
    /// frame.
    /// </summary>
    public static void Horse(Solid s, Vector3 coat, Pose p, Vector3? hair = null)
    {
        Stuff hide = Stuffs.Timber(coat), mane = Stuffs.Timber(hair ?? Mix(coat, Ink, 0.65f));
        (float x, float y, float swing, float knee)[] legs = [(0.42f, 0.14f, p.LegLeft, p.KneeLeft), (0.42f, -0.14f, p.LegRight, p.KneeRight), (-0.42f, 0.14f, p.LegRight, p.KneeRight), (-0.42f, -0.14f, p.LegLeft, p.KneeLeft)];
        // Legs move in diagonal pairs, as in a trot: front left with hind right on LegLeft, the
        // other two on LegRight. The 0.02 sets front and hind legs slightly apart even when the
        // pose has them at 0.
        foreach (var (x, y, swing, knee) in legs)
            s.Within(Swing(swing + (x > 0 ? 0.02f : -0.02f)) * Move(x, y, 0.66f), () =>
            {
                s.Bar(new(0, 0, 0.1f), new(0, 0, -0.32f), 0.085f, hide, 8);
                s.Within(Swing(knee * 0.8f) * Move(0, 0, -0.32f), () => { s.Bar(Vector3.Zero, new(0, 0, -0.28f), 0.058f, hide, 7); s.Ball(new(0.02f, 0, -0.29f), new(0.085f, 0.07f, 0.055f), Boot, 7); });
            });
        s.Ball(new(0, 0, 0.8f), new(0.64f, 0.26f, 0.28f), hide, 16);
        s.Ball(new(0.42f, 0, 0.84f), new(0.25f, 0.23f, 0.28f), hide, 12);
        s.Bar(t => new(0.48f + 0.34f * t, 0, 0.92f + 0.52f * t), 0.18f, 0.115f, 5, hide, 10);
        s.Ball(new(0.96f, 0, 1.42f), new(0.25f, 0.105f, 0.115f), hide, 12);
        s.Ball(new(0.8f, 0, 1.48f), new(0.14f, 0.115f, 0.13f), hide, 10);
        foreach (int y in new[] { -1, 1 })
        {
            s.Bar(new(0.76f, y * 0.06f, 1.56f), new(0.75f, y * 0.08f, 1.7f), 0.035f, hide, 5);
            s.Ball(new(0.9f, y * 0.1f, 1.46f), new(0.025f), Ink, 5);
        }
        s.Bar(t => new(0.36f + 0.38f * t, 0, 1.1f + 0.54f * t), 0.075f, 0.06f, 6, mane, 7);
        s.Bar(t => new(-0.6f - 0.2f * t, 0, 0.88f - 0.5f * t * t - 0.1f * t), 0.08f, 0.05f, 6, mane, 7);
    }
}
