using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The field around the city: diamond cells.</summary>
public sealed partial class FieldBuildMapMgr : Component
{
    public const float CellWidth = 113, CellHeight = 83;
    public static readonly Vector2 CellLeftVector = new(-CellWidth / 2, CellHeight / 2);
    public static readonly Vector2 CellRightVector = new(CellWidth / 2, CellHeight / 2);

    public static Vector2 GetAbsPos(Vector2 pos) => MathYXY.GetAbsPos(-CellLeftVector, CellRightVector, pos);
    public static Vector2 GetRealPos(Vector2 absPos) => MathYXY.GetReadPosByAbsPos(-CellLeftVector, CellRightVector, absPos);
}
