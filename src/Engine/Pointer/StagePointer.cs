using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>Where pointer events go. At release: release, click, drop, drag end.</summary>
public sealed partial class Stage
{
    /// <summary>Units that a pressed pointer may move before it drags.</summary>
    const float DragThreshold = 8;

    readonly Dictionary<int, Pointer> pointers = [];
    bool mouseKnown;
    long hoveredSeen = -1, lastAct = -1;

    /// <summary>The mouse, or the first finger.</summary>
    public Pointer Mouse => PointerOf(0);

    public int Touches
    {
        get
        {
            int down = 0;
            foreach (var pointer in pointers.Values)
                if (pointer.Down)
                    down++;
            return down;
        }
    }

    /// <summary>The player has clicked or used a key in this frame: what opens now is what he asked for.</summary>
    internal bool IsActed => lastAct == Clock.Frames;

    /// <summary>Every press, also those that nothing catches.</summary>
    public event Action<Pointer>? Pressed;
    /// <summary>The control that was touched last; none when the last press hit no usable one.</summary>
    public Node? Selected { get; private set; }

    Pointer PointerOf(int id) => pointers.TryGetValue(id, out var known) ? known : pointers[id] = new(id, orders);

    void PressNow(Pointer p)
    {
        (p.Down, p.PressedAt, p.Decided, p.Dragged) = (true, p.Position, false, null);
        p.Pressed = p.Over;
        p.Deaf = !p.Sight.Press(p);
        Selected = !p.Deaf && Receiver<Control>(p.Over) is { } control && control.Get<Control>() is { Interactable: true } ? control : null;
        if (Selected is not null && focus is Component typing && !typing.Node.Holds(p.Over))
            Focus = null;       // who clicks twice on "Send", on bare ground or on what is chosen already types on

        p.Holder = Receiver<IPress>(p.Over);
        Tell<IPress>(p.Holder, p, static (h, p) =>
        {
            if (!p.Deaf || h is not (Control and IClick))       // a button that won't answer doesn't sink
                h.OnPress(p);
        });
        Tell<IDrag>(Receiver<IDrag>(p.Over), p, static (h, p) => h.OnTouch(p));
        Pressed?.Invoke(p);
    }

    void MoveNow(Pointer p, Vector2 screen)
    {
        p.Moved = screen - p.Position;
        p.Position = screen;
        Hover(p, HitTest.At(screen));
        if (p.Moved == Vector2.Zero)
            p.Sight.Changed(p);
        else
            p.Sight.Moved(p);
        if (!p.Down || p.Moved == Vector2.Zero)
            return;
        if (!p.Decided && Vector2.Distance(screen, p.PressedAt) >= DragThreshold * PixelsPerUnit)
            StartDrag(p);
        Tell<IDrag>(p.Dragged, p, static (h, p) => h.OnDrag(p));
    }

    void StartDrag(Pointer p)
    {
        p.Decided = true;
        // Chosen only now: a press handler may have switched a list off, and the drag then belongs to the screen.
        p.Dragged = DragReceiver(p);
        if (p.Dragged is null)
            return;
        if (!ReferenceEquals(p.Holder, p.Dragged))
            EndPress(p);
        Tell<IDrag>(p.Dragged, p, static (h, p) => h.OnDragStart(p));
    }

    static void EndPress(Pointer p)
    {
        var holder = p.Holder;
        p.Holder = null;
        Tell<IRelease>(holder, p, static (h, p) => h.OnRelease(p));
    }

    void ReleaseNow(Pointer p)
    {
        if (!p.Down)
            return;
        Hover(p, HitTest.At(p.Position));
        p.Sight.Changed(p);
        EndPress(p);
        if (p.Dragged is null)
            Click(p);
        else
        {
            Tell<IDrop>(Receiver<IDrop>(p.Over), p, static (h, p) => h.OnDrop(p));
            Tell<IDrag>(p.Dragged, p, static (h, p) => h.OnDragEnd(p));
        }
        (p.Down, p.Dragged, p.Pressed) = (false, null, null);
        if (p.Id != 0)
            Hover(p, null);      // a finger that is lifted is nowhere
    }

    void Click(Pointer p)
    {
        var taker = Receiver<IClick>(p.Over);
        if (p.Sight.IsStopped && ReferenceEquals(taker, Receiver<IClick>(p.Pressed)))
            Payments.Stop();
        if (taker is null || p.Deaf || !p.Sight.IsWhatWasPressed)
            return;
        bool isDrawnAnew = p.Pressed is { Alive: false };       // by a list that an answer has reached meanwhile
        if (!isDrawnAnew && Relay.Behind(taker, p.Position) != Relay.Behind(Receiver<IClick>(p.Pressed), p.Position))
            return;
        p.PassesOn = false;
        lastAct = Clock.Frames;
        note = p.Sight.Ordered;
        Tell<IClick>(taker, p, static (h, p) => h.OnClick(p));
        if (p.PassesOn && Find("Canvas") is { } canvas && canvas != taker)
            Tell<IClick>(canvas, p, static (h, p) => h.OnClick(p));
        note = null;
    }

    // ---- hover ----

    void Hover(Pointer p, Node? over)
    {
        if (ReferenceEquals(p.Over, over) && over is not { Alive: false })
            return;
        p.Over = over;
        for (int i = 0; i < p.Inside.Count; i++)
        {
            var node = p.Inside[i];
            if (node.Holds(over))
                continue;
            p.Inside.RemoveAt(i--);
            Tell<IHover>(node, p, static (h, p) => h.OnLeave(p));
        }
        int entered = 0;
        for (var node = over; node is not null; node = node.Parent)
        {
            if (p.Inside.Contains(node) || !Has<IHover>(node))
                continue;
            p.Inside.Insert(entered++, node);
            Tell<IHover>(node, p, static (h, p) => h.OnEnter(p));
        }
    }

    /// <summary>A window that opens under a resting mouse is entered, too.</summary>
    void HoverAnew()
    {
        if (!mouseKnown || hoveredSeen == Changes.Seen)
            return;
        hoveredSeen = Changes.Seen;
        Hover(Mouse, HitTest.At(Mouse.Position));
        Mouse.Sight.Changed(Mouse);
    }

    // ---- who gets an event ----

    static bool Has<T>(Node node) where T : class
    {
        foreach (var component in node.Parts)
            if (component is T && component.Enabled)
                return true;
        return false;
    }

    /// <summary>The nearest object upwards with an enabled handler.</summary>
    internal static Node? Receiver<T>(Node? from) where T : class
    {
        for (var node = from; node is { Alive: true }; node = node.Parent)
            if (Has<T>(node))
                return node;
        return null;
    }

    /// <summary>The nearest one that wants to be dragged this way.</summary>
    static Node? DragReceiver(Pointer p)
    {
        for (var node = p.Pressed; node is { Alive: true }; node = node.Parent)
            foreach (var component in node.Parts)
                if (component is IDrag { Enabled: true } handler && handler.Takes(p))
                    return node;
        return null;
    }

    /// <summary>All enabled handlers on one object.</summary>
    static void Tell<T>(Node? node, Pointer p, Action<T, Pointer> tell) where T : class
    {
        if (node is not { Alive: true })
            return;
        foreach (var component in node.Parts)
        {
            if (component is not T handler || component is not { Alive: true, Enabled: true })
                continue;
            try
            {
                tell(handler, p);
            }
            catch (Exception error)
            {
                Log.Error($"{component.GetType().Name} on {node.Name}", error);
            }
        }
    }
}
