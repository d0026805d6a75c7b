using System.Numerics;

namespace Marrowgate.Client;

// Panes slide in from the right and grow on the left, one movement after the other. Also their countdowns.
public sealed partial class WorldSpacePanel
{
    const float PLActionTime = 0.4f, ShrinkTime = 0.2f;
    /// <summary>How far from its place a right pane is out of sight.</summary>
    static readonly Vector2 Outside = new(520, 0);

    /// <summary>One movement of a pane. Start and end are scales, or for a slide offsets from the pane's place.</summary>
    sealed record PLActionInfo(Node tf, bool Slides, Vector2 start, Vector2 end, float ActionTime, bool isOpen, Action? CompliteCallBack = null);

    /// <summary>The first is the one that runs.</summary>
    readonly Queue<PLActionInfo> actionInfos = [];
    readonly Dictionary<Text, Routine> timeTicks = [];
    Node LeftPLMask = null!;

    public bool PanesAreMoving => actionInfos.Count > 0;

    (Node Pane, Action Close)[] RightPanes =>
        [(CityInfoPL, CloseCityPL), (FriendInfoPL, CloseFriendInfoPL), (CheckPointPL, CloseCheckPointPL), (MyTransHoresInfoPL, CloseMyTransHoresInfoPL)];

    Node[] LeftPanes => [TradePL, CityFightJoinPL, TraderEventMsgPL, TaxValSetPL];

    void PanesInit(Node skinTrans)
    {
        LeftPLMask = Bind(skinTrans, "LeftPLMask", CloseLeftPL);
        foreach (var (pane, _) in RightPanes)
            Bind(pane, "CloseBtn", Unchoose);
    }

    /// <summary>As it will be when all movements are done: a pane that waits for its turn to open is closed by the next one, too.</summary>
    bool IsOpen(Node pane) => actionInfos.LastOrDefault(move => move.tf == pane)?.isOpen ?? pane.Active;

    internal bool HasPane => GetActiveRightPL() is not null || GetActiveLeftPL() is not null;

    // ---- right ----

    public Node? GetActiveRightPL() => RightPanes.Select(right => right.Pane).FirstOrDefault(IsOpen);

    /// <summary>Closes any other right pane and slides this one in. Nothing moves, and nothing is called, when it is open already.</summary>
    void OnOpenRightPL(Node PL, Action? opened = null)
    {
        if (GetActiveRightPL() != PL)
            CloseRightPL();
        actionInfos.Enqueue(new(PL, true, Outside, Vector2.Zero, PLActionTime, true, opened));
    }

    public void CloseRightPL()
    {
        foreach (var (pane, close) in RightPanes)
            if (IsOpen(pane))
                close();
    }

    void SlideOut(Node pane, Action? closed = null) => actionInfos.Enqueue(new(pane, true, Vector2.Zero, Outside, PLActionTime, false, closed));

    // ---- left ----

    public Node? GetActiveLeftPL() => LeftPanes.FirstOrDefault(IsOpen);

    /// <summary>The left panes that the player has asked for, and whether they are still wanted: an answer that is late opens none again.</summary>
    readonly Dictionary<Node, bool> wanted = [];

    bool MayOpen(Node pane) => IsOpen(pane) || wanted.GetValueOrDefault(pane, true);

    /// <summary>The player has chosen this one, or none: what was asked for before opens no other any more.</summary>
    void Want(Node? pane)
    {
        foreach (var other in wanted.Keys)
            wanted[other] = false;
        if (pane is not null)
            wanted[pane] = true;
    }

    /// <summary>Closes any other left pane and lets this one grow. Nothing moves, and nothing is called, when it is open already.</summary>
    void OnOpenLeftPL(Node PL, Action? opened = null)
    {
        if (GetActiveLeftPL() != PL)
            ShrinkLeftPL();
        actionInfos.Enqueue(new(PL, false, Vector2.Zero, Vector2.One, PLActionTime, true, opened));
        (LeftPLMask.Active, MailBtn!.Active) = (true, false);
    }

    public void CloseLeftPL()
    {
        Want(null);
        ShrinkLeftPL();
    }

    void ShrinkLeftPL()
    {
        (LeftPLMask.Active, MailBtn!.Active) = (false, true);
        if (GetActiveLeftPL() is not { } pane)
            return;
        if (pane == CityFightJoinPL)
            CloseCityFightJoinPL();
        actionInfos.Enqueue(new(pane, false, Vector2.One, Vector2.Zero, ShrinkTime, false));
    }

    // ---- the movements ----

    IEnumerator<Wait> ActionShut()
    {
        while (true)
        {
            if (!actionInfos.TryPeek(out var move))
            {
                yield return Wait.Frame;
                continue;
            }
            var isNeeded = move.tf.Active != move.isOpen;
            if (isNeeded)
                yield return Wait.For(Move(move));
            actionInfos.Dequeue();
            if (isNeeded)
                move.CompliteCallBack?.Invoke();
        }
    }

    static IEnumerator<Wait> Move(PLActionInfo move)
    {
        var (pane, place) = (move.tf, move.tf.Anchored);
        pane.Active = true;
        for (float time = 0; time < move.ActionTime; time += Clock.Frame)
        {
            var now = Vector2.Lerp(move.start, move.end, Function.Instance.Fade(time / move.ActionTime));
            if (move.Slides)
                pane.Anchored = place + now;
            else
                pane.Scale = now;
            yield return Wait.Frame;
        }
        (pane.Anchored, pane.Scale) = (place, Vector2.One);
        if (!move.isOpen)
            pane.Active = false;
    }

    // ---- countdowns ----

    /// <summary>A text has one countdown at most: a new one takes the place of the old.</summary>
    void AddOneTimeTick(TimeTickBase tick)
    {
        foreach (var text in timeTicks.Keys.Where(text => !text.Alive || text == tick.text).ToList())
            RemoveOneTimeTick(text);
        timeTicks[tick.text] = Run(TimeTickItor(tick));
    }

    void RemoveOneTimeTick(Text timeTickText)
    {
        if (timeTicks.Remove(timeTickText, out var running))
            running.Stop();
    }

    static IEnumerator<Wait> TimeTickItor(TimeTickBase tick)
    {
        void Show(long seconds, Action<long>? tell)
        {
            if (!tick.text.Alive)
                return;
            tick.text.Content = tick.StartStr + Function.Instance.GetTimeTick(seconds) + tick.endStr;
            tell?.Invoke(seconds);
        }

        yield return Wait.For(Countdown.From(tick.timeVal, seconds => Show(seconds, tick.TickCallBack)));
        Show(0, tick.TickOverCallBack);
    }

    // ---- small maps ----

    /// <summary>Shows the world around a map position in an image, one pixel for a unit. Returns where that position lies from the image's middle.</summary>
    public static Vector2 GetClampTextur2d(Vector2 pos, Image image)
    {
        var (map, size) = (Data.Instance.WorldMapSizeInfo, image.Node.Size);
        var middle = Vector2.Clamp(Vector2.Truncate(pos + map.HalfMapSize), size / 2, map.MapSize - size / 2);
        var corner = new Vector2(middle.X, map.MapSize.Y - middle.Y) - size / 2;
        var (from, share) = (corner / map.MapSize, size / map.MapSize);
        (image.Sprite, image.Part) = ("WorldSpace/map", new(from.X, from.Y, share.X, share.Y));
        return pos - (middle - map.HalfMapSize);
    }
}
