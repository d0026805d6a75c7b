using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Moves its content inside the object that the content lies in. A drag pulls it past its ends and it springs back; let go
/// in motion it glides on. Code may move the content as well: what ends up outside comes back.
/// </summary>
public class Scroll : Component, IDrag, IWheel
{
    const float WheelStep = 70, WheelPace = 16;         // units for a notch; how fast they are made up for
    const float Slowing = 0.12f, LeastSpeed = 12;       // share of the speed that is left after a second; units a second
    const float SpringPace = 14, Rubber = 0.4f;

    Vector2 speed, wheel, pulled;
    bool dragged, byBar;
    /// <summary>How far it could be scrolled when the player last pulled it, until it rests again.</summary>
    Vector2? pulledIn;
    long checkedAt = -1;

    public Node Content { get; set; } = null!;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    /// <summary>It glides on when it is let go.</summary>
    public bool Glides { get; set; } = true;
    /// <summary>It can be pulled past its ends.</summary>
    public bool Springs { get; set; } = true;
    public bool TakesWheel { get; set; } = true;
    public ScrollBar? Bar { get; set; }

    /// <summary>How far it is scrolled, from (0, 0) at the upper left to (1, 1) at the other end.</summary>
    public Vector2 At
    {
        get => Room is var room ? new(room.X > 0 ? Offset.X / room.X : 0, room.Y > 0 ? Offset.Y / room.Y : 0) : default;
        set
        {
            var (from, room) = (Offset, Room);
            var to = room * Vector2.Clamp(value, Vector2.Zero, Vector2.One);
            // Content that is narrower than the list may stand in its middle.
            Offset = new(Horizontal || room.X > 0 ? to.X : from.X, Vertical || room.Y > 0 ? to.Y : from.Y);
        }
    }

    /// <summary>The same in units.</summary>
    public Vector2 Offset
    {
        get
        {
            var view = View.Box;
            var corner = Content.Position + new Vector2(0 - Content.Pivot.X, 1 - Content.Pivot.Y) * Extent;
            return new(view.Min.X - corner.X, corner.Y - view.Max.Y);
        }
        set
        {
            var change = value - Offset;
            if (change.LengthSquared() < 1e-6f)
                return;     // what rounding leaves
            Content.Position += new Vector2(-change.X, change.Y);
            Moved?.Invoke(At);
        }
    }

    /// <summary>To an offset that the player has chosen. He sees what he moves himself: it follows him, glides on and springs back.</summary>
    internal void MoveByHand(Vector2 to)
    {
        var from = Content.Position;
        Offset = to;
        if (Content.Position != from)
            Content.Get<RowAim>()?.Scroll(Vector2.TransformNormal(Content.Position - from, View.World));
    }

    /// <summary>How far it can be scrolled.</summary>
    public Vector2 Room => Vector2.Max(Vector2.Zero, Extent - View.Size);

    /// <summary>The window that the content is seen through.</summary>
    public Node View => Content.Parent ?? Node;
    Vector2 Extent => Content.Size * Vector2.Abs(Content.Scale);
    Vector2 Ways => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    public event Action<Vector2>? Moved;

    readonly List<Action> waiting = [];

    /// <summary>
    /// For news that moves rows: it waits while the pointer is over the list, since a click would hit another row than the one aimed at.
    /// For a pointer that is still on its way there the content has a <see cref="RowAim"/>.
    /// </summary>
    public void MoveRows(Action change)
    {
        waiting.Add(change);
        MoveWaiting();
    }

    void MoveWaiting()
    {
        if (waiting.Count == 0 || Node.Holds(Stage.Current.Mouse.Over))
            return;
        Content.Get<RowAim>()?.RowsMove();
        waiting.ForEach(change => change());
        waiting.Clear();
    }

    // ---- pointer ----

    public bool Takes(Pointer p)
    {
        var way = Vector2.Abs(p.Position - p.PressedAt);
        return Horizontal && Vertical || (way.X > way.Y ? Horizontal : Vertical);
    }

    public void OnTouch(Pointer p)
    {
        speed = wheel = Vector2.Zero;
        if (Bar != null)
            Bar!.JumpTo(Node.ToLocal(p.Position));
    }

    public void OnDragStart(Pointer p)
    {
        (dragged, speed) = (true, Vector2.Zero);
        byBar = Bar != null && Bar!.Holds(Node.ToLocal(p.PressedAt));
    }

    public void OnDrag(Pointer p)
    {
        if (!Enabled || Content == null)
            return;
        var moved = View.ToLocal(p.Position) - View.ToLocal(p.Position - p.Moved);
        var step = new Vector2(-moved.X, moved.Y) * Ways;
        if (byBar)
        {
            MoveByHand(Vector2.Clamp(Offset - step * Bar!.UnitsForOne, Vector2.Zero, Room));
            return;
        }
        var (from, room) = (Offset, Room);
        MoveByHand(new(Pull(from.X, step.X, room.X), Pull(from.Y, step.Y, room.Y)));
        pulled += step;
        pulledIn = room;
    }

    public void OnDragEnd(Pointer p)
    {
        (dragged, checkedAt) = (false, -1);
        if (byBar || !Glides)
            speed = Vector2.Zero;
    }

    /// <summary>Past its ends it follows only in part.</summary>
    float Pull(float at, float step, float room)
    {
        if (!Springs)
            return Math.Clamp(at + step, 0, room);
        bool outwards = at + step < 0 && step < 0 || at + step > room && step > 0;
        return outwards ? at + step * Rubber : at + step;
    }

    public bool Takes(float notches)
    {
        if (!TakesWheel || Content == null)
            return false;
        var (at, room) = (Offset + wheel, Room);
        var (place, end) = Vertical ? (at.Y, room.Y) : (at.X, room.X);
        return notches > 0 ? place > 0.5f : place < end - 0.5f;
    }

    public void OnWheel(Pointer p, float notches)
    {
        var to = Offset + wheel - (Vertical ? new Vector2(0, notches) : new(notches, 0)) * WheelStep;
        wheel = Vector2.Clamp(to, Vector2.Zero, Room) - Offset;
        (speed, checkedAt) = (Vector2.Zero, -1);
    }

    // ---- motion ----

    protected override void Step()
    {
        MoveWaiting();
        if (Content == null || !dragged && checkedAt == Changes.Seen)
            return;
        if (dragged)
        {
            speed = Vector2.Lerp(speed, pulled / Clock.Frame, 0.35f);
            pulled = Vector2.Zero;
            return;
        }
        var from = Offset;
        Glide();
        bool rests = speed == Vector2.Zero && wheel == Vector2.Zero && Offset == from;
        checkedAt = rests ? Changes.Seen : -1;
        if (rests)
            pulledIn = null;
    }

    void Glide()
    {
        var (at, room) = (Offset, Room);
        var to = at;
        if (wheel != Vector2.Zero)
        {
            var step = Vector2.Abs(wheel) is { X: < 0.5f, Y: < 0.5f } ? wheel : wheel * (1 - MathF.Exp(-WheelPace * Clock.Frame));
            wheel -= step;
            to += step;
        }
        if (speed != Vector2.Zero)
        {
            to += speed * Clock.Frame;
            speed *= MathF.Pow(Slowing, Clock.Frame);
            if (speed.Length() < LeastSpeed)
                speed = Vector2.Zero;
        }
        var end = new Vector2(Back(to.X, room.X, ref speed.X, Horizontal), Back(to.Y, room.Y, ref speed.Y, Vertical));
        MoveByHand(pulledIn == room ? end : to);
        Offset = end;       // what news has left outside comes back by itself
    }

    float Back(float at, float room, ref float pace, bool way)
    {
        if (!way)
            return at;
        float end = Math.Clamp(at, 0, room), away = at - end;
        if (MathF.Abs(away) < 1e-3f)
            return at;
        pace = 0;
        if (!Springs || MathF.Abs(away) < 0.5f)
            return end;
        return end + away * MathF.Exp(-SpringPace * Clock.Frame);
    }

    protected override void Copied() => Hidden();
    protected override void Hidden() => (dragged, pulledIn, speed, wheel) = (false, null, Vector2.Zero, Vector2.Zero);
}
