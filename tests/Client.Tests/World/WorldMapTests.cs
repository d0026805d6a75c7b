/*
 * Drives the client's world map with taps, held replies and changes made on the server, and checks
 * what its panes, markers and names then show. A typical test prepares the server through Join or
 * server.Game, opens the map with OpenMap, acts, and reads the panel behind Map. Order matters
 * where replies are held: HoldsReplies comes first and the action follows without Rest, because
 * Rest waits until all is answered. The last test only calls the panel's static clamping.
 */
using System.Numerics;
using Marrowgate.Engine;
using Marrowgate.Server.Tests;

namespace Marrowgate.Client.Tests;

public sealed class WorldMapTests : WorldRun
{
    const int IronOath = 1, Capital = 1, HeldCity = 7, FreeTown = 8, FreePass = 32, HeldPass = 33;
    const string Siege = "CityFightPage/CityFightJoin/", JoinBtn = Siege + "CityFightTMInfo/TMInfo/JoinUnionBtn", TollLine = "CheckPointDetail/Msg/TaxesLineItem/";

    /// <summary>
    /// Counts lords, not places: with 49 places on the map this is 1 in the siege test, and 0 while
    /// the filter is off.
    /// </summary>
    static int Markers => Map.MapContent.Need("MapItems").Children.Count(marker => marker.Active);
    static Node Filters => Map.skin.Need("LeftTop/CheckBg");

    [Fact]
    public void A_tap_on_each_city_and_pass_opens_that_one()
    {
        OpenMap();
        // Comparing the sorted ids with 1 to 49 finds a missing place as well as one that is drawn
        // twice.
        Assert.Equal(Enumerable.Range(1, 49), Map.itemDefines.Select(item => item.landFace.LandFaceId).Order());
        foreach (var place in Made.landFaces.Where(place => place.faceType != LandFaceType.Ruins))
        {
            Visit(place.LandFaceId);
            // A wrong kind of pane leaves the number null or old, so the comparison fails for that
            // too.
            Assert.Equal(place.LandFaceId, place.IsCity ? Map.showingCityInfo?.CityNum : Map.showingCheckInfo?.CheckNum);
            Assert.Equal((place.IsCity, !place.IsCity), (Map.CityInfoPL.Active, Map.CheckPointPL.Active));
            Press(Map.GetActiveRightPL()!, "CloseBtn");
        }
        Assert.False(Map.CheckPointPL.Active || Map.ChooseBox.Active);
    }

    [Fact]
    public void A_tap_on_a_name_opens_what_it_names()
    {
        Join(IronOath);
        OpenMap();
        Rest();
        var others = Map.playerInfos.FindAll(lord => lord.userId != this.lord.Id);
        // Takes the lord whose nearest neighbour is farthest away: with nearest distances of 3, 10
        // and 5 it is the one with 10. At least two other lords are needed, since Min throws on an
        // empty sequence.
        var friend = others.MaxBy(lord => others.Where(other => other != lord).Min(other => Vector2.Distance(other.p.MapPos, lord.p.MapPos)))!;     // no pin stands on its name
        foreach (var (marker, name, pane) in new[] { (ItemOf(Capital), "NameText", "CityInfoPL"), (friend.tf!, "PlayerName", "FriendInfoPL") })
        {
            // Cancels the marker's own offset: at (300, 200) and scale 2 the content goes to
            // (-600, -400), which brings the marker to the content's zero point.
            Map.MapContent.Position = -marker.Position * Map.MapContent.Scale;
            Rest();
            // The tap goes to the middle of the label and not of the marker, so the label itself
            // has to lead to the pane.
            TapAt(MiddleOf(marker.Need(name)));
            RoundTrip();
            Assert.Equal(pane, Map.GetActiveRightPL()?.Name);
        }
        Assert.Equal(friend, Map.showingPlayerInfo);
    }

    [Fact]
    public void A_city_that_its_own_pane_would_cover_slides_beside_it()
    {
        OpenMap();
        var city = ItemOf(Capital);
        // Puts the city 400 to the right of where a plain centring would, under the place of the
        // pane.
        Map.MapContent.Position = new Vector2(400, 0) - city.Position * Map.MapContent.Scale;
        // Tap and not Visit, because Visit calls LookAt first and would undo the position just
        // set.
        Tap(city);
        Rest();
        // Both edges are turned into screen coordinates, as the city lies in the scaled map and
        // the pane does not. The city's right edge must end left of the pane's left edge.
        Assert.True(city.ToScreen(city.Box.Max).X < Map.CityInfoPL.ToScreen(Map.CityInfoPL.Box.Min).X);
    }

    [Fact]
    public void Of_answers_that_come_at_once_only_the_last_keeps_its_pane()
    {
        OpenMap();
        // Kept from before the first pane opens, to show at the end that the surviving pane stands
        // in its usual place and was not left halfway.
        var place = Map.CityInfoPL.Anchored;
        game.HoldsReplies = true;
        // No Rest between the three calls, so all of them are under way before the first answer is
        // handled.
        Map.OpenCityInfoPL(HeldCity);
        Map.OpenCheckPointPL(FreePass);
        Map.OpenCityInfoPL(FreeTown);
        Rest();
        Assert.Equal((true, false, FreeTown, place), (Map.CityInfoPL.Active, Map.CheckPointPL.Active, Map.showingCityInfo!.CityNum, Map.CityInfoPL.Anchored));
        Assert.Null(Map.showingCheckInfo);
    }

    [Fact]
    public void A_siege_shows_on_the_map_and_its_time_goes_on_over_a_change_of_page()
    {
        // Replaces the realm's lookup, so that HeldCity alone is besieged, for 90 seconds from
        // now, and other places give null.
        server.Game.Do(game => game.Realm.SiegeAt = place => place == HeldCity ? new(game.Clock.Now.AddSeconds(90), new Dictionary<int, int> { [IronOath] = 3 }) : null);
        OpenMap();
        // The world is asked for once more with the map open, so that Assert.Single below would
        // notice a second icon on the same city.
        GameMgr.Ask("CSLogic_GetWorldInfo");
        Visit(HeldCity);
        Assert.Single(ItemOf(HeldCity).Children, sign => sign.Name == "CityFightIcon");
        Assert.Equal(1, Markers);
        Pass(20);
        Press(Map.CityInfoPL, "Head/CityFightBtn");
        // 90 seconds less the 20 passed leaves 70, or 00:01:10. The pattern also takes 67 to 69,
        // for the time that the press and its answers use up.
        Assert.Matches("00:01:0[7-9]|00:01:10", Shown(Map.CityInfoPL, Siege + "CityFightTMInfo/TMInfo/TM/TMTimeTick"));
        Assert.False(Map.CityInfoPL.Need<Button>(JoinBtn).Interactable);
        Assert.False(Map.CityInfoPL.Need(Siege + "CityFightPropInfo/FirstOccReward").Active);
        Assert.Equal(Server.PlaceRewards.DailyYield(Made.LandFace(HeldCity)!).Select(kind => $"{kind.PropCount:N0}/天"),
            Map.CityInfoPL.Need(Siege + "CityFightPropInfo/OccReward/RewardList").Children.Select(item => Shown(item, "ValText")));
    }

    [Theory]
    [InlineData(0)]         // the second half of a double click on the way here
    [InlineData(-100)]
    public void The_map_goes_to_a_city_that_stands_elsewhere_unless_the_player_looks_around_already(int pull)
    {
        // Home moves on the server only, so the map first shows the old place and learns the new
        // one from the answer.
        OnServer(_ => lord.Home = Made.landFaces.Find(place => place.LandFaceId == Capital)!.Pos);
        game.HoldsReplies = true;
        // Opened without OpenMap, whose Rest would let the answers in before the press.
        Panels.OpenPanel<WorldSpacePanel>();
        stage.Advance();
        stage.Press(ScreenSize / 2);
        stage.Move(ScreenSize / 2 + new System.Numerics.Vector2(pull, 0));
        stage.Release();
        stage.Advance();
        // Read after the drag, so that the pull itself does not count as a move of the map.
        var before = Map.MapContent.Position;
        Rest();
        // With pull 0 the map must have moved to the city by now; with -100 it must stand where
        // the player left it.
        Assert.Equal(pull != 0, Map.MapContent.Position == before);
    }

    [Fact]
    public void The_map_opens_with_the_own_city_in_view_before_the_server_answers()
    {
        game.HoldsReplies = true;
        Panels.OpenPanel<WorldSpacePanel>();
        var first = Map.MapContent.Position;
        Rest();
        Assert.Equal(first, Map.MapContent.Position);
        var pin = Map.MyInfo!.tf!.ToScreen(default);
        // Clamping changes a point only if it is off the screen: an x of -5 would become 0 and
        // differ from the pin.
        Assert.Equal(Vector2.Clamp(pin, Vector2.Zero, ScreenSize), pin);

        Map.LookAt(Map.MyInfo.p.MapPos);
        var home = Map.MapContent.Position;
        Map.ClosePanle();
        game.HoldsReplies = true;
        Panels.OpenPanel<WorldSpacePanel>();
        // Read right after opening, with no Rest, so the map must be centred on the home from what
        // the client knows already. The 0.1 leaves room for rounding.
        Assert.InRange(Vector2.Distance(home, Map.MapContent.Position), 0, 0.1f);
    }

    [Fact]
    public void The_open_map_pane_and_territory_follow_a_siege_that_is_announced_to_its_unions()
    {
        var own = Join(2);
        OpenMap();
        Visit(HeldCity);
        Panels.OpenPanel<UnionMinorPanel>();
        Rest();
        var cities = UnionMinorPanel.instance!.skin.Need("BgImg/CityList/Mask/Content");
        // The second round builds on the first: the siege begun for one minute ends when the clock
        // skips that minute. Nothing is asked for by hand in between, so the news alone must
        // change the icon, the pane and the union's list.
        foreach (var (runs, news) in new[] { (true, "{战斗已经开始}"), (false, "{未能攻下}") })
        {
            if (runs)
                server.Game.Do(game => game.Sieges.Begin(HeldCity, own.Id, IronOath, game.Clock.Now.AddMinutes(1)));
            else
                server.Game.Skip(TimeSpan.FromMinutes(1));
            Rest();
            Assert.Equal((runs, runs), (ItemOf(HeldCity).Find("CityFightIcon") is not null, Map.showingCityInfo!.RemainTime > 0));
            Assert.Equal(runs, cities.Children.Any(row => row.Active && row.Need("CanJoin").Active));
            Assert.EndsWith(news, Data.Instance.SystemBroadList[^1]);
        }
    }

    /// <summary>The world says that the city on show is besieged, so the map asks for it again.</summary>
    [Theory]
    [InlineData("the server refuses"), InlineData("the player closes the pane"), InlineData("the player turns the page")]
    public void A_renewed_pane_neither_comes_back_nor_turns_its_own_page(string meanwhile)
    {
        isOneSided = true;
        OpenMap();
        Visit(HeldCity);
        Press(Map.CityInfoPL, "Head/CityFightBtn");
        if (meanwhile == "the server refuses")
            habits.Answer("CSLogic_GetSysCityInfo", (player, _) => player.Tip("busy"));
        game.HoldsReplies = true;
        // Handed straight to the client's dispatcher, as if the server had sent it unasked. The
        // replies are held already, so the pane's new request stays open while the player acts.
        NetMgr.srvConn.msgDist.DispatchMsgEvent(TestClient.Message("SCLogic_GetWorldInfoBack", [0ul, 50, 50, 1, 0, 0, 1, HeldCity]));
        stage.Advance();
        if (meanwhile == "the player closes the pane")
            Tap(Map.CityInfoPL.Need("CloseBtn"));
        else if (meanwhile == "the player turns the page")
            Tap(Map.CityInfoPL.Need("Head/TargTradeBtn"));
        Wait(1);
        Rest();
        // Expected pane and trade page: refused gives (true, false), closed gives (false, false),
        // and turned gives (true, true).
        Assert.Equal((meanwhile != "the player closes the pane", meanwhile == "the player turns the page"), (Map.CityInfoPL.Active, Map.CityInfoPL.Need("TradePage").Active));
    }

    [Fact]
    public void The_unions_places_fly_its_sign_and_a_siege_is_tapped_on_its_mark()
    {
        Join(IronOath);
        OpenMap();
        Panels.OpenPanel<UnionMinorPanel>();
        Rest();
        UnionMinorPanel.instance!.Close();
        server.Game.Do(game => game.Sieges.Begin(FreeTown, IronOath, 2, game.Clock.Now.AddMinutes(1)));
        Rest();
        Assert.Equal((true, true, false), (ItemOf(HeldCity).Need("Flag").Active, ItemOf(FreeTown).Need("Flag").Active, ItemOf(FreePass).Need("Flag").Active));

        Map.LookAt(ItemOf(FreeTown).Position);
        // The tap lands on the siege mark and not on the city, yet must open the city's pane.
        Press(ItemOf(FreeTown).Need("CityFightIcon"));
        Assert.Equal(FreeTown, Map.showingCityInfo?.CityNum);
    }

    [Fact]
    public void Members_who_arrive_after_their_filter_is_off_are_kept_and_not_drawn_and_the_choice_lasts()
    {
        var union = Join(IronOath);
        game.HoldsReplies = true;
        Panels.OpenPanel<WorldSpacePanel>();
        // The toggle is tapped before the members' answer is in; the Rest within Press then lets
        // them arrive with the filter already off.
        Press(Filters, "FriendCityToggle");
        Assert.Equal((0, union.Members.Count), (Markers, Map.playerInfos.Count));

        Map.ClosePanle();
        WorldSpacePanel.OpenTransUserId = union.Master.Lord;
        OpenMap();
        // The id asks for the master's pane and is back at 0 once used, so the next opening does
        // not show him again. He is found although the filter still hides his marker.
        Assert.Equal((0, true, 0UL), (Markers, Map.FriendInfoPL.Active, WorldSpacePanel.OpenTransUserId));
        Press(Filters, "FriendCityToggle");
        Assert.Equal(union.Members.Count, Markers);
    }

    [Fact]
    public void No_names_cover_each_other_though_lords_share_a_spot_and_the_player_is_always_named()
    {
        var union = Join(IronOath);
        server.Game.Do(game =>
        {
            // Up to four members share one spot, three cells beside the lord, which forces their
            // names to compete.
            foreach (var member in union.Members.Where(member => member.Lord != lord.Id).Take(4))
                game.World.Homes[member.Lord] = new(lord.Home.X + 3, lord.Home.Y);
        });
        OpenMap();
        stage.Advance(0.5f);
        var names = Map.MapContent.GetAll<Text>().Select(name => name.Node).Where(name => name is { Visible: true, Alpha: > 0 }).ToList();
        Assert.Contains(Map.MyInfo!.tf!.Need("PlayerName"), names);
        Assert.All(Map.itemDefines, place => Assert.Contains(place.tf.Need("NameText"), names));

        var edge = new Vector2(2);
        var plates = names.ConvertAll(name => name.PaintedBounds()!.Value);
        // Each plate may overlap only itself. The edge of 2 on both sides forgives up to 4: plates
        // from 0 to 100 and from 97 to 200 pass, as 99 is not below 98. A plate no larger than 4
        // would not even match itself.
        Assert.All(plates, plate => Assert.Single(plates, other =>
            Vector2.LessThanAll(plate.Min + edge, other.Max - edge) && Vector2.LessThanAll(other.Min + edge, plate.Max - edge)));
    }

    [Fact]
    public void An_untouched_slider_keeps_the_toll_and_a_new_one_outlasts_a_restart()
    {
        Join(IronOath, UnionRanks.HighOfficer);
        OpenMap();
        // Tries the 20 tolls from 100 to 2,000, since turning a toll into a slider position and
        // back could lose a step at any of them.
        for (var toll = 100; toll <= 2000; toll += 100)
        {
            server.Game.Do(game => game.Realm.At(HeldPass).Toll = toll);
            Map.OpenCheckPointPL(HeldPass);
            Rest();
            Press(Map.CheckPointPL, TollLine + "SetTaxBtn");
            Press(Map.TaxValSetPL, "TaxSureBtn");
            Assert.Equal(toll, Map.showingCheckInfo!.taxValue);
        }
        Map.TaxValSetPL.Need<Slider>("TaxContent/TaxValSlider").Value = 0.55f;
        Press(Map.TaxValSetPL, "TaxSureBtn");
        Assert.Equal("1,100", Map.CheckPointPL.Need<Input>(TollLine + "TaxesInput").Content);

        Restart();
        OpenMap();
        Visit(HeldPass);
        Assert.Equal(1100, Map.showingCheckInfo!.taxValue);
    }

    /// <summary>
    /// Each case differs in one thing from what the test above gets accepted: the rank, the place
    /// (twice), or a toll that is too high, below zero, or between two hundreds.
    /// </summary>
    [Theory]
    [InlineData(UnionRanks.Officer, HeldPass, 500)]
    [InlineData(UnionRanks.HighOfficer, 43, 500)]
    [InlineData(UnionRanks.HighOfficer, Capital, 500)]
    [InlineData(UnionRanks.HighOfficer, HeldPass, 2100)]
    [InlineData(UnionRanks.HighOfficer, HeldPass, -100)]
    [InlineData(UnionRanks.HighOfficer, HeldPass, 550)]
    public void A_toll_is_refused(int rank, int place, int toll)
    {
        Join(IronOath, rank);
        // Asked directly, past the pane and its slider, so that the server's own check has to
        // refuse.
        GameMgr.Ask("CSLogic_SetTaxValue", place, toll);
        RoundTrip();
        server.Game.Do(game => Assert.NotEqual(toll, game.Realm.At(place).Toll));
        Assert.NotEmpty(Tips);
    }

    [Fact]
    public void A_union_pledges_what_it_has_while_the_sign_up_is_open_and_then_sees_who_bid_most()
    {
        var union = Join(IronOath, UnionRanks.HighOfficer);
        server.Game.Do(game =>
        {
            union.Points = 3000;
            game.Realm.AddPledge(FreeTown, 2, 1000);
        });
        OpenMap();
        Visit(FreeTown);
        Press(Map.CityInfoPL, "Head/CityFightBtn");
        Press(Map.CityInfoPL, JoinBtn);
        foreach (var button in new[] { "CFCutBtn", "CFAddBtn", "CFAddBtn", "CFInputBtn", "CFInputBtn" })
        {
            Pass(1);
            Press(Map.CityFightJoinPL, "CanJoin/" + button);
        }
        Assert.Equal(1000, Map.showIngJoinsInfo!.unionIntergral);
        // Of 3,000 points 1,000 are left, so the union has pledged 2,000. The rival's 1,000 reads
        // as 0 while the sign-up is open.
        Assert.Equal([0L, 2000L], Map.showIngJoinsInfo.unionJoinDatas.Where(bid => bid.unionId <= 2).Select(bid => bid.unionAddIntergral));

        server.Game.Skip(Server.Realm.SignUpTime - TimeSpan.FromSeconds(2));
        // Opened shortly before the end, so that the page must turn to the result by itself when
        // the last two seconds go by.
        Map.OpenCityFightJoinPL(FreeTown);
        Rest();
        server.Game.Skip(TimeSpan.FromSeconds(2));
        Pass(3);
        Rest();
        Assert.True(Map.CityFightJoinPL.Need("CanNotJoin").Active);
        // The rank is 1 because 2,000 beats the rival's 1,000.
        Assert.Equal((1000, "1"), (union.Points, Shown(Map.CityFightJoinPL, "CanNotJoin/MyUnionJoinInfo/Rank/RankIcon/UnionBRankText")));
    }

    /// <summary>
    /// The picture is a 200 by 100 window on a map of 2048 by 1024 whose zero is the middle. For x
    /// = -1000 the window stops at the left edge, its centre at 100 - 1024 = -924, so the mark
    /// moves by -76; for y = 500 the centre stops at 512 - 50 = 462, which leaves 38. In the second
    /// case nothing is clamped: left is 1024 + 100 - 100 = 1024, top is 512 + 12 - 50 = 474.
    /// </summary>
    [Theory]
    [InlineData(-1000, 500, 0, 0, -76, 38)]
    [InlineData(100, -12, 1024, 474, 0, 0)]
    public void A_small_map_stays_inside_the_picture(float x, float y, float left, float top, float markX, float markY)
    {
        var image = new Node { Size = new(200, 100) }.Add<Image>();
        var mark = WorldSpacePanel.GetClampTextur2d(new(x, y), image);
        Assert.Equal(new(left / 2048, top / 1024, 200f / 2048, 100f / 1024), image.Part);
        Assert.Equal(new(markX, markY), mark);
    }
}
