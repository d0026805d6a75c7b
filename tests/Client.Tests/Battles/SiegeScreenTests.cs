/*
 * Feeds the siege screens with the test server's replies and with messages written by hand, and
 * checks the texts, rows and windows that come of them. Part builds an SCPart message and hands it
 * straight to the client's dispatcher; Defends and Occupies are built on it, so a test can tell
 * the client things in an order of its own. The client's data changes at once on such a message,
 * while the shown rows follow with later frames, so tests advance the stage before they read them.
 */
using Marrowgate.Engine;
using static Marrowgate.Shared.CityFightAscription;

namespace Marrowgate.Client.Tests;

/// <summary>From the room in front of a siege to its gates: what the screens make of the server's news.</summary>
public sealed class SiegeScreenTests() : HudRun(rich: true)
{
    const int Town = 3, Gorge = 32;

    static CityFightPanel Map => CityFightPanel.instance!;
    static CityFightDoorPanel Gate => CityFightDoorPanel.instance!;
    static Node ScoreList => Map.skin.Need("UI/LeftTop/ScoreList");
    /// <summary>
    /// Hidden rows are left out and the order of the children is kept, so the result can be
    /// compared with the list as the player sees it.
    /// </summary>
    static List<string> Rows(Node list, string text) => [.. list.Children.Where(row => row.Active).Select(row => Shown(row, text))];
    static List<string> Defenders => Rows(Gate.skin.Need("BgImg/Center/TroopList/Mask/TroopContent"), "PlayerNameText");

    void OpenMap(int place = Town)
    {
        SampleGame.Besiege(server, lord, place);
        Panels.OpenPanel<CityFightPanel>("", place);
        RoundTrip();
        Wait(1);
    }

    /// <summary>
    /// The callback must write the fields in the order in which the client reads them. Nothing
    /// passes over the connection, so the client has dealt with the message when this returns.
    /// </summary>
    static void Part(string name, Action<ProtocolBytes> write)
    {
        var message = BattleFields.Part("SCPart_" + name, [1, 2]);
        write(message);
        NetMgr.srvConn.msgDist.DispatchMsgEvent(message);
    }

    /// <summary>
    /// Flag 1 puts the troop among the defenders of the gate, 0 takes it out.
    /// </summary>
    static void Defends(CityFightTroops troop, int flag) => Part("CFDefendTroop", message =>
    {
        troop.moveKey.Write(message);
        message.AddInt(flag);
    });

    /// <summary>
    /// A side other than the player's gets union id 0. The last number is the full length of the
    /// occupation, so 15 seconds of the 30 would show as 50%.
    /// </summary>
    static void Occupies(CityFightAscription side, float seconds, int state) =>
        Part("CityFightOccuInfo", new SiegeOccupation(side, side == Map.MyAsc ? Player.Instance.UnionId : 0, "Elm", 4, seconds, state, 30).Write);

    [Fact]
    public void A_lord_picks_troops_enters_under_the_cover_and_leaves()
    {
        // The sample lord's union already has a siege here, so none is set up; Single would throw
        // on none or on several.
        Panels.OpenPanel<CityFightJoinPanel>("", server.Game.Sieges.Of(Player.Instance.UnionId).Single().Place);
        var room = CityFightJoinPanel.instance!;
        var prizes = room.skin.Need("Left/UnionContent/JoinReward/JoinPropList/Mask/PropContent");
        RoundTrip();
        Wait(0.5f);
        int rewards = prizes.Children.Count;
        // Asked a second time on purpose: the rewards must replace the rows already there and not
        // be added to them.
        room.RequestCityFightRoomInfo();
        RoundTrip();
        Assert.True(rewards > 0);
        Assert.Equal(rewards, prizes.Children.Count);

        // A copy is walked below, because each tap changes which troops are chosen.
        var home = room.choosedTroops.ToList();
        Tap(room.skin.Need("Right/RBottom/HeroGroup/2"));
        Assert.Contains("队伍不在城内无法出战", Tips);
        home.ForEach(number => Tap(room.skin.Need($"Right/RBottom/HeroGroup/{number}")));
        Assert.False(room.skin.Need<Button>("Right/RBottom/JoinBtn").Interactable);
        Tap(room.skin.Need("Right/RBottom/HeroGroup/1"));
        Tap(room.skin.Need("Right/RBottom/JoinBtn"));
        RoundTrip();
        Assert.Null(CityFightJoinPanel.instance);
        Assert.NotNull(FBLoadPanel.instance);
        Wait(1.5f);
        Assert.Null(FBLoadPanel.instance);
        Assert.Equal((PlayerBottom, 1), (Map.MyAsc, Assert.Single(Map.myTroops).TroopNum));
        Assert.Contains("玩家: Ada", Rows(ScoreList.Need("Mask/ScoreContent"), "PlayerNameText"));

        Tap(Map.skin.Need("UI/Top/CloseBtn"));
        Answer(yes: false);
        RoundTrip();
        Assert.NotNull(CityFightPanel.instance);
        Tap(Map.skin.Need("UI/Top/CloseBtn"));
        Answer(yes: true);
        RoundTrip();
        Wait(1);
        Assert.Null(CityFightPanel.instance);
        Assert.NotNull(CityPanel.instance);
    }

    [Fact]
    public void The_cover_gives_up_on_a_silent_server_and_never_covers_nothing()
    {
        // With no siege map open there is nothing to wait for, so the cover must be gone within
        // 0.1 seconds.
        Panels.OpenPanel<FBLoadPanel>();
        Wait(0.1f);
        Assert.Null(FBLoadPanel.instance);

        SampleGame.Besiege(server, lord, Town);
        game.HoldsReplies = true;
        Panels.OpenPanel<CityFightPanel>("", Town);
        Panels.OpenPanel<FBLoadPanel>();
        stage.Advance();
        Assert.Equal(1, FBLoadPanel.instance!.skin.Presence);
        // The limit is pinned from both sides: still covered after 14.5 seconds, given up after
        // 15.5.
        Wait(14.5f);
        Assert.NotNull(FBLoadPanel.instance);
        Wait(1);
        Assert.Null(FBLoadPanel.instance);
        Assert.Contains(Tips, tip => tip.StartsWith("战场没有回应"));
        game.HoldsReplies = false;
    }

    [Theory]
    [InlineData(LandFaceType.City), InlineData(LandFaceType.LargeCity), InlineData(LandFaceType.MainCity)]
    public void The_gates_plates_cover_neither_the_place_nor_one_another(LandFaceType kind)
    {
        OpenMap(Data.Instance.landFaces.First(place => place.faceType == kind).LandFaceId);
        var (lower, upper, place) = (Map.BottomDoor!.Need("TroopInfo"), Map.UpDoor!.Need("TroopInfo"), Map.CenterBuild.ObjTrans);
        Assert.Equal((false, false, false), (lower.Overlaps(place), upper.Overlaps(place), lower.Overlaps(upper)));
    }

    [Fact]
    public void A_gate_passes_from_its_garrison_to_the_lord_who_storms_it()
    {
        OpenMap();
        Map.CameraMoveToPos(default);
        Wait(1);
        Tap(Map.BottomDoor!.Need("TroopInfo"));
        Wait(0.5f);
        Assert.Equal(Map.doorBottomTroops.Count, Defenders.Count);
        Assert.Equal("系统守军", Shown(Map.BottomDoor, "TroopInfo/UnionName"));
        Tap(Gate.skin.Need("BgImg/Center/TroopDetail/HerosDetail/Hero1/HeroObj"));
        BattelHeroInfo.instance!.Close();

        SampleGame.StormGate(server, lord, Town);
        RoundTrip();
        Wait(4);
        Assert.Equal("Ada(队伍:1)", Defenders[0]);
        Assert.Equal(Map.MyAscInfo!.unionName, Shown(Map.BottomDoor, "TroopInfo/UnionName"));
        Assert.Equal("系统守军", Shown(Map.UpDoor!, "TroopInfo/UnionName"));
        Assert.Equal($"剩余士兵:{Map.defendTroops.Sum(troop => troop.GetSoilderCount()):N0}", Shown(Map.BottomDoor, "TroopInfo/SoilderCountText"));
        Tap(Gate.skin.Need("BgImg/Center/TroopDetail/HerosDetail/Hero1/HeroObj"));
        // The garrison's hero was shown above without a round trip; for a lord's troop the
        // server's answer is let in first.
        RoundTrip();
        BattelHeroInfo.instance!.Close();

        Tap(Gate.skin.Need("BgImg/Left/ToCityBtn"));
        Assert.True(Map.IsChoosTroopState);
        Assert.Null(CityFightDoorPanel.instance);
    }

    [Fact]
    public void Fights_and_defenders_that_are_told_before_the_troops_are_shown_whole()
    {
        isOneSided = true;
        SampleGame.Besiege(server, lord, Town);
        SampleGame.StormGate(server, lord, Town);
        var guard = server.Game.Sieges.At(Town)!.Troops.First(troop => troop.Lord is null).Key;
        // The server's own word on defenders is silenced, so the list written below is what the
        // gate's soldier count rests on.
        habits.Silence("SCPart_CFAllDefendTroop", "SCPart_CFDefendTroop");
        // While replies are held, the map is open but has not been told its troops, and that is
        // the state in which the two messages must arrive.
        game.HoldsReplies = true;
        Panels.OpenPanel<CityFightPanel>("", Town);
        stage.Advance();
        Part("CFFightBattelInfo", message =>
        {
            // The id 900 comes first in this message, whereas CFFightInfo below begins with the
            // type.
            message.AddInts(900, 1);
            message.AddLong(60);
            new SiegeMeeting(new(lord.Id, 2), new(14, 0), guard, new(13, 0)).Write(message);
        });
        Part("CFAllDefendTroop", message => message.AddList([new TroopsMoveKey(lord.Id, 1)], key => key.Write(message)));
        RoundTrip();
        Wait(1);

        Assert.Equal($"剩余士兵:{Map.MyTroop(1)!.GetSoilderCount():N0}", Shown(Map.BottomDoor!, "TroopInfo/SoilderCountText"));
        Panels.OpenPanel<CityFightEqualPanel>("", Map.fightBattlePosS.Find(spot => spot.ContainsFightId(900))!);
        Wait(0.5f);
        var window = CityFightEqualPanel.instance!.skin.Need("BgImg");
        Assert.Equal(("队伍数:1", "队伍数:1", true), (Shown(window, "Head/MyTroopsText"), Shown(window, "Head/EnmyCountText"), window.Need("AddTroopNumBtn").Active));

        // A fight has its type first, and its id behind it.
        Part("CFFightInfo", message =>
        {
            message.AddInts(1, 901);
            new SiegeMeeting(new(lord.Id, 1), new(14, 0), guard, new(13, 0)).Write(message);
            message.AddInts(2, 0, 0);
        });
        Assert.Equal((1, 2), (Map.fightInfosDic[901].fightType, Map.fightInfosDic[901].FightResult));
    }

    [Fact]
    public void Own_troops_that_are_told_late_lead_the_view_home_and_those_told_again_leave_it()
    {
        OpenMap();
        var record = new CityFightTroopsBaseData { userid = lord.Id, troopNum = 5, asc = (int)PlayerBottom };
        // The side is wiped as if no troops had been told yet. On the first pass the list brings
        // it back and the view moves; on the second the side is already known, so the view must
        // stay where it was reset.
        Map.MyAsc = default;
        foreach (bool moves in new[] { true, false })
        {
            Map.Content.Position = default;
            var message = new ProtocolBytes("SCLogic_CFListTroopsInfo");
            message.AddULong(lord.Id);
            CityFightTroopsBaseData.WriteList(message, [record]);
            NetMgr.srvConn.msgDist.DispatchMsgEvent(message);
            Wait(1);
            Assert.Equal((PlayerBottom, moves), (Map.MyAsc, Map.Content.Position != default));
        }
    }

    [Fact]
    public void The_start_of_the_fighting_sets_the_countdown_anew()
    {
        OpenMap();
        // 3725 seconds are 1 hour, 2 minutes and 5 seconds; after 1.5 seconds one full second has
        // gone, so 01:02:04 is shown.
        Part("CFFightBegin", message => message.AddLong(3725));
        Wait(1.5f);
        Assert.Equal("01:02:04", Map.EndTimeTickText.Content);
    }

    [Fact]
    public void The_gate_panel_follows_its_defenders_and_ends_with_the_map()
    {
        OpenMap(Gorge);
        var (first, second, ally) = (Map.MyTroop(1)!, Map.MyTroop(2)!, Map.allTroops.Values.First(troop => troop.relationShip == CityFightTroopsBaseData.Friend));
        Assert.False(Map.BottomDoor!.Active);
        Assert.Null(Map.UpDoor);
        Panels.OpenPanel<CityFightDoorPanel>("", Map.CenterBuild.build.Doors[0]);
        Assert.True(Gate.skin.Need("BgImg/Center/TroopList/NoTroopsNotice").Active);

        // The first troop is told twice and must still have a single row.
        foreach (var troop in new[] { first, ally, second, first })
            Defends(troop, 1);
        Occupies(PlayerBottom, 6, SiegeOccupation.Running);
        Wait(2.1f);
        // The pause has to count: 6 + 2.1 + 4 + 0.1 = 12.2 of 30 seconds, which is 40.7% and is
        // shown as 40%. Without it, 8.2 seconds would give 27%.
        stage.Update(0, pause: 4);      // the machine has slept
        Wait(0.1f);
        Assert.Equal(["Ada(队伍:1)", "Ada(队伍:2)", ally.PlayerName + "(队伍:3)"], Defenders);
        Assert.Equal(("占领进度:40%", "占领进度: 40%"), (Shown(Map.BottomDoor, "TroopInfo/OccupyText"), Shown(Gate.skin, "BgImg/Left/Occupy/OccuyText")));
        Assert.True(Map.BottomDoor.Active);

        Tap(Gate.troopsObjs[2].troopObj);
        Defends(first, 0);
        // Checked before the next frame. The focus is held by the troop's key, so it stays on the
        // ally although the ally's number falls from 3 to 2.
        Assert.Equal((ally.moveKey, 2), (Gate.focusTroops, Gate.troopsObjs[^1].index));
        stage.Advance();
        Assert.Equal(["Ada(队伍:2)", ally.PlayerName + "(队伍:2)"], Defenders);       // one's own keep their numbers
        // The ally who quits is taken out of the list and the scores, and the focus falls to the
        // defender that is left.
        Part("CFPlayerQuit", message => message.AddULong(ally.moveKey.UserId));
        Assert.Equal(second.moveKey, Assert.Single(Gate.troopsObjs).defendTroops.moveKey);
        Assert.Equal(second.moveKey, Gate.focusTroops);
        Assert.DoesNotContain(ally.moveKey.UserId, Map.playerSumsDic.Keys);

        Push("CloseCFPanel");
        Assert.Null(CityFightDoorPanel.instance);
    }

    /// <summary>The rows below move up while the pointer is on its way to one of them.</summary>
    [Fact]
    public void A_defender_who_leaves_sends_no_other_home()
    {
        List<int> recalled = [];
        habits.Answer("CSLogic_CFTroopsBackHome", (_, request) =>
        {
            request.GetInt();
            recalled.Add(request.GetInt());
        });
        OpenMap(Gorge);
        Panels.OpenPanel<CityFightDoorPanel>("", Map.CenterBuild.build.Doors[0]);
        foreach (int troop in new[] { 1, 2, 3 })
            Defends(Map.MyTroop(troop)!, 1);
        Wait(1);
        // The point is taken while the rows of troops 1, 2 and 3 stand. If the rows jumped up at
        // once, it would lie on troop 3's button and the wrong troop would be called home.
        var second = MiddleOf(Gate.troopsObjs[1].troopObj.Need("BackHomeBtn"));
        Defends(Map.MyTroop(1)!, 0);
        stage.Advance();
        Click(second);
        RoundTrip();
        Assert.Equal([2], recalled);
    }

    [Fact]
    public void Kills_rank_the_lords_and_the_list_folds_out_of_sight()
    {
        OpenMap();
        // User 3 is told twice, and the later 800 lifts L3 past the 500 of L1. The 9000 for
        // defence does not help L1, since the order goes by kills.
        foreach (var (user, kills, defence) in new[] { (1ul, 500, 9000), (2ul, 1200, 0), (3ul, 100, 0), (3ul, 800, 0) })
            Part("CFSumInfo", new SiegeScore(user, $"L{user}", 1, 6000, kills, defence).Write);
        stage.Advance();
        Assert.Equal(["玩家: L2", "玩家: L3", "玩家: L1"], Rows(ScoreList.Need("Mask/ScoreContent"), "PlayerNameText")[..3]);
        Assert.Equal(["1", "2", "3", "No.4"], Rows(ScoreList.Need("Mask/ScoreContent"), "Rank/RunkText")[..4]);

        var shown = ScoreList.Anchored;
        // The first tap folds the list away to (172, 123), the second brings it back to where it
        // was.
        foreach (var place in new[] { new(172, 123), shown })
        {
            Tap(Map.skin.Need("UI/LeftTop/TitleBtn"));
            Wait(0.6f);
            Assert.Equal(place, ScoreList.Anchored);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_in_the_editor_do_clicks_with_Ctrl_and_Alt_change_a_layout(bool isEditor)
    {
        Settings.Set(CityFightPanel.EditorSetting, isEditor);
        OpenMap();
        // The open panel has read the setting by now; it is deleted so that it cannot reach other
        // tests.
        Settings.Delete(CityFightPanel.EditorSetting);
        Map.CameraMoveToPos(default);
        Wait(1);
        string before = Map.data.Write();
        void Click(Held held)
        {
            stage.Press(Map.TroopSlib.ToScreen(MapGrid.CentreOf(new(9, -1))), held: held);
            stage.Release();
            Wait(0.5f);
        }

        Click(Held.Control);
        // In the editor the click adds one line to the layout, which begins with the cell 9, -1
        // and the size 4 by 4.
        Assert.Equal(isEditor ? before + "9_-1_4_4_5_3_0_\n" : before, Map.data.Write());
        if (!isEditor)
            return;
        var pane = Map.skin.Need("MapEditor/Panel");
        // Bad input is mixed in. Type 12 comes out as 9, the size "2.5 1" is ignored so that 5 by
        // 5 stays, and of the door's four numbers the first three are kept.
        foreach (var (field, text) in new[] { ("Type", "12"), ("Size", "5 5"), ("Size", "2.5 1"), ("Door", "1 2 3 4") })
            pane.Need<Input>(field + "InputField").Content = text;
        // A second click on the same cell replaces the building there and adds no further line.
        Click(Held.Control);
        Assert.Equal(before + "9_-1_5_5_9_3_1_1_2_3_\n", Map.data.Write());

        (pane.Need<Input>("TypeInputField").Content, pane.Need<Input>("DoorInputField").Content) = ("1", "");
        Tap(pane.Need("DoorBtn"));
        Tap(Map.skin.Need("MapEditor/SaveBtn"));
        // With the door field empty, the button works the doors out itself: the 2 is their count,
        // followed by 9_1_3 and 5_1_3.
        Assert.Equal(before + "9_-1_5_5_1_3_2_9_1_3_5_1_3_\n", File.ReadAllText(Path.Combine(LoadRes.GetStreamingAssetsPath(), "Map_2.txt")));
        Click(Held.Alt);
        Assert.Equal(before, Map.data.Write());
    }
}
