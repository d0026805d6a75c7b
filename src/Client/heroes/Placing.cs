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

    public static void ArmInArena(int id, int kind) => InTurn(() => GameMgr.Ask("CSLogic_ConfigSoldier_JJC", id, kind));

    /// <summary>The arena shows the army score, which no server need tell by itself.</summary>
    public static void EndInArena() => InTurn(() =>
    {
        GameMgr.Ask("CSLogic_JJCConfigEnd");
        JJCPanel.instance?.GetOwnInfo();
    });

    public static void TakeOut(int id) => InTurn(() =>
    {
        if (Function.Instance.GetHero(id) is { TroopsNum: not 0 })      // else he was carried out twice
            GameMgr.Ask("CSLogic_TroopsRemoveHero", id);
    });

    /// <summary>Also for what must know first where everybody stands.</summary>
    public static void InTurn(Action order) => NetMgr.srvConn.msgDist.InTurn(order);

    static void Ask(List<Hero> heroes, int id, int troop, int place, string where = "")
    {
        if (heroes.Find(hero => hero.HeroId == id) is not { } hero)
            return;
        var there = heroes.Find(other => other.TroopsNum == troop && other.FightPOSNum == place);
        (string order, int[] numbers) = (hero.TroopsNum, there) switch
        {
            (0, null) => ("CSLogic_TroopsAddHero", (int[])[id, troop, place]),
            (0, _) => ("CSLogic_ReplaceHero", [there.HeroId, id]),
            (_, null) => ("CSLogic_HeroChangePos", [id, place, troop]),
            (_, _) => ("CSLogic_HeroExchangePOS", [id, there.HeroId]),
        };
        GameMgr.Ask(order + where, numbers);
    }
}
