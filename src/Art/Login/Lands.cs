/*
 * Turns a few set points into winding coasts and rivers, and joins these into a closed border for
 * each of the six lands. Neighbours share the same river line, so their borders meet without a
 * gap. The static fields build on one another and run from top to bottom: the lines must stand
 * before Rivers, Island and Borders. Holds tells whether a spot lies in a land, and Lights makes
 * the glow for each from the same borders.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Login;

/// <summary>The coasts and rivers of the six lands where a lord can be born, as they lie on the map's picture.</summary>
public static class Lands
{
    public const int Width = 852, Height = 608, Count = 6;

    // Coasts run around the island with the clock, from river mouth to river mouth.
    static readonly Vector2[]
        NorthWest = Coast(30, 305, 34, 214, 62, 122, 156, 62, 290, 50), North = Coast(290, 50, 430, 34, 575, 52), NorthEast = Coast(575, 52, 700, 46, 796, 112, 826, 210, 825, 305),
        SouthEast = Coast(825, 305, 812, 430, 768, 528, 662, 566, 570, 560), South = Coast(570, 560, 430, 576, 290, 562), SouthWest = Coast(290, 562, 150, 556, 58, 482, 28, 388, 30, 305);

    /// <summary>
    /// Every river starts at a fork, 295, 300 or 565, 305. Its other end must equal the end of a
    /// coast, or the second fork, for the borders to close.
    /// </summary>
    static readonly Vector2[]
        ToNorth1 = Way(295, 300, 314, 222, 268, 140, 290, 50), ToWest = Way(295, 300, 204, 324, 112, 286, 30, 305), ToSouth1 = Way(295, 300, 322, 390, 268, 470, 290, 562),
        Between = Way(295, 300, 382, 328, 474, 288, 565, 305),
        ToNorth2 = Way(565, 305, 544, 222, 592, 140, 575, 52), ToEast = Way(565, 305, 660, 330, 744, 292, 825, 305), ToSouth2 = Way(565, 305, 544, 400, 594, 480, 570, 560);

    public static readonly Vector2[][] Rivers = [ToNorth1, ToWest, ToSouth1, Between, ToNorth2, ToEast, ToSouth2];
    public static readonly Vector2[] Island = [.. NorthWest, .. North, .. NorthEast, .. SouthEast, .. South, .. SouthWest];

    /// <summary>By the number of the land less 1.</summary>
    public static readonly Vector2[][] Borders =
    [
        [.. ToWest, .. NorthWest, .. Back(ToNorth1)],
        [.. ToNorth1, .. North, .. Back(ToNorth2), .. Back(Between)],
        [.. ToNorth2, .. NorthEast, .. Back(ToEast)],
        [.. ToSouth1, .. SouthWest, .. Back(ToWest)],
        [.. Between, .. ToSouth2, .. South, .. Back(ToSouth1)],
        [.. ToEast, .. SouthEast, .. Back(ToSouth2)],
    ];

    /// <summary>
    /// Gives a reversed sequence and leaves the shared line as it is. Land 1 goes from the fork
    /// down ToWest, along NorthWest, and back up ToNorth1 to where it began.
    /// </summary>
    static IEnumerable<Vector2> Back(Vector2[] way) => way.Reverse();

    static Vector2[] Way(params float[] xy) => Bent(10, 0.05f, xy);
    static Vector2[] Coast(params float[] xy) => Bent(42, 0.026f, xy);

    /// <summary>A line through these points, with the bends of a real one: how far they reach, and how close they follow one another.</summary>
    static Vector2[] Bent(float reach, float pace, float[] xy)
    {
        using var line = Brush.Curve(xy);
        using var measure = new SKPathMeasure(line);
        // Points lie about 6 units apart. The line must be at least 6 long, since steps is a
        // divisor below.
        int steps = (int)(measure.Length / 6);
        var points = new Vector2[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            measure.GetPosition(measure.Length * i / steps, out var p);
            // The bend fades to nothing at both ends, so lines that share an end still meet there.
            // With a reach of 42 it is 0 at the first point, 18 at the fourth and full from the
            // eighth.
            float bend = reach * MathF.Min(1, MathF.Min(i, steps - i) * 6 / reach);
            points[i] = new(p.X + bend * Bend(p.X * pace, p.Y * pace, 1), p.Y + bend * Bend(p.X * pace, p.Y * pace, 2));
        }
        return points;
    }

    /// <summary>
    /// A broad bend with a little of one three times as fine. Subtracting 0.5 lets the line swing
    /// to both sides.
    /// </summary>
    static float Bend(float x, float y, int seed) => 0.85f * (Chance.Cloud(x, y, seed) - 0.5f) + 0.15f * (Chance.Cloud(x * 3, y * 3, seed + 2) - 0.5f);

    public static bool Holds(int land, Vector2 point)
    {
        bool inside = false;
        var border = Borders[land - 1];
        // Counts the edges to the right of the point; an odd number means inside. An edge counts
        // only if its ends lie on different sides of the point's height, so level edges drop out
        // and the division is never by zero.
        for (int i = 0, j = border.Length - 1; i < border.Length; j = i++)
            if (border[i].Y > point.Y != border[j].Y > point.Y && point.X < (border[j].X - border[i].X) * (point.Y - border[i].Y) / (border[j].Y - border[i].Y) + border[i].X)
                inside = !inside;
        return inside;
    }

    /// <summary>The light around the chosen land. It fills this box of the map, where the skin puts it.</summary>
    public static IEnumerable<Sprite> Lights => Borders.Select((border, i) =>
    {
        var box = BoxOf(border);
        return new Sprite($"LoginPanel/land{i + 1}", box.Width, box.Height, 0, 0, 0, (canvas, _) => PaintLight(canvas, border, box));
    });

    static SKRect BoxOf(Vector2[] border)
    {
        const float room = 10;
        // The room holds the glow, which spreads beyond the border. Rounding outwards keeps the
        // box on whole units.
        return new(MathF.Floor(border.Min(p => p.X) - room), MathF.Floor(border.Min(p => p.Y) - room), MathF.Ceiling(border.Max(p => p.X) + room), MathF.Ceiling(border.Max(p => p.Y) + room));
    }

    static void PaintLight(SKCanvas canvas, Vector2[] border, SKRect box)
    {
        // The border is in map coordinates, so the box's corner is moved to the sprite's origin.
        canvas.Translate(-box.Left, -box.Top);
        using var land = Brush.Polygon([.. border.SelectMany(p => new[] { p.X, p.Y })]);
        var brush = new Brush(canvas);
        brush.Fill(land, BrassLight, 0.16f);
        using (var glow = new SKPaint { Color = Gold.Sk(0.9f), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3.5f) })
            canvas.DrawPath(land, glow);
        brush.Outline(land, 3, Mix(Gold, Snow, 0.4f));
    }
}
