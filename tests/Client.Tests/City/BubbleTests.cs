/*
 * Checks the bubbles that hang over buildings while something waits there, and the notice board
 * with its own bubble. The first test changes the client's data and calls City.IsNeedHighlight
 * itself; the others let the server or the notice decide. What has been read is kept in the
 * settings, so a notice stays read after a restart.
 */
using System.Text;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class BubbleTests : CityRun
{
    /// <summary>
    /// Looked up anew at each use, so it finds the bubble on whatever object the board has now.
    /// Null when there is none.
    /// </summary>
    static Node? NoticeBubble => Objects.Find("104_0/NoticeBtn");

    /// <summary>
    /// State 3 brings the cure bubble, but a 4 beside it or an upgrade still running keeps it away.
    /// Infantry in state 2 or 5 silences its own barracks and leaves the range's bubble alone.
    /// </summary>
    [Theory]
    [InlineData(BuildTypeEnum.YiYuan, "CureBtn", new[] { 3 }, 0, true)]
    [InlineData(BuildTypeEnum.YiYuan, "CureBtn", new[] { 1 }, 0, false)]
    [InlineData(BuildTypeEnum.YiYuan, "CureBtn", new[] { 3, 4 }, 0, false)]
    [InlineData(BuildTypeEnum.YiYuan, "CureBtn", new[] { 3 }, 60, false)]
    [InlineData(BuildTypeEnum.BuBingYing, "SoldierBtn1", new[] { 2 }, 0, false)]
    [InlineData(BuildTypeEnum.BuBingYing, "SoldierBtn1", new[] { 5 }, 0, false)]
    [InlineData(BuildTypeEnum.BaChang, "SoldierBtn2", new[] { 2 }, 0, true)]
    [InlineData(BuildTypeEnum.XueYuan, "ScienceBtn", new int[0], 0, true)]
    [InlineData(BuildTypeEnum.XueYuan, "ScienceBtn", new int[0], 60, false)]
    public void A_bubble_shows_while_its_building_waits(BuildTypeEnum type, string bubble, int[] infantryStates, int upgradeLeft, bool shown)
    {
        isOneSided = true;
        Player.Instance.StoreSoldierList.AddRange(infantryStates.Select(state => new StoreSoldier { SoldierT = 1, SoldierState = state, SoldierCount = 1 }));
        Building(type).UpReMainTime = upgradeLeft;
        City.IsNeedHighlight();
        // The second call must not hang a second bubble, which is why they are counted below.
        City.IsNeedHighlight();
        Assert.Equal(shown ? 1 : 0, ObjectOf(type).Children.Count(child => child.Name == bubble));
    }

    [Fact]
    public void The_server_says_what_waits_in_tavern_and_smithy()
    {
        EnterAs("Bea", rich: true);
        var (tavern, smithy) = (ObjectOf(BuildTypeEnum.JiuGuan), ObjectOf(BuildTypeEnum.TieJiangPu));
        Assert.NotNull(tavern.Find("PubBtn"));
        foreach (bool goods in new[] { true, false })
        {
            server.Game.Do(game =>
            {
                // Removes nothing while goods is true and every batch when it is false.
                lord.SmithyBatches.RemoveAll(_ => !goods);
                lord.FreeDrawAt = game.Clock.Now.AddHours(1);
                game.Highlights.Send(lord);
            });
            RoundTrip();
            Assert.Equal(goods, smithy.Find("MakeBtn") is not null);
        }
        Assert.NotNull(tavern.Find("PubBtn"));      // the tavern's own screen takes it away
    }

    [Fact]
    public void The_taverns_bubble_comes_back_with_the_free_draw()
    {
        server.Game.Do(game => lord.FreeDrawAt = game.Clock.Now.AddHours(1));
        Reconnect();
        RoundTrip();
        Assert.Null(ObjectOf(BuildTypeEnum.JiuGuan).Find("PubBtn"));
        // Only time passes here: the client stays in and has to learn of the free draw without
        // asking anew.
        Skip(TimeSpan.FromHours(1));
        Assert.NotNull(ObjectOf(BuildTypeEnum.JiuGuan).Find("PubBtn"));
    }

    // ---- the notice board ----

    [Fact]
    public void The_welcome_waits_on_the_board_until_it_is_read_there()
    {
        Assert.Null(NoticePanel.instance);
        Panels.OpenPanel<NoticePanel>("", 0);       // as at start-up
        // Closing the board after it opened by itself doesn't count as reading. The notice is read
        // once it was opened by its bubble.
        NoticePanel.instance!.ClosePanel();
        Tap(NoticeBubble!);
        Assert.Equal("致新城主", Shown(NoticePanel.instance!.skin, "Title"));
        Tap(NoticePanel.instance!.skin.Need("CloseBtn"));
        Assert.Null(NoticeBubble);
        Restart();
        Assert.Null(NoticeBubble);
    }

    [Fact]
    public void A_notice_is_read_however_its_file_was_saved()
    {
        const string notice = """{"isExistNotice": 1, "noticeId": 7, "noticeTitle": "Fire", "noticeContent": "in the granary"}""";
        File.WriteAllText(Path.Combine(server.Game.Folder, "notice.json"), notice, new UTF8Encoding(encoderShouldEmitUTF8Identifier: true));
        // The file is put there while the server runs, which needs some time to pass before it
        // looks.
        Skip(10);
        Tap(NoticeBubble!);
        Assert.Equal("Fire", Shown(NoticePanel.instance!.skin, "Title"));
    }

    [Fact]
    public void A_notice_that_comes_while_another_is_read_stays_unread()
    {
        Tap(NoticeBubble!);
        GameMgr.Instance.MyNotice.Set(7, "Fire", "in the granary");
        // Closing may mark only the notice that was shown as read, not number 7, which came
        // meanwhile.
        Tap(NoticePanel.instance!.skin.Need("CloseBtn"));
        Assert.NotNull(NoticeBubble);
        Assert.NotEqual(7, Settings.Get("NoticeId", 0));
    }

    [Fact]
    public void The_bubble_goes_with_the_board_when_that_is_moved()
    {
        // Adding a kind that stands already gives it new places. The board moves, and the bubble
        // has to be found on it there.
        City.AddNewBuild(new DecBuild { DecType = (int)BuildTypeEnum.GongGaoPai, POSList = [new(3, 30)] });
        Assert.NotNull(NoticeBubble);
    }
}
