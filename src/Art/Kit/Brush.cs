/*
 * Builds paths from lists of coordinates and paints them on one canvas. The static methods only
 * make geometry and return a new path, which then belongs to the caller; the others draw at once,
 * so later calls cover earlier ones. Smooth is behind Shape, Curve and Stroke, and Piece joins Lit
 * and Outline.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Kit;

/// <summary>Flat painting for portraits and badges: smooth shapes, tapering strokes, soft shade.</summary>
public sealed class Brush(SKCanvas canvas)
{
    public SKCanvas Canvas { get; } = canvas;

    /// <summary>A smooth closed shape through the points x0, y0, x1, y1, ...</summary>
    public static SKPath Shape(params float[] xy) => Smooth(xy, true);
    /// <summary>
    /// Like Shape, but open: it starts at the first point and ends at the last.
    /// </summary>
    public static SKPath Curve(params float[] xy) => Smooth(xy, false);

    /// <summary>
    /// Turns the points into cubic curves that pass through each of them. A last number without a
    /// partner is ignored, but an empty list throws.
    /// </summary>
    static SKPath Smooth(float[] xy, bool closed)
    {
        int n = xy.Length / 2;
        // Neighbours beyond the ends are needed for the slopes. A closed shape wraps around, so -1
        // is the last point; an open one repeats its end point.
        Vector2 P(int i) => closed ? new(xy[(i + n) % n * 2], xy[(i + n) % n * 2 + 1]) : new(xy[Math.Clamp(i, 0, n - 1) * 2], xy[Math.Clamp(i, 0, n - 1) * 2 + 1]);
        using var path = new SKPathBuilder();
        path.MoveTo(P(0).X, P(0).Y);
        for (int i = 0; i < (closed ? n : n - 1); i++)
        {
            // The slope at a point follows the line between its two neighbours, so adjoining
            // pieces meet without a kink. For an open curve through x 0, 6 and 12, the second
            // piece runs from 6 by way of 8 and 11 to 12.
            Vector2 a = P(i) + (P(i + 1) - P(i - 1)) / 6, b = P(i + 1) - (P(i + 2) - P(i)) / 6, c = P(i + 1);
            path.CubicTo(a.X, a.Y, b.X, b.Y, c.X, c.Y);
        }
        if (closed)
            path.Close();
        return path.Detach();
    }

    /// <summary>
    /// Needs at least one whole pair. Unlike Smooth, it throws when a number lacks its partner.
    /// </summary>
    public static SKPath Polygon(params float[] xy)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(xy[0], xy[1]);
        for (int i = 2; i < xy.Length; i += 2)
            path.LineTo(xy[i], xy[i + 1]);
        path.Close();
        return path.Detach();
    }

    /// <summary>A stroke that swells from w0 over w1 to w2 along its way, as from a soft brush.</summary>
    public static SKPath Stroke(float w0, float w1, float w2, params float[] xy)
    {
        using var line = Smooth(xy, false);
        using var measure = new SKPathMeasure(line);
        const int steps = 18;
        var left = new List<Vector2>();
        var right = new List<Vector2>();
        for (int i = 0; i <= steps; i++)
        {
            float t = (float)i / steps;
            measure.GetPositionAndTangent(measure.Length * t, out var p, out var d);
            // Half the width at this place. Both branches reach w1 at the middle, so there is no
            // step. With 2, 10 and 4, a quarter of the way gives about 7.7 and three quarters
            // about 8.2, before halving.
            float w = (t < 0.5f ? w0 + (w1 - w0) * MathF.Sin(t * MathF.PI) : w2 + (w1 - w2) * MathF.Sin(t * MathF.PI)) / 2;
            left.Add(new(p.X - d.Y * w, p.Y + d.X * w));
            right.Add(new(p.X + d.Y * w, p.Y - d.X * w));
        }
        // The right side has to run backwards, so that the outline goes out along one edge and
        // returns along the other; otherwise it would cross itself.
        right.Reverse();
        return Polygon([.. left.Concat(right).SelectMany(v => new[] { v.X, v.Y })]);
    }

    public static SKPath Oval(float x, float y, float rx, float ry)
    {
        using var path = new SKPathBuilder();
        path.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry));
        return path.Detach();
    }

    public void Fill(SKPath path, Vector3 c, float alpha = 1)
    {
        using var paint = new SKPaint { Color = c.Sk(alpha), IsAntialias = true };
        Canvas.DrawPath(path, paint);
    }

    /// <summary>Light from the upper left, shade to the lower right.</summary>
    public void Lit(SKPath path, Vector3 light, Vector3 shade, float middle = 0.5f)
    {
        var b = path.Bounds;
        using var shader = SKShader.CreateLinearGradient(new(b.Left, b.Top), new(b.Left + b.Width * 0.75f, b.Bottom), [light.Sk(), Mix(light, shade, 0.45f).Sk(), shade.Sk()], [0, middle, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        Canvas.DrawPath(path, paint);
    }

    public void Lit(SKPath path, Vector3 c) => Lit(path, Mix(c, ParchmentLight, 0.22f), Mix(c, Ink, 0.38f));

    /// <summary>
    /// The blur spreads past the path's edge; call it within Inside to keep the shade on a shape.
    /// </summary>
    public void Soft(SKPath path, Vector3 c, float alpha, float blur)
    {
        using var paint = new SKPaint { Color = c.Sk(alpha), IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) };
        Canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// The stroke is centred on the path, so half its width falls outside. Without a colour it uses
    /// Ink.
    /// </summary>
    public void Outline(SKPath path, float width, Vector3? c = null, float alpha = 1)
    {
        using var paint = new SKPaint { Color = (c ?? Ink).Sk(alpha), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        Canvas.DrawPath(path, paint);
    }

    /// <summary>A solid thing: lit fill and ink outline.</summary>
    public void Piece(SKPath path, Vector3 c, float ink = 1.6f)
    {
        Lit(path, c);
        Outline(path, ink);
    }

    /// <summary>
    /// The clip holds only for what draw paints on this same Canvas, and ends with the call.
    /// </summary>
    public void Inside(SKPath path, Action draw)
    {
        Canvas.Save();
        Canvas.ClipPath(path, SKClipOperation.Intersect, true);
        draw();
        Canvas.Restore();
    }
}
