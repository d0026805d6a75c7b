using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Two troops that have met. They wait at a fight spot, or a fight of theirs is being shown.</summary>
public sealed class Meeting(BattleTroop attacker, Vector2Int attackerCell, BattleTroop defender, Vector2Int defenderCell)
{
    public BattleTroop Attacker { get; } = attacker;
    public BattleTroop Defender { get; } = defender;
    public Vector2Int AttackerCell { get; } = attackerCell;
    /// <summary>Where it is met, which for a troop behind walls is the gate.</summary>
    public Vector2Int DefenderCell { get; } = defenderCell;
    /// <summary>Of its fight spot, or of the fight that is being shown: each fight has a new one.</summary>
    public int Id { get; set; }
    /// <summary>When the next fight begins, or the one that is shown ends at the latest.</summary>
    public double Until { get; set; }
    public bool HasSpot { get; set; }
    /// <summary>Nothing of it is booked before its end.</summary>
    public FightOutcome? Shown { get; set; }
    /// <summary>What each player will be told of it. One report for each fight would push all older ones out.</summary>
    public Dictionary<Player, Battle> Reports { get; } = [];

    public IEnumerable<Player> Players => new[] { Attacker.Player, Defender.Player }.OfType<Player>();
    public bool Involves(BattleTroop troop) => Attacker == troop || Defender == troop;
    public bool Involves(Player player) => Attacker.Player == player || Defender.Player == player;
}

// Meetings, fights and fight spots. Who is met by several fights them one after another, in the order in which they came.
public abstract partial class BattleMap
{
    readonly List<Meeting> meetings = [];
    int lastMeetingId;

    protected IEnumerable<Meeting> Spots => meetings.Where(meeting => meeting.HasSpot);

    // ---- what a kind of map says ----

    /// <summary>How long troops stand at a fight spot before they fight again.</summary>
    protected virtual double SpotSeconds => 8;
    /// <summary>False for a map that plays no rounds: there every meeting begins as a fight spot, and only the deciding fight is sent.</summary>
    protected virtual bool PlaysRounds => true;
    protected virtual bool IsBehindWalls(BattleTroop troop) => false;
    /// <summary>The cell on which a troop would fight that enemy from where it is; null when it is out of reach.</summary>
    protected virtual Vector2Int? Reach(BattleTroop troop, BattleTroop enemy) => MapGrid.Steps(troop.Cell, enemy.Cell) <= 1 ? enemy.Cell : null;
    /// <summary>After its losses are booked, and before the loser goes.</summary>
    protected virtual void Fought(Meeting meeting, FightOutcome fight) { }
    /// <summary>What becomes of a troop without healthy soldiers.</summary>
    protected virtual void Beaten(BattleTroop troop) => Remove(troop);

    protected abstract void SendFight(Meeting meeting, FightOutcome fight);
    /// <summary>Also when a spot only gets a new time.</summary>
    protected abstract void SendSpot(Meeting meeting);
    protected abstract void SendSpotOver(Meeting meeting);

    /// <summary>A second more than is left: the server's clock strikes only so often, and a marker goes at 0.</summary>
    protected long SecondsOf(Meeting spot) => (long)Math.Ceiling(Math.Max(0, spot.Until - Time)) + 1;

    /// <summary>The body of a fight's message on the maps that play rounds.</summary>
    protected static void AddFight(ProtocolBytes message, Meeting meeting, FightOutcome fight)
    {
        message.AddInts(meeting.Id, (int)fight.Result);
        meeting.Attacker.Key.Write(message);
        meeting.Defender.Key.Write(message);
        AddRounds(message, fight);
    }

    protected static void AddRounds(ProtocolBytes message, FightOutcome fight)
    {
        FightRoundInfo.WriteList(message, fight.Attacker.Rounds);
        FightRoundInfo.WriteList(message, fight.Defender.Rounds);
    }

    /// <summary>A battle at a fight spot, as those maps send it.</summary>
    protected void AddSpot(ProtocolBytes message, Meeting spot)
    {
        message.AddInt(spot.Id);
        message.AddLong(SecondsOf(spot));
        spot.Attacker.Key.Write(message);
        spot.Defender.Key.Write(message);
        message.AddCell(spot.AttackerCell);
        message.AddCell(spot.DefenderCell);
    }

    protected bool IsEngaged(BattleTroop troop) => meetings.Exists(meeting => meeting.Involves(troop));
    bool IsInShownFight(BattleTroop troop) => meetings.Exists(meeting => meeting.Shown is not null && meeting.Involves(troop));
    bool IsFree(Meeting meeting) => !IsInShownFight(meeting.Attacker) && !IsInShownFight(meeting.Defender);

    bool CanFight(BattleTroop troop) => !troop.Retreats && !IsInCamp(troop) && troop.Soldiers > 0;
    protected bool CanBeAttacked(BattleTroop troop, BattleTroop by) => troop.Side != by.Side && CanFight(troop);

    // ---- troops meet ----

    /// <summary>Who comes is the attacker; who is behind walls never is, unless the enemy is in there, too.</summary>
    void Meet()
    {
        var ready = troops.FindAll(troop => CanFight(troop) && CanStandOn(troop.Cell));
        foreach (var troop in ready.OrderBy(IsBehindWalls).ThenByDescending(troop => troop.Goal is not null).ToList())
        {
            if (IsEngaged(troop))
                continue;
            var enemy = ready.Where(other => other.Side != troop.Side && Reach(troop, other) is not null && (!IsBehindWalls(troop) || IsBehindWalls(other)))
                .MinBy(other => (other != troop.Quarry, meetings.Count(meeting => meeting.Involves(other))));
            if (enemy is not null)
                Engage(new(troop, troop.Cell, enemy, Reach(troop, enemy)!.Value) { Id = ++lastMeetingId });
        }
    }

    void Engage(Meeting meeting)
    {
        Halt(meeting.Attacker);
        Halt(meeting.Defender);
        var isAlone = !IsEngaged(meeting.Defender);
        meetings.Add(meeting);
        if (PlaysRounds && isAlone)
            Strike(meeting);
        else
            Wait(meeting);
    }

    void Wait(Meeting meeting)
    {
        (meeting.HasSpot, meeting.Until) = (true, Time + SpotSeconds);
        SendSpot(meeting);
    }

    void CloseSpot(Meeting meeting)
    {
        if (!meeting.HasSpot)
            return;
        meeting.HasSpot = false;
        SendSpotOver(meeting);
    }

    // ---- they fight ----

    void GoOnFighting()
    {
        while (meetings.Find(meeting => meeting.Until <= Time && (meeting.Shown is not null || IsFree(meeting))) is { } due)
        {
            if (due.Shown is { } fight)
                Conclude(due, fight);
            else
                Strike(due);
        }
    }

    void Strike(Meeting meeting)
    {
        const double SecondsToSpare = 2;
        var defender = meeting.Defender.ForFight(Game) with { IsBehindWalls = IsBehindWalls(meeting.Defender) };
        var fight = Fight.Between(Game.Tables, meeting.Attacker.ForFight(Game), defender, Game.Luck.Next());
        if (!PlaysRounds && fight.Result == FightResult.Undecided)
        {
            Conclude(meeting, fight);
            return;
        }
        CloseSpot(meeting);
        var playing = PlaysRounds ? fight.Attacker.Rounds.Count * FightSide.RoundSeconds : 0;
        (meeting.Id, meeting.Shown, meeting.Until) = (++lastMeetingId, fight, Time + playing + SecondsToSpare);
        SendFight(meeting, fight);
    }

    /// <summary>A client has shown this fight. Where a player's troop is in it, onlookers don't cut it short.</summary>
    public void WasShown(Player player, int id)
    {
        if (meetings.Find(meeting => meeting.Id == id) is not { Shown: { } fight } shown)
            return;
        if (shown.Involves(player) || !Watchers.Exists(shown.Involves))
            Conclude(shown, fight);
    }

    void Conclude(Meeting meeting, FightOutcome fight)
    {
        var wasShown = meeting.Shown is not null;
        meeting.Shown = null;
        Book(meeting, fight);
        Fought(meeting, fight);
        var loser = fight.Result switch { FightResult.AttackerWon => meeting.Defender, FightResult.DefenderWon => meeting.Attacker, _ => null };
        if (loser is null)
            Wait(meeting);
        else
            End(meeting);
        if (wasShown)
        {
            SendState(meeting.Attacker);
            SendState(meeting.Defender);
        }
        if (loser is not null)
            Beaten(loser);
    }

    void Book(Meeting meeting, FightOutcome fight)
    {
        var attacker = Book(meeting.Attacker, fight.Attacker, fight.Result == FightResult.AttackerWon ? meeting.Defender : null);
        var defender = Book(meeting.Defender, fight.Defender, fight.Result == FightResult.DefenderWon ? meeting.Attacker : null);
        foreach (var player in meeting.Players)
            meeting.Reports[player] = Game.Reports.GoOn(player, meeting.Reports.GetValueOrDefault(player), Game.Reports.Write(fight, attacker, defender, meeting.DefenderCell));
    }

    void End(Meeting meeting)
    {
        meetings.Remove(meeting);
        foreach (var (player, report) in meeting.Reports)
            Game.Reports.Conclude(player, report);
    }

    BattleSide Book(BattleTroop troop, FightSide side, BattleTroop? beaten)
    {
        var booked = troop.Book(Game, side);
        if (troop.Lord is { IsInvented: true } invented)
            Game.Lords.See(invented);
        var experience = troop.Player is not null && beaten?.Row is { } row ? Spoils.ExperienceFor(row) : 0;
        if (experience > 0)
            troop.Heroes.ForEach(hero => Game.Levels.Gain(troop.Player!, hero, experience));
        SendSoldiers(troop);
        return troop.Lord is { } lord ? BattleSide.Of(lord, booked, experience) : BattleSide.Of(troop.Name, booked);
    }

    /// <summary>Ends all its meetings as they stand.</summary>
    void Disengage(BattleTroop troop)
    {
        foreach (var meeting in meetings.FindAll(meeting => meeting.Involves(troop)))
        {
            End(meeting);
            CloseSpot(meeting);
            SendState(meeting.Attacker == troop ? meeting.Defender : meeting.Attacker);
        }
    }
}
