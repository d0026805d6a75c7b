/*
 * Holds one node of a grid search: its position, the steps from the start, the distance to the end
 * and the node it was reached from. WaySearch expands a node through CreateNextNodes, picks by
 * Weight and follows Parent back to build the path. GetWayCells and GetNextDirs measure toward the
 * stored EndPos instead, so they need a node from the constructor that sets it.
 */
namespace Marrowgate.Shared;

/// <summary>A cell that a search has reached.</summary>
public sealed class WayCell(Vector2Int absPos, int toStart, int toEnd) : IFiledItem
{
    public WayCell? Parent;

    public WayCell(Vector2Int absPos, Vector2Int endPos, Vector2Int startPos = default)
        : this(absPos, MapGrid.Steps(absPos, startPos), MapGrid.Steps(absPos, endPos)) => (StartPos, EndPos) = (startPos, endPos);

    public Vector2Int AbsPos { get; } = absPos;
    public Vector2Int StartPos { get; }
    public Vector2Int EndPos { get; }
    public Vector2Int ItemSize => new(1, 1);
    public bool IsActive { get; set; }
    public int ToStartWeight { get; set; } = toStart;
    public int ToEndWeight { get; set; } = toEnd;
    public int Weight => ToStartWeight + ToEndWeight;

    Vector2Int Left => AbsPos with { X = AbsPos.X - 1 };
    Vector2Int Right => AbsPos with { X = AbsPos.X + 1 };
    Vector2Int Up => AbsPos with { Y = AbsPos.Y + 1 };
    Vector2Int Down => AbsPos with { Y = AbsPos.Y - 1 };
    Vector2Int[] Around => [Left, Right, Up, Down];

    public bool IsInIt(Vector2Int cell) => cell == AbsPos;

    /// <summary>The four cells one step further, in the order in which the search tries them.</summary>
    public void CreateNextNodes(List<WayCell> cells, Vector2Int endPos)
    {
        cells.Clear();
        // Nodes made here leave EndPos at its default. From a start at (0, 0) to an end at (3, 0),
        // Right weighs 1 + 2 = 3 and Left 1 + 4 = 5.
        foreach (var cell in (ReadOnlySpan<Vector2Int>)[Left, Down, Right, Up])
            cells.Add(new(cell, ToStartWeight + 1, MapGrid.Steps(cell, endPos)) { Parent = this });
    }

    /// <summary>The neighbours that may be crossed, the nearest to the end first.</summary>
    public void GetWayCells(List<WayCell> cells, List<Vector2Int> notCross) =>
        Fill(cells, Around.Except(notCross).Select(cell => new WayCell(cell, EndPos)).OrderBy(cell => cell.ToEndWeight));

    public void GetWayCells(List<WayCell> cells) => Fill(cells, Around.Select(cell => new WayCell(cell, EndPos) { Parent = this }));

    /// <summary>
    /// The initializer runs after the constructor, so steps walked replace the direct distance to
    /// startPos.
    /// </summary>
    public void GetNextDirs(List<WayCell> cells, Vector2Int startPos) =>
        Fill(cells, Around.Select(cell => new WayCell(cell, EndPos, startPos) { Parent = this, ToStartWeight = ToStartWeight + 1 }));

    static void Fill(List<WayCell> cells, IEnumerable<WayCell> with)
    {
        // The query runs only in AddRange, after this clear, so it must not draw on the same list.
        cells.Clear();
        cells.AddRange(with);
    }
}
