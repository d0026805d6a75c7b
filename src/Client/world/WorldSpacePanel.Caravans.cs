namespace Marrowgate.Client;

// Caravans on the map, and the pane of their events.
public sealed partial class WorldSpacePanel
{
    public readonly List<WorldMapTradeInfo> MyTradeInfos = [];
    public Node TraderEventMsgPL = null!;
    /// <summary>The one whose events are shown.</summary>
    public WorldMapTradeInfo? showIngTrader;

    void TraderEventMsgPLInit(Node skinTrans) => TraderEventMsgPL = skinTrans.Need("TraderEventMsgPL");

    void ListenToTrade() { }

    /// <summary>The caravans in the world information. One that is known already keeps its record.</summary>
    void ReadMyTraders(ProtocolBytes protocol)
    {
        for (var left = protocol.GetCount(72); left > 0; left--)
        {
            var trader = MyTrader(protocol.GetInt());
            trader.ReadRoute(protocol);
            trader.takeProps = protocol.GetProps();
            protocol.GetInt();
            trader.maxWeight = protocol.GetInt();
            trader.eventNamesList = protocol.GetList(4, () => protocol.GetString().Trim());
        }
    }

    WorldMapTradeInfo MyTrader(int tradeNum)
    {
        var trader = MyTradeInfos.Find(known => known.tradeNum == tradeNum);
        if (trader is null)
            MyTradeInfos.Add(trader = new() { tradeNum = tradeNum, PlayerName = Me.PlayerName });
        return trader;
    }

    void UpdateTraders(bool isMyTrade, bool isFriendTrade) { }
    void UpdateAllMyTraderWays() { }
    void SetMyTradeShowHidden(bool isShow) { }
    void SetFriendTadeShowHidden(bool isShow) { }
    IEnumerator<Wait> TraderMoveItor() { yield break; }
    void OpenTraderEventMsgPL() { }
}
