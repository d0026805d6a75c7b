using Marrowgate.Shared;

namespace Marrowgate.Server;

// Fights and queues as the map is told of them.
public sealed partial class Attacks
{
    /// <summary>A side's result.</summary>
    const int Won = 1, Lost = -1, Undecided = 3;
    /// <summary>Whose a troop in the queue is.</summary>
    const int Hostile = 0, Own = 1;

    /// <summary>Also to a client that shows the city: it answers at once.</summary>
    static void SendFight(Player player, Outing outing, ShownFight fight, int enemyStrength)
    {
        var (outcome, cell, heroes) = (fight.Outcome, outing.Attack!.Cell, player.HeroesOf(outing.Troop).ToList());
        int ResultOf(FightResult win) => outcome.Result == FightResult.Undecided ? Undecided : outcome.Result == win ? Won : Lost;
        var message = player.Message("SCLogic_FightRoundDate");
        message.AddULong(fight.Id);
        message.AddInts(0, cell.X, cell.Y);

        void AddSide(ulong lord, int troop, string name, FightSide side, int most, int scratched, int result)
        {
            message.AddULong(lord);
            message.AddInt(troop);
            message.AddString(name);
            message.AddInts(side.Fighters[0].Hero, side.Fighters[0].SoldierKind, most, scratched, result, side.Rounds.Count);
            foreach (var round in side.Rounds)
                message.AddInts(round.Numbers());
        }
        AddSide(player.Id, outing.Troop, player.Name, outcome.Attacker, FullStrength(heroes), heroes.Sum(hero => hero.MinorWoundCount), ResultOf(FightResult.AttackerWon));
        AddSide(0, fight.Against.id, fight.Name, outcome.Defender, enemyStrength, 0, ResultOf(FightResult.DefenderWon));
        player.Send(message);
    }

    static int FullStrength(List<Hero> heroes) => heroes.Sum(hero => Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv));

    // ---- queues ----

    public void SendQueues(Player player)
    {
        var waiting = player.Outings.FindAll(outing => outing.State == TroopState.Stalemate);
        var message = player.Message("SCLogic_FightBattleInfoBack");
        message.AddList(waiting, outing => AddPlaceInQueue(message, outing, Game.Clock.SecondsTo(outing.End)));
        player.Send(message);
    }

    static void SendPlaceInQueue(Player player, Outing outing, long seconds)
    {
        var message = player.Message("SCLogic_OneFightBattleInfoBack");
        AddPlaceInQueue(message, outing, seconds);
        player.SendToField(message);
    }

    static void AddPlaceInQueue(ProtocolBytes message, Outing outing, long seconds)
    {
        message.AddInt(outing.Troop);
        message.AddLong(seconds);
        message.AddInts(outing.Attack!.Cell.X, outing.Attack.Cell.Y);
    }

    /// <summary>The enemy's troop in front heads the list. The player's own come next, where their buttons are seen without scrolling.</summary>
    void DescribeQueue(Player player, ProtocolBytes request)
    {
        var (map, cell) = (request.GetInt(), request.GetCell());
        var enemy = map == 0 ? player.EnemyAt(cell) : null;
        var standing = Game.Enemies.Standing(enemy);
        var queue = standing.Count > 0 ? Queue(player, cell) : [];
        var message = player.Message("SCLogic_ResponseFightEqualInfo");
        message.AddInt(standing.Count + queue.Count);
        foreach (var troop in standing.Take(1))
            AddEntry(message, enemy!, troop);
        foreach (var outing in queue)
            AddEntry(message, player, outing);
        foreach (var troop in standing.Skip(1))
            AddEntry(message, enemy!, troop);
        player.Send(message);
    }

    static void AddEntry(ProtocolBytes message, Enemy enemy, BTAIInfo troop)
    {
        message.AddInt(enemy.NumberOf(troop));
        message.AddString(Enemies.NameOf(enemy, troop));
        message.AddInts([.. troop.bTAiHeroInfos.Select(hero => hero.heroNum), Enemies.FullStrength(troop), enemy.LeftOf(troop), 0, Hostile]);
        message.AddLong(0);
    }

    void AddEntry(ProtocolBytes message, Player player, Outing outing)
    {
        var heroes = player.HeroesOf(outing.Troop).ToList();
        message.AddInt(outing.Troop);
        message.AddString(player.Name);
        for (var place = 1; place <= TroopEffects.Places; place++)
            message.AddInt(heroes.Find(hero => hero.FightPOSNum == place)?.HeroNum ?? 0);
        message.AddInts(FullStrength(heroes), heroes.Sum(hero => hero.SoldierCount), heroes.Sum(hero => hero.MinorWoundCount), Own);
        message.AddLong(Game.Clock.SecondsTo(outing.End));
    }
}
