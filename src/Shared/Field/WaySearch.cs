namespace Marrowgate.Shared;

/// <summary>
/// Searches a way over the cells of a map, best first. Among equals it goes straight on, so that ways have few corners. Client
/// and server break ties alike: a troop takes the way that was drawn ahead.
/// </summary>
public sealed class WaySearch
{
    /// <summary>So many cells are tried before a search gives up.</summary>
    public const int Rounds = 999;

    /// <summary>The open cells. Their order decides ties: a new one takes the slot that was freed last.</summary>
    readonly List<WayCell?> slots = [];
    readonly Stack<int> freed = [];
    readonly Dictionary<Vector2Int, WayCell> open = [];
    readonly HashSet<Vector2Int> closed = [];

    /// <summary>On a map without edges, around the given items.</summary>
    public static List<IFiledItem> FindWayA(Vector2Int startPos, Vector2Int endPos, IEnumerable<IFiledItem> bounds)
    {
        bool IsBlocked(Vector2Int cell) => bounds.Any(item => item.IsInIt(cell));
        return IsBlocked(endPos) ? [] : Find(startPos, endPos, IsBlocked);
    }

    /// <summary>The cells from start to end, both included; none when there is no way. The start is never blocked.</summary>
    public static List<IFiledItem> Find(Vector2Int start, Vector2Int end, Func<Vector2Int, bool> isBlocked, int rounds = Rounds)
    {
        if (start != end && isBlocked(end))
            return [];
        var search = new WaySearch();
        search.Open(new WayCell(start, end, start));
        var neighbours = new List<WayCell>();
        WayCell? best = null;
        for (int round = 0; round < rounds && search.open.Count > 0; round++)
        {
            best = search.Close(search.Choose(best));
            if (best.AbsPos == end)
                return PathTo(best);
            best.CreateNextNodes(neighbours, end);
            foreach (var next in neighbours)
            {
                if (search.open.TryGetValue(next.AbsPos, out var known))
                    (known.ToStartWeight, known.Parent) = (next.ToStartWeight, best);
                else if (!search.closed.Contains(next.AbsPos) && !isBlocked(next.AbsPos))
                    search.Open(next);
            }
        }
        return [];
    }

    void Open(WayCell cell)
    {
        open[cell.AbsPos] = cell;
        if (freed.TryPop(out int slot))
            slots[slot] = cell;
        else
            slots.Add(cell);
    }

    WayCell Close(int slot)
    {
        var cell = slots[slot]!;
        slots[slot] = null;
        freed.Push(slot);
        open.Remove(cell.AbsPos);
        closed.Add(cell.AbsPos);
        return cell;
    }

    /// <summary>The slot of the lightest cell; among equals one that goes on from the last choice, or lies beside it.</summary>
    int Choose(WayCell? last)
    {
        int chosen = -1, lightest = int.MaxValue;
        for (int slot = 0; slot < slots.Count; slot++)
        {
            if (slots[slot] is not { } cell || cell.Weight > lightest)
                continue;
            if (cell.Weight < lightest)
                (chosen, lightest) = (slot, cell.Weight);
            else if (last is not null && MapGrid.Steps(cell.AbsPos, last.AbsPos) == 1)
            {
                chosen = slot;
                if (GoesStraightOn(last, cell.AbsPos) && cell.ToEndWeight < last.ToEndWeight)
                    break;
            }
        }
        return chosen;
    }

    static bool GoesStraightOn(WayCell last, Vector2Int cell) =>
        last.Parent is { AbsPos: var before } && cell == new Vector2Int(2 * last.AbsPos.X - before.X, 2 * last.AbsPos.Y - before.Y);

    static List<IFiledItem> PathTo(WayCell end)
    {
        var path = new List<IFiledItem>();
        for (var cell = end; cell is not null; cell = cell.Parent)
            path.Add(cell);
        path.Reverse();
        return path;
    }
}
