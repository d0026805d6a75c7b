using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A map opens while the player has something else open.</summary>
public sealed class MapsOverWindowsTests() : UnionRun(rich: true)
{
    const int Town = 3;
    const string Siege = "CityFightPanel(Clone)";

    static IEnumerable<string> Open => Layer(PanelLayer.Panel).Children.Select(skin => skin.Name);

    /// <summary>The server leads the player back to a siege.</summary>
    void SiegeCalls()
    {
        SampleGame.Besiege(server, lord, Town);
        Push("GoAheadInCityFight", Town);
        Wait(0.3f);
        RoundTrip();
        Wait(1.5f);
        Assert.Contains(Siege, Open);
    }

    void LeaveSiege()
    {
        Tap(CityFightPanel.instance!.skin.Need("UI/Top/CloseBtn"));
        Answer(yes: true);
        RoundTrip();
        Wait(1);
    }

    [Fact]
    public void No_button_is_dead_after_a_room_that_was_entered_from_the_union()
    {
        OpenUnion();
        GameMgr.Ask("CSLogic_SpeedJoinFBTeam", RoomRules.FirstRuin, 1);
        RoundTrip();
        Wait(1);
        Press(RoomInfoPanel.instance!.skin.Need("Up/CloseBtn"));
        Wait(1);
        Tap(WorldSpacePanel.Instance!.skin.Need("LeftBottom/CityBtn"));
        RoundTrip();
        Wait(2);
        Press(Hud.UnionBtn);
        Assert.Same(UnionMainPanel.instance!.skin, Front);
    }

    [Fact]
    public void A_siege_closes_what_the_player_only_looks_at()
    {
        Open<MailPanel>();
        SiegeCalls();
        Assert.Null(MailPanel.instance);
        LeaveSiege();
        Assert.NotNull(CityPanel.instance);
    }

    [Fact]
    public void Half_a_notice_and_unread_news_stay_in_front_of_a_siege()
    {
        OpenUnion();
        Press(Hall.Need("UnionPublicMsgs/ChangePublicMsgBtn"));
        Write(Hall.Need("UnionPublicMsgs/UnionPublicMsgsInput"), "Meet at the");
        Panels.OpenPanel<GetPropPanel>("", new List<Prop> { new(1, 5) });
        stage.Focus = null;
        SiegeCalls();
        Assert.Equal(["UnionMainPanel(Clone)", "GetPropPanel(Clone)"], Open.TakeLast(2));
        GetPropPanel.instance!.Close();
        Assert.EndsWith("Meet at the", Hall.Need<Input>("UnionPublicMsgs/UnionPublicMsgsInput").Content);
        Panels.ClosePanel(nameof(UnionMainPanel));
        Assert.Equal(Siege, Front.Name);
    }
}
