using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>The last click that has ordered something of a server. Till the answer a further one on that button, or on that spot, means the same order.</summary>
sealed class Orders
{
    /// <summary>A server that has said nothing by then has nothing to say.</summary>
    const float Patience = 3;
    /// <summary>An answer is noticed by then.</summary>
    const float Notice = 0.2f;

    Node? on;
    Likeness face;
    Vector2 at;
    double clicked, until;

    public void Add(Node on, Likeness face, Vector2 at, double clicked)
    {
        (this.on, this.face, this.at, this.clicked) = (on, face, at, clicked);
        until = clicked + (on.Get<Toggle>() is null ? Patience : Sight.Pause);      // a switch has turned already
    }

    /// <summary>Nobody can tell which order a message answers, so any will do.</summary>
    public void Answer() => until = Math.Min(until, Math.Max(clicked + Sight.Reading, Clock.Now + Notice));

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
    /// <summary>While a click is being handled: notes that it orders something.</summary>
    Action? note;

    /// <summary>What is being clicked orders something of a server.</summary>
    public void Ordered() => note?.Invoke();

    /// <summary>A server has said something that may be an answer.</summary>
    public void Answered() => orders.Answer();
}
