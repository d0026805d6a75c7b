/*
 * Packs boxes with one outline per page, a list of steps sorted by X that covers the full width
 * without gaps or overlaps. Place asks Highest for a spot on each page in turn and opens a new
 * page if none has one; Raise then updates the outline and keeps it sorted.
 */
namespace Marrowgate.Art.Packing;

/// <summary>
/// Finds places for boxes on pages. It keeps the outline of what already lies on the page and puts each box where its
/// lower edge stays highest, tall boxes first.
/// </summary>
public sealed class Layout
{
    public const int Side = 2048;

    /// <summary>
    /// Down to Y the page counts as taken, over Width from X.
    /// </summary>
    readonly record struct Step(int X, int Y, int Width);

    readonly List<List<Step>> _outlines = [];

    /// <summary>The place of each box, in their order.</summary>
    public static (int Page, int X, int Y)[] Of(IReadOnlyList<(int Width, int Height)> boxes, int side = Side)
    {
        var layout = new Layout();
        var places = new (int, int, int)[boxes.Count];
        // The sort is stable, so equal boxes keep their order and equal input gives equal places.
        foreach (var i in Enumerable.Range(0, boxes.Count).OrderByDescending(i => boxes[i].Height).ThenByDescending(i => boxes[i].Width))
            places[i] = layout.Place(boxes[i].Width, boxes[i].Height, side);
        return places;
    }

    (int Page, int X, int Y) Place(int width, int height, int side)
    {
        // Without this check a box that is too large would open new pages forever.
        if (width > side || height > side)
            throw new ArgumentException($"A picture of {width} x {height} is larger than a page.");
        for (var page = 0; ; page++)
        {
            if (page == _outlines.Count)
                _outlines.Add([new(0, 0, side)]);
            if (Highest(_outlines[page], width, height, side) is not { } at)
                continue;
            Raise(_outlines[page], at.X, at.Y + height, width);
            return (page, at.X, at.Y);
        }
    }

    static (int X, int Y)? Highest(List<Step> outline, int width, int height, int side)
    {
        (int X, int Y)? best = null;
        for (var i = 0; i < outline.Count && outline[i].X + width <= side; i++)
        {
            var (x, y) = (outline[i].X, 0);
            // The box must clear the deepest step it spans. On a tie the leftmost spot wins, as
            // only a smaller y replaces the best.
            for (var j = i; j < outline.Count && outline[j].X < x + width; j++)
                y = Math.Max(y, outline[j].Y);
            if (y + height <= side && (best is null || y < best.Value.Y))
                best = (x, y);
        }
        return best;
    }

    static void Raise(List<Step> outline, int x, int y, int width)
    {
        var first = outline.FindIndex(step => step.X == x);
        var end = x + width;
        while (first < outline.Count && outline[first].X + outline[first].Width <= end)
            outline.RemoveAt(first);
        // Cuts a step that is covered in part. Raising a flat outline of 100 by a box of 30 x 20
        // at 0 leaves (30, 0, 70) here, and (0, 20, 30) goes in before it.
        if (first < outline.Count && outline[first].X < end)
            outline[first] = new(end, outline[first].Y, outline[first].X + outline[first].Width - end);
        outline.Insert(first, new(x, y, width));
    }
}
