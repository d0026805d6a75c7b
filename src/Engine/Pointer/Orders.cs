using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>The last click that has ordered something of a server. Till the answer a further one on that button, or on that spot, means the same order.</summary>
sealed class Orders
{
    /// <summary>A server that has said nothing by then has nothing to say, or the order is stuck on its way.</summary>
    const float Patience = 3;
    /// <summary>After such a silence there is no line any more.</summary>
    const float Longest = 30;
    /// <summary>An answer is noticed by then.</summary>
    const float Notice = 0.2f;

    Likeness face;
    Vector2 at;
    double clicked, until;
    bool isUnanswered;

    public void Add(Likeness face, Vector2 at, double clicked)
    {
        (this.face, this.at, this.clicked) = (face, at, clicked);
        isUnanswered = face.Taker?.Get<Toggle>() is null;       // a switch has turned already
        until = clicked + (isUnanswered ? Patience : Sight.Pause);
        Stage.Current.Payments.Add(face);
    }

    /// <summary>Nobody can tell which order a message answers, so any will do.</summary>
    public void Answer() => (until, isUnanswered) = (Math.Min(until, Math.Max(clicked + Sight.Reading, Clock.Now + Notice)), false);

    /// <summary>True once, when nothing has answered it for so long. From then on it lasts until something does.</summary>
    public bool IsOverdue()
    {
        if (!isUnanswered || until > clicked + Patience || Clock.Now < until - Notice)
            return false;
        until = clicked + Longest;
        return true;
    }

    /// <summary>Who clicks elsewhere in between comes back on purpose.</summary>
    public void Leave(Likeness face, Vector2 at)
    {
        if (!IsAt(face, at))
            Clear();
    }

    public void Clear() => (until, isUnanswered) = (double.MinValue, false);

    /// <summary>Whether a click by then would only repeat it. For the other half of a double click the button means the same, whatever it says.</summary>
    public bool Cover(Likeness face, Vector2 at, double now) =>
        now < until && (face.IsStill(this.face) ? IsAt(face, at) : IsOn(face) && now < clicked + Sight.Reading);

    bool IsOn(Likeness face) => ReferenceEquals(face.Taker, this.face.Taker);

    /// <summary>A list may have drawn it anew.</summary>
    bool IsAt(Likeness face, Vector2 at) => IsOn(face) || !Sight.IsFar(at, this.at);
}

public sealed partial class Stage
{
    readonly Orders orders = new();
    /// <summary>While a click is being handled: notes that it orders something.</summary>
    Action? note;

    /// <summary>What is being clicked orders something of a server.</summary>
    public void Ordered() => note?.Invoke();

    /// <summary>A server has said something that may be an answer.</summary>
    public void Answered()
    {
        orders.Answer();
        Payments.AreStuck = false;
    }

    /// <summary>True once, when nothing has answered an order for long: who hears that makes sure that something will.</summary>
    public bool IsOrderOverdue() => orders.IsOverdue();
}
