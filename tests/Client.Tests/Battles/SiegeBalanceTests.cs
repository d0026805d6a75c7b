/*
 * Measures whether sieges are as hard as intended: a lord armed for a level of the hall attacks a
 * place ten times, and the number of wins must be clearly high or clearly low. Arm gives him
 * troops from the opponent tables, Takes runs one whole siege on the server's clock and tells
 * whether the place changed hands, and the test counts. The work is done inside one server action,
 * with the lord's session taken away meanwhile.
 */
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>The server's sieges with the game's own tables: a lord sends all troops into the centre and leaves them there.</summary>
public class SiegeBalanceTests : CityRun
{
    const int Sieges = 10;

    public SiegeBalanceTests() => isOneSided = true;

    /// <summary>Troops like the opponents that are the match of that level of the hall.</summary>
    internal static void Arm(Server.Player lord, int hall)
    {
        lord.TroopCount = Limits.Troops(hall);
        lord.Heroes = [];
        foreach (var troop in Enumerable.Range(1, lord.TroopCount))
        {
            // The table's first key goes round in turn: troops 1, 2, 3 and 4 take 2, 3, 1 and 2.
            // Hero ids run on from troop to troop, because each is the count so far plus one.
            foreach (var hero in FightTroop.Of(Made, Made.btAiInfosDic[new(troop % 3 + 1, hall, 1)]).Heroes)
            {
                (hero.HeroId, hero.TroopsNum) = (lord.Heroes.Count + 1, troop);
                lord.Heroes.Add(hero);
            }
        }
    }

    /// <summary>
    /// Must start afresh each time, since the siege before has cost soldiers and may have changed
    /// the holder. The lord needs a union, and it must not be the first one, which holds the place.
    /// </summary>
    bool Takes(Game world, int place, int hall)
    {
        var (own, enemy) = (world.Unions.Of(lord)!.Id, world.Unions.All[0].Id);
        Arm(lord, hall);
        world.Realm.SetHolder(place, enemy);
        world.Sieges.Begin(place, own, enemy, world.Clock.Now + Server.Sieges.Duration);
        var troops = Enumerable.Range(1, lord.TroopCount).ToList();
        world.Sieges.At(place)!.Enter(lord, own, troops);
        troops.ForEach(troop => world.Sieges.At(place)!.OrderMarch(lord, troop, default));
        // Jumps to the end of the siege; SettleWorld then works out all that happened in between,
        // so the holder may be read just after it.
        world.Clock.Skip(Server.Sieges.Duration);
        world.Sieges.SettleWorld();
        return world.Realm.HolderOf(place) == own;
    }

    [Theory]
    [InlineData(LandFaceType.City, 8, true)]
    [InlineData(LandFaceType.City, 3, false)]
    [InlineData(LandFaceType.CheckPoint, 12, true)]
    [InlineData(LandFaceType.LargeCity, 8, false)]
    [InlineData(LandFaceType.LargeCity, 17, true)]
    [InlineData(LandFaceType.MainCity, 12, false)]
    [InlineData(LandFaceType.MainCity, 22, true)]
    public void Greater_places_take_greater_lords(LandFaceType kind, int hall, bool isEnough)
    {
        var wins = 0;
        server.Game.Do(world =>
        {
            var session = lord.Session;
            lord.Session = null;        // the client knows nothing of these heroes
            world.Unions.Admit(world.Unions.All[1], lord);
            wins = Enumerable.Range(0, Sieges).Count(_ => Takes(world, world.Realm.Places.First(place => place.faceType == kind).LandFaceId, hall));
            // Given back before the action ends, so the client is connected again for whatever
            // follows.
            lord.Session = session;
        });
        // Leaves room for luck: of ten sieges, a lord who is strong enough must win at least
        // eight, one who is too weak at most two.
        Assert.InRange(wins, isEnough ? Sieges - 2 : 0, isEnough ? Sieges : 2);
    }
}
