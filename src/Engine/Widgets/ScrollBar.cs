using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>The thumb at the right edge of a list; it shows only while there is something to scroll.</summary>
public sealed class ScrollBar : Image
{
    const float Width = 10, LeastLength = 48;

    public Scroll Of { get; set; } = null!;
    /// <summary>The groove behind it.</summary>
    public Image? Track { get; set; }

    /// <summary>How far the content moves when the thumb moves by one.</summary>
    public float UnitsForOne => Of.Room.Y / MathF.Max(1, Free);

    float Length => MathF.Max(LeastLength, Node.Height * Node.Height / MathF.Max(1, Of.Room.Y + Node.Height));
    float Free => Node.Height - Length;

    public bool Holds(Vector2 local)
    {
        var (min, max) = Box;
        return Drawn && local.X >= min.X - 8 && local.Y >= min.Y && local.Y <= max.Y;
    }

    /// <summary>A press in the groove brings the thumb under the pointer, where it can be dragged on.</summary>
    internal void JumpTo(Vector2 local)
    {
        const float slack = 4;
        var corner = Node.Box.Max;
        if (Drawn && local.X >= corner.X - Width - slack && !Holds(local))
            Of.MoveByHand(Of.Offset with { Y = Math.Clamp((corner.Y - local.Y - Length / 2) * UnitsForOne, 0, Of.Room.Y) });
    }

    public override (Vector2 Min, Vector2 Max) Box
    {
        get
        {
            var (min, max) = Node.Box;
            float top = max.Y - Free * Math.Clamp(Of.At.Y, 0, 1);
            return (new(max.X - Width, top - Length), new(max.X, top));
        }
    }

    protected override void Step()
    {
        Drawn = Of.Room.Y > 0.5f;
        if (Track != null)
            Track!.Drawn = Drawn;
        if (Box == shown)
            return;
        shown = Box;
        LookChanged();
    }

    (Vector2, Vector2) shown;
}
