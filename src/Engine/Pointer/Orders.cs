using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>The last click that has ordered something of a server. Till the answer a further one on that button, or on that spot, means the same order.</summary>
sealed class Orders
{
    /// <summary>A server that has said nothing by then has nothing to say.</summary>
    const float Patience = 3;

    Node? on;
    Likeness face;
    Vector2 at;
    double clicked, until;

    public void Add(Node on, Likeness face, Vector2 at, double clicked)
    {
        (this.on, this.face, this.at, this.clicked) = (on, face, at, clicked);
        until = clicked + (on.Get<Toggle>() is null ? Patience : Sight.Reading);      // a switch has turned already
    }

    /// <summary>Nobody can tell which order a message answers, so any will do.</summary>
    public void Answer() => until = Math.Min(until, Math.Max(Clock.Now, clicked + Sight.Reading));

    /// <summary>Who clicks elsewhere in between comes back on purpose.</summary>
    public void Leave(Node? taker, Vector2 at)
    {
        if (!IsAt(taker, at))
            Clear();
    }

    public void Clear() => until = double.MinValue;

    /// <summary>Whether a click by then would only repeat it.</summary>
    public bool Cover(Node? taker, Likeness face, Vector2 at, double now) => now < until && face.IsStill(this.face) && IsAt(taker, at);

    bool IsAt(Node? taker, Vector2 at) => ReferenceEquals(taker, on) || !Sight.IsFar(at, this.at);
}

public sealed partial class Stage
{
    readonly Orders orders = new();
    Pointer? clicking;

    /// <summary>What is being clicked orders something of a server.</summary>
    public void Ordered() => clicking?.Sight.Ordered();

    /// <summary>Other words are another order, typed or pasted.</summary>
    internal void Reworded() => orders.Clear();

    /// <summary>Enter clicks on a button, which a click of the mouse would then repeat. It reaches no further than that: not through a question over the form.</summary>
    internal void ClickByKey(Button button)
    {
        var (min, max) = button.Node.Box;
        var at = button.Node.ToScreen((min + max) / 2);
        var keys = new Pointer(-1, orders) { Position = at, Over = HitTest.At(at) };
        if (!button.Running || !button.Node.Holds(keys.Over))
            return;
        keys.Sight.Changed(keys);
        keys.Sight.Press(keys);
        clicking = keys;
        button.OnClick(keys);
        clicking = null;
    }

    /// <summary>A server has said something that may be an answer.</summary>
    public void Answered() => orders.Answer();
}
