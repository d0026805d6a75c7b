/*
 * Sends the player's orders to the server as requests and binds the server's messages about troops
 * and fights to their handlers. The orders themselves move nothing here; a march is drawn when its
 * news arrives. OnShowing calls both Listen methods before it asks for the whole map, so that no
 * answer finds its handler missing.
 */
namespace Marrowgate.Client;

// The troops of the small map: the player's orders, and the server's news of marches and fights.
public sealed partial class PFightPanel
{
    // ---- orders ----

    public override bool CanRecall => false;
    protected override int SmoothScale => 3;

    protected override List<IFiledItem> WayBetween(Vector2Int start, Vector2Int end) => WaySearch.FindWayA(start, end, []);

    public override void RequestMoveTo(int troopNum, Vector2Int cell)
    {
        // An order for a troop that MyTroop doesn't find is dropped without a message.
        if (MyTroop(troopNum) is not null)
            GameMgr.Ask("CSLogic_PFMoveTo", PMapNum, troopNum, cell.X, cell.Y);
    }

    public override void RequestTrack(int troopNum, TroopsMoveKey target)
    {
        // Both the tracking troop and its target must be found on this map, or nothing is sent.
        if (MyTroop(troopNum) is not null && TroopOf(target) is not null)
            AskToTrack("CSLogic_PFTrackOther", PMapNum, troopNum, target);
    }

    // ---- marches ----

    void ListenToTroops()
    {
        ListenToTroop("SCLogic_PFTroopMoveInfo", OnReciveTroopMoveInfo);
        // The point is read before the number because arguments are evaluated from left to right;
        // the message must hold them in that order.
        ListenToTroop("SCLogic_PFTroopStatePosInfo", (troop, proto) => PlaceTroop(troop, proto.GetPoint(), proto.GetInt()));
        ListenToTroop("SCLogic_PFTroopStopMove", OnReciveTroopsStopMove);
        ListenToTroop("SCLogic_PFFightSmooth", OnReciveFightSmooth);
        ListenToTroop("SCLoguc_AllSoilderInfo", OnReciveTroopsSoilderInfo);
        ListenToTroop("SCLogic_PFTrackStart", OnReciveStartTrack);
        ListenToTroop("SCLogic_PFTrackOver", OnReciveOverTrack);
        ListenToTroop("SCLogic_PFRemoveTroops", OnReciveRemoveTroops);
    }

    void OnReciveTroopMoveInfo(CityFightTroops troop, ProtocolBytes proto)
    {
        // The news is read in full first, then side, state and speed are set, so UpdateMove
        // already finds the new values on the troop.
        var news = SmallMapMarch.Read(proto);
        (troop.Ascription, troop.TroopState, troop.moveSpeed) = (news.Side, news.State, news.Speed);
        UpdateMove(troop, news.March, news.HasFlag);
    }

    // ---- fights ----

    void ListenToFights()
    {
        Listen("SCLogic_PFFightInfoBack", OnReciveFightActionInfo);
        Listen("SCLogic_PFFightBattleInfo", OnReciveFightBattle);
        Listen("SCLogic_PFAllBattleInfos", OnReciveAllFightBattles);
        Listen("SCLogic_FightBattleClose", OnReciveFightBattleOver);
        Listen("SCLogic_FightExpeditionRoundDate", _ => { });       // nothing in it is shown
    }

    /// <summary>
    /// Here the fight's number goes before the map's, while the orders above begin with the map.
    /// </summary>
    protected override void SendFightId(int fightId) => GameMgr.Ask("CSLogic_PFFightActionOver", fightId, PMapNum);
}
