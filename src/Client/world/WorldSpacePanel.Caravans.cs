/*
 * Keeps the caravans of the player and of fellow members moving on the map, and lists the events
 * of one. Server answers fill MyTradeInfos and FriendTradeInfos, the drawing methods give the
 * records figures, and TraderMoveItor moves them on each second by the clock. The player's own
 * records are matched by tradeNum and live on through answers, while those of members are dropped
 * and built anew. When the clock says that one has arrived, the map asks the server what comes
 * next.
 */
using System.Numerics;

namespace Marrowgate.Client;

// Caravans on the map, and the pane of their events.
public sealed partial class WorldSpacePanel
{
    public readonly List<WorldMapTradeInfo> MyTradeInfos = [], FriendTradeInfos = [];
    public Node TraderEventMsgPL = null!;
    /// <summary>The one whose events are shown.</summary>
    public WorldMapTradeInfo? showIngTrader;

    Node TradeWay => MapContent.Need("MapTrade/TradeWay");

    void TraderEventMsgPLInit(Node skinTrans)
    {
        TraderEventMsgPL = skinTrans.Need("TraderEventMsgPL");
        Bind(TraderEventMsgPL, "TEBackBtn", CloseLeftPL);
    }

    // ---- the server ----

    /// <summary>The caravans in the world information. One that is known already keeps its record.</summary>
    void ReadMyTraders(ProtocolBytes protocol)
    {
        for (var left = protocol.GetCount(72); left > 0; left--)
        {
            var trader = ReadMyTrader(protocol);
            // This value isn't used, but it has to be read to bring the reader to the weight
            // behind it.
            protocol.GetInt();
            trader.maxWeight = protocol.GetInt();
            trader.eventNamesList = ReadEvents(protocol);
        }
    }

    /// <summary>
    /// Reads in the order of the message: number, route, goods. Keeping the known record lets
    /// showIngTrader and the open panes go on pointing at it. ReadRoute erases its figure and ways,
    /// so a redraw such as UpdateMyTrader has to follow.
    /// </summary>
    WorldMapTradeInfo ReadMyTrader(ProtocolBytes protocol)
    {
        var number = protocol.GetInt();
        var trader = MyTradeInfos.Find(known => known.tradeNum == number);
        if (trader is null)
            MyTradeInfos.Add(trader = new() { tradeNum = number });
        trader.ReadRoute(protocol);
        (trader.PlayerName, trader.takeProps) = (Me.PlayerName, protocol.GetProps());
        return trader;
    }

    static List<string> ReadEvents(ProtocolBytes protocol) => protocol.GetList(4, () => protocol.GetString().Trim());

    void OnReciveUpdateTradeTeam(ProtocolBytes protocol)
    {
        NowTradeLimit = protocol.GetInt();
        var trader = ReadMyTrader(protocol);
        trader.eventNamesList = ReadEvents(protocol);
        UpdateMyTrader(trader);
        FollowTraders();
        LTIconCheck();
    }

    /// <summary>The open panes show the caravans as they are now.</summary>
    void FollowTraders()
    {
        if (showingCityInfo is { Trades: true } city)
            ShowCityTraders(city);
        if (IsOpen(TradePL))
            FollowTrade();
        if (IsOpen(TraderEventMsgPL))
            OpenTraderEventMsgPL();
        if (GoodsList.Active && goodsOwner is not null)
            OpenMyGoodsInfo(goodsOwner);
    }

    static void RequestFriendTradeInfo() => GameMgr.Ask("CSLogic_GetUnionTradeTeamInfo");

    void OnReciveUnionTradeTeamInfo(ProtocolBytes protocol)
    {
        // The old figures are destroyed before their records go; afterwards nothing would hold
        // them any more.
        ForgetFriendTraders();
        for (var members = protocol.GetCount(8); members > 0; members--)
        {
            var name = protocol.GetString();
            FriendTradeInfos.AddRange(protocol.GetList(56, () =>
            {
                var trader = new WorldMapTradeInfo { PlayerName = name, tradeNum = protocol.GetInt() };
                trader.ReadRoute(protocol);
                return trader;
            }));
        }
        UpdateTraders(false, true);
    }

    // ---- figures and ways ----

    void UpdateTraders(bool isMyTrade, bool isFriendTrade)
    {
        if (isMyTrade)
            MyTradeInfos.ForEach(UpdateMyTrader);
        if (isFriendTrade && isFriendTradeToggle)
            FriendTradeInfos.ForEach(trader => DrawTrader(trader, Data.Instance.firendColor));
    }

    /// <summary>
    /// Erases first, so it can be called again without leaving a second figure, and with the toggle
    /// off it serves to hide the caravan.
    /// </summary>
    void UpdateMyTrader(WorldMapTradeInfo trader)
    {
        trader.Erase();
        if (!isMyTradeToggle)
            return;
        // One line for each leg, in order, since UpdateWays compares a line's place in the list
        // with NowIndex. They must exist before DrawTrader, whose call of Next hides the legs
        // already behind.
        if (trader.state == TradeRoute.Travels)
            trader.drawLines = [.. trader.nodes.Select((leg, at) => DrawWay(at, leg.MapP1, leg.MapP2))];
        DrawTrader(trader, Data.Instance.myColor);
        trader.tf!.Need<MapLabel>("NameText").Rise = 0;     // its way tells whose it is: the name needn't seek a place
    }

    /// <summary>
    /// Overwrites tf without destroying what was there, so the caravan must have been erased
    /// before.
    /// </summary>
    void DrawTrader(WorldMapTradeInfo trader, Colour colour)
    {
        trader.tf = MapContent.Need("MapTrade/TradeItem/Trader").Row();
        var name = trader.tf.Need<Text>("NameText");
        (name.Content, name.Colour) = (Text.Literal(trader.PlayerName), colour);
        trader.Next();
    }

    DrawLineByImg DrawWay(int number, Vector2 from, Vector2 to) => DrawLineByImg.Create($"Line_{number}", TradeWay, from, to, new(20, 10), FieldArmyMgr.WorldWay2D);

    void SetMyTradeShowHidden(bool isShow)
    {
        MapContent.Need("TradeLineImg").Active = isShow;
        // The caravans go by the toggle itself; isShow reaches only the line picture.
        UpdateTraders(true, false);
        UpdateMyTranser();
        LTIconCheck();
    }

    /// <summary>
    /// Showing draws nothing yet: the figures come with the server's answer. Hiding drops the
    /// records too, so there is nothing left to move each second.
    /// </summary>
    void SetFriendTadeShowHidden(bool isShow)
    {
        if (isShow)
            RequestFriendTradeInfo();
        else
            ForgetFriendTraders();
    }

    void ForgetFriendTraders()
    {
        FriendTradeInfos.ForEach(trader => trader.Erase());
        FriendTradeInfos.Clear();
    }

    /// <summary>
    /// Runs until it is stopped from outside. Everything is moved before AskForArrivals, so an
    /// arrival is noticed in the same second.
    /// </summary>
    IEnumerator<Wait> TraderMoveItor()
    {
        var second = Wait.Every(1);
        while (true)
        {
            yield return second;
            MyTradeInfos.ForEach(trader => trader.Next());
            MoveFriendTraders();
            transerInfos.ForEach(transer => transer.Next());
            AskForArrivals();
        }
    }

    double mayAskAt;

    /// <summary>A server needn't tell of an arrival, or may be a moment behind: the map asks until it has heard.</summary>
    void AskForArrivals()
    {
        bool caravans = MyTradeInfos.Exists(trader => trader is { state: TradeRoute.Travels, HasArrived: true });
        bool transports = transerInfos.Exists(transer => transer is { State: TransportInfo.Going, IsOver: true });
        // Leaves if it is too early, or if neither kind has arrived. One pause covers both
        // requests, so a late answer isn't asked for every second.
        if (Clock.Now < mayAskAt || !caravans && !transports)
            return;
        mayAskAt = Clock.Now + Pause;
        if (caravans)
            RequestWorldInfo();
        if (transports)
            RequestTranserInfo();
    }

    /// <summary>Nobody tells where a member's caravan goes next: the map asks when one has arrived.</summary>
    void MoveFriendTraders()
    {
        // Taken before the step, so that only a caravan arriving in this very step causes a
        // request. One that arrived earlier is not in this list and doesn't ask again each second.
        var onTheirWay = FriendTradeInfos.FindAll(trader => !trader.HasArrived);
        FriendTradeInfos.ForEach(trader => trader.Next());
        if (onTheirWay.Exists(trader => trader.HasArrived))
            RequestFriendTradeInfo();
    }

    // ---- events ----

    void OpenTraderEventMsgPL()
    {
        const int lettersInLine = 79, lineHeight = 27, margin = 11;
        // A caravan no longer among the player's own isn't shown, and the pane stays as it was.
        if (showIngTrader is null || !MyTradeInfos.Contains(showIngTrader))
            return;
        OnOpenLeftPL(TraderEventMsgPL);
        var rows = TraderEventMsgPL.Need("DetailMsgs/Mask/EventMsgContent");
        rows.DestroyRows();
        foreach (var words in showIngTrader.eventNamesList)
        {
            var row = rows.Need("Item").Row();
            row.Need<Text>("MsgText").Content = words;
            // Measured on the translated words, as their length decides the wrapping. A line of 79
            // letters counts once, a longer one twice: two lines of 100 and 20 letters give (2 +
            // 1) * 27 + 11 = 92.
            row.Height = Function.Instance.GetTramsWorld(words).Split('\n').Sum(line => line.Length > lettersInLine ? 2 : 1) * lineHeight + margin;
        }
    }
}
