namespace Marrowgate.Client;

/// <summary>A screen of offers. Their buttons are the fragments "BuyButton" and "ClaimButton", and their goods lie in "Goods/Content".</summary>
public abstract class OfferPanel<T> : PanelBase<T> where T : OfferPanel<T>
{
    protected static PayInfo? Offer(OfferKey key) => Data.Instance.Tables.Offer(key);

    protected static void Pay(OfferKey key) => Function.Instance.PayGifyFun(key.GiftType, key.Type, key.Id);

    /// <summary>Makes a button usable. What it did before is forgotten, so a repeated reply can't make one tap count twice.</summary>
    protected void Allow(Node button, string words, Action click, bool costs = false)
    {
        var control = button.Need<Button>("");
        (control.Interactable, control.Costs) = (true, costs);
        control.Only(click);
        AddBtnSizeEffct(control);
        button.Need<Text>("Text").Content = words;
    }

    protected void Sell(Node button, OfferKey key, int price) => Allow(button, "{购买}\n{￥" + price + "}", () => Pay(key), costs: true);

    /// <summary>Switches a button off, and says why on it.</summary>
    protected static void Shut(Node button, string reason)
    {
        button.Need<Button>("").Interactable = false;
        button.Need<Text>("Text").Content = Function.Greyed(reason);
    }

    /// <summary>In place of those that the list showed before.</summary>
    protected static void ShowGoods(Node list, IEnumerable<Prop> goods)
    {
        list.DestroyRows();
        foreach (var prop in goods)
            GameMgr.Instance.InitPropObj(list, prop, true);
    }
}
