/*
 * Builds the whole ground of the field map as one solid, from the items that FieldLayout reads.
 * Flat colour goes onto a ground map, which also knows the kind of soil at a spot, while hills,
 * trees, houses and bridges go straight into the solid. Build runs the steps in a fixed order:
 * later paint lies over earlier paint, and Scatter asks the soil where grass is left, so it must
 * follow everything that paints water, dust or furrows. At the end the ground map is laid into the
 * same solid.
 */
using Marrowgate.Art.Solids;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Field;

/// <summary>The land of the field map. What blocks the way is painted where the layout says so.</summary>
public sealed class FieldGround
{
    /// <summary>
    /// The ground reaches from -262 to 262 both ways, a little under 44 cells of six units from the
    /// middle.
    /// </summary>
    const float Edge = 262, Unit = FieldLayout.Unit;
    static readonly Vector3 Meadow = Mix(Mix(Grass, GrassLight, 0.45f), Earth, 0.16f), Track = Mix(Parchment, EarthLight, 0.55f), River = Mix(Water, Earth, 0.12f) * 0.95f;

    readonly Solid _world = new();
    readonly GroundMap _land = new(-Edge, -Edge, Edge, Edge, Meadow, 8);
    readonly List<FieldItem> _items = FieldLayout.Read();

    public static Solid Build()
    {
        var ground = new FieldGround();
        ground.Meadows();
        ground.Grid();
        ground.Clearings();
        ground.Waters();
        ground.Roads();
        // Raising a village also paints dust and furrows, so this loop has to stay ahead of
        // Scatter.
        foreach (var item in ground._items)
            ground.Raise(item);
        ground.Scatter();
        ground._land.Lay(ground._world);
        return ground._world;
    }

    /// <summary>Large soft patches: sunny grass, moist hollows, dry ground.</summary>
    void Meadows()
    {
        Vector3[] tones = [Mix(GrassLight, Meadow, 0.35f), Mix(Grass, Meadow, 0.3f), Mix(EarthLight, Meadow, 0.5f), Mix(Jade, Meadow, 0.75f)];
        for (var i = 0; i < 260; i++)
        {
            // For chances from 0 to 1 the middle falls anywhere on the ground and the radius lies
            // between 8 and 30 units.
            var (x, y, r) = (Edge * (2 * Chance.At(i, 51) - 1), Edge * (2 * Chance.At(i, 52) - 1), 8 + 22 * Chance.At(i, 53));
            using var patch = Brush.Oval(x, y, r, r * (0.55f + 0.45f * Chance.At(i, 54)));
            _land.Fill(patch, tones[i % tones.Length], Soil.Grass, 5, 0.5f);
        }
    }

    void Grid()
    {
        // The lines run on multiples of six units, where the plots of the layout have their edges
        // too. The outermost, at 44 * 6 = 264, fall just beyond the ground's edge.
        for (var i = -44; i <= 44; i++)
        {
            // The soil stays grass, because Scatter plants around the crossings of these very
            // lines.
            _land.Line(GroundMap.Straight(new(i * Unit, -Edge), new(i * Unit, Edge)), 0.13f, Mix(Meadow, Snow, 0.5f), Soil.Grass, 0, 0.3f);
            _land.Line(GroundMap.Straight(new(-Edge, i * Unit), new(Edge, i * Unit)), 0.13f, Mix(Meadow, Snow, 0.5f), Soil.Grass, 0, 0.3f);
        }
    }

    // ---------- ways and waters ----------
    /// <summary>Tracks lead from the city to every village, round whatever blocks the way; where there is no way there is no track.</summary>
    void Roads()
    {
        foreach (var village in _items.Where(item => item.Site is Site.Village or Site.Portal))
        {
            var (gate, to) = (new Vector2(0, -11), village.Middle);
            // At right angles to the line from the origin to the goal and just as long, so a bend
            // is a share of that distance. For a goal at (60, 80) side is (80, -60), and a bend of
            // 0.08 moves the point by 8 units.
            var side = new Vector2(to.Y, -to.X);
            // The query is lazy: ways are made and tested one by one until the first free one is
            // found. If all 64 are blocked, the result is null and nothing is painted.
            var ways = from first in Bends from second in Bends select new[] { gate, Vector2.Lerp(gate, to, 0.33f) + side * first, Vector2.Lerp(gate, to, 0.66f) + side * second, to };
            if (ways.FirstOrDefault(way => !Blocked(way)) is { } free)
                _land.Road(1.2f, Track, Soil.Dust, free);
        }
    }

    /// <summary>
    /// The order matters, since the first free way wins: for each first bend all second bends are
    /// tried, slight ones before wide ones, left and right in turn.
    /// </summary>
    static readonly float[] Bends = [0.08f, -0.08f, 0.18f, -0.18f, 0.3f, -0.3f, 0.45f, -0.45f];

    bool Blocked(Vector2[] way)
    {
        using var curve = GroundMap.Curve(way);
        using var measure = new SKPathMeasure(curve);
        // The way is tested every 2 units. The first 12 and the last 9 are left out, or the places
        // where it begins and ends could block it themselves; a way of 21 units or less is
        // therefore free without a test.
        for (var at = 12f; at < measure.Length - 9; at += 2)
        {
            measure.GetPosition(at, out var p);
            if (_items.Any(item => item.Site is not (Site.City or Site.Rebels) && Inside(item.Plot.In(item.Terrain is null ? 3 : -1), new(p.X, p.Y))))
                return true;
        }
        return false;
    }

    /// <summary>
    /// A point on the border counts as outside, and a plot drawn in until its sides meet or cross
    /// holds no point at all.
    /// </summary>
    static bool Inside(Plot p, Vector2 at) => at.X > p.X0 && at.X < p.X1 && at.Y > p.Y0 && at.Y < p.Y1;

    /// <summary>Single cells of water in a row are a river; a gap in it is a ford with a bridge. Larger ones are lakes.</summary>
    void Waters()
    {
        // The course follows the order of the rows in the layout, so the cells of the river have
        // to be listed from one end to the other.
        var course = _items.Where(item => item.Terrain == Terrain.Water && item.Plot.Width <= Unit).Select(item => item.Middle).ToArray();
        if (course.Length > 2)
        {
            // Its ends lie beyond the map.
            course = [course[0] + 3 * (course[0] - course[1]), .. course, course[^1] + 3 * (course[^1] - course[^2])];
            // Bank, water and deep middle are painted from wide to narrow, so that each leaves a
            // rim of the one below.
            _land.Road(6.6f, Mix(Meadow, EarthLight, 0.6f), Soil.Dust, course);
            _land.Road(5.4f, River, Soil.Water, course);
            _land.Road(2.6f, River * 0.93f, Soil.Water, course);
        }
        // The first and last stretch are the added ones beyond the map and get no bridge. The
        // limit is 13.2 units: neighbouring cells are 6 or 8.5 apart and one missing cell makes
        // 12, but two missing cells in a straight row make 18 and are bridged.
        for (var i = 2; i < course.Length - 1; i++)
            if (Vector2.Distance(course[i - 1], course[i]) > 2.2f * Unit)
                Bridge((course[i - 1] + course[i]) / 2, course[i] - course[i - 1]);
        var lakes = _items.Where(item => item.Terrain == Terrain.Water && item.Plot.Width > Unit).ToList();
        // Each layer is painted for all lakes before the next one begins; otherwise the shore of
        // one lake would be drawn across the water of another that touches it.
        foreach (var (grow, colour, soil) in new[] { (-0.9f, Mix(Meadow, EarthLight, 0.6f), Soil.Dust), (0f, River, Soil.Water), (2.6f, River * 0.93f, Soil.Water) })
            foreach (var lake in lakes)
                _land.Rect(lake.Plot.In(grow), colour, soil, 0, 1, 6 - grow);
    }

    void Bridge(Vector2 middle, Vector2 flow)
    {
        // The bridge crosses at right angles to the flow. The flow is never zero here, as Waters
        // calls this only for gaps above 13.2 units, so it can be normalized.
        var along = Vector2.Normalize(new(-flow.Y, flow.X));
        var side = Vector2.Normalize(flow) * 1.5f;
        // Here u runs across the 3 units of width and t along the 9 units of length, against 5.4
        // of water. The arch is 0.1 high at both ends and 1.2 in the middle.
        Vector3 At(float u, float t, float lift = 0) => new(middle + along * (t - 0.5f) * 9 + side * (2 * u - 1), 0.1f + 1.1f * MathF.Sin(t * MathF.PI) + lift);
        _world.Sheet((u, t) => At(u, t), 2, 16, Stuffs.Planks(Mix(WoodLight, EarthLight, 0.5f), false), (u, t) => new(u * 3, t * 9));
        foreach (var u in new[] { 0, 1 })
        {
            _world.Bar(t => At(u, t, 0.6f), 0.11f, 0.11f, 12, Stuffs.Timber(Vermilion));
            for (var i = 0; i <= 7; i++)
                _world.Bar(At(u, i / 7f, -0.2f), At(u, i / 7f, 0.75f), 0.11f, Stuffs.Timber(VermilionDark), 5);
        }
    }

    /// <summary>Worn earth where something stands that has a picture of its own.</summary>
    void Clearings()
    {
        // Villages paint their own ground later and obstacles have theirs. The soil remains grass
        // here, so it is the plot test in Scatter that keeps plants away.
        foreach (var item in _items.Where(item => item.Site is not (Site.Obstacle or Site.Village)))
            _land.Rect(item.Plot.In(item.Site == Site.Rebels ? 0.8f : 1.6f), Mix(Track, Meadow, 0.25f), Soil.Grass, 1.2f, 0.75f, 3);
    }

    // ---------- what rises ----------
    void Raise(FieldItem item)
    {
        // Taken from the plot's corner alone, so an item keeps its shape when other rows of the
        // layout change. A corner at (12, -18) gives 66.
        var seed = (int)(item.Plot.X0 * 7 + item.Plot.Y0);
        switch (item)
        {
            case { Terrain: Terrain.Mountain }:
                Mountain(item.Plot, seed);
                break;
            case { Terrain: Terrain.Wood }:
                Wood(item.Plot, seed);
                break;
            case { Site: Site.Village }:
                Village(item.Plot);
                break;
            case { Site: Site.Portal }:
                StoneRing(item.Middle);
                break;
        }
    }

    void Mountain(Plot p, int seed)
    {
        var r = p.Width * 0.42f;
        _world.Hill(p.Cx, p.Cy, r * 1.25f, r * 0.62f, Meadow, seed);
        foreach (var (dx, dy, size) in new[] { (-0.55f, 0.5f, 0.62f), (0.6f, 0.35f, 0.58f), (0.1f, -0.62f, 0.48f) })
            _world.Hill(p.Cx + dx * r, p.Cy + dy * r, r * size * 1.15f, r * size * 0.52f, Meadow, seed + (int)(dx * 10));
        for (var i = 0; i < 130; i++)
        {
            // The pines stand in a ring between 0.4 and 0.64 of the plot's width and depth from
            // its middle, so some grow beyond the plot's edge at 0.5. The cloud then thins them
            // into groups.
            var (a, far) = (Chance.At(i, seed, 1) * MathF.Tau, 0.4f + 0.24f * Chance.At(i, seed, 2));
            var at = new Vector2(p.Cx + p.Width * far * MathF.Cos(a), p.Cy + p.Depth * far * MathF.Sin(a));
            if (Chance.Cloud(at.X * 0.09f + 70, at.Y * 0.09f + 70, seed) > 0.56f)
                _world.Pine(at.X, at.Y, 1.2f + 0.6f * Chance.At(i, 5), i);
        }
    }

    /// <summary>The edge wavers in and out, so that no wood looks like a field of trees.</summary>
    void Wood(Plot p, int seed)
    {
        for (var x = p.X0 - 1.5f; x < p.X1 + 1.5f; x += 1.35f)
            for (var y = p.Y0 - 1.5f; y < p.Y1 + 1.5f; y += 1.35f)
            {
                var i = (int)(x * 13 + y * 7);
                // Zero in the middle of the plot and 1 at its edges, for each direction by itself.
                var inside = new Vector2(MathF.Abs(x - p.Cx) / p.Width, MathF.Abs(y - p.Cy) / p.Depth) * 2;
                // The cubes make a square with round corners: before the cloud shifts it, the
                // middle of an edge has 1 and a corner 1.26. For clouds from 0 to 1 the shift is
                // at most 0.375, so a corner is planted only where the cloud is below about 0.13.
                var shape = MathF.Pow(MathF.Pow(inside.X, 3) + MathF.Pow(inside.Y, 3), 1 / 3f) + 0.75f * (Chance.Cloud(x * 0.17f + 60, y * 0.17f + 60, seed + 3) - 0.5f);
                if (shape > 0.98f)
                    continue;
                var (tx, ty) = (x + 1.1f * (Chance.At(i, 3) - 0.5f), y + 1.1f * (Chance.At(i, 4) - 0.5f));
                // A second, broader cloud picks the kind, so pines and leafy trees stand in
                // patches instead of being mixed tree by tree.
                if (Chance.Cloud(x * 0.11f + 60, y * 0.11f + 60, seed) > 0.5f)
                    _world.Pine(tx, ty, 1.3f + 0.6f * Chance.At(i, 5), i);
                else
                    _world.Tree(tx, ty, 1.15f + 0.6f * Chance.At(i, 6), i);
            }
    }

    void Village(Plot p)
    {
        _land.Rect(p.In(1.5f), Track, Soil.Dust, 0, 1, 3);
        // Houses, field and trees keep fixed distances from the middle and do not grow with the
        // plot; only the dust below them does.
        foreach (var (dx, dy, grade) in new[] { (-4.6f, 4.2f, 1), (0.2f, 5, 2), (4.9f, 3.7f, 3), (-4.9f, -0.8f, 3), (4.8f, -1.6f, 1), (-3.2f, -5, 2) })
            Sites.Put(_world, 10, grade, p.Cx + dx, p.Cy + dy, 1.25f);
        Sites.Put(_world, 504, 1, p.Cx + 0.2f, p.Cy + 0.2f, 1.1f);
        _land.Rect(new(p.Cx + 1, p.Cy - 7.2f, p.Cx + 7, p.Cy - 3.6f), Mix(Brass, Meadow, 0.4f), Soil.Furrows, 0, 1, 0.4f);
        foreach (var (dx, dy) in new[] { (7.2f, 7), (-7.3f, 6.8f), (-7.4f, -6.6f), (7.6f, 0.4f) })
            _world.Tree(p.Cx + dx, p.Cy + dy, 1.4f, (int)(dx * 3 + dy));
    }

    /// <summary>Old stones around a light: who steps in comes out of the other one.</summary>
    void StoneRing(Vector2 middle)
    {
        // Nine stones, 40 degrees apart on a circle of 3.6 units. Their heights depend on the
        // index alone, so every ring looks the same.
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i / 9f * MathF.Tau);
            _world.Box(middle.X + 3.6f * cos - 0.4f, middle.Y + 3.6f * sin - 0.4f, 0, middle.X + 3.6f * cos + 0.4f, middle.Y + 3.6f * sin + 0.4f, 1.8f + 0.9f * Chance.At(i, 9), Stuffs.Rock(Mix(Parchment, Hex(0x8F8B80), 0.5f)));
        }
        _world.Cylinder(middle.X, middle.Y, 0, 0.25f, 2.2f, 2, Stuffs.Stone, new Stuff((_, uv) => Mix(Snow, JadeLight, uv.Y), 0.6f), 24);
    }

    /// <summary>Lonely trees and bushes between the cells' middles, where nobody stands.</summary>
    void Scatter()
    {
        for (var i = 0; i < 2600; i++)
        {
            // Rounding puts the spot on a corner where four cells meet, then moves it by at most
            // half a unit. It stays within 43 * 6 + 0.5 = 258.5, so the soil is never asked for
            // beyond the ground.
            var at = new Vector2(MathF.Round((Chance.At(i, 1) * 2 - 1) * 43) * Unit, MathF.Round((Chance.At(i, 2) * 2 - 1) * 43) * Unit) + new Vector2(Chance.At(i, 3) - 0.5f, Chance.At(i, 4) - 0.5f);
            if (_land.SoilAt(at.X, at.Y) != Soil.Grass || _items.Any(item => Inside(item.Plot.In(-0.8f), at)))
                continue;
            // One draw decides both kind and colour: below 0.12 a golden bush, to 0.45 a plain
            // one, to 0.65 a boulder, and above that a group of one to three trees.
            var kind = Chance.At(i, 5);
            if (kind < 0.45f)
                _world.Bush(at.X, at.Y, 0.35f + 0.3f * Chance.At(i, 6), kind < 0.12f ? Gold : null, i);
            else if (kind < 0.65f)
                _world.Boulder(at.X, at.Y, 0.25f + 0.3f * Chance.At(i, 7), null, i);
            else
                for (var k = 0; k < 1 + i % 3; k++)
                    _world.Tree(at.X + 1.1f * k - 1, at.Y + 0.9f * (k % 2), 1 + 0.3f * Chance.At(i, k), i + k);
        }
    }
}
