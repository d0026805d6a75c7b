/*
 * Draws the small flat shapes from which effects are put together, as extensions of Brush. Placed
 * and Faded wrap a drawing action in a canvas state and restore it afterwards; Sword and Arrow
 * draw through Placed, Puffs through Faded. Spark and Ray get their points from Toward, which
 * fixes what an angle means. Several methods return without drawing when size or opacity is too
 * small, so an animation may let its values run down to zero.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Figures;

/// <summary>Flat parts that many effects share. Angles are in turns, clockwise from straight up.</summary>
public static class Strokes
{
    /// <summary>Height of a circle that lies on the ground, for a width of 1.</summary>
    public const float Flat = 0.735f;

    /// <summary>
    /// The minus sign is there because y grows downward on the canvas: turn 0 gives (0, -length),
    /// turn 0.25 gives (length, 0).
    /// </summary>
    public static Vector2 Toward(float turn, float length) => new(MathF.Sin(turn * MathF.Tau) * length, -MathF.Cos(turn * MathF.Tau) * length);

    /// <summary>
    /// Lets draw work around its own origin. The canvas applies the calls in reverse to each point:
    /// scale first, then turn, then move, so the turn is about (x, y).
    /// </summary>
    public static void Placed(this Brush b, float x, float y, float scale, Action draw, float turn = 0)
    {
        if (scale <= 0.01f)
            return;
        b.Canvas.Save();
        b.Canvas.Translate(x, y);
        b.Canvas.RotateDegrees(turn * 360);
        b.Canvas.Scale(scale);
        draw();
        b.Canvas.Restore();
    }

    /// <summary>
    /// The action paints into a layer that is blended once as a whole, so overlapping shapes inside
    /// it don't show through each other. Only the paint's alpha counts, not its white.
    /// </summary>
    public static void Faded(this Brush b, float alpha, Action draw)
    {
        if (alpha <= 0.01f)
            return;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(Math.Clamp(alpha, 0, 1) * 255)) };
        b.Canvas.SaveLayer(paint);
        draw();
        b.Canvas.Restore();
    }

    /// <summary>
    /// Falls from full strength at the centre to 40% at 0.4 of the radius and to nothing at the
    /// rim. The last stop keeps the colour c at strength 0, so that the edge fades without a change
    /// of hue.
    /// </summary>
    public static void Glow(this Brush b, float x, float y, float radius, Vector3 c, float strength)
    {
        if (radius < 1 || strength <= 0)
            return;
        using var shader = SKShader.CreateRadialGradient(new(x, y), radius, [c.Sk(strength), (c * 0.8f).Sk(strength * 0.4f), c.Sk(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        b.Canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Round puffs that melt into one cloud: first all in shade, then all in light.</summary>
    public static void Puffs(this Brush b, IEnumerable<Vector3> puffs, Vector3 c, float alpha = 0.9f)
    {
        // X and Y are the centre and Z the radius of a puff. The array is needed because three
        // layers go through the puffs, while the given sequence should run only once.
        var all = puffs.Where(p => p.Z > 0.7f).ToArray();
        void Layer(float dx, float dy, float size, Vector3 tone)
        {
            foreach (var p in all)
                b.Fill(Brush.Oval(p.X + dx * p.Z, p.Y + dy * p.Z, p.Z * size, p.Z * size * 0.88f), tone);
        }
        // Each layer covers all puffs before the next begins, so no puff's shade falls on a
        // neighbour's light. A puff of radius 10 gets a body of 8.8 shifted by (-0.7, -1) and a
        // highlight of 4.6 shifted by (-2.6, -3.2).
        b.Faded(alpha, () =>
        {
            Layer(0, 0, 1, Mix(c, Ink, 0.24f));
            Layer(-0.07f, -0.1f, 0.88f, c);
            Layer(-0.26f, -0.32f, 0.46f, Mix(c, Snow, 0.42f));
        });
    }

    /// <summary>A spark with four points.</summary>
    public static void Spark(this Brush b, float x, float y, float r, Vector3 c, float alpha = 1, float turn = 0)
    {
        if (r < 0.5f || alpha <= 0)
            return;
        // Eight corners, as x and y, an eighth of a turn apart: even ones at r, odd ones at 0.22
        // r. With turn 0 the points look up, right, down and left.
        var p = new float[16];
        for (int i = 0; i < 8; i++)
        {
            var d = Toward(turn + i / 8f, i % 2 == 0 ? r : r * 0.22f);
            (p[i * 2], p[i * 2 + 1]) = (x + d.X, y + d.Y);
        }
        b.Fill(Brush.Polygon(p), c, alpha);
    }

    /// <summary>
    /// Runs outward from the canvas origin, as it takes no position of its own; wrap it in Placed
    /// to move it. A flat below 1 squeezes only y, which lays a fan of rays on the ground.
    /// </summary>
    public static void Ray(this Brush b, float turn, float from, float to, float width, Vector3 c, float alpha = 1, float flat = 1)
    {
        if (to - from < 1 || alpha <= 0)
            return;
        Vector2 a = Toward(turn, from), z = Toward(turn, to), m = (a + z) / 2;
        b.Fill(Brush.Stroke(0.2f, width, 0.2f, a.X, a.Y * flat, m.X, m.Y * flat, z.X, z.Y * flat), c, alpha);
    }

    /// <summary>
    /// The default flat makes the ring lie on the ground; 1 gives a full circle.
    /// </summary>
    public static void Ring(this Brush b, float x, float y, float rx, float width, Vector3 c, float alpha = 1, float flat = Flat)
    {
        if (rx < 1 || width < 0.2f || alpha <= 0)
            return;
        using var ring = Brush.Oval(x, y, rx, rx * flat);
        b.Outline(ring, width, c, alpha);
    }

    /// <summary>A straight sword, point up, its guard at the origin; the light stays at the upper left however it turns.</summary>
    public static void Sword(this Brush b, float x, float y, float length, float turn, Vector3? grip = null)
    {
        // The sign of side tells which edge of the turned blade faces the upper left. It is 1 at
        // turn 0, so the left half is light, and -1 at turn 0.5, where the halves swap tones.
        float w = length * 0.085f, side = MathF.Cos(turn * MathF.Tau) + MathF.Sin(turn * MathF.Tau);
        var steel = Mix(Hex(0x9AA0A6), IndigoLight, 0.2f);
        b.Placed(x, y, 1, () =>
        {
            using var blade = Brush.Polygon(-w, 0, -w, -length * 0.86f, 0, -length, w, -length * 0.86f, w, 0);
            using var half = Brush.Polygon(0, 0, 0, -length, w, -length * 0.86f, w, 0);
            // The whole blade is filled in one tone and the right half is painted over it, so no
            // gap can open along the middle.
            b.Fill(blade, side > 0 ? Mix(steel, Snow, 0.75f) : Mix(steel, Ink, 0.25f));
            b.Fill(half, side > 0 ? Mix(steel, Ink, 0.25f) : Mix(steel, Snow, 0.75f));
            b.Outline(blade, length * 0.035f);
            using var hilt = Brush.Polygon(-w * 0.6f, 0, w * 0.6f, 0, w * 0.6f, length * 0.26f, -w * 0.6f, length * 0.26f);
            b.Fill(hilt, grip ?? VermilionDark);
            b.Outline(hilt, length * 0.03f);
            using var guard = Brush.Shape(-w * 2.6f, -w * 0.6f, 0, w * 0.2f, w * 2.6f, -w * 0.6f, w * 2.4f, w * 0.7f, 0, w * 1.2f, -w * 2.4f, w * 0.7f);
            b.Fill(guard, Mix(Brass, BrassLight, 0.4f));
            b.Outline(guard, length * 0.03f);
            using var knob = Brush.Oval(0, length * 0.29f, w * 0.95f, w * 0.95f);
            b.Fill(knob, BrassLight);
            b.Outline(knob, length * 0.03f);
        }, turn);
    }

    /// <summary>An arrow whose tip lies at (x, y).</summary>
    public static void Arrow(this Brush b, float x, float y, float length, float turn, float trail = 0) => b.Placed(x, y, 1, () =>
    {
        // Drawn first so that the shaft covers its near end. Widths and head are fixed and length
        // stretches only the shaft; scale the canvas to enlarge the whole arrow.
        if (trail > 0)
            b.Fill(Brush.Stroke(0.3f, 2.2f, 2.6f, 0, length + trail, 0, length + trail / 2, 0, length * 0.6f), Snow, 0.55f);
        b.Fill(Brush.Polygon(-1.2f, 2, 1.2f, 2, 1.2f, length, -1.2f, length), Mix(Wood, Ink, 0.35f));
        b.Fill(Brush.Polygon(0, -1.5f, 2.4f, 5, -2.4f, 5), Snow);
        b.Fill(Brush.Polygon(-2.6f, length + 1, 0, length - 6, 2.6f, length + 1), VermilionLight);
    }, turn);
}
