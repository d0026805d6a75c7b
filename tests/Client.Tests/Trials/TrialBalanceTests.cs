/*
 * Plays whole fights on the server's small maps to check which hall level is enough for which
 * stage or warlord. Each case grows the lord's buildings once and then calls Wins ten times, which
 * arms the lord, starts the fight, runs it to its end and reports the result. The fights share one
 * lord and one world, so each must be settled before the next starts.
 */
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>A lord sends all troops against one defender after another.</summary>
public class TrialBalanceTests : CityRun
{
    const int Fights = 10;

    public TrialBalanceTests() => isOneSided = true;

    bool Wins(Game world, SmallMapKind kind, int number, int hall)
    {
        SiegeBalanceTests.Arm(lord, hall);
        // The stages before this one get a star each and all other warlords count as beaten: for
        // number 15 that is 14 stars and 30 warlords.
        lord.StageStars = [.. Enumerable.Repeat(1, number - 1)];
        lord.BeatenWarlords = [.. Enumerable.Range(1, 31).Except([number])];
        List<int> troops = [.. Enumerable.Range(1, lord.TroopCount)];
        if (kind == SmallMapKind.Stage)
            world.Expedition.Start(lord, number, troops);
        else
            world.Warlords.Start(lord, number, troops);

        var map = world.SmallMaps.Of(lord)!;
        while (!map.IsOver)
        {
            // The target is chosen anew every 5 seconds of game time, so when one guard is gone
            // the troops turn to the next.
            if (map.Troops.FirstOrDefault(troop => troop.Player is null) is { } guard)
                troops.ForEach(troop => map.OrderChase(lord, troop, guard.Key));
            world.Clock.Skip(TimeSpan.FromSeconds(5));
            map.Run(world.Clock.Now);
        }
        var isVictory = map.End().IsVictory;
        world.SmallMaps.SettleWorld();
        return isVictory;
    }

    [Theory]
    [InlineData(SmallMapKind.Stage, 1, 7, true)]
    [InlineData(SmallMapKind.Stage, 15, 7, false)]
    [InlineData(SmallMapKind.Stage, 15, 16, true)]
    [InlineData(SmallMapKind.Stage, 30, 18, false)]
    [InlineData(SmallMapKind.Stage, 30, 25, true)]
    [InlineData(SmallMapKind.Lord, 3, 16, true)]
    [InlineData(SmallMapKind.Lord, 6, 16, true)]
    [InlineData(SmallMapKind.Lord, 31, 16, false)]
    [InlineData(SmallMapKind.Lord, 27, 25, true)]
    [InlineData(SmallMapKind.Lord, 1, 20, false)]
    [InlineData(SmallMapKind.Lord, 1, 25, true)]
    public void Later_ones_need_growing(SmallMapKind kind, int number, int hall, bool isEnough)
    {
        var wins = 0;
        server.Game.Do(world =>
        {
            var session = lord.Session;
            lord.Session = null;        // the client knows nothing of these heroes
            world.Buildings.Grow(lord, Warlords.FromHall);
            wins = Enumerable.Range(0, Fights).Count(_ => Wins(world, kind, number, hall));
            lord.Session = session;
        });
        // Chance may cost two fights of ten: 8 to 10 wins pass as enough, 0 to 2 as not enough,
        // and 3 to 7 fail either way.
        Assert.InRange(wins, isEnough ? Fights - 2 : 0, isEnough ? Fights : 2);
    }
}
