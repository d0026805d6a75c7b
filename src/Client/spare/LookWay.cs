/*
 * Keeps a path as a stack: AppendWayCell puts a cell at the end, BackOnece takes the last one off,
 * and both adjust a running weight beside the list. Changing wayCells directly would leave that
 * weight stale.
 */
namespace Marrowgate.Client;

/// <summary>A way that is put together cell by cell, and remembers where it has been.</summary>
public sealed class LookWay
{
    const int CellsInLine = 5;

    public List<WayCell> wayCells = [];
    public List<Vector2Int> CanNotCrossAbsPos = [];
    public int ToEndWieght;
    float _wayWeight;

    public WayCell? LastCell => wayCells.LastOrDefault();
    /// <summary>
    /// The average per cell, not the total; an empty way gives 0 instead of dividing by zero.
    /// </summary>
    public float WayWeight => wayCells.Count == 0 ? 0 : _wayWeight / wayCells.Count;

    public void AppendNotAcross(Vector2Int cell)
    {
        if (!CanNotCrossAbsPos.Contains(cell))
            CanNotCrossAbsPos.Add(cell);
    }

    public void AppendWayCell(WayCell? cell)
    {
        if (cell is null)
            return;
        AppendNotAcross(cell.AbsPos);
        wayCells.Add(cell);
        _wayWeight = Math.Max(0, _wayWeight + cell.Weight);
    }

    /// <summary>
    /// The cell stays in CanNotCrossAbsPos after it is taken off, so a way that has stepped back
    /// still knows the cell as barred. Null when the way is empty.
    /// </summary>
    public WayCell? BackOnece()
    {
        if (LastCell is not { } last)
            return null;
        wayCells.RemoveAt(wayCells.Count - 1);
        _wayWeight = Math.Max(0, _wayWeight - last.Weight);
        return last;
    }

    /// <summary>
    /// Both lists are new, so the copy can grow on its own, but the WayCell objects in them are
    /// shared.
    /// </summary>
    public LookWay Clone() =>
        new() { wayCells = [.. wayCells], CanNotCrossAbsPos = [.. CanNotCrossAbsPos], ToEndWieght = ToEndWieght, _wayWeight = _wayWeight };

    public List<MoveWayItem> ToShowWays() => wayCells.ConvertAll(cell => new MoveWayItem(cell.AbsPos));

    public override string ToString() =>
        string.Concat(wayCells.Select((cell, i) => $"({cell.AbsPos.X},{cell.AbsPos.Y}) " + ((i + 1) % CellsInLine == 0 ? "\n" : "")));
}

/// <summary>A cell of a way as it is shown: two cells wide.</summary>
public sealed class MoveWayItem(Vector2Int absPos) : IFiledItem
{
    public Vector2Int AbsPos { get; } = absPos;
    public Vector2Int ItemSize => new(2, 2);
    public bool IsActive { get; set; }

    public bool IsInIt(Vector2Int cell) => MapGrid.Covers(AbsPos, ItemSize, cell);
}
