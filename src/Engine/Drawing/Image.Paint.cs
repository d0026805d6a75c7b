using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Pieces of a picture, and how much of them shows.</summary>
public partial class Image
{
    internal override void Paint(Brush brush)
    {
        if (fill <= 0 || Picture is not { } picture)
            return;
        if (brush.Page(picture.Bundle, picture.Entry.Page, Fineness(brush, picture.Entry)) is not { } sheet)
            return;
        var pieces = new Pieces(picture.Entry, sheet, Box, part);
        uint colour = brush.Shade(Faded ?? Colour);
        var ink = new Ink(sheet, grey);
        if (from == FillFrom.Clockwise && fill < 1)
            PaintPie(brush, ink, pieces, colour);
        else
            PaintPieces(brush, ink, pieces, colour);
        if (Shine > 0 && (from != FillFrom.Clockwise || fill == 1))
            PaintPieces(brush, ink, pieces, brush.Shine(Colour, Shine));
        if (colour >> 24 == 255 && fill == 1)
            Hide(brush, picture.Entry, sheet, pieces);
    }

    /// <summary>
    /// Pixels for a unit, by which the size of its page is chosen. Of a map only what is seen is held in full. The rest waits in the
    /// smallest size, which stands in when it is scrolled to.
    /// </summary>
    float Fineness(Brush brush, PictureEntry entry) => entry.LiesAlone && brush.IsFarOff(Box) ? Brush.FarOff : Fineness(entry, Box, part.Z);

    /// <summary>Without a box: in its natural size.</summary>
    internal static float Fineness(PictureEntry entry, (Vector2 Min, Vector2 Max) box = default, float shown = 1)
    {
        const float sooner = 1.12f;     // land is halved a little early: in the last step before that nearly all its tiles are on the screen
        return Pieces.PixelsPerUnit(entry, box, shown) * (entry.LiesAlone ? sooner : 1);
    }

    void PaintPieces(Brush brush, Ink ink, in Pieces pieces, uint colour)
    {
        var (min, max) = Box;
        var size = max - min;
        // A bar with round ends gets shorter; everything else is cut.
        var all = pieces;
        if (fill < 1 && pieces.Sliced)
        {
            var least = pieces.LeastSize;
            var shorter = size;
            if (from is FillFrom.Left or FillFrom.Right)
                shorter.X = MathF.Max(least.X, size.X * fill);
            else
                shorter.Y = MathF.Max(least.Y, size.Y * fill);
            if (from is FillFrom.Right)
                min.X = max.X - shorter.X;
            else
                max.X = min.X + shorter.X;
            if (from is FillFrom.Top)
                min.Y = max.Y - shorter.Y;
            else
                max.Y = min.Y + shorter.Y;
            all = pieces.In(min, max);
        }
        var (cutMin, cutMax) = Cut();
        for (int y = 0; y < all.Rows; y++)
            for (int x = 0; x < all.Columns; x++)
            {
                var (from, to, texture) = all[x, y];
                PaintCut(brush, ink, from, to, texture, cutMin, cutMax, colour);
            }
    }

    /// <summary>What shows of the object's rectangle; without limits on the sides that are not cut.</summary>
    (Vector2 Min, Vector2 Max) Cut()
    {
        var (low, high) = (new Vector2(float.NegativeInfinity), new Vector2(float.PositiveInfinity));
        if (fill == 1)
            return (low, high);
        var (min, max) = Box;
        var shown = (max - min) * fill;
        switch (from)
        {
            case FillFrom.Left:
                high.X = min.X + shown.X;
                break;
            case FillFrom.Right:
                low.X = max.X - shown.X;
                break;
            case FillFrom.Bottom:
                high.Y = min.Y + shown.Y;
                break;
            case FillFrom.Top:
                low.Y = max.Y - shown.Y;
                break;
        }
        return (low, high);
    }

    static void PaintCut(Brush brush, Ink ink, Vector2 min, Vector2 max, Vector4 texture, Vector2 cutMin, Vector2 cutMax, uint colour)
    {
        var (a, b) = (Vector2.Max(min, cutMin), Vector2.Min(max, cutMax));
        if (a.X >= b.X || a.Y >= b.Y)
            return;
        if (a != min || b != max)
        {
            var perUnit = new Vector2(texture.Z - texture.X, texture.W - texture.Y) / (max - min);
            texture = new(texture.X + (a.X - min.X) * perUnit.X, texture.Y + (max.Y - b.Y) * perUnit.Y,
                texture.X + (b.X - min.X) * perUnit.X, texture.Y + (max.Y - a.Y) * perUnit.Y);
        }
        brush.Rectangle(ink, a, b, texture, colour);
    }

    /// <summary>A share of the circle, from the top and with the clock.</summary>
    void PaintPie(Brush brush, Ink ink, in Pieces pieces, uint colour)
    {
        var (min, max, texture) = pieces.Whole;
        var (centre, half) = ((min + max) / 2, (max - min) / 2);
        Corner At(float share)
        {
            // On the edge of the rectangle, in the direction of this share of a turn.
            var (sin, cos) = MathF.SinCos(share * MathF.Tau);
            var way = new Vector2(sin, cos);
            way /= MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y));
            return Place(way);
        }
        Corner Place(Vector2 way)
        {
            var point = centre + way * half;
            var (u, v) = (float.Lerp(texture.X, texture.Z, (way.X + 1) / 2), float.Lerp(texture.Y, texture.W, (1 - way.Y) / 2));
            return new(point.X, point.Y, colour, u, v);
        }
        var middle = Place(Vector2.Zero);
        float from = 0;
        foreach (float corner in (ReadOnlySpan<float>)[0.125f, 0.375f, 0.625f, 0.875f, 1])
        {
            float to = MathF.Min(fill, corner);
            if (to > from)
                brush.Triangle(ink, middle, At(from), At(to));
            from = to;
        }
    }

    static void Hide(Brush brush, PictureEntry entry, PageSheet sheet, in Pieces pieces)
    {
        if (sheet.SolidInside(entry) is not { } inset)
            return;
        var (min, max) = pieces.Inside(inset);
        brush.Hides(min, max);
    }
}
