using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>The geometry of grids and curves. A grid is given by two axes: one cell further along each.</summary>
public static class MathYXY
{
    /// <summary>The cross product.</summary>
    public static float V2XMutile(Vector2 p, Vector2 q) => p.X * q.Y - p.Y * q.X;

    /// <summary>The grid coordinates of a point; (0, 0) for axes that don't span a plane.</summary>
    public static Vector2 GetAbsPos(Vector2 xV, Vector2 yV, Vector2 pos)
    {
        float det = V2XMutile(xV, yV);
        return det == 0 ? Vector2.Zero : new(V2XMutile(pos, yV) / det, V2XMutile(xV, pos) / det);
    }

    public static Vector2 GetReadPosByAbsPos(Vector2 xV, Vector2 yV, Vector2 absPos) => absPos.X * xV + absPos.Y * yV;

    /// <summary>Degrees in radians.</summary>
    public static float toDegree(float Angle) => Angle / 180 * MathF.PI;

    /// <summary>Degrees between 0 and 360, both included.</summary>
    public static float ToCircularAngle(float angle) =>
        angle > 360 ? angle % 360 : angle < 0 ? MathF.Ceiling(-angle / 360) * 360 + angle : angle;
}
