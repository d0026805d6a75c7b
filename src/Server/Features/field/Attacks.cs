using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What a troop is doing against an enemy of the field.</summary>
public sealed class Attack
{
    /// <summary>The enemy's.</summary>
    public Vector2Int Cell { get; init; }
    /// <summary>How many it has begun. The first takes the stamina for all.</summary>
    public int Fights { get; set; }
    /// <summary>The fight that is being shown. Nothing of it is booked before its end, so it is saved as it is.</summary>
    public ShownFight? Fight { get; set; }
    /// <summary>When that fight ends at the latest, or the time in the queue. Null while another troop's fight is waited for.</summary>
    public DateTime? Until { get; set; }
}

/// <param name="Against">The enemy's troop, by its row.</param>
public sealed record ShownFight(ulong Id, BTAIKey Against, string Name, int Experience, FightOutcome Outcome);

public sealed partial class Player
{
    public ulong LastFightId { get; set; }

    /// <summary>Those on their way to it, too.</summary>
    public IEnumerable<Outing> AttackersOf(Enemy enemy) => Outings.Where(outing => outing.Attack?.Cell == enemy.Cell);
}

public sealed partial class Game { public Attacks Attacks => The<Attacks>(); }

/// <summary>
/// An attack from the troop's arrival to its end. An enemy fights one troop at a time. What follows from a fight waits until
/// the client has shown it: a new way would cut it short, and a beaten enemy would be gone in the middle of it.
/// </summary>
public sealed partial class Attacks(Game game) : Feature(game)
{
    const int QueueSeconds = 60;
    const double SecondsToSpare = 5;
    /// <summary>Troops that can't harm each other don't go on for as long as their lord is away.</summary>
    const int MostFights = 20;
    /// <summary>Against an enemy that is more than so many times as strong nobody marches without being asked.</summary>
    const double FairStrength = 2;

    public override void Register(Requests on)
    {
        on.On("CSLogic_FightActionOver", (player, request) => Shown(player, request.GetULong()));
        on.On("CSLogic_RequestFightEqualInfos", DescribeQueue);
        on.On("CSLogic_FightEvacuation", (player, request) => CallBack(player, player.OutingOf(request.GetInt()) is { } outing ? [outing] : []));
        on.On("CSLogic_FightEvacuationAll", (player, request) => CallBack(player, Queue(player, request.GetCell())));
    }

    /// <summary>After the machine's clock was set back, nobody waits for that much longer.</summary>
    public override void Settle(Player player)
    {
        foreach (var outing in player.Outings)
            if (outing.Attack is { Until: { } until } attack)
                attack.Until = Game.Clock.EndOf(until, QueueSeconds);
    }

    /// <summary>Stamina is taken when the fight begins, so turning back costs nothing. Until then it is promised.</summary>
    public string? WhyNot(Player player, int troop, Enemy enemy)
    {
        var promised = player.Outings.Where(other => other.Troop != troop && other.Attack is { Fights: 0 }).Sum(other => player.EnemyAt(other.Attack!.Cell)?.Stamina ?? 0);
        return WhyNot(enemy, player.Stamina - promised);
    }

    string? WhyNot(Enemy? enemy, int stamina) =>
        Game.Enemies.Standing(enemy).Count == 0 ? "{敌人已经不在这里了}" : stamina < enemy!.Stamina ? "{体力不足}" : null;

    /// <summary>Asks whether a troop shall really march against an enemy that would crush it.</summary>
    public bool MayMarch(Player player, int troop, Enemy enemy)
    {
        var defenders = Game.Enemies.Standing(enemy).Select(row => DefendersOf(enemy, row));
        return Fight.StrengthOf(Game.Tables, defenders, FightTroop.Of(Game, player, troop)) <= FairStrength
            || Game.Questions.Agrees(player, "{敌军的实力超过这支队伍的两倍，仍要出征吗？}");
    }

    // ---- a fight begins ----

    /// <summary>The troop stands in front of its enemy, for the first fight or for the next.</summary>
    public void Begin(Player player, Outing outing, DateTime time)
    {
        var attack = outing.Attack!;
        var enemy = player.EnemyAt(attack.Cell);
        LeaveQueue(player, outing);
        if (Refuses(player, WhyNot(enemy, attack.Fights == 0 ? player.Stamina : int.MaxValue)))
        {
            End(player, outing);
            return;
        }
        attack.Until = null;
        Game.Marches.Halt(player, outing, TroopState.Fighting);
        if (!IsBusy(player, enemy!))
            Strike(player, outing, enemy!, time);
    }

    public static bool IsBusy(Player player, Enemy enemy) => player.AttackersOf(enemy).Any(outing => outing.Attack!.Fight is not null);

    void Strike(Player player, Outing outing, Enemy enemy, DateTime time)
    {
        var (attack, row) = (outing.Attack!, Game.Enemies.Standing(enemy)[0]);
        if (attack.Fights++ == 0)
            Lord.SpendStamina(player, enemy.Stamina);
        var outcome = Fought(player, FightTroop.Of(Game, player, outing.Troop), DefendersOf(enemy, row));
        attack.Fight = new(++player.LastFightId, row.aiKey, Enemies.NameOf(enemy, row), Spoils.ExperienceFor(row), outcome);
        attack.Until = time.AddSeconds(outcome.Attacker.Rounds.Count * FightSide.RoundSeconds + SecondsToSpare);
        if (attack.Until > Game.Clock.Now)      // else it was fought while the lord was away
            SendFight(player, outing, attack.Fight, Enemies.FullStrength(row));
    }

    /// <summary>The tutorial leads from the first fight to the hospital, and speaks of the wounded: so no newcomer wins without any.</summary>
    FightOutcome Fought(Player player, FightTroop troop, FightTroop defenders)
    {
        const int mostTries = 20;
        FightOutcome outcome;
        int tries = 0;
        do
            outcome = Fight.Between(Game.Tables, troop, defenders, Game.Luck.Next());
        while (player.TutorialChapter < Tutorial.Over && !outcome.Attacker.Fighters.Exists(fighter => fighter.Wounded > 0) && ++tries < mostTries);
        return outcome;
    }

    FightTroop DefendersOf(Enemy enemy, BTAIInfo row) =>
        FightTroop.Of(Game.Tables, row, enemy.SoldiersOf(row)) with { IsBehindWalls = enemy.Kind == EnemyKind.Fortress };

    // ---- it ends ----

    /// <summary>A fight that has ended by itself meanwhile is none of these.</summary>
    void Shown(Player player, ulong id)
    {
        if (Refuses(player, id > player.LastFightId ? Requests.Senseless : null))
            return;
        if (player.Outings.Find(outing => outing.Attack?.Fight?.Id == id) is { } outing)
            GoOn(player, outing, Game.Clock.Now);
    }

    /// <summary>The fight has been shown, or the time in the queue is over.</summary>
    public void GoOn(Player player, Outing outing, DateTime time)
    {
        var attack = outing.Attack!;
        if (attack.Fight is not { } fight || player.EnemyAt(attack.Cell) is not { } enemy)
        {
            Begin(player, outing, time);
            return;
        }
        attack.Fight = null;
        Book(player, outing, enemy, fight, time);
        if (Game.Enemies.Standing(enemy).Count == 0)
            Conquer(player, enemy, time);
        else if (fight.Outcome.Result == FightResult.AttackerWon)
            Begin(player, outing, time);
        else if (fight.Outcome.Result == FightResult.DefenderWon)
            Game.Marches.SendHome(player, outing, time, TroopState.Fleeing);
        else
            JoinQueue(player, outing, time);

        while (!IsBusy(player, enemy) && player.AttackersOf(enemy).FirstOrDefault(other => other.State == TroopState.Fighting) is { } next)
            Begin(player, next, time);
    }

    void Book(Player player, Outing outing, Enemy enemy, ShownFight fight, DateTime time)
    {
        var outcome = fight.Outcome;
        var own = Game.Losses.Book(player, outing.Troop, outcome.Attacker);
        Enemies.Weaken(enemy, fight.Against.id, outcome.Defender.Left, time);
        var experience = outcome.Result == FightResult.AttackerWon ? fight.Experience : 0;
        foreach (var hero in player.HeroesOf(outing.Troop))
            Game.Levels.Gain(player, hero, experience);
        Game.Reports.Add(player, Game.Reports.Write(outcome, BattleSide.Of(player, own, experience), BattleSide.Of(fight.Name, outcome.Defender), enemy.Cell, time));
    }

    /// <summary>All who have fought or waited there stay where they are.</summary>
    void Conquer(Player player, Enemy enemy, DateTime time)
    {
        foreach (var outing in player.AttackersOf(enemy).Where(outing => !outing.IsOnItsWay).ToList())
            End(player, outing);
        Game.Enemies.Beat(player, enemy, time);
    }

    void End(Player player, Outing outing)
    {
        LeaveQueue(player, outing);
        outing.Attack = null;
        Game.Marches.Halt(player, outing, TroopState.Standing);
    }

    // ---- the queue after an undecided fight ----

    static List<Outing> Queue(Player player, Vector2Int cell) =>
        [.. player.Outings.Where(outing => outing.State == TroopState.Stalemate && outing.Attack?.Cell == cell).OrderBy(outing => outing.End)];

    void JoinQueue(Player player, Outing outing, DateTime time)
    {
        outing.Attack!.Until = time.AddSeconds(QueueSeconds);
        Game.Marches.Halt(player, outing, TroopState.Stalemate);
        SendPlaceInQueue(player, outing, Math.Max(1, Game.Clock.SecondsTo(outing.End)));
        // The map queues it after any draw, so even a troop that gives up has to leave the queue.
        if (outing.Attack.Fights >= MostFights)
            Game.Marches.SendHome(player, outing, time);
    }

    /// <summary>Before whatever it does next: the map shrinks a fight to one blow while anybody waits at the cell.</summary>
    public static void LeaveQueue(Player player, Outing outing)
    {
        if (outing.State != TroopState.Stalemate)
            return;
        outing.State = TroopState.Standing;
        SendPlaceInQueue(player, outing, 0);
    }

    void CallBack(Player player, List<Outing> named)
    {
        var waiting = named.FindAll(outing => outing.State == TroopState.Stalemate);
        if (waiting.Count == 0)
            player.Tip(named.Exists(outing => outing.State == TroopState.Fighting) ? "{队伍正在交战}" : "{没有等待交战的队伍}");
        foreach (var outing in waiting)
            Game.Marches.SendHome(player, outing, Game.Clock.Now);
    }
}
