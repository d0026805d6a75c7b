/*
 * Puts prices on the entries of the build menu and keeps their colour in step with the player's
 * stock. ShowNeedInfo makes the price rows of one entry and files their labels in prices, still
 * without text. ShowMeans writes those texts and the counters, so it has to run after new rows are
 * made and again whenever a stock changes, which WatchMeans sees to.
 */
namespace Marrowgate.Client;

// What things cost, beside what the player has. Whether it is enough is the server's to say; here it only turns red.
public sealed partial class CityBuildPanel
{
    const int PricesInFirstList = 3;

    /// <summary>Something to pay with: the name of its counter, and the item that stands for it.</summary>
    sealed record Means(string Counter, int Prop, Func<long> Stock);

    static readonly Means
        Food = new("Food", 1019, () => Me.FoodCount),
        Wood = new("Wood", 1026, () => Me.WoodCount),
        Stone = new("Stone", 1033, () => Me.StoneCount),
        Iron = new("Iron", 1040, () => Me.IronCount),
        Rubies = new("Rubies", 1010, () => Me.Rubine);
    /// <summary>
    /// Has to stand below the five means: static fields are filled from top to bottom, and above
    /// them this array would hold nulls.
    /// </summary>
    static readonly Means[] AllMeans = [Food, Wood, Stone, Iron, Rubies];

    /// <summary>
    /// Grows as pages are made and is walked as a whole, so the labels of hidden pages are kept
    /// current too.
    /// </summary>
    readonly List<(Text Label, Means Means, long Amount)> prices = [];

    void ShowNeedInfo(Node entry, BuildInfo info)
    {
        bool isBuilding = info.type <= LastBuildingPage;
        var first = entry.Need("Need/List");
        var rest = isBuilding ? first : entry.Need("Need/List1");
        // Zero amounts are dropped before the counting, so free resources take up no place. A
        // decoration for wood, stone, iron and rubies has the first three rows moved to List,
        // while rubies, at index 3, stay in List1.
        foreach (var (at, (means, amount)) in PriceOf(info, isBuilding).Where(part => part.Amount > 0).Index())
        {
            var row = rest.Need("Obj").Row();
            if (at < PricesInFirstList)
                row.MoveTo(first);
            row.Need<Image>("Img").Sprite = $"Prop_/32_32/m_{means.Prop}";
            prices.Add((row.Need<Text>("Val"), means, amount));
        }
    }

    /// <summary>
    /// A building without a need for level 1 falls through to the decoration table, and a type
    /// found in neither has no price rows.
    /// </summary>
    static (Means Means, long Amount)[] PriceOf(BuildInfo info, bool isBuilding)
    {
        if (isBuilding && Function.Instance.GetBuildNeed(info.BT, 1) is { } need)
            return [(Food, need.NeedFood), (Stone, need.NeedStone), (Wood, need.NeedWood)];
        if (Data.Instance.DecBuildNeedDic.TryGetValue(info.BT, out var price))
            return [(Food, price.NeedFood), (Wood, price.NeedWood), (Stone, price.NeedStone), (Iron, price.NeedIron), (Rubies, price.NeedGem)];
        return [];
    }

    void WatchMeans()
    {
        WatchStock(ShowMeans);
        Watch("Rubine_Event", _ => ShowMeans());
    }

    void ShowMeans()
    {
        foreach (var means in AllMeans)
            skin.Need<Text>($"{means.Counter}/Text").Content = Function.ConverToW(means.Stock());
        // A stock equal to the price is enough: 500 against 500 stays plain, 499 turns red.
        foreach (var (label, means, amount) in prices)
            label.Content = means.Stock() < amount ? $"<color=#E5604D>{Function.ConverToW(amount, beside: means.Stock())}</color>" : Function.ConverToW(amount);
    }
}
