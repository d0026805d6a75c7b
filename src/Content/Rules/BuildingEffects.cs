/*
 * Computes what a building of a given type and level gives, as an ordered array of effect lines
 * that each hold a number for the rules and a caption with a text for the player. Buildings.Write
 * asks Of for each building row at levels 1 to 25 and joins the lines into two cells of one
 * BuildInfoDes row, captions and texts in one, effect numbers and values in the other. The amounts
 * come from the curves of Curves and from Limits, and Line and Percent turn them into records, so
 * both cells rest on the same number.
 */
using System.Globalization;
using Marrowgate.Shared;
using static Marrowgate.Content.Rules.BuildingTypes;
using static Marrowgate.Content.Rules.Curves;
using static Marrowgate.Shared.BuildingEffect;

namespace Marrowgate.Content.Rules;

/// <summary>One line of what a building does: for the player, and for the rules.</summary>
public sealed record EffectLine(BuildingEffect Effect, double Value, string Caption, string Shown);

/// <summary>What each building does at a level. The order counts: the game looks for some values at their place.</summary>
public static class BuildingEffects
{
    /// <summary>
    /// Divisions here are between whole numbers and drop the rest, so a value moves in steps:
    /// transports stay at 3 up to level 4 and become 4 at level 5. A warehouse of level 1 holds
    /// Round(9,000 + 1,000 + 2.4 * 258) = 11,000, and 2,200 iron. TransportTax is built without a
    /// helper because its value is the fraction 0.35, while Percent stores whole percents. A type
    /// without a case throws, so a new row in the buildings table needs a case here first.
    /// </summary>
    public static EffectLine[] Of(int type, int level) => type switch
    {
        Hall =>
        [
            Line(SoldierLimit, "士兵上限", Round(Between(10_000, 600_000, level, 1.6))),
            Line(Troops, "部队数", Limits.Troops(level)),
            Line(Store, "资源上限", Round(10_000 * Math.Pow(1.15, level - 1))),
        ],
        Gate => [Line(WallStrength, "城防值", Round(5000 * Math.Pow(1.2, level - 1)))],
        Tower => [Line(TowerAttack, "箭塔攻击", Round(Between(50, 2500, level, 1.5)))],
        Farm => Harvests(Food, 1, level),
        LumberCamp => Harvests(Wood, 1, level),
        Quarry => Harvests(Stone, 1, level),
        IronMine => Harvests(Iron, 0.2, level),
        Warehouse =>
        [
            Line(Store, "资源上限", WarehouseStore(level)),
            Line(IronStore, "铁矿上限", WarehouseStore(level) / 5),
        ],
        UnionCentre => [Line(Helps, "可帮助次数", level + 4), Line(HelpSeconds, "每次帮助减少秒数", 60 + (level - 1) * 10)],
        Dwelling => [Line(Tax, "每次税收金币", Round(Between(100, 5000, level, 1.4)))],
        Academy => [Percent(ResearchSpeed, "研究速度", 2 * level)],
        Depot =>
        [
            Line(TransportLoad, "单次运输量", Round(2 * Harvest(level))),
            Line(TransportsADay, "每日运输次数", 3 + level / 5),
            new(TransportTax, 0.35, "{运输税率}", "35%"),
            Percent(TransportSpeed, "返程速度", 4 * (level - 1)),
        ],
        Barracks or ArcheryRange or Stable or SiegeWorkshop => [Line(TrainingBatch, "单次训练上限", Limits.Training(level)), Percent(TrainingSpeed, "训练速度", 2 * (level - 1))],
        Hospital => [Line(HospitalBeds, "伤兵容量", Limits.HospitalBeds(level))],
        Tavern => [Line(FreeRecruitHours, "免费招募间隔小时", 24 - level / 2)],
        ScoutPost => [Percent(ScoutSpeed, "侦察效率", 2 * (level - 1)), Line(Scouts, "侦察员人数", Reached(level, Limits.ScoutLevels))],
        Shop => [Line(GoodsADay, "每日货品数", 6 + level / 3)],
        PostStation => [Line(Caravans, "商队数", Reached(level, 1, 8, 15, 22)), Line(CaravanLoad, "商队载重", 200 + 50 * (level - 1))],
        Smithy => [Line(SmithyBatch, "单次制造数量", 10 + 2 * (level - 1)), Line(SmithyGroups, "制造队列", Reached(level, 1, 5, 10, 15, 20))],
        Library =>
        [
            Line(StudySlots, "学习席位", Reached(level, 1, 6, 12, 18)),
            Line(StudyExperience, "每小时经验", Round(Between(200, 12_000, level, 1.5))),
        ],
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "This building does nothing yet."),
    };

    /// <summary>Holds the next level of the city hall more than twice. The first levels of that cost too little to show in a round number.</summary>
    static int WarehouseStore(int level) => Round(9_000 + 1_000 * level + 2.4 * Cost(level + 1));

    /// <summary>A building holds what it makes in eight hours.</summary>
    static EffectLine[] Harvests(BuildingEffect effect, double share, int level) =>
        [Line(effect, "每小时产量", Round(share * Harvest(level))), Line(Held, "可积存", 8 * Round(share * Harvest(level)))];

    /// <summary>
    /// The value stays a bare 11000 while the shown text groups it as "11,000", the same under any
    /// culture of the machine.
    /// </summary>
    static EffectLine Line(BuildingEffect effect, string caption, int value) =>
        new(effect, value, $"{{{caption}}}", value.ToString("N0", CultureInfo.InvariantCulture));

    /// <summary>
    /// The value is in whole percents: an academy of level 5 gives 10 and "10%", not 0.1.
    /// </summary>
    static EffectLine Percent(BuildingEffect effect, string caption, int value) => new(effect, value, $"{{{caption}}}", $"{value}%");
}
