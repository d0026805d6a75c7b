/*
 * Gives field tests one player's troops and a clock they move by hand. Orders travel over the
 * connection in game, which stays null until a derived test assigns it; Change edits the same
 * player inside Game.Do.
 */
namespace Marrowgate.Server.Tests;

/// <summary>One lord who sends troops out, and the time that passes meanwhile.</summary>
public abstract class FieldServerTests : ServerTests
{
    protected TestClient game = null!;

    protected void Change(Action<Player> change) => server.Game.Do(_ => change(Player()));
    protected void Pass(double seconds) => server.Game.Skip(TimeSpan.FromSeconds(seconds));
    protected void Order(int troop, Vector2Int cell) => game.Send("CSLogic_RequestTroopsMove", 0ul, troop, cell.X, cell.Y);

    /// <summary>
    /// Three heroes a troop: at = 4 gives hero 5, in troop 2 at place 2.
    /// </summary>
    protected static List<Hero> TwoTroops(int soldiers) =>
    [
        .. Enumerable.Range(0, 6).Select(at => new Hero
        {
            HeroId = at + 1, HeroNum = 31 + at, HeroLv = 1, TroopsNum = at / 3 + 1, FightPOSNum = at % 3 + 1, SoldierT = 1, SoldierLv = 1, SoldierCount = soldiers,
        }),
    ];

    /// <summary>
    /// The time is read before the old server goes. Connections to that server end with it, so game
    /// needs replacing before its next use.
    /// </summary>
    protected void Restart(TimeSpan later)
    {
        var now = server.Game.Clock.Now;
        server.Dispose();
        server = Start(now + later);
    }
}
