namespace Marrowgate.Client;

// What it costs in rubies to finish at once. Of resources only what the player lacks is paid for.
public sealed partial class Function
{
    /// <summary>PropId: a prop that is needed, too; 0 for none.</summary>
    public int GetNeedRubineNumber(int Time, int Wood, int Food, int Stone, int Iron, int PropId) =>
        TimeRubineCount(Time) + FoodRubineCount(Food) + IronRubineCount(Iron) + StoneRubineCount(Stone) + WoodRubineCount(Wood)
        + (PropId == 0 ? 0 : GetPropInfo(PropId)?.price ?? 0);

    public int TimeRubineCount(int TimeCost) => RubinePrices.Time(TimeCost);
    public int FoodRubineCount(int FoodCost) => RubinePrices.Food(FoodCost - Me.FoodCount);
    public int WoodRubineCount(int WoodCost) => RubinePrices.Wood(WoodCost - Me.WoodCount);
    public int StoneRubineCount(int StoneCost) => RubinePrices.Stone(StoneCost - Me.StoneCount);
    public int IronRubineCount(int IronCost) => RubinePrices.Iron(IronCost - Me.IronCount);
}
