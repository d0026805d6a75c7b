/*
 * Drives one troop by taps and drags and compares three views of it: the figure on the map, the
 * client's troop data and the server's own reckoning. A drag is split into Hold, which leaves the
 * pointer pressed, and Drop, which lets go and waits for the answer, so that a test can look at
 * the planned way in between. Watch moves time on in seconds with a round trip after each, and
 * WatchUntil repeats that until a state is reached. VisitCity lets time pass while no map exists.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A troop is sent over the field with the pointer, and the server answers.</summary>
public sealed class MarchTests : MarchRun
{
    /// <summary>The server counts in whole cells.</summary>
    const float HalfACell = 40;

    static FieldBuildItem Farm => FieldBuildMapMgr.instance.fbItems.Find(item => item.FBType == FieldBuildItem.Farm)!;
    static Vector2 OnScreen(Vector2 place) => Map.MapImg.ToScreen(place);

    Vector2 ServersPlace()
    {
        Vector2 place = default;
        server.Game.Do(game => place = game.Troops.PlaceOf(lord, First));
        return place;
    }

    /// <summary>
    /// Selecting by the portrait may move the view, so time is given for that before a drag starts
    /// from the troop's place on the screen.
    /// </summary>
    void TapHead()
    {
        Tap(MainPanel.instance!.skin.Need($"UseTeamListTran/UseTeamList/UseTeamContent/{First}/HeadImg"));
        Play(0.6f);
        RoundTrip();
    }

    /// <summary>Takes the troop where it stands, and holds it over a place.</summary>
    void Hold(Vector2 place)
    {
        // Moves by way of the midpoint, so that the pointer travels as in a drag and does not
        // leap. The three frames give the map time to search the way.
        var from = OnScreen(Army.NowPos);
        stage.Press(from);
        stage.Move((from + OnScreen(place)) / 2);
        stage.Move(OnScreen(place));
        for (int i = 0; i < 3; i++)
            stage.Advance();
    }

    void Drop()
    {
        stage.Release();
        stage.Advance();
        RoundTrip();
    }

    void SendToFarm()
    {
        TapHead();
        Hold(Farm.ItemCellterPos);
        Drop();
    }

    /// <summary>Both clocks run side by side.</summary>
    void Watch(int seconds)
    {
        for (int i = 0; i < seconds; i++)
        {
            // One second at a time, so that the news of each second reaches the client before the
            // next begins.
            Pass(1);
            RoundTrip();
        }
    }

    /// <summary>
    /// Waits for the state and for ReadyOver together, as the data can change before the figure has
    /// finished. After 90 seconds it gives up, and the check then fails with the values it found.
    /// </summary>
    void WatchUntil(int state)
    {
        for (int second = 0; second < 90 && (Troop.TroopsState != state || !Army.ReadyOver); second++)
            Watch(1);
        Assert.Equal((state, true), (Troop.TroopsState, Army.ReadyOver));
    }

    /// <summary>
    /// The map must really be gone while the time passes, so that the reopened one has to place the
    /// troop from what the server tells it.
    /// </summary>
    void VisitCity(int seconds)
    {
        MainPanel.instance!.OnClickCityFieldBtn();
        RoundTrip();
        Assert.Null(NewFieldBuildPanel.instance);
        Skip(TimeSpan.FromSeconds(seconds));
        OpenField();
    }

    [Fact]
    public void Picking_a_troop_closes_the_pane_of_a_resource_point()
    {
        NewFieldBuildPanel.instance!.TryShowInfo(Farm.AbsPos, true);
        Play(0.5f);
        Assert.NotNull(NewSourceInfoPanel.instance);
        TapHead();
        Assert.Null(NewSourceInfoPanel.instance);
    }

    [Fact]
    public void A_troop_is_dragged_to_a_farm_stopped_sent_on_and_called_back_with_its_goods()
    {
        Assert.False(Army.Node.Active);
        TapHead();
        Assert.True(Army.Btns.Visible);

        Hold(Farm.ItemCellterPos);
        // Copied before the drop, which empties the planned lines. The real march must then begin
        // with the very same corners.
        var promised = Map.tempLine.ConvertAll(line => line.startPos);
        Assert.Equal((true, Map.tempLine[^1].endPos), (Map.CanEndFlag.Visible, Map.CanEndFlag.Position));
        Drop();
        Assert.Equal(promised, Army.ways.Take(promised.Count).Select(way => way.StartPos));
        Assert.Equal((0, false, true), (Map.tempLine.Count, Map.CanEndFlag.Active, Army.TimeTickBack.Visible));
        Assert.Equal(Farm.GetRightCenterRealPos(), Flag!.Position);

        Watch(4);
        Tap(Army.ClickBound);
        Tap(Army.StayRect);
        RoundTrip();
        var halted = Army.NowPos;
        Watch(2);
        // Once the troop is halted, the figure must not move for two seconds, and the server's
        // place and the client's Post must agree exactly.
        Assert.Equal((TroopState.Standing, halted, ServersPlace(), true), (Troop.TroopsState, Army.NowPos, Troop.Post, Map.MapScroll.Enabled));
        Assert.EndsWith("_1", Clip);
        Assert.Empty(Lines);

        VisitCity(30);
        Assert.True(Army.Node.Visible);
        // Allows 2 x 40 = 80 units, a whole cell, because the reopened map knows only the server's
        // place.
        AssertNear(halted, Army.NowPos, 2 * HalfACell);
        Hold(Farm.ItemCellterPos);
        Drop();
        WatchUntil(TroopState.Stationed);
        Assert.Equal((false, null), (Army.Node.Active, Flag));

        Pass(5);        // a rich lord's troop soon empties this farm
        TapHead();
        Assert.Same(Farm, NewSourceInfoPanel.instance!.item);
        // The food must be unchanged while the troop is on its way back, and more only once it is
        // home.
        long food = Player.Instance.FoodCount;
        Play(0.5f);
        Tap(NewSourceInfoPanel.instance.TurnBackBtn.Node);
        RoundTrip();
        Assert.Equal((TroopState.Marching, true, food), (Troop.TroopsState, Army.Node.Visible, Player.Instance.FoodCount));
        WatchUntil(TroopState.Home);
        Assert.True(Player.Instance.FoodCount > food);
    }

    [Fact]
    public void A_march_goes_on_while_the_city_is_shown_and_over_a_restart()
    {
        SendToFarm();
        var gate = Army.NowPos;
        VisitCity(3);
        // Near the server's place and yet more than 40 units from the gate: the march went on
        // unseen and did not start afresh.
        AssertNear(ServersPlace(), Army.NowPos, HalfACell);
        Assert.True(Vector2.Distance(gate, Army.NowPos) > HalfACell);

        Watch(2);
        var before = ServersPlace();
        Restart();
        OpenField();
        AssertNear(before, Army.NowPos, HalfACell);
        Assert.True(Army.TimeTickBack.Visible);
        WatchUntil(TroopState.Stationed);
    }

    [Fact]
    public void A_troop_that_is_called_back_turns_round_without_a_jump()
    {
        SendToFarm();
        Watch(4);
        Tap(Army.ClickBound);
        // Holds back the answer to the recall, so that the troop walks on for a while under its
        // old order. That is the situation in which a jump could show.
        game.HoldsReplies = true;
        Tap(Army.BackWayRect);
        Play(0.5f);
        var (before, way) = (Army.NowPos, Army.ways[0]);
        game.HoldsReplies = false;
        // Notes the place at each look until the first stretch of the way is a new one, so before
        // ends as the last place on the old way. The turn may then move the troop by 4 units at
        // most.
        Until(() =>
        {
            if (Army.ways[0] != way)
                return true;
            before = Army.NowPos;
            return false;
        });
        AssertNear(before, Army.NowPos, 4);
        WatchUntil(TroopState.Home);
        Assert.False(Army.Node.Active);
    }

    [Fact]
    public void The_way_ahead_is_searched_only_when_a_cell_changes_and_ends_at_no_obstacle()
    {
        TapHead();
        Hold(Farm.ItemCellterPos);
        var line = Map.tempLine[0];
        // The pointer moves 70 units without a new search being due, so the line must be the same
        // object and not merely an equal one.
        stage.Move(OnScreen(Farm.ItemCellterPos + new Vector2(70, 0)));
        Play(0.3f);
        Assert.Same(line, Map.tempLine[0]);

        var obstacle = MapGrid.CentreOf(FieldBuildMapMgr.instance.bounds[0].AbsPos);
        // Brings the obstacle to the middle of the view: a place times the scale, with its sign
        // turned, is the shift that puts it at the origin.
        Map.Content.Position = -obstacle * Map.MapScale;
        stage.Move(OnScreen(obstacle));
        Play(0.3f);
        Assert.Equal((0, false, true), (Map.tempLine.Count, Map.CanEndFlag.Active, Map.CanNotEndFlag.Active));
        Drop();
        Assert.Single(Tips);
        Assert.Equal((TroopState.Home, false), (Troop.TroopsState, Army.Node.Active));
    }

    [Fact]
    public void A_troop_that_is_let_go_over_the_main_screen_stays()
    {
        TapHead();
        var button = MiddleOf(MainPanel.instance!.CityBtn.Node);
        // The button's place on the screen is turned into a place on the map, since Hold takes map
        // places and turns them back.
        Hold(Map.MapImg.ToLocal(button));
        Assert.Equal((0, false), (Map.tempLine.Count, Map.CanEndFlag.Active));
        Drop();
        Assert.Equal((TroopState.Home, NewFieldBuildPanel.NoTroop, true), (Troop.TroopsState, Map.FocusTroopNum, Map.MapScroll.Enabled));
        Assert.NotNull(NewFieldBuildPanel.instance);
    }

    [Fact]
    public void The_pane_of_a_farm_asks_at_each_news_of_it_but_not_without_end()
    {
        isOneSided = true;
        var asked = new List<string>();
        server.Game.Do(game => game.Requests.Heard += asked.Add);
        Open<NewSourceInfoPanel>(Farm);
        // Counted after the pane has opened, so its first questions are left out. Ten pushes, one
        // a second, may then lead to just two requests.
        int level = ((SourceFieldBuildItem)Farm).SourceLv, before = asked.Count;
        for (int second = 0; second < 10; second++)
        {
            Push("OneSourcesInfoBack", Farm.Num, Farm.FBType, 1, level, 0);
            Play(1);
        }
        RoundTrip();
        Assert.Equal(2, asked.Skip(before).Count(request => request == "CSLogic_RequestFieldBuildInfo"));
    }

    [Fact]
    public void A_troop_that_reaches_its_farm_while_it_is_held_stays_there()
    {
        SendToFarm();
        Watch(2);
        var view = Map.Content.Position;
        // The pointer is held over another place when the troop arrives. From then on neither a
        // further move nor the release may plan a way, give an order or shift the view.
        var elsewhere = Army.NowPos + new Vector2(0, -200);
        Hold(elsewhere);
        Assert.NotEmpty(Map.tempLine);
        WatchUntil(TroopState.Stationed);
        stage.Move(OnScreen(elsewhere) + Vector2.One);
        Play(0.2f);
        Assert.Empty(Map.tempLine);
        Drop();
        Assert.Equal(TroopState.Stationed, Troop.TroopsState);
        AssertNear(view, Map.Content.Position, 5);
    }

    [Fact]
    public void A_commander_without_soldiers_stays_at_home()
    {
        isOneSided = true;
        // Emptied in the client's own data, so the drag must end in a single message and leave the
        // troop at home.
        Troop.GetTroopsHeroList().ForEach(hero => hero.SoldierCount = 0);
        SendToFarm();
        Assert.Single(Tips);
        Assert.Equal(TroopState.Home, Troop.TroopsState);
    }
}
