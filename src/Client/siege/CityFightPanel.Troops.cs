/*
 * Fits the shared handling of troops to a siege. `Prepare` names a new troop and enters system
 * troops at a city's gates into the garrison lists, and `RemoveTroops` takes them out again.
 * Orders only send a request; a troop moves when the server answers, through the handlers that
 * `ListenToMarches` registers. The overrides in between decide who is shown, who may refill and
 * which icon a state gets.
 */
namespace Marrowgate.Client;

// The troops of a siege: who is seen, the player's orders, and the server's news of marches.
public sealed partial class CityFightPanel
{
    const int HomeIcon = 5, DefendIcon = 6;

    /// <summary>A troop has left the map, and with it the gates' lists.</summary>
    public event Action<CityFightTroops>? TroopRemoved;

    protected override void Prepare(CityFightTroops troop)
    {
        troop.IsSimpleMode = SimpleModelBtn.On;
        if (troop.Ascription != CityFightAscription.System)
        {
            NameUnion(troop);
            return;
        }
        (troop.unionName, troop.isNoNeedArmyObj) = ("{系统守军}", TroopsIsInCenterBuild(troop));
        // Only a system troop that stands exactly on a gate's `DoorPos` counts as its garrison;
        // one elsewhere in the centre doesn't. A checkpoint keeps no such lists.
        if (!IsCheckPoint && Centre.Doors.Find(door => door.DoorPos == troop.StdAbsPos) is { } gate)
            GarrisonOf(gate).Add(troop);
    }

    /// <summary>The snapshot brings the names of both unions, and may come after the first troops.</summary>
    protected override void Refresh(CityFightTroops known, CityFightTroopsBaseData data)
    {
        if (known.Ascription != CityFightAscription.System)
            NameUnion(known);
    }

    /// <summary>
    /// While `ascInfos` has no entry for the troop's side the name is built from an empty one, and
    /// `Refresh` sets it anew when the troop's record comes again.
    /// </summary>
    void NameUnion(CityFightTroops troop) => troop.unionName = LordView.Union(ascInfos.Find(side => side.asc == troop.Ascription)?.unionName ?? "");

    public override void RemoveTroops(CityFightTroops troop)
    {
        base.RemoveTroops(troop);
        doorUpTroops.Remove(troop);
        doorBottomTroops.Remove(troop);
        defenders.Remove(troop.moveKey);
        // Raised after the lists are clean: `UpdateDoors` listens to it and counts the garrisons,
        // and would otherwise still include this troop.
        TroopRemoved?.Invoke(troop);
    }

    /// <summary>Troops in a building are hidden, but for the one that the player has picked: it can be dragged out.</summary>
    protected override bool IsShown(CityFightTroops troop) => troop.TroopState switch
    {
        TroopState.Stalemate => false,
        TroopState.Marching => true,
        TroopState.Sheltered => IsPicked(troop),
        _ when troop.Ascription == CityFightAscription.System => !TroopsIsInCenterBuild(troop),
        _ => IsPicked(troop) || !IsAtHome(troop),
    };

    protected override bool MayPick(CityFightTroops own) => true;

    /// <summary>
    /// Being sheltered isn't enough, as that also holds in the centre: the troop must be in its own
    /// fortress and short of soldiers.
    /// </summary>
    protected override bool MayRefill(CityFightTroops own) =>
        own.TroopState == TroopState.Sheltered && IsAtHome(own) && own.GetSoilderCount() < own.GetMaxTroopSoilderCount();

    /// <summary>
    /// A sheltered troop gets 6 in the centre and 5 elsewhere; other states are left to the base
    /// class.
    /// </summary>
    public override int GetStateIndex(CityFightTroops troop) =>
        troop.TroopState != TroopState.Sheltered ? base.GetStateIndex(troop) : TroopsIsInCenterBuild(troop) ? DefendIcon : HomeIcon;

    // ---- orders ----

    protected override List<IFiledItem> WayBetween(Vector2Int start, Vector2Int end) => data.FindWay(start, end, MyAsc);

    /// <summary>
    /// Here the troop's number goes before the city's; the three requests below send the city
    /// first. The order is part of each message.
    /// </summary>
    public override void RequestMoveTo(int troopNum, Vector2Int cell) => GameMgr.Ask("CSLogic_CFRequestTroopsMove", troopNum, CityNum, cell.X, cell.Y);
    public override void RequestCloseMove(int troopNum) => GameMgr.Ask("CSLogic_CFCloseMove", CityNum, troopNum);
    public override void RequestBackHome(int troopNum) => GameMgr.Ask("CSLogic_CFTroopsBackHome", CityNum, troopNum);

    public override void RequestTrack(int troopNum, TroopsMoveKey target) => AskToTrack("CSLogic_CFTrakOther", CityNum, troopNum, target);

    // ---- the server's news ----

    void ListenToMarches()
    {
        ListenToTroop("SCPart_CityFightTroopsMoveInfo", OnReciveMoveInfo);
        ListenToTroop("SCPart_CityFightCloseMove", OnReciveCloseMove);
        ListenToTroop("SCPart_CityFightTroopsPosState", OnRecivePosState);
        ListenToTroop("SCPart_CFRemoveTroops", OnReciveRemoveTroops);
        Listen("SCPart_CityFightTrackInfo", _ => { });      // who follows whom isn't shown here
    }

    /// <summary>
    /// Named arguments are evaluated in the order they are written, so the state is read before the
    /// point, as it lies in the message. Putting them in the order of the parameters could misread
    /// the bytes; the same goes for the next method.
    /// </summary>
    void OnReciveCloseMove(CityFightTroops troop, ProtocolBytes proto) => StopMove(troop, endState: proto.GetInt(), end: proto.GetPoint());
    void OnRecivePosState(CityFightTroops troop, ProtocolBytes proto) => PlaceTroop(troop, state: proto.GetInt(), pos: proto.GetPoint());

    void OnReciveMoveInfo(CityFightTroops troop, ProtocolBytes proto)
    {
        // Speed, state and march are read in the order of the message, and the troop has its new
        // speed and state before `UpdateMove` starts it on its way.
        troop.moveSpeed = proto.GetFloat();
        troop.TroopState = proto.GetInt();
        UpdateMove(troop, BattleMarch.Read(proto));
    }
}
