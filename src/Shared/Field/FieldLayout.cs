using System.Globalization;
using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>What stands where on the field around the city, and the ways between.</summary>
public sealed class FieldLayout
{
    public const string Asset = "NewFieldBuild/FieldBuildInfo";
    const float Edge = 2048;

    /// <summary>Everything, the nearest to the middle first.</summary>
    public readonly List<FieldBuildItem> fbItems = [];
    /// <summary>What no way may end on.</summary>
    public readonly List<FieldBuildItem> bounds = [];
    public PlayerMainCity? MainCity { get; private set; }

    // ---- the text: one item a line, "kind_x_y_width_height_number" ----

    /// <summary>Throws at the first bad line; the items before it stay.</summary>
    public void Read(string text)
    {
        foreach (var line in text.Trim().Split('\n'))
            Add(Parse(line));
        foreach (var item in fbItems)
            item.CanMovetoPos.AddRange(GetAroundItenSize(item));
        int obstacles = 0;
        foreach (var item in fbItems.Where(item => item.FBType == FieldBuildItem.Obstacle))
            item.Num = ++obstacles;
        var nearestFirst = fbItems.OrderBy(item => item.DistanceAbsPos(default)).ToList();
        fbItems.Clear();
        fbItems.AddRange(nearestFirst);
    }

    public string Write() => string.Concat(fbItems.Select(item => string.Create(CultureInfo.InvariantCulture,
        $"{item.FBType}_{item.AbsPos.X}_{item.AbsPos.Y}_{item.ItemSize.X}_{item.ItemSize.Y}_{item.Num}\n")));

    static FieldBuildItem Parse(string line)
    {
        if (line.Split('_').Take(6).Select(field => int.Parse(field, CultureInfo.InvariantCulture)).ToArray()
            is not [var kind, var x, var y, var width, var height, var number])
            throw new FormatException($"\"{line}\" has fewer than six fields");
        Vector2Int anchor = new(x, y), size = new(width, height);
        var item = kind switch
        {
            >= FieldBuildItem.Farm and <= FieldBuildItem.Mine => new SourceFieldBuildItem(anchor, kind),
            FieldBuildItem.Fortress => new BarbarinFieldBuildItem(anchor),
            FieldBuildItem.Leader => new RewardBoxFieldItem(anchor),
            FieldBuildItem.Tower => new FieldTower(anchor, size),
            FieldBuildItem.City => new PlayerMainCity(anchor, size),
            _ => new FieldBuildItem(anchor, size, kind),
        };
        item.Num = number;
        return item;
    }

    void Add(FieldBuildItem item)
    {
        fbItems.Add(item);
        MainCity = item as PlayerMainCity ?? MainCity;
        if (item.FBType is FieldBuildItem.Obstacle or FieldBuildItem.Village or FieldBuildItem.Tower or FieldBuildItem.Portal)
            bounds.Add(item);
    }

    // ---- look-ups ----

    public static bool PointIsInMap(Vector2 pos) => MathF.Abs(pos.X) < Edge && MathF.Abs(pos.Y) < Edge;

    public FieldBuildItem? GetBoundBuildByPos(Vector2Int cell) => bounds.Find(item => item.IsInIt(cell));
    public FieldBuildItem? GetItemsByAround(Vector2Int cell) => fbItems.Find(item => item.IsInIt(cell));
    public bool IsCanCross(IFiledItem other) => !fbItems.Exists(item => item.FBType != FieldBuildItem.RebelPoint && item.ItemIsInt(other));

    /// <summary>Whether something stands on a cell. A rebel point is only a place.</summary>
    public bool IsInFieldBuild(Vector2Int cell)
    {
        foreach (var item in fbItems)
            if (item.FBType != FieldBuildItem.RebelPoint && item.IsInIt(cell))
                return true;
        return false;
    }

    /// <summary>The ring of free cells around an item. The first, its lowest corner, counts even when it is taken.</summary>
    public List<Vector2Int> GetAroundItenSize(IFiledItem? item)
    {
        if (item is null)
            return [];
        return [.. MapGrid.RingAround(item).Where((cell, i) => i == 0 || !IsInFieldBuild(cell))];
    }

    /// <summary>
    /// The cells from start to end, both included; none when there is no way. The start may lie inside an item. No way leaves the
    /// map, not even to get behind the mountains at its edge.
    /// </summary>
    public List<IFiledItem> FindWayA(Vector2Int startPos, Vector2Int endPos, int rounds = WaySearch.Rounds) =>
        GetBoundBuildByPos(endPos) is null && IsInMap(endPos)
            ? WaySearch.Find(startPos, endPos, cell => !IsInMap(cell) || IsInFieldBuild(cell), rounds)
            : [];

    static bool IsInMap(Vector2Int cell) => PointIsInMap(MapGrid.GetRealPos(cell));
}
