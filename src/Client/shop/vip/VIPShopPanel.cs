/*
 * Sells a limited stock, which the server's answer brings through StoreReplies and not through a
 * handler of its own. ShowStore replaces the list, builds a row for each offer and starts the
 * countdown after which the stock is asked for again. Buying sends a request; OnBought then writes
 * the new stock into the same offer and row, and may open two buttons for buying more. The rows
 * are named by offer id, which is how later calls find them.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Things at a discount, so many of each a day, from a VIP level on. The server alone checks level and price.</summary>
public sealed class VIPShopPanel : StorePanel<VIPShopPanel>
{
    public sealed class VIPPropInfo
    {
        public int id, AllowCount, Price, NeedVipLv;
        public string Discount = "";
    }

    /// <summary>
    /// With 2 left, both buttons of ShowMore would say x2.
    /// </summary>
    const int LeastForMore = 3;
    const float OutOfReach = 0.4f;
    /// <summary>From the middle of a row to just below its button.</summary>
    static readonly Vector2 MoreOffset = new(190, -60);

    List<VIPPropInfo> VipPropList = [];
    /// <summary>The thing that more can be bought of at once.</summary>
    int moreOf;
    Node PropListCont = null!, MoreBuyBtnList = null!;

    public override void OnShowing()
    {
        (PropListCont, MoreBuyBtnList) = (skin.Need("Shelf/List/Content"), skin.Need("MoreBuyBtnList"));
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("Bar/AddBtn").Clicked += Opens<VIPPropUsingPanel>();
        skin.Need<Button>("Shelf").Clicked += OnCloseMoreBtn;
        skin.Need<Scroll>("Shelf/List").Moved += _ => OnCloseMoreBtn();
        WatchRubies();
        Listen("SCLogic_BuyVipStorePropBack", OnBought);
        UntilClosed(() => StoreReplies.Leave(StoreKind.Vip));
        StoreReplies.Ask(StoreKind.Vip);
        UpdateVipValue();
        MusicMgr.Instance.PlayOneShot("openpack", 1);
    }

    public void UpdateVipValue()
    {
        VipBar.Show(skin.Need("Bar"));
        // Before the first answer the list is empty, and the bar alone is drawn.
        VipPropList.ForEach(ShowLevel);
    }

    /// <summary>What the lord's level doesn't reach yet looks so, but its button still asks the server.</summary>
    void ShowLevel(VIPPropInfo offer)
    {
        var row = PropListCont.Need($"{offer.id}");
        bool isReached = offer.NeedVipLv <= Player.Instance.VIPLv;
        row.Need<Text>("Level").Content = Function.RedIf(!isReached, $"{{等级}}{offer.NeedVipLv} {{可购买}}");
        row.Need("BuyBtn").Alpha = isReached ? 1 : OutOfReach;
    }

    internal void ShowStore(ProtocolBytes proto)
    {
        Run(AskAgainAfter(proto.GetLong()), nameof(AskAgainAfter));
        // The initializer reads in the order written, which is the order of the message, so its
        // fields can't be rearranged.
        VipPropList = proto.GetList(20, p => new VIPPropInfo
        {
            id = p.GetInt(), AllowCount = p.GetInt(), Price = p.GetInt(), NeedVipLv = p.GetInt(), Discount = p.GetString(),
        });
        PropListCont.DestroyRows();
        VipPropList.ForEach(AddRow);
        // The rows are new, so open buttons are placed again; if the offer is gone, Find gives
        // null and ShowMore hides them.
        if (MoreBuyBtnList.Active)
            ShowMore(VipPropList.Find(offer => offer.id == moreOf));
    }

    IEnumerator<Wait> AskAgainAfter(long seconds)
    {
        // At least a second passes, so an answer with 0 or less doesn't set off asking without a
        // pause.
        yield return Wait.For(CountToReset(Math.Max(1, seconds)));
        StoreReplies.Ask(StoreKind.Vip);
    }

    void AddRow(VIPPropInfo offer)
    {
        var row = PropListCont.Need("PropObj").Row($"{offer.id}");
        ShowWare(row, new(offer.id, 0), showCount: false).Need<Button>("").Clicked += OnCloseMoreBtn;
        row.Need<Text>("Tag/Text").Content = "-" + offer.Discount;
        ShowLevel(offer);
        SetPrice(row, offer.Price, () => OnBuyVipPropBtn(offer.id, 1));
        ShowLeft(row, offer);
    }

    static void ShowLeft(Node row, VIPPropInfo offer)
    {
        row.Need<Text>("Left").Content = $"{offer.AllowCount}";
        SetSoldOut(row, offer.AllowCount < 1);
    }

    void OnBuyVipPropBtn(int PropId, int BuyCount)
    {
        GameMgr.Ask("CSLogic_BuyVipStoreProp", PropId, BuyCount);
        OnCloseMoreBtn();
    }

    void OnCloseMoreBtn() => MoreBuyBtnList.Active = false;

    void OnBought(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        int left = proto.GetInt();
        if (VipPropList.Find(other => other.id == id) is not { } offer)
            return;
        offer.AllowCount = left;
        ShowLeft(PropListCont.Need($"{id}"), offer);
        ShowMore(offer);
    }

    void ShowMore(VIPPropInfo? offer)
    {
        // A null count compares as false, so a missing offer hides the buttons too.
        MoreBuyBtnList.Active = offer?.AllowCount >= LeastForMore;
        if (offer is not { id: var id, AllowCount: var left })
            return;
        moreOf = id;
        MoreBuyBtnList.Position = PropListCont.Need($"{id}").To(skin, MoreOffset);
        // The first button offers a part of the stock, the second all of it: 12 left gives x2 and
        // x12, 30 gives x10 and x30, 120 gives x50 and x120.
        OfferMore("MoreBtn1", offer, left switch { < 20 => 2, < 50 => 10, < 100 => 20, _ => 50 });
        OfferMore("MoreBtn2", offer, left);
    }

    void OfferMore(string button, VIPPropInfo offer, int count)
    {
        Allow(MoreBuyBtnList.Need(button), $"x{count}", () => OnBuyVipPropBtn(offer.id, count), costs: true);
        MoreBuyBtnList.Need<Text>($"{button}/Cost").Content = $"{offer.Price * count:N0}";
    }
}
