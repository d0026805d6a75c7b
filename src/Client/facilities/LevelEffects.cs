namespace Marrowgate.Client;

/// <summary>What the levels of a building allow, read from their rows of the table.</summary>
static class LevelEffects
{
    /// <summary>At the building's level; null when that says nothing of it.</summary>
    public static int? Of(Build building, BuildingEffect effect) => In(Row(building, building.BulidLv), effect);

    /// <summary>The next level that has more than so much of it; null when none has.</summary>
    public static int? FirstAbove(Build building, BuildingEffect effect, int amount)
    {
        for (int level = building.BulidLv + 1; Row(building, level) is { } row; level++)
            if (In(row, effect) > amount)
                return level;
        return null;
    }

    static BuildInfoDes? Row(Build building, int level) => Function.Instance.GetBuildInfoDes((int)building.BulidType, level);

    static int? In(BuildInfoDes? row, BuildingEffect effect) => row is null ? null
        : ListCell.Pairs(row.effect).Where(pair => Lenient.Int(pair.First) == (int)effect).Select(pair => (int?)Lenient.Int(pair.Second)).FirstOrDefault();
}
