/*
 * Plays dungeon visits on the server by moving its clock, to check how strong a lord must be to
 * win and that waiting companions speak up. Wins arms the lord for a hall level, starts a visit
 * and alternates orders with steps of time until the map is over. The lord's session is taken away
 * while his heroes are replaced and is put back afterwards.
 */
namespace Marrowgate.Client.Tests;

/// <summary>The server's dungeons with the game's own tables: a lord with invented company sends his troops after the nearest monster.</summary>
public sealed class DungeonBalanceTests : CityRun
{
    const int Visits = 10;

    public DungeonBalanceTests() => isOneSided = true;

    bool Wins(TeamMapKey key, int hall, bool fights)
    {
        SiegeBalanceTests.Arm(lord, hall);
        SampleGame.Explore(server, lord, key, [.. Enumerable.Range(1, lord.TroopCount)]);
        var map = server.Game.Dungeons.Of(lord)!;
        while (!map.IsOver)
        {
            // Troops already after a monster are left alone; with fights false none gets an order,
            // and with no monster left there is nothing to chase.
            foreach (var troop in map.Troops.Where(troop => fights && troop.Player == lord && troop.Quarry is null))
                if (map.Troops.Where(other => other.Side != troop.Side).MinBy(other => MapGrid.Steps(other.Cell, troop.Cell)) is { } nearest)
                    map.OrderChase(lord, troop.Key.TroopNum, nearest.Key);
            // Time moves in steps of three seconds, and SettleWorld has to follow each step for
            // the map to take it in and come to an end.
            server.Game.Clock.Skip(TimeSpan.FromSeconds(3));
            server.Game.Dungeons.SettleWorld();
        }
        return map.IsWon;
    }

    [Theory]
    [InlineData(44, 1, 11, true, true)]
    [InlineData(44, 1, 11, false, false)]
    [InlineData(46, 1, 13, true, true)]
    [InlineData(44, 2, 16, true, true)]
    [InlineData(44, 3, 23, true, true)]
    [InlineData(44, 3, 11, true, false)]
    [InlineData(46, 3, 11, true, false)]
    [InlineData(46, 3, 25, true, true)]
    public void Harder_ruins_take_greater_lords_and_none_is_won_by_looking_on(int ruin, int difficulty, int hall, bool fights, bool isEnough)
    {
        var wins = 0;
        server.Game.Do(_ =>
        {
            var session = lord.Session;
            lord.Session = null;        // the client knows nothing of these heroes
            wins = Enumerable.Range(0, Visits).Count(_ => Wins(new(ruin, difficulty), hall, fights));
            lord.Session = session;
        });
        // Chance is allowed two visits of ten: 8 to 10 wins when the lord is strong enough, 0 to 2
        // when he isn't.
        Assert.InRange(wins, isEnough ? Visits - 2 : 0, isEnough ? Visits : 2);
    }

    [Fact]
    public void Companions_who_wait_before_the_boss_say_so()
    {
        server.Game.Do(game =>
        {
            var session = lord.Session;
            lord.Session = null;
            SiegeBalanceTests.Arm(lord, 11);
            SampleGame.Explore(server, lord, new(44, 1), [1]);
            // Runs until a single opponent is left, without an order to the lord's own troop, so
            // the companions clear the way and he is the one they wait for.
            for (var map = game.Dungeons.Of(lord)!; !map.IsOver && map.Troops.Count(troop => troop.Side != map.Troops.First(own => own.Player == lord).Side) > 1;)
                Skip(game, 3);
            Skip(game, 30);
            // The session must be back before the last 30 seconds, or the words of the companions
            // would not reach the client.
            lord.Session = session;
            Skip(game, 30);
        });
        RoundTrip();
        Assert.Contains(Tips, tip => tip.StartsWith("队友在等你"));

        static void Skip(Server.Game game, int seconds)
        {
            game.Clock.Skip(TimeSpan.FromSeconds(seconds));
            game.Dungeons.SettleWorld();
        }
    }
}
