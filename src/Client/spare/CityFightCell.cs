using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A cell of a way, and the point of the map at which a troop passes it.</summary>
public sealed class CityFightCell
{
    public static readonly float DeltLen = MapGrid.StepLength;

    public Vector2Int AbsPos;
    public Vector2 CellPos;

    /// <summary>The way's straight stretches, from point to point.</summary>
    public static List<ArmyMoveBaseWayInfo> ToMoveWays(List<CityFightCell> ways)
    {
        var stretches = FieldArmyMgr.GetMoveWays([.. ways.Select(cell => new WayCell(cell.AbsPos, cell.AbsPos))]);
        Vector2 PointAt(Vector2 middle) => ways.Find(cell => MapGrid.CentreOf(cell.AbsPos) == middle)!.CellPos;
        stretches.ForEach(stretch => (stretch.StartPos, stretch.EndPos) = (PointAt(stretch.StartPos), PointAt(stretch.EndPos)));
        return stretches;
    }
}
