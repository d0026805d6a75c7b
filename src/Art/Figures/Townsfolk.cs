/*
 * Models unarmed people and carts as solids, posed by a step or by given angles. Leg, Arm and
 * Trunk are the shared body parts, and the public methods combine them with clothes and tools.
 * Rider, Lady, Porter and Cart return a new Solid, while Hammering and Officer add to the one they
 * are given. Parts hang in nested Within blocks, so that a moved or turned parent takes its
 * children along. Heights are measured from the ground at z = 0, and +y is a person's left side.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Figures.Joints;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>People without weapons, and carts. They look along +x like the soldiers and use the same walk.</summary>
public static class Townsfolk
{
    /// <summary>
    /// Made once and shared: Hair also draws the officer's moustache, and Straw the baskets as well
    /// as the hat.
    /// </summary>
    static readonly Stuff Felt = Stuffs.Timber(Mix(Vermilion, VermilionDark, 0.4f)), Skin = Stuffs.Timber(Hex(0xE0AE84)), Hair = Stuffs.Timber(Lacquer), Shoe = Stuffs.Timber(Lacquer * 1.25f), Straw = Stuffs.Timber(Mix(BrassLight, Parchment, 0.5f));

    /// <summary>
    /// The matrix turns the leg about its own top and then moves it to hip height; in the other
    /// order it would swing around the ground point. A straight leg ends at 0.62 - 0.3 - 0.27 =
    /// 0.05, the centre of the shoe.
    /// </summary>
    static void Leg(Solid s, float y, float hip, float knee, Vector3 cloth) => s.Within(Swing(hip) * Move(0, y, 0.62f), () =>
    {
        s.Bar(Vector3.Zero, new(0, 0, -0.3f), 0.115f, cloth, 7);
        // Lies inside the thigh's block, so the knee's angle adds to the hip's.
        s.Within(Swing(knee) * Move(0, 0, -0.3f), () => { s.Bar(Vector3.Zero, new(0, 0, -0.27f), 0.085f, cloth * 0.9f, 7); s.Ball(new(0.05f, 0, -0.27f), new(0.15f, 0.085f, 0.07f), Shoe, 7); });
    });

    /// <summary>
    /// Side is 1 for left and -1 for right; it sets the shoulder and also the sign of the small
    /// tilt that keeps the arm clear of the body. What hold draws has the hand as its origin and
    /// follows both joints.
    /// </summary>
    static void Arm(Solid s, int side, float shoulder, float elbow, Vector3 cloth, Action? hold = null) => s.Within(Swing(shoulder) * Matrix4x4.CreateRotationX(side * 0.14f) * Move(0, side * 0.29f, 1.1f), () =>
    {
        s.Bar(Vector3.Zero, new(0, 0, -0.26f), 0.09f, cloth, 7);
        s.Within(Swing(elbow) * Move(0, 0, -0.26f), () => { s.Bar(Vector3.Zero, new(0, 0, -0.2f), 0.075f, cloth * 0.92f, 7); s.Ball(new(0, 0, -0.25f), new(0.075f), Skin, 7); if (hold != null) s.Within(Move(0, 0, -0.25f), hold); });
    });

    enum Hat { None, Straw, Official }

    /// <summary>
    /// Expects a body whose hips are at 0.62: the torso starts at 0.5 and hides the tops of the
    /// legs. The sine in its radius makes the cloth bulge.
    /// </summary>
    static void Trunk(Solid s, Vector3 cloth, Vector3 belt, Hat hat)
    {
        s.Lathe(0, 0, t => 0.31f - 0.1f * t + 0.04f * MathF.Sin(t * 9), t => 0.5f + 0.72f * t, 12, 8, cloth);
        s.Cylinder(0, 0, 0.74f, 0.82f, 0.27f, 0.27f, belt, null, 12);
        s.Ball(new(0.02f, 0, 1.42f), new(0.215f, 0.205f, 0.225f), Skin, 12);
        // The eyes are centred about on the surface of the face, so only their front half shows.
        // Move or resize them together with the head.
        foreach (float y in new[] { -0.08f, 0.08f })
            s.Ball(new(0.215f, y, 1.42f), new(0.022f, 0.03f, 0.042f), Ink, 5);
        s.Ball(new(-0.04f, 0, 1.49f), new(0.22f, 0.22f, 0.19f), Hair, 10);
        switch (hat)
        {
            case Hat.Straw:
                s.Lathe(0, 0, t => 0.46f * (1 - t), t => 1.52f + 0.3f * t, 14, 3, Straw);
                break;
            // Without a hat there is still a knot of hair, which would stick out through the other
            // hats.
            case Hat.None:
                s.Ball(new(-0.06f, 0, 1.72f), new(0.085f, 0.085f, 0.1f), Hair, 7);
                break;
            // Official falls here, and so would a new hat without a case of its own.
            default:
                s.Cylinder(-0.02f, 0, 1.53f, 1.66f, 0.235f, 0.22f, Felt, null, 14);
                s.Cylinder(-0.08f, 0, 1.64f, 1.82f, 0.14f, 0.12f, Felt, null, 12);
                foreach (int y in new[] { -1, 1 })
                    s.Bar(new(-0.1f, y * 0.15f, 1.66f), new(-0.12f, y * 0.5f, 1.68f), 0.045f, Felt, 5);
                s.Ball(new(0.225f, 0, 1.6f), new(0.03f, 0.05f, 0.05f), Stuffs.Metal(Gold), 7);
                break;
        }
    }

    /// <summary>A courier with a pennant on his back; without a step his horse stands.</summary>
    public static Solid Rider(float? step)
    {
        var s = new Solid();
        // Null means standing, while 0 is the first moment of the walk.
        var p = step is { } t ? Pose.Walk(t) : Pose.Stand;
        Fighter.Horse(s, Mix(Snow, Parchment, 0.4f), p);
        // The rider is lifted by 0.5 onto the horse and shares the pose's Rise. His own limbs have
        // fixed angles, since the walk belongs to the horse.
        s.Within(Move(0, 0, 0.5f + p.Rise), () =>
        {
            Trunk(s, Vermilion, Brass, Hat.None);
            foreach (int side in new[] { -1, 1 })
            {
                Leg(s, side * 0.28f, 0.12f, -0.14f, Indigo);
                Arm(s, side, 0.1f, 0.14f, Vermilion);
            }
            s.Flag(-0.3f, 0, 0.8f, 1.6f, Gold, 0.8f);
        });
        return s;
    }

    /// <summary>A woman under a parasol.</summary>
    public static Solid Lady(float step)
    {
        var s = new Solid();
        var (p, robe) = (Pose.Walk(step), Mix(Jade, JadeLight, 0.6f));
        // The legs stay outside the block that rises, so the feet keep their height while robe and
        // body bob. Smaller hip angles and straight knees suit the narrow robe.
        foreach (var (y, hip) in new[] { (0.1f, p.LegLeft), (-0.1f, p.LegRight) })
            Leg(s, y, hip * 0.7f, 0, Snow);
        s.Within(Move(0, 0, p.Rise), () =>
        {
            s.Lathe(0, 0, t => 0.38f - 0.12f * t, t => 0.18f + 0.5f * t, 12, 3, robe);
            Trunk(s, robe, Snow, Hat.None);
            Arm(s, 1, p.ArmLeft, 0.05f, robe);
            // The right arm doesn't swing because it holds the parasol, whose stick starts before
            // the body at (0.25, -0.25) and ends under the middle of the canopy.
            Arm(s, -1, 0.1f, 0.25f, robe);
            s.Bar(new(0.25f, -0.25f, 0.9f), new(-0.3f, -0.1f, 2.1f), 0.025f, Wood, 4);
            s.Lathe(-0.3f, -0.1f, t => 0.5f * (1 - t), t => 2 + 0.2f * t, 12, 2, Mix(VermilionLight, Snow, 0.3f));
        });
        return s;
    }

    /// <summary>A man with two baskets on a pole.</summary>
    public static Solid Porter(float step)
    {
        var s = new Solid();
        var p = Pose.Walk(step);
        float sway = 0.05f * Ease.Wave(step, 0.1f, 2);
        s.Within(Move(0, 0, p.Rise), () =>
        {
            Leg(s, 0.12f, p.LegLeft, p.KneeLeft, Mix(Earth, Ink, 0.3f));
            Leg(s, -0.12f, p.LegRight, p.KneeRight, Mix(Earth, Ink, 0.3f));
            Trunk(s, Mix(IndigoLight, Parchment, 0.25f), WoodLight, Hat.Straw);
            Arm(s, 1, p.ArmLeft * 2, 0.1f, Mix(IndigoLight, Parchment, 0.2f));
            // A fixed arm that steadies the pole over the right shoulder; the left one swings at
            // double width to make up for it.
            Arm(s, -1, 0.24f, 0.24f, Mix(IndigoLight, Parchment, 0.2f));
            // The pole is a parabola, highest at u = 0.5 and drooping to both ends. With sway 0
            // the ends lie at 1.1, with sway 0.05 at 1.22 - 0.12 * 1.3 = 1.064.
            s.Bar(u => new(-0.95f + 1.9f * u, -0.2f, 1.22f - 0.12f * MathF.Pow(2 * u - 1, 2) * (1 + sway * 6)), 0.035f, 0.035f, 8, Stuffs.Timber(WoodLight), 5);
            // The rear basket moves only 0.6 as far as the front one, so the two don't look
            // rigidly joined.
            foreach (int end in new[] { -1, 1 })
                Basket(s, end * 0.9f, -0.2f, 0.42f + sway * (end > 0 ? 1 : 0.6f), end > 0 ? VermilionLight : GrassLight);
        });
        return s;
    }

    /// <summary>
    /// Here z is the bottom of the basket and the rim is 0.24 higher, where the load is centred so
    /// that half of it shows. The cords start at a fixed 1.12, about the height of the resting pole
    /// at x = 0.9, and stretch as the basket sways.
    /// </summary>
    static void Basket(Solid s, float x, float y, float z, Vector3 load)
    {
        foreach (float d in new[] { -0.17f, 0.17f })
            s.Bar(new(x, y, 1.12f), new(x + d, y, z + 0.24f), 0.015f, Stuffs.Timber(Wood), 4);
        s.Lathe(x, y, t => 0.15f + 0.07f * t, t => z + 0.24f * t, 10, 2, Straw);
        s.Ball(new(x, y, z + 0.24f), new(0.18f, 0.18f, 0.1f), load, 8);
    }

    /// <summary>The hammer goes up slowly, comes down fast and bounces.</summary>
    public static void Hammering(Solid s, float t)
    {
        // Up is the height of the hammer: it rises until t = 0.55, falls within the next 0.13 and
        // then rebounds, scaled to 0.12. Body and right arm both follow it, so they stay in time.
        float up = t < 0.55f ? Ease.Both(t / 0.55f) : t < 0.68f ? 1 - Ease.In(Ease.Part(t, 0.55f, 0.68f)) : 0.12f * Ease.Hump(Ease.Part(t, 0.68f, 1));
        var shirt = Mix(Vermilion, Earth, 0.35f);
        Leg(s, 0.14f, 0.07f, -0.05f, Mix(Earth, Ink, 0.3f));
        Leg(s, -0.14f, -0.06f, -0.03f, Mix(Earth, Ink, 0.3f));
        // Moving down by 0.62, turning and moving back makes the body lean about the hips. The
        // legs are outside, so the feet don't slide.
        s.Within(Move(0, 0, -0.62f) * Swing(-0.035f + 0.05f * up) * Move(0, 0, 0.62f), () =>
        {
            Trunk(s, shirt, Wood, Hat.None);
            Arm(s, 1, 0.16f, 0.08f, shirt);
            Arm(s, -1, 0.17f + 0.28f * up, 0.05f + 0.12f * up, shirt, () =>
            {
                // Handle and head are set relative to the hand, so they need no motion of their
                // own.
                s.Bar(new(0, 0, 0.04f), new(0.5f, 0, -0.03f), 0.04f, Stuffs.Timber(WoodLight), 5);
                s.Box(0.4f, -0.13f, -0.17f, 0.6f, 0.13f, 0.14f, Stuffs.Metal(Hex(0x9AA0A6)));
            });
        });
    }

    /// <summary>A tax officer; the angles are those of his arms.</summary>
    public static void Officer(Solid s, float left, float right, float elbowLeft, float elbowRight, float lean, float rise)
    {
        var robe = Mix(IndigoLight, Parchment, 0.12f);
        // Unlike the hammering man he leans about the ground point, together with his robe. He has
        // no legs, because the robe reaches down to 0.05.
        s.Within(Swing(-lean) * Move(0, 0, rise), () =>
        {
            s.Lathe(0, 0, t => 0.36f - 0.12f * t, t => 0.05f + 0.6f * t, 14, 3, robe);
            Trunk(s, robe, Brass, Hat.Official);
            foreach (int y in new[] { -1, 1 })
                s.Bar(new(0.215f, y * 0.015f, 1.34f), new(0.2f, y * 0.09f, 1.3f), 0.02f, Hair, 4);
            // The sleeves are slightly lighter than the robe, so that the arms stand out before
            // it.
            Arm(s, 1, left, elbowLeft, robe * 1.06f);
            Arm(s, -1, right, elbowRight, robe * 1.06f);
        });
    }

    /// <summary>A two-wheeled cart behind a horse or a camel; the anchor lies between them.</summary>
    public static Solid Cart(float t, bool horse)
    {
        // The flag picks the load as well as the animal: a horse pulls sacks, a camel a covered
        // cart. Both bodies are built around their own origin and then moved to 0.95 and -1.0.
        var s = new Solid();
        var p = Pose.Walk(t);
        s.Within(Move(0.95f, 0, 0.03f * Ease.Wave(t, 0, 2)), () => { if (horse) Fighter.Horse(s, Mix(Wood, Vermilion, 0.2f), p); else Camel(s, p); });
        s.Within(Swing(0.006f * Ease.Wave(t, 0.2f, 2)) * Move(-1.0f, 0, 0), () =>
        {
            // The axle is as high as the wheel's size, 0.42, so the wheels stand on the ground.
            // One step of t turns them an eighth of a circle toward +x; a loop over one step
            // closes only while the wheel looks the same after 45 degrees.
            foreach (float y in new[] { -0.52f, 0.52f })
                s.Within(Matrix4x4.CreateRotationY(t / 8 * MathF.Tau) * Move(0, y, 0.42f), () => { s.Wheel(0, 0, 0, 0.42f); s.Ball(Vector3.Zero, new(0.09f), BrassDark, 6); });
            s.Box(-0.85f, -0.42f, 0.5f, 0.7f, 0.42f, 0.66f, Stuffs.Timber(WoodLight));
            // The shafts run from the cart's front to x = 1.9, which is 0.9 after the move and so
            // beside the animal. If either offset changes, their length must follow.
            foreach (float y in new[] { -0.36f, 0.36f })
                s.Bar(new(0.6f, y, 0.56f), new(1.9f, y * 0.8f, 0.72f), 0.045f, Stuffs.Timber(Wood), 5);
            if (horse)
                Sacks(s);
            else
                Canopy(s);
        });
        return s;
    }

    static void Sacks(Solid s)
    {
        // Three sacks lie slightly sunk into the floor at 0.66 and the fourth rests in the hollow
        // between them.
        foreach (var (x, y, z) in new[] { (-0.55f, -0.18f, 0.84f), (-0.52f, 0.2f, 0.84f), (-0.08f, 0f, 0.86f), (-0.32f, 0f, 1.14f) })
        {
            s.Ball(new(x, y, z), new(0.27f, 0.24f, 0.23f), Stuffs.Timber(Mix(Parchment, Earth, 0.25f)), 9);
            s.Ball(new(x, y, z + 0.24f), new(0.07f), Vermilion, 5);
        }
        s.Crate(0.2f, -0.25f, 0.45f, 0.66f);
    }

    static void Canopy(Solid s)
    {
        // Half a barrel: v goes across from y = -0.46 over the top at 1.51 to 0.46, u along the
        // cart. The stripes alternate with each sixth of the length.
        s.Sheet((u, v) => new(-0.8f + 1.4f * u, -0.46f * MathF.Cos(v * MathF.PI), 0.66f + 0.85f * MathF.Sin(v * MathF.PI)), 6, 12, new Stuff((_, uv) => (int)(uv.X * 6) % 2 == 0 ? Jade : ParchmentLight));
        // A wall just inside the front edge, a little smaller than the canopy so that it doesn't
        // pierce the cloth. At v = 0 it shrinks to one point on the floor, from which it fans out
        // to the arch.
        s.Sheet((u, v) => new(0.55f, -0.44f * MathF.Cos(u * MathF.PI) * v, 0.66f + 0.82f * MathF.Sin(u * MathF.PI) * v), 10, 2, Mix(Wood, Ink, 0.4f));
        s.Ball(new(0.42f, 0, 0.86f), new(0.3f, 0.3f, 0.24f), Mix(VermilionLight, Parchment, 0.2f), 8);
    }

    static void Camel(Solid s, Pose p)
    {
        Stuff hide = Stuffs.Timber(Mix(EarthLight, Brass, 0.4f)), fur = Stuffs.Timber(Mix(WoodLight, Brass, 0.25f));
        // Front and hind leg of one side share their angles, so the camel paces instead of
        // trotting. Its bobbing comes from Cart, as Rise isn't used here.
        foreach (var (x, y, swing, knee) in new[] { (0.4f, 0.15f, p.LegLeft, p.KneeLeft), (0.4f, -0.15f, p.LegRight, p.KneeRight), (-0.4f, 0.15f, p.LegLeft, p.KneeLeft), (-0.4f, -0.15f, p.LegRight, p.KneeRight) })
            s.Within(Swing(swing * 0.9f) * Move(x, y, 0.8f), () =>
            {
                s.Bar(Vector3.Zero, new(0, 0, -0.4f), 0.09f, hide, 7);
                s.Within(Swing(knee * 0.8f) * Move(0, 0, -0.4f), () => { s.Bar(Vector3.Zero, new(0, 0, -0.34f), 0.06f, hide, 6); s.Ball(new(0.03f, 0, -0.36f), new(0.1f, 0.08f, 0.05f), fur, 6); });
            });
        s.Ball(new(0, 0, 0.96f), new(0.62f, 0.27f, 0.27f), hide, 14);
        foreach (float x in new[] { -0.24f, 0.2f })
            s.Ball(new(x, 0, 1.24f), new(0.17f, 0.15f, 0.26f), fur, 9);
        // The cloth lies between the humps at -0.24 and 0.2 and hangs from 1.27 in the middle to
        // 0.91 at y = 0.31, just outside the body's half width of 0.27.
        s.Sheet((u, v) => new(-0.12f + 0.2f * u, (v - 0.5f) * 0.62f, 1.27f - MathF.Pow(MathF.Abs(v - 0.5f) * 2, 2) * 0.36f), 3, 8, Stuffs.Cloth(Vermilion, BrassLight));
        // The neck ends near (0.92, 1.59), inside the head's ball at 1.05, so no gap shows; move
        // both together.
        s.Bar(t => new(0.5f + 0.42f * t, 0, 0.98f + 0.62f * t * t - 0.1f * MathF.Sin(t * 3)), 0.15f, 0.09f, 7, hide, 9);
        s.Ball(new(1.05f, 0, 1.62f), new(0.21f, 0.1f, 0.11f), hide, 10);
        s.Ball(new(0.93f, 0, 1.7f), new(0.1f, 0.1f, 0.08f), fur, 7);
        foreach (float y in new[] { -0.09f, 0.09f })
            s.Ball(new(1.0f, y, 1.67f), new(0.025f), Ink, 5);
    }
}
