namespace Marrowgate.Client;

// The pane in which a caravan buys and sells.
public sealed partial class WorldSpacePanel
{
    public Node TradePL = null!;

    void TradePLInit(Node skinTrans) => TradePL = skinTrans.Need("TradePL");

    void RequestTradeObjInfo(int tradeNum) { }
    void UpdateTradeGoldsAndWeight() { }
    void OpenMyGoodsInfo(WorldMapTradeInfo tradeInfo) { }
}
