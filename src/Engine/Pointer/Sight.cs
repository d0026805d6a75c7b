using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Which clicks count, and which were on their way to something else:
/// What has come under a resting pointer takes none for a glance, and a notice none until it can be read.
/// Clicks that follow each other quickly are one gesture, and mean only what it has hit, until something else has been there for a second.
/// What costs something, and isn't what was clicked last for no less, takes none until the hand has rested for a second or moved there,
/// nor from a resting hand right after it has come.
/// Who uses up a stack goes on with that when he could read what it gave, however quickly he clicks.
/// An order waits for its answer, see <see cref="Orders"/>, and while one that costs something is stuck, all that do wait, see <see cref="Payments"/>.
/// </summary>
sealed class Sight(Orders orders)
{
    /// <summary>Nobody has aimed at what has been there for less.</summary>
    const float Glance = 0.3f;
    /// <summary>What a notice says is read by then, and so is the outcome of an order.</summary>
    internal const float Reading = 0.6f;
    /// <summary>Clicks that follow each other faster are one gesture.</summary>
    internal const float Pause = 0.45f;
    /// <summary>Clicks that are further apart are each aimed. Closer ones may go on steadily, without a look.</summary>
    const float Rest = 1;
    /// <summary>Units that a hand moves without meaning to.</summary>
    const float Tremble = 8;

    /// <summary>What lies under the pointer, what the player has clicked last, or moved to since, and what that was before a notice came.</summary>
    Likeness face, meant, before;
    /// <summary>When it came there, unless the player has moved to it; and when he has pressed last, unless he has moved on.</summary>
    double came = double.MinValue, clicked = double.MinValue;
    /// <summary>Where something came under the pointer, or it was pressed, until it has moved on.</summary>
    Vector2? spot;

    /// <summary>The scene has changed under a pointer that rests, or may have.</summary>
    public void Changed(Pointer p) => Changed(p, Likeness.At(p));

    void Changed(Pointer p, Likeness now)
    {
        if (!now.IsStill(face))
            (came, spot) = (Clock.Now, p.Position);
        face = now;
    }

    /// <summary>Who moves the pointer aims anew. A hand that trembles, or slips while it clicks, doesn't, nor does one that stays on what costs something.</summary>
    public void Moved(Pointer p)
    {
        var now = Likeness.At(p);
        bool stays = now.Costs && ReferenceEquals(now.Taker, face.Taker);
        if (spot is { } rested && (stays || !IsFar(p.Position, rested)))
        {
            Changed(p, now);
            spot = stays ? p.Position : rested;
            return;
        }
        face = now;
        came = ArrivalOf(face.Taker);
        if (p is { Down: true, Dragged: null })
        {
            spot = p.Position;
            return;
        }
        Mean(face);
        (spot, clicked) = (null, double.MinValue);
    }

    void Mean(Likeness now)
    {
        if (!meant.IsNotice)
            before = meant;
        meant = now;
    }

    /// <summary>Whether a click would count that began now.</summary>
    public bool Accepts(Pointer p) =>
        Latest >= came + (face.IsNotice ? Reading : Glance)
        && !Stage.Current.Payments.MustWait(face)
        && (face.IsNotice || (face.Follows(meant) || HasPaused || UsesMore) && !orders.Cover(face, p.Position, Latest));

    bool HasPaused => face.Costs ? Latest >= Math.Max(clicked + Rest, came + Pause) : IsNewGesture;
    bool IsNewGesture => Latest >= Math.Min(clicked + Pause, came + Rest);

    /// <summary>It is the stack that the player was using up, though a notice has come in between, or the next step takes many more.</summary>
    bool UsesMore => face.UsesUp && face.What == (meant.IsNotice ? before : meant).What && Latest >= came + Reading && IsNewGesture;

    /// <summary>The last press would have paid for something, but a payment is stuck on its way.</summary>
    public bool IsStopped { get; private set; }

    /// <summary>The last press went on with the gesture of the one before.</summary>
    public bool HasGoneOn { get; private set; }

    /// <summary>The same, and it begins.</summary>
    public bool Press(Pointer p)
    {
        bool accepts = Accepts(p);
        (HasGoneOn, IsStopped) = (Latest < clicked + Pause, Stage.Current.Payments.MustWait(face));
        if (accepts)
        {
            orders.Leave(face, p.Position);
            Mean(face);
        }
        (spot, clicked) = (p.Position, Clock.Now);
        return accepts;
    }

    /// <summary>Nothing else has come under the pointer while it was down.</summary>
    public bool IsWhatWasPressed => face.IsStill(meant);

    /// <summary>What is being clicked orders something of a server.</summary>
    public void Ordered() => orders.Add(face, spot!.Value, clicked);

    /// <summary>The last picture that the player saw before the click: however long a frame takes, nobody sees more than it shows.</summary>
    internal static double Latest => Clock.Now - Clock.Passed;

    internal static bool IsFar(Vector2 at, Vector2 from) => Vector2.Distance(at, from) >= Tremble * Stage.Current.PixelsPerUnit;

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
