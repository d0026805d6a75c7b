using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>The diamond cells of the field and of all battle maps. X runs to the lower right, Y to the upper right.</summary>
public static class MapGrid
{
    public const float CellWidth = 113, CellHeight = 83;
    /// <summary>From a cell's bottom corner to its left one.</summary>
    public static Vector2 CellLeftVector => new(-CellWidth / 2, CellHeight / 2);
    public static Vector2 CellRightVector => new(CellWidth / 2, CellHeight / 2);
    /// <summary>From the middle of a cell to that of its neighbour.</summary>
    public static readonly float StepLength = CellRightVector.Length();

    /// <summary>The cell in which a point of the grid lies.</summary>
    public static Vector2Int StdAbsPos(Vector2 absPos) => new((int)MathF.Ceiling(absPos.X), (int)MathF.Floor(absPos.Y));
    public static Vector2 GetAbsPos(Vector2 pos) => MathYXY.GetAbsPos(-CellLeftVector, CellRightVector, pos);
    public static Vector2 GetRealPos(Vector2 absPos) => MathYXY.GetReadPosByAbsPos(-CellLeftVector, CellRightVector, absPos);
    /// <summary>A cell's bottom corner.</summary>
    public static Vector2 GetRealPos(Vector2Int cell) => GetRealPos(new Vector2(cell.X, cell.Y));

    public static Vector2 CentreOf(Vector2Int cell) => GetRealPos(cell) + new Vector2(0, CellHeight / 2);
    public static Vector2Int CellAt(Vector2 pos) => StdAbsPos(GetAbsPos(pos));
    public static int Steps(Vector2Int from, Vector2Int to) => Math.Abs(from.X - to.X) + Math.Abs(from.Y - to.Y);

    /// <summary>Whether a cell lies on an upright map that reaches so many half cells from its middle. A request may name any cell.</summary>
    public static bool IsWithin(Vector2Int cell, int halfWidth, int halfHeight) =>
        Math.Abs((long)cell.X + cell.Y) <= halfWidth && Math.Abs((long)cell.Y - cell.X) <= halfHeight;

    /// <summary>An area reaches from its anchor toward smaller x and larger y.</summary>
    public static bool Covers(Vector2Int anchor, Vector2Int size, Vector2Int cell) =>
        cell.X > anchor.X - size.X && cell.X <= anchor.X && cell.Y >= anchor.Y && cell.Y < anchor.Y + size.Y;

    /// <summary>The cells just outside an item, its lowest corner first.</summary>
    public static IEnumerable<Vector2Int> RingAround(IFiledItem item)
    {
        var ((x, y), (width, height)) = (item.AbsPos, item.ItemSize);
        IEnumerable<Vector2Int> Row(int at) => Enumerable.Range(0, width + 1).Select(i => new Vector2Int(x - i, at));
        IEnumerable<Vector2Int> Column(int at) => Enumerable.Range(0, height + 1).Select(i => new Vector2Int(at, y + i));
        Vector2Int[] ring = [new(x + 1, y - 1), .. Row(y - 1), .. Column(x + 1), .. Column(x - width), .. Row(y + height)];
        return ring.Distinct();
    }

    /// <summary>Cuts a path into straight stretches from cell centre to cell centre.</summary>
    /// <param name="fault">Hears of each step between cells that aren't neighbours.</param>
    public static List<ArmyMoveBaseWayInfo> GetMoveWays(IReadOnlyList<IFiledItem>? CellWays, Action<string>? fault = null)
    {
        var ways = new List<ArmyMoveBaseWayInfo>();
        for (int i = 1; i < CellWays?.Count; i++)
        {
            var (from, to) = (CellWays[i - 1].AbsPos, CellWays[i].AbsPos);
            int? step = DirectionOf(from, to);
            if (step is null)
                fault?.Invoke("移动格子路径错误");
            int direction = step ?? ArmyMoveBaseWayInfo.LeftBottom;
            if (ways.Count > 0 && ways[^1].IntDir == direction)
                ways[^1].EndPos = CentreOf(to);
            else
                ways.Add(new() { StartPos = CentreOf(from), EndPos = CentreOf(to), IntDir = direction });
        }
        return ways;
    }

    static int? DirectionOf(Vector2Int from, Vector2Int to) => (to.X - from.X, to.Y - from.Y) switch
    {
        (1, _) => ArmyMoveBaseWayInfo.RightBottom,
        (-1, _) => ArmyMoveBaseWayInfo.LeftUp,
        (_, 1) => ArmyMoveBaseWayInfo.RightUp,
        (_, -1) => ArmyMoveBaseWayInfo.LeftBottom,
        _ => null,
    };
}
