/*
 * Builds the war engines as solids: a cart on four wheels that carries a ram, a great bow, a stone
 * thrower or a tower, picked by the outfit's tier. Engine sets up one frame for wheels, beams and
 * weapon, then hands the Solid and the pose to one weapon method, which adds its shapes in cart
 * coordinates, with x forward and the beams at height 0.33. The pose is only read: Draw works the
 * weapon, Streak above 0 adds a trail or a shot, and Wave moves the flags.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Figures.Joints;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

public static partial class Fighter
{
    // Each tier has its own machine; p.Roll turns the wheels, p.Draw works the weapon.
    static void Engine(Solid s, Outfit k, Pose p)
    {
        Stuff wood = Stuffs.Timber(Mix(WoodLight, Earth, 0.15f)), dark = Stuffs.Timber(Wood), iron = k.Tier > 3 ? k.Gilt : Stuffs.Metal(Hex(0x8D9298));
        // Matrices apply from left to right: shrink, swing about the ground point under the cart's
        // middle, then lift. With the lift first, Rise would be swung round along with the cart.
        s.Within(Matrix4x4.CreateScale(0.98f) * Swing(p.Rear) * Move(0, 0, p.Rise), () =>
        {
            // The turn stands before the move, so each wheel spins about its own axle; the other
            // way round it would circle the cart's origin. Radius and axle height are both 0.27,
            // which rests the rim on the ground. Roll counts whole turns.
            foreach (float x in new[] { -0.6f, 0.6f })
                foreach (float y in new[] { -0.48f, 0.48f })
                    s.Within(Matrix4x4.CreateRotationY(p.Roll * MathF.Tau) * Move(x, y, 0.27f), () => { s.Wheel(0, 0, 0, 0.27f); s.Ball(Vector3.Zero, new(0.07f), iron, 7); });
            foreach (float y in new[] { -0.36f, 0.36f })
                s.Bar(new(-0.95f, y, 0.33f), new(0.95f, y, 0.33f), 0.08f, wood, 6);
            foreach (float x in new[] { -0.85f, 0, 0.85f })
                s.Bar(new(x, -0.4f, 0.33f), new(x, 0.4f, 0.33f), 0.06f, dark, 6);
            // Outfit.Of gives tier 5 to every number outside 1 to 4, so the default branch is tier
            // 5: the thrower again at size 1.3, with gilt and a flag.
            switch (k.Tier)
            {
                case 1:
                    Ram(s, k, wood, iron, p);
                    break;
                case 2:
                    GreatBow(s, wood, dark, iron, p);
                    break;
                case 3:
                    Thrower(s, wood, dark, iron, 1, p);
                    break;
                case 4:
                    Tower(s, k, dark, p);
                    break;
                default:
                    Thrower(s, wood, Stuffs.Timber(VermilionDark), k.Gilt, 1.3f, p);
                    s.Ball(new(0.98f, 0, 0.42f), new(0.2f, 0.15f, 0.16f), k.Gilt, 9);
                    Pennant(s, -0.8f, 0.3f, 0.3f, 1.7f, k.Cloth, p.Wave);
                    break;
            }
        });
    }

    static void Pennant(Solid s, float x, float y, float z, float height, Vector3 cloth, float wave)
    {
        s.Bar(new(x, y, z), new(x, y, z + height), 0.045f, Stuffs.Timber(Wood), 5);
        // The swing across grows with u, so the cloth stays fixed at the pole. Its height shrinks
        // from 0.42 at the pole to 0.126 at the tip, which is centred because the upper edge drops
        // by 0.35 of the height. Wave counts whole turns, so 0 and 1 give the same shape and a
        // loop closes.
        s.Sheet((u, t) => new(x - u * 0.62f, y + u * 0.2f + 0.11f * u * MathF.Sin(u * 5 - wave * MathF.Tau), z + height - 0.04f - 0.42f * (t * (1 - u * 0.7f) + u * 0.35f)), 6, 2, cloth);
    }

    static void Ram(Solid s, Outfit k, Stuff wood, Stuff iron, Pose p)
    {
        // Beam, head and trails all hang on x0, so they move as one: a Draw of 1 pulls them back
        // by 0.5, which puts the centre of the head at 0.62 instead of 1.12.
        float x0 = -0.5f * p.Draw, roof = 0.5f;
        foreach (float x in new[] { -0.7f, 0.5f })
            foreach (float y in new[] { -0.34f, 0.34f })
                s.Bar(new(x, y, 0.33f), new(x, y * 0.2f, 1.22f), 0.05f, wood, 6);
        s.Bar(new(x0 - 0.9f, 0, 0.62f), new(x0 + 1.05f, 0, 0.62f), 0.15f, Stuffs.Timber(WoodLight * 1.15f), 10);
        s.Ball(new(x0 + 1.12f, 0, 0.62f), new(0.25f, 0.21f, 0.21f), iron, 10);
        if (p.Streak > 0)
            foreach (float y in new[] { -0.2f, 0.2f })
                s.Bar(new(x0 + 0.9f, y, 0.66f), new(x0 + 0.9f - p.Streak, y, 0.66f), 0.04f, Air, 4);
        foreach (int y in new[] { -1, 1 })
            s.Board(new(-0.85f, y * roof, 0.9f), new(0.55f, y * roof, 0.9f), new(0.55f, 0, 1.3f), new(-0.85f, 0, 1.3f), Stuffs.Planks(Mix(k.Cloth, Earth, 0.3f)));
    }

    static void GreatBow(Solid s, Stuff wood, Stuff dark, Stuff iron, Pose p)
    {
        float pull = -0.05f - 0.5f * p.Draw, bend = 0.25f + 0.2f * p.Draw;
        s.Bar(new(-0.1f, 0, 0.33f), new(-0.1f, 0, 0.85f), 0.11f, dark, 8);
        s.Bar(new(-0.9f, 0, 0.78f), new(0.75f, 0, 1.0f), 0.09f, wood, 6);
        // Abs keeps the base of Pow from going negative, which would give NaN. At both ends the
        // term is 1, so the tips lie at x = 0.62 - bend, just where the strings below begin;
        // change both together. At Draw 1 the tips are at 0.17 and the string is pulled to -0.55.
        s.Bar(t => new(0.62f - bend * MathF.Pow(MathF.Abs(2 * t - 1), 1.7f), 1.05f * (2 * t - 1), 0.98f), 0.055f, 0.055f, 18, iron, 6);
        foreach (float y in new[] { -1.05f, 1.05f })
            s.Bar(new(0.62f - bend, y, 0.98f), new(pull, 0, 0.92f), 0.015f, ParchmentLight, 4);
        if (p.Streak > 0)
            s.Bar(new(0.7f, 0, 1.1f), new(0.9f + 1.6f * p.Streak, 0, 1.3f), 0.055f, Air, 5);
        // Below 0.1 no bolt lies on the string. The trail is drawn before this return, so it still
        // shows when the bow is slack.
        if (p.Draw < 0.1f)
            return;
        s.Bar(new(pull, 0, 0.95f), new(pull + 1.6f, 0, 1.15f), 0.035f, wood, 6);
        s.Ball(new(pull + 1.67f, 0, 1.16f), new(0.14f, 0.06f, 0.06f), Stuffs.Metal(Snow), 7);
    }

    /// <summary>The arm lies back when p.Draw is 1 and has thrown when it is 0.</summary>
    static void Thrower(Solid s, Stuff wood, Stuff dark, Stuff iron, float size, Pose p)
    {
        float top = 0.33f + 0.85f * size;
        foreach (float y in new[] { -0.36f, 0.36f })
            foreach (float x in new[] { -0.35f, 0.65f })
                s.Bar(new(x, y, 0.33f), new(0.15f, y, top), 0.065f, dark, 6);
        s.Bar(new(0.15f, -0.46f, top), new(0.15f, 0.46f, top), 0.065f, iron, 8);
        // Size also picks the shot: the thrower of 1.3 gets a glowing ball, the one of 1 plain
        // rock.
        var stone = size > 1.2f ? Stuffs.Light(Hex(0xF0A040)) : Stuffs.Rock(Mix(Earth, Snow, 0.4f));
        // Inside, the origin is the axle, so arm, counterweight and loaded stone turn together.
        // The angle runs from -0.02 at Draw 1 to 0.33 at Draw 0. The stone in flight is drawn
        // outside, so the arm's swing doesn't carry it along.
        s.Within(Swing(0.33f - 0.35f * p.Draw) * Move(0.15f, 0, top), () =>
        {
            s.Bar(new(0.5f, 0, -0.3f), new(-0.95f, 0, 0.52f * size), 0.06f, wood, 7);
            s.Box(0.34f, -0.2f, -0.66f, 0.72f, 0.2f, -0.28f, Stuffs.Stone);
            if (p.Draw > 0.45f)
                s.Ball(new(-0.98f, 0, 0.52f * size + 0.13f), new(0.17f), stone, 9);
        });
        if (p.Streak > 0)
            s.Ball(new(0.9f + 1.1f * p.Streak, 0, top + 1.0f * size), new(0.17f), stone, 9);
    }

    static void Tower(Solid s, Outfit k, Stuff dark, Pose p)
    {
        var hide = Stuffs.Planks(Mix(WoodLight, k.Cloth, 0.35f));
        s.Box(-0.6f, -0.4f, 0.35f, 0.6f, 0.4f, 1.35f, hide);
        s.Frame(new(-0.6f, -0.4f, 0.6f, 0.4f), 0.35f, 1, dark, 0.6f, 0.045f);
        s.Box(-0.68f, -0.48f, 1.35f, 0.68f, 0.48f, 1.43f, dark);
        // Four merlons of 0.21 at steps of 0.37 run from -0.66 to 0.66 on both long sides; the
        // next loop sets four across the front.
        for (int i = 0; i < 4; i++)
            foreach (int y in new[] { -1, 1 })
                s.Box(-0.66f + i * 0.37f, y * 0.45f - 0.03f, 1.43f, -0.45f + i * 0.37f, y * 0.45f + 0.03f, 1.62f, k.Gilt);
        for (int i = 0; i < 4; i++)
            s.Box(0.62f, -0.48f + i * 0.27f, 1.43f, 0.68f, -0.33f + i * 0.27f, 1.62f, k.Gilt);
        // The dark opening lies 0.01 in front of the wall at 0.6, so that the wall doesn't hide
        // it.
        s.Board(new(0.61f, -0.27f, 0.6f), new(0.61f, 0.27f, 0.6f), new(0.61f, 0.27f, 1.25f), new(0.61f, -0.27f, 1.25f), Ink);
        // The flap's origin is its lower edge, which makes that edge the hinge. At Draw 1 the
        // angle is 0 and the flap stands upright before the opening; at Draw 0 it has turned by
        // -0.3.
        s.Within(Swing(-0.3f * (1 - p.Draw)) * Move(0.63f, 0, 0.6f), () => s.Box(0, -0.28f, 0, 0.06f, 0.28f, 0.72f, Stuffs.Planks(WoodLight * 1.2f)));
        if (p.Streak > 0)
            foreach (float y in new[] { -0.14f, 0.14f })
                s.Bar(new(0.8f, y, 0.95f), new(0.9f + 1.4f * p.Streak, y, 0.9f), 0.045f, Air, 4);
        foreach (float y in new[] { -0.42f, 0.42f })
            s.Board(new(-0.3f, y * 1.02f, 0.55f), new(0.3f, y * 1.02f, 0.55f), new(0.3f, y * 1.02f, 1.2f), new(-0.3f, y * 1.02f, 1.2f), Stuffs.Cloth(k.Cloth, BrassLight), true);
        Pennant(s, -0.4f, 0.2f, 1.4f, 0.8f, k.Cloth, p.Wave);
    }
}
