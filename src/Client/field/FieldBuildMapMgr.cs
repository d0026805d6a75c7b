/*
 * Converts between map positions and coordinates of the diamond grid, whose axes are two edges of
 * a cell: -CellLeftVector (56.5, -41.5) and CellRightVector (56.5, 41.5).
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The field around the city: diamond cells.</summary>
public sealed partial class FieldBuildMapMgr : Component
{
    public const float CellWidth = 113, CellHeight = 83;
    public static readonly Vector2 CellLeftVector = new(-CellWidth / 2, CellHeight / 2);
    public static readonly Vector2 CellRightVector = new(CellWidth / 2, CellHeight / 2);

    public static FieldBuildMapMgr? instance;
    public readonly List<FieldBuildItem> fbItems = [];

    /// <summary>The cell in which a point of the grid lies.</summary>
    public static Vector2Int StdAbsPos(Vector2 absPos) => new((int)MathF.Ceiling(absPos.X), (int)MathF.Floor(absPos.Y));
    /// <summary>
    /// Gives fractional grid coordinates; StdAbsPos makes a cell of them by rounding X up and Y
    /// down, so (2.3, 2.7) lies in cell (3, 2).
    /// </summary>
    public static Vector2 GetAbsPos(Vector2 pos) => MathYXY.GetAbsPos(-CellLeftVector, CellRightVector, pos);
    public static Vector2 GetRealPos(Vector2 absPos) => MathYXY.GetReadPosByAbsPos(-CellLeftVector, CellRightVector, absPos);
}
