using Marrowgate.Art.Battles;
using Marrowgate.Art.Packing;
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Ruins;

/// <summary>
/// The ruins' landmarks for the list of rooms, and the lands of the open ones, painted after the layout of the highest difficulty:
/// all three have the same obstacles, and it has every post of the others.
/// </summary>
public static class RuinPictures
{
    const int Size = 2048, FirstRuin = 44, Boss = 3, Obstacle = 4, Start = 5;
    /// <summary>These maps are seen from twice as near as a siege: a cell is two of the painter's.</summary>
    const int Cell = 2;

    /// <summary>
    /// Terrain: a letter for each obstacle, in the layout's order: broken wall, mountains, wood or lake; a capital sets the landmark
    /// there. Road: the cells past which it winds from the start to the boss, as x and y in turn.
    /// </summary>
    sealed record Map(int Number, string File, Func<Climate> Climate, string Terrain, int[] Road);

    sealed record Item(int Type, Plot Plot)
    {
        public Vector2 Middle => new(Plot.Cx, Plot.Cy);
    }

    static readonly Map[] Maps =
    [
        new(44, "content/files/TeamFightPanel/MapData/yj_44_3.txt", () => Climate.Autumn, "bbbblwwmBw", [1, -10, 1, -5, 3, 0, 2, 5, -3, 7, -3, 11]),
        new(45, "content/files/TeamFightPanel/MapData/yj_45_3.txt", () => Climate.Summer, "Lwlmwlww", [1, -10, 1, -6, 6, -2, 6, 5, -1, 7, -3, 11]),
        new(46, "content/files/TeamFightPanel/MapData/yj_46_3.txt", () => Climate.Highland, "mmmwBlm", [4, -10, 3, -4, -3, -2, -4, 3, -3, 7, -2, 11]),
    ];

    static readonly Action<Solid>[] Landmarks = [Relics.Gate, Relics.Bell, Relics.Tomb, Relics.Tower, Relics.Palace, Relics.Crater];
    static readonly Stamp[] Walls = [.. Enumerable.Range(1, 5).Select(seed => new Stamp(s => Relics.BrokenWall(s, Cell * Stamp.Unit, seed)))];

    public static readonly Bundle[] Bundles =
    [
        .. Maps.Select(map => new Bundle($"ruins/land{map.Number}", nameof(Ruins))
        {
            Pictures = () => [BattleGround.Picture($"TeamFightPanel/yj_{map.Number}", Size, map.Climate(), map.Number, ground => Lay(ground, map), Cell)],
        }),
        new("ruins/landmarks", nameof(Ruins)) { Pictures = () => Landmarks.Select((build, at) => Still.Framed($"FBTeamPanel/{FirstRuin + at}", () => Solid.Of(build), 220, 160)) },
    ];

    static Item ItemAt(int x, int y, int width = 1, int height = 1, int type = 0) => new(type, BattleGround.Cells(x * Cell, y * Cell, width * Cell, height * Cell));

    static List<Item> Read(Map map) =>
        [.. Embedded.Rows(map.File, '_').Select(cells => Array.ConvertAll(cells, int.Parse)).Select(n => ItemAt(n[0], n[1], n[2], n[3], n[4]))];

    static void Lay(BattleGround ground, Map map)
    {
        var items = Read(map);
        var (start, boss) = (items.First(item => item.Type == Start), items.First(item => item.Type == Boss));
        ground.Clearing(start.Plot.In(-1.5f));
        ground.Clearing(boss.Plot.In(-2));
        ground.Road([start.Middle, .. map.Road.Chunk(2).Select(cell => ItemAt(cell[0], cell[1]).Middle), boss.Middle]);
        foreach (var post in items.Where(item => item.Type < Boss))
            ground.Spare(post.Plot.In(-1));
        foreach (var (item, letter) in items.Where(item => item.Type == Obstacle).Zip(map.Terrain))
        {
            Action<Plot> lay = letter switch { 'b' => plot => Wall(ground, plot), 'B' => ground.Clearing, 'm' => ground.Mountains, 'w' => ground.Wood, _ => ground.Lake };
            lay(item.Plot);
            if (char.IsUpper(letter))
                ground.Stand(Landmark(map, item.Plot), item.Middle);
        }
    }

    /// <summary>As large as its plot has room for.</summary>
    static Stamp Landmark(Map map, Plot plot)
    {
        const float across = 11.4f, largest = 2;
        var size = MathF.Min(largest, MathF.Min(plot.Width, plot.Depth) * Stamp.Unit / across);
        return new(s => s.Within(Matrix4x4.CreateScale(size), () => Landmarks[map.Number - FirstRuin](s)));
    }

    static void Wall(BattleGround ground, Plot plot)
    {
        ground.Spare(plot.In(-0.5f));
        for (var x = plot.X0 + Cell / 2f; x < plot.X1; x += Cell)
            ground.Stand(Walls[(int)(Chance.At((int)x, (int)plot.Y0) * Walls.Length)], new(x, plot.Cy));
    }
}
