using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public int TroopCount { get; set; }
}

/// <summary>Troops: who marches in them at which place, and with how many soldiers. The city hall opens them one by one.</summary>
public sealed class Troops(Game game) : Feature(game)
{
    const int InCity = 1, Places = 3, Refused = -1;

    public override void Register(Requests on)
    {
        on.On("CSLogic_TroopsAddHero", Join);
        on.On("CSLogic_TroopsRemoveHero", Leave);
        on.On("CSLogic_ReplaceHero", Replace);
        on.On("CSLogic_HeroChangePos", Move);
        on.On("CSLogic_HeroExchangePOS", Exchange);
        on.On("CSLogic_HeroAddSoldier", Conscript);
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
    static bool IsFree(Player player, int troop, int place) =>
        troop >= 1 && troop <= player.TroopCount && place is >= 1 and <= Places && !player.Heroes.Exists(hero => hero.TroopsNum == troop && hero.FightPOSNum == place);

    void Join(Player player, ProtocolBytes request)
    {
        var (id, troop, place) = (request.GetInt(), request.GetInt(), request.GetInt());
        if (Find(player, id) is not { TroopsNum: 0 } hero || !IsFree(player, troop, place))
        {
            player.Send("SCLogic_TroopsAddHeroBack", Refused, id, troop, place);
            return;
        }
        (hero.TroopsNum, hero.FightPOSNum) = (troop, place);
        Heroes.SendState(player, hero);
        player.Send("SCLogic_TroopsAddHeroBack", 0, id, troop, place);
    }

    void Leave(Player player, ProtocolBytes request)
    {
        if (Find(player, request.GetInt()) is not { TroopsNum: > 0 } hero)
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
        (hero.TroopsNum, hero.FightPOSNum, hero.SoldierCount) = (0, 0, 0);
    }

    void Replace(Player player, ProtocolBytes request)
    {
        if (Find(player, request.GetInt()) is not { TroopsNum: > 0 } old || Find(player, request.GetInt()) is not { TroopsNum: 0 } hero)
            return;
        (hero.TroopsNum, hero.FightPOSNum) = (old.TroopsNum, old.FightPOSNum);
        Dismiss(player, old);
        Heroes.SendState(player, old, hero);
        player.Send("SCLogic_ReplaceHeroBack", old.HeroId, hero.HeroId);
    }

    static void Move(Player player, ProtocolBytes request)
    {
        var (hero, place) = (Find(player, request.GetInt()), request.GetInt());
        if (hero == null || !IsFree(player, hero.TroopsNum, place))
            return;
        hero.FightPOSNum = place;
        Heroes.SendState(player, hero);
        player.Send("SCLogic_HeroChangePosBack", hero.HeroId, place, hero.TroopsNum);
    }

    static void Exchange(Player player, ProtocolBytes request)
    {
        if (Find(player, request.GetInt()) is not { TroopsNum: > 0 } one || Find(player, request.GetInt()) is not { TroopsNum: > 0 } other)
            return;
        (one.TroopsNum, one.FightPOSNum, other.TroopsNum, other.FightPOSNum) = (other.TroopsNum, other.FightPOSNum, one.TroopsNum, one.FightPOSNum);
        Heroes.SendState(player, one, other);
        player.Send("SCLogic_HeroExchangePOSBack");
    }

    // ---- soldiers ----

    void Conscript(Player player, ProtocolBytes request)
    {
        var led = new List<Hero>();
        for (var left = request.GetCount(16); left > 0; left--)
        {
            var (hero, type, level, count) = (Find(player, request.GetInt()), request.GetInt(), request.GetInt(), request.GetInt());
            if (hero is { TroopsNum: > 0 } && Conscript(player, hero, type, level, count))
                led.Add(hero);
        }
        if (led.Count == 0)
        {
            player.Send("SCLogic_HeroAddSoldierBack", Refused);
            return;
        }
        Heroes.SendState(player, [.. led]);
        player.Send("SCLogic_HeroAddSoldierBack", [led.Count, .. led.Select(hero => hero.HeroId)]);
    }

    /// <summary>Another kind of soldiers takes the place of those that the hero has led.</summary>
    bool Conscript(Player player, Hero hero, int type, int level, int count)
    {
        var same = (hero.SoldierT, hero.SoldierLv) == (type, level);
        var room = Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv) - (same ? hero.SoldierCount : 0);
        if (count < 1 || count > room || Army.Count(player, type, level, SoldierState.Ready) < count)
            return false;
        if (!same && hero.SoldierCount > 0)
            Game.Army.Add(player, hero.SoldierT, hero.SoldierLv, SoldierState.Ready, hero.SoldierCount);
        Game.Army.Take(player, type, level, SoldierState.Ready, count);
        (hero.SoldierT, hero.SoldierLv, hero.SoldierCount) = (type, level, (same ? hero.SoldierCount : 0) + count);
        return true;
    }
}
