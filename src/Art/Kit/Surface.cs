/*
 * Draws an outline in layers: shadow and ink beneath, a gradient over them, then light and shade
 * along the edges. Paint, Pen and the three gradient makers supply the tools, Fill and Line apply
 * them, and the larger methods combine these. Order matters, since each layer covers part of the
 * one before. Effects that must stay inside a shape clip the canvas between Save and Restore, so
 * the clip does not reach later drawing.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;

namespace Marrowgate.Art.Kit;

/// <summary>How an outline gets colour, light and depth.</summary>
public static class Surface
{
    public static SKPaint Paint(SKColor color) => new() { Color = color, IsAntialias = true };

    public static SKPaint Pen(SKColor color, float width) => new()
    {
        Color = color, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
        StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
    };

    /// <summary>
    /// The colours are spaced evenly from top to bottom, and Clamp carries the end colours on
    /// beyond the box.
    /// </summary>
    public static SKShader Down(SKRect box, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), colors, SKShaderTileMode.Clamp);

    public static SKShader Across(SKRect box, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(box.Left, 0), new(box.Right, 0), colors, SKShaderTileMode.Clamp);

    public static SKShader Slanted(SKRect box, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(box.Left, box.Top), new(box.Right, box.Bottom), colors, SKShaderTileMode.Clamp);

    public static void Fill(this SKCanvas canvas, SKPath path, SKColor color)
    {
        using var paint = Paint(color);
        canvas.DrawPath(path, paint);
    }

    public static void Fill(this SKCanvas canvas, SKPath path, SKShader shader)
    {
        // With a shader set, the paint's colour contributes only its alpha; opaque white therefore
        // leaves the gradient at full strength.
        using var paint = Paint(SKColors.White);
        paint.Shader = shader;
        canvas.DrawPath(path, paint);
    }

    public static void Line(this SKCanvas canvas, SKPath path, SKColor color, float width)
    {
        using var pen = Pen(color, width);
        canvas.DrawPath(path, pen);
    }

    /// <summary>Soft contact shadow towards the lower right.</summary>
    public static void Shadow(this SKCanvas canvas, SKPath path, float height = 3, float opacity = 0.5f)
    {
        using var paint = Paint(Ink.Fade(opacity));
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, height * 0.7f);
        // The shift and the blur both grow with height: 3 moves the shadow 1.5 right and 2.4 down,
        // with a blur of 2.1.
        canvas.DrawPath(path.Moved(height * 0.5f, height * 0.8f), paint);
    }

    /// <summary>Light along the upper left edge, shade along the lower right edge.</summary>
    public static void Bevel(this SKCanvas canvas, SKPath path, float depth, SKColor light, SKColor shade)
    {
        // Taking away a copy moved to the upper left leaves a strip along the lower right edges.
        // The next line does the reverse for the light, which lies on top where the two strips
        // meet.
        canvas.Fill(path.Op(path.Moved(-depth * 0.7f, -depth), SKPathOp.Difference), shade);
        canvas.Fill(path.Op(path.Moved(depth * 0.7f, depth), SKPathOp.Difference), light);
    }

    /// <summary>Shadow that the edge of a hollow throws into it.</summary>
    public static void Hollow(this SKCanvas canvas, SKPath path, float depth, float opacity = 0.55f)
    {
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        // The pen is centred on the edge and the clip hides its outer half, hence the doubled
        // width. The shift to the lower right makes the shadow deeper along the upper left edge.
        using var pen = Pen(Ink.Fade(opacity), depth * 2);
        pen.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, depth * 0.6f);
        canvas.DrawPath(path.Moved(depth * 0.3f, depth * 0.5f), pen);
        canvas.Restore();
    }

    /// <summary>A solid thing with outline, three tones and a bevel. Icons, fittings and figures are made of these.</summary>
    public static void Solid(this SKCanvas canvas, SKPath path, Material material, float outline = 1, float bevel = 2)
    {
        // The fill that follows covers the inner half of this line, so an outline of 1 is drawn 2
        // wide and shows 1 outside the path.
        if (outline > 0)
            canvas.Line(path, Ink, outline * 2);
        canvas.Fill(path, Slanted(path.Bounds, material.Light.Mix(material.Base, 0.5f), material.Base, material.Base.Mix(material.Shade, 0.6f)));
        if (bevel > 0)
            canvas.Bevel(path, bevel, material.Light, material.Shade.Fade(0.8f));
    }

    /// <summary>A metal rim that lies on the inner side of a shape's edge; safe to stretch.</summary>
    public static void Rim(this SKCanvas canvas, SKPath path, float width, Material material)
    {
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        using var pen = Pen(SKColors.White, width * 2);
        // Four evenly spaced colours put the base at one third and two thirds, which keeps the
        // middle third flat. As in Hollow, only the inner half of the doubled pen remains.
        pen.Shader = Down(path.Bounds, material.Light, material.Base, material.Base, material.Shade);
        canvas.DrawPath(path, pen);
        canvas.Restore();
    }

    /// <summary>Brass fittings on the four corners of a box, like the mounts of a lacquer chest.</summary>
    public static void CornerMounts(this SKCanvas canvas, SKRect box, float size)
    {
        // The mount is drawn on a grid of 36, so a size of 18 halves it.
        var scale = size / 36;
        var mount = Svg("M2,0 H36 Q34,7 26,7 Q23,14 14,14 Q14,23 7,26 Q7,34 0,36 V2 Q0,0 2,0 Z");
        // Scaling comes first; the other way round, the box's position would be scaled too.
        mount.Transform(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(box.Left, box.Top)));
        foreach (var (sx, sy) in new[] { (1, 1), (-1, 1), (1, -1), (-1, -1) })
        {
            canvas.Solid(mount.Mirrored(sx, sy, box.MidX, box.MidY), Brass, 0.75f, 1);
            // The rivet sits a fifth of the size in from both edges. For sx = 1 and size 36, x is
            // box.Left + 7.2; for sx = -1 it is box.Right - 7.2.
            var (x, y) = (box.MidX - sx * (box.Width / 2 - size * 0.2f), box.MidY - sy * (box.Height / 2 - size * 0.2f));
            canvas.Fill(Disc(x + 0.5f, y + 0.7f, size * 0.065f), BrassDark);
            canvas.Fill(Disc(x, y, size * 0.055f), BrassLight);
        }
    }

    /// <summary>Cloth band with a folded tail at each end; the middle may be stretched.</summary>
    public static void Ribbon(this SKCanvas canvas, SKRect box, Material cloth)
    {
        // The tail runs from Top + 10 to Bottom, so MidY + 5 is its middle, where the notch is
        // cut.
        var tail = Svg(FormattableString.Invariant(
            $"M{box.Left + 30},{box.Top + 10} H{box.Left} L{box.Left + 9},{box.MidY + 5} L{box.Left},{box.Bottom} H{box.Left + 30} Z"));
        foreach (var side in new[] { tail, tail.Mirrored(-1, 1, box.MidX, box.MidY) })
        {
            canvas.Shadow(side, 3);
            canvas.Line(side, Ink, 1.5f);
            canvas.Fill(side, Down(box, cloth.Shade, cloth.Shade.Mix(Ink, 0.25f)));
        }
        // The plate starts 16 in while the tails reach 30 in, so 14 units of each tail lie hidden
        // under it. That is why the tails are drawn first.
        var plate = Scooped(new(box.Left + 16, box.Top, box.Right - 16, box.Bottom - 5), 6);
        canvas.Shadow(plate, 4, 0.6f);
        canvas.Line(plate, Ink, 2);
        canvas.Fill(plate, Down(box, cloth.Light.Mix(cloth.Base, 0.6f), cloth.Base, cloth.Shade));
        canvas.Rim(plate, 2, Brass);
    }
}
