/*
 * Links the troops on the map with the server: the player's orders go out as requests that carry
 * TeamId, and the listeners bring in marches, fights and removals. OnShowing sets up both groups
 * of listeners before it asks for the snapshot, whose troops then each pass through AddTroop.
 * Later messages change or remove single troops in allTroops.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The troops of a team dungeon: who is seen, the player's orders, and the server's news of marches and fights.
public sealed partial class TeamFightPanel
{
    /// <summary>
    /// Runs for every troop of a snapshot, also for those already on the map, as OnReciveAllMapInfo
    /// removes only the ones that are missing from it.
    /// </summary>
    void AddTroop(DungeonTroop record)
    {
        var data = record.Data;
        // The system's side is tested first, so its troops are enemies whatever their user id.
        // Anybody else's are the player's own or a friend's: no player is an enemy here.
        data.relation = data.asc == (int)CityFightAscription.System ? CityFightTroopsBaseData.Enemy
            : data.userid == Player.Instance.UserId ? CityFightTroopsBaseData.Own : CityFightTroopsBaseData.Friend;
        AddTroop(data, record.HasFlag).unionName = LordView.Union(record.UnionName);
    }

    /// <summary>Troops in the camp are hidden, but for the one that the player has picked: it can be dragged out.</summary>
    protected override bool IsShown(CityFightTroops troop) => base.IsShown(troop)
        && (troop.IsEnemy || !IsAtHome(troop) || troop.ways.Count > 0 || IsPicked(troop));

    /// <summary>
    /// Depends on PlayerHomePos, which LoadMapData may change; that is why a snapshot loads the map
    /// before it adds troops.
    /// </summary>
    public override bool IsAtHome(CityFightTroops troop) => troop.StdAbsPos == PlayerHomePos;
    protected override Vector2Int? CellOfBuilding(Vector2 screen) => Camp.IsSeenAt(screen) ? PlayerHomePos : null;

    // ---- orders ----

    protected override List<IFiledItem> WayBetween(Vector2Int start, Vector2Int end) => WaySearch.FindWayA(start, end, mapData?.Bounds ?? []);

    /// <summary>
    /// Only asks. The troop sets out when OnReciveTroopMoveInfo hears of the march, so a refused
    /// order leaves nothing to undo here.
    /// </summary>
    public override void RequestMoveTo(int troopNum, Vector2Int cell) => GameMgr.Ask("CSLogic_TFTroopsMoveTo", TeamId, troopNum, cell.X, cell.Y);
    public override void RequestCloseMove(int troopNum) => GameMgr.Ask("CSLogic_TFTroopsStayThere", TeamId, troopNum);
    public override void RequestBackHome(int troopNum) => RequestBackToHome(troopNum);
    public void RequestBackToHome(int TroopNum) => GameMgr.Ask("CSLogic_TFTroopsBack", TeamId, TroopNum);

    public override void RequestTrack(int troopNum, TroopsMoveKey target) => RequestTrackOther(troopNum, target);

    public void RequestTrackOther(int troopNum, TroopsMoveKey target) => AskToTrack("CSLogic_TFTrack", TeamId, troopNum, target);

    // ---- marches ----

    void ListenToTroops()
    {
        ListenToTroop("SCPart_TFTroopMoveInfo", OnReciveTroopMoveInfo);
        ListenToTroop("SCPart_TFTroopsStatePos", OnReciveTroopPosState);
        ListenToTroop("SCPart_TFTroopsStopMove", OnReciveTroopsStopMove);
        ListenToTroop("SCPart_TFFightSmooth", OnReciveFightSmooth);
        ListenToTroop("SCPart_TFSoilderInfo", OnReciveTroopsSoilderInfo);
        ListenToTroop("SCPart_TFTrackStart", OnReciveStartTrack);
        ListenToTroop("SCPart_TFTrackOver", OnReciveOverTrack);
        ListenToTroop("SCPart_TFRemoveTroops", OnReciveRemoveTroops);
        Listen("SCPart_TFPlayerQuit", OnRecivePlayerOuitGame);
    }

    void OnReciveTroopMoveInfo(CityFightTroops troop, ProtocolBytes proto)
    {
        var news = DungeonMarch.Read(proto);
        (troop.Ascription, troop.TroopState, troop.moveSpeed) = (news.Side, news.State, news.Speed);
        UpdateMove(troop, news.March, news.HasFlag);
    }

    static void OnReciveTroopPosState(CityFightTroops troop, ProtocolBytes proto)
    {
        // The point is read only to get past it, since the state stands behind it; the troop isn't
        // moved.
        proto.GetPoint();
        troop.TroopState = proto.GetInt();
    }

    void OnRecivePlayerOuitGame(ProtocolBytes proto)
    {
        ulong user = proto.GetULong();
        RemoveScore(user);
        // Copied to a list first, because RemoveTroops changes the troops that the loop would be
        // walking through.
        foreach (var troop in allTroops.Values.Where(troop => troop.moveKey.UserId == user).ToList())
            RemoveTroops(troop);
    }

    // ---- fights ----

    void ListenToFights()
    {
        Listen("SCPart_TFFightInfo", OnReciveFightActionInfo);
        Listen("SCPart_TFFightBattleInfo", OnReciveFightBattle);
        Listen("SCPart_TFFightBattleOver", OnReciveFightBattleOver);
        Listen("SCLogic_TFFightBattleInfo", OnReciveAllFightBattles);
    }

    protected override void SendFightId(int fightId) => RequestOverFightAction(fightId);
    /// <summary>
    /// Here the fight's id comes before TeamId, the other way round than in the orders above.
    /// </summary>
    public void RequestOverFightAction(int fightId) => GameMgr.Ask("CSLogic_TFActionOver", fightId, TeamId);
}
