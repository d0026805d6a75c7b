using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Moves its content under a mask.</summary>
public class Scroll : Component, IDrag, IWheel
{
    public Node Content { get; set; } = null!;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>How far it is scrolled, from (0, 0) at the upper left to (1, 1) at the other end.</summary>
    public Vector2 At
    {
        get => Room is var room ? new(room.X > 0 ? Offset.X / room.X : 0, room.Y > 0 ? Offset.Y / room.Y : 0) : default;
        set => Offset = Room * Vector2.Clamp(value, Vector2.Zero, Vector2.One);
    }

    /// <summary>The same in units.</summary>
    public Vector2 Offset
    {
        get
        {
            var (content, view) = (Content.Box, Node.Box);
            var corner = Content.Position + new Vector2(content.Min.X, content.Max.Y);
            return new(view.Min.X - corner.X, corner.Y - view.Max.Y);
        }
        set
        {
            var change = value - Offset;
            if (change == Vector2.Zero) return;
            Content.Position += new Vector2(-change.X, change.Y);
            Moved?.Invoke(At);
        }
    }

    /// <summary>How far it can be scrolled.</summary>
    public Vector2 Room => Vector2.Max(Vector2.Zero, Content.Size - Node.Size);

    public event Action<Vector2>? Moved;
    public void Clear() => Moved = null;

    public bool Takes(Pointer p)
    {
        var way = Vector2.Abs(p.Position - p.PressedAt);
        return Horizontal && Vertical || (way.X > way.Y ? Horizontal : Vertical);
    }

    public void OnDragStart(Pointer p) { }
    public void OnDrag(Pointer p)
    {
        var moved = p.Moved / Stage.Current.PixelsPerUnit;
        Offset = Vector2.Clamp(Offset + new Vector2(Horizontal ? -moved.X : 0, Vertical ? moved.Y : 0), Vector2.Zero, Room);
    }
    public void OnDragEnd(Pointer p) { }
    public void OnWheel(Pointer p, float notches) =>
        Offset = Vector2.Clamp(Offset - (Vertical ? new Vector2(0, notches * 60) : new(notches * 60, 0)), Vector2.Zero, Room);
}
