namespace Marrowgate.Client;

/// <summary>What it takes to train or to heal a number of soldiers of one kind and tier.</summary>
public sealed class Cost
{
    public int FoodCost;
    public int IronCost;
    public int StoneCost;
    public int WoodCost;
    /// <summary>Seconds, before any bonus.</summary>
    public int TimeCost;
}
