using System.Numerics;

namespace Marrowgate.Client;

// The troop in focus, and the way that is drawn ahead while it is dragged.
public sealed partial class NewFieldBuildPanel
{
    static readonly Vector2 TempLineSize = new(20, 15);

    /// <summary>What the way on show was searched for. A target that can't be reached is too costly to try in every frame.</summary>
    (int Troop, Vector2Int From, Vector2Int To)? searched;

    // ---- focus ----

    /// <summary>While a troop has the focus, a drag moves it and not the map.</summary>
    public void FocusTroops(int TroopNum)
    {
        AddOneNewTroop(TroopNum);       // it may have been on a battle map when this one opened
        var army = ArmyOf(TroopNum);
        (bool isLedThere, isMoveCamera) = (isMoveCamera, false);
        if (army is { IsFighting: true })
            return;
        if (army is not null && IsAway(army.troops))
            (army, TroopNum) = (null, NoTroop);
        if (TroopNum != FocusTroopNum)
        {
            DropFocus();
            if (army is not null)
                GiveFocus(army, isLedThere);
            else if (!NewGuidanceManager.Running)
                MapScroll.Enabled = true;
        }
        FocusTroopNum = TroopNum;
        MainPanel.instance?.FocusTroops(TroopNum);
    }

    public void FoucsTroopsOnOpen(int TroopNum) => OpenFocusTroopNum = TroopNum;

    void DropFocus()
    {
        if (ArmyOf(FocusTroopNum) is { } army)
        {
            army.SetFocus(false);
            army.Node.Active &= army.troops.TroopsState != TroopState.Home;
        }
        focusBuild?.SetFocus(false);
        focusBuild = null;
    }

    void GiveFocus(FieldArmyItem army, bool isLedThere)
    {
        int state = army.troops.TroopsState;
        army.SetFocus(true);
        LiftButtons(army);
        if (state == TroopState.Home)
            StepOutOfTheGate(army);
        else if (state == TroopState.Stationed)
            focusBuild = BuildUnder(army.troops);
        focusBuild?.SetFocus(true);
        MapScroll.Enabled = false;
        if (!isLedThere)
            return;
        CameraMoveToPos(focusBuild?.buildItem.ItemCellterPos ?? army.NowPos, false);
        if (GatheringPlaceOf(army.troops) is { } place)
            PanelMgr.instance.OpenPanel<NewSourceInfoPanel>("", place);
    }

    void StepOutOfTheGate(FieldArmyItem army)
    {
        focusBuild = fieldsComp.Find(build => build.buildItem is PlayerMainCity);
        army.EndMoves();        // it may still be hurrying home
        if (focusBuild is not null)
            army.Place(focusBuild.buildItem.GetRightCenterRealPos());
        army.Node.Active = true;
        army.SetDirAndState(FieldV2Dirtion.IntDirRightBottom, FieldArmyMgr.Stand);
    }

    public void TryShowTroopCollectSourceInfo(Troops? troop)
    {
        if (troop is null || GatheringPlaceOf(troop) is not { } place)
            return;
        NewSourceInfoPanel.instance?.ClosePanel();
        PanelMgr.instance.OpenPanel<NewSourceInfoPanel>("", place);
    }

    FieldBuildForComponent? BuildUnder(Troops troop) => BuildAt(GetStdAbsPos(troop.Post));

    FieldBuildItem? GatheringPlaceOf(Troops troop) =>
        troop.TroopsState == TroopState.Stationed && BuildUnder(troop)?.buildItem is SourceFieldBuildItem place ? place : null;

    /// <summary>Presses the button of the foremost troop that has one at this point of the screen.</summary>
    public bool CheckClickArmy(Vector2 screenPos)
    {
        var hit = armyItems.FindAll(army => army.StayRect.Contains(screenPos) || army.BackWayRect.Contains(screenPos));
        hit.Sort((a, b) => Function.Instance.AbsSlibCompare(FieldBuildMapMgr.GetAbsPos(a.NowPos), FieldBuildMapMgr.GetAbsPos(b.NowPos)));
        if (hit is not [.., { Node.Active: true } front])
            return false;
        if (front.StayRect.Contains(screenPos))
            front.OnClickStayBtn();
        else
            front.OnClickBackWayBtn();
        return true;
    }

    // ---- the way ahead ----

    IEnumerator<Wait> LookWayItor()
    {
        while (true)
        {
            yield return Wait.Frame;
            // Until a flag stands, the target is still that of the last drag.
            if (isDrag && (CanEndFlag.Active || CanNotEndFlag.Active) && ArmyOf(FocusTroopNum) is { } army
                && searched != (FocusTroopNum, StartOfWay(army.troops), EndOfWay(LookEndV2)))
                ShowTroopTempWay(FocusTroopNum, LookEndV2);
        }
    }

    /// <summary>Whether there is a way.</summary>
    public bool ShowTroopTempWay(int TroopNum, Vector2Int endV2)
    {
        ClearTemWay();
        if (TroopOf(TroopNum) is not { } troop)
            return false;
        var (from, to) = (StartOfWay(troop), EndOfWay(endV2));
        searched = (TroopNum, from, to);
        foreach (var piece in FieldArmyMgr.GetMoveWays(FieldBuildMapMgr.instance.FindWayA(from, to)))
            tempLine.Add(DrawLineByImg.Create($"temp_{TroopNum}_{tempLine.Count}", MoveWays, piece.StartPos, piece.EndPos, TempLineSize, FieldArmyMgr.TempWay2D));
        CanEndFlag.Index = CanNotEndFlag.Index = int.MaxValue;
        return tempLine.Count > 0;
    }

    Vector2Int StartOfWay(Troops troop) => BuildUnder(troop)?.buildItem.GetRightCenterAbsPos() ?? GetStdAbsPos(troop.Post);

    /// <summary>Nobody walks through a map object: the way ends before its gate.</summary>
    Vector2Int EndOfWay(Vector2Int target) => BuildAt(target)?.buildItem.GetRightCenterAbsPos() is { } gate ? new(gate.X + 1, gate.Y) : target;

    public void ClearTemWay()
    {
        tempLine.ForEach(line => line.Node.Destroy());
        tempLine.Clear();
        searched = null;
    }

    // ---- its end ----

    public void OnFindWayShow(Vector2 screenPos, Vector2Int endV2)
    {
        var end = EndOfWay(endV2);
        bool blocked = FieldBuildMapMgr.instance.GetBoundBuildByPos(end) is not null;
        (CanEndFlag.Active, CanNotEndFlag.Active) = (!blocked, blocked);
        (blocked ? CanNotEndFlag : CanEndFlag).Position = FieldArmyMgr.GetDrawWayPosByAbsPos(end);
    }

    public void HiddenEndFlag() => CanEndFlag.Active = CanNotEndFlag.Active = false;

    /// <summary>Marks where a troop has been sent: red where it will have to fight.</summary>
    public void PlayerMoveEffect(FieldBuildForComponent? build, Vector2Int endV2)
    {
        bool hostile = build is null ? HasRebelsAt(endV2) : build.buildItem is not (PlayerMainCity or SourceFieldBuildItem);
        var pos = build?.buildItem.ItemCellterPos ?? FieldArmyMgr.GetDrawWayPosByAbsPos(endV2);
        FieldArmyMgr.PlayEffect(hostile ? RedEndWayEffect : GreenEndWayEffect, WayEndEffect, pos, "1", 2);
    }

    bool HasRebelsAt(Vector2Int cell) =>
        rebelsComps.Exists(rebel => rebel.CreateAbsPos == cell)
        || activeRebels.Concat<RebelFieldItemCompt>(superRebels).Any(rebel => rebel.Node.Active && rebel.CreateAbsPos == cell);
}
