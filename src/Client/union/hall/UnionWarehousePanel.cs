/*
 * Shows the union's four stocks and sends donations to them. OnShowing looks up the blocks and
 * wires their buttons, then registers OnStores before it asks the server for the figures. OnStores
 * fills the blocks and keeps the donation count, which Donate checks at the next tap. A donation
 * alters no figure here; they change when OnStores runs again.
 */
namespace Marrowgate.Client;

/// <summary>The union's stores, and donations to them.</summary>
public sealed class UnionWarehousePanel : PanelBase<UnionWarehousePanel>, ICloseUnionPanel
{
    const int HelpText = 22;
    /// <summary>In the order of the messages, which count them from 1.</summary>
    static readonly string[] Blocks = ["UnionFood", "UnionWood", "UnionStone", "UnionIron"];

    /// <summary>
    /// DonCount is 0 until the first answer, so a tap before then brings the tip and sends nothing.
    /// </summary>
    int myUnionLv = UnionRanks.Lowest, DonCount;
    Node[] blocks = [];

    public override void Init(params object[] args)
    {
        base.Init(args);
        if (args is [int rank, ..])
            myUnionLv = rank;
    }

    public override void OnShowing()
    {
        bool seesPoints = myUnionLv >= UnionRanks.Officer;
        skin.Need("BgImg/Head").Size = new(seesPoints ? 800 : 1090, 57);
        skin.Need("BgImg/UnionIntegral").Active = seesPoints;
        skin.Need<Button>("BgImg/Head/TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("BgImg/BackBtn").Clicked += ClosePanel;
        blocks = [.. Blocks.Select(name => skin.Need($"BgImg/Content/SourceItemList/Mask/SourceContent/{name}"))];
        // The index runs from 0 and the request counts from 1: UnionStone at 2 is sent as 3.
        // DonCount is read at the tap, not here.
        foreach (var (at, block) in blocks.Index())
        {
            block.Need<Button>("Send/SendBtn").Clicked += () => Donate(at + 1, 1, offersRest: DonCount > 1);
            block.Need<Button>("Send/MutilBtn/Btn").Clicked += () => Donate(at + 1, DonCount, offersRest: false);
        }
        Listen("SCLogic_UnionSourcesMsgBack", OnStores);
        GameMgr.Ask("CSLogic_RequestUnionSourcesMsg");
    }

    public void CloseUnionPanel() => ClosePanel();

    void OnStores(ProtocolBytes message)
    {
        // Each call takes the next longs off the message, one per block, so the reads below must
        // keep their order: stores, points, capacities, count.
        long[] ForEachBlock() => [.. blocks.Select(_ => message.GetLong())];
        var stores = ForEachBlock();
        long points = message.GetLong();
        var capacities = ForEachBlock();
        DonCount = message.GetInt();
        skin.Need<Text>("BgImg/UnionIntegral/UnionIntegralText").Content = "{联盟积分}:" + Function.ConverToW(points);
        foreach (var (at, block) in blocks.Index())
        {
            // A capacity of 0 leaves the stock standing alone, without a slash.
            string room = capacities[at] > 0 ? $"/{Function.ConverToW(capacities[at], beside: stores[at])}" : "";
            block.Need<Text>("SaveCountText").Content = Function.ConverToW(stores[at], beside: capacities[at]) + room;
            block.Need<Image>("Level/Fill").Fill = Function.Share(stores[at], capacities[at]);
            block.Need<Text>("Send/Count").Content = $"{{捐献次数}}:<color=#208D0BFF>{DonCount}</color>/{UnionRules.DonationsADay}";
            block.Need<Text>("Send/MutilBtn/Btn/Text").Content = $"x{DonCount}";
        }
        UnionMainPanel.instance?.SetDonations(DonCount);
    }

    void Donate(int resource, int count, bool offersRest)
    {
        if (DonCount < 1)
            GameMgr.Instance.XFTip("{捐献次数不足}");
        else
            GameMgr.Ask("CSLogic_DonateRes", resource, count);
        // With 5 left, a single donation of stone shows the button for the rest under stone and
        // hides the other three; using that button hides it too.
        foreach (var (at, block) in blocks.Index())
            block.Need("Send/MutilBtn").Active = offersRest && at + 1 == resource;
    }
}
