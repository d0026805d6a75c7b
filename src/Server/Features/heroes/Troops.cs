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

    /// <summary>Tells the player the reason, if there is one.</summary>
    static bool Refuses(Player player, string? reason)
    {
        if (reason is not null)
            player.Tip(reason);
        return reason is not null;
    }

    static string? WhyNotFree(Hero? hero) => hero switch
    {
        null => "{没有这名英雄}",
        { TroopsNum: not 0 } => "{该英雄已在编队中}",
        { IsStudy: not 0 } => "{英雄正处于学习状态中}",
        _ when Growth.IsSpecial(hero.HeroNum) => "{特殊卡牌无法上阵}",
        _ => null,
    };

    static string? WhyNotPlaced(Hero? hero) => hero is null ? "{没有这名英雄}" : hero.TroopsNum == 0 ? "{该英雄不在编队中}" : null;

    static string? WhyNotThere(Player player, int troop, int place)
    {
        if (troop < 1 || troop > player.TroopCount || place is < 1 or > Places)
            return "{该位置尚未开放}";
        return player.Heroes.Exists(hero => hero.TroopsNum == troop && hero.FightPOSNum == place) ? "{该位置已有英雄}" : null;
    }

    /// <summary>Three cards of one hero would pass for each of his fetters.</summary>
    static string? WhyNotWith(Player player, Hero hero, int troop, Hero? leaving = null) =>
        hero.TroopsNum != troop && player.Heroes.Exists(other => other != leaving && other.TroopsNum == troop && other.HeroNum == hero.HeroNum)
            ? "{同一部队不能有相同的英雄}" : null;

    void Join(Player player, ProtocolBytes request)
    {
        var (id, troop, place) = (request.GetInt(), request.GetInt(), request.GetInt());
        var hero = Find(player, id)!;
        if (Refuses(player, WhyNotFree(hero) ?? WhyNotThere(player, troop, place) ?? WhyNotWith(player, hero, troop)))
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
        if (Refuses(player, WhyNotPlaced(hero)))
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
        if (Refuses(player, WhyNotPlaced(old) ?? WhyNotFree(hero) ?? WhyNotWith(player, hero, old.TroopsNum, leaving: old)))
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
        if (Refuses(player, WhyNotPlaced(hero) ?? WhyNotThere(player, troop, place) ?? WhyNotWith(player, hero, troop)))
            return;
        (hero.TroopsNum, hero.FightPOSNum) = (troop, place);
        Heroes.SendState(player, hero);
        player.Send("SCLogic_HeroChangePosBack", hero.HeroId, place, troop);
    }

    static void Exchange(Player player, ProtocolBytes request)
    {
        var (one, other) = (Find(player, request.GetInt())!, Find(player, request.GetInt())!);
        var reason = WhyNotPlaced(one) ?? WhyNotPlaced(other)
            ?? WhyNotWith(player, one, other.TroopsNum, leaving: other) ?? WhyNotWith(player, other, one.TroopsNum, leaving: one);
        if (Refuses(player, reason))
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
