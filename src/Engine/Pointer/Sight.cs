using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// What has just come under a pointer, or has changed there, takes no click: that one was on its way to what was there before.
/// It takes them as soon as the player can have seen it and means it, which are a moment's look and a pause between clicks, or a way
/// of the pointer.
/// </summary>
sealed class Sight(Orders orders)
{
    /// <summary>Nobody has aimed at what has been there for less.</summary>
    const float Glance = 0.3f;
    /// <summary>Clicks on one spot that follow each other faster all mean what the first one hit.</summary>
    internal const float Pause = 0.45f;
    /// <summary>What a notice says is read by then, and so is a button that the player goes on clicking, or the answer to an order.</summary>
    internal const float Reading = 0.6f;
    /// <summary>So long after a click nothing else that it has brought there is meant: what lay beneath, an opened window, the next thing to buy.</summary>
    const float Aim = 0.9f;
    /// <summary>Clicks that follow each other faster and began with an order never reach another one: who uses up a stack buys nothing.</summary>
    const float Run = 0.7f;
    /// <summary>What was gone for longer is new when it comes back under such clicks.</summary>
    const float Memory = 1;
    /// <summary>Units that a hand moves without meaning to.</summary>
    const float Tremble = 8;

    Node? taker;
    Likeness face, pressed, meant;
    Vector2 changedAt, clickedAt;
    /// <summary>The clicks began on it before it could be seen. Who goes on clicking means it all the same.</summary>
    bool isEarly;
    /// <summary>What was meant has been gone for long, and is as new as anything else to clicks that go on.</summary>
    bool isForgotten;
    /// <summary>The last click cost nothing.</summary>
    bool wasFree;
    double since = double.MinValue, clicked = double.MinValue, left = double.MinValue;

    /// <summary>The last click that counted: when it was, in which list, and whether it has ordered something.</summary>
    double acted = double.MinValue;
    Node? actedIn;
    bool hasOrdered;

    /// <summary>The scene has changed under a pointer that rests, or may have.</summary>
    public void Changed(Pointer p)
    {
        var now = Look(p);
        if (now.IsStill(face))
        {
            face = now;
            return;
        }
        if (face.IsStill(meant))
            left = Clock.Now;
        else if (now.IsStill(meant) && Clock.Now - left > Memory)
            isForgotten = true;
        (face, since, changedAt) = (now, Clock.Now, p.Position);
    }

    public void Moved(Pointer p)
    {
        var now = Look(p);
        if (!now.IsStill(face) || IsFar(p.Position, changedAt))
            since = ArrivalOf(taker);
        face = now;
    }

    /// <summary>Whether a click would count that began now.</summary>
    public bool Accepts(Pointer p)
    {
        if (taker is not null && !IsNotice && orders.Cover(taker, face, p.Position, Latest, IsFree))
            return false;
        double seen = Latest - since;
        if (!GoesOn(p))
            return seen >= (IsNotice ? Reading : Glance);
        bool isMeant = face.IsStill(meant) && !isForgotten;
        return isMeant && !isEarly || (isMeant || IsNotice) && seen >= Reading || wasFree && IsFree && !IsNotice && seen >= Glance;
    }

    /// <summary>The same, and it begins.</summary>
    public bool Press(Pointer p)
    {
        bool accepts = Accepts(p), goesOn = GoesOn(p);
        // Who closes a notice still means what the clicks before it were for.
        if (face.IsStill(meant) || !goesOn && (!IsNotice || IsFar(p.Position, clickedAt)))
            (meant, isEarly, isForgotten) = (face, !accepts, false);
        if (accepts || !goesOn)
            (acted, actedIn, hasOrdered) = (Clock.Now, ListOf(taker), false);
        if (accepts)
            orders.Leave(taker, p.Position);
        (pressed, clicked, clickedAt, wasFree) = (face, Clock.Now, p.Position, IsFree);
        return accepts;
    }

    /// <summary>Nothing else has come under the pointer while it was down.</summary>
    public bool IsWhatWasPressed => face.IsStill(pressed);

    /// <summary>Runs what the click does.</summary>
    public void Click(Pointer p, Action act)
    {
        var (on, was) = (taker!, face);
        act();
        if (!hasOrdered)
            return;
        // The window or the row is gone, a switch has turned, or the button names the next thing. What is only hidden may come back with the answer.
        bool isShown = !on.Alive || on.Visible && (on.Get<Toggle>() is not null || !Likeness.Of(on).IsStill(was));
        orders.Add(on, was, p.Position, isShown);
    }

    public void Ordered() => hasOrdered = true;

    /// <summary>The last picture that the player saw before the click: however long a frame takes, nobody sees more than it shows.</summary>
    static double Latest => Clock.Now - Clock.Passed;

    /// <summary>A click anywhere would close it, so it wants to be read.</summary>
    bool IsNotice => taker is { IsBackdrop: true };

    /// <summary>Whole chains of windows are closed and rows of rewards claimed by clicks on one spot.</summary>
    bool IsFree => IsNotice || taker?.Get<Button>() is { Free: true };

    /// <summary>The clicks follow each other so closely that they still mean what the first one hit, whatever has taken its place.</summary>
    bool GoesOn(Pointer p)
    {
        if (IsFar(p.Position, clickedAt))
            return false;
        bool hasMovedUp = !hasOrdered && actedIn is not null && ReferenceEquals(ListOf(taker), actedIn);
        if (IsFree || hasMovedUp || face.IsStill(meant))
            return Latest - clicked < Pause;
        return Latest - clicked < (hasOrdered ? Run : Reading) || Latest - acted < Aim || hasOrdered && Latest - since < Reading;
    }

    internal static bool IsFar(Vector2 at, Vector2 from) => Vector2.Distance(at, from) >= Tremble * Stage.Current.PixelsPerUnit;

    Likeness Look(Pointer p)
    {
        taker = Relay.Behind(Stage.Receiver<IClick>(p.Over), p.Position);
        return Likeness.Of(taker);
    }

    /// <summary>The one in which its row stands, or itself as a card with a skin of its own: they are chosen and folded one after another on one spot.</summary>
    static Node? ListOf(Node? node) => (node is { IsRow: true } or { Origin: not null } ? node : Likeness.RowOf(node))?.Parent;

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
