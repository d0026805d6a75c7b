using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Where events go. They are queued as they come in and handled once a frame, in order, so a click shorter than a frame is
/// not lost. At release: release, click, drop, drag end.
/// </summary>
public sealed partial class Stage
{
    /// <summary>Units that a pressed pointer may move before it drags.</summary>
    const float DragThreshold = 8;

    readonly Queue<Action> input = new();
    readonly Dictionary<int, Pointer> pointers = [];
    ITyping? focus;

    /// <summary>The mouse, or the first finger.</summary>
    public Pointer Mouse => PointerOf(0);
    public int Touches => pointers.Values.Count(p => p.Down);
    /// <summary>Escape went down in this frame and no field that was being edited took it.</summary>
    public bool BackPressed { get; private set; }
    /// <summary>What happens right now is the answer to a tap or a key, not to a message or the clock.</summary>
    public bool Answering { get; private set; }
    /// <summary>Every press, also those that nothing catches.</summary>
    public event Action<Pointer>? Pressed;

    public ITyping? Focus
    {
        get => focus;
        set
        {
            if (ReferenceEquals(focus, value)) return;
            var old = focus;
            focus = value;
            if (old is Component { Alive: true }) old.OnFocusLost();
            Changes.Picture();
        }
    }

    // ---- called by the host, or by a test ----

    public void Press(Vector2 screen, int id = 0) => input.Enqueue(() => { MoveNow(PointerOf(id), screen); PressNow(PointerOf(id)); });
    public void Move(Vector2 screen, int id = 0) => input.Enqueue(() => MoveNow(PointerOf(id), screen));
    public void Release(int id = 0) => input.Enqueue(() => ReleaseNow(PointerOf(id)));
    public void Wheel(float notches) => input.Enqueue(() => Tell<IWheel>(Mouse.Over, h => h.OnWheel(Mouse, notches)));
    public void Type(string text) => input.Enqueue(() => focus?.OnText(text));
    public void Press(Key key, bool shift = false) => input.Enqueue(() => KeyNow(key, shift));

    void HandleInput()
    {
        BackPressed = false;
        if (focus is Component { Running: false }) Focus = null;
        Answering = true;
        for (int count = input.Count; count > 0; count--)
        {
            try { input.Dequeue()(); }
            catch (Exception error) { Log.Error("A pointer event", error); }
        }
        Answering = false;
        foreach (var pointer in pointers.Values)
            if (pointer.Down && pointer.Pressed is { Alive: false }) pointer.Pressed = null;
    }

    void KeyNow(Key key, bool shift)
    {
        if (focus is not null)
        {
            focus.OnKey(key, shift);
            return;
        }
        if (key == Key.Back) BackPressed = true;
    }

    Pointer PointerOf(int id) => pointers.TryGetValue(id, out var known) ? known : pointers[id] = new(id);

    void PressNow(Pointer p)
    {
        (p.Down, p.PressedAt, p.pressTime, p.becameDrag, p.Dragged) = (true, p.Position, Clock.Now, false, null);
        p.Pressed = p.Over;
        if (focus is Component typing && !Holds(typing.Node, p.Over)) Focus = null;
        Tell<IPress>(p.Over, h => h.OnPress(p));
        Pressed?.Invoke(p);
    }

    static bool Holds(Node parent, Node? node)
    {
        for (; node is not null; node = node.Parent)
            if (ReferenceEquals(node, parent)) return true;
        return false;
    }

    void MoveNow(Pointer p, Vector2 screen)
    {
        p.Moved = screen - p.Position;
        p.Position = screen;
        Hover(p, HitTest.At(screen));
        if (!p.Down || p.Moved == Vector2.Zero) return;

        if (!p.becameDrag && Vector2.Distance(screen, p.PressedAt) >= DragThreshold * PixelsPerUnit)
        {
            p.becameDrag = true;
            // Chosen only now: a press handler may have switched a list off, and the drag then belongs to the screen.
            p.Dragged = Receiver<IDrag>(p.Pressed, h => h.Takes(p));
            Tell<IDrag>(p.Dragged, h => h.OnDragStart(p));
        }
        if (p.Dragged is { Alive: true }) Tell<IDrag>(p.Dragged, h => h.OnDrag(p));
    }

    void ReleaseNow(Pointer p)
    {
        if (!p.Down) return;
        p.Over = HitTest.At(p.Position);
        Tell<IRelease>(p.Pressed, h => h.OnRelease(p));
        if (!p.becameDrag) Click(p);
        if (p.Dragged is { Alive: true })
        {
            Tell<IDrop>(p.Over, h => h.OnDrop(p));
            Tell<IDrag>(p.Dragged, h => h.OnDragEnd(p));
        }
        (p.Down, p.Dragged, p.Pressed) = (false, null, null);
    }

    void Click(Pointer p)
    {
        var taker = Receiver<IClick>(p.Pressed);
        if (taker is null || taker != Receiver<IClick>(p.Over)) return;
        p.passesOn = false;
        Tell<IClick>(taker, h => h.OnClick(p));
        if (p.passesOn && Find("Canvas") is { } canvas && canvas != taker) Tell<IClick>(canvas, h => h.OnClick(p));
    }

    void Hover(Pointer p, Node? over)
    {
        if (p.Over == over) return;
        var (was, now) = (Receiver<IHover>(p.Over), Receiver<IHover>(over));
        p.Over = over;
        if (was == now) return;
        Tell<IHover>(was, h => h.OnLeave(p));
        Tell<IHover>(now, h => h.OnEnter(p));
    }

    /// <summary>The nearest object upwards with an enabled handler.</summary>
    static Node? Receiver<T>(Node? from, Func<T, bool>? takes = null) where T : class
    {
        for (var node = from; node is { Alive: true }; node = node.Parent)
            foreach (var component in node.Components)
                if (component is T handler && component.Enabled && (takes is null || takes(handler))) return node;
        return null;
    }

    static void Tell<T>(Node? from, Action<T> tell) where T : class
    {
        if (Receiver<T>(from) is not { } node) return;
        foreach (var component in node.Components)
        {
            if (component is not T handler || component is not { Alive: true, Enabled: true }) continue;
            try { tell(handler); }
            catch (Exception error) { Log.Error($"{component.GetType().Name} on {node.Name}", error); }
        }
    }

    /// <summary>A scene that goes takes presses, drags and the focus with it.</summary>
    void LetGo()
    {
        pointers.Clear();
        focus = null;
        raised.Clear();
    }

    // ---- objects above all layers ----

    readonly List<Raise> raised = [];
    internal IReadOnlyList<Raise> Raised
    {
        get
        {
            raised.RemoveAll(r => !r.Node.Alive);
            return raised;
        }
    }

    internal void SetRaised(Node node, Raise? to)
    {
        raised.RemoveAll(r => ReferenceEquals(r.Node, node) || !r.Node.Alive);
        if (to is not null)
        {
            int at = raised.FindIndex(r => r.Order > to.Order);
            raised.Insert(at < 0 ? raised.Count : at, to);
        }
        Changes.Order();
    }
}

/// <summary>A subtree that is drawn, and perhaps touched, above all layers.</summary>
sealed record Raise(Node Node, int Order, bool TakesPointer);

public sealed partial class Node
{
    internal Raise? RaisedTo { get; private set; }

    /// <summary>Above all layers, at once; the highest order is in front. Without takesPointer it is touched where it stood.</summary>
    public void Raise(int order, bool takesPointer = true) => Stage.Current.SetRaised(this, RaisedTo = new(this, order, takesPointer));

    public void Lower()
    {
        if (RaisedTo is null) return;
        RaisedTo = null;
        Stage.Current.SetRaised(this, null);
    }
}
