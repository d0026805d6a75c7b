using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public int TroopCount { get; set; }
}

/// <summary>Troops: who marches in them at which place. The city hall opens them one by one.</summary>
public sealed class Troops(Game game) : Feature(game)
{
    const int InCity = 1, Refused = -1;

    public override void Register(Requests on)
    {
        on.On("CSLogic_TroopsAddHero", Join);
        on.On("CSLogic_TroopsRemoveHero", Leave);
        on.On("CSLogic_ReplaceHero", Replace);
        on.On("CSLogic_HeroChangePos", Move);
        on.On("CSLogic_HeroExchangePOS", Exchange);
    }

    public override void Create(Player player) => player.TroopCount = Limits.Troops(player.HallLevel);

    public override void Settle(Player player)
    {
        while (player.TroopCount < Limits.Troops(player.HallLevel))
            player.Send("SCLogic_GetNewTroops", ++player.TroopCount, InCity);
    }

    /// <summary>All are at home.</summary>
    public override void Enter(Player player)
    {
        var list = player.Message("SCLogic_TroopsDateBack");
        list.AddInt(player.TroopCount);
        for (var number = 1; number <= player.TroopCount; number++)
        {
            list.AddInt(number);
            list.AddFloat(0);
            list.AddFloat(0);
            list.AddInts(InCity, 0, 0, 0);
        }
        player.Send(list);
    }

    // ---- places ----

    static Hero? Find(Player player, int id) => player.Heroes.Find(hero => hero.HeroId == id);

    static Lineup LineupOf(Player player) => new(player.Heroes, player.TroopCount);

    void Join(Player player, ProtocolBytes request)
    {
        var (id, troop, place) = (request.GetInt(), request.GetInt(), request.GetInt());
        var hero = Find(player, id)!;
        if (Refuses(player, LineupOf(player).WhyNotJoin(hero, troop, place)))
        {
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
        var hero = Find(player, request.GetInt())!;
        if (Refuses(player, Lineup.WhyNotPlaced(hero)))
            return;
        Dismiss(player, hero);
        Heroes.SendState(player, hero);
        player.Send("SCLogic_TroopsRemoveHeroBack", hero.HeroId);
    }

    /// <summary>The soldiers go back into the barracks.</summary>
    void Dismiss(Player player, Hero hero)
    {
        if (hero.SoldierCount > 0)
            Game.Army.Add(player, hero.SoldierT, hero.SoldierLv, SoldierState.Ready, hero.SoldierCount);
        (hero.TroopsNum, hero.FightPOSNum) = (0, 0);
        (hero.SoldierT, hero.SoldierLv, hero.SoldierCount) = (0, 0, 0);
    }

    void Replace(Player player, ProtocolBytes request)
    {
        var (old, hero) = (Find(player, request.GetInt())!, Find(player, request.GetInt())!);
        if (Refuses(player, LineupOf(player).WhyNotReplace(old, hero)))
            return;
        (hero.TroopsNum, hero.FightPOSNum) = (old.TroopsNum, old.FightPOSNum);
        Dismiss(player, old);
        Heroes.SendState(player, old, hero);
        Game.Tasks.Did(player, "formation");
        player.Send("SCLogic_ReplaceHeroBack", old.HeroId, hero.HeroId);
    }

    /// <summary>To an empty place of his own troop or of another, with his soldiers.</summary>
    static void Move(Player player, ProtocolBytes request)
    {
        var (hero, place, troop) = (Find(player, request.GetInt())!, request.GetInt(), request.GetInt());
        if (Refuses(player, LineupOf(player).WhyNotMove(hero, troop, place)))
            return;
        (hero.TroopsNum, hero.FightPOSNum) = (troop, place);
        Heroes.SendState(player, hero);
        player.Send("SCLogic_HeroChangePosBack", hero.HeroId, place, troop);
    }

    static void Exchange(Player player, ProtocolBytes request)
    {
        var (one, other) = (Find(player, request.GetInt())!, Find(player, request.GetInt())!);
        if (Refuses(player, LineupOf(player).WhyNotExchange(one, other)))
            return;
        (one.TroopsNum, one.FightPOSNum, other.TroopsNum, other.FightPOSNum) = (other.TroopsNum, other.FightPOSNum, one.TroopsNum, one.FightPOSNum);
        Heroes.SendState(player, one, other);
        player.Send("SCLogic_HeroExchangePOSBack");
    }
}
