/*
 * Keeps the figures of the player's troops in step with what the server sends. RequestTroopMove
 * only asks for a march; the way comes back in a message, and SetOff gives it to the troop's
 * figure or creates one in armyItems. Later messages correct the time, end the march or put the
 * troop elsewhere. Who is seen follows from the troop's state, its fights and the focus, so a
 * handler stores the new state before it calls ReSetTroopShowHidden. The handlers must read the
 * fields in the order in which they were sent.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The player's troops: their orders, their ways, and when their figures are shown.
public sealed partial class NewFieldBuildPanel
{
    /// <summary>The view has followed the troop that was picked in the city.</summary>
    bool hasFoundPicked;

    static Troops? TroopOf(int troopNum) => Player.Instance.TroopOf(troopNum);

    /// <summary>Nothing changes until the server sends the way.</summary>
    public void RequestTroopMove(int troopNum, Vector2Int targetPos)
    {
        // A troop at home without enough soldiers gets a tip, one in a fight is ignored silently,
        // and otherwise the order goes to the server.
        if (TroopOf(troopNum) is not { } troop)
            return;
        if (troop.TroopsState == TroopState.Home && troop.GetMasterSoilderCount() < 1)
            GameMgr.Instance.XFTip("{统帅士兵数不足}");
        else if (!TroopsIsInFightingAction(troopNum))
            GameMgr.Ask("CSLogic_RequestTroopsMove", troopNum, targetPos.X, targetPos.Y);
    }

    // ---- ways ----

    void OnReciveTroopsCreateMove(ProtocolBytes proto)
    {
        int number = proto.GetInt();
        // The points are not used here, but they must be read to get to the fields behind them.
        SkipPoints(proto, 3);
        // The elapsed time comes before the speed here; in the entries of
        // OnReciveMoveTroopsInfoBack it is the other way round.
        long elapsed = proto.GetLong();
        float speed = proto.GetFloat();
        SetOff(number, ArmyMoveBaseWayInfo.ReadWay(proto), speed, elapsed);
        // UpdateTroopMove returns early on an empty way, so this line is what shows an existing
        // figure in that case.
        ArmyOf(number)?.Node.Active = true;
    }

    void OnReciveMoveTroopsInfoBack(ProtocolBytes proto)
    {
        for (int left = proto.GetCount(smallestEntry: 36); left > 0; left--)
        {
            int number = proto.GetInt();
            SkipPoints(proto, 2);
            float speed = proto.GetFloat();
            long elapsed = proto.GetLong();
            // The way is read even if the troop turns out to be unknown, so the next entry still
            // starts at the right place.
            SetOff(number, ArmyMoveBaseWayInfo.ReadWay(proto), speed, elapsed);
            // Picked in the city, it was looked for where it had last been heard of.
            if (hasFoundPicked || number != FocusTroopNum || isDrag || ArmyOf(number) is not { } picked)
                continue;
            // Set only when the view really moves: an entry passed over because of a drag leaves
            // it false, and a later list can still lead the view there.
            hasFoundPicked = true;
            CameraMoveToPos(picked.NowPos, false);
        }
    }

    static void SkipPoints(ProtocolBytes proto, int count)
    {
        for (int i = 0; i < count; i++)
            proto.GetPoint();
    }

    void SetOff(int troopNum, List<ArmyMoveBaseWayInfo> way, float speed, float elapsed)
    {
        if (ArmyOf(troopNum) is { } army)
            UpdateTroopMove(army, way, speed, elapsed);
        else
            CreateTroopMove(way, TroopOf(troopNum), speed, elapsed);
    }

    public void UpdateTroopMove(FieldArmyItem? army, List<ArmyMoveBaseWayInfo>? way, float speed, float elapsed)
    {
        // An empty way or a figure that is no longer alive leaves march, visibility and fights as
        // they were.
        if (way is null or [] || army is not { Alive: true })
            return;
        army.MoveSpeed = speed;
        army.UpdateMove(way, elapsed);
        army.Node.Active = true;
        TroopsQuickFight(new(Player.Instance.UserId, army.troops.TroopsNum));
    }

    public void CreateTroopMove(List<ArmyMoveBaseWayInfo>? way, Troops? troop, float speed, float elapsed)
    {
        if (way is null or [] || troop is null)
            return;
        AddArmy(troop).Init(troop, MoveWays, way, speed, elapsed);
        TroopsQuickFight(new(Player.Instance.UserId, troop.TroopsNum));
    }

    /// <summary>A troop that marches on has no time to show the rest of its fights.</summary>
    public void TroopsQuickFight(TroopsMoveKey key)
    {
        // The flag is only ever switched on here, so a fight that already had to hurry keeps
        // hurrying. Fights still waiting for their cell are marked as well.
        foreach (var fight in fightMsgsDic.Values)
            fight.isTryEnded |= fight.Self.moveKey == key;
    }

    // ---- corrections and ends ----

    void OnReciveTroopsMoveSynce(ProtocolBytes proto)
    {
        int number = proto.GetInt();
        long elapsed = proto.GetLong();
        float speed = proto.GetFloat();
        if (ArmyOf(number) is not { } army)
            return;
        (army.MoveSpeed, army.Node.Active) = (speed, true);
        // This message carries no way: the figure keeps the one it has, and only speed and time
        // are corrected.
        army.ResetMoveTime(elapsed);
    }

    void OnCloseMove(ProtocolBytes proto)
    {
        int number = proto.GetInt();
        int state = proto.GetInt();
        Vector2 end = proto.GetPoint();
        bool finishes = proto.GetInt() == 1;
        if (ArmyOf(number) is not { } army)
            return;
        // The state is stored even if the figure is still walking, so for a while it can be ahead
        // of what is seen.
        army.troops.TroopsState = state;
        // A march still under way that may finish only notes its end point here. If it was already
        // over, or is broken off, the figure is settled at once in the other branch.
        if (!army.AlreadyOver && finishes)
            (army.isReadyClose, army.endPos) = (true, end);
        else
        {
            if (!army.AlreadyOver)
                army.EndMoves();
            // In the open it stands where it is seen.
            if (state is TroopState.Home or TroopState.Stationed)
                army.Place(end);
            // Out of sight it must not keep the focus: the next drag of the map would send it away.
            if (state == TroopState.Stationed)
                OnArrive(army);
            // This comes after OnArrive, because a troop at home is shown or hidden according to
            // the focus.
            ReSetTroopShowHidden();
        }
        // Both branches need this, since the state has changed either way.
        army.UpdateUI();
    }

    void OnReciveTroopsNeedResetHidden(ProtocolBytes proto)
    {
        int number = proto.GetInt();
        int state = proto.GetInt();
        Vector2 point = proto.GetPoint();
        if (ArmyOf(number) is { } army)
        {
            army.Place(point);
            army.troops.TroopsState = state;
            if (state == TroopState.Home && army.Node.Active)
                army.PlayAction(FieldV2Dirtion.IntDirRightBottom, FieldArmyMgr.Stand, FieldArmyMgr.AsStored);
            army.StopMove();
            var cell = GetStdAbsPos(point);
            // If the point is the cell of a visible fortress or leader, the figure stands at that
            // building's right centre instead of on top of it.
            if (fieldsComp.Find(build => build.Node.Active && build.buildItem.AbsPos == cell) is { buildItem: { FBType: FieldBuildItem.Fortress or FieldBuildItem.Leader } enemy })
                army.Node.Position = enemy.GetRightCenterRealPos();
        }
        // Runs even if the troop has no figure, and decides anew for all the others.
        ReSetTroopShowHidden();
    }

    // ---- figures ----

    public void ReLoadTroopsObj()
    {
        foreach (var troop in Player.Instance.TroopsList)
        {
            AddOneNewTroop(troop.TroopsNum);
            UpdateTroopsUI(troop.TroopsNum);
        }
    }

    /// <summary>A hidden figure for a troop that has none.</summary>
    public void AddOneNewTroop(int TroopNum)
    {
        // Troops on a battle map get no figure, and one that has a figure does not get a second.
        if (ArmyOf(TroopNum) is null && TroopOf(TroopNum) is { } troop && !IsAway(troop))
            AddHiddenArmy(troop, MapGrid.CentreOf(GetStdAbsPos(troop.Post)));
    }

    void AddHiddenArmy(Troops troop, Vector2 place)
    {
        var army = AddArmy(troop);
        army.Node.Position = place;
        army.Init(troop, MoveWays);
        army.Node.Active = false;
    }

    FieldArmyItem AddArmy(Troops troop)
    {
        // The row is named after the place in the player's list and not the troop's number: the
        // first troop gets army_0.
        var army = FieldArmyMove.Row($"army_{Player.Instance.TroopsList.IndexOf(troop)}").Add<FieldArmyItem>();
        armyItems.Add(army);
        return army;
    }

    public void UpdateTroopsUI(int TroopNum) => ArmyOf(TroopNum)?.UpdateUI();

    public void UpdateTroopsData(int TroopNum)
    {
        UpdateTroopsUI(TroopNum);
        ArmyOf(TroopNum)?.UpdateTroops();
    }

    // ---- who is shown ----

    public bool TroopsIsInFightingAction(int TroopNum) => ArmyOf(TroopNum) is { IsFighting: true };
    public bool TroopIsInFightBattle(int TroopNum) => fightBattleInfos.Values.Any(queue => queue.Exists(waiting => waiting.TroopNum == TroopNum));

    /// <summary>It is on one of the battle maps.</summary>
    static bool IsAway(Troops troop) => troop.TroopsState is TroopState.InBattle or TroopState.InOtherBattle;

    /// <summary>
    /// A troop at home counts as outside only while it has the focus, when GiveFocus stands it
    /// before the gate. Stationed troops are inside their building.
    /// </summary>
    bool IsInTheOpen(Troops troop) => troop.TroopsState switch
    {
        TroopState.Home => troop.TroopsNum == FocusTroopNum,
        TroopState.Stationed => false,
        _ => !IsAway(troop),
    };

    public void ReSetTroopShowHidden()
    {
        // && binds before ||, so a fighting troop is shown even if it is stationed or queued at a
        // battle, while the others must be in the open and in no queue.
        foreach (var army in armyItems)
            army.Node.Active = army.IsFighting || IsInTheOpen(army.troops) && !TroopIsInFightBattle(army.troops.TroopsNum);
    }

    public void SetTroopShowHiddenOverMove(int TroopNum)
    {
        // Looks at the state and the focus alone, without the fights and queues that
        // ReSetTroopShowHidden takes into account.
        if (ArmyOf(TroopNum) is { } army)
            army.Node.Active = IsInTheOpen(army.troops);
    }

    public void OnArrive(FieldArmyItem? army)
    {
        // A null army also ends here, as null matches neither state.
        if (army?.troops.TroopsState is not (TroopState.Home or TroopState.Stationed))
            return;
        // DropFocus can only hide a figure, not show it, so the troop stays hidden when the focus
        // goes.
        army.Node.Active = false;
        if (army.troops.TroopsNum == FocusTroopNum)
            FocusTroops(NoTroop);
    }
}
