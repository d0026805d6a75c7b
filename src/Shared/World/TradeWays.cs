namespace Marrowgate.Shared;

/// <summary>Finds the shortest way along the roads between these places.</summary>
public sealed class TradeWays(List<WorldMapLandFace> landFaces)
{
    sealed record LandFaceWayCell(WorldMapLandFace face, float DistanceStart, LandFaceWayCell? Parent);

    IEnumerable<WorldMapLandFace> TradeFaces => landFaces.Where(face => face.faceType is LandFaceType.LargeCity or LandFaceType.City or LandFaceType.CheckPoint);

    public WorldMapLandFace? GetNearTradeNode(Vector2Int NowPos) => TradeFaces.MinBy(face => MapSizeInfo.World.WorldDistance(face.Pos, NowPos));

    /// <summary>The cells of the places passed, with both ends. The royal city may lie on a way, but is no end of one.</summary>
    public bool TryLookTradeWays(int startFaceId, int endFaceId, out List<Vector2Int> ways, out float wayLen)
    {
        var (start, end) = (TradeFaces.FirstOrDefault(face => face.LandFaceId == startFaceId), TradeFaces.FirstOrDefault(face => face.LandFaceId == endFaceId));
        ways = start is null || end is null ? [] : [.. Between(start, end).Select(face => face.Pos)];
        wayLen = LengthOf(ways);
        return ways.Count > 0;
    }

    /// <summary>With both ends; empty when no road leads there.</summary>
    public List<WorldMapLandFace> Between(WorldMapLandFace start, WorldMapLandFace end)
    {
        List<LandFaceWayCell> open = [new(start, 0, null)];
        HashSet<int> closed = [];
        while (open.MinBy(cell => cell.DistanceStart + cell.face.WorldDistance(end)) is { } best)
        {
            if (best.face == end)
                return WayTo(best);
            closed.Add(best.face.LandFaceId);
            open.RemoveAll(cell => cell.face == best.face);
            open.AddRange(CreateChildren(best).Where(child => !closed.Contains(child.face.LandFaceId)));
        }
        return [];
    }

    /// <summary>In world units.</summary>
    public static float LengthOf(IEnumerable<Vector2Int> cells) => cells.Zip(cells.Skip(1), MapSizeInfo.World.WorldDistance).Sum();

    IEnumerable<LandFaceWayCell> CreateChildren(LandFaceWayCell cell) =>
        from id in cell.face.ConnectionLands
        let next = landFaces.Find(face => face.LandFaceId == id)
        where next is not null
        select new LandFaceWayCell(next, cell.DistanceStart + cell.face.WorldDistance(next), cell);

    static List<WorldMapLandFace> WayTo(LandFaceWayCell? cell) => cell is null ? [] : [.. WayTo(cell.Parent), cell.face];
}
