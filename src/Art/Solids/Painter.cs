/*
 * Rasterises triangles into a depth buffer and shades it into a bitmap. Paint runs the stages in a
 * fixed order: Cover finds the nearest face for each fine spot, CastShadows does the same from
 * Caster's side, PlanLooks prepares sampling offsets, LightRow fills normal, colour and glow,
 * FinishRow averages fine spots into pixels, and AddGlow spreads light. The stages hand data on
 * through instance fields that Paint overwrites, so one Painter must not paint two pictures at
 * once. In both depth buffers a larger number means nearer.
 */
using System.Runtime.InteropServices;

namespace Marrowgate.Art.Solids;

/// <summary>Turns solids into a painted picture: one sun, soft shadows, dark corners, lit edges, ink outline.</summary>
public sealed class Painter
{
    /// <summary>
    /// Points from the scene toward the sun, for Light's dot products. Shadows follow Caster
    /// instead, so the two may differ.
    /// </summary>
    public static readonly Vector3 Sun = Vector3.Normalize(new(-0.46f, -0.27f, 0.85f));
    static readonly Vector3 SunColour = new(0.74f, 0.66f, 0.50f), SkyColour = new(0.45f, 0.48f, 0.58f), EarthColour = new(0.51f, 0.47f, 0.48f);

    public int Fineness = 4;
    public float InkWidth = 0.75f, InkStrength = 0.8f, ShadowStrength = 0.36f;
    public bool Ground = true;
    /// <summary>Where shadows come from; steeper than the sun for figures, so that they stay short.</summary>
    public Vector3 Caster = Sun;
    /// <summary>Size of the smallest thing that matters: 1 for houses, about 0.3 for figures.</summary>
    public float Grain = 1;

    const int SunLooks = 5, CornerLooks = 7;

    Face[] faces = [];
    Lens lens, sunLens;
    int w, h, sunSize;
    int[] seen = [];
    float[] depth = [], sunDepth = [];
    Vector3[] normal = [], colour = [];
    float[] glow = [];

    // Where each of a pixel's fine spots looks around. That is the same for all pixels, and costs more than the looking.
    Vector2[][] sunLooks = [];
    (int X, int Y, float Level)[][] cornerLooks = [];
    (int X, int Y)[] outlineLooks = [];
    /// <summary>A surface that faces this way mirrors the sun into the lens.</summary>
    Vector3 glinting;

    public SKBitmap Paint(Solid solid, Lens view, int width, int height)
    {
        faces = solid.Faces.ToArray();
        (lens, w, h) = (view.Finer(Fineness), width * Fineness, height * Fineness);
        // Cover writes an index just where a face lands, so -1 must already stand elsewhere; later
        // stages test for a negative value.
        seen = Filled(w * h, -1);
        depth = Cover(faces, lens, w, h, seen);
        // This comes before PlanLooks, whose SunLook reads the scale of the sunLens made here.
        CastShadows();
        PlanLooks();
        (normal, colour, glow) = (new Vector3[w * h], new Vector3[w * h], new float[w * h]);
        // A row writes its own entries alone. The whole pass must end before FinishRow starts,
        // because Corner, Outline and Edge read depth and normal from neighbouring rows, ground
        // included.
        Rows(h, LightRow);
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = new uint[width * height];
        var shine = new float[width * height * 4];
        Rows(height, y => FinishRow(y, width, pixels, shine));
        MemoryMarshal.AsBytes(pixels.AsSpan()).CopyTo(picture.GetPixelSpan());
        AddGlow(picture, shine);
        return picture;
    }

    static void Rows(int count, Action<int> row) => Parallel.For(0, count, row);

    static T[] Filled<T>(int count, T value)
    {
        var all = GC.AllocateUninitializedArray<T>(count);
        Array.Fill(all, value);
        return all;
    }

    /// <summary>How near the nearest face is at each spot; which one that is goes into face, if anybody asks.</summary>
    static float[] Cover(Face[] faces, Lens eye, int width, int height, int[]? face = null)
    {
        var near = Filled(width * height, float.MinValue);
        var seenFaces = new (Vector3 A, Vector3 B, Vector3 C)[faces.Length];
        Parallel.For(0, faces.Length, i => seenFaces[i] = (eye.See(faces[i].A), eye.See(faces[i].B), eye.See(faces[i].C)));
        const int band = 48;
        // A band of rows belongs to one task, so no two tasks write the same spot and no locks are
        // needed. A height of 100 gives (100 + 47) / 48 = 3 bands, the last holding rows 96 to 99.
        // Faces go in index order, so on equal depth the lower index stays.
        Parallel.For(0, (height + band - 1) / band, b =>
        {
            int top = b * band, end = Math.Min(height, top + band);
            for (int i = 0; i < seenFaces.Length; i++)
            {
                ref var f = ref seenFaces[i];
                float lowY = MathF.Min(f.A.Y, MathF.Min(f.B.Y, f.C.Y)), highY = MathF.Max(f.A.Y, MathF.Max(f.B.Y, f.C.Y));
                if (highY < top || lowY >= end)
                    continue;
                CoverFace(i, f.A, f.B, f.C, Math.Max(top, (int)lowY), Math.Min(end - 1, (int)highY + 1), width, face, near);
            }
        });
        return near;
    }

    static void CoverFace(int id, Vector3 a, Vector3 b, Vector3 c, int top, int end, int width, int[]? face, float[] near)
    {
        // Twice the signed area. Its sign also enters u and v through inv, so both windings fill
        // alike; slivers near zero are dropped before the division.
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-6f)
            return;
        int left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), right = Math.Min(width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1);
        float inv = 1 / area, stepU = (c.Y - a.Y) * inv, stepV = -(b.Y - a.Y) * inv;
        for (int y = top; y <= end; y++)
        {
            float py = y + 0.5f - a.Y, px = left + 0.5f - a.X;
            float u = (px * (c.Y - a.Y) - py * (c.X - a.X)) * inv, v = (py * (b.X - a.X) - px * (b.Y - a.Y)) * inv;
            for (int x = left, at = y * width + left; x <= right; x++, at++, u += stepU, v += stepV)
            {
                // The small tolerance lets neighbouring triangles overlap by a hair, so that
                // rounding leaves no cracks between them.
                if (u < -1e-4f || v < -1e-4f || u + v > 1.0001f)
                    continue;
                float d = a.Z + (b.Z - a.Z) * u + (c.Z - a.Z) * v;
                if (d > near[at])
                {
                    near[at] = d;
                    face?[at] = id;
                }
            }
        }
    }

    /// <summary>
    /// Builds a square depth map looking along Caster, from the faces whose Stuff casts. Caster
    /// must have unit length and must not point straight up, or its cross product with UnitZ is
    /// zero and right becomes NaN.
    /// </summary>
    void CastShadows()
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, Caster));
        var up = Vector3.Cross(Caster, right);
        var casting = faces.Where(face => face.Stuff.Casts).ToArray();
        Vector2 low = Vector2.Zero, high = Vector2.Zero;
        for (int i = 0; i < casting.Length; i++)
        {
            var p = new Vector2(Vector3.Dot(casting[i].A, right), Vector3.Dot(casting[i].A, up));
            (low, high) = i == 0 ? (p, p) : (Vector2.Min(low, p), Vector2.Max(high, p));
        }
        // The margin also keeps span at 2 or more when nothing casts, so scale does not divide by
        // zero.
        low -= new Vector2(1);
        high += new Vector2(1);
        float span = MathF.Max(high.X - low.X, high.Y - low.Y);
        sunSize = Math.Clamp((int)(span * lens.Scale * 0.8f), 512, 6000);
        float scale = sunSize / span;
        sunLens = new Lens(right, up, scale, -low.X * scale, high.Y * scale);
        sunDepth = Cover(casting, sunLens, sunSize, sunSize);
    }

    float CornerReach => 0.85f * Grain * lens.Scale;

    void PlanLooks()
    {
        var spots = Enumerable.Range(0, Fineness * Fineness).Select(spot => (X: spot % Fineness, Y: spot / Fineness)).ToList();
        sunLooks = [.. spots.Select(spot => Enumerable.Range(0, SunLooks).Select(i => SunLook(spot.X, spot.Y, i)).ToArray())];
        cornerLooks = [.. spots.Select(spot => Enumerable.Range(0, CornerLooks).Select(i => CornerLook(spot.X, spot.Y, i)).ToArray())];
        // By default r is 3 and d is 3 * 7 / 10 = 2, so diagonal looks lie 2.8 spots away, close
        // to the straight ones.
        int r = Math.Max(1, (int)MathF.Round(InkWidth * Fineness)), d = r * 7 / 10;
        outlineLooks = [(r, 0), (-r, 0), (0, r), (0, -r), (d, d), (-d, d), (d, -d), (-d, -d)];
        glinting = Vector3.Normalize(Sun + lens.Toward);
    }

    /// <summary>
    /// Spreads the looks over a disc in shadow map spots: steps of 2.4 radians, near the golden
    /// angle, avoid spokes, and the square root gives each look an equal area, with radii from 0.32
    /// to 0.95 of soft. The start angle varies by fine spot, so averaging a pixel blends its shadow
    /// edge.
    /// </summary>
    Vector2 SunLook(int x, int y, int i)
    {
        float soft = 0.07f * Grain * sunLens.Scale + 0.7f;
        float a = Chance.At(x, y) * MathF.Tau + i * 2.4f, r = soft * MathF.Sqrt((i + 0.5f) / SunLooks);
        return new(MathF.Cos(a) * r, MathF.Sin(a) * r);
    }

    /// <summary>Level: what rises no more than this above a surface is too flat to darken it.</summary>
    (int X, int Y, float Level) CornerLook(int x, int y, int i)
    {
        float a = (Chance.At(x, y, 5) + i * 0.618f) * MathF.Tau, r = CornerReach * ((i + Chance.At(y, x, i)) / CornerLooks) + 1;
        int dx = (int)(MathF.Cos(a) * r), dy = (int)(MathF.Sin(a) * r);
        return (dx, dy, 0.1f * MathF.Sqrt(dx * dx + dy * dy));
    }

    float Sunlit(Vector3 p, Vector3 n, Vector2[] looks)
    {
        // Lifting the point off its surface here and adding to its depth below keep a surface from
        // shadowing itself through rounding.
        var s = sunLens.See(p + n * (0.07f * Grain));
        float lit = 0, shading = s.Z + 0.05f * Grain;
        foreach (var look in looks)
        {
            int sx = (int)(s.X + look.X), sy = (int)(s.Y + look.Y);
            bool inside = sx >= 0 && sy >= 0 && sx < sunSize && sy < sunSize;
            if (!inside || sunDepth[sy * sunSize + sx] < shading)
                lit += 1f / SunLooks;
        }
        return lit;
    }

    void LightRow(int y)
    {
        for (int x = 0, at = y * w, spots = y % Fineness * Fineness; x < w; x++, at++)
        {
            var looks = sunLooks[spots + x % Fineness];
            if (seen[at] < 0)
            {
                // Uncovered spots get a ground depth and normal too, because looks from
                // neighbouring spots compare against them.
                depth[at] = lens.GroundDepth(y + 0.5f);
                normal[at] = new(0, lens.Up.Z, lens.Toward.Z);
                // For ground, X holds the amount of shadow, 1 being full, and not a colour; Finish
                // reads it that way.
                if (Ground)
                    colour[at] = new(1 - Sunlit(lens.Back(x + 0.5f, y + 0.5f, depth[at]), Vector3.UnitZ, looks));
                continue;
            }
            ref var f = ref faces[seen[at]];
            var p = lens.Back(x + 0.5f, y + 0.5f, depth[at]);
            var (u, v) = Share(f, p);
            var n = Vector3.Normalize(f.Na + (f.Nb - f.Na) * u + (f.Nc - f.Na) * v);
            // Sheets can be seen from behind, so the normal is turned to the viewer before
            // lighting.
            if (Vector3.Dot(n, lens.Toward) < 0)
                n = -n;
            var uv = f.Ua + (f.Ub - f.Ua) * u + (f.Uc - f.Ua) * v;
            normal[at] = new(Vector3.Dot(n, lens.Right), Vector3.Dot(n, lens.Up), Vector3.Dot(n, lens.Toward));
            colour[at] = f.Stuff.Colour(p, uv) * Light(n, Sunlit(p, n, looks), f.Stuff);
            glow[at] = f.Stuff.Glow;
        }
    }

    /// <summary>
    /// Gives the weights of B and C at p, solved from dot products along the two sides that leave
    /// A. A face without area has d = 0 and yields corner A.
    /// </summary>
    static (float, float) Share(in Face f, Vector3 p)
    {
        Vector3 e = f.B - f.A, g = f.C - f.A, q = p - f.A;
        float ee = Vector3.Dot(e, e), eg = Vector3.Dot(e, g), gg = Vector3.Dot(g, g), qe = Vector3.Dot(q, e), qg = Vector3.Dot(q, g);
        float d = ee * gg - eg * eg;
        return d == 0 ? (0, 0) : (Math.Clamp((gg * qe - eg * qg) / d, 0, 1), Math.Clamp((ee * qg - eg * qe) / d, 0, 1));
    }

    Vector3 Light(Vector3 n, float sunlit, Stuff stuff)
    {
        if (stuff.Glow > 0.5f)
            return Vector3.One;
        // Light wraps a little past the edge of shade: a dot product of -0.18 gives 0, 0 still
        // gives 0.15, and 1 gives 1.
        float facing = MathF.Max(0, (Vector3.Dot(n, Sun) + 0.18f) / 1.18f);
        float fill = MathF.Max(0, -n.Y) * 0.17f;
        var light = Vector3.Lerp(EarthColour, SkyColour, n.Z * 0.5f + 0.5f) + SunColour * (facing * sunlit) + new Vector3(fill, fill * 0.95f, fill * 0.8f);
        if (stuff.Shine > 0)
        {
            float glint = MathF.Pow(MathF.Max(0, Vector3.Dot(n, glinting)), 18) * stuff.Shine * (0.3f + 0.7f * sunlit);
            light += new Vector3(glint);
        }
        return light;
    }

    void FinishRow(int row, int width, uint[] pixels, float[] shine)
    {
        for (int column = 0; column < width; column++)
        {
            var sum = Vector4.Zero;
            var glowSum = Vector4.Zero;
            for (int j = 0; j < Fineness; j++)
                for (int i = 0; i < Fineness; i++)
                {
                    int x = column * Fineness + i, y = row * Fineness + j, at = y * w + x;
                    var c = Finish(x, y, at, j * Fineness + i);
                    sum += c;
                    if (glow[at] > 0)
                        glowSum += new Vector4(c.X, c.Y, c.Z, 1) * glow[at];
                }
            sum = Vector4.Clamp(sum / (Fineness * Fineness), Vector4.Zero, Vector4.One);
            // Premultiplied colour may not exceed its alpha, so the channels are held to sum.W.
            // Adding 0.5 makes the cast round: 0.5 becomes 128, and 1 gives 255.5, cut to 255.
            sum = Vector4.Min(sum, new(sum.W, sum.W, sum.W, 1)) * 255 + new Vector4(0.5f);
            pixels[row * width + column] = (uint)sum.X | (uint)sum.Y << 8 | (uint)sum.Z << 16 | (uint)sum.W << 24;
            (glowSum / (Fineness * Fineness)).CopyTo(shine, (row * width + column) * 4);
        }
    }

    Vector4 Finish(int x, int y, int at, int spot)
    {
        float dark = Corner(x, y, at, cornerLooks[spot]), ink = Outline(x, y, at);
        if (seen[at] < 0)
        {
            // Ground is see-through ink with the shade as alpha: full shadow without a dark corner
            // gives 0.36 by default, and outline ink of 0.8 over it gives 0.36 + 0.64 * 0.8 =
            // 0.87.
            float shade = Ground ? MathF.Min(0.7f, colour[at].X * ShadowStrength + dark * 0.5f) : 0;
            shade = shade + (1 - shade) * ink;
            return new(Pigment.Ink * shade, shade);
        }
        float edge = glow[at] > 0.5f ? 0 : Edge(x, y, at);
        var c = colour[at] * (1 - dark * 0.85f) * (1 + edge);
        c = Vector3.Lerp(c, c * new Vector3(0.93f, 0.95f, 1.1f), dark);
        if (glow[at] < 0.5f)
            c = Temper(c);
        c = Vector3.Lerp(c, Pigment.Ink, ink);
        return new(c, 1);
    }

    /// <summary>Bright colours lean toward parchment instead of toward neon.</summary>
    static Vector3 Temper(Vector3 c)
    {
        // peak is taken before the shift toward grey. Above 0.8 the colour is scaled down softly:
        // a peak of 1 divides by 1.11, one of 1.8 by 1.55.
        float grey = Vector3.Dot(c, new(0.3f, 0.59f, 0.11f)), peak = MathF.Max(c.X, MathF.Max(c.Y, c.Z));
        c = Vector3.Lerp(c, new(grey * 1.04f, grey, grey * 0.92f), 0.10f);
        return peak > 0.8f ? c / (1 + (peak - 0.8f) * 0.55f) : c;
    }

    /// <summary>How much of the sky near solids hide from this spot.</summary>
    float Corner(int x, int y, int at, (int X, int Y, float Level)[] looks)
    {
        var n = normal[at];
        float hidden = 0, here = depth[at];
        foreach (var (dx, dy, level) in looks)
        {
            if (!IsOnPicture(x + dx, y + dy))
                continue;
            var v = new Vector3(dx, -dy, (depth[at + dy * w + dx] - here) * lens.Scale);
            float rise = Vector3.Dot(n, v);
            // This also drops a look of zero length, whose rise and level are both 0, before the
            // division by length.
            if (rise <= level)
                continue;
            // rise / length is the sine of the angle above the surface; the first 0.12 is ignored,
            // and the effect fades out at 2.2 times CornerReach.
            float length = v.Length(), block = rise / length - 0.12f;
            if (block > 0)
                hidden += block * MathF.Max(0, 1 - length / (CornerReach * 2.2f));
        }
        return MathF.Min(0.8f, hidden / CornerLooks * 1.9f);
    }

    /// <summary>
    /// A negative int turns into a huge uint, so one comparison checks both ends.
    /// </summary>
    bool IsOnPicture(int x, int y) => (uint)x < (uint)w && (uint)y < (uint)h;

    float Outline(int x, int y, int at)
    {
        bool isGround = seen[at] < 0;
        float ink = 0, here = depth[at], least = (isGround ? 0.05f : 0.28f) * Grain;
        foreach (var (dx, dy) in outlineLooks)
        {
            if (!IsOnPicture(x + dx, y + dy))
                continue;
            int other = at + dy * w + dx;
            float nearer = depth[other] - here;
            if (nearer <= least || seen[other] < 0)
                continue;
            if (isGround)
                return InkStrength;
            // The depth change that the surface's own tilt explains over this offset. Taking it
            // off keeps steep but smooth faces free of ink; the floor of 0.25 bounds it for faces
            // seen nearly edge-on.
            float slope = (-normal[at].X * dx + normal[at].Y * dy) / MathF.Max(0.25f, normal[at].Z) / lens.Scale;
            float jump = nearer - MathF.Abs(slope) - least;
            if (jump > 0)
                ink = MathF.Max(ink, MathF.Min(1, jump * 1.6f / Grain) * InkStrength * 0.72f);
        }
        return ink;
    }

    /// <summary>Outward edges catch light, inward ones gather dirt.</summary>
    float Edge(int x, int y, int at)
    {
        int r = Math.Max(1, Fineness / 2);
        // Near the border the neighbours would fall outside the arrays or wrap into another row.
        if (x < r || y < r || x >= w - r || y >= h - r)
            return 0;
        int left = at - r, right = at + r, up = at - r * w, down = at + r * w;
        float d = depth[at], gap = 0.3f * Grain;
        float bend = 0;
        if (MathF.Abs(depth[left] - d) < gap && MathF.Abs(depth[right] - d) < gap)
            bend += normal[right].X - normal[left].X;
        if (MathF.Abs(depth[up] - d) < gap && MathF.Abs(depth[down] - d) < gap)
            bend += normal[up].Y - normal[down].Y;
        // Normals that spread apart give a positive bend: -0.7 on the left and 0.7 on the right
        // make 1.4 * 0.28 = 0.39, clamped to 0.3.
        return Math.Clamp(bend * 0.28f, -0.22f, 0.3f);
    }

    /// <summary>
    /// Draws the glow twice, blurred narrowly and then widely, in Screen mode, which can lighten
    /// but not darken. shine holds four floats per pixel in the bitmap's channel order, so indices
    /// match.
    /// </summary>
    static void AddGlow(SKBitmap picture, float[] shine)
    {
        if (!shine.Any(v => v > 0))
            return;
        using var light = new SKBitmap(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var bytes = light.GetPixelSpan();
        for (int i = 0; i < shine.Length; i++)
            bytes[i] = (byte)Math.Clamp(shine[i] * 255, 0, 255);
        using var canvas = new SKCanvas(picture);
        foreach (var (radius, strength) in new[] { (2.5f, 0.45f), (8f, 0.5f) })
        {
            using var paint = new SKPaint
            {
                BlendMode = SKBlendMode.Screen,
                ImageFilter = SKImageFilter.CreateBlur(radius, radius),
                Color = SKColors.White.WithAlpha((byte)(strength * 255)),
            };
            canvas.DrawBitmap(light, 0, 0, SKSamplingOptions.Default, paint);
        }
    }
}
