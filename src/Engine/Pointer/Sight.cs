using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Which clicks count, and which were on their way to something else:
/// What comes under a resting pointer takes none before it is ripe. When that will be is settled as it comes.
/// Clicks that follow each other quickly on one spot are one gesture, and mean only what it has hit.
/// What has been ordered waits for its answer, see <see cref="Orders"/>.
/// </summary>
sealed class Sight(Orders orders)
{
    /// <summary>Nobody has aimed at what has been there for less.</summary>
    const float Glance = 0.3f;
    /// <summary>What a notice says is read by then, and so is the outcome of an order.</summary>
    internal const float Reading = 0.6f;
    /// <summary>Clicks that follow each other faster are one gesture.</summary>
    internal const float Pause = 0.45f;
    /// <summary>The same for what costs more than the click before: who uses up a stack buys nothing. So long the next thing waits, too.</summary>
    const float Run = 0.7f;
    /// <summary>So long after a click nothing is meant that it has brought there from elsewhere: what lay beneath, or an opened window.</summary>
    const float Aim = 0.9f;
    /// <summary>Units that a hand moves without meaning to.</summary>
    const float Tremble = 8;

    /// <summary>What lies under the pointer, and from when it takes clicks.</summary>
    Node? taker;
    Likeness face;
    double ripe = double.MinValue;

    /// <summary>Where the pointer rests, and when it was last pressed there.</summary>
    Vector2 spot;
    double clicked = double.MinValue;

    /// <summary>What the gesture has hit; and what the last click was for that closed no notice, and whether it has ordered something.</summary>
    Likeness hit, meant;
    bool hasOrdered;

    /// <summary>The scene has changed under a pointer that rests, or may have.</summary>
    public void Changed(Pointer p)
    {
        var now = Find(p);
        if (!now.IsStill(face))
            (ripe, spot) = (RipeAt(now), p.Position);
        face = now;
    }

    double RipeAt(Likeness now)
    {
        if (now.IsStill(meant) && Clock.Now < clicked + Aim)
            return Clock.Now;       // it was only covered for a moment
        float afterClick = Aim;
        if (IsNotice || now.Free && meant.Free)
            afterClick = 0;         // whole chains of windows are closed and rows of rewards claimed by clicks on one spot
        else if (now.Place == meant.Place)
            afterClick = hasOrdered || Likeness.RowOf(taker) is null ? Run : 0;     // cards are chosen one after another
        return Math.Max(Clock.Now + Look, clicked + afterClick);
    }

    public void Moved(Pointer p)
    {
        face = Find(p);
        if (!IsFar(p.Position, spot))
            return;
        ripe = ArrivalOf(taker) + Look;
        if (!p.Down)
            clicked = double.MinValue;
    }

    /// <summary>Whether a click would count that began now.</summary>
    public bool Accepts(Pointer p) => Latest >= ripe && (IsNotice || IsMeant && !orders.Cover(taker, face, p.Position, Latest));

    /// <summary>The same, and it begins.</summary>
    public bool Press(Pointer p)
    {
        bool accepts = Accepts(p);
        if (accepts || !GoesOn)
            hit = face;
        if (accepts)
            orders.Leave(taker, p.Position);
        else if (!GoesOn)
            ripe = Math.Max(ripe, Clock.Now + Glance);      // for the other half of a double click
        if (accepts && !IsNotice)
            (meant, hasOrdered) = (face, false);
        (spot, clicked) = (p.Position, Clock.Now);
        return accepts;
    }

    /// <summary>Nothing else has come under the pointer while it was down.</summary>
    public bool IsWhatWasPressed => face.IsStill(hit);

    /// <summary>What is being clicked orders something of a server.</summary>
    public void Ordered()
    {
        hasOrdered = true;
        orders.Add(taker!, face, spot, clicked);
    }

    /// <summary>The last picture that the player saw before the click: however long a frame takes, nobody sees more than it shows.</summary>
    static double Latest => Clock.Now - Clock.Passed;

    /// <summary>A click now would be part of the gesture.</summary>
    bool GoesOn => Latest - clicked < (hasOrdered && face.Number > meant.Number ? Run : Pause);

    bool IsMeant => !GoesOn || face.IsStill(hit) || face.Free && hit.Free;

    /// <summary>A click anywhere would close it, so it wants to be read.</summary>
    bool IsNotice => taker is { IsBackdrop: true };

    float Look => IsNotice ? Reading : Glance;

    internal static bool IsFar(Vector2 at, Vector2 from) => Vector2.Distance(at, from) >= Tremble * Stage.Current.PixelsPerUnit;

    Likeness Find(Pointer p)
    {
        taker = Relay.Behind(Stage.Receiver<IClick>(p.Over), p.Position);
        return Likeness.Of(taker);
    }

    /// <summary>When the window came that it stands in.</summary>
    static double ArrivalOf(Node? node)
    {
        double latest = double.MinValue;
        for (; node is not null; node = node.Parent)
            if (node.Get<Arrival>() is { } arrival)
                latest = Math.Max(latest, arrival.Came);
        return latest;
    }
}
