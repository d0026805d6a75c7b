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
