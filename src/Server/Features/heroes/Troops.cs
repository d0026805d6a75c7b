/*
 * Keeps which hero stands at which place of which troop, and tells the client where each troop is
 * and what it carries. A hero's own TroopsNum and FightPOSNum hold his place, and 0 in both means
 * that he marches nowhere. The handlers that change places read their numbers in the order of the
 * message, ask the Lineup rules and then WhyNotChange, and write only after both, so a refusal
 * leaves the places as they were. The heroes' new state goes out before the reply. State, place
 * and load aren't stored here but worked out from outing, battle and heroes at each call.
 */
using System.Numerics;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>
    /// Troops are numbered from 1 up to this count. Create sets it from the hall level, and Settle
    /// only ever raises it.
    /// </summary>
    public int TroopCount { get; set; }
}

public sealed partial class Game { public Troops Troops => The<Troops>(); }

/// <summary>Troops: who marches in them at which place. The city hall opens them one by one.</summary>
public sealed class Troops(Game game) : Feature(game)
{
    /// <summary>
    /// Stands first in the reply to a refused join, where a successful one has 0.
    /// </summary>
    const int Refused = -1;
    /// <summary>What an update of a troop tells.</summary>
    const int Whereabouts = 1, Goods = 2;
    /// <summary>The speed of heroes without soldiers.</summary>
    const int OnFoot = 80;

    public override void Register(Requests on)
    {
        on.On("CSLogic_TroopsAddHero", Join);
        on.On("CSLogic_TroopsRemoveHero", Leave);
        on.On("CSLogic_ReplaceHero", Replace);
        on.On("CSLogic_HeroChangePos", Move);
        on.On("CSLogic_HeroExchangePOS", Exchange);
        on.On("CSLogic_SetWallHero", (player, _) => player.Tip("{城墙无需英雄驻守}"));       // here heroes stand in troops alone
    }

    public override void Create(Player player) => player.TroopCount = Limits.Troops(player.HallLevel);

    /// <summary>
    /// Catches up with a hall that has grown: with a count of 2 and a limit of 4 it announces
    /// troops 3 and 4, each at home. The count rises before it is sent, so the number is that of
    /// the new troop, and a second call finds nothing to do.
    /// </summary>
    public override void Settle(Player player)
    {
        while (player.TroopCount < Limits.Troops(player.HallLevel))
            player.Send("SCLogic_GetNewTroops", ++player.TroopCount, TroopState.Home);
    }

    public override void Enter(Player player)
    {
        var list = player.Message("SCLogic_TroopsDateBack");
        list.AddList([.. Enumerable.Range(1, player.TroopCount)], number =>
        {
            list.AddInt(number);
            list.AddPoint(PlaceOf(player, number));
            list.AddInts(StateOf(player, number), Carried(player, number), LoadOf(player, number));
            list.AddProps(player.OutingOf(number)?.Goods ?? []);
        });
        player.Send(list);
    }

    // ---- where a troop is, how fast it goes, what it carries ----

    public static int StateOf(Player player, int troop) =>
        player.OutingOf(troop)?.State ?? (player.InBattle(troop) is null ? TroopState.Home : TroopState.InBattle);
    /// <summary>
    /// A troop without an outing counts as standing at the centre of the home field, also while
    /// StateOf reports it in battle.
    /// </summary>
    public Vector2 PlaceOf(Player player, int troop) => player.OutingOf(troop)?.PlaceAt(Game.Clock.Now) ?? MapGrid.CentreOf(Field.Home);

    /// <summary>Units of the map in a second. The slowest soldiers set the pace.</summary>
    public double SpeedOf(Player player, int troop) => SpeedOf(player.HeroesOf(troop)) * Game.Bonuses.Factor(player, BuildingEffect.MarchSpeed);

    public double SpeedOf(IEnumerable<Hero> heroes)
    {
        var speeds = heroes.Where(hero => hero.SoldierCount > 0).Select(hero => Game.Army.InfoOf(hero.SoldierT, hero.SoldierLv)?.movement_speed);
        // Missing and zero speeds drop out first. Min over no nullable values gives null instead
        // of throwing, and then OnFoot steps in. Half the result is the speed: 120 and 90 give 45,
        // no soldiers at all give 40.
        return (speeds.Where(speed => speed > 0).Min() ?? OnFoot) / 2.0;
    }

    public int LoadOf(Player player, int troop) => Limits.Load(player.HeroesOf(troop), Game.Army.InfoOf, (float)Game.Bonuses.Factor(player, BuildingEffect.Load));

    /// <summary>With what it has gathered where it is.</summary>
    public int Carried(Player player, int troop) => player.OutingOf(troop) is { } outing ? outing.Carried + (int)outing.GatheredAt(Game.Clock.Now) : 0;

    public void SendState(Player player, int troop)
    {
        // SendGoods uses the same message name; the second number tells the two apart, so it must
        // match the fields that follow it.
        var message = player.Message("SCLogic_UpdateTroops");
        message.AddInts(troop, Whereabouts);
        message.AddPoint(PlaceOf(player, troop));
        message.AddInt(StateOf(player, troop));
        player.Send(message);
    }

    public static void SendGoods(Player player, int troop)
    {
        var message = player.Message("SCLogic_UpdateTroops");
        message.AddInts(troop, Goods);
        message.AddProps(player.OutingOf(troop)?.Goods ?? []);
        player.Send(message);
    }

    // ---- places ----

    static Lineup LineupOf(Player player) => new(player.Heroes, player.TroopCount);

    void Join(Player player, ProtocolBytes request)
    {
        var (id, troop, place) = (request.GetInt(), request.GetInt(), request.GetInt());
        var hero = player.HeroOf(id)!;
        // An unknown id arrives here as null, so the Lineup rule has to be asked first: the lines
        // after it use the hero unchecked.
        if (Refuses(player, LineupOf(player).WhyNotJoin(hero, troop, place) ?? player.WhyNotChange(troop)))
        {
            // Echoes the request, so that the client can tell which join failed. The other
            // handlers here send no reply of their own on a refusal.
            player.Send("SCLogic_TroopsAddHeroBack", Refused, id, troop, place);
            return;
        }
        (hero.TroopsNum, hero.FightPOSNum) = (troop, place);
        Heroes.SendState(player, hero);
        Game.Tasks.Did(player, "formation");
        player.Send("SCLogic_TroopsAddHeroBack", 0, id, troop, place);
    }

    void Leave(Player player, ProtocolBytes request)
    {
        var hero = player.HeroOf(request.GetInt())!;
        // The right side of ?? runs only when WhyNotPlaced has no objection, so the hero's troop
        // is read after that check.
        if (Refuses(player, Lineup.WhyNotPlaced(hero) ?? player.WhyNotChange(hero.TroopsNum)))
            return;
        Dismiss(player, hero);
        Heroes.SendState(player, hero);
        player.Send("SCLogic_TroopsRemoveHeroBack", hero.HeroId);
    }

    /// <summary>The soldiers go back into the barracks.</summary>
    void Dismiss(Player player, Hero hero)
    {
        // Must come before the fields are cleared, since the barracks need type, level and count.
        if (hero.SoldierCount > 0)
            Game.Army.Add(player, hero.SoldierT, hero.SoldierLv, SoldierState.Ready, hero.SoldierCount);
        (hero.TroopsNum, hero.FightPOSNum) = (0, 0);
        (hero.SoldierT, hero.SoldierLv, hero.SoldierCount) = (0, 0, 0);
    }

    void Replace(Player player, ProtocolBytes request)
    {
        // The first id is the hero who goes, the second the one who comes.
        var (old, hero) = (player.HeroOf(request.GetInt())!, player.HeroOf(request.GetInt())!);
        if (Refuses(player, LineupOf(player).WhyNotReplace(old, hero) ?? player.WhyNotChange(old.TroopsNum)))
            return;
        (hero.TroopsNum, hero.FightPOSNum) = (old.TroopsNum, old.FightPOSNum);
        // Only after the newcomer has taken over the place: Dismiss sets it to 0, and he would
        // inherit that. The old hero's soldiers go to the barracks, not to the newcomer.
        Dismiss(player, old);
        Heroes.SendState(player, old, hero);
        // Replacing counts for this task as joining does; leaving, moving and exchanging don't.
        Game.Tasks.Did(player, "formation");
        player.Send("SCLogic_ReplaceHeroBack", old.HeroId, hero.HeroId);
    }

    /// <summary>To an empty place of his own troop or of another, with his soldiers.</summary>
    static void Move(Player player, ProtocolBytes request)
    {
        // Here the place comes before the troop, the other way round than in Join, and the reply
        // keeps that order.
        var (hero, place, troop) = (player.HeroOf(request.GetInt())!, request.GetInt(), request.GetInt());
        // Both troops must be open to change, the one he leaves and the one he enters.
        if (Refuses(player, LineupOf(player).WhyNotMove(hero, troop, place) ?? player.WhyNotChange(hero.TroopsNum, troop)))
            return;
        (hero.TroopsNum, hero.FightPOSNum) = (troop, place);
        Heroes.SendState(player, hero);
        player.Send("SCLogic_HeroChangePosBack", hero.HeroId, place, troop);
    }

    /// <summary>
    /// Only the places are swapped, so each hero keeps his soldiers. The whole right side of the
    /// assignment is read before anything is written, which spares a temporary copy.
    /// </summary>
    static void Exchange(Player player, ProtocolBytes request)
    {
        var (one, other) = (player.HeroOf(request.GetInt())!, player.HeroOf(request.GetInt())!);
        if (Refuses(player, LineupOf(player).WhyNotExchange(one, other) ?? player.WhyNotChange(one.TroopsNum, other.TroopsNum)))
            return;
        (one.TroopsNum, one.FightPOSNum, other.TroopsNum, other.FightPOSNum) = (other.TroopsNum, other.FightPOSNum, one.TroopsNum, one.FightPOSNum);
        Heroes.SendState(player, one, other);
        player.Send("SCLogic_HeroExchangePOSBack");
    }
}
