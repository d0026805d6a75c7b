/*
 * Solves a line for one coordinate from the other, with coefficients given directly or derived
 * from two points.
 */
using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>The line A·x + B·y + C = 0.</summary>
public sealed class LineEquation(float a, float b, float c)
{
    public float A = a, B = b, C = c;
    public string Name = "defalut";

    /// <summary>
    /// (1, 0) and (3, 4) give A = 4, B = -2, C = -4; equal points give all zeros.
    /// </summary>
    public LineEquation(Vector2 p1, Vector2 p2) : this(p2.Y - p1.Y, p1.X - p2.X, p2.X * p1.Y - p1.X * p2.Y) { }

    public Vector3 LineABC => new(A, B, C);

    /// <summary>
    /// A horizontal line has no single x, so 0 is returned instead of dividing by zero.
    /// </summary>
    public float GetX(float y) => A == 0 ? 0 : (-C - B * y) / A;
    public float GetY(float x) => B == 0 ? 0 : (-C - A * x) / B;
}
