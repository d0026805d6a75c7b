/*
 * Keeps two bitmaps of the same land, one with colours and one with soil codes. Fill and Line,
 * which Rect, Road and Street build on, end in Draw, which paints both through canvases with the
 * same cell-to-pixel transform. SoilAt reads a code back. Lay copies both bitmaps into a ground
 * board whose colour comes from the blended paint and the soil's Texture. Paint before calling
 * Lay: later strokes don't reach a board already laid.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Solids;

/// <summary>
/// The number is stored in a byte as kind * 40, so there is room for values up to 6. Grass must
/// stay 0, since a bitmap cleared to black means grass.
/// </summary>
public enum Soil { Grass, Paved, Water, Furrows, Dust }

/// <summary>The land seen from straight above, painted with ordinary canvas calls in cell units, then laid under the scene.</summary>
public sealed class GroundMap : IDisposable
{
    /// <summary>Pixels for one cell.</summary>
    readonly float fine;
    /// <summary>
    /// Cell coordinates of the bitmaps' first pixel.
    /// </summary>
    readonly float x0, y0;
    /// <summary>
    /// Size in pixels, with fractions cut off; Lay works out the far edge from these so board and
    /// bitmap agree.
    /// </summary>
    readonly int w, h;
    readonly SKBitmap colours, soils;
    readonly SKCanvas colour, soil;

    public GroundMap(float x0, float y0, float x1, float y1, Vector3 grass, float fine = 20)
    {
        this.fine = fine;
        (this.x0, this.y0, w, h) = (x0, y0, (int)((x1 - x0) * fine), (int)((y1 - y0) * fine));
        (colours, soils) = (New(), New());
        (colour, soil) = (Open(colours), Open(soils));
        colour.Clear(grass.Sk());
        soil.Clear(SKColors.Black);
    }

    SKBitmap New() => new(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));

    SKCanvas Open(SKBitmap b)
    {
        var c = new SKCanvas(b);
        // The later call acts on points first, so x becomes (x - x0) * fine, as in SoilAt: with x0
        // = -2 and fine = 20, cell 3 lands on pixel 100.
        c.Scale(fine);
        c.Translate(-x0, -y0);
        return c;
    }

    public void Fill(SKPath shape, Vector3 c, Soil kind, float soft = 0, float alpha = 1) => Draw(shape, c, kind, soft, alpha, 0);
    public void Line(SKPath path, float width, Vector3 c, Soil kind, float soft = 0, float alpha = 1) => Draw(path, c, kind, soft, alpha, width);

    public void Rect(Plot p, Vector3 c, Soil kind, float soft = 0, float alpha = 1, float round = 0)
    {
        using var path = new SKPathBuilder();
        path.AddRoundRect(new SKRoundRect(new SKRect(p.X0, p.Y0, p.X1, p.Y1), round));
        using var shape = path.Detach();
        Fill(shape, c, kind, soft, alpha);
    }

    public void Road(float width, Vector3 c, Soil kind, params Vector2[] points)
    {
        using var path = Curve(points);
        // A darker, wider stroke first leaves an edge of 0.175 cells on each side of the road.
        Line(path, width + 0.35f, c * 0.80f, kind);
        Line(path, width, c, kind);
    }

    public void Street(float width, Vector3 c, Soil kind, params Vector2[] points)
    {
        using var path = Straight(points);
        Line(path, width + 0.35f, c * 0.80f, kind);
        Line(path, width, c, kind);
    }

    /// <summary>
    /// Needs at least one point; the caller disposes the returned path.
    /// </summary>
    public static SKPath Straight(params Vector2[] points)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(points[0].X, points[0].Y);
        foreach (var p in points[1..])
            path.LineTo(p.X, p.Y);
        return path.Detach();
    }

    /// <summary>
    /// A smooth curve through all the points, of which there must be at least one; the caller
    /// disposes the path.
    /// </summary>
    public static SKPath Curve(params Vector2[] points)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(points[0].X, points[0].Y);
        for (int i = 1; i < points.Length; i++)
        {
            // At the ends the missing neighbour is replaced by the end point. For x values 0, 6,
            // 12 the first piece has handles at 1 and 4.
            Vector2 a = points[Math.Max(0, i - 2)], b = points[i - 1], c = points[i], d = points[Math.Min(points.Length - 1, i + 1)];
            Vector2 p = b + (c - a) / 6, q = c - (d - b) / 6;
            path.CubicTo(p.X, p.Y, q.X, q.Y, c.X, c.Y);
        }
        return path.Detach();
    }

    void Draw(SKPath shape, Vector3 c, Soil kind, float soft, float alpha, float width)
    {
        // Width 0 means fill; anything above it means stroke.
        using var paint = new SKPaint { Color = c.Sk(alpha), IsAntialias = true, Style = width > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        if (soft > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft);
        colour.DrawPath(shape, paint);
        // Faint paint only tints the colour and leaves the soil as it was.
        if (alpha < 0.6f)
            return;
        // Codes must not blend: a half-covered edge of Furrows (120) on Grass (0) would give 60
        // and read back as Paved.
        paint.MaskFilter = null;
        paint.IsAntialias = false;
        paint.Color = new SKColor((byte)((int)kind * 40), 0, 0);
        soil.DrawPath(shape, paint);
    }

    public Soil SoilAt(float x, float y)
    {
        int px = (int)((x - x0) * fine), py = (int)((y - y0) * fine);
        // Red is the first of a pixel's four bytes. Places off the map count as Grass.
        return px < 0 || py < 0 || px >= w || py >= h ? Soil.Grass : (Soil)(soils.GetPixelSpan()[(py * w + px) * 4] / 40);
    }

    public void Lay(Solid s)
    {
        // Copies, so the board still works after Dispose.
        byte[] c = colours.GetPixelSpan().ToArray(), k = soils.GetPixelSpan().ToArray();
        float x1 = x0 + w / fine, y1 = y0 + h / fine;
        s.Board(new(x0, y0, 0), new(x1, y0, 0), new(x1, y1, 0), new(x0, y1, 0), new Stuff((p, _) =>
        {
            // Pixel centres lie at half steps, hence the 0.5. The upper limit keeps the right and
            // lower neighbours inside the arrays; Clamp throws if a side is under two pixels.
            float fx = Math.Clamp((p.X - x0) * fine - 0.5f, 0, w - 2), fy = Math.Clamp((p.Y - y0) * fine - 0.5f, 0, h - 2);
            int ix = (int)fx, iy = (int)fy, at = (iy * w + ix) * 4;
            var top = Vector3.Lerp(Read(c, at), Read(c, at + 4), fx - ix);
            var low = Vector3.Lerp(Read(c, at + w * 4), Read(c, at + w * 4 + 4), fx - ix);
            // Colours are blended from four pixels, but the soil comes from a single one because
            // codes can't be averaged.
            return Texture((Soil)(k[at] / 40), Vector3.Lerp(top, low, fy - iy), p);
        }, Casts: false));
    }

    static Vector3 Read(byte[] b, int at) => new Vector3(b[at], b[at + 1], b[at + 2]) / 255f;

    static Vector3 Texture(Soil kind, Vector3 c, Vector3 p)
    {
        switch (kind)
        {
            case Soil.Grass:
                return Grassland(c, p);
            case Soil.Paved:
                // Adding 200 keeps coordinates positive for p above -200, so the cast rounds down
                // there. Odd columns shift by half a stone.
                float size = 0.75f, sx = (p.X + 200) / size, sy = (p.Y + 200) / size + ((int)sx & 1) * 0.5f;
                float joint = MathF.Min(sx - MathF.Floor(sx), sy - MathF.Floor(sy)) < 0.09f ? 0.9f : 1;
                return c * joint * (0.95f + 0.1f * Chance.At((int)sx, (int)sy));
            case Soil.Water:
                // The noise changes four times faster across one diagonal than along it, which
                // draws ripples out into streaks; in Lens.Grid they run level on the screen.
                float ripple = Chance.Cloud((p.X + p.Y) * 0.55f + 200, (p.X - p.Y) * 2.2f + 400, 8);
                return Mix(c, Mix(c, Snow, 0.3f), ripple > 0.78f ? 1 : ripple > 0.6f ? 0.25f : 0) * (0.95f + 0.1f * Chance.Cloud(p.X * 0.3f + 99, p.Y * 0.3f + 99, 5));
            case Soil.Furrows:
                float row = (p.X + 200) / 0.55f;
                // Brightness falls from 1.10 at a row's edges to 0.86 in its middle; rows run
                // along y.
                return c * (0.86f + 0.24f * MathF.Abs(2 * (row - MathF.Floor(row)) - 1)) * (0.96f + 0.08f * Chance.At((int)row, (int)(p.Y * 3 + 900)));
            default:
                return c * (0.95f + 0.1f * Chance.Cloud(p.X * 1.7f + 90, p.Y * 1.7f + 90, 6));
        }
    }

    /// <summary>
    /// Depends only on colour and place, so Nature.Hill can use it to match the meadow around it.
    /// </summary>
    public static Vector3 Grassland(Vector3 c, Vector3 p)
    {
        float broad = Chance.Cloud(p.X * 0.22f + 50, p.Y * 0.22f + 50, 1), fine = Chance.Cloud(p.X * 1.3f + 90, p.Y * 1.3f + 90, 2);
        bool tuft = Chance.Cloud(p.X * 4.5f + 300, p.Y * 4.5f + 300, 3) > 0.84f;
        return c * (0.9f + 0.14f * broad + 0.08f * fine) + (tuft ? new Vector3(0.03f, 0.035f, 0.01f) : Vector3.Zero);
    }

    public void Dispose() { colour.Dispose(); soil.Dispose(); colours.Dispose(); soils.Dispose(); }
}
