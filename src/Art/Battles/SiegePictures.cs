using Marrowgate.Art.Packing;
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Battles;

/// <summary>
/// The four siege maps, painted after their layouts: "CityFight/2/2d" is the land, "2C" the centre, and "2q_1" and "2q_2" are the
/// ends of the long wall before and behind it, which lie on the map's middle.
/// </summary>
public static class SiegePictures
{
    const int Size = 2048, City = 1, Checkpoint = 2, Fortress = 4, Obstacle = 5;
    /// <summary>Cells from one tower of the long wall to the next.</summary>
    const int Stretch = 5;

    /// <summary>Terrain: a letter for each pair of obstacles, in the layout's order: mountains, wood or lake.</summary>
    sealed record Map(int Number, string File, Func<Climate> Climate, string Terrain);

    sealed record Item(int Type, Plot Plot)
    {
        public bool IsWall => Type == Obstacle && Plot.Width == 1;
        public Vector2 Cells => new(Plot.Width, Plot.Depth);
    }

    static readonly Map[] Maps =
    [
        new(2, "content/files/CityFight/Data/Map_2.txt", () => Climate.Spring, "wlmw"),
        new(3, "content/files/CityFight/Data/Map_3.txt", () => Climate.Summer, "lmwwm"),
        new(4, "content/files/CityFight/Data/Map_4.txt", () => Climate.Autumn, "wlmw"),
        new(5, "content/files/CityFight/Data/Map_5.txt", () => Climate.Highland, "mmmmmmwl"),
    ];

    static readonly Stamp Wall = new(s => Strongholds.LongWall(s, Stretch * Stamp.Unit));
    static readonly Stamp BareWall = new(s => Strongholds.LongWall(s, Stretch * Stamp.Unit), shadow: false);

    /// <summary>A bundle for each map: a siege opens only its own.</summary>
    public static readonly Bundle[] Bundles =
    [
        .. Maps.Select(map => new Bundle($"battles/siege{map.Number}", nameof(Battles)) { Pictures = () => Of(map) }),
        new("battles/fortress", nameof(Battles)) { Pictures = () => [FortressOf(Read(Maps[0]).First(item => item.Type == Fortress))] },
    ];

    /// <summary>Anchor, size and type lead each line but the first.</summary>
    static List<Item> Read(Map map) =>
        [.. Embedded.Rows(map.File, '_').Skip(1).Select(cells => Array.ConvertAll(cells[..5], int.Parse)).Select(n => new Item(n[4], BattleGround.Cells(n[0], n[1], n[2], n[3])))];

    static Sprite FortressOf(Item item) =>
        Stamp.Building("CityFight/Data/yaosai", item.Cells, s => Strongholds.Fortress(s, item.Plot.Width * Stamp.Unit / 2));

    static IEnumerable<Sprite> Of(Map map)
    {
        var (items, name) = (Read(map), $"CityFight/{map.Number}/{map.Number}");
        var centre = items.First(item => item.Type is City or Checkpoint);
        var half = centre.Plot.Depth * Stamp.Unit / 2;
        yield return BattleGround.Picture(name + "d", Size, map.Climate(), map.Number, ground => Lay(ground, map, items, centre));
        yield return centre.Type == City
            ? Stamp.Building(name + "C", centre.Cells, s => Strongholds.City(s, half, map.Number - Maps[0].Number))
            : Stamp.Building(name + "C", centre.Cells, s => Strongholds.Checkpoint(s, half));
        yield return WallEnd(name + "q_1", Towers(items, centre).Where(at => at.Y < 0));
        if (centre.Type == City)
            yield return WallEnd(name + "q_2", Towers(items, centre).Where(at => at.Y > 0));
    }

    /// <summary>Where the stretches of the long wall begin. Those next to the centre reach its walls.</summary>
    static IEnumerable<Vector2> Towers(List<Item> items, Item centre)
    {
        var overlap = centre.Type == City ? 0.85f : 0.45f;
        return from wall in items
               where wall.IsWall
               from i in Enumerable.Range(0, (int)wall.Plot.Depth / Stretch)
               select new Vector2(wall.Plot.Cx, wall.Plot.Cy < 0 ? wall.Plot.Y1 + overlap - (i + 1) * Stretch : wall.Plot.Y0 + i * Stretch);
    }

    /// <summary>The land shows the same wall with its shadow; this is what has to be drawn in order with the centre.</summary>
    static Sprite WallEnd(string name, IEnumerable<Vector2> towers) => new(name, 520, 440, 0, 0, 0, (canvas, body) =>
    {
        canvas.Translate(body.MidX, body.MidY);
        foreach (var at in towers.OrderByDescending(at => at.Y))
            BareWall.Draw(canvas, Stamp.Seen(at));
    });

    static void Lay(BattleGround ground, Map map, List<Item> items, Item centre)
    {
        foreach (var item in items.Where(item => item.Type != Obstacle))
            ground.Clearing(item.Plot);
        foreach (var fortress in items.Where(item => item.Type == Fortress))
            ground.Road(WayTo(centre.Plot, fortress.Plot));
        if (centre.Type == City)
            Acres(ground, centre.Plot, items);
        foreach (var wall in items.Where(item => item.IsWall))
            ground.Spare(wall.Plot.In(-1.8f, 0));
        foreach (var at in Towers(items, centre))
            ground.Stand(Wall, at);
        foreach (var (i, item) in items.Where(item => item is { Type: Obstacle, IsWall: false }).Index())
        {
            Action<Plot> lay = map.Terrain[i / 2 % map.Terrain.Length] switch { 'm' => ground.Mountains, 'l' => ground.Lake, _ => ground.Wood };
            lay(item.Plot);
        }
    }

    /// <summary>A fortress opens toward the higher x, so the road from the lower one first turns around it.</summary>
    static Vector2[] WayTo(Plot centre, Plot fortress)
    {
        var (gate, side) = (new Vector2(fortress.X1, fortress.Cy), MathF.Sign(fortress.Cx));
        Vector2[] start = side > 0
            ? [gate, gate + new Vector2(1.4f, 0.8f), gate + new Vector2(1.2f, 3.8f), new(gate.X - 2.5f, centre.Cy - 0.4f)]
            : [gate, gate + new Vector2(2.5f, -0.4f), new(gate.X + 6.5f, centre.Cy + 1.2f)];
        return [.. start, new(centre.Cx + side * (centre.Width / 2 + 3.5f), centre.Cy), new(centre.Cx, centre.Cy)];
    }

    /// <summary>The fields that feed a city lie along its long wall.</summary>
    static void Acres(BattleGround ground, Plot city, List<Item> items)
    {
        for (var i = 0; i < 24; i++)
        {
            var (column, row, side, end) = (i % 2, i / 2 % 3, i / 6 % 2 * 2 - 1, i / 12 * 2 - 1);
            var middle = new Vector2(city.Cx + side * (2.7f + 2.2f * column), city.Cy + end * (city.Depth / 2 + 3 + 2.2f * row));
            var acre = Plot.Around(middle, 1);
            if (Chance.At(i, (int)city.Width) < 0.7f && !items.Exists(item => Touch(item.Plot.In(-0.6f), acre)))
                ground.Acre(acre, i + row);
        }
    }

    static bool Touch(Plot a, Plot b) => a.X0 < b.X1 && b.X0 < a.X1 && a.Y0 < b.Y1 && b.Y0 < a.Y1;
}
