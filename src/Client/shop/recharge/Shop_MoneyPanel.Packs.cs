/*
 * Draws the gift packs and the time until their reset from one server message. OnGiftPacks starts
 * the countdown and rebuilds the list, and ShowPack gives each pack a button that is sold out,
 * free or for sale.
 */
namespace Marrowgate.Client;

// The gift packs, each with a limit, until the list is reset.
public sealed partial class Shop_MoneyPanel
{
    void OnGiftPacks(ProtocolBytes proto)
    {
        // A negative time starts no countdown. The number is taken from the message either way, so
        // the list after it is read from the right place.
        if (proto.GetLong() is >= 0 and var seconds)
            Run(GiftRefreshTimeIE(seconds), nameof(GiftRefreshTimeIE));
        var list = PageOf(GiftPacks).Need("List/Content");
        list.DestroyRows();
        foreach (var (key, bought) in proto.GetList(16, p => (OfferKey.Read(p), p.GetInt())))
            if (Offer(key) is { } pack)
                ShowPack(list.Need("Item").Row($"{key}"), pack, bought);
    }

    void ShowPack(Node row, PayInfo pack, int bought)
    {
        row.Need<Text>("Title").Content = pack.Name;
        row.Need<Text>("Line").Content = $"{{立即获得}} {pack.Rubies:N0}";
        row.Need<Text>("Limit").Content = $"{{限购}}\n({bought} / {pack.Limit})";
        ShowGoods(row.Need("Goods/Content"), pack.BesideRubies);

        var button = row.Need("BuyBtn");
        // Marks just the packs that cost nothing and can still be taken.
        button.Need("RedTip").Active = bought < pack.Limit && pack.Price == 0;
        // The limit is tested before the price, so a free pack that is used up is shut as well.
        // With a limit of 3, the button works at 2 bought and is shut at 3.
        if (bought >= pack.Limit)
            Shut(button, "{已售罄}");
        else if (pack.Price == 0)
            Allow(button, "{领取}", () => GameMgr.Ask("CSLogic_GetFreeGift"));
        else
            Sell(button, pack.Key, pack.Price);
    }

    IEnumerator<Wait> GiftRefreshTimeIE(long seconds) =>
        Countdown.ToZero(seconds, left => PageOf(GiftPacks).Need<Text>("Time").Content = "{重置时间}:" + Function.Instance.RetTime_Val(left));
}
