/*
 * Moves a player's troops across the field. A troop is out while player.Outings has an Outing for
 * it, whose state, way, start and speed give its place and its end at a given time. Orders are
 * checked, get a way from Field and go through SetOut, as does every way home. Settle later takes
 * the ends that are due, and Arrive hands the troop to Attacks or ResourcePoints, leaves it
 * standing, or takes it off the list and unloads it. Changes use the time at which the step
 * happened, messages the present time.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Marches Marches => The<Marches>(); }

/// <summary>Troops on the field: orders, ways, arrivals, and what they bring to the gate.</summary>
public sealed class Marches(Game game) : Feature(game)
{
    /// <summary>What a figure does with the rest of its way when the march ends.</summary>
    enum Closing { Stop, Finish }

    /// <summary>Of goods that came while the lord was away only the report tells.</summary>
    static readonly TimeSpan StillNews = TimeSpan.FromSeconds(5);

    public override void Register(Requests on)
    {
        on.On("CSLogic_RequestTroopsMove", (player, request) => Order(player, request.GetInt(), request.GetCell()));
        on.On("CSLogic_RequestTroopStayThere", (player, request) => Stay(player, request.GetInt()));
        // Going home is an ordinary order with the city as its target, so a fighting or fleeing
        // troop is refused here too.
        on.On("CSLogic_RequestTroopMoveBack", (player, request) => Order(player, request.GetInt(), Field.Home));
    }

    /// <summary>Each step begins when the one before it ended, so a lord who was away finds what they would have watched.</summary>
    public override void Settle(Player player)
    {
        var now = Game.Clock.Now;
        foreach (var outing in player.Outings.Where(outing => outing.Since > now))      // the machine's clock was set back
            outing.Since = now;
        // The earliest end is looked for anew each time, because a step can create another that is
        // due: gathering done at 10:00 may bring a troop home at 10:04, before another's end at
        // 10:05. Each branch has to move End on or make it null, or the loop would take the same
        // outing again.
        while (player.Outings.Where(outing => outing.End <= now).MinBy(outing => outing.End) is { End: { } end } next)
        {
            // A standing troop has no end, so what reaches the last branch has gathered its share.
            if (next.IsOnItsWay)
                Arrive(player, next, end);
            else if (next.Attack is not null)
                Game.Attacks.GoOn(player, next, end);
            else
                SendHome(player, next, end);
        }
    }

    // ---- orders ----

    public void Order(Player player, int troop, Vector2Int target)
    {
        if (IsNoTroop(player, troop))
            return;
        var now = Game.Clock.Now;
        var outing = player.OutingOf(troop);
        var from = outing?.CellAt(now) ?? Field.Home;
        var item = Field.Layout.GetItemsByAround(target);
        // An empty rebel point is a place like any other.
        var enemy = player.EnemyAt(target) is { } found && (found.IsHere || !found.Roams) ? found : null;
        // Without an enemy, the order is idle if the troop isn't marching and is already inside
        // the target's item; a troop in the city counts as being at Home. With one, it is idle if
        // the troop's attack already names that enemy's cell.
        if (enemy is null ? outing?.IsOnItsWay != true && item?.IsInIt(from) == true : outing?.Attack?.Cell == enemy.Cell)
            return;     // it is there, or at it already
        if (Refuses(player, WhyNot(player, troop, item, enemy)))
            return;
        // A troop already at the enemy's front gets a way of one cell, which means no march. An
        // empty way means that none was found.
        var way = enemy?.Front == from ? [from] : Field.WayTo(from, enemy?.Front ?? target);
        if (Refuses(player, way.Count == 0 ? "{没有通往那里的路}" : null) || enemy is not null && !Game.Attacks.MayMarch(player, troop, enemy))
            return;

        // LeaveCity is called only here, after all checks, so a refused order leaves no outing
        // behind.
        if (way.Count > 1)
            SetOut(player, outing ?? LeaveCity(player, troop), way, now, attack: enemy is null ? null : new() { Cell = enemy.Cell });
        else
            Stay(player, troop);
        // Stay clears the attack of a marching troop, so the new one is set after it and begins
        // without a march.
        if (way.Count == 1 && enemy is not null && outing is not null)
        {
            outing.Attack = new() { Cell = enemy.Cell };
            Game.Attacks.Begin(player, outing, now);
        }
    }

    static bool IsNoTroop(Player player, int troop) => Refuses(player, troop < 1 || troop > player.TroopCount ? WhyNotLeave(player, troop) : null);

    /// <summary>
    /// The order of the cases matters. A null state is a troop in the city; if it may leave, it
    /// falls through to the checks of the target. A troop that is out needs soldiers only to
    /// attack, so one without any can still be ordered home.
    /// </summary>
    string? WhyNot(Player player, int troop, FieldBuildItem? target, Enemy? enemy) => player.OutingOf(troop)?.State switch
    {
        null when WhyNotLeave(player, troop) is { } reason => reason,
        TroopState.Fighting => "{队伍正在交战}",
        TroopState.Fleeing => "{队伍正在败退回城}",
        _ when enemy is not null => WhyNotLeave(player, troop) ?? Game.Attacks.WhyNot(player, troop, enemy),
        _ => target is SourceFieldBuildItem point ? Game.ResourcePoints.WhyNotGather(player, troop, point) : null,
    };

    /// <summary>
    /// Only the soldiers of the hero in position 1 count, not those of the others.
    /// </summary>
    public static string? WhyNotLeave(Player player, int troop) =>
        troop < 1 || troop > player.TroopCount || player.MasterOf(troop) is not { } master ? "{没有统帅}"
        : player.InBattle(troop) is not null ? "{你的队伍正在另一处战场}"
        : master.SoldierCount < 1 ? "{统帅士兵数不足}" : null;

    /// <summary>
    /// The way is still empty, and Target would throw on it, so SetOut must follow at once.
    /// </summary>
    static Outing LeaveCity(Player player, int troop)
    {
        var outing = new Outing { Troop = troop };
        player.Outings.Add(outing);
        return outing;
    }

    /// <summary>On the nearest cell under the open sky: a way may begin and end inside walls.</summary>
    void Stay(Player player, int troop)
    {
        // Only a marching troop can be stopped; a fleeing one runs on.
        if (IsNoTroop(player, troop) || player.OutingOf(troop) is not { State: TroopState.Marching } outing)
            return;
        // If the nearest cell is inside a building, the troop takes the cell before it, say 3
        // instead of 4, or cell 1 if it has only just left cell 0.
        var step = outing.StepAt(Game.Clock.Now);
        if (Field.Layout.IsInFieldBuild(outing.Way[step]))
            step += step == 0 ? 1 : -1;
        (outing.State, outing.Way, outing.Attack) = (TroopState.Standing, [outing.Way[step]], null);
        SendEnd(player, troop, Closing.Stop);
    }

    // ---- on the way ----

    public void SendHome(Player player, Outing outing, DateTime time, int state = TroopState.Marching)
    {
        // A troop is never lost, not even where a later layout has walled it in.
        SetOut(player, outing, Field.WayTo(outing.CellAt(time), Field.Home) is [_, ..] way ? way : [Field.Home], time, state);
    }

    void SetOut(Player player, Outing outing, List<Vector2Int> way, DateTime time, int state = TroopState.Marching, Attack? attack = null)
    {
        // Both calls need the outing as it was: the goods are counted from the old state, start
        // and speed, and the speed below is in units of the map, no longer in goods.
        ResourcePoints.Leave(player, outing, time);
        Attacks.LeaveQueue(player, outing);
        outing.Attack = attack;
        (outing.State, outing.Way, outing.Since, outing.Speed) = (state, way, time, Game.Troops.SpeedOf(player, outing.Troop));
        if (ResourcePoints.At(outing.Target) is not null)
            Game.Tasks.Did(player, "setout");
        Game.Troops.SendState(player, outing.Troop);

        var message = player.Message("SCLogic_TroopsCreateMove");
        message.AddInt(outing.Troop);
        // The march may have begun in the past while Settle catches up, so the figure is placed
        // where it is now, not where it set out.
        message.AddPoint(outing.PlaceAt(Game.Clock.Now));
        AddEnds(message, outing);
        message.AddLong(SecondsOut(outing));
        message.AddFloat((float)outing.Speed);
        AddWay(message, outing);
        player.SendToField(message);
    }

    void Arrive(Player player, Outing outing, DateTime time)
    {
        (outing.State, outing.Way) = (TroopState.Standing, [outing.Target]);
        if (outing.Attack is not null)
        {
            Game.Attacks.Begin(player, outing, time);
            return;
        }
        // The outing leaves the list before SendEnd, so that the state sent is that of a troop at
        // home. The object itself is still needed for its goods.
        if (outing.Target == Field.Home)
            player.Outings.Remove(outing);
        else if (ResourcePoints.At(outing.Target) is { } point)
            Game.ResourcePoints.Begin(player, outing, point, time);
        SendEnd(player, outing.Troop, Closing.Finish);
        if (outing.Target == Field.Home && outing.Goods.Count > 0)
            Unload(player, outing, time);
    }

    void Unload(Player player, Outing outing, DateTime time)
    {
        Game.Treasury.Gain(player, Cost.Of(outing.Goods));
        Troops.SendGoods(player, outing.Troop);
        Reports.Add(player, new Harvest
        {
            Kind = Harvest.Gathered, At = time, Heroes = [.. player.HeroesOf(outing.Troop).Select(hero => hero.HeroNum)], Goods = outing.Goods,
        });
        Game.Tasks.Did(player, "gather");
        Game.Tasks.Did(player, "haul", outing.Goods.Sum(goods => goods.PropCount));
        // A troop that came in 3 seconds ago gets the tip; one that came in an hour ago, found on
        // catching up, doesn't.
        if (Game.Clock.Now - time < StillNews)
            player.Tip("{队伍带着采集的资源回城了}");
    }

    // ---- messages ----

    /// <summary>Gives a troop that doesn't march another state. A figure that is late hurries to its place.</summary>
    public void Halt(Player player, Outing outing, int state)
    {
        // Way, start and attack stay as they are; the caller must have set those that End needs
        // for the new state.
        outing.State = state;
        SendEnd(player, outing.Troop, Closing.Finish);
    }

    /// <summary>The state goes first, and also to a client that shows the city.</summary>
    void SendEnd(Player player, int troop, Closing closing)
    {
        Game.Troops.SendState(player, troop);
        var message = player.Message("SCLogic_CloseMove");
        message.AddInts(troop, Troops.StateOf(player, troop));
        message.AddPoint(Game.Troops.PlaceOf(player, troop));
        message.AddInt((int)closing);
        player.SendToField(message);
    }

    public void SendAll(Player player)
    {
        // Troops that stand, gather or fight aren't in this list.
        var marching = player.Outings.FindAll(outing => outing.IsOnItsWay);
        var message = player.Message("SCLogic_MoveTroopsInfoBack");
        message.AddList(marching, outing =>
        {
            message.AddInt(outing.Troop);
            AddEnds(message, outing);
            // Here the speed comes before the seconds, in SCLogic_TroopsCreateMove after them, so
            // the two can't share one writer.
            message.AddFloat((float)outing.Speed);
            message.AddLong(SecondsOut(outing));
            AddWay(message, outing);
        });
        player.Send(message);
    }

    long SecondsOut(Outing outing) => (long)(Game.Clock.Now - outing.Since).TotalSeconds;

    static void AddEnds(ProtocolBytes message, Outing outing)
    {
        message.AddPoint(MapGrid.CentreOf(outing.Way[0]));
        message.AddPoint(MapGrid.CentreOf(outing.Target));
    }

    static void AddWay(ProtocolBytes message, Outing outing) =>
        ArmyMoveBaseWayInfo.WriteWay(message, MapGrid.GetMoveWays(outing.Way.ConvertAll(cell => new WayCell(cell, outing.Target))));
}
