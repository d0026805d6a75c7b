using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>By how many percent something is better for a player.</summary>
public readonly record struct Bonus(BuildingEffect Kind, double Percent);

public sealed partial class Game { public Bonuses Bonuses => The<Bonuses>(); }

/// <summary>The one place where a player's bonuses add up. A feature that gives some overrides <see cref="Feature.BonusesOf"/>.</summary>
public sealed class Bonuses(Game game) : Feature(game)
{
    /// <summary>Up to this share, speed takes as much off a work's time. Beyond it, twice the speed halves the time, so no bonus is ever idle.</summary>
    const double Half = 0.5;

    /// <summary>The groups of the table "BuffStatistics".</summary>
    const int Economy = 1, Military = 2, Trade = 3;

    /// <summary>Where the daily affairs list each kind, and under which words; the table of sciences names it by the same. A new kind adds its line.</summary>
    public static readonly OrderedDictionary<BuildingEffect, (int Group, string Caption)> Listed = new()
    {
        [BuildingEffect.Production] = (Economy, "{资源产量}"),
        [BuildingEffect.Food] = (Economy, "{粮食产量}"),
        [BuildingEffect.Wood] = (Economy, "{木材产量}"),
        [BuildingEffect.Stone] = (Economy, "{石料产量}"),
        [BuildingEffect.Iron] = (Economy, "{铁矿产量}"),
        [BuildingEffect.Store] = (Economy, "{资源上限}"),
        [BuildingEffect.Tax] = (Economy, "{税收额}"),
        [BuildingEffect.BuildingSpeed] = (Economy, "{建筑速度}"),
        [BuildingEffect.ResearchSpeed] = (Economy, "{研究速度}"),
        [BuildingEffect.GatherSpeed] = (Economy, "{采集速度}"),
        [BuildingEffect.Load] = (Economy, "{部队负载}"),
        [BuildingEffect.Attack] = (Military, "{部队攻击}"),
        [BuildingEffect.Defence] = (Military, "{部队防御}"),
        [BuildingEffect.MarchSpeed] = (Military, "{行军速度}"),
        [BuildingEffect.TrainingSpeed] = (Military, "{训练速度}"),
        [BuildingEffect.HealingSpeed] = (Military, "{治疗速度}"),
        [BuildingEffect.CaravanSpeed] = (Trade, "{商队速度}"),
        [BuildingEffect.CaravanLoad] = (Trade, "{商队载重}"),
        [BuildingEffect.SellingPrice] = (Trade, "{卖出价格提高}"),
    };

    static readonly Dictionary<string, BuildingEffect> ByCaption = Listed.ToDictionary(kind => kind.Value.Caption, kind => kind.Key);

    /// <summary>What a science gives whose table names its effect so: nothing, if that is no bonus.</summary>
    public static IEnumerable<Bonus> Named(string caption, float share) =>
        ByCaption.TryGetValue(caption, out var kind) ? [new(kind, Math.Round(share * 100.0, 2))] : [];

    public IEnumerable<Bonus> All(Player player) => Game.Features.SelectMany(feature => feature.BonusesOf(player));

    public double Percent(Player player, BuildingEffect kind) => All(player).Where(bonus => bonus.Kind == kind).Sum(bonus => bonus.Percent);

    /// <summary>What an amount is multiplied by, when bonuses of these kinds raise it.</summary>
    public double Factor(Player player, params BuildingEffect[] kinds) => 1 + kinds.Sum(kind => Percent(player, kind)) / 100;

    /// <summary>What the time of a work is multiplied by. The building in which it is done may shorten it, too.</summary>
    public float TimeFactor(Player player, BuildingEffect speed, int building = 0)
    {
        var share = (Game.Effects.Best(player, building, speed) + Percent(player, speed)) / 100;
        return (float)(share <= Half ? 1 - share : Half * Half / share);
    }

    /// <summary>The sums, by groups. The client adds each list to what it shows, so this is sent only when it asks.</summary>
    public void Send(Player player)
    {
        var groups = (
            from bonus in All(player)
            group bonus.Percent by bonus.Kind into kind
            where kind.Sum() != 0
            let line = Listed.GetValueOrDefault(kind.Key, (Group: Economy, Caption: "{增益}"))
            orderby line.Group, Listed.IndexOf(kind.Key)
            group (line.Caption, Percent: kind.Sum()) by line.Group).ToList();
        var message = player.Message("SCLogic_GetScienceInfo");
        message.AddList(groups, lines =>
        {
            message.AddInt(lines.Key);
            message.AddList([.. lines], line =>
            {
                message.AddString(line.Caption);
                message.AddFloat((float)(line.Percent / 100));
            });
        });
        player.Send(message);
    }
}
