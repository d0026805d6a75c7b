using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A circular arc between two points, to the left of the way. The angle, in radians, says how much of the circle it is.</summary>
public sealed class SphareLerp
{
    readonly Vector2 Start, End, O;
    readonly float R;

    public SphareLerp(Vector2 start, Vector2 end, float degree)
    {
        if (Vector2.DistanceSquared(start, end) < 1e-10f)
            throw new ArgumentException("起点不能为终点");
        if (degree == 0)
            throw new ArgumentException("弧度不能为0");
        (Start, End) = (start, end);
        R = Vector2.Distance(start, end) / 2 / MathF.Sin(degree / 2);
        var way = Vector2.Normalize(end - start);
        O = (start + end) / 2 + new Vector2(way.Y, -way.X) * (R * MathF.Cos(degree / 2));
    }

    public Vector2 Lerp(float pesent)
    {
        var straight = Vector2.Lerp(Start, End, Math.Clamp(pesent, 0, 1));
        return O + Vector2.Normalize(straight - O) * R;
    }
}

/// <summary>A throw from one point to another, to the right of the way.</summary>
public sealed class ParabolicLerp2d(Vector2 startPos, Vector2 endPos, float maxHight = 100, bool isNegativeDirction = false)
{
    readonly Vector2 from = isNegativeDirction ? endPos : startPos, to = isNegativeDirction ? startPos : endPos;

    public Vector2 Dirction => Function.Direction(from, to);
    public Vector2 Normal => new(Dirction.Y, -Dirction.X);

    public Vector2 Lerp(float pensent)
    {
        float p = Math.Clamp(pensent, 0, 1);
        return Vector2.Lerp(from, to, p) + Normal * (4 * maxHight * p * (1 - p));
    }
}

/// <summary>An ellipse around the middle of its long axis; angle 0, in degrees, is the second end of that.</summary>
public sealed class EllipseLerp2d(Vector2 A1, Vector2 A2, float B)
{
    readonly float A = Vector2.Distance(A1, A2) / 2;
    readonly Vector2 dirX = Function.Direction(A1, A2), Zero = (A1 + A2) / 2;

    public Vector2 Lerp(float Angle)
    {
        var (sin, cos) = MathF.SinCos(MathYXY.toDegree(MathYXY.ToCircularAngle(Angle)));
        return MathYXY.GetReadPosByAbsPos(dirX, new(dirX.Y, -dirX.X), new(A * cos, B * sin)) + Zero;
    }
}

public sealed class CircularLerp2d(Vector2 o = default, float r = 100)
{
    public Vector2 Lerp(float Angle)
    {
        var (sin, cos) = MathF.SinCos(MathYXY.toDegree(MathYXY.ToCircularAngle(Angle)));
        return o + r * new Vector2(cos, sin);
    }
}
