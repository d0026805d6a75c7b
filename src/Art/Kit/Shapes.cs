/*
 * Builds outlines from boxes, circles and SVG data, and makes shifted, flipped, turned or stroked
 * versions of them. A method that returns a path hands out a new one, which the caller owns. The
 * movers copy before they transform, so one outline can serve for a body, its shadow and its
 * bevel.
 */
namespace Marrowgate.Art.Kit;

/// <summary>The outlines that every picture is made of, and how they are moved about.</summary>
public static class Shapes
{
    public static SKRect Box(float x, float y, float width, float height) => SKRect.Create(x, y, width, height);

    /// <summary>
    /// A negative value widens the box.
    /// </summary>
    public static SKRect Shrink(this SKRect box, float by) => new(box.Left + by, box.Top + by, box.Right - by, box.Bottom - by);

    public static SKPath Svg(string data) => SKPath.ParseSvgPathData(data);

    public static SKPath Rounded(SKRect box, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(box, radius, radius);
        return builder.Detach();
    }

    public static SKPath Disc(float x, float y, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddCircle(x, y, radius);
        return builder.Detach();
    }

    /// <summary>A rectangle whose corners are scooped inwards, as on an old name plate.</summary>
    public static SKPath Scooped(SKRect box, float radius)
    {
        var (l, t, r, b) = (box.Left, box.Top, box.Right, box.Bottom);
        // Sweep flag 0 bends each arc around the box's own corner, so it cuts into the box.
        // Invariant formatting matters: a decimal comma would split one number into two. The
        // radius should be at most half the shorter side.
        return Svg(FormattableString.Invariant(
            $"M{l + radius},{t} H{r - radius} A{radius},{radius} 0 0 0 {r},{t + radius} V{b - radius} A{radius},{radius} 0 0 0 {r - radius},{b} H{l + radius} A{radius},{radius} 0 0 0 {l},{b - radius} V{t + radius} A{radius},{radius} 0 0 0 {l + radius},{t} Z"));
    }

    public static SKPath Moved(this SKPath path, float dx, float dy)
    {
        var copy = new SKPath(path);
        copy.Transform(SKMatrix.CreateTranslation(dx, dy));
        return copy;
    }

    public static SKPath Mirrored(this SKPath path, float scaleX, float scaleY, float aroundX, float aroundY)
    {
        var copy = new SKPath(path);
        // A factor of -1 flips that axis about the given point and 1 leaves it alone.
        copy.Transform(SKMatrix.CreateScale(scaleX, scaleY, aroundX, aroundY));
        return copy;
    }

    public static SKPath Turned(this SKPath path, float degrees, float x, float y)
    {
        var copy = new SKPath(path);
        copy.Transform(SKMatrix.CreateRotationDegrees(degrees, x, y));
        return copy;
    }

    /// <summary>The outline of a line drawn with a pen of the given width.</summary>
    public static SKPath Stroked(this SKPath path, float width, SKStrokeCap cap = SKStrokeCap.Round)
    {
        using var pen = Surface.Pen(Palette.Ink, width);
        pen.StrokeCap = cap;
        using var outline = new SKPathBuilder();
        // Only the pen's width, cap and joins count here, not its colour. Simplify then merges
        // places where the stroke overlaps itself.
        pen.GetFillPath(path, outline);
        return outline.Detach().Simplify();
    }
}
