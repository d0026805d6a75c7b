using Marrowgate.Shared;

namespace Marrowgate.Server;

// Orders, ways and arrivals.
public abstract partial class BattleMap
{
    const string NoWay = "{没有通往那里的路}", Fights = "{队伍正在交战}";

    // ---- a player's orders; each that is refused gets a tip ----

    public void OrderMarch(Player player, int number, Vector2Int cell) => Order(player, number, troop =>
        WhyNotSetOut(troop) ?? (Send(troop, cell) ? null : NoWay));

    public void OrderChase(Player player, int number, TroopsMoveKey target) => Order(player, number, troop =>
        WhyNotSetOut(troop) ?? (Find(target) is not { } quarry || !CanBeAttacked(quarry, troop) ? "{无法攻击这支队伍}" : Chase(troop, quarry) ? null : NoWay));

    public void OrderStop(Player player, int number) => Order(player, number, troop =>
    {
        if (IsEngaged(troop))
            return Fights;
        Stop(troop);
        return null;
    });

    /// <summary>The one order that gets a troop out of a fight spot.</summary>
    public void OrderHome(Player player, int number) => Order(player, number, troop =>
    {
        if (IsInShownFight(troop))
            return Fights;
        if (!IsEngaged(troop))
            return Send(troop, troop.Home) ? null : NoWay;
        Retreat(troop);
        return null;
    });

    void Order(Player player, int number, Func<BattleTroop, string?> obey)
    {
        var refusal = Find(new(player.Id, number)) switch
        {
            null => "{这支队伍不在战场上}",
            { Retreats: true } => "{队伍正在撤回}",
            var troop => obey(troop),
        };
        if (refusal is not null)
            player.Tip(refusal);
    }

    string? WhyNotSetOut(BattleTroop troop) => IsEngaged(troop) ? Fights : troop.Soldiers == 0 ? "{统帅士兵数不足}" : null;

    // ---- what troops do, whoever leads them ----

    /// <summary>False when there is no way; the troop then goes on as before.</summary>
    protected bool Send(BattleTroop troop, Vector2Int cell)
    {
        if (!SetOut(troop, cell))
            return false;
        Follow(troop, null);
        return true;
    }

    protected bool Chase(BattleTroop troop, BattleTroop quarry)
    {
        if (!SetOut(troop, quarry.Cell))
            return false;
        Follow(troop, quarry);
        return true;
    }

    protected void Stop(BattleTroop troop)
    {
        if (!CanStandOn(troop.Cell) && Send(troop, troop.Way[NextStand(troop)]))
            return;
        Follow(troop, null);
        troop.Goal = null;
        Halt(troop);
    }

    /// <summary>Out of all its fights, and home unharmed.</summary>
    protected void Retreat(BattleTroop troop)
    {
        Disengage(troop);
        troop.Retreats = true;
        if (Send(troop, troop.Home))
            return;
        troop.StandOn(troop.Home);
        Arrive(troop);
    }

    void Follow(BattleTroop troop, BattleTroop? quarry)
    {
        if (troop.Quarry == quarry)
            return;
        if (troop.Quarry is { } former)
            SendChase(troop, former, begins: false);
        troop.Quarry = quarry;
        if (quarry is not null)
            SendChase(troop, quarry, begins: true);
    }

    /// <summary>The index of the first cell ahead at which its way can change.</summary>
    int NextStand(BattleTroop troop) => troop.Way.FindIndex((int)Math.Ceiling(troop.Done), CanStandOn);

    bool SetOut(BattleTroop troop, Vector2Int goal)
    {
        var at = NextStand(troop);
        var way = FindWay(troop.Way[at], goal, troop.Side).ConvertAll(step => step.AbsPos);
        if (way.Count == 0)
            return false;
        troop.Goal = goal;
        troop.Reckon(Game);
        troop.TurnInto(way, at);
        if (troop.IsMarching)
            SendMarch(troop);
        else
            Arrive(troop);
        return true;
    }

    void Halt(BattleTroop troop)
    {
        if (!troop.IsMarching)
            return;
        troop.StandOn(troop.Cell);
        SendStop(troop);
    }

    // ---- on the way ----

    void March(double seconds)
    {
        foreach (var troop in troops)
        {
            troop.Walk(seconds);
            if (troop.HasArrived)
                Arrive(troop);
            if (!IsEngaged(troop))
                KeepToOrder(troop);
        }
    }

    void Arrive(BattleTroop troop)
    {
        troop.StandOn(troop.Cell);
        (troop.Goal, troop.Retreats) = (null, false);
        SendStop(troop);
        if (!IsInCamp(troop) || troop.Player is not { } player)
            return;
        Game.Losses.Settle(player);
        SendSoldiers(troop);
    }

    /// <summary>A troop goes on after a fight, and turns when its quarry has got away from where it was heading.</summary>
    void KeepToOrder(BattleTroop troop)
    {
        const int Slack = 1;
        if (troop.Quarry is not { } quarry)
        {
            if (troop is { IsMarching: false, Goal: { } goal } && !SetOut(troop, goal))
                Stop(troop);
        }
        else if (!troops.Contains(quarry) || !CanBeAttacked(quarry, troop))
            Stop(troop);
        else if (!troop.IsMarching || MapGrid.Steps(troop.Goal!.Value, quarry.Cell) > Slack)
        {
            // A way may end at a gate, short of the quarry.
            if (!SetOut(troop, quarry.Cell) || !troop.IsMarching)
                Stop(troop);
        }
    }
}
