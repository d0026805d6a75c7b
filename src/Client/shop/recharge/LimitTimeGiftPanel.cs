/*
 * Asks the server for the current gifts and shows a row for each one that the tables know. Every
 * reply to that question rebuilds the list, and each row then runs its own countdown and removes
 * itself at the end. A purchase reply finds its row by the gift's key and shuts the button,
 * leaving the row to run out.
 */
namespace Marrowgate.Client;

/// <summary>The gifts that are on offer for a limited time, each with its own countdown.</summary>
public sealed class LimitTimeGiftPanel : OfferPanel<LimitTimeGiftPanel>
{
    /// <summary>
    /// The template that rows are made from. Its parent is the list that holds them.
    /// </summary>
    Node LineObj = null!;

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        LineObj = skin.Need("List/Content/LineObj");
        Listen("SCLogic_GetLimitGiftInfo", OnGetLimitGiftInfo);
        Listen("SCLogic_LimitGiftBuyBack", OnLimitGiftBuyBack);
        GameMgr.Ask("CSLogic_GetLimitGiftInfo");
    }

    void OnGetLimitGiftInfo(ProtocolBytes proto)
    {
        // The old countdowns must stop before their rows go, or they would write to rows that no
        // longer exist.
        StopRoutines();
        LineObj.Parent!.DestroyRows();
        foreach (var (key, seconds) in proto.GetList(20, p => (OfferKey.Read(p), p.GetLong())))
            if (Offer(key) is { } gift)
                AddRow(gift, seconds);
        skin.Need("Nothing").Active = true;
    }

    void AddRow(PayInfo gift, long seconds)
    {
        // Named after the key, which is how OnLimitGiftBuyBack finds the row.
        var row = LineObj.Row($"{gift.Key}");
        row.Need<Text>("Title").Content = gift.Name;
        row.Need<Text>("Worth/Value").Content = $"{gift.value:N0}";
        ShowGoods(row.Need("Goods/Content"), gift.Contents);
        Sell(row.Need("BuyBtn"), gift.Key, gift.Price);
        Run(RunOut(row, seconds));
    }

    static IEnumerator<Wait> RunOut(Node row, long seconds)
    {
        var line = row.Need<Text>("Line");
        // Zero or less is counted as 1 second, so such a gift shows briefly and then goes.
        yield return Wait.For(Countdown.From(Math.Max(1, seconds), left => line.Content = "{剩余时间}:" + Function.Instance.RetTime_Val(left)));
        row.Destroy();
    }

    void OnLimitGiftBuyBack(ProtocolBytes proto)
    {
        var row = LineObj.Parent!.Find($"{OfferKey.Read(proto)}");
        // The row may have run out before the reply came, hence the test for null.
        if (proto.GetInt() == 1 && row is not null)
            Shut(row.Need("BuyBtn"), "{已购买}");
    }
}
