namespace Marrowgate.Client;

public sealed partial class Function
{
    // ---- rubies: what it costs to finish at once; of resources only what the player lacks is paid for ----

    /// <summary>PropId: a prop that is needed, too; 0 for none.</summary>
    public int GetNeedRubineNumber(int Time, int Wood, int Food, int Stone, int Iron, int PropId) =>
        TimeRubineCount(Time) + FoodRubineCount(Food) + IronRubineCount(Iron) + StoneRubineCount(Stone) + WoodRubineCount(Wood)
        + (PropId == 0 ? 0 : GetPropInfo(PropId)?.price ?? 0);

    public int TimeRubineCount(int TimeCost) => RubinePrices.Time(TimeCost);
    public int FoodRubineCount(int FoodCost) => RubinePrices.Food(FoodCost - Me.FoodCount);
    public int WoodRubineCount(int WoodCost) => RubinePrices.Wood(WoodCost - Me.WoodCount);
    public int StoneRubineCount(int StoneCost) => RubinePrices.Stone(StoneCost - Me.StoneCount);
    public int IronRubineCount(int IronCost) => RubinePrices.Iron(IronCost - Me.IronCount);

    // ---- real money ----

    /// <summary>Buys an offer for real money: on the build's own way to pay, or on one that the player chooses.</summary>
    public void PayGifyFun(int gift_type, int type, int id)
    {
        int channel = Root.instance.AndriodPay;
        if (channel == 0)
            PanelMgr.instance.OpenPanel<SelectPayPanel>("", gift_type, type, id);
        else
            BuyGift(channel, gift_type, type, id);
    }

    /// <summary>Orders it. The ring turns until the server has settled the purchase.</summary>
    internal static void BuyGift(int channel, int gift_type, int type, int id)
    {
        GameMgr.Ask("CSLogic_BuyGift", channel, gift_type, type, id);
        PanelMgr.instance.OpenPanel<WaitPanel>();
    }
}
