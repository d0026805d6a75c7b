/*
 * Writes what the client is shown of fights and of troops waiting at an enemy's cell. SendFight
 * turns the outcome that Strike has stored into two sides, the player's first. A place in the
 * queue goes out alone when a troop joins or leaves, or in a list with all the others, and both
 * use the layout of AddPlaceInQueue. DescribeQueue answers with the troops of both parties at one
 * cell. Nothing here changes an outing.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

// Fights and queues as the map is told of them.
public sealed partial class Attacks
{
    /// <summary>Also to a client that shows the city: it answers at once.</summary>
    static void SendFight(Player player, Outing outing, ShownFight fight, int enemyStrength)
    {
        // The outing must still have its attack. Strike calls this before Book has run, so the
        // heroes' numbers are those from before the fight.
        var (outcome, cell, heroes) = (fight.Outcome, outing.Attack!.Cell, player.HeroesOf(outing.Troop).ToList());
        FightActionInfo InfoOf(FightSide side, FightResult victory) => new()
        {
            MaseterHeroNum = side.Fighters[0].Hero, SoilderType = side.Fighters[0].SoldierKind, InJuredCount = 0, roundInfos = side.Rounds,
            FightResult = outcome.Result == FightResult.Undecided ? FightActionInfo.Undecided : outcome.Result == victory ? FightActionInfo.Won : FightActionInfo.Lost,
        };
        // Each side names the result that is its own victory, so one outcome reads as won for one
        // and lost for the other. An undecided one is the same for both.
        var (own, enemy) = (InfoOf(outcome.Attacker, FightResult.AttackerWon), InfoOf(outcome.Defender, FightResult.DefenderWon));
        (own.UserId, own.TroopsNun, own.UserName) = (player.Id, outing.Troop, player.Name);
        (own.MaxSoilderCount, own.InJuredCount) = (FullStrength(heroes), heroes.Sum(hero => hero.MinorWoundCount));
        (enemy.TroopsNun, enemy.UserName, enemy.MaxSoilderCount) = (fight.Against.id, fight.Name, enemyStrength);

        var message = player.Message("SCLogic_FightRoundDate");
        // The client returns this id when it has shown the fight, and Shown finds the outing by
        // it.
        message.AddULong(fight.Id);
        message.AddInt(0);
        message.AddCell(cell);
        own.Write(message);
        enemy.Write(message);
        player.Send(message);
    }

    /// <summary>
    /// What the heroes could lead by their levels, not what they have left.
    /// </summary>
    static int FullStrength(List<Hero> heroes) => heroes.Sum(hero => Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv));

    // ---- queues ----

    public void SendQueues(Player player)
    {
        var waiting = player.Outings.FindAll(outing => outing.State == TroopState.Stalemate);
        var message = player.Message("SCLogic_FightBattleInfoBack");
        message.AddList(waiting, outing => AddPlaceInQueue(message, outing, Game.Clock.SecondsTo(outing.End)));
        player.Send(message);
    }

    /// <summary>
    /// 0 seconds tell the map that the troop has left the queue, which is why JoinQueue sends at
    /// least 1.
    /// </summary>
    static void SendPlaceInQueue(Player player, Outing outing, long seconds)
    {
        var message = player.Message("SCLogic_OneFightBattleInfoBack");
        AddPlaceInQueue(message, outing, seconds);
        player.SendToField(message);
    }

    /// <summary>
    /// Reads the cell from the attack, so End has to call LeaveQueue before it clears the attack.
    /// </summary>
    static void AddPlaceInQueue(ProtocolBytes message, Outing outing, long seconds)
    {
        message.AddInt(outing.Troop);
        message.AddLong(seconds);
        message.AddCell(outing.Attack!.Cell);
    }

    /// <summary>The enemy's troop in front heads the list. The player's own come next, where their buttons are seen without scrolling.</summary>
    void DescribeQueue(Player player, ProtocolBytes request)
    {
        var (map, cell) = (request.GetInt(), request.GetCell());
        // Enemies are looked up on map 0 only. For other maps, or an empty cell, Standing gets
        // null and the answer is an empty list.
        var enemy = map == 0 ? player.EnemyAt(cell) : null;
        var standing = Game.Enemies.Standing(enemy);
        var queue = standing.Count > 0 ? Queue(player, cell) : [];
        List<FightEqualTroopInfo> enemies = standing.ConvertAll(troop => EntryOf(enemy!, troop));
        var message = player.Message("SCLogic_ResponseFightEqualInfo");
        // With enemies E1 and E2 and own troops A and B the order is E1, A, B, E2.
        message.AddList([.. enemies.Take(1), .. queue.ConvertAll(outing => EntryOf(player, outing)), .. enemies.Skip(1)], entry => entry.Write(message));
        player.Send(message);
    }

    static FightEqualTroopInfo EntryOf(Enemy enemy, BTAIInfo troop) => WithHeroes(troop.bTAiHeroInfos.ConvertAll(hero => hero.heroNum)) with
    {
        TroopNum = enemy.NumberOf(troop),
        TroopUserName = Enemies.NameOf(enemy, troop),
        relation = FightEqualTroopInfo.Foe,
        MaxSoilderCount = Enemies.FullStrength(troop),
        HealthSoilderCount = enemy.LeftOf(troop),
    };

    FightEqualTroopInfo EntryOf(Player player, Outing outing)
    {
        // Heroes are listed by their place, with 0 for an empty one: heroes at places 1 and 3 give
        // three numbers with 0 in the middle. Without the zeros the second would move up.
        var heroes = player.HeroesOf(outing.Troop).ToList();
        return WithHeroes([.. Enumerable.Range(1, TroopEffects.Places).Select(place => heroes.Find(hero => hero.FightPOSNum == place)?.HeroNum ?? 0)]) with
        {
            TroopNum = outing.Troop,
            TroopUserName = player.Name,
            relation = FightEqualTroopInfo.Own,
            NowNeadFightEqaulTime = Game.Clock.SecondsTo(outing.End),
            MaxSoilderCount = FullStrength(heroes),
            HealthSoilderCount = heroes.Sum(hero => hero.SoldierCount),
            LittleDmgSoilderCount = heroes.Sum(hero => hero.MinorWoundCount),
        };
    }

    /// <summary>
    /// Needs at least three entries and throws on a shorter list, so an empty place must be passed
    /// as a number.
    /// </summary>
    static FightEqualTroopInfo WithHeroes(List<int> heroes) => new() { TroopHero1Num = heroes[0], TroopHero2Num = heroes[1], TroopHero3Num = heroes[2] };
}
