using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What beaten enemies leave. It follows from their troops, so a changed table needs no change here.</summary>
public static class Spoils
{
    const double Sure = 1, Often = 0.6, Sometimes = 0.35;
    const int GoodsForSoldier = 2, IronShare = 5, Stuffs = 6;
    /// <summary>The levels of an enemy's heroes for each better experience prop, grade of material and grade of equipment.</summary>
    const int LevelsForBook = 18, LevelsForMaterial = 14, LevelsForEquipment = 11;

    public readonly record struct Drop(Prop Goods, double Chance);

    /// <summary>For each hero who has beaten this troop.</summary>
    public static int ExperienceFor(BTAIInfo troop) => 100 + Levels.Step(troop.heroLv) / 10;

    public static List<Drop> Of(Tables tables, Enemy enemy, List<BTAIInfo> troops)
    {
        var isChief = enemy.Kind is EnemyKind.Leader or EnemyKind.RebelMaster;
        var (level, times, sort) = (troops[^1].heroLv, troops.Count * (isChief ? 2 : 1), enemy.Number + enemy.Returns);
        var goods = (int)Math.Ceiling(troops.Sum(Enemies.FullStrength) * GoodsForSoldier / 100.0) * 100;
        List<Drop> drops =
        [
            new(new(sort % 2 == 0 ? FieldBuildItem.Farm : FieldBuildItem.Wood, goods), Sure),
            new(sort % 3 == 0 ? new(FieldBuildItem.Mine, goods / IronShare) : new(FieldBuildItem.Quarry, goods / 2), Sure),
            new(new(Growth.ExperienceProps[level / LevelsForBook], times), Sure),
            new(new(SmithyRules.FirstBasic + level / LevelsForMaterial * Stuffs + sort % Stuffs, times), Often),
        ];
        if (!isChief)
            return drops;
        drops.Add(new(new(Scrolls.Prop, 1), Often));
        var pieces = tables.EquipInfoDic.Values.Where(piece => piece.rare == 1 + level / LevelsForEquipment).ToList();
        if (pieces.Count > 0)
            drops.Add(new(new(pieces[sort % pieces.Count].id, 1), Sometimes));
        return drops;
    }

    public static List<Prop> Draw(List<Drop> drops, Random luck) => [.. drops.Where(drop => luck.NextDouble() < drop.Chance).Select(drop => drop.Goods)];
}
