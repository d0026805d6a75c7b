using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The one map on which troops of theirs stand. It isn't saved: after a restart they are home with the losses they had.</summary>
    internal BattleMap? BattleMap;

    public BattleTroop? InBattle(int troop) => BattleMap?.Find(new(Id, troop));
}

/// <summary>
/// The battle of sieges, dungeons and the small map: troops march over the grid, meet and fight. A kind of map adds its layout, its
/// sides and its messages; the feature that owns it calls <see cref="Run"/> as time passes and hands it the players' orders.
/// </summary>
public abstract partial class BattleMap(Game game)
{
    /// <summary>No troop gets over a whole cell in this time, so none slips past another.</summary>
    const double StepSeconds = 0.25;

    readonly List<BattleTroop> troops = [];
    readonly HashSet<Player> watchers = [];
    DateTime? ranUntil;

    protected Game Game { get; } = game;
    /// <summary>Seconds since it first ran.</summary>
    protected double Time { get; private set; }
    public IReadOnlyList<BattleTroop> Troops => troops;
    public List<Player> Players => [.. troops.Select(troop => troop.Player).OfType<Player>().Distinct()];

    public BattleTroop? Find(TroopsMoveKey key) => troops.Find(troop => troop.Key == key);

    // ---- what a kind of map says ----

    /// <summary>The cells from one to another, both included; none when there is no way, or the end lies off the map.</summary>
    protected abstract List<IFiledItem> FindWay(Vector2Int from, Vector2Int to, CityFightAscription side);
    /// <summary>False for cells that are only passed through.</summary>
    protected virtual bool CanStandOn(Vector2Int cell) => true;
    /// <summary>It stands inside a building.</summary>
    protected virtual bool IsSheltered(BattleTroop troop) => false;
    /// <summary>It stands where it can't be attacked, where the lightly wounded recover and new soldiers join it.</summary>
    public virtual bool IsInCamp(BattleTroop troop) => false;
    /// <summary>After each step of the clock: the orders of those whom nobody plays, and the map's own rules.</summary>
    protected abstract void Act();

    protected abstract void SendMarch(BattleTroop troop);
    /// <summary>Its march has ended, at its goal or before.</summary>
    protected abstract void SendStop(BattleTroop troop);
    /// <summary>The state of a troop that stands.</summary>
    protected abstract void SendState(BattleTroop troop);
    protected abstract void SendSoldiers(BattleTroop troop);
    protected abstract void SendRemoval(BattleTroop troop);
    /// <summary>It has begun or ceased to follow that troop.</summary>
    protected abstract void SendChase(BattleTroop troop, BattleTroop quarry, bool begins);

    // ---- time ----

    /// <summary>Catches up with the server's clock. The first call starts the battle.</summary>
    public void Run(DateTime until)
    {
        var left = (until - (ranUntil ?? until)).TotalSeconds;
        ranUntil = until;
        for (; left > 0 && !IsOver; left -= StepSeconds)
        {
            var seconds = Math.Min(left, StepSeconds);
            Time += seconds;
            March(seconds);
            Meet();
            GoOnFighting();
            Act();
        }
    }

    /// <summary>True stops the clock, for a map that is decided before its time is up.</summary>
    public virtual bool IsOver => false;

    // ---- who is told ----

    /// <summary>Those who have got the whole map and are still there.</summary>
    protected List<Player> Watchers => [.. watchers.Where(player => player.Session != null)];

    protected void Watch(Player player) => watchers.Add(player);
    public void Unwatch(Player player) => watchers.Remove(player);

    /// <summary>Sends an "SCPart_" message to all who watch.</summary>
    protected void Push(string name, Action<ProtocolBytes> addBody) => Push(Watchers, name, addBody);

    /// <summary>One whose body begins with a troop.</summary>
    protected void Push(string name, BattleTroop troop, Action<ProtocolBytes>? addRest = null) => Push(name, message =>
    {
        troop.Key.Write(message);
        addRest?.Invoke(message);
    });

    protected static void Push(List<Player> hearers, string name, Action<ProtocolBytes> addBody)
    {
        if (hearers.Count == 0)
            return;
        var message = BattleFields.Part(name, hearers.ConvertAll(hearer => hearer.Id));
        addBody(message);
        hearers.ForEach(hearer => hearer.Send(message));
    }

    /// <summary>A <see cref="TroopState"/>.</summary>
    public int StateOf(BattleTroop troop) =>
        troop.IsMarching ? TroopState.Marching
        : IsInShownFight(troop) ? TroopState.Fighting
        : IsEngaged(troop) ? TroopState.Stalemate
        : IsSheltered(troop) ? TroopState.Sheltered : TroopState.Afield;

    /// <summary>Fills the pane of one of the computer's troops. For one that is gone it stays empty, and closes.</summary>
    public static void DescribeEnemy(Player player, BattleMap? map, int number)
    {
        var message = player.Message("SCLogic_AiInfoBack");
        var troop = map?.Find(new(0, number));
        message.AddInt(troop?.Summary().MaxTroopSoilderCount ?? 0);
        message.AddString("");
        message.AddInt(troop is null ? 0 : 1);
        if (troop is { Row: { } row })
        {
            Enemies.AddTroop(message, row, troop.Heroes.Select(hero => hero.SoldierCount), number, map!.IsEngaged(troop));
            message.AddInts(0, 0);      // it drops nothing, and costs no stamina
        }
        player.Send(message);
    }

    // ---- troops come and go ----

    /// <summary>Opens the map for a player whose troops are on it.</summary>
    public abstract void LeadBack(Player player);

    /// <summary>Who fights somewhere and asks for another battle may have lost sight of theirs: whichever they ask for, they come back to it.</summary>
    public static bool LeadsBack(Player player, BattleMap? map)
    {
        if (map is null)
            return false;
        player.Tip("{你的队伍正在另一处战场}");
        map.LeadBack(player);
        return true;
    }

    /// <summary>The tip for a player who can't bring these troops onto the map, or onto one that is still to be made.</summary>
    public static string? WhyNotBring(Player player, List<int> numbers, BattleMap? map = null) =>
        player.BattleMap is { } other && other != map ? "{你的队伍正在另一处战场}"
        : numbers.Count == 0 || numbers.Distinct().Count() < numbers.Count ? "{请选择出战的队伍}"
        : numbers.Select(number => player.WhyNotChange(number) is null ? Marches.WhyNotLeave(player, number) : "{队伍不在城内无法出战}")
            .FirstOrDefault(reason => reason is not null);

    /// <summary>A player's troop is out of the city from now on. Telling those who watch is the map's part.</summary>
    protected BattleTroop Add(BattleTroop troop)
    {
        troops.Add(troop);
        troop.Reckon(Game);
        if (troop.Player is { } player)
        {
            player.BattleMap = this;
            Game.Troops.SendState(player, troop.Key.TroopNum);
        }
        return troop;
    }

    /// <summary>A player's troop is back in the city at once. With the last one the player is free for another map.</summary>
    protected void Remove(BattleTroop troop)
    {
        Disengage(troop);
        troops.Remove(troop);
        SendRemoval(troop);
        if (troop.Player is not { } player)
            return;
        if (!Players.Contains(player))
            player.BattleMap = null;
        Game.Troops.SendState(player, troop.Key.TroopNum);
        Game.Losses.Settle(player);
    }

    /// <summary>The player leaves with all troops. A fight that is being shown counts: leaving spares nobody.</summary>
    public virtual void Withdraw(Player player)
    {
        Unwatch(player);
        while (meetings.Find(meeting => meeting.Shown is not null && meeting.Involves(player)) is { } meeting)
            Conclude(meeting, meeting.Shown!);
        troops.FindAll(troop => troop.Player == player).ForEach(Remove);
    }

    /// <summary>Heroes of these troops have got new soldiers.</summary>
    public void Refilled(Player player, IEnumerable<int> numbers)
    {
        foreach (var troop in numbers.Distinct().Select(player.InBattle).OfType<BattleTroop>())
            SendSoldiers(troop);
    }
}
