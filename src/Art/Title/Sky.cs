/*
 * Computes the colour of the far background for a single point, without a stored picture. At works
 * from back to front: Air gives the gradient, Lights adds sun and stars, Clouds covers them, and
 * Range lays one mountain chain after another over the result. Haze is the tint of distance, used
 * for the chains here and for solids and water in Evening.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Title;

/// <summary>All that is too far to be built: the evening sky, its clouds and the mountains. Asked by place on the picture.</summary>
static class Sky
{
    static readonly Vector2 Sun = new(176, 312);
    static readonly Vector3 Fire = Hex(0xFFB85C), Rose = Hex(0xE8775E), Mauve = Hex(0x7C5580), Blue = Hex(0x2C3F6E), Night = Hex(0x141C3A);

    /// <summary>From the farthest to the nearest: how high, how broad its peaks are, and how much of it the haze leaves.</summary>
    static readonly (float Height, float Breadth, float Body)[] Ranges = [(290, 84, 0.26f), (225, 66, 0.45f), (140, 58, 0.62f)];

    public static Vector3 At(Vector2 at)
    {
        var colour = Clouds(at, Air(at) + Lights(at));
        for (var i = 0; i < Ranges.Length; i++)
            colour = Range(i, at, colour);
        return colour;
    }

    /// <summary>What distance turns everything into.</summary>
    public static Vector3 Haze(float x) => Mix(Mix(Mauve, Blue, 0.3f), Mix(Rose, Fire, 0.6f), Bell(x - Sun.X, 520));

    /// <summary>
    /// 1 at the middle, 0.37 one breadth away and 0.02 at two.
    /// </summary>
    static float Bell(float off, float breadth) => MathF.Exp(-off * off / (breadth * breadth));

    /// <summary>
    /// A soft passage from 0 to 1. The first bound may be the greater, which turns it round:
    /// Step(31, 28, off) is 1 within 28, 0.5 at 29.5 and 0 from 31 on.
    /// </summary>
    static float Step(float from, float to, float at)
    {
        var t = Math.Clamp((at - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    static float Rough(float x, float y, int seed, int layers = 5)
    {
        float sum = 0, share = 0.5f;
        for (var i = 0; i < layers; i++, share /= 2)
        {
            sum += share * Chance.Cloud(x + 100, y + 100, seed + i);
            (x, y) = (x * 1.9f + y * 0.6f, y * 1.9f - x * 0.6f);
        }
        // The last share is added whole so that the weights sum to 1: after five layers, 31/32 and
        // 1/32.
        return sum + share;
    }

    static Vector3 Air(Vector2 at)
    {
        // 0 at the horizon and 1 at the upper edge above the sun; up to 0.2 more to its sides
        // brings the night colours lower.
        var up = (Eye.Horizon - at.Y) / Eye.Horizon + 0.2f * (1 - Bell(at.X - Sun.X, 760));
        return Mix(Mix(Mix(Mix(Fire, Rose, Step(0.12f, 0.42f, up)), Mauve, Step(0.3f, 0.68f, up)), Blue, Step(0.52f, 0.92f, up)), Night, Step(0.8f, 1.3f, up));
    }

    static Vector3 Lights(Vector2 at)
    {
        var off = Vector2.Distance(at, Sun);
        var sun = new Vector3(1.3f, 0.9f, 0.5f) * Step(31, 28, off) + Rose * (0.5f * MathF.Exp(-off / 70));
        var (column, row) = ((int)(at.X / 22), (int)(at.Y / 22));
        // One star for each square of 22 units, kept off the square's edges so that its small disc
        // isn't cut there.
        var star = new Vector2(column + 0.1f + 0.8f * Chance.At(column, row, 1), row + 0.1f + 0.8f * Chance.At(column, row, 2)) * 22;
        return sun + Snow * (Bell(Vector2.Distance(at, star), 0.7f) * MathF.Pow(Chance.At(column, row, 3), 5) * Step(190, 20, at.Y));
    }

    /// <summary>A ceiling that runs to the horizon; the side of a cloud that is turned to the sun burns.</summary>
    static Vector3 Clouds(Vector2 at, Vector3 behind)
    {
        static float Thickness(Vector2 at)
        {
            // The ceiling's distance: at x 640 it is 0.93 at the upper edge and 6 at the horizon,
            // so clouds shrink downwards.
            var far = 420 / (MathF.Max(0, Eye.Horizon - at.Y) + 70 - 0.035f * (at.X - 640));
            return Rough((at.X - 500) * far / 330, far * 3.6f, 31, 6);
        }
        var thick = Thickness(at);
        // Where the cloud is thinner a few units to the left and below, this spot is open to the
        // sun and is lit.
        var lit = Step(-0.035f, 0.075f, thick - Thickness(at + new Vector2(-5, 7)));
        var near = Bell(Vector2.Distance(at * new Vector2(0.5f, 1), Sun * new Vector2(0.5f, 1)), 270);
        var shade = Mix(Mix(Blue, Mauve, 0.3f), Mix(Mauve, Rose, 0.35f), near);
        var light = Mix(Mix(Mauve, Rose, 0.55f), Fire * 1.15f, near);
        // The name of the game stands in clear air.
        var calm = 0.13f * Bell(at.X - 340, 380) * Bell(at.Y - 140, 95);
        return Mix(behind, Mix(shade, light, lit), 0.9f * Step(0.46f, 0.6f, thick - calm) * Step(0, 50, Eye.Horizon - at.Y));
    }

    static Vector3 Range(int number, Vector2 at, Vector3 behind)
    {
        var (height, breadth, body) = Ranges[number];
        var peaks = MathF.Pow(Chance.Cloud(at.X / breadth * 1.5f + 40, 0, 70 + number), 1.3f) * 0.72f + 0.36f * Rough(at.X / 34, 0, 80 + number);
        var top = height * peaks * (1 - 0.7f * Bell(at.X - Sun.X - 70, 230));
        var up = Eye.Horizon - at.Y;
        if (up > top + 1)
            return behind;
        float Crags(float x) => Rough(x / 26 + up / 90, up / 60, 90 + number);
        var lit = Step(0, 0.07f, Crags(at.X + 3) - Crags(at.X));
        var rock = Mix(Mix(Night, Blue, 0.6f), Rose, 0.26f * lit * up / height);
        var mist = Step(-0.1f, 0.85f, up / top + 0.5f * (Rough(at.X / 130, up / 16, 60) - 0.5f));
        // For the nearest chain, rock covers 0.235 where mist is 0 and 0.70 where it is 1. The
        // outline fades within 0.6 units of top, so the early return above cuts nothing off.
        return Mix(behind, Mix(Mix(Haze(at.X), Mix(Air(at), Mauve, 0.5f), up / 130), rock, body * (0.25f + 0.75f * mist) + 0.08f), Step(top + 0.6f, top - 0.6f, up));
    }
}
