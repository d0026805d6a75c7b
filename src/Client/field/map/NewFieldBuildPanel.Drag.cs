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

    /// <summary>What a drop means, and the cell by which the server knows it.</summary>
    readonly record struct Goal(Vector2Int Cell, FieldBuildForComponent? Build, RebelFieldItemCompt? Rebel = null);

    /// <summary>
    /// What is seen under the pointer counts, not the ground behind it. Null on the main screen's controls, to which players take a troop
    /// to let it be, and on its own badge.
    /// </summary>
    Goal? GoalAt(Pointer p)
    {
        if (!MapScroll.Node.Holds(p.Over))
            return null;
        if (CellOfMarker(p.Over!) is { } fought)
            return GoalIn(fought);
        var (point, build) = (p.Position, BuildSeenAt(p.Position));
        if ((rebelsComps.Find(any => any.IsInBround(point)) ?? RebelAt(point)) is { } rebel)
            return new(rebel.CreateAbsPos, build, rebel);
        var named = armyItems.Find(army => army.Node.Active && army.IsOnBadge(point));
        if (named?.troops.TroopsNum == FocusTroopNum && (build is null || named.IsOnBadge(p.PressedAt)))
            return null;
        if (build is not null)
            return new(build.buildItem.AbsPos, build);
        return GoalIn(named is null ? CellOfFlag(point) ?? CellAt(point) : GetStdAbsPos(named.NowPos));
    }

    Goal GoalIn(Vector2Int cell) => BuildAt(cell) is { } build ? new(build.buildItem.AbsPos, build) : new(cell, null, RebelOfQueue(cell));

    /// <summary>The end of the march whose flag is seen at a point of the screen.</summary>
    Vector2Int? CellOfFlag(Vector2 point) =>
        MoveTrans.Need("MoveTarget").Children.FirstOrDefault(flag => flag.Active && flag.Need("Flag/Banner").Contains(point)) is { } flag ? GetStdAbsPos(flag.Position) : null;

    void Drop(Pointer p)
    {
        if (GoalAt(p) is var (cell, build, _))
        {
            if (FieldBuildMapMgr.instance.PointIsInMap(MapImg.ToLocal(p.Position)))
                RequestTroopMove(FocusTroopNum, cell);
            PlayerMoveEffect(build, cell);
        }
        FocusTroops(NoTroop);
        MainPanel.instance?.FocusTroops(NoTroop);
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
        if (GoalAt(p) is not var (cell, build, rebel))
        {
            PointAtNothing();
            return;
        }
        LookEndV2 = cell;
        UpdateFBFocus(build?.buildItem.AbsPos ?? cell, true);
        UpdateRebelFocus(rebel);
        OnFindWayShow(p.Position, cell);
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
