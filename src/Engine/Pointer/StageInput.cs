using System.Numerics;

namespace Marrowgate.Engine;

public enum Key { Back, Enter, Tab, Left, Right, Up, Down, Home, End, Delete, Backspace, Copy, Cut, Paste, SelectAll }

/// <summary>Gets keys and typed text while it has the focus.</summary>
public interface ITyping
{
    void OnText(string text);
    /// <summary>Letters that an input method is still putting together; they replace the ones before them, and none ends them.</summary>
    void OnCompose(string text, int caret);
    void OnKey(Key key, bool shift);
    /// <summary>The focus came, or went elsewhere.</summary>
    void OnFocus(bool has);
    /// <summary>Where the next letter will stand, in pixels of the window: lower left and upper right corner.</summary>
    (Vector2 Min, Vector2 Max) Caret { get; }
}

/// <summary>Events are queued as they come in and handled once a frame, in order, so a click shorter than a frame is not lost.</summary>
public sealed partial class Stage
{
    const float PauseInSentence = 5;

    readonly Queue<Action> input = new();
    ITyping? focus;
    double typedAt = double.MinValue, enteredAt = double.MinValue;

    // ---- called by the host, or by a test ----

    public void Press(Vector2 screen, int id = 0, Held held = Held.None) => input.Enqueue(() =>
    {
        PointerOf(id).Held = held;
        mouseKnown |= id == 0;
        MoveNow(PointerOf(id), screen);
        PressNow(PointerOf(id));
    });

    public void PressRight(Vector2 screen, Held held = Held.None) => input.Enqueue(() =>
    {
        Mouse.Held = held;
        MoveNow(Mouse, screen);
        Tell<IRightPress>(Receiver<IRightPress>(Mouse.Over), Mouse, static (h, p) => h.OnRightPress(p));
    });

    public void Move(Vector2 screen, int id = 0) => input.Enqueue(() =>
    {
        mouseKnown |= id == 0;
        MoveNow(PointerOf(id), screen);
    });

    public void Release(int id = 0) => input.Enqueue(() => ReleaseNow(PointerOf(id)));
    public void Wheel(float notches) => input.Enqueue(() => WheelNow(notches));
    public void Type(string text) => input.Enqueue(() =>
    {
        if (IsLate(text))
            return;
        typedAt = Clock.Now;
        focus?.OnText(text);
    });
    public void Compose(string text, int caret) => input.Enqueue(() =>
    {
        if (text != "")
            (typedAt, Late) = (Clock.Now, "");
        focus?.OnCompose(text, caret);
    });
    public void Press(Key key, bool shift = false) => input.Enqueue(() => KeyNow(key, shift));
    /// <summary>Any other key: what it types is new.</summary>
    public void PressOther() => input.Enqueue(ForgetLate);
    /// <summary>The player goes on in another window.</summary>
    public void LookAway() => input.Enqueue(() => (focus as Input)?.EndWord());

    // ---- words that come late ----

    /// <summary>
    /// What an input method still held when its field was done with it. It may hand that over later, and some do so only once
    /// another field has the focus; it is for nobody then. "" when it holds nothing.
    /// </summary>
    public string Late { get; private set; } = "";

    internal void Settle(string held) => Late = held;

    /// <summary>Long ones come in pieces.</summary>
    bool IsLate(string text)
    {
        bool isLate = Late != "" && Late.StartsWith(text, StringComparison.Ordinal);
        Late = isLate ? Late[text.Length..] : "";
        return isLate;
    }

    /// <summary>While no field has the focus the input method rests, and hands over nothing.</summary>
    void ForgetLate()
    {
        if (focus is not null)
            Late = "";
    }

    // ---- for the scene ----

    /// <summary>Escape went down in this frame and no field that was being edited took it.</summary>
    public bool BackPressed { get; private set; }

    /// <summary>The player is in the middle of a sentence.</summary>
    public bool IsTyping => focus is Component { Running: true } && Clock.Now - typedAt < PauseInSentence;

    public ITyping? Focus
    {
        get => focus;
        set
        {
            if (ReferenceEquals(focus, value))
                return;
            var old = focus;
            focus = value;
            if (old is Component { Alive: true })
                old.OnFocus(false);
            value?.OnFocus(true);
            Changes.Picture();
        }
    }

    void HandleInput()
    {
        BackPressed = false;
        if (focus is Component { Running: false })
            Focus = null;
        HoverAnew();        // before the pointer moves on: what has changed under it must be told from what it moves to
        for (int count = input.Count; count > 0; count--)
        {
            try
            {
                input.Dequeue()();
            }
            catch (Exception error)
            {
                Log.Error("An event", error);
            }
        }
        HoverAnew();
    }

    void KeyNow(Key key, bool shift)
    {
        lastAct = Clock.Frames;
        ForgetLate();
        if (key == Key.Enter)
            typedAt = double.MinValue;
        BackPressed |= key == Key.Back && focus is null or Input { Untouched: true };
        focus?.OnKey(key, shift);
    }

    /// <summary>Enter clicks on a button as the mouse does. It reaches no further: not through a question over the form.</summary>
    internal void ClickByKey(Button button)
    {
        var at = MiddleOf(button);
        if (!button.Running || !button.Node.Holds(HitTest.At(at)))
            return;
        var face = Likeness.Of(button.Node);
        enteredAt = Clock.Now;
        note = () => orders.Add(face, at, enteredAt);
        Tell<Button>(button.Node, Mouse, static (b, p) => b.OnClick(p));
        note = null;
    }

    /// <summary>
    /// Enter would pay while a payment is stuck, or only repeat what the button has ordered, or is the second half of a quick pair, which may have
    /// met a new window.
    /// </summary>
    internal bool IgnoresEnter(Button button)
    {
        var face = Likeness.Of(button.Node);
        if (!Payments.MustWait(face))
            return Clock.Now < enteredAt + Sight.Pause || orders.Cover(face, MiddleOf(button), Clock.Now);
        Payments.Stop();
        return true;
    }

    static Vector2 MiddleOf(Button button)
    {
        var (min, max) = button.Node.Box;
        return button.Node.ToScreen((min + max) / 2);
    }

    /// <summary>Other words are another order, typed or pasted.</summary>
    internal void Reworded()
    {
        orders.Clear();
        enteredAt = double.MinValue;
    }

    void WheelNow(float notches)
    {
        for (var node = Mouse.Over; node is { Alive: true }; node = node.Parent)
            foreach (var component in node.Parts)
                if (component is IWheel { Enabled: true } handler && handler.Takes(notches))
                {
                    handler.OnWheel(Mouse, notches);
                    return;
                }
    }

    /// <summary>A scene that goes takes presses, drags and the focus with it.</summary>
    void LetGo()
    {
        var mouseAt = Mouse.Position;
        pointers.Clear();
        orders.Clear();
        Payments = new();
        Mouse.Position = mouseAt;
        focus = null;
        (Selected, Pressed) = (null, null);
        raised.Clear();
    }
}
