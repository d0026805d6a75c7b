/*
 * Plays the field map by touch: picking troops in the strip, dragging them to sites, panning,
 * zooming and tapping, with the server's answers in between. Open enters the field, LookAt brings
 * a site into view, Carry picks up the first troop and holds it over a point, and LetGo drops it
 * and waits for the order to be answered. Points on the screen depend on where the view stands, so
 * they have to be worked out after the view has moved. Other tests push messages to see how the
 * map takes news about its sites.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The field map under the player's hand. The rich lord's first troop is at home.</summary>
public sealed class FieldMapTests() : HudRun(rich: true)
{
    static NewFieldBuildPanel Map => NewFieldBuildPanel.instance!;
    static Troops First => Player.Instance.TroopsList[0];
    static Node Pane => NewSourceInfoPanel.instance!.skin.Need("BgImg/Content");
    /// <summary>
    /// Half the size of the screen, so Middle.X * 2 is its right edge.
    /// </summary>
    static Vector2 Middle => Stage.Current.RootToScreen(default);
    /// <summary>
    /// The point of the map under the middle of the screen. Comparing it before and after a drag
    /// tells whether the view has moved.
    /// </summary>
    static Vector2 InView => Map.MapImg.ToLocal(Middle);

    static FieldBuildForComponent Site(int kind, int number) => Map.fieldsComp.Single(build => build.buildItem.FBType == kind && build.buildItem.Num == number);
    /// <summary>
    /// Searched again at each use, and a point where a troop gathers no longer counts. A test that
    /// needs the same point later has to keep it in a variable.
    /// </summary>
    static FieldBuildForComponent FreePoint => Map.fieldsComp.First(build => build.buildItem is SourceFieldBuildItem { SourceLv: >= 3 } && !build.Node.Need("StateImg").Active);
    static Vector2 OnScreen(FieldBuildForComponent site) => Map.MapImg.ToScreen(site.buildItem.ItemCellterPos);

    void Open()
    {
        Hud.GoToField();
        RoundTrip();
    }

    void LookAt(FieldBuildForComponent site)
    {
        Map.CameraMoveToPos(site.buildItem.ItemCellterPos, true);
        // The view needs time to arrive; a screen point worked out earlier would miss the site.
        Wait(0.6f);
    }

    void TapSite(FieldBuildForComponent site)
    {
        LookAt(site);
        TapAt(OnScreen(site));
        RoundTrip();
    }

    void Pick(Troops troop) => Tap(Hud.skin.Need($"UseTeamListTran/UseTeamList/UseTeamContent/{troop.TroopsNum}/HeadImg"));

    /// <summary>Picks the first troop in the strip, and holds it over a point of the screen.</summary>
    void Carry(Func<Vector2> to)
    {
        // Picking may move the view, so the target is passed as a function and worked out only
        // once the troop is held.
        Pick(First);
        Wait(0.6f);
        stage.Press(Map.ArmyOf(First.TroopsNum)!.Node.ToScreen(default));
        stage.Move(to());
        Wait(0.1f);
    }

    void LetGo()
    {
        stage.Release();
        // One frame for the map to see the release, and only then the wait for the server's answer
        // to the order.
        stage.Advance();
        RoundTrip();
    }

    [Theory]
    [InlineData(FieldBuildItem.Tower, 0, 190, true)]
    [InlineData(FieldBuildItem.Tower, 70, 190, false)]      // the ground behind it
    [InlineData(FieldBuildItem.Fortress, 0, -6, true)]      // its level
    public void What_is_seen_under_a_troop_counts_not_the_ground_behind_it(int kind, float x, float y, bool isSite)
    {
        Open();
        var site = Map.fieldsComp.First(build => build.buildItem.FBType == kind && build.Node.Active);
        Carry(() => Middle);
        // Puts the site in the middle of the screen: its place on the map, scaled and negated, is
        // where the content has to lie.
        Map.Content.Position = -site.buildItem.ItemCellterPos * Map.MapScale;
        var point = site.Node.ToScreen(new(x, y));
        stage.Move(point);
        Wait(0.1f);
        // Over the tower's picture the target is the tower's own cell. At 70 to the side the
        // picture is missed, and the cell of the ground under that point counts.
        Assert.Equal(isSite ? site.buildItem.AbsPos : MapGrid.CellAt(Map.MapImg.ToLocal(point)), Map.LookEndV2);
        Assert.Equal(isSite, site.Node.Need("FocusImg").Active);
        // Dropped on a button of the HUD and not on the map, so that the drag ends away from the
        // site before it is tapped.
        stage.Move(MiddleOf(Hud.CityBtn.Node));
        LetGo();
        if (isSite && kind == FieldBuildItem.Fortress)
        {
            TapAt(site.Node.ToScreen(new(x, y)));
            Assert.Same(site.buildItem, NewFieldAiInfoPanel.instance!.args[0]);
        }
    }

    [Fact]
    public void A_troop_is_dragged_to_a_point_gathers_there_and_is_called_back()
    {
        // Set before the field is opened, so the drag is tried on a map that begins zoomed out.
        Settings.Set("fieldSize", 0.4f);
        Open();
        // Kept, because once the troop gathers here FreePoint would give another site.
        var point = FreePoint;
        Carry(() => OnScreen(point));
        Assert.True(point.Node.Need("FocusImg").Active && Map.CanEndFlag.Active);
        Assert.NotEmpty(Map.tempLine);
        LetGo();
        Assert.Equal(TroopState.Marching, First.TroopsState);
        Assert.False(point.Node.Need("FocusImg").Active || Map.CanEndFlag.Active);
        Assert.True(Map.MapScroll.Enabled);

        Pass(60);
        RoundTrip();
        Assert.True(point.Node.Need("StateImg").Active);
        TapSite(point);
        Assert.Equal("采集中", Shown(Pane, "SourceState/GetSourceInfoText"));
        string load = Shown(Pane, "HeroState/CarryCountText");
        Pass(30);
        RoundTrip();
        // The load on the open pane has to grow with time, without the pane being opened again.
        Assert.NotEqual(load, Shown(Pane, "HeroState/CarryCountText"));

        Tap(Pane.Need("TurnBackBtn"));
        RoundTrip();
        Assert.True(Pane.Need("CollectionBtn").Active);
        Assert.Equal("- -", Shown(Pane, "SourceState/NeadTimeTickText"));
        Assert.False(point.Node.Need("StateImg").Active);
        // The kind of the site is also the id of the goods it yields.
        Assert.Equal(point.buildItem.FBType, Assert.Single(lord.OutingOf(First.TroopsNum)!.Goods).PropId);

        Tap(Pane.Need("CollectionBtn"));
        Assert.Null(NewSourceInfoPanel.instance);
        Assert.True(Hud.ChoosingTroops);
    }

    /// <summary>
    /// Each row leaves the gatherer in another way. Whichever it was, a drag over the ground must
    /// then move the view and leave him gathering.
    /// </summary>
    [Theory]
    [InlineData("a tap beside his pane")]
    [InlineData("the button to gather")]
    [InlineData("a task")]
    public void A_pan_is_no_order_to_a_troop_that_the_player_has_turned_away_from(string by)
    {
        Open();
        var gatherer = Player.Instance.TroopsList.Find(troop => troop.TroopsState == TroopState.Stationed)!;
        Pick(gatherer);
        Wait(0.6f);
        var pane = NewSourceInfoPanel.instance!;
        if (by == "a tap beside his pane")
            TapAt(Middle - new Vector2(0, 200));
        else if (by == "the button to gather")
        {
            pane.OnClickCollectionBtn();
            Hud.OverChoosingTroops();
        }
        else
        {
            pane.OnClickBackBtn();
            Map.FocusOnTarget(NewFieldBuildPanel.FortressTargets);
        }
        Wait(0.6f);

        var before = InView;
        // Pressed to the side of the middle, away from the troop the view has gone to.
        stage.Press(Middle + new Vector2(-100, 150));
        stage.Move(Middle + new Vector2(-50, 150));
        stage.Move(Middle + new Vector2(0, 150));
        LetGo();
        Assert.Equal(TroopState.Stationed, gatherer.TroopsState);
        Assert.NotEqual(before, InView);
    }

    [Fact]
    public void A_troop_that_was_picked_by_its_head_is_the_one_that_is_dragged_whoever_stands_on_its_cell()
    {
        isOneSided = true;
        Open();
        var marcher = Player.Instance.TroopsList.FindLast(troop => troop.TroopsState == TroopState.Marching)!;
        var (picked, other) = (Map.ArmyOf(marcher.TroopsNum)!, Map.armyItems.First(army => army.troops != marcher));
        Pick(marcher);
        Wait(0.6f);
        // Both figures now share one cell, so the map can not tell from the place alone which is
        // meant. Neither a tap nor a press may pass the choice to the other.
        other.Node.Active = true;
        other.Place(picked.NowPos);
        TapAt(picked.Node.ToScreen(default));
        Assert.Equal(marcher.TroopsNum, Map.FocusTroopNum);
        stage.Press(picked.Node.ToScreen(default));
        Assert.Equal(marcher.TroopsNum, Map.FocusTroopNum);
        stage.Release();
    }

    [Fact]
    public void Beside_a_picked_troop_but_within_its_ring_a_drag_is_its_own_and_a_tap_lets_it_go()
    {
        Open();
        var marcher = Player.Instance.TroopsList.Find(troop => troop.TroopsState == TroopState.Marching)!;
        Pick(marcher);
        Wait(0.6f);
        // Worked out at each call, because the troop is marching and its place on the screen
        // changes.
        Vector2 Beside() => Map.ArmyOf(marcher.TroopsNum)!.Node.ToScreen(new(74, 0));
        var view = Map.Content.Position;
        stage.Press(Beside());
        stage.Move(Middle + new Vector2(200, 100));
        Wait(0.1f);
        // The view has not moved and one of the end flags is up, so the drag was taken as the
        // troop's and not as a pan.
        Assert.Equal((marcher.TroopsNum, view, true), (Map.FocusTroopNum, Map.Content.Position, Map.CanEndFlag.Active || Map.CanNotEndFlag.Active));
        stage.Move(MiddleOf(Hud.CityBtn.Node));
        LetGo();

        Pick(marcher);
        Wait(0.6f);
        TapAt(Beside());
        Assert.Equal((NewFieldBuildPanel.NoTroop, true), (Map.FocusTroopNum, Map.MapScroll.Enabled));
    }

    [Fact]
    public void A_troop_on_the_march_that_is_picked_in_the_city_is_shown_where_it_is_now()
    {
        var marcher = Player.Instance.TroopsList.Find(troop => troop.TroopsState == TroopState.Marching)!;
        // Time passes while the field is closed. The troop must be shown where it has got to by
        // now, and the view has to go there with it.
        Pass(20);
        Pick(marcher);
        RoundTrip();
        Wait(0.6f);
        Assert.InRange(Vector2.Distance(Map.ArmyOf(marcher.TroopsNum)!.NowPos, InView), 0, 100);
    }

    [Fact]
    public void The_wheel_zooms_while_a_troop_is_carried()
    {
        Open();
        Carry(() => Middle + new Vector2(200, 100));
        float before = Map.MapScale.X;
        stage.Wheel(-1);
        Wait(1);
        Assert.True(Map.MapScale.X < before);
    }

    [Fact]
    public void A_lord_without_an_army_is_told_so_and_gets_no_empty_choice()
    {
        isOneSided = true;
        Open();
        Player.Instance.TroopsList.Clear();
        Hud.UpdateTroopsShow();
        TapSite(FreePoint);
        Tap(Pane.Need("CollectionBtn"));
        Assert.False(Hud.UIMask.Active);
        Assert.Contains(Stage.Find("Canvas/Tips")!.Children, tip => tip.Need<Text>("Text").Content.Contains("还没有队伍"));
    }

    [Fact]
    public void A_pan_sends_nobody_away_whoever_was_picked_before_and_a_gatherer_is_dragged_from_his_farm()
    {
        Open();
        var gatherer = Player.Instance.TroopsList.Find(troop => troop.TroopsState == TroopState.Stationed)!;
        // One troop at home and one that gathers. Only the gatherer is sure to have a pane to
        // close, hence the null check.
        foreach (var troop in new[] { First, gatherer })
        {
            Pick(troop);
            RoundTrip();
            Wait(1);
            NewSourceInfoPanel.instance?.OnClickBackBtn();
            var (state, view) = (troop.TroopsState, InView);
            stage.Press(Middle + new Vector2(-100, 150));
            stage.Move(Middle + new Vector2(0, 150));
            LetGo();
            Assert.Equal(state, troop.TroopsState);
            Assert.NotEqual(view, InView);
        }

        Pick(gatherer);
        RoundTrip();
        Wait(1);
        NewSourceInfoPanel.instance!.OnClickBackBtn();
        // The press now lies on the farm itself and not on the ground beside it. That is what
        // makes the drag an order and not a pan.
        stage.Press(OnScreen(Map.focusBuild!));
        stage.Move(Middle + new Vector2(200, 100));
        Wait(0.1f);
        LetGo();
        Assert.Equal(TroopState.Marching, gatherer.TroopsState);
    }

    [Fact]
    public void A_drag_that_ends_under_a_window_gives_no_order_and_leaves_nothing_behind()
    {
        Open();
        Carry(() => Middle + new Vector2(200, 100));
        // Opened while the troop is still held, so the release falls on the window and not on the
        // map.
        Panels.OpenPanel<PackPanel>();
        LetGo();
        Assert.Equal(TroopState.Home, First.TroopsState);
        Assert.False(Map.isDrag || Map.CanEndFlag.Active || Map.CanNotEndFlag.Active);
        Assert.Empty(Map.tempLine);
    }

    [Fact]
    public void A_troop_held_at_the_edge_moves_the_view_to_the_end_of_the_map_and_no_further()
    {
        Open();
        Carry(() => new(Middle.X * 2 - 10, Middle.Y));
        Wait(3);
        // The troop is held 10 from the right edge, which makes the view glide. After three
        // seconds the screen's right edge must lie on the map's border at 2048 and not beyond.
        Assert.Equal(2048, Map.MapImg.ToLocal(new(Middle.X * 2, Middle.Y)).X, 1f);
    }

    [Fact]
    public void Taps_open_the_pane_close_it_and_enter_the_city()
    {
        Open();
        TapSite(FreePoint);
        Click(Middle);      // the other half of a double click
        Assert.Equal("空闲中", Shown(Pane, "SourceState/GetSourceInfoText"));
        Wait(0.6f);
        // The free point still lies in the middle. With the pane open this tap closes it; with
        // clicks locked, the same tap further down must not open it again.
        TapAt(Middle);
        Assert.Null(NewSourceInfoPanel.instance);

        Map.IsNewGuidLockClick = true;
        TapAt(Middle);
        Assert.Null(NewSourceInfoPanel.instance);
        Map.IsNewGuidLockClick = false;

        TapSite(Site(FieldBuildItem.City, 1));
        Assert.Null(NewFieldBuildPanel.instance);
        Assert.NotNull(CityPanel.instance);
    }

    [Fact]
    public void A_leaders_icon_takes_the_place_of_an_open_pane()
    {
        Open();
        var leader = Site(FieldBuildItem.Leader, 1);
        Map.TryShowInfo(FreePoint.buildItem.AbsPos, true);
        LookAt(leader);
        // The pane of the free point is still open, and this tap has to close it as well as open
        // the leader's.
        Tap(leader.Node.Need("BossBtn"));
        Assert.Null(NewSourceInfoPanel.instance);
        Assert.Same(leader.buildItem, NewFieldAiInfoPanel.instance!.ai);
    }

    [Fact]
    public void A_troop_that_comes_home_from_a_siege_can_be_sent_from_the_open_field()
    {
        const int town = 8;
        SampleGame.Besiege(server, lord, town);
        RoundTrip();
        Open();
        // A troop at a siege has no figure on the field. The drag below works only if its return
        // creates one.
        Assert.Null(Map.ArmyOf(First.TroopsNum));
        server.Game.Do(game => game.Sieges.At(town)!.Siege.End = game.Clock.Now);
        Skip(TimeSpan.FromSeconds(2));
        Wait(2);
        Panels.CloseOtherPanel();       // what it has brought
        var point = FreePoint;
        LookAt(point);
        Carry(() => OnScreen(point));
        LetGo();
        Assert.Equal(TroopState.Marching, First.TroopsState);
    }

    [Fact]
    public void A_target_is_shown_when_its_own_list_comes_and_only_once()
    {
        // Held back so that the wish for a target is made before any list has come.
        game.HoldsReplies = true;
        Hud.GoToField()!.FocusOnTarget(NewFieldBuildPanel.SourceTargets);
        // An empty list of another kind must not be taken as the answer, so the view stays at
        // zero.
        Push("BarbarinsInfoBack", 0);
        Wait(1);
        Assert.Equal(0, InView.Length(), 1f);

        RoundTrip();
        Wait(1);
        var nearest = Map.fieldsComp.Where(build => build.buildItem is SourceFieldBuildItem).MinBy(build => build.Node.Position.Length())!;
        Assert.Equal(0, Vector2.Distance(nearest.Node.Position, InView), 1f);
        // The nearest to the map's zero point is shown and is the only one marked.
        Assert.Equal([nearest], Marked());

        // Asking again passes on to other sites, and the mark moves with the view. A list that
        // comes later must not pull the view back to a target.
        Map.FocusOnTarget(NewFieldBuildPanel.SourceTargets);
        Map.FocusOnTarget(NewFieldBuildPanel.SourceTargets);
        Wait(1);
        var next = InView;
        Assert.True(Vector2.Distance(nearest.Node.Position, next) > 100);
        Push("SourcesInfoBack", 0);
        Wait(1);
        Assert.Equal(next, InView);
        Assert.True(Map.MapScroll.Enabled);
        Assert.NotSame(nearest, Assert.Single(Marked()));
        Wait(8);
        Assert.Empty(Marked());

        // Looks at the sites anew at each call. Find is used because not every site need have such
        // a mark.
        IEnumerable<FieldBuildForComponent> Marked() => Map.fieldsComp.Where(build => build.Node.Find("FocusImg") is { Active: true });
    }

    [Fact]
    public void News_of_unknown_sites_are_skipped_and_a_fortress_grows_with_its_level()
    {
        Open();
        // Three entries of three values: number, whether it is there, and level. 99 is unknown and
        // is skipped without losing the two after it; site 1 is there at level 7, and site 2 is
        // not.
        Push("BarbarinsInfoBack", 3, 99, 1, 1, 1, 1, 7, 2, 0, 3);
        stage.Advance();
        var fortress = Site(FieldBuildItem.Fortress, 1).Node;
        Assert.Equal("等级7", Shown(fortress, "Lv/LvText"));
        Assert.EndsWith("barbarnBig", fortress.Need<Image>("SourceImg").Sprite);
        Assert.False(Site(FieldBuildItem.Fortress, 2).Node.Active);

        Push("RequestAllSourceLv", 1, FieldBuildItem.Quarry, 2, 9);
        Push("RequestAllBossId", 1, 1, 4);
        stage.Advance();
        Assert.Equal("等级9", Shown(Site(FieldBuildItem.Quarry, 2).Node, "Lv/LvText"));
        Assert.Equal(Function.Instance.GetArmyHeadImgPath(4, 1, 1, 1), Site(FieldBuildItem.Leader, 1).Node.Need<Image>("BossBtn/BossIcon").Sprite);
    }

    [Fact]
    public void A_leader_counts_down_to_his_return_except_during_a_fight_and_the_server_is_told_once()
    {
        List<string> told = [];
        // Listens from before the field is opened, so that no request about the leader is missed.
        server.Game.Requests.Heard += told.Add;
        Open();
        var leader = Site(FieldBuildItem.Leader, 2);
        var box = (RewardBoxFieldItem)leader.buildItem;
        Push("OneBossInfoBack", 2, 1, 1, 500, 0, 3600);
        Wait(1.1f);
        stage.Update(0, pause: 1200);
        // 3,600 less 1.1 seconds of waiting and 1,200 of pause is about 2,399. The pause has to
        // count although no frame ran in it.
        Assert.InRange(box.flushTime, 2397, 2399);

        Push("OneBossInfoBack", 2, 1, 1, 500, 0, 3);
        Wait(1.1f);
        Assert.False(leader.Node.Need("BossBtn").Active);

        var side = new FightActionInfo { MaxSoilderCount = 500 };
        leader.ReadyFightAction(side);
        // Two fights are made ready, so the end of the first leaves the leader in the other.
        leader.ReadyFightAction(side);
        leader.PlayFightAnimation(1);
        leader.PlayFightWordAction(1, new(1, 5, 100, 400, 50));
        Assert.Equal(2, Map.ArtwordTrans.Children.Count);
        leader.EndFightAction(1);
        Wait(6);
        // Only 3 seconds were left and more than 7 have passed, yet he stays away as long as a
        // fight is still going on.
        Assert.False(leader.Node.Need("BossBtn").Active);
        Assert.Empty(Map.ArtwordTrans.Children);

        leader.EndFightAction(1);
        Wait(8);
        RoundTrip();
        Assert.True(leader.Node.Need("BossBtn").Active);
        // Other requests may be in the list, but this one has to be there exactly once.
        Assert.Single(told, "CSLogic_BossFlushOkSure");
        Assert.Equal(box.MaxSoilderCount, box.SoilderCount);      // as the server has answered for this one
    }
}
