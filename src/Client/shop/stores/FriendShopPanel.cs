/*
 * Lists what friendship points buy, and after a purchase offers for a few seconds to buy more of
 * the same. OnStore replaces the whole list, while OnBought changes only the bought row, the
 * points and the "more" button. That button is one node shared by all rows: tempId and tempCount
 * say what it would buy, and PlaceBuyMore moves it to the row. Counts and points come from the
 * server and aren't reckoned ahead here.
 */
namespace Marrowgate.Client;

/// <summary>Sells for friendship points, so many of each thing a day.</summary>
public sealed class FriendShopPanel : StorePanel<FriendShopPanel>
{
    const int MostMore = 10;
    const float MoreSeconds = 3;

    List<FriendProp> friendProps = [];
    /// <summary>
    /// tempId is 0 when there is nothing to offer more of.
    /// </summary>
    int friendShipCount, tempId, tempCount;
    Node Content = null!, MoreBuy = null!;

    public override void OnShowing()
    {
        (Content, MoreBuy) = (skin.Need("PropList/Content"), skin.Need("MoreBuy"));
        skin.Need<Button>("CloseBtn").Clicked += Close;
        // The button lies outside the scrolled list, so it has to be moved along with its row.
        skin.Need<Scroll>("PropList").Moved += _ => PlaceBuyMore();
        MoreBuy.Need<Button>("MoreBuyBtn").Clicked += () =>
        {
            RequestBuyStoreInfo(tempId, tempCount);
            MoreBuy.Active = false;
        };
        Listen("SCLogic_GetFriendStorePropBack", OnStore);
        Listen("SCLogic_BuyFriendStorePropBack", OnBought);
        RequestStoreInfo();
    }

    static void RequestStoreInfo() => GameMgr.Ask("CSLogic_GetFriendStoreProp");
    static void RequestBuyStoreInfo(int propId, int propCount) => GameMgr.Ask("CSLogic_BuyFriendStoreProp", propId, propCount);

    void OnStore(ProtocolBytes proto)
    {
        friendShipCount = proto.GetInt();
        Run(CountToReset(proto.GetLong()), nameof(CountToReset));
        friendProps = proto.GetList(16, FriendProp.Read);
        UpdateShowContent();
    }

    void UpdateShowContent()
    {
        Content.DestroyRows();
        foreach (var offer in friendProps)
        {
            var row = Content.Need("Item").Row($"{offer.PropId}");
            ShowWare(row, offer, showCount: false);
            SetPrice(row, offer.buyPrice, () => RequestBuyStoreInfo(offer.PropId, 1));
            UpdatePropShow(offer);
        }
        ShowPoints();
        // The open button is worked out again, since the new list may hold fewer of the thing or
        // lack it. Find then gives null, and the button hides.
        if (MoreBuy.Active)
            ShowBuyMore(friendProps.Find(offer => offer.PropId == tempId));
        skin.Need("Nothing").Active = true;
    }

    void ShowPoints() => skin.Need<Text>("FriendCountText").Content = $"{{友情点}}: {friendShipCount:N0}";

    /// <summary>
    /// A negative count means no limit: the line stays empty and the row isn't sold out. Exactly 0
    /// is sold out.
    /// </summary>
    void UpdatePropShow(FriendProp prop)
    {
        var row = Content.Need($"{prop.PropId}");
        row.Need<Text>("Line").Content = prop.PropCount < 0 ? "" : $"{{可购买}}: {prop.PropCount}{Function.OutOf(prop.MaxBuyCount)}";
        SetSoldOut(row, prop.PropCount == 0);
    }

    /// <summary>
    /// Reads the id, the number left and the points left. A thing that is no longer listed has no
    /// row to change, so the rest is skipped.
    /// </summary>
    void OnBought(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        int left = proto.GetInt();
        friendShipCount = proto.GetInt();
        if (friendProps.Find(offer => offer.PropId == id) is not { } bought)
            return;
        bought.PropCount = left;
        UpdatePropShow(bought);
        ShowPoints();
        OpenBuyMore(bought);
    }

    void OpenBuyMore(FriendProp offer)
    {
        ShowBuyMore(offer);
        Run(HiddenBuyMore(), nameof(HiddenBuyMore));
    }

    /// <summary>As many as there are and can be paid; none of what is no longer sold.</summary>
    void ShowBuyMore(FriendProp? offer)
    {
        // With 95 points, a price of 10 and 4 left: 9 can be paid, the cap of 10 allows it, and 4
        // are offered. Without a limit it would be 9. A price of 0 counts as none affordable,
        // which also avoids dividing by zero.
        int affordable = offer is null or { buyPrice: 0 } ? 0 : friendShipCount / offer.buyPrice;
        (tempId, tempCount) = (offer?.PropId ?? 0, Math.Min(Math.Min(MostMore, affordable), offer is null or { PropCount: < 0 } ? MostMore : offer.PropCount));
        MoreBuy.Active = tempCount > 0;
        MoreBuy.Need<Text>("MoreBuyBtn/Text").Content = $"x{tempCount}";
        PlaceBuyMore();
    }

    /// <summary>
    /// If the row isn't there, the button keeps its place.
    /// </summary>
    void PlaceBuyMore()
    {
        if (Content.Find($"{tempId}/BuyBtn") is { } button)
            MoreBuy.Position = button.To(skin, default);
    }

    /// <summary>
    /// Hides the button by time alone, whether or not it was used.
    /// </summary>
    IEnumerator<Wait> HiddenBuyMore()
    {
        yield return Wait.Seconds(MoreSeconds);
        MoreBuy.Active = false;
    }
}
