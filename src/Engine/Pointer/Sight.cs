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
    /// <summary>So long after a click the next thing in its place waits, unless cards are being chosen one after another.</summary>
    const float Run = 0.7f;
    /// <summary>So long after a click nothing is meant that it has brought there from elsewhere: what lay beneath, or an opened window.</summary>
    const float Aim = 0.9f;
    /// <summary>Clicks that are further apart are each aimed. Closer ones may go on steadily, without a look.</summary>
    const float Steady = 1;
    /// <summary>What could be clicked for so long is known to be there, also by who has clicked on all the while.</summary>
    const float Acquaintance = 1.2f;
    /// <summary>Units that a hand moves without meaning to.</summary>
    const float Tremble = 8;
    static readonly Vector2 Nowhere = new(float.PositiveInfinity);

    /// <summary>What lies under the pointer, and from when it takes clicks.</summary>
    Node? taker;
    Likeness face;
    double ripe = double.MinValue;

    /// <summary>Where something came under the pointer, or it was pressed, until it has moved on; and when it was last pressed there.</summary>
    Vector2 spot = Nowhere;
    double clicked = double.MinValue;

    /// <summary>What the gesture has hit; and what the last click was for that closed no notice, and whether it has ordered something.</summary>
    Likeness hit, meant;
    bool hasOrdered;
    /// <summary>Such clicks go on steadily on one thing.</summary>
    bool isRepeated;
    /// <summary>The last click was too early for a notice, or one of several on it: the hand may not stop in time when it has gone.</summary>
    bool isTapping;
    Node? tapped;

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
        if (now.IsStill(meant) && Clock.Now < clicked + Aim)        // it was only covered for a moment
            return isTapping && !now.Free ? clicked + Aim : double.MinValue;
        return Math.Max(Clock.Now + Look, clicked + AfterClick(now));
    }

    /// <summary>How long after a click something else may be meant.</summary>
    float AfterClick(Likeness now)
    {
        if (IsNotice || now.Follows(meant))
            return 0;
        if (now.Place != meant.Place)
            return Aim;
        return hasOrdered || Likeness.RowOf(taker) is null ? Run : 0;       // cards are chosen one after another
    }

    /// <summary>Who moves the pointer aims anew. A hand that trembles, or slips while it clicks, doesn't.</summary>
    public void Moved(Pointer p)
    {
        if (!IsFar(p.Position, spot))
        {
            Changed(p);
            return;
        }
        face = Find(p);
        ripe = ArrivalOf(taker) + Look;
        bool slips = p is { Down: true, Dragged: null };
        (spot, clicked) = slips ? (p.Position, clicked) : (Nowhere, double.MinValue);
    }

    /// <summary>Whether a click would count that began now.</summary>
    public bool Accepts(Pointer p) => Latest >= ripe && (IsNotice || IsMeant && !orders.Cover(taker, face, p.Position, Latest));

    /// <summary>The last press went on with the gesture of the one before.</summary>
    public bool HasGoneOn { get; private set; }

    /// <summary>The same, and it begins.</summary>
    public bool Press(Pointer p)
    {
        bool accepts = Accepts(p), goesOn = HasGoneOn = GoesOn;
        if (accepts || !goesOn)
            hit = face;
        if (accepts)
            orders.Leave(taker, p.Position);
        else if (!goesOn)
            ripe = Math.Max(ripe, Clock.Now + Glance);      // for the other half of a double click
        if (accepts && !IsNotice)
        {
            isRepeated = face.Follows(meant) && Clock.Now - clicked <= Steady;
            (meant, hasOrdered) = (face, false);
        }
        isTapping = IsNotice && (!accepts || ReferenceEquals(taker, tapped) && Clock.Now - clicked <= Steady);
        (tapped, spot, clicked) = (taker, p.Position, Clock.Now);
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
    internal static double Latest => Clock.Now - Clock.Passed;

    /// <summary>A click now would be part of the gesture.</summary>
    bool GoesOn => Latest - clicked < Rest;

    /// <summary>
    /// How long the hand rests before it means something else. Steady clicks never go on from an order to what costs more in its place: who
    /// uses up a stack, claims the last reward, or collects a tax and has the next one raised, buys nothing. Nor to the next stack, until it
    /// is known.
    /// </summary>
    double Rest
    {
        get
        {
            if (!hasOrdered || face.Free || face.What == meant.What || IsKnown)
                return Pause;
            bool costsMore = face.Number > meant.Number || meant.Free;
            return costsMore || isRepeated ? Steady : Pause;
        }
    }

    /// <summary>Without a price, and in view for long.</summary>
    bool IsKnown => face.Number == 0 && Latest >= ripe + Acquaintance;

    /// <summary>Who has clicked on nothing, such as the loading screen, until something came needn't stop to be heard.</summary>
    bool IsMeant => !GoesOn || face.Follows(hit) || !hasOrdered && IsKnown;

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
