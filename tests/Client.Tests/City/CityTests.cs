/*
 * Checks the city itself: what stands in it, upgrades with their bars and windows, moving and
 * placing, and the map's zoom. Most tests act by taps and drags and then compare the client's
 * building, its object and the lord on the server. The server's clock stands unless a test moves
 * it, so Pass runs both sides while plain frames run the client alone. Tests that change one side
 * only set isOneSided, because otherwise the comparison at the end would fail.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class CityTests : CityRun
{
    static int PiecesOf(int type) => Player.Instance.DecBuildList.Find(d => d.DecType == type)!.POSList.Count;

    /// <summary>
    /// The bars lie together in a layer of their own and not under their buildings, and are found
    /// by the object's name.
    /// </summary>
    static Node? BarOf(Node obj) => City.Di.Find($"Times/{obj.Name}SliderBtn");

    [Fact]
    public void Everything_stands_once_though_answers_and_pushes_come_again()
    {
        Panels.ClosePanel("CityPanel");
        Assert.Empty(MeshInfo.Instance.MapBulidList);
        Panels.OpenPanel<CityPanel>();
        GameMgr.Ask("CSLogic_GetAllBuildUpTime");
        var hall = Building(BuildTypeEnum.ShiZhengTing);
        // Buildings and decorations come a second time before the city is known to be drawn, so
        // repeats may fall into the drawing.
        City.AddNewBuild(hall);
        City.AddNewBuild(Player.Instance.DecBuildList[0]);
        Until(() => City.IsDrawn);
        RoundTrip();

        var names = Objects.Children.Select(o => o.Name).ToList();
        Assert.Equal(names.Distinct(), names);
        // Gate and watchtower are parts of the wall and have no object of their own here. Every
        // piece of a decoration counts as one.
        int buildings = Player.Instance.BuildList.Count(b => b.BulidType is not (BuildTypeEnum.ChengMen or BuildTypeEnum.JingJieTa));
        Assert.Equal(buildings + Player.Instance.DecBuildList.Sum(d => d.POSList.Count), names.Count);
        Assert.Equal(names.Count, MeshInfo.Instance.MapBulidList.Count);
        // Each plot is tested where it already stands, so it must not be in its own way, and any
        // overlap with another would show.
        Assert.All(MeshInfo.Instance.MapBulidList, plot => Assert.True(MeshInfo.Instance.BulidIsCanDown(plot), $"{plot.BT} {plot.Cell}"));
    }

    [Fact]
    public void A_city_that_stands_shows_the_bar_of_a_work_that_only_the_list_of_times_tells()
    {
        var hall = Building(BuildTypeEnum.ShiZhengTing);
        Assert.Null(BarOf(ObjectOf(hall.BulidType)));
        // The upgrade is written straight into the lord and nothing is sent, so only the list
        // asked for below can tell the client.
        server.Game.Do(game =>
        {
            var raised = lord.Buildings.Find(building => building.Id == hall.BulidId)!;
            (raised.UpgradeEnd, raised.UpgradeSeconds) = (game.Clock.Now.AddMinutes(1), 60);
        });
        GameMgr.Ask("CSLogic_GetAllBuildUpTime");
        RoundTrip();
        Assert.NotNull(BarOf(ObjectOf(hall.BulidType)));
    }

    [Fact]
    public void The_upgrade_window_shows_the_building_as_it_stands_and_follows_the_stock()
    {
        isOneSided = true;
        Player.Instance.FoodCount = 1;
        Panels.OpenPanel<CityUpLvPanel>("", Building(BuildTypeEnum.ShiZhengTing));
        var window = CityUpLvPanel.instance!.skin;
        Until(() => window.Need("UpLvBtn").Visible);
        Assert.Equal(ObjectOf(BuildTypeEnum.ShiZhengTing).Need<Image>("Img").Sprite, window.Need<Image>("Img/Yard/Building").Sprite);
        // The cost is written in this colour while the stock doesn't cover it. One food is too
        // little, 9000 are enough.
        Assert.Contains("FF5858", Shown(window, "Need/List/Line(Clone)/Val"));
        string time = Shown(window, "UpLvBtn/Time_Val");
        OnServer(_ => lord.Send("SCLogic_BuildUpTimeBack", 999_999));       // a building of nobody
        Assert.Equal(time, Shown(window, "UpLvBtn/Time_Val"));

        Player.Instance.FoodCount = 9000;
        // Setting the field alone tells nobody. This call makes the open window look at the stock
        // again.
        Function.Instance.EventUpdate(PlayerValue.Food);
        stage.Advance();
        Assert.DoesNotContain("FF5858", Shown(window, "Need/List/Line(Clone)/Val"));
    }

    [Theory]
    [InlineData(Habit.None)]
    [InlineData(Habit.Repeats)]
    [InlineData(Habit.IsOverdue | Habit.IsSlower)]
    public void An_upgrade_from_the_tap_on_the_building_to_its_new_level(Habit habit)
    {
        // The same story has to hold under each of these habits of the server.
        habits.Add(habit);
        TapObject(ObjectOf(BuildTypeEnum.ShiZhengTing));
        Assert.NotNull(ObjectOf(BuildTypeEnum.ShiZhengTing).Find("RingMark"));
        Tap(City.Di.Need("MenuBtn/UpLvBtn"));
        Assert.Null(City.Di.Find("MenuBtn"));
        Assert.Null(ObjectOf(BuildTypeEnum.ShiZhengTing).Find("RingMark"));
        Until(() => CityUpLvPanel.instance!.skin.Need("UpLvBtn").Visible);
        Tap(CityUpLvPanel.instance!.skin.Need("UpLvBtn"));
        Assert.Null(CityUpLvPanel.instance);

        // Kept to the end: the upgrade has to change this object, not put another in its place.
        var hall = ObjectOf(BuildTypeEnum.ShiZhengTing);
        Until(() => BarOf(hall) is not null);
        stage.Advance();
        // Read now, while the bar is fresh, and checked further down after the bar has run out
        // once.
        string time = Shown(BarOf(hall)!, "TimeTxt");
        Tap(BarOf(hall)!);                                  // as good as the building itself
        Assert.NotNull(City.Di.Find("MenuBtn/AddSpeedBtn"));
        Assert.True(hall.Need("build").Active);

        // Only the client's clock runs: it asks too early, and the server's answer starts the bar again.
        for (int i = 0; i < 400; i++)
            stage.Advance(0.25f);
        Until(() => BarOf(hall) is not null);
        // The 400 frames of a quarter second were 100 seconds for the client and none for the
        // server, where the hall has not risen.
        Assert.Equal(1, lord.HallLevel);
        Assert.Matches(@"00:0\d:\d\d", time);

        Pass(100);
        Until(() => Building(BuildTypeEnum.ShiZhengTing).BulidLv == 2);
        Assert.Null(BarOf(hall));
        Assert.False(hall.Need("build").Active);
        Assert.Equal("City/1_2", hall.Need<Image>("Img").Sprite);
        Assert.Equal(2, lord.HallLevel);
    }

    [Fact]
    public void The_wall_shows_its_upgrades_on_all_its_parts_and_is_settled_once()
    {
        isOneSided = true;
        // An upgrade of the tower needs a higher hall. Only the server is told, as it is the
        // server that decides.
        lord.Buildings[0].Level = 5;
        var tower = Building(BuildTypeEnum.JingJieTa);
        GameMgr.Ask("CSLogic_UpBuild", tower.BulidId);
        Until(() => tower.UpReMainTime > 0);
        // One building with four parts, and each part has its own bar.
        Node[] towers = [City.tower1, City.tower2, City.tower3, City.tower4];
        Assert.All(towers, part => Assert.NotNull(BarOf(part)));
        Pass((int)tower.UpReMainTime + 1);
        Until(() => tower.BulidLv == 2 && towers.All(part => BarOf(part) is null));
        // Four bars end for one upgrade. If each of them settled it, the level would go past 2, so
        // the answers are awaited before it is read again.
        RoundTrip();
        Assert.Equal(2, tower.BulidLv);
    }

    [Fact]
    public void The_open_window_keeps_its_time_when_another_upgrade_ends()
    {
        var (hall, farm) = (Building(BuildTypeEnum.ShiZhengTing), Building(BuildTypeEnum.NongChang));
        server.Game.Do(game =>
        {
            foreach (var (id, seconds) in new[] { (hall.BulidId, 300), (farm.BulidId, 40) })
            {
                var building = lord.Buildings.Find(b => b.Id == id)!;
                (building.UpgradeEnd, building.UpgradeSeconds) = (game.Clock.Now.AddSeconds(seconds), seconds);
            }
        });
        Panels.OpenPanel<CityUpLvPanel>("", hall);
        RoundTrip();
        // The farm's 40 seconds end within this minute, while the hall has 300 - 60 = 240 left.
        Pass(60);
        Until(() => farm.BulidLv == 2);
        // About four minutes, a little less for the frames of the wait. The farm's end must not
        // have reset or replaced the hall's time.
        Assert.Matches(@"00:0(4:0[01]|3:\d\d)", Shown(CityUpLvPanel.instance!.skin, "UpTime/Slider/TimeText"));
    }

    [Fact]
    public void An_upgrade_that_the_player_has_started_outlasts_a_restart()
    {
        GameMgr.Ask("CSLogic_UpBuild", Building(BuildTypeEnum.ShiZhengTing).BulidId);
        RoundTrip();
        Restart();
        Assert.NotNull(BarOf(ObjectOf(BuildTypeEnum.ShiZhengTing)));
    }

    [Fact]
    public void A_restart_in_the_city_leaves_nothing_behind()
    {
        // The reset has to work in the middle of layout too, when the buildings can be dragged.
        MainPanel.instance!.LayoutBtn.On = true;
        GameMgr.Instance.ResetLoadGame();
        Assert.Null(CityPanel.instance);
        Assert.Empty(MeshInfo.Instance.MapBulidList);
        stage.Advance();
    }

    // ---- layout ----

    [Fact]
    public void A_building_moves_where_it_fits_and_goes_back_where_it_does_not()
    {
        var house = ObjectOf(BuildTypeEnum.JuMinLou);
        var build = Building(BuildTypeEnum.JuMinLou);
        var home = build.Post;
        MainPanel.instance!.LayoutBtn.On = true;
        TapObject(house);
        Drag(house, 0, -3);
        var moved = new Vector2Int(home.X, home.Y - 3);
        // The client's building gets its new place with the server's consent, so the server has it
        // by then.
        Until(() => build.Post == moved);
        Assert.Equal(moved, lord.Buildings.Find(b => b.Id == build.BulidId)!.Place);

        TapObject(house);
        Drag(house, 6, 3);                                  // onto its neighbour
        Assert.True(house.Need("NotCanMove").Active);
        // Tapping another building gives up the one in hand. It goes back to the place it was
        // moved to before, not to its first home.
        TapObject(ObjectOf(BuildTypeEnum.ShiZhengTing));
        Assert.Equal(MeshInfo.Instance.RetPost(moved), house.Position);
        Assert.False(house.Need("NotCanMove").Active);
        MainPanel.instance!.LayoutBtn.On = false;
        Assert.All(Objects.Children, o => Assert.False(o.Need<Drag_Map>("").Enabled));
    }

    [Fact]
    public void A_refused_move_puts_back_the_object_of_that_request()
    {
        isOneSided = true;
        // Before it a decoration is put away, which a server needn't answer.
        TapObject(Objects.Need("601_0"));
        City.Di.Need<Button>("MenuBtn/CallBackBtn").OnClick(null!);
        // Lets the answer arrive without handling it and then throws it away, so that one layout
        // request stays unanswered. The next answer, a refusal, must not be taken for the
        // decoration's.
        StandStillUntil(() => NetMgr.srvConn.msgDist.IsWaiting("SCLogic_LayoutBuildBack"));
        NetMgr.srvConn.msgDist.Clear();

        var house = ObjectOf(BuildTypeEnum.JuMinLou);
        var (at, cell) = (house.Position, Building(BuildTypeEnum.JuMinLou).Post);
        // A building only the server knows stands three cells off. The client thinks the ground
        // free and asks, and the server refuses.
        server.Game.Do(_ => lord.Buildings.Add(new() { Id = 5000, Type = 10, Place = new(cell.X, cell.Y - 3) }));   // the client doesn't know
        MainPanel.instance!.LayoutBtn.On = true;
        TapObject(house);
        Assert.NotEqual(at, Drag(house, 0, -3));
        TapObject(ObjectOf(BuildTypeEnum.ShiZhengTing));
        Until(() => house.Position == at);
        // The hall was tapped last, and the refusal must not move it.
        Assert.Equal(MeshInfo.Instance.RetPost(Building(BuildTypeEnum.ShiZhengTing).Post), ObjectOf(BuildTypeEnum.ShiZhengTing).Position);
    }

    [Theory]
    [InlineData(0, -3)]     // over free ground
    [InlineData(6, 0)]      // over its neighbour
    public void A_push_in_the_middle_of_a_drag_leaves_the_building_in_the_hand(int x, int y)
    {
        isOneSided = true;
        var (house, hall) = (ObjectOf(BuildTypeEnum.JuMinLou), Building(BuildTypeEnum.ShiZhengTing));
        var home = Building(BuildTypeEnum.JuMinLou).Post;
        MainPanel.instance!.LayoutBtn.On = true;
        TapObject(house);
        var from = house.Need("Img").ToScreen(new(0, house.Need("Img").Height / 2));
        stage.Press(from);
        stage.Move(from + MeshInfo.Instance.Way(new(x, y)) * City.Di.Scale * stage.PixelsPerUnit);
        // No release follows: the house is still held when the update comes.
        stage.Advance();
        var there = house.Position;
        Assert.NotEqual(MeshInfo.Instance.RetPost(home), there);

        hall.CanHelp = 1;
        // An update of the hall goes through the city as a push would. It may neither put the
        // house back nor save where it hovers.
        City.UpdateBuildTimeInfo(hall, false);
        RoundTrip();
        Assert.Equal(home, Building(BuildTypeEnum.JuMinLou).Post);
        Assert.Equal(there, house.Position);
        Assert.True(house.Need<Drag_Map>("").Enabled);
    }

    [Fact]
    public void A_post_station_that_is_built_while_the_merchant_is_there_has_its_coach()
    {
        isOneSided = true;
        // Set before the station exists, so no later change will tell it: it has to look for the
        // merchant when it is made.
        GameMgr.Instance.IsShowStage = true;
        var station = new Build { BulidId = 5000, BulidType = BuildTypeEnum.YiZhan, BulidLv = 1, Post = new(10, 10) };
        Player.Instance.BuildList.Add(station);
        City.AddNewBuild(station);
        Assert.True(Objects.Need("5000/Coach").Active);
    }

    [Fact]
    public void Buttons_of_a_building_at_the_edge_of_the_screen_can_be_reached()
    {
        // Shifts the map so far that the hall's menu would open partly outside the screen, where a
        // tap can't reach.
        City.Di.Position += new System.Numerics.Vector2(0, 260);
        TapObject(ObjectOf(BuildTypeEnum.ShiZhengTing));
        Tap(City.Di.Need("MenuBtn/UpLvBtn"));
        Assert.NotNull(CityUpLvPanel.instance);
    }

    [Fact]
    public void A_piece_of_decoration_is_moved_and_put_away()
    {
        const int stall = 601;
        var cell = lord.Decorations.Find(d => d.DecType == stall)!.POSList[0];
        MainPanel.instance!.LayoutBtn.On = true;
        TapObject(Objects.Need($"{stall}_0"));
        Drag(Objects.Need($"{stall}_0"), -1, 0);
        // Waits for the server's list, then for the piece to be set down. The piece is looked up
        // anew each time, as its object may have been replaced.
        Until(() => lord.Decorations.Find(d => d.DecType == stall)!.POSList[0] == new Vector2Int(cell.X - 1, cell.Y));
        Until(() => Objects.Need($"{stall}_0").Need("Down").Active);
        MainPanel.instance!.LayoutBtn.On = false;

        TapObject(Objects.Need($"{stall}_0"));
        Tap(City.Di.Need("MenuBtn/CallBackBtn"));
        Until(() => Objects.Find($"{stall}_0") is null);
        Assert.Equal(0, PiecesOf(stall));
        // Putting away doesn't sell: the piece is no longer laid but still counts as bought.
        Assert.Equal(1, lord.Decorations.Find(d => d.DecType == stall)!.BuyCount);
    }

    // ---- something new ----

    [Fact]
    public void An_open_menu_follows_its_building_to_the_next_level()
    {
        var hall = Building(BuildTypeEnum.ShiZhengTing);
        GameMgr.Ask("CSLogic_UpBuild", hall.BulidId);
        RoundTrip();
        TapObject(ObjectOf(BuildTypeEnum.ShiZhengTing));
        // Enough for the upgrade to end while the menu stays open. It then has to show the new
        // level and drop the button that only a running upgrade needs.
        Pass(60);
        Until(() => hall.BulidLv == 2);
        stage.Advance();
        Assert.Equal("市政厅 等级2", Shown(City.Di, "MenuBtn/Name"));
        Assert.Null(City.Di.Find("MenuBtn/AddSpeedBtn"));
    }

    [Fact]
    public void A_new_building_waits_for_yes_and_a_place()
    {
        isOneSided = true;
        // Both sides need the level, the client to offer the farm and the server to allow it.
        lord.Buildings[0].Level = Building(BuildTypeEnum.ShiZhengTing).BulidLv = 4;
        (lord.Food, lord.Wood, lord.Stone) = (1_000_000, 1_000_000, 1_000_000);
        var farm = Function.Instance.GetBulidInfo(4)!;
        int count = Objects.Children.Count;
        City.InitBuild(farm);
        // Asking twice must leave one farm in hand, hence count + 1 below.
        City.InitBuild(farm);
        // Until it is built it goes by its type; afterwards it gets an object under the number of
        // the building.
        var placed = Objects.Need("4");
        Assert.Equal(count + 1, Objects.Children.Count);
        Assert.True(City.IsOpenLayout);
        Assert.True(placed.Need("CanMove").Active);         // although the city hall stands in the middle of the screen
        var (start, hall) = (CityView.PlotOf(placed).Cell, Building(BuildTypeEnum.ShiZhengTing).Post);
        // From its own cell to the hall's, so it lies right on the hall. Yes is then refused and
        // the farm stays in hand.
        Drag(placed, hall.X - start.X, hall.Y - start.Y);
        Tap(placed.Need("CreatBtn/YesBtn"));
        Assert.NotNull(Objects.Find("4"));

        var (x, y) = WayToRoom(placed);
        Drag(placed, x, y);
        Assert.True(placed.Need("CanMove").Active);
        Tap(placed.Need("CreatBtn/YesBtn"));
        Assert.Null(Objects.Find("4"));
        Until(() => Player.Instance.BuildList.Count(b => b.BulidType == BuildTypeEnum.NongChang) == 3);
        // The real farm has taken the place of the one in hand, so the number is the same as
        // before.
        Assert.Equal(count + 1, Objects.Children.Count);
        Assert.False(City.IsOpenLayout);

        City.InitBuild(farm);
        Tap(Objects.Need("4/CreatBtn/NoBtn"));
        Assert.Equal(count + 1, Objects.Children.Count);
    }

    // ---- the map ----

    [Fact]
    public void The_wheel_zooms_towards_the_pointer_and_never_past_the_edge_of_the_map()
    {
        var hall = ObjectOf(BuildTypeEnum.ShiZhengTing);
        var pointer = hall.ToScreen(default);
        stage.Move(pointer);
        stage.Wheel(2);
        // The zoom glides over many frames. The pointer is on the hall, which must stay within
        // half a pixel of it.
        for (int i = 0; i < 120; i++)
            stage.Advance();
        Assert.InRange(City.Di.Scale.X, 1.3f, 1.35f);
        Assert.InRange((hall.ToScreen(default) - pointer).Length(), 0, 0.5f);

        var scroll = City.skin.Need<Scroll>("");
        // With scrolling off the wheel does nothing, however far it is turned.
        scroll.Enabled = false;
        stage.Wheel(-40);
        Pass(1);
        Assert.InRange(City.Di.Scale.X, 1.3f, 1.35f);

        scroll.Enabled = true;
        stage.Wheel(-40);
        for (int i = 0; i < 200; i++)
            stage.Advance();
        // Zoomed out to the limit the map must still cover the whole screen, 640 by 360 units to
        // each side of the middle, with a tenth for rounding.
        var (min, max) = City.Di.RootBounds();
        Assert.True(min.X <= -639.9f && max.X >= 639.9f && min.Y <= -359.9f && max.Y >= 359.9f, $"{min} {max}");
    }

    [Fact]
    public void A_menu_that_would_open_beneath_the_tasks_takes_the_city_with_it()
    {
        MainPanel.instance!.UnfoldTasks();
        var hall = ObjectOf(BuildTypeEnum.ShiZhengTing);
        // Adds the difference between (-270, 60) and where the hall's picture is now, which puts
        // it there, so that its menu would open under the unfolded tasks.
        City.Di.Position += new Vector2(-270, 60) - hall.Need("Img").To(City.Di.Parent!, default);
        TapObject(hall);
        Wait(0.5f);
        var tasks = MainPanel.instance.ShownTasks!;
        // After half a second for the city to slide, the left edge of each button has to be to the
        // right of the tasks.
        Assert.All(City.Di.Need("MenuBtn").GetAll<Button>(), button => Assert.True(button.Node.ToScreen(button.Node.Box.Min).X > tasks.ToScreen(tasks.Box.Max).X));
    }
}
