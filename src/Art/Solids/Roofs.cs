/*
 * Builds tiled roofs out of curved sheets, with bars along eaves and ridges. Skirt makes four
 * sloping sides between two rectangles; HipRoof closes it almost to a line, while GrandRoof sets a
 * GableRoof on top of it. RidgeBar finishes the top and turns to Finial when the ridge is too
 * short. Pagoda stacks storeys, passing the height z upward, with a Skirt between them and a
 * HipRoof at the end. RoundRoof stands apart and shapes its own cone.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

/// <summary>Swept tile roofs, ridges and the storeys of a pagoda.</summary>
public static class Roofs
{
    /// <summary>
    /// Weight for upswept ends, with s from 0 to 1: 1 at both ends, 0 in the middle, and just 0.06
    /// at s = 0.25, so the curve stays near the corners.
    /// </summary>
    static float Corner(float s) => MathF.Pow(MathF.Abs(2 * s - 1), 4);

    /// <summary>Four sweeping roof sides between an eave rectangle and an inner one above it.</summary>
    public static void Skirt(this Solid s, Plot eave, float z0, Plot inner, float z1, Look look, float lift = 0.38f, float sweep = 0.5f, bool horns = true, Stuff? tiles = null)
    {
        tiles ??= look.Tiles;
        // Both rectangles list their corners in the same round order, so side k joins corners k
        // and k + 1 of each. Heights stay 0 until Point sets them.
        Vector3[] low = [new(eave.X0, eave.Y0, 0), new(eave.X1, eave.Y0, 0), new(eave.X1, eave.Y1, 0), new(eave.X0, eave.Y1, 0)];
        Vector3[] high = [new(inner.X0, inner.Y0, 0), new(inner.X1, inner.Y0, 0), new(inner.X1, inner.Y1, 0), new(inner.X0, inner.Y1, 0)];
        for (int k = 0; k < 4; k++)
        {
            int a = k, b = (k + 1) % 4;
            bool alongX = k % 2 == 0;
            Vector3 Point(float u, float t)
            {
                var p = Vector3.Lerp(Vector3.Lerp(low[a], low[b], u), Vector3.Lerp(high[a], high[b], u), t);
                // sweep mixes a straight slope with a hollow one: at 0.5, halfway up gives 0.25 +
                // 0.125 = 0.375 of the height. The ends remain 0 and 1 for any sweep.
                float rise = t * (1 - sweep) + t * t * sweep, corner = Corner(u) * (1 - t) * (1 - t);
                var centre = new Vector3(eave.Cx, eave.Cy, 0);
                // p and centre both have Z = 0 here, so this pushes the corner outward without
                // raising it.
                p += (p - centre) * (0.03f * corner);
                p.Z = z0 + (z1 - z0) * rise + lift * corner;
                return p;
            }
            float slope = new Vector2(alongX ? high[a].Y - low[a].Y : high[a].X - low[a].X, z1 - z0).Length();
            s.Sheet(Point, 14, 7, tiles, (u, t) => { var p = Point(u, t); return new(alongX ? p.X : p.Y, t * slope); });
            s.Sheet((u, t) => Point(u, 0) - new Vector3(0, 0, t * 0.16f), 14, 1, Stuffs.Timber(look.Trim * 0.8f));
            s.Bar(u => Point(u, 0) + new Vector3(0, 0, 0.02f), 0.07f, 0.07f, 14, look.Ridge, 5);
            if (!horns)
                continue;
            // Each side covers its own first corner, u = 0, so the four sides give each corner one
            // ridge.
            s.Bar(t => Point(0, t) + new Vector3(0, 0, 0.07f), 0.11f, 0.09f, 7, look.Ridge, 6);
            var tip = Point(0, 0);
            var outward = Vector3.Normalize(tip - new Vector3(eave.Cx, eave.Cy, tip.Z));
            s.Bar(t => tip + outward * (0.16f * t) + new Vector3(0, 0, 0.05f + 0.16f * t * t), 0.10f, 0.04f, 3, look.Ridge, 5);
        }
    }

    public static void HipRoof(this Solid s, Plot eave, float z, float height, Look look, float lift = 0.38f, Stuff? tiles = null)
    {
        // Stopping at 98% of half the shorter side keeps a thin ridge rectangle: eaves of 6 by 4
        // leave 2.08 by 0.08. A square of 4 leaves 0.08 by 0.08, short enough for RidgeBar to set
        // a finial.
        float in_ = MathF.Min(eave.Width, eave.Depth) / 2 * 0.98f;
        var ridge = eave.In(in_);
        s.Skirt(eave, z, ridge, z + height, look, lift, 0.5f, true, tiles);
        s.RidgeBar(ridge, z + height, look);
    }

    /// <summary>The noble roof: a hip skirt below, a gable above.</summary>
    public static void GrandRoof(this Solid s, Plot eave, float z, float height, Look look, float lift = 0.42f)
    {
        bool alongX = eave.Width >= eave.Depth;
        float d = MathF.Min(eave.Width, eave.Depth) * 0.24f;
        var inner = eave.In(d);
        s.Skirt(eave, z, inner, z + height * 0.42f, look, lift, 0.35f);
        // The gable starts at 0.38 of the height, below the skirt's top at 0.42, so no gap opens;
        // 0.38 + 0.62 reaches the full height.
        s.GableRoof(inner, z + height * 0.38f, height * 0.62f, look, alongX, 0.12f, 0.12f);
    }

    public static void GableRoof(this Solid s, Plot p, float z, float height, Look look, bool alongX = true, float over = 0.35f, float droop = 0.1f, Stuff? tiles = null)
    {
        tiles ??= look.Tiles;
        float half = (alongX ? p.Depth : p.Width) / 2, a0 = (alongX ? p.X0 : p.Y0) - over, a1 = (alongX ? p.X1 : p.Y1) + over;
        float mid = alongX ? p.Cy : p.Cx;
        // Maps along, across and up to the real axes, so the rest of the method needs no case for
        // the ridge's direction.
        Vector3 At(float along, float off, float up) => alongX ? new(along, mid + off, up) : new(mid + off, along, up);
        foreach (int side in new[] { -1, 1 })
        {
            Vector3 Point(float u, float t)
            {
                float end = Corner(u) * 0.22f, rise = t * 0.72f + t * t * 0.28f;
                return At(a0 + (a1 - a0) * u, side * half * (1 - t) * 1.06f, z - droop * (1 - t) + height * rise + end);
            }
            float slope = new Vector2(half, height).Length();
            s.Sheet(Point, 10, 6, tiles, (u, t) => new(a0 + (a1 - a0) * u, t * slope));
            s.Bar(u => Point(u, 0), 0.07f, 0.07f, 10, look.Ridge, 5);
            foreach (int end in new[] { 0, 1 })
                s.Bar(t => Point(end, t) + new Vector3(0, 0, 0.03f), 0.09f, 0.09f, 6, look.Ridge, 5);
        }
        // Sets the gable walls a tenth of the overhang outside the plot, leaving the roof to jut
        // out over them by the other nine tenths.
        foreach (float along in new[] { a0 + over * 0.9f, a1 - over * 0.9f })
            s.Gable(At(along, -half, z), At(along, half, z), At(along, 0, z + height), Stuffs.Planks(Mix(look.Plaster, look.Timber, look.Rich ? 0.75f : 0.35f)));
        s.RidgeBar(alongX ? new(a0, mid, a1, mid) : new(mid, a0, mid, a1), z + height, look, 0.22f);
    }

    public static void RidgeBar(this Solid s, Plot r, float z, Look look, float rise = 0.1f)
    {
        Vector3 a = new(r.X0, r.Y0, z), b = new(r.X1, r.Y1, z);
        // A ridge this short has no room for two horns, and with equal ends inward would be NaN.
        if ((b - a).Length() < 0.4f)
        {
            s.Finial((a.X + b.X) / 2, (a.Y + b.Y) / 2, z, look);
            return;
        }
        Vector3 Line(float t) => Vector3.Lerp(a, b, t) + new Vector3(0, 0, 0.06f + rise * Corner(t));
        s.Bar(Line, 0.14f, 0.14f, 10, look.Ridge, 6);
        foreach (int end in new[] { 0, 1 })
        {
            var tip = Line(end);
            var inward = Vector3.Normalize(end == 0 ? b - a : a - b);
            s.Bar(t => tip + inward * (0.2f * t * t - 0.05f) + new Vector3(0, 0, 0.32f * t), 0.15f, 0.07f, 4, look.Ridge, 6);
        }
    }

    public static void Finial(this Solid s, float x, float y, float z, Look look, float size = 1)
    {
        var stuff = look.Grade == 1 ? look.Ridge : Stuffs.Metal(Mix(Brass, BrassLight, 0.5f));
        // A straight foot up to t = 0.2, a bulb of up to 0.26 and a spike that ends in a point. It
        // starts 0.06 below z, so it sinks into the roof.
        s.Lathe(x, y, t => size * (t < 0.2f ? 0.2f : t < 0.65f ? 0.21f * MathF.Sin((t - 0.2f) / 0.45f * MathF.PI) + 0.05f : 0.05f * (1 - t) / 0.35f), t => z - 0.06f + 0.85f * size * t, 8, 14, stuff);
    }

    public static void RoundRoof(this Solid s, float x, float y, float r, float z, float height, Look look, Stuff? tiles = null, float top = 0.04f)
    {
        Func<float, float> radius = t => r * (1 - t) + top * t, rise = t => z + height * (t * 0.5f + t * t * 0.5f);
        // The texture width is rounded to whole tiles of 0.34, so the pattern meets itself where u
        // wraps: r = 1 gives 18 tiles, not 18.5.
        s.Sheet((u, t) => new(x + radius(t) * MathF.Cos(u * MathF.Tau), y + radius(t) * MathF.Sin(u * MathF.Tau), rise(t)), 32, 8, tiles ?? look.Tiles,
            (u, t) => new(u * MathF.Round(r * MathF.Tau / 0.34f) * 0.34f, t * r));
        s.Bar(u => new(x + r * MathF.Cos(u * MathF.Tau), y + r * MathF.Sin(u * MathF.Tau), z), 0.08f, 0.08f, 32, look.Ridge, 5);
    }

    /// <summary>Storeys that shrink as they rise; returns the height of the top.</summary>
    public static float Pagoda(this Solid s, Plot p, float z, int tiers, Look look, float storey = 1.3f, float shrink = 0.34f)
    {
        for (int i = 0; i < tiers; i++)
        {
            // The plot must be wider and deeper than twice shrink * (tiers - 1), or the upper
            // bodies turn inside out.
            var body = p.In(shrink * i);
            bool last = i == tiers - 1;
            s.House(body, z, storey, look, 0.9f);
            s.Windows(body, Wall.Front, z + storey * 0.34f, storey * 0.42f, Math.Max(1, (int)(body.Width / 0.95f)), look, 0.5f);
            s.Windows(body, Wall.Side, z + storey * 0.34f, storey * 0.42f, Math.Max(1, (int)(body.Depth / 0.95f)), look, 0.5f);
            z += storey;
            if (last)
            {
                s.HipRoof(body.In(-0.45f), z - 0.05f, 1.3f, look);
                z += 1.25f;
            }
            else
            {
                // The skirt's inner edge is the outline of the next storey, since that one is
                // inset by one more shrink.
                s.Skirt(body.In(-0.45f), z - 0.05f, body.In(shrink), z + 0.4f, look, 0.3f);
                // The skirt ends 0.4 up but the next storey starts at 0.32, hiding its foot. Three
                // tiers of 1.3 from 0 return 3.9 + 0.64 + 1.25 = 5.79.
                z += 0.32f;
            }
        }
        return z;
    }
}
