/*
 * Checks what becomes of open windows when a siege, a ruin or a room opens over them. The helpers
 * play the server's part or the player's: SiegeCalls and RuinCalls prepare the fight on the server
 * and then push the message that leads the client there, while EnterRoom, LeaveRoomForCity and
 * LeaveSiege go in and out. The tests then look at the instances of the panels and at the order of
 * the panel layer, where the last child is in front.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A map opens while the player has something else open.</summary>
public sealed class MapsOverWindowsTests() : UnionRun(rich: true)
{
    const int Town = 3, MountainPass = 32;
    const string Siege = "CityFightPanel(Clone)";

    /// <summary>
    /// Read from the layer at each use, from the back to the front.
    /// </summary>
    static IEnumerable<string> Open => Layer(PanelLayer.Panel).Children.Select(skin => skin.Name);

    /// <summary>The server leads the player back to a siege.</summary>
    void SiegeCalls()
    {
        // The siege has to exist on the server before the client is sent there.
        SampleGame.Besiege(server, lord, Town);
        Push("GoAheadInCityFight", Town);
        AwaitMap();
        Assert.Contains(Siege, Open);
    }

    void RuinCalls()
    {
        Push("TFGoAhead", SampleGame.Explore(server, lord, new(RoomRules.FirstRuin, 1), 1));
        AwaitMap();
    }

    /// <summary>
    /// Time passes on both sides of the round trip: first for what the client does on the message,
    /// then for what it does with the server's answers.
    /// </summary>
    void AwaitMap()
    {
        Wait(0.3f);
        RoundTrip();
        Wait(1.5f);
    }

    void LeaveSiege()
    {
        // Closing a siege raises a question first, and a yes to it is what leaves.
        Tap(CityFightPanel.instance!.skin.Need("UI/Top/CloseBtn"));
        Answer(yes: true);
        RoundTrip();
        Wait(1);
    }

    void EnterRoom()
    {
        GameMgr.Ask("CSLogic_SpeedJoinFBTeam", RoomRules.FirstRuin, 1);
        RoundTrip();
        Wait(1);
    }

    void LeaveRoomForCity()
    {
        // The room's close button leads to the world map, and from there the city button leads
        // home, so both steps are needed. The check at the end also serves the tests that end with
        // this call.
        Press(RoomInfoPanel.instance!.skin.Need("Up/CloseBtn"));
        Wait(1);
        Tap(WorldSpacePanel.Instance!.skin.Need("LeftBottom/CityBtn"));
        RoundTrip();
        Wait(2);
        Assert.NotNull(CityPanel.instance);
    }

    [Fact]
    public void No_button_is_dead_after_a_room_that_was_entered_from_the_union()
    {
        OpenUnion();
        EnterRoom();
        LeaveRoomForCity();
        Press(Hud.UnionBtn);
        // The button has to bring the union's window to the front again, although the room was
        // entered while that window was open.
        Assert.Same(UnionMainPanel.instance!.skin, Front);
    }

    [Fact]
    public void A_room_that_ends_a_visit_leads_back_to_the_own_city()
    {
        GameMgr.Instance.RequestOtherPlayerCityInfo(server.Game.Players.Values.First(player => player.IsInvented).Id);
        // The visit has to be fully drawn before the room is entered, or there would be nothing to
        // end.
        Until(() => OtherPlayerCityPanel.instance is { IsDrawn: true });
        EnterRoom();
        LeaveRoomForCity();
    }

    [Fact]
    public void What_the_player_has_just_got_is_in_front_of_a_room_and_nothing_else_beneath_it()
    {
        Panels.OpenPanel<WorldSpacePanel>();
        Open<MailPanel>();
        Panels.OpenPanel<GetPropPanel>("", new List<Prop> { new(1, 5) });
        EnterRoom();
        // The room was opened last but slips in beneath the goods just received. The mail, opened
        // between the map and the goods, is gone.
        Assert.Equal(["WorldSpacePanel(Clone)", "RoomInfoPanel(Clone)", "GetPropPanel(Clone)"], Open.TakeLast(3));
        Assert.Null(MailPanel.instance);
    }

    /// <summary>The panes of a pass and of a siege's sign-up show numbers in fields.</summary>
    void LookAtPanes()
    {
        Panels.OpenPanel<WorldSpacePanel>();
        WorldSpacePanel.Instance!.OpenCheckPointPL(MountainPass);
        WorldSpacePanel.Instance.OpenCityFightJoinPL(Town);
        RoundTrip();
        // The panes slide in, so the siege or the ruin must not come before they have stopped.
        Until(() => !WorldSpacePanel.Instance.PanesAreMoving);
        Assert.True(WorldSpacePanel.Instance is { CheckPointPL.Visible: true, CityFightJoinPL.Visible: true });
    }

    [Fact]
    public void A_ruin_never_begins_behind_the_world_map()
    {
        LookAtPanes();
        RuinCalls();
        Assert.Same(TeamFightPanel.instance!.skin, Front);
    }

    [Fact]
    public void A_siege_closes_what_the_player_only_looks_at()
    {
        LookAtPanes();
        Open<MailPanel>();
        Press(Open<FBTeamPanel>(RoomRules.FirstRuin), "Right/CreateBtn");       // with a name that nobody has typed
        SiegeCalls();
        // Neither the mail, the team page nor the map holds anything the player has written, so
        // all three go.
        Assert.Equal((null, null, null), (MailPanel.instance, FBTeamPanel.instance, WorldSpacePanel.Instance));
        LeaveSiege();
        Assert.NotNull(CityPanel.instance);
    }

    [Fact]
    public void A_question_can_be_answered_when_a_siege_has_closed_its_page()
    {
        var profile = Open<PersonalInfoPanel>();
        Press(profile, "Rail/SettingBtn");
        // Choosing a language raises a question. The siege then closes the page it came from, and
        // the no has to work without that page.
        Press(profile, $"SettingPage/Language/Toggle{Languages.Korean}");
        SiegeCalls();
        Tap(TipssPanel.instance!.skin.Need("NoBtn"));
        Assert.Null(TipssPanel.instance);
    }

    [Fact]
    public void Half_a_notice_and_unread_news_stay_in_front_of_a_siege()
    {
        Open<MailPanel>();
        Open<PackPanel>();
        Panels.ClosePanel(nameof(MailPanel));       // what was open before doesn't change their order
        Panels.ClosePanel(nameof(PackPanel));
        OpenUnion();
        Press(Hall.Need("UnionPublicMsgs/ChangePublicMsgBtn"));
        Write(Hall.Need("UnionPublicMsgs/UnionPublicMsgsInput"), "Meet at the");
        Panels.OpenPanel<GetPropPanel>("", new List<Prop> { new(1, 5) });
        // Taking the focus away shows that the unfinished text itself keeps the window open, not
        // the cursor in it.
        stage.Focus = null;
        SiegeCalls();
        Assert.Equal(["UnionMainPanel(Clone)", "GetPropPanel(Clone)"], Open.TakeLast(2));
        GetPropPanel.instance!.Close();
        // The field may have held a notice before, so only its end is compared.
        Assert.EndsWith("Meet at the", Hall.Need<Input>("UnionPublicMsgs/UnionPublicMsgsInput").Content);
        Panels.ClosePanel(nameof(UnionMainPanel));
        Assert.Equal(Siege, Front.Name);
    }
}
