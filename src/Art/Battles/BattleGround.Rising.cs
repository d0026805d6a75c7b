/*
 * Fills plots with mountains, woods and rims of plants, and strews more over the open land, by
 * passing stamps to Stand, which notes their projected spots until Raise draws them. The plot
 * methods also enter their ground in _taken, which Scatter reads, so Scatter has to run after the
 * layout. Raise needs the canvas without its grid matrix, because the noted spots are already in
 * picture units.
 */
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Battles;

// What rises from the land: it is gathered, and drawn last, the farthest first.
public sealed partial class BattleGround
{
    readonly List<(Stamp Stamp, SKPoint Spot, float Size)> _standing = [];

    public void Stand(Stamp stamp, Vector2 at, float size = 1) => _standing.Add((stamp, Stamp.Seen(at), size));

    /// <summary>Nothing grows there by itself.</summary>
    public void Spare(Plot p) => _taken.Add(p);

    /// <summary>Peaks close together, and pines at their feet.</summary>
    public void Mountains(Plot p)
    {
        const float apart = 3.4f;
        var (across, along) = ((int)MathF.Ceiling(p.Width / apart), (int)MathF.Ceiling(p.Depth / apart));
        for (var i = 0; i < across * along; i++)
        {
            var (column, row, luck) = (i % across, i / across, i + (int)(p.X0 * 31 + p.Y0 * 7));
            var at = new Vector2(p.X0 + p.Width * (column + 0.3f + 0.4f * Chance.At(luck, 1)) / across, p.Y0 + p.Depth * (row + 0.3f + 0.4f * Chance.At(luck, 2)) / along);
            var toEdge = MathF.Min(MathF.Min(at.X - p.X0, p.X1 - at.X), MathF.Min(at.Y - p.Y0, p.Y1 - at.Y));
            // At size 1 a peak reaches 12 / 3 = 4 cells. Near the edge it shrinks, so that its
            // foot goes only about 1.8 cells beyond the plot: 0.5 cells from the edge gives 2.3 *
            // 3 / 12 = 0.575 before chance varies it.
            var size = MathF.Min(1.15f, (toEdge + 1.8f) * Stamp.Unit / Climate.PeakRadius) * (0.75f + 0.3f * Chance.At(luck, 3));
            Stand(Any(_climate.Peaks, luck), at, size);
        }
        Stand(Any(_climate.Peaks, (int)p.Y0), new(p.Cx, p.Cy), MathF.Min(1.2f, (MathF.Min(p.Width, p.Depth) / 2 + 1.4f) * Stamp.Unit / Climate.PeakRadius));
        Fringe(p.In(-0.1f), 0.6f, _climate.Pines, _climate.Pines, _climate.Boulders);
        _taken.Add(p.In(-0.5f));
    }

    public void Wood(Plot p)
    {
        const float apart = 0.46f;
        using var floor = Pen(_climate.Meadow * 0.62f, 0.6f, soft: 0.25f);
        using var shape = Blot(p.In(-0.15f), 0.4f);
        _canvas.DrawPath(shape, floor);
        // The blot spills over the plot, so the rows begin a step outside, and its outline decides
        // which trees stay.
        for (var x = p.X0 - apart; x < p.X1 + apart; x += apart)
            for (var y = p.Y0 - apart; y < p.Y1 + apart; y += apart)
            {
                var luck = (int)(x * 131 + y * 71);
                var at = new Vector2(x + 0.4f * (Chance.At(luck, 3) - 0.5f), y + 0.4f * (Chance.At(luck, 4) - 0.5f));
                if (shape.Contains(at.X, at.Y))
                    Plant(Chance.Cloud(x * 0.4f + 60, y * 0.4f + 60, _seed) > 0.55f ? _climate.Pines : _climate.Trees, at, luck);
            }
        _taken.Add(p.In(-0.5f));
    }

    /// <summary>Things in clumps along a share of a plot's rim.</summary>
    void Fringe(Plot p, float share, params Stamp[][] kinds)
    {
        // About three tries for each cell of the rim: a plot of 4 by 5 gets 54. The cloud then
        // drops whole neighbourhoods of them, which leaves clumps and gaps.
        var count = (int)((p.Width + p.Depth) * 6);
        for (var i = 0; i < count; i++)
        {
            var at = Rim(p.In(0.6f * Chance.At(i, 8) - 0.3f), i * MathF.Tau / count);
            if (Chance.Cloud(at.X * 0.7f + 70, at.Y * 0.7f + 70, _seed) < share - 0.1f)
                Plant(Any(kinds, i), at, i);
        }
    }

    /// <summary>Lonely trees, bushes and stones on the corners of cells, where nobody stands; toward the map's edge ever more trees.</summary>
    void Scatter()
    {
        for (var x = -(int)Reach; x <= Reach; x++)
            for (var y = -(int)Reach; y <= Reach; y++)
            {
                var (seen, luck) = (Stamp.Seen(new(x, y)), x * 173 + y + _seed * 50_000);
                // In picture units, not cells. Down to a cell's width outside the picture things
                // are still planted, since their crowns may reach into it.
                var toEdge = _size / 2 - MathF.Max(MathF.Abs(seen.X), MathF.Abs(seen.Y));
                if (toEdge < -Stamp.CellWidth || _taken.Exists(p => x > p.X0 && x < p.X1 && y > p.Y0 && y < p.Y1))
                    continue;
                var grove = Chance.Cloud(x * 0.25f + 50, y * 0.25f + 50, _seed);
                // With a grove of 0.5 trees are certain within 50 units of the edge, and farther
                // in a corner has a chance of 0.095.
                if (toEdge < 130 * grove - 15)
                    Clump(grove > 0.6f ? _climate.Pines : _climate.Trees, new(x, y), 3, luck);
                else if (Chance.At(luck, 9) < 0.26f * grove * grove + 0.03f)
                    Clump(Any([_climate.Trees, _climate.Bushes, _climate.Bushes, _climate.Boulders], luck + 1), new(x, y), 1 + (int)(3 * Chance.At(luck, 10)), luck);
            }
    }

    void Clump(Stamp[] kind, Vector2 at, int count, int luck)
    {
        for (var i = 0; i < count; i++)
            Plant(kind, at + 0.9f * new Vector2(Chance.At(luck, i, 1) - 0.5f, Chance.At(luck, i, 2) - 0.5f), luck * 3 + i);
    }

    void Plant(Stamp[] kind, Vector2 at, int luck) => Stand(Any(kind, luck), at, 0.62f + 0.38f * Chance.At(luck, 6));

    /// <summary>
    /// This needs a filled array and a chance below 1, or the index would run past the end.
    /// </summary>
    static T Any<T>(T[] kinds, int luck) => kinds[(int)(Chance.At(luck, 7) * kinds.Length)];

    void Raise()
    {
        // Lower on the picture is nearer, so it covers what is behind. The sort is stable: at
        // equal height the later Stand lies on top.
        foreach (var (stamp, spot, size) in _standing.OrderBy(thing => thing.Spot.Y))
            stamp.Draw(_canvas, spot, size);
    }
}
