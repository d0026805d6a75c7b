using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>Fights on the server alone, with the game's own tables.</summary>
public abstract class BalanceRun : CityRun
{
    /// <summary>Troops like the opponents that are the match of that level of the hall.</summary>
    internal static protected void Arm(Server.Player lord, int hall)
    {
        lord.TroopCount = Limits.Troops(hall);
        lord.Heroes = [];
        foreach (var troop in Enumerable.Range(1, lord.TroopCount))
        {
            foreach (var hero in FightTroop.Of(Made, Made.btAiInfosDic[new(troop % 3 + 1, hall, 1)]).Heroes)
            {
                (hero.HeroId, hero.TroopsNum) = (lord.Heroes.Count + 1, troop);
                lord.Heroes.Add(hero);
            }
        }
    }
}
