/*
 * Describes a troop's way as a list of straight stretches, finds where a point lies in relation to
 * one, and sends or reads the whole list.
 */
using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>One straight stretch of a troop's way, in map units.</summary>
public sealed class ArmyMoveBaseWayInfo
{
    public const int LeftBottom = 1, RightBottom = 2, LeftUp = 3, RightUp = 4;
    const int Bytes = 20;

    public Vector2 StartPos;
    public Vector2 EndPos;
    public int IntDir = LeftBottom;

    public float WayLen => Vector2.Distance(StartPos, EndPos);
    /// <summary>
    /// Normalizing a zero vector would give NaN. A stretch without length has the direction zero
    /// instead, and NearestTo then returns StartPos.
    /// </summary>
    public Vector2 DirN => StartPos == EndPos ? Vector2.Zero : Vector2.Normalize(EndPos - StartPos);

    /// <summary>
    /// On the line the dot product equals gone * WayLen; the 1 limits the difference of these
    /// products and isn't a distance. On a stretch from (0,0) to (10,0), the point (5,1) gives 50
    /// against 50.99 and passes, while (5,2) gives 50 against 53.85 and fails.
    /// </summary>
    public bool IsInWay(Vector2 point)
    {
        float gone = Vector2.Distance(point, StartPos);
        return gone <= WayLen && MathF.Abs(Vector2.Dot(point - StartPos, EndPos - StartPos) - gone * WayLen) < 1;
    }

    public Vector2 NearestTo(Vector2 point) => StartPos + DirN * Math.Clamp(Vector2.Dot(point - StartPos, DirN), 0, WayLen);

    public static List<ArmyMoveBaseWayInfo> ReadWay(ProtocolBytes message) =>
        message.GetList(Bytes, () => new ArmyMoveBaseWayInfo { IntDir = message.GetInt(), StartPos = message.GetPoint(), EndPos = message.GetPoint() });

    public static void WriteWay(ProtocolBytes message, List<ArmyMoveBaseWayInfo> way) => message.AddList(way, stretch =>
    {
        message.AddInt(stretch.IntDir);
        message.AddPoint(stretch.StartPos);
        message.AddPoint(stretch.EndPos);
    });
}
