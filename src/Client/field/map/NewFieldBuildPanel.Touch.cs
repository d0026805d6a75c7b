using System.Numerics;

namespace Marrowgate.Client;

// Presses and taps on the map.
public sealed partial class NewFieldBuildPanel
{
    bool _IsNewGuidLockClick;
    /// <summary>The cell that the buttons "go" and "cancel" stand over.</summary>
    public Vector2Int ChooseEmptyV2;

    /// <summary>The tutorial holds the map still and takes its taps.</summary>
    public bool IsNewGuidLockClick
    {
        get => _IsNewGuidLockClick;
        set
        {
            _IsNewGuidLockClick = value;
            if (value)
                MapScroll.Enabled = false;
        }
    }

    /// <summary>On the land itself: what happens on the screens above it is none of the map's business.</summary>
    sealed class MapTaps(NewFieldBuildPanel map) : Component, IPress, IClick
    {
        public void OnPress(Pointer p) => map.OnPointerDown(p);
        public void OnClick(Pointer p) => map.OnPointerClick(p);
    }

    void BindPointer()
    {
        MapPress = MapImg.Add<LongPressCS>();
        MapPress.onLongPress = () =>
        {
            MainPanel.instance?.CloseChoossIngTroop();
            MainPanel.instance?.TryMoveTroops(GetClickAbsPos());
        };
        MapPress.onClick = () => MainPanel.instance?.IsChooseIngFieldState = false;
        MapImg.Add(new MapTaps(this));
        MapScroll.Node.Add(new MapDrags(this));
        GoBtns.Need<Button>("SoureBtn").Clicked += GoToChosenCell;
        GoBtns.Need<Button>("CancelBtn").Clicked += () => GoBtns.Active = false;
    }

    void GoToChosenCell()
    {
        GoBtns.Active = false;
        PlayerMoveEffect(null, ChooseEmptyV2);
        MainPanel.instance?.FocusTroops(NoTroop);
        MainPanel.instance?.SetChoosingTroops(ChooseEmptyV2);
        FocusTroops(NoTroop);
    }

    /// <summary>
    /// A troop that is pressed gets the focus, so that a drag from here is its own, and not the map's. A press elsewhere takes it away,
    /// also one on a troop that fights: who pans the map has no order in mind, whatever troop was picked before.
    /// </summary>
    public void OnPointerDown(Pointer p)
    {
        TwoFigherCheck();
        pressedAt = null;
        if (isLocked || !IsClickActive(p.Position) || NewGuidanceManager.Running)
            return;
        pressedAt = p.Position;
        if (ArmiesAt(p.Position).FirstOrDefault(army => !army.IsFighting) is { } pressed)
            FocusTroops(pressed.troops.TroopsNum);
        else if (FocusTroopNum != NoTroop && !IsOfFocus(p.Position))
            ClearFocus();
    }

    /// <summary>
    /// The buttons of the troop in focus, bare ground within its ring, or the place at which it gathers: a gatherer isn't seen, and is
    /// dragged from there.
    /// </summary>
    bool IsOfFocus(Vector2 point)
    {
        if (ArmyOf(FocusTroopNum) is not { } army)
            return false;
        if (IsOn(army.BackWayRect, point) || IsOn(army.StayRect, point))
            return true;
        return BuildSeenAt(point) is { } build ? build.buildItem == GatheringPlaceOf(army.troops) : IsOn(army.FocusImg, point) && RebelAt(point) is null;
    }

    static bool IsOn(Node button, Vector2 point) => button.Visible && button.Contains(point);

    void TwoFigherCheck()
    {
        if (Stage.Current.Touches >= 2 && !NewGuidanceManager.Running)
            MapScroll.Enabled = false;
    }

    public void OnPointerClick(Pointer p)
    {
        if (!IsClickActive(p.Position) || IsNewGuidLockClick)
            return;
        if (isLocked)
        {
            if (!p.IsDoubleClick)       // its first half has only just opened the pane
                LeavePane();
            return;
        }
        if (Stage.Current.Touches >= 2)
            MapScroll.Enabled = false;
        else if (isDrag)
            return;
        else if (!PressArmyButton(p.Position) && Pick(p.PressedAt, p.Position))
            GoBtns.Active = false;
        else
            ClearFocus();
    }

    /// <summary>A gatherer has the focus while his pane is shown. If he kept it, the next pan would send him away.</summary>
    void LeavePane()
    {
        if (NewGuidanceManager.Running)
            return;
        CloseInfoPanel();
        ClearFocus();
    }

    bool PressArmyButton(Vector2 point)
    {
        if (ArmyOf(FocusTroopNum) is not { } army)
            return false;
        if (IsOn(army.BackWayRect, point))
            army.OnClickBackWayBtn();
        else if (IsOn(army.StayRect, point))
            army.OnClickStayBtn();
        else
            return false;
        return true;
    }

    /// <summary>Acts on what was both pressed and let go on. False when that is nothing.</summary>
    bool Pick(Vector2 pressed, Vector2 released)
    {
        var build = BuildSeenAt(pressed);
        bool onBuild = build is { Node.Active: true } && build == BuildSeenAt(released);
        var rebel = RebelAt(pressed) is { } hit && hit.IsInBround(released) ? hit : null;
        var army = FreeArmyAt(pressed) is { } own && own.IsInBround(released) ? own : null;

        if (army is not null && (onBuild || rebel is null || army.Node.Index > rebel.Node.Index))
        {
            // Alone it has the focus since it was pressed; in the tutorial a press gives none.
            if (onBuild || rebel is not null || NewGuidanceManager.Running)
                FocusTroops(army.troops.TroopsNum);
        }
        else if (onBuild)
            TryShowInfo(build!.buildItem.AbsPos, true);
        else if (rebel is not null)
            TryShowInfo(rebel.CreateAbsPos, false);
        else
            return false;
        return true;
    }

    void ClearFocus()
    {
        FocusTroops(NoTroop);
        if (!NewGuidanceManager.Running)
            MapScroll.Enabled = true;
    }

    public void TryShowInfo(Vector2Int clickV2Pos, bool isbuild)
    {
        if (isbuild)
        {
            if (ShownBuildAt(clickV2Pos) is { } build && GetFightPosCount(build.buildItem.AbsPos) == 0 && !NewGuidanceManager.Running)
                ShowInfo(build);
        }
        else if (ShownRebels.FirstOrDefault(rebel => rebel.CreateAbsPos == clickV2Pos) is { } rebel && GetFightPosCount(clickV2Pos) == 0)
        {
            CloseInfoPanel();
            rebel.OnClickIt();
        }
    }

    void ShowInfo(FieldBuildForComponent build)
    {
        CloseInfoPanel();
        switch (build.buildItem)
        {
            case SourceFieldBuildItem:
                PanelMgr.instance.OpenPanel<NewSourceInfoPanel>("", build.buildItem);
                break;
            case BarbarinFieldBuildItem or RewardBoxFieldItem:
                PanelMgr.instance.OpenPanel<NewFieldAiInfoPanel>("", build.buildItem);
                break;
            case PlayerMainCity when build.Node.Find("Event")?.Contains(Stage.Current.Mouse.Position) == true:
                MainPanel.instance?.OnClickCityFieldBtn();
                break;
        }
    }

    // ---- what lies under a point of the screen ----

    public bool IsClickActive(Vector2 ScreenPoint) => !ClickCheck.Children.Any(covered => covered.Contains(ScreenPoint));

    IEnumerable<RebelFieldItemCompt> ShownRebels => AllRebels.Where(rebel => rebel.Node.Active);

    /// <summary>What is written over the map comes first, then what stands in front, and last the ground around it.</summary>
    FieldBuildForComponent? BuildSeenAt(Vector2 point)
    {
        const float reach = 450;        // of a site's picture and badge; looking closer at all sites would cost too much in every frame
        var place = MapImg.ToLocal(point);
        var near = fieldsComp.FindAll(build => Vector2.Distance(build.buildItem.ItemCellterPos, place) < reach);
        return near.Find(build => build.IsNamedAt(point))
            ?? near.FindAll(build => build.IsSeenAt(point)).MaxBy(build => build.Node.Index)
            ?? BuildAt(CellAt(point));
    }

    RebelFieldItemCompt? RebelAt(Vector2 point) => ShownRebels.FirstOrDefault(rebel => rebel.IsInBround(point));

    /// <summary>In a crowd, the troop that was picked by its head is the one that is meant.</summary>
    IEnumerable<FieldArmyItem> ArmiesAt(Vector2 point) =>
        armyItems.Where(army => army.Node.Active && army.IsInBround(point)).OrderByDescending(army => army.troops.TroopsNum == FocusTroopNum);

    FieldArmyItem? FreeArmyAt(Vector2 point) => TroopsIsInFightingAction(FocusTroopNum)
        ? null
        : ArmiesAt(point).FirstOrDefault(army => !TroopIsInFightBattle(army.troops.TroopsNum));

    FieldBuildForComponent? ShownBuildAt(Vector2Int cell) => fieldsComp.Find(build => build.Node.Active && build.buildItem.IsInIt(cell));
}
