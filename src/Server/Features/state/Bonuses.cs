using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>By how many percent something is better for a player.</summary>
public readonly record struct Bonus(BuildingEffect Kind, double Percent);

public sealed partial class Game { public Bonuses Bonuses => The<Bonuses>(); }

/// <summary>The one place where a player's bonuses add up. A feature that gives some overrides <see cref="Feature.BonusesOf"/>.</summary>
public sealed class Bonuses(Game game) : Feature(game)
{
    /// <summary>However much adds up, work keeps this share of its time.</summary>
    const double LeastTime = 0.2;

    public IEnumerable<Bonus> All(Player player) => Game.Features.SelectMany(feature => feature.BonusesOf(player));

    public double Percent(Player player, BuildingEffect kind) => All(player).Where(bonus => bonus.Kind == kind).Sum(bonus => bonus.Percent);

    /// <summary>What an amount is multiplied by, when bonuses of these kinds raise it.</summary>
    public double Factor(Player player, params BuildingEffect[] kinds) => 1 + kinds.Sum(kind => Percent(player, kind)) / 100;

    /// <summary>What the time of a work is multiplied by. The building in which it is done may shorten it, too.</summary>
    public float TimeFactor(Player player, BuildingEffect speed, int building = 0) =>
        (float)Math.Max(LeastTime, 1 - (Game.Effects.Best(player, building, speed) + Percent(player, speed)) / 100);
}
