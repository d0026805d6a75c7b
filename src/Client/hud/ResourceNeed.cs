namespace Marrowgate.Client;

/// <summary>How much of one resource something takes, beside what the player has of it just now.</summary>
/// <param name="Page">1 food, 2 wood, 3 stone, 4 iron.</param>
readonly record struct ResourceNeed(int Page, int Need)
{
    static readonly string[] Names = ["Food", "Wood", "Stone", "Iron"];

    /// <summary>From the first four arguments of a screen.</summary>
    public static ResourceNeed[] From(object[] args) => [.. Enumerable.Range(0, Names.Length).Select(i => new ResourceNeed(i + 1, (int)args[i]))];

    /// <summary>What skins call it.</summary>
    public string Name => Names[Page - 1];
    public long Missing => Need - Stock;
    public bool IsMet => Missing <= 0;
    public IEnumerable<int> Packs => Enumerable.Range(ResourcePacks.Smallest(Page), ResourcePacks.Sizes);

    public long Stock => Page switch
    {
        1 => Player.Instance.FoodCount,
        2 => Player.Instance.WoodCount,
        3 => Player.Instance.StoneCount,
        _ => Player.Instance.IronCount,
    };
}
