/*
 * Lists what an event's store offers and keeps it current after an exchange. GetActivityStoreBack
 * builds the rows from the tables and the counts told by the server; GetActivityStoreRewardBack
 * then changes those rows in place, so the player's scroll position stays.
 */
namespace Marrowgate.Client;

// An event's store, which exchanges what its missions pay.
public sealed partial class OAPanel
{
    static List<ActivityStore> OffersOf(int shop) => Tables.activityStores.FindAll(offer => offer.id == shop);

    void GetActivityStoreBack(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        string time = proto.GetString();
        if (InfoOf(id) is not { } info || leftSelect?.Name != $"{id}_{info.shopId}")
            return;
        bool isAgain = IsAgain($"{id}_{info.shopId}");
        ShowTabs(false);
        refreshTime.Node.Active = false;
        ReSetStatus(info, time);
        ClearRight(isAgain);
        var offers = OffersOf(info.shopId);
        title.Content = offers.FirstOrDefault()?.name ?? "";        // a late answer about missions may have written its own
        // The answer decides which offers appear and in what order; an item without an offer in
        // the tables is skipped.
        foreach (var (item, left) in proto.GetList(8, p => (p.GetInt(), p.GetInt())))
            if (offers.Find(offer => offer.exProp.PropId == item) is { } offer)
                AddOffer(id, offer, left);
    }

    void AddOffer(int id, ActivityStore offer, int left)
    {
        var row = PropTrans.Need("shopObj").Row($"{offer.exProp.PropId}");
        row.Need<Text>("Name").Content = Function.Instance.GetPropInfo(offer.exProp.PropId)?.name ?? "";
        ShowGoods(row.Need("Goods/Content"), [offer.exProp]);
        ShowGoods(row.Need("Price/Content"), offer.needProp);
        // Comes after ShowGoods, which has to make the price icons that are looked up here by
        // their id.
        offer.needProp.ForEach(price => GameMgr.PutCountBelowIcon(row.Need($"Price/Content/{price.PropId}")));
        ShowLeft(row, left);
        ShowPrice(row, id, offer);
    }

    /// <summary>
    /// Below zero means no limit, so no number is shown. Zero means sold out and marks the row as
    /// done.
    /// </summary>
    static void ShowLeft(Node row, int left)
    {
        row.Need<Text>("Left").Content = left < 0 ? "" : "{剩余数量}：" + left;
        ShowDone(row, left == 0);
    }

    void ShowPrice(Node row, int id, ActivityStore offer)
    {
        foreach (var price in offer.needProp)
        {
            int owned = Player.Instance.CountOf(price.PropId);
            string shown = Function.RedIf(owned < price.PropCount, $"{owned:N0}");
            row.Need<Text>($"Price/Content/{price.PropId}/Count").Content = $"{shown}/{price.PropCount}";
        }
        ShowButton(row, "{兑换}", offer.Affordable(Player.Instance.CountOf) > 0, () => GetActivityStoreReward(id, offer.exProp.PropId, 1), costs: true);
        // Stays hidden until an exchange has been answered.
        row.Need("ManyBtn").Active = false;
    }

    void GetActivityStoreRewardBack(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        int shop = proto.GetInt();
        int item = proto.GetInt();
        int left = proto.GetInt();
        if (leftSelect?.Name != $"{id}_{shop}")
            return;
        // An exchange spends goods that other offers may cost too, so the prices of all listed
        // rows are written again.
        foreach (var offer in OffersOf(shop))
        {
            if (PropTrans.Find($"{offer.exProp.PropId}") is not { } row)
                continue;
            ShowPrice(row, id, offer);
            if (offer.exProp.PropId != item)
                continue;
            ShowLeft(row, left);
            // With 3 left and enough goods for 7, many is 3; without a limit it is 7. Below 2 the
            // button would add nothing to the single exchange.
            int affordable = offer.Affordable(Player.Instance.CountOf), many = left < 0 ? affordable : Math.Min(left, affordable);
            row.Need("ManyBtn").Active = many >= 2;
            Allow(row.Need("ManyBtn"), $"X{many}", () => GetActivityStoreReward(id, item, many), costs: true);
        }
    }
}
