namespace Marrowgate.Shared;

/// <summary>How much a player may have of something, by the level of what allows it.</summary>
public static class Limits
{
    public const int HighestBuildingLevel = 25, BuildQueues = 2, SoldierKinds = 4, SoldierTiers = 5;

    /// <summary>Levels of the city hall that open one more troop.</summary>
    static readonly int[] TroopLevels = [5, 11, 17, 22];

    /// <summary>With the kind added, the sciences that open the tiers of soldiers from the second on.</summary>
    static readonly int[] TierSciences = [2030, 2060, 2100, 2150];

    /// <summary>Levels of the scouts' station at which each of its scouts joins.</summary>
    public static readonly int[] ScoutLevels = [1, 11, 19];

    static readonly int[] BedsByLevel =
    [
        1500, 2000, 2500, 3000, 3500, 4000, 4500, 5000, 6000, 7000, 8000, 9000, 10000,
        11000, 12000, 14000, 16000, 18000, 20000, 22000, 24000, 26500, 29000, 32500, 37500,
    ];

    /// <summary>Soldiers that a hero leads.</summary>
    public static int HeroSoldiers(int level, int advance) =>
        level * 500 + advance switch { 1 => 3000, 2 => 4000, 3 => 6000, 4 => 8000, 5 => 12000, _ => 2000 };

    public static int Troops(int cityHall) => 1 + TroopLevels.Count(level => cityHall >= level);

    /// <summary>The level of the city hall that opens the next troop. When all are open, the first one again.</summary>
    public static int NextTroopAt(int cityHall) => TroopLevels.FirstOrDefault(level => cityHall < level, TroopLevels[0]);

    /// <summary>What the soldiers of these heroes carry, given the table's row for a kind and tier.</summary>
    public static int Load(IEnumerable<Hero> heroes, Func<int, int, SoldierInfo?> soldier, float factor) =>
        (int)(heroes.Where(hero => hero.SoldierT != 0).Sum(hero => (soldier(hero.SoldierT, hero.SoldierLv)?.load ?? 0) * hero.SoldierCount) * factor);

    /// <summary>The science that opens a tier; 0 for the first, which is open from the start.</summary>
    public static int ScienceFor(int soldierKind, int tier) => tier == 1 ? 0 : TierSciences[tier - 2] + soldierKind;

    /// <summary>Soldiers trained at once.</summary>
    public static int Training(int barracks) => 100 * barracks;

    /// <summary>Soldiers that a city may keep when the table of its hall doesn't say.</summary>
    public const int SoldiersUnsaid = 100_000;

    /// <summary>From when on a red dot calls the lord to the harvest.</summary>
    public static bool IsWorthCollecting(int waiting, int held) => waiting > Math.Max(0, held) * 0.25f;

    /// <summary>Where soldiers of a kind, 1 to 4, are trained.</summary>
    public static BuildTypeEnum Barracks(int soldierKind) => BuildTypeEnum.BuBingYing + soldierKind - 1;

    /// <summary>Wounded that one hospital holds.</summary>
    public static int HospitalBeds(int level) => level >= 1 && level <= BedsByLevel.Length ? BedsByLevel[level - 1] : 0;

    /// <summary>
    /// How many buildings of each type a level of the city hall allows: items "type_count" joined by "+". Of two items for
    /// one type the later counts.
    /// </summary>
    public static Dictionary<int, int> Allowed(string items)
    {
        var allowed = new Dictionary<int, int>();
        foreach (var item in items.Split('+'))
        {
            var parts = item.Split('_');
            allowed[Lenient.Int(parts[0])] = parts.Length > 1 ? Lenient.Int(parts[1]) : 0;
        }
        return allowed;
    }
}
