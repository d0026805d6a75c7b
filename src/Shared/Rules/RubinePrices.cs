namespace Marrowgate.Shared;

/// <summary>
/// What it costs to finish at once. Time and missing resources are bought in packs: always the first pack of the table
/// whose threshold the rest reaches, so the last one may hold more than is needed.
/// </summary>
public static class RubinePrices
{
    readonly record struct Pack(long Threshold, long Size, int Price);

    static readonly Pack[] TimePacks =
    [
        new(2_419_200, 2_592_000, 40_000), new(578_880, 604_800, 10_000), new(240_480, 259_200, 4_400),
        new(70_200, 86_400, 1_500), new(42_480, 54_000, 1_000), new(21_600, 28_800, 600), new(8_460, 10_800, 300),
        new(2_700, 3_600, 120), new(780, 900, 40), new(1, 60, 3),
    ];

    static readonly Pack[] FoodAndWoodPacks =
    [
        new(4_540_000, 5_000_000, 7_000), new(1_340_000, 1_500_000, 2_300), new(450_000, 500_000, 825),
        new(120_000, 150_000, 275), new(40_000, 50_000, 110), new(1, 10_000, 25),
    ];

    /// <summary>The second pack isn't that of food and wood: the servers reckon it so.</summary>
    static readonly Pack[] StonePacks =
    [
        new(4_540_000, 5_000_000, 7_000), new(1_500_000, 1_340_000, 2_300), new(450_000, 500_000, 825),
        new(120_000, 150_000, 275), new(40_000, 50_000, 110), new(1, 10_000, 25),
    ];

    static readonly Pack[] IronPacks =
    [
        new(908_000, 1_000_000, 7_000), new(268_000, 300_000, 2_300), new(90_000, 100_000, 825),
        new(24_000, 30_000, 275), new(8_000, 10_000, 110), new(1, 2_000, 25),
    ];

    public static int Time(long seconds) => Buy(TimePacks, seconds);

    // The amounts are what the player lacks.
    public static int Food(long missing) => Buy(FoodAndWoodPacks, missing);
    public static int Wood(long missing) => Buy(FoodAndWoodPacks, missing);
    public static int Stone(long missing) => Buy(StonePacks, missing);
    public static int Iron(long missing) => Buy(IronPacks, missing);

    static int Buy(Pack[] packs, long rest)
    {
        var price = 0;
        while (rest > 0)
        {
            var pack = packs.First(pack => rest >= pack.Threshold);
            price += pack.Price;
            rest -= pack.Size;
        }
        return price;
    }
}
