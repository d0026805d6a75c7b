using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// On a card: sideways it moves a row that is longer than its window, otherwise it lifts a copy of the card. What a drop
/// names is the card itself, which never leaves its place. A target that destroys, hides or moves it ends its drag first.
/// </summary>
public sealed class Drag : Component, IDrag, IPress, IRelease
{
    /// <summary>The values of <see cref="IsChange"/>.</summary>
    public const int Undecided = 0, Scrolling = 1, Lifting = 2;
    const float SpeedArgs = 0.21f, EndTime = 1.5f, MinScrollSpeed = 3;
    const int MovesKept = 6;
    /// <summary>So far above its row a hand may stray while it scrolls.</summary>
    const float WayOutOfRow = 30;
    /// <summary>What is seen of the card while its copy is away.</summary>
    const float LeftBehind = 0.3f;

    public int IsChange;
    /// <summary>Every drag lifts the card, none scrolls.</summary>
    public bool IsJustDrag;
    /// <summary>The floating copy.</summary>
    public Node? drag_icon;

    /// <summary>The last moves of the row, all in one direction.</summary>
    readonly Queue<float> fs = [];
    Vector2 offset, rowAtStart;
    Button? pausedButton;
    bool isPressed;

    /// <summary>The card is lifted.</summary>
    public bool IsInit => drag_icon != null;

    /// <summary>The card that a pointer has lifted; none when it scrolls a row or drags something else.</summary>
    public static Node? LiftedBy(Pointer p) => p.Dragged is { } card && card.Get<Drag>() is { IsInit: true } ? card : null;

    /// <summary>Pressed or lifted. A screen that redraws spares such a card: a late reply mustn't take it out of the player's hand.</summary>
    public static bool IsHeld(Node card) => card.Get<Drag>() is { IsInit: true } or { isPressed: true };

    public void JustDrag() => IsJustDrag = true;

    /// <summary>How far the row, which is this object's parent, moves inside the view around it.</summary>
    public DragSizeInfo GetSizeInfo()
    {
        float row = Node.Parent!.Width, view = Node.Parent.Parent!.Width;
        return new(
            MaxVal: 0, MinVal: Math.Max(0, row - view),
            MaxX: 0.4f * Math.Min(row, view), MinX: row >= view ? 0.6f * view - row : -0.4f * row);
    }

    public void OnPress(Pointer p)
    {
        isPressed = true;
        GameMgr.Instance.StopScroll(this);
    }

    public void OnDragStart(Pointer p)
    {
        // Letting go must not count as a tap.
        if (Node.Get<Button>() is { Enabled: true } button)
            (pausedButton = button).Enabled = false;
        (offset, rowAtStart) = (Node.Parent!.ToLocal(p.Position), Node.Parent.Position);
    }

    public void OnDrag(Pointer p)
    {
        if (!Node.Visible)
            return;
        if (IsJustDrag || IsChange == Lifting)
        {
            Lift(p);
            return;
        }
        if (IsChange == Undecided)
            IsChange = IsSideways(p) && HasCardsOutOfView ? Scrolling : Lifting;
        if (IsChange == Scrolling && HasLeftRow(p))
            TurnToLifting();
        if (IsChange == Scrolling)
            MoveRow(p);
    }

    /// <summary>The straight way from the end of a long row to a place above its middle begins like a scroll.</summary>
    bool HasLeftRow(Pointer p) => Node.Parent!.Parent is { } view && view.ToLocal(p.Position).Y > view.Box.Max.Y + WayOutOfRow;

    void TurnToLifting()
    {
        Node.Parent!.Position = rowAtStart;
        IsChange = Lifting;
    }

    /// <summary>From the press: a mouse's last step may be one pixel in any direction.</summary>
    static bool IsSideways(Pointer p) => FloatingCard.AngleOf(p.Position - p.PressedAt) is > 60 and < 120;

    /// <summary>With nothing to scroll, a card may be carried straight to its place, however flat that way is.</summary>
    bool HasCardsOutOfView => GetSizeInfo().MinVal > 0;

    public void OnRelease(Pointer p)
    {
        isPressed = false;
        if (IsChange != Scrolling)
            return;
        float speed = fs.Count == 0 ? 0 : fs.Average() * SpeedArgs;
        if (Math.Abs(speed) < MinScrollSpeed)
            speed = speed < 0 ? -MinScrollSpeed : MinScrollSpeed;
        GameMgr.Instance.OnScroll(speed, EndTime, GetSizeInfo(), this);
    }

    public void OnDragEnd(Pointer p) => OnEndDrag();

    public void OnEndDrag()
    {
        if (IsInit)
            Node.Alpha = 1;
        drag_icon?.Destroy();
        pausedButton?.Enabled = true;
        (drag_icon, pausedButton, IsChange) = (null, null, Undecided);
    }

    protected override void Hidden() => OnEndDrag();

    void Lift(Pointer p)
    {
        if (!IsInit)
        {
            drag_icon = FloatingCard.Of(Node, Trf_Page);
            Node.Alpha = LeftBehind;
        }
        FloatingCard.Follow(drag_icon!, p);
    }

    /// <summary>The skin of the screen that the card lies on.</summary>
    Node Trf_Page
    {
        get
        {
            var page = Node;
            while (page.Parent is { Name: not "Panel" } parent)
                page = parent;
            return page;
        }
    }

    void MoveRow(Pointer p)
    {
        var (row, bounds) = (Node.Parent!, GetSizeInfo());
        float x = row.ToLocal(p.Position).X - offset.X + row.Position.X;
        row.Position = row.Position with { X = Math.Clamp(x, bounds.MinX, bounds.MaxX) };
        Record(p.Moved.X);
    }

    void Record(float move)
    {
        if (move == 0)
            return;
        if (fs.TryPeek(out float oldest) && oldest * move < 0)
            fs.Clear();
        if (fs.Count == MovesKept)
            fs.Dequeue();
        fs.Enqueue(move);
    }
}
