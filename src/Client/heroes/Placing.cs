namespace Marrowgate.Client;

/// <summary>
/// Puts heroes into places of troops. What a drop asks for depends on who stands there, and a slow line shows that late: so it waits until the
/// one before it has been answered.
/// </summary>
static class Placing
{
    const string InArena = "_JJC";

    public static void Put(int id, int troop, int place) => InTurn(() => Ask(Player.Instance.HeroList, id, troop, place));

    /// <summary>The same among the heroes' stand-ins there.</summary>
    public static void PutInArena(List<Hero> heroes, int id, int troop, int place) => InTurn(() => Ask(heroes, id, troop, place, InArena));

    public static void EndInArena() => InTurn(() =>
    {
        GameMgr.Ask("CSLogic_JJCConfigEnd");
        return null;
    });

    public static void TakeOut(int id) => InTurn(() =>
    {
        if (Function.Instance.GetHero(id) is not { TroopsNum: not 0 })
            return null;        // carried out twice
        GameMgr.Ask("CSLogic_TroopsRemoveHero", id);
        return "SCLogic_TroopsRemoveHeroBack";
    });

    static void InTurn(Func<string?> order) => NetMgr.srvConn.msgDist.InTurn(order);

    static string? Ask(List<Hero> heroes, int id, int troop, int place, string where = "")
    {
        if (heroes.Find(hero => hero.HeroId == id) is not { } hero)
            return null;
        var there = heroes.Find(other => other.TroopsNum == troop && other.FightPOSNum == place);
        (string order, string reply, int[] numbers) = (hero.TroopsNum, there) switch
        {
            (0, null) => ("CSLogic_TroopsAddHero", "SCLogic_TroopsAddHeroBack", (int[])[id, troop, place]),
            (0, _) => ("CSLogic_ReplaceHero", "SCLogic_ReplaceHeroBack", [there.HeroId, id]),
            (_, null) => ("CSLogic_HeroChangePos", "SCLogic_HeroChangePosBack", [id, place, troop]),
            (_, _) => ("CSLogic_HeroExchangePOS", "SCLogic_HeroExchangePOSBack", [id, there.HeroId]),
        };
        GameMgr.Ask(order + where, numbers);
        return where == InArena ? "SCLogic_TroopsConfigBack" : reply;
    }
}
