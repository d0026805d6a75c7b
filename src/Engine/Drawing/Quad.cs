using System.Runtime.InteropServices;

namespace Marrowgate.Engine;

/// <summary>
/// A corner of a quad: pixels of the screen from its upper left corner, a premultiplied colour (red in the lowest byte),
/// and a place on the sheet from 0 to 1.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Corner(float X, float Y, uint Colour, float U, float V)
{
    public static Corner Between(in Corner a, in Corner b, float t) => new(
        a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t, Blend(a.Colour, b.Colour, t), a.U + (b.U - a.U) * t, a.V + (b.V - a.V) * t);

    static uint Blend(uint a, uint b, float t)
    {
        if (a == b)
            return a;
        uint mixed = 0;
        for (int shift = 0; shift < 32; shift += 8)
            mixed |= (uint)float.Lerp(a >> shift & 0xFF, b >> shift & 0xFF, t) << shift;
        return mixed;
    }
}

/// <summary>The only shape that is drawn, clockwise from the upper left; a triangle has its last corner twice.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Quad(Corner A, Corner B, Corner C, Corner D)
{
    readonly bool Upright => A.Y == B.Y && C.Y == D.Y && A.X == D.X && B.X == C.X && A.Colour == C.Colour && A.Colour == B.Colour && A.Colour == D.Colour;

    /// <summary>The whole pixels that it touches.</summary>
    public readonly PixelBox Bounds => new(
        (int)MathF.Floor(MathF.Min(MathF.Min(A.X, B.X), MathF.Min(C.X, D.X))), (int)MathF.Floor(MathF.Min(MathF.Min(A.Y, B.Y), MathF.Min(C.Y, D.Y))),
        (int)MathF.Ceiling(MathF.Max(MathF.Max(A.X, B.X), MathF.Max(C.X, D.X))), (int)MathF.Ceiling(MathF.Max(MathF.Max(A.Y, B.Y), MathF.Max(C.Y, D.Y))));

    /// <summary>Adds what lies inside a box.</summary>
    public readonly void Clip(in PixelBox box, List<Quad> to)
    {
        if (Upright)
            ClipUpright(box, to);
        else
            ClipPolygon(box, to);
    }

    readonly void ClipUpright(in PixelBox box, List<Quad> to)
    {
        float left = Math.Clamp(A.X, box.Left, box.Right), right = Math.Clamp(C.X, box.Left, box.Right);
        float top = Math.Clamp(A.Y, box.Top, box.Bottom), bottom = Math.Clamp(C.Y, box.Top, box.Bottom);
        if (left == right || top == bottom)
            return;
        if (left == A.X && right == C.X && top == A.Y && bottom == C.Y)
        {
            to.Add(this);
            return;
        }
        float perX = (C.U - A.U) / (C.X - A.X), perY = (C.V - A.V) / (C.Y - A.Y);
        float u0 = A.U + (left - A.X) * perX, u1 = A.U + (right - A.X) * perX;
        float v0 = A.V + (top - A.Y) * perY, v1 = A.V + (bottom - A.Y) * perY;
        uint colour = A.Colour;
        to.Add(new(new(left, top, colour, u0, v0), new(right, top, colour, u1, v0), new(right, bottom, colour, u1, v1), new(left, bottom, colour, u0, v1)));
    }

    /// <summary>Cuts along one side of the box after the other; what is left is a polygon of up to eight corners.</summary>
    readonly void ClipPolygon(in PixelBox box, List<Quad> to)
    {
        Span<Corner> shape = stackalloc Corner[12], cut = stackalloc Corner[12];
        (shape[0], shape[1], shape[2], shape[3]) = (A, B, C, D);
        int count = 4;
        for (int side = 0; side < 4 && count > 0; side++)
        {
            count = Cut(shape[..count], cut, box, side);
            var other = shape;
            shape = cut;
            cut = other;
        }
        for (int i = 1; i + 1 < count; i += 2)
            to.Add(new(shape[0], shape[i], shape[i + 1], shape[Math.Min(i + 2, count - 1)]));
    }

    static int Cut(ReadOnlySpan<Corner> shape, Span<Corner> kept, in PixelBox box, int side)
    {
        int count = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly var a = ref shape[i];
            ref readonly var b = ref shape[(i + 1) % shape.Length];
            float inA = Inside(a, box, side), inB = Inside(b, box, side);
            if (inA >= 0)
                kept[count++] = a;
            if (inA >= 0 != inB >= 0)
                kept[count++] = Corner.Between(a, b, inA / (inA - inB));
        }
        return count;
    }

    static float Inside(in Corner corner, in PixelBox box, int side) => side switch
    {
        0 => corner.X - box.Left,
        1 => box.Right - corner.X,
        2 => corner.Y - box.Top,
        _ => box.Bottom - corner.Y,
    };
}

/// <summary>Whole pixels of the screen, y down; right and bottom are the first ones outside.</summary>
public readonly record struct PixelBox(int Left, int Top, int Right, int Bottom)
{
    public static readonly PixelBox None = default;

    public int Width => Right - Left;
    public int Height => Bottom - Top;
    public bool Empty => Left >= Right || Top >= Bottom;

    public bool Meets(in PixelBox other) => Left < other.Right && other.Left < Right && Top < other.Bottom && other.Top < Bottom;

    public PixelBox Within(in PixelBox other)
    {
        var both = new PixelBox(Math.Max(Left, other.Left), Math.Max(Top, other.Top), Math.Min(Right, other.Right), Math.Min(Bottom, other.Bottom));
        return both.Empty ? None : both;
    }

    public PixelBox With(in PixelBox other)
    {
        if (Empty)
            return other;
        if (other.Empty)
            return this;
        return new(Math.Min(Left, other.Left), Math.Min(Top, other.Top), Math.Max(Right, other.Right), Math.Max(Bottom, other.Bottom));
    }
}
