using System.Numerics;

namespace Marrowgate.Client;

// The troop in focus is dragged to its target.
public sealed partial class NewFieldBuildPanel
{
    /// <summary>The last press that the map has taken.</summary>
    Vector2? pressedAt;
    /// <summary>The troop that had the focus when the drag began. One that gets it later is not what the player holds.</summary>
    int draggedTroop = NoTroop;

    /// <summary>Beside the scroll view, which gets the same drags while no troop has the focus.</summary>
    sealed class MapDrags(NewFieldBuildPanel map) : Component, IDrag
    {
        public void OnDragStart(Pointer p) => map.draggedTroop = p.PressedAt == map.pressedAt ? map.FocusTroopNum : NoTroop;
        public void OnDrag(Pointer p) => map.OnDrag(p);
        public void OnDragEnd(Pointer p) => map.OnEndDrag(p);
    }

    bool IsHeldByFight(int troopNum) => TroopsIsInFightingAction(troopNum) || TroopIsInFightBattle(troopNum);

    bool HoldsTroop => FocusTroopNum != NoTroop && FocusTroopNum == draggedTroop && !IsHeldByFight(FocusTroopNum);

    public void OnDrag(Pointer p)
    {
        if (isLocked || NewGuidanceManager.Running)
            return;
        bool goesOn = isDrag;
        isDrag = !IsHeldByFight(FocusTroopNum);
        if (isDrag && !goesOn)
            Run(FingerMoveCheck(p), nameof(FingerMoveCheck));
    }

    public void OnEndDrag(Pointer p)
    {
        // A window or the tutorial may have come in between: the player no longer sees what he would order.
        bool counts = !isLocked && !NewGuidanceManager.Running;
        if (counts && HoldsTroop)
            Drop(p);
        if (counts)
            MapScroll.Enabled = true;
        if (isDrag)
            PointAtNothing();
        else
            HideWay();
        isDrag = false;
    }

    /// <summary>Players take a troop to the main screen's controls to let it be.</summary>
    bool IsOverMap(Pointer p) => MapScroll.Node.Holds(p.Over);

    void Drop(Pointer p)
    {
        if (IsOverMap(p))
            SendTo(p.Position);
        FocusTroops(NoTroop);
        MainPanel.instance?.FocusTroops(NoTroop);
    }

    void SendTo(Vector2 point)
    {
        var cell = CellAt(point);
        var build = BuildAt(cell);
        var rebel = rebelsComps.Find(any => any.IsInBround(point)) ?? RebelAt(point);
        var target = rebel?.CreateAbsPos ?? build?.buildItem.AbsPos ?? cell;
        if (FieldBuildMapMgr.instance.PointIsInMap(MapImg.ToLocal(point)))
            RequestTroopMove(FocusTroopNum, target);
        PlayerMoveEffect(build, target);
    }

    /// <summary>In every frame, since troop and view also move under a pointer that rests.</summary>
    IEnumerator<Wait> FingerMoveCheck(Pointer p)
    {
        while (isDrag)
        {
            if (!NewGuidanceManager.Running)
                Follow(p);
            yield return Wait.Frame;
        }
    }

    void Follow(Pointer p)
    {
        if (ArmyOf(FocusTroopNum) is null || !HoldsTroop)
        {
            HideWay();
            return;
        }
        MapCamera.SlideTowards(Content, MapScroll.View, p.Position);
        if (IsOverMap(p))
            PointAt(p.Position);
        else
            PointAtNothing();
    }

    void PointAt(Vector2 point)
    {
        var (cell, rebel) = (CellAt(point), RebelAt(point));
        LookEndV2 = rebel?.CreateAbsPos ?? cell;
        UpdateFBFocus(cell, true);
        UpdateRebelFocus(rebel);
        OnFindWayShow(point, LookEndV2);
    }

    void PointAtNothing()
    {
        UpdateFBFocus(default, false);
        UpdateRebelFocus(null);
        HideWay();
    }

    void HideWay()
    {
        ClearTemWay();
        HiddenEndFlag();
    }

    /// <summary>Highlights the map object at a cell, and no other.</summary>
    public void UpdateFBFocus(Vector2Int fbPos, bool show)
    {
        var next = show ? BuildAt(fbPos) : null;
        if (!ReferenceEquals(next, focusBuild))
            focusBuild?.SetFocus(false);
        focusBuild = next;
        focusBuild?.SetFocus(true);
    }
}
