namespace Marrowgate.Client;

// The troops of the small map: the player's orders, and the server's news of marches and fights.
public sealed partial class PFightPanel
{
    // ---- orders ----

    public override bool CanRecall => false;
    protected override int SmoothScale => 3;

    protected override List<IFiledItem> WayBetween(Vector2Int start, Vector2Int end) => SmallMapGround.FindWay(start, end);

    public override void RequestMoveTo(int troopNum, Vector2Int cell)
    {
        if (MyTroop(troopNum) is not null)
            GameMgr.Ask("CSLogic_PFMoveTo", PMapNum, troopNum, cell.X, cell.Y);
    }

    public override void RequestTrack(int troopNum, TroopsMoveKey target)
    {
        if (MyTroop(troopNum) is not null && TroopOf(target) is not null)
            AskToTrack("CSLogic_PFTrackOther", PMapNum, troopNum, target);
    }

    // ---- marches ----

    void ListenToTroops()
    {
        ListenToOne("SCLogic_PFTroopMoveInfo", OnReciveTroopMoveInfo);
        ListenToOne("SCLogic_PFTroopStatePosInfo", (troop, proto) => PlaceTroop(troop, proto.GetPoint(), proto.GetInt()));
        ListenToOne("SCLogic_PFTroopStopMove", (troop, proto) => StopMove(troop, proto.GetPoint(), proto.GetInt()));
        ListenToOne("SCLogic_PFFightSmooth", OnReciveFightSmooth);
        ListenToOne("SCLoguc_AllSoilderInfo", (troop, proto) => troop.UpdateSoilderInf(CityFightSoilderInfo.Read(proto)));
        ListenToOne("SCLogic_PFTrackStart", (troop, proto) => troop.TracketTarget = TroopOf(TroopsMoveKey.Read(proto)) ?? troop.TracketTarget);
        ListenToOne("SCLogic_PFTrackOver", (troop, _) => troop.TracketTarget = null);
        ListenToOne("SCLogic_PFRemoveTroops", (troop, _) => RemoveTroops(troop));
    }

    /// <summary>A message whose body begins with a troop. It is dropped when that troop isn't on the map.</summary>
    void ListenToOne(string message, Action<CityFightTroops, ProtocolBytes> handler) => ListenToBody(message, proto =>
    {
        if (TroopOf(TroopsMoveKey.Read(proto)) is { } troop)
            handler(troop, proto);
    });

    void ListenToBody(string message, Action<ProtocolBytes> handler) => Listen(message, proto =>
    {
        GameMgr.SkipHead(proto);
        handler(proto);
    });

    void OnReciveTroopMoveInfo(CityFightTroops troop, ProtocolBytes proto)
    {
        var news = SmallMapMarch.Read(proto);
        (troop.Ascription, troop.TroopState, troop.moveSpeed) = (news.Side, news.State, news.Speed);
        UpdateMove(troop, news.March, news.HasFlag);
    }

    // ---- fights ----

    void ListenToFights()
    {
        ListenToBody("SCLogic_PFFightInfoBack", proto => AddOneFightData(PFFightInfo.Read(proto)));
        ListenToBody("SCLogic_PFFightBattleInfo", proto => AddOneFightBattle(FightBattleMsg.Read(proto)));
        ListenToBody("SCLogic_PFAllBattleInfos", proto => proto.GetList(FightBattleMsg.Bytes, FightBattleMsg.Read).ForEach(AddOneFightBattle));
        ListenToBody("SCLogic_FightBattleClose", proto => RemoveFightBattle(proto.GetInt()));
        Listen("SCLogic_FightExpeditionRoundDate", _ => { });       // nothing in it is shown
    }

    void AddOneFightBattle(FightBattleMsg battle)
    {
        if (TroopOf(battle.Attacker) is not null && TroopOf(battle.Other) is not null)
            AddFightBattle(battle);
    }

    protected override void SendFightId(int fightId) => GameMgr.Ask("CSLogic_PFFightActionOver", fightId, PMapNum);
}
