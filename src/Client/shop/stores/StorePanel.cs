namespace Marrowgate.Client;

/// <summary>A store that takes what the player has rather than money. The buttons of its offers are the fragment "PriceButton".</summary>
public abstract class StorePanel<T> : OfferPanel<T> where T : StorePanel<T>
{
    /// <summary>Puts item and name on an offer, and returns the item.</summary>
    protected static Node ShowWare(Node row, Prop prop, bool showCount)
    {
        row.Need<Text>("Title").Content = Function.Instance.GetPropInfo(prop.PropId)?.name ?? "未知道具";
        return GameMgr.Instance.InitPropObj(row.Need("PropPos"), prop, showCount);
    }

    protected void SetPrice(Node row, int price, Action buy)
    {
        row.Need<Text>("BuyBtn/Price/Cost").Content = $"{price:N0}";
        row.Need<Button>("BuyBtn").Only(buy);
        AddBtnSizeEffct(row.Need("BuyBtn"));
    }

    protected static void SetSoldOut(Node row, bool soldOut)
    {
        row.Need<Button>("BuyBtn").Interactable = row.Need("BuyBtn/Price").Active = !soldOut;
        row.Need("BuyBtn/SoldOut").Active = soldOut;
        row.Need("PropPos").Alpha = soldOut ? 0.45f : 1;
    }

    protected IEnumerator<Wait> CountToReset(long seconds) =>
        Countdown.ToZero(seconds, left => skin.Need<Text>("TimeText").Content = "{重置时间}:\n" + Function.Instance.RetTime_Val(left));
}
