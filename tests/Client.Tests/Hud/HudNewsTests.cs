/*
 * Checks what the main screen does with news that the server pushes or that the game itself brings
 * up. Push delivers a named message with its values, and the tests then look at the buttons of
 * Hud, at open panels or at the tips. Many of the cases are about order and time: a countdown that
 * is replaced, a figure sent away during its entrance, and notices that queue behind other
 * screens.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Red dots, the limited gift, the master of the rebels, and the notice of what has opened.</summary>
public sealed class HudNewsTests : HudRun
{
    /// <summary>
    /// Runs before each test, so that what the server sends on entering has arrived and cannot
    /// change a dot later.
    /// </summary>
    public HudNewsTests() => RoundTrip();

    static bool IsLit(Node button) => button.Need("RedTip").Active;

    [Fact]
    public void Each_flag_lights_its_own_dot()
    {
        Push("RedTip", 1, 2, 0);
        Assert.Equal((true, false, false), (IsLit(Hud.VipBtn), IsLit(Hud.AffairsBtn), IsLit(Hud.ActiveBtn)));
        // Every message carries all three flags, so the 0 in first place puts out the dot that the
        // message before had lit.
        Push("RedTip", 0, 1, 0);
        Push("EventRedTip", 1);
        Push("TradeTeamRedPoint", 1);
        Assert.Equal((false, true, true, true), (IsLit(Hud.VipBtn), IsLit(Hud.AffairsBtn), IsLit(Hud.EventBtn), IsLit(Hud.WorldBtn)));
        Panels.OpenPanel<WorldSpacePanel>();
        // While the world map is open its dot stays dark, even if the news comes again.
        Push("TradeTeamRedPoint", 1);
        Assert.False(IsLit(Hud.WorldBtn));
    }

    [Fact]
    public void The_server_opens_any_screen_that_needs_nothing_but_its_name()
    {
        const string all = "WorldSpacePanel ChallengeFLPanel ExpeditionPanel ExpeditionRankingPanel ExpeditionShopPanel JJCPanel PackPanel VitPropUsingPanel "
            + "WorkListPanel CitySkinPanel AffairsPanel HospitalPanel InvestigationPanel PubPanel TechPanel HeroPanel HeroConvertExpPanel ExchangeHeroPanel "
            + "ShopPanel FriendShopPanel StagePanel VIPPanel VIPPropUsingPanel VIPShopPanel LimitTimeGiftPanel TaskPanel OAPanel AnnalsPanel MailPanel ChatPanel "
            + "PersonalInfoPanel HeadSelectPanel UnionMainPanel JoinUnionPanel CreateUnionPanel UnionMebPanel UnionMebRankPanel UnionExamineMebPanel "
            + "OtherUnionListPanel UnionInvitationPanel UnionJurisdictionPanel UnionLogsPanel UnionGiftPanel UnionShopPanel UnionMinorPanel";
        EnterAs("Bo", rich: true);
        foreach (string name in all.Split(' '))
        {
            Push("OpenSpecifiesPanel", name);
            // The name is passed as the message too, so a failure tells which screen did not open.
            Assert.True(Panels.IsOpen(name), name);
            RoundTrip();
            Panels.CloseOtherPanel();
            Panels.CloseOtherPanel();       // some leave another behind
        }
    }

    [Fact]
    public void The_maps_that_the_server_opens_take_each_others_place_and_leave_no_battle()
    {
        EnterAs("Bo", rich: true);
        Type[] maps = [typeof(CityPanel), typeof(NewFieldBuildPanel), typeof(WorldSpacePanel)];
        // After the first opening the steps are 1 to 0, 0 to 2, 2 to 1, 1 to 2 and 2 to 0, so a
        // map is reached from different neighbours. After each step exactly one of the three may
        // be open.
        foreach (int map in (int[])[1, 0, 2, 1, 2, 0])
        {
            Push("OpenSpecifiesPanel", maps[map].Name);
            Assert.Equal([maps[map].Name], maps.Select(other => other.Name).Where(Panels.IsOpen));
            RoundTrip();
        }
        // During a battle the same message must be refused with a tip, and the world map must not
        // open behind it.
        Panels.OpenPanel<TeamFightPanel>("", SampleGame.Explore(server, lord, server.Game.Rooms.Ruins.Keys.First(), 1));
        RoundTrip();
        Push("OpenSpecifiesPanel", nameof(WorldSpacePanel));
        Assert.Null(WorldSpacePanel.Instance);
        Assert.Contains("请先离开战场", Tips);
    }

    /// <summary>
    /// The dot is lit for an unread mail, or for a read one that holds goods not yet taken. A read
    /// mail without goods, or with its goods taken, leaves it dark.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, true)]
    [InlineData(1, 0, 1, true)]
    [InlineData(1, 0, 0, false)]
    [InlineData(1, 1, 1, false)]
    public void A_mail_is_news_until_it_is_read_and_emptied(int read, int taken, int goods, bool lit)
    {
        isOneSided = true;
        Player.Instance.MyMailList.Clear();
        Player.Instance.MyMailList.Add(new() { MailState = read, MailGetState = taken, MailPropList = [.. Enumerable.Repeat(new Prop(1, 1), goods)] });
        Hud.MailRedTips();
        Assert.Equal(lit, IsLit(Hud.MailBtn));
    }

    [Fact]
    public void The_gift_has_one_countdown_however_often_it_is_announced()
    {
        Push("LimitGiftBack", 1, 2L);
        // Ends the first gift while its two seconds are still running; a countdown left over from
        // it would later hide the button too early.
        Push("LimitGiftBack", 0);
        Push("LimitGiftBack", 1, 60L);
        Assert.True(IsLit(Hud.LimitGiftBtn));
        // Puts the dot out by hand, to show that a new announcement of a gift already on offer
        // does not light it again but does replace the 60 seconds by 5.
        Hud.LimitGiftBtn.Need("RedTip").Active = false;
        Push("LimitGiftBack", 1, 5L);
        Wait(3.5f);
        // After 3.5 of 5 seconds 1.5 are left, shown rounded up as 2. Two seconds later the time
        // is over and the button goes.
        Assert.Equal((true, false, "00:00:02"), (Hud.LimitGiftBtn.Active, IsLit(Hud.LimitGiftBtn), Shown(Hud.LimitGiftBtn, "TimeText")));
        Wait(2);
        Assert.False(Hud.LimitGiftBtn.Active);
    }

    [Theory]
    [InlineData(1, "3")]
    [InlineData(0, null)]
    public void The_rebel_master_comes_to_rest_in_the_banner_unless_he_goes_during_his_entrance(int stays, string? clip)
    {
        Push("RebelMasterInfo", 0, 1);
        Wait(0.5f);
        Assert.Equal("1", Hud.skin.GetAll<Figure>().Single().Clip);
        // Sent half a second into the entrance. The figure must then be gone, with no clip at all,
        // and the end of the entrance may not bring up the banner.
        if (stays == 0)
            Push("RebelMasterInfo", 0, 0);
        Wait(3);
        Assert.Equal(clip, Hud.skin.GetAll<Figure>().SingleOrDefault()?.Clip);
        Assert.Equal(stays == 1, Hud.skin.Need("RightTop/RebelUI").Active);
    }

    [Fact]
    public void A_notice_stays_two_seconds_whatever_is_tapped()
    {
        Panels.OpenPanel<FunctionTipPanel>("", 4);
        Assert.False(FunctionTipPanel.instance!.skin.Need("FunctionGroup/FunctionObj2/GoBtn").Active);
        // Comes before the two seconds are over and must not close the notice; the same tap after
        // 2.1 seconds does.
        Tap(Hud.CityBtn.Node);
        Assert.NotNull(FunctionTipPanel.instance);
        Wait(2.1f);
        Tap(Hud.CityBtn.Node);
        Assert.Null(FunctionTipPanel.instance);
    }

    [Fact]
    public void News_come_one_after_the_other_and_wait_for_questions_and_words_under_way()
    {
        const int pack = 1019;
        ChatPanel.Opened();
        // Leaves words unsent in the chat, which hold back the goods and both notices. The
        // question asked below holds them back in turn, until it is answered.
        stage.Type("Wait");
        OnServer(game => game.Props.Give(lord, [new(pack, 1)]));
        GameMgr.Instance.NewBuildOpenFunction((int)BuildTypeEnum.ShangDian);
        GameMgr.Instance.NewBuildOpenFunction((int)BuildTypeEnum.TieJiangPu);
        Assert.Null(GetPropPanel.instance);
        TipssPanel.Ask("?", () => { });
        Wait(6);
        Assert.Null(GetPropPanel.instance);
        Answer(yes: true);
        Wait(0.1f);
        // The goods are shown first, and the notices wait until that panel is closed. They then
        // come in the order of the two buildings, 4 before 13.
        Assert.Null(FunctionTipPanel.instance);
        GetPropPanel.instance!.ClosePanel();
        foreach (int function in new[] { 4, 13 })
        {
            Wait(0.1f);
            Assert.Equal(function, FunctionTipPanel.instance!.FunctionType);
            FunctionTipPanel.instance.ClosePanel();
        }
    }

    [Theory]
    [InlineData(2, "WorkListPanel")]
    [InlineData(8, "NewFieldBuildPanel")]
    [InlineData(11, "WorldSpacePanel", "FBTeamPanel")]
    public void A_notice_leads_to_what_it_announces_also_from_the_field(int type, params string[] screens)
    {
        // Starts from the field, so the button has to lead away from there as well. Type 11 must
        // open two screens, and the notice closes itself.
        Hud.GoToField();
        Panels.OpenPanel<FunctionTipPanel>("", type);
        Tap(FunctionTipPanel.instance!.skin.Need("FunctionGroup/FunctionObj1/GoBtn"));
        Assert.Null(FunctionTipPanel.instance);
        Assert.All(screens, screen => Assert.True(Panels.IsOpen(screen)));
    }

    [Fact]
    public void What_this_server_lacks_is_refused_in_words()
    {
        JoinQQMgr.SendJoinQQ();
        GameMgr.Ask("CSLogic_SetWallHero");
        RoundTrip();
        Wait(1);
        // Sorted by character code, so the test does not depend on which of the two refusals
        // arrives first.
        Assert.Equal(["城墙无需英雄驻守", "本服没有玩家群"], Tips.Order(StringComparer.Ordinal));
    }
}
