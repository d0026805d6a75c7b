/*
 * Drives the mail screen and the battle reports of a rich lord, and compares what is shown with
 * the server's records in lord. Most steps go through Press, which taps and then waits for the
 * server's answer, so that the records can be checked right after it. GameMgr.Ask and AskAbout
 * send requests without a button, for repeated, invalid or late ones. The later tests follow a
 * report out of the mail into the share panel, its log and the hero screen.
 */
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

public sealed class MailTests() : HudRun(rich: true)
{
    const string Page = "PanelList/M_BattleMailPanel", Lines = "BattelLog/ScrollView/Viewport/Content";

    static MailPanel Post => MailPanel.instance!;
    static Node Log => BattelLogPanel.instance!.skin;
    static List<Node> Rows(string list) => [.. Post.skin.Need($"MailListTrans/{list}/Mask/Content").Children];

    Battle Newest => lord.Battles.MaxBy(battle => battle.Id)!;

    /// <summary>
    /// Waits before the tap and for a round trip after it. A test that wants an answer to arrive
    /// late has to call Tap itself.
    /// </summary>
    protected override void Press(Node node)
    {
        Wait(0.6f);
        Tap(node);
        RoundTrip();
    }

    void Press(string words) => Press(Saying(Post.skin, words));

    void OpenMail() => Press(Hud.MailBtn);

    /// <summary>The first number of the column that ends where this heading does.</summary>
    static string Under(string heading, string side)
    {
        // Columns are matched by their right edge on the screen, rounded so that fractions of a
        // pixel don't separate them. The result is the first text in tree order with that edge
        // which isn't the heading; Single fails if the heading is missing or occurs twice.
        static float End(Text text) => MathF.Round(text.Node.ToScreen(text.Box.Max).X);
        var texts = Log.Need($"{Lines}/{side}").GetAll<Text>().ToList();
        float end = End(texts.Single(text => text.Content == heading));
        return texts.First(text => End(text) == end && text.Content != heading).Content;
    }

    [Fact]
    public void Mails_are_read_claimed_and_deleted_and_a_full_one_stays()
    {
        OpenMail();
        Press("系统");
        var first = lord.Mails[^1];
        Assert.Equal(($"{first.Id}", true), (Rows("SysMailList")[0].Name, first.IsRead));
        // The mail is read, but its gift is still unclaimed, so neither deleting it nor deleting
        // all read ones may remove it.
        Press("删除");
        Press("删除已读");
        Assert.Contains(first, lord.Mails);

        long before = lord.CountOf(first.Gift[0].PropId);
        Press("领取");
        GetPropPanel.instance?.Close();
        // Claims the same mail a second time. The count below may rise by one gift, not by two.
        GameMgr.AskAbout("CSLogic_GetOneMailProp", first.Id);
        RoundTrip();
        Assert.Equal(before + first.Gift[0].PropCount, lord.CountOf(first.Gift[0].PropId));
        Assert.False(Rows("SysMailList")[0].Need("RedTip").Active);
        Press("删除");
        Assert.DoesNotContain(first, lord.Mails);
        // After a deletion the selection moves on to the newest mail that is left.
        Assert.Equal(lord.Mails[^1].Id, Post.NowSelectUser);

        // Counted before claiming: what is in the bag plus each gift not yet taken. Claiming all
        // must move these things into the bag without losing or doubling any.
        int things = lord.Props.Concat(lord.Mails.Where(mail => !mail.IsEmpty).SelectMany(mail => mail.Gift)).Sum(thing => thing.PropCount);
        Press("领取全部附件");
        Assert.Equal(things, lord.Props.Sum(thing => thing.PropCount));
        GetPropPanel.instance?.Close();
        Press("删除已读");
        Assert.Empty(Rows("SysMailList"));
        Assert.False(Post.skin.Need("TopBar/SysBtn/RedTip").Active || Post.skin.Need("PanelList/M_SysMailPanel/GetBtn").Active);
    }

    [Fact]
    public void Who_sent_or_took_resources_is_named_as_they_typed_it()
    {
        isOneSided = true;
        const string name = "<b>{升级}";
        OpenMail();
        // The record is put straight into the client's list, with a name that looks like markup
        // and a translation key at once.
        Player.Instance.PlayerGatherInfoList.Add(new() { type = 2, state = 1, Time = "2099-01-01 10:00:00", name = name, propList = [new(1, 5000)] });
        Post.GatherMailOnClick();
        var row = Post.skin.Need("PanelList/M_GatherMailPanel/List/Content").Children.Last();
        // The name has 7 characters, so the first 9 of the title are the name in its brackets.
        Assert.Equal((name, $"[{name}]"), (Typed("Line/Name"), Typed("Title")[..(name.Length + 2)]));
        Assert.Equal("5,000", Shown(row.Need("Props").Children.Single(prop => prop.Active), "Count"));

        string Typed(string path) => string.Concat(Shown(row, path).Select(Text.Shown));
    }

    [Fact]
    public void Pushes_leave_the_open_report_open_and_what_is_unseen_unread()
    {
        OpenMail();
        Press(Rows("BattleMailList")[1]);
        // Row 0 is the entry for gathering, so row 1 is the newest battle. It is kept here because
        // Newest changes as soon as battle 5000 is added.
        var open = Newest;
        OnServer(game =>
        {
            Reports.Add(lord, new Harvest { Kind = Harvest.Gathered, At = game.Clock.Now.AddMinutes(1), Goods = [new(1, 5)] });
            game.Reports.Add(lord, new Battle { Id = 5000, Attacker = open.Attacker, Defender = open.Defender, Result = 3 });
        });
        // Both requests go out while a report is open. They must neither mark anything as read nor
        // close that report, though the list behind it grows.
        GameMgr.Ask("CSLogic_DelAllMail");
        GameMgr.AskAbout("CSLogic_DeleteReadFightGrand", lord.Battles.Min(battle => battle.Id));
        RoundTrip();
        Assert.Equal((MailPanel.BattlePage, open.Id), (Post.PageType, Post.NowSelectUser));
        Assert.Equal(["GatherObj", "5000_1"], Rows("BattleMailList").Take(2).Select(row => row.Name));
        Assert.False(lord.Harvests[^1].IsRead || Newest.IsRead || lord.Mails.Exists(mail => mail.IsRead));

        Press("删除");
        Assert.DoesNotContain(open, lord.Battles);
        // With the open report gone, the selection falls to battle 5000, the newest one left.
        Assert.Equal(5000ul, Post.NowSelectUser);

        Press("全部已读");
        Press("删除已读");
        // With no battle left the page changes to gathering. Its harvests are deleted too, yet the
        // entry itself remains as the one row.
        Assert.Equal((MailPanel.GatherPage, 0, 1), (Post.PageType, lord.Harvests.Count, Rows("BattleMailList").Count));
        Assert.False(Post.skin.Need("TopBar/BattleBtn/RedTip").Active);
    }

    /// <summary>
    /// The sharer is lord 7 and stands on the side of Player2. Bo's figures are those of the
    /// attacker, so they are on Player2 if lord 7 attacks and on Player1 otherwise. The title is
    /// the sharer's: result 1 is a win for the attacker and a defeat for the defender, 2 the
    /// reverse, 3 a draw.
    /// </summary>
    [Theory]
    [InlineData(true, 1, "W")]
    [InlineData(false, 1, "F")]
    [InlineData(false, 2, "W")]
    [InlineData(true, 3, "D")]
    public void A_report_is_seen_from_the_sharers_side_with_numbers_under_their_hero(bool attacks, int result, string title)
    {
        var hero = new Battlelog.Statistical { Pos = 3, HeroNum = 1, InitSoilders = 10_000, RemainSoldierCount = 4000, SlightlyInjuredSoldier = 1000 };
        var log = new Battlelog { attackUserId = attacks ? 7ul : 8, fightEndResult = result, StatisticalsA = [hero, new() { Pos = 4 }], roleName_A = "Bo", unionName_A = "无" };
        Panels.OpenPanel<ShareBattlePanel>("", log, 7ul, 1);
        var sheet = ShareBattlePanel.instance!.skin.Need("BattleMailPanel");
        var side = sheet.Need(attacks ? "Player2" : "Player1");

        Assert.Equal($"TitleText_{title}", sheet.Need("TitleImg").Children.Single(text => text.Active).Name);
        Assert.Equal(("Bo", "4,000/10,000"), (Shown(side, "PlayerInfo/PlayerName"), Shown(side, "PlayerInfo/Slider/Count")));
        // 4,000 of 10,000 remain, which fills 0.4. The second bar adds the 1,000 lightly wounded:
        // 5,000 of 10,000 is 0.5.
        Assert.Equal((0.4f, 0.5f), (side.Need<Image>("PlayerInfo/Slider/LeftSlider").Fill, side.Need<Image>("PlayerInfo/Slider/InjuSlider").Fill));
        // The hero is the first in the list but has Pos 3, so the number belongs under Pos3 and
        // Pos1 stays empty.
        Assert.Equal(("", "1,000"), (Shown(side, "Excel/HeroPos/Pos1/MinorWound"), Shown(side, "Excel/HeroPos/Pos3/MinorWound")));
    }

    [Fact]
    public void A_late_log_of_another_report_is_replaced()
    {
        OpenMail();
        Press(Rows("BattleMailList")[1]);
        Wait(0.6f);
        // No round trip follows, so this answer is still on its way when the replay of the newest
        // report is opened.
        GameMgr.AskAbout("CSLogic_DetailsGrand", lord.Battles[^1].Id, 0);
        Tap(Post.skin.Need($"{Page}/ReplayBtn"));
        // Waits for at least the expected number of lines, so that a surplus doesn't hang the
        // test. The round trip and the second after it let late lines arrive before the exact
        // count is checked.
        Until(() => Log.Need(Lines).Children.Count(line => line.Name == "Line") >= Newest.Lines.Count);
        RoundTrip();
        Wait(1);
        var commander = Newest.Attacker.Fighters[0];
        Assert.Equal(Newest.Lines.Count, Log.Need(Lines).Children.Count(line => line.Name == "Line"));
        // Kills by plain attacks are the total less those by skills: 100 killed, 30 of them by
        // skills, gives 70.
        Assert.Equal($"{commander.Killed - commander.KilledBySkills:N0}", Under("普攻击杀", "Attack"));
    }

    [Fact]
    public void A_shared_report_keeps_its_log_after_it_has_left_the_mail()
    {
        const int world = (int)Server.Channel.World;
        var shared = lord.Battles[^1];
        GameMgr.AskAbout("CSLogic_ShareBattleLog", shared.Id, world, 0, 0);
        // Sharing comes first, as the report must still exist then. Afterwards it can be reached
        // through the share alone.
        GameMgr.Ask("CSLogic_DeleteReadAllFightGrand");
        RoundTrip();
        Assert.DoesNotContain(shared, lord.Battles);

        GameMgr.AskAbout("CSLogic_GetShareBattleInfo", lord.Shares[^1].Id, world);
        RoundTrip();
        Press(ShareBattlePanel.instance!.skin.Need("BattleMailPanel/ReplayBtn"));
        Assert.Equal($"{shared.Defender.Fighters[0].SkillsUsed}", Under("技能次数", "Guard"));
    }

    [Fact]
    public void A_training_fight_costs_nothing_and_has_a_log_and_heroes_which_no_mail_has()
    {
        var before = (lord.Heroes.Sum(hero => hero.SoldierCount), lord.Battles.Count);
        // Both differ from the accepted request below, one in its first number, the other in its
        // second and third. Neither may open a report.
        GameMgr.Ask("CSLogic_LibraryTraining", 0, 1, 20, 1);
        GameMgr.Ask("CSLogic_LibraryTraining", 1, 11, 1, 1);
        RoundTrip();
        Assert.Null(ShareBattlePanel.instance);

        GameMgr.Ask("CSLogic_LibraryTraining", 1, 1, 20, 1);
        RoundTrip();
        Assert.Equal(before, (lord.Heroes.Sum(hero => hero.SoldierCount), lord.Battles.Count));
        var log = (Battlelog)ShareBattlePanel.instance!.args[0];
        // The fight was not added to lord.Battles, and asking for its hero in this way opens
        // nothing. The log's own hero list, used below, does.
        GameMgr.Instance.RequestBattleHeroInfo(0, log.grandId, 2, log.StatisticalsD[0].HeroNum);
        RoundTrip();
        Assert.Null(BattelHeroInfo.instance);

        Press(ShareBattlePanel.instance.skin.Need("BattleMailPanel/ReplayBtn"));
        Assert.NotEqual("", Shown(Log, $"{Lines}/Guard/HN1"));
        Press(Log.Need("EnemySide/HeroList/Pos1").Children.Single());
        Assert.Equal(log.StatisticalsD[0].HeroNum, ((BTHeroInfo)BattelHeroInfo.instance!.args[0]).HeroNum);
        Press(BattelHeroInfo.instance.skin.Need("BG/Right/SkillInfo/Skill0"));
        Assert.NotNull(SkillInfoPanel.instance);
    }
}
