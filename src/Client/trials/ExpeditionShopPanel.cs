/*
 * Sells goods for the expedition's coins, in two groups held in eProps and equips. The opening
 * request brings both groups, while a refresh brings only the changing one, so GetEShopInfoBack
 * reads its first half through GetERefreshListBack. Stock ties each good to a slot and its buy
 * button. A purchase is answered with the good's new count, which GetEBuyPropBack writes into the
 * matching slot.
 */
namespace Marrowgate.Client;

/// <summary>Something in the expedition's shop.</summary>
public sealed class EProp
{
    /// <summary>The type of the goods that a refresh changes.</summary>
    public const int Changing = 1;

    /// <summary>count: how many can still be bought; -1 where nobody counts.</summary>
    public int propId, type, count, price;
    /// <summary>
    /// Set by Stock, and needed before SetStatus is called.
    /// </summary>
    public Node selfTrans = null!;

    /// <summary>
    /// A count of 0 shows the good as sold out and disables the button. With -1 it can be bought
    /// and no stock is written; with 3 the stock line ends in 3.
    /// </summary>
    public void SetStatus()
    {
        selfTrans.Need<Text>("BuyBtn/Price").Content = count != 0 ? Function.ConverToW(price) : "<color=#363636>{已售罄}</color>";
        selfTrans.Need<Button>("BuyBtn").Interactable = selfTrans.Need("BuyBtn/Image").Active = count != 0;
        selfTrans.Need<Text>("Stock").Content = count < 0 ? "" : "{还可购买}:" + count;
    }
}

/// <summary>What the expedition's coins buy: fixed goods, and others that can be exchanged for new ones a few times a day.</summary>
public sealed class ExpeditionShopPanel : PanelBase<ExpeditionShopPanel>
{
    /// <summary>
    /// Four numbers of 4 bytes each, as Stock reads them; a further field has to change this too.
    /// </summary>
    const int GoodBytes = 16;

    public EProp[] eProps = [], equips = [];
    Button freshBtn = null!;
    bool refreshIsFree;

    public override void OnShowing()
    {
        skin.Need<Button>("BG/CloseBtn").Clicked += Close;
        freshBtn = skin.Need<Button>("BG/Right/RefreshBtn");
        freshBtn.Clicked += RequestRefreshList;
        ShowCoins();
        Listen("SCLogic_GetEShopInfoBack", GetEShopInfoBack);
        Listen("SCLogic_GetERefreshListBack", GetERefreshListBack);
        Listen("SCLogic_GetEBuyPropBack", GetEBuyPropBack);
        RequestShopInfo();
    }

    /// <summary>
    /// The coins belong to ExpeditionPanel; without that panel the text is empty.
    /// </summary>
    public void ShowCoins() => skin.Need<Text>("BG/Coins/Text").Content = $"{ExpeditionPanel.instance?.Coins:N0}";

    static void RequestShopInfo() => GameMgr.Ask("CSLogic_ExpeditionShopInfo");
    void RequestRefreshList() => GameMgr.Ask("CSLogic_GetERefreshProp", refreshIsFree ? 1 : 0);
    static void RequestBuyProp(EProp good) => GameMgr.Ask("CSLogic_GetEProp", good.propId, good.type);

    void GetEShopInfoBack(ProtocolBytes message)
    {
        // This takes the free flag, the label and the changing goods off the message, which leaves
        // the reader at the fixed goods.
        GetERefreshListBack(message);
        equips = Stock(skin.Need("BG/Left/Props"), "Cent", lift: 10, message);
    }

    void GetERefreshListBack(ProtocolBytes message)
    {
        // RefreshBtn reads this flag, and so does the next refresh request, so it is set first.
        refreshIsFree = message.GetInt() != 0;
        RefreshBtn(message.GetString());
        eProps = Stock(skin.Need("BG/Right/Content"), "Prop", lift: 0, message);
    }

    /// <param name="text">A label, ":", the refreshes that are left, "/" and those of a day.</param>
    void RefreshBtn(string text)
    {
        skin.Need<Text>("BG/Right/FreshImage/ReFreshCountText").Content = text;
        // From "x:0/5" the part after the colon gives 0, so none is left; "x:3/5" gives 3. A text
        // that can't be read this way counts as having some left.
        bool noneLeft = text.Split(':') is [_, var counts, ..] && int.TryParse(counts.Split('/')[0], out int left) && left == 0;
        // Having none left is tested first and so outweighs a free refresh.
        var (title, price) = noneLeft ? ("<color=#363636>{刷新}</color>", "<color=#363636>100</color>") : refreshIsFree ? ("{免费}", "1/1") : ("{刷新}", "100");
        (freshBtn.Interactable, freshBtn.Costs) = (!noneLeft, !refreshIsFree);
        freshBtn.Node.Need<Text>("TitleText").Content = title;
        freshBtn.Node.Need<Text>("Cont/ChangeText").Content = price;
        freshBtn.Node.Need("Cont/RedGemIcon").Active = !refreshIsFree;
    }

    /// <summary>Reads a list of goods and shows them, as far as there are slots.</summary>
    EProp[] Stock(Node slots, string holder, float lift, ProtocolBytes message)
    {
        // The initialisers run in the order written, which is the order of the message: type comes
        // before propId.
        var goods = message.GetList(GoodBytes, p => new EProp { type = p.GetInt(), propId = p.GetInt(), count = p.GetInt(), price = p.GetInt() });
        // Every slot is cleared, since the new list may be shorter than the last.
        foreach (var slot in slots.Children)
            slot.Need(holder).DestroyRows();
        foreach (var (good, slot) in goods.Zip(slots.Children))
        {
            good.selfTrans = slot;
            good.SetStatus();
            var buy = slot.Need<Button>("BuyBtn");
            buy.Only(() => RequestBuyProp(good));
            AddBtnSizeEffct(buy);
            slot.Need<Text>("PropNameText").Content = Function.Instance.GetPropInfo(good.propId)?.name ?? "";
            GameMgr.Instance.InitPropObj(slot.Need(holder), new(good.propId, good.count), false).Position = new(0, lift);
        }
        // Goods beyond the last slot were never given a selfTrans, so they are left out here.
        return [.. goods.Take(slots.Children.Count)];
    }

    void GetEBuyPropBack(ProtocolBytes message)
    {
        int type = message.GetInt();
        int propId = message.GetInt();
        int count = message.GetInt();
        // Type picks the group to search. A good that isn't on show is ignored.
        if (Array.Find(type == EProp.Changing ? eProps : equips, good => good.propId == propId) is not { } bought)
            return;
        bought.count = count;
        bought.SetStatus();
    }
}
