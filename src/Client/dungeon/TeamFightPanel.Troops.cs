namespace Marrowgate.Client;

// The troops of a team dungeon: who is seen, the player's orders, and the server's news of marches and fights.
public sealed partial class TeamFightPanel
{
    void AddTroop(DungeonTroop record)
    {
        var data = record.Data;
        data.relation = data.asc == (int)CityFightAscription.System ? CityFightTroopsBaseData.Enemy
            : data.userid == Player.Instance.UserId ? CityFightTroopsBaseData.Own : CityFightTroopsBaseData.Friend;
        AddTroop(data, record.HasFlag).unionName = Text.Literal(record.UnionName);
    }

    /// <summary>Troops in the camp are hidden, but for the one that the player has picked: it can be dragged out.</summary>
    protected override bool IsShown(CityFightTroops troop) => base.IsShown(troop)
        && (troop.IsEnemy || troop.StdAbsPos != PlayerHomePos || troop.ways.Count > 0 || troop.IsSelf && troop.TroopNum == FocusTroopNum);

    // ---- orders ----

    protected override List<IFiledItem> WayBetween(Vector2Int start, Vector2Int end) => (mapData ?? new()).FindWay(start, end);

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
        ListenToTroop("SCPart_TFTroopsStopMove", (troop, proto) => StopMove(troop, proto.GetPoint(), proto.GetInt()));
        ListenToTroop("SCPart_TFFightSmooth", OnReciveFightSmooth);
        ListenToTroop("SCPart_TFSoilderInfo", (troop, proto) => troop.UpdateSoilderInf(CityFightSoilderInfo.Read(proto)));
        ListenToTroop("SCPart_TFTrackStart", (troop, proto) => troop.TracketTarget = TroopOf(TroopsMoveKey.Read(proto)) ?? troop.TracketTarget);
        ListenToTroop("SCPart_TFTrackOver", (troop, _) => troop.TracketTarget = null);
        ListenToTroop("SCPart_TFRemoveTroops", (troop, _) => RemoveTroops(troop));
        ListenToPart("SCPart_TFPlayerQuit", OnRecivePlayerOuitGame);
    }

    void OnReciveTroopMoveInfo(CityFightTroops troop, ProtocolBytes proto)
    {
        var news = DungeonMarch.Read(proto);
        (troop.Ascription, troop.TroopState, troop.moveSpeed) = (news.Side, news.State, news.Speed);
        UpdateMove(troop, news.March, news.HasFlag);
    }

    static void OnReciveTroopPosState(CityFightTroops troop, ProtocolBytes proto)
    {
        proto.GetPoint();
        troop.TroopState = proto.GetInt();
    }

    void OnRecivePlayerOuitGame(ProtocolBytes proto)
    {
        ulong user = proto.GetULong();
        RemoveScore(user);
        foreach (var troop in allTroops.Values.Where(troop => troop.moveKey.UserId == user).ToList())
            RemoveTroops(troop);
    }

    // ---- fights ----

    void ListenToFights()
    {
        ListenToPart("SCPart_TFFightInfo", proto => AddOneFightData(PFFightInfo.Read(proto)));
        ListenToPart("SCPart_TFFightBattleInfo", proto => AddFightBattle(FightBattleMsg.Read(proto)));
        ListenToPart("SCPart_TFFightBattleOver", proto => RemoveFightBattle(proto.GetInt()));
        Listen("SCLogic_TFFightBattleInfo", OnReciveAllFightBattles);
    }

    void OnReciveAllFightBattles(ProtocolBytes proto)
    {
        GameMgr.SkipHead(proto);
        proto.GetList(FightBattleMsg.Bytes, FightBattleMsg.Read).ForEach(AddFightBattle);
    }

    protected override void SendFightId(int fightId) => RequestOverFightAction(fightId);
    public void RequestOverFightAction(int fightId) => GameMgr.Ask("CSLogic_TFActionOver", fightId, TeamId);
}
