namespace Marrowgate.Shared;

/// <summary>Names the layout of a team dungeon: the ruin's id and the difficulty.</summary>
public readonly record struct TeamMapKey(int mapNum, int diffcult)
{
    public const int Difficulties = 3;

    public string Asset => $"TeamFightPanel/MapData/yj_{mapNum}_{diffcult}";

    /// <summary>The ruins 47 to 49 are sealed.</summary>
    public static IEnumerable<TeamMapKey> Of(IEnumerable<WorldMapLandFace> places) =>
        from place in places
        where place is { faceType: LandFaceType.Ruins, LandFaceId: not (47 or 48 or 49) }
        from difficulty in Enumerable.Range(1, Difficulties)
        select new TeamMapKey(place.LandFaceId, difficulty);

    public override string ToString() => $"遗迹_{mapNum}_{diffcult}";
}

/// <summary>An area of cells.</summary>
public class FiledItemBase : IFiledItem
{
    public Vector2Int AbsPos { get; set; }
    public Vector2Int ItemSize { get; set; }
    public bool IsActive { get; set; }

    public bool IsInIt(Vector2Int cell) => MapGrid.Covers(AbsPos, ItemSize, cell);
}

public enum TeamMapItemType { None = 0, SmallAI = 1, SuperAI = 2, BoosAI = 3, Bounds = 4, Creator = 5 }

public sealed class TeamFightMapItem : FiledItemBase
{
    public readonly TeamMapItemType type;

    public TeamFightMapItem(Vector2Int abs, Vector2Int size, TeamMapItemType _type) => (AbsPos, ItemSize, type) = (abs, size, _type);

    /// <summary>The square that an enemy watches.</summary>
    public Vector2Int AiCheckSize => type switch
    {
        TeamMapItemType.SmallAI => new(9, 9),
        TeamMapItemType.SuperAI => new(7, 7),
        TeamMapItemType.BoosAI => new(5, 5),
        _ => new(1, 1),
    };
}

/// <summary>The layout of a team dungeon: where enemies stand, what blocks the way, and where the players start.</summary>
public sealed class TeamFightMapData
{
    const int HalfWidth = 18, HalfHeight = 24;

    public TeamMapKey mapKey;
    public readonly Dictionary<Vector2Int, TeamFightMapItem> mapItemsDic = [];
    public Vector2Int PlayerCreatePos;
    public readonly List<IFiledItem> Bounds = [];
    public readonly List<TeamFightMapItem> AiItems = [];

    /// <summary>The cells from start to end, both included, around the obstacles and never off the map; none when there is no way.</summary>
    public List<IFiledItem> FindWay(Vector2Int start, Vector2Int end) =>
        WaySearch.Find(start, end, cell => !MapGrid.IsWithin(cell, HalfWidth, HalfHeight) || Bounds.Exists(item => item.IsInIt(cell)));

    /// <summary>An item a line, "x_y_width_height_type"; any other line is skipped. Null without a text.</summary>
    public static TeamFightMapData? Read(TeamMapKey key, string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        var map = new TeamFightMapData { mapKey = key };
        foreach (var line in text.Split('\n'))
            if (NumberParse.ToWholeNumbers(line) is [var x, var y, var width, var height, var type])
                map.AddItems(new(new(x, y), new(width, height), (TeamMapItemType)type));
        return map;
    }

    /// <summary>Of two items with the same anchor the first stays.</summary>
    public void AddItems(TeamFightMapItem? item)
    {
        if (item is null || !mapItemsDic.TryAdd(item.AbsPos, item))
            return;
        if (item.type is TeamMapItemType.SmallAI or TeamMapItemType.SuperAI or TeamMapItemType.BoosAI)
            AiItems.Add(item);
        else if (item.type == TeamMapItemType.Bounds)
            Bounds.Add(item);
        else if (item.type == TeamMapItemType.Creator)
            PlayerCreatePos = item.AbsPos;
    }
}
