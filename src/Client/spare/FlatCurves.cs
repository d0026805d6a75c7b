using System.Numerics;

namespace Marrowgate.Client;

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
