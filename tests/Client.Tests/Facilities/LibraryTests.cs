/*
 * Plays the library through the client's panels and through direct requests, and checks both the
 * screen and `lord`, the server's record. Most study tests first set the building's level with
 * Have, then start a study and move the clock on with Skip or Pass; RoundTrip lets requests and
 * answers through before a result is read. The practice tests compare the opponent on the screen
 * with the rows of Made.btAiInfosDic, and then check those rows themselves.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Heroes who study, and the choice of a practice fight.</summary>
public sealed class LibraryTests : FacilityRun
{
    const string Enemy = "BG/BattlePage/Groups/Enemy", Own = "BG/BattlePage/Groups/Player";

    /// <summary>
    /// Seats are found by their number as node name, the same number that CSLogic_GetLibraryExp
    /// takes first, before the hours and the hero.
    /// </summary>
    Node OpenSeat(int seat) => Open<LibraryPanel>(LibraryPanel.StudyPage).Need($"BG/TrainPage/Groups/{seat}");

    [Fact]
    public void A_hero_studies_while_the_lord_is_away_and_the_bubble_leads_to_his_experience()
    {
        Have(BuildTypeEnum.TuShuGuan, 1);
        var seat = OpenSeat(1);
        Assert.Contains("6</color>", Shown(seat.Parent!, "2/Info/Des"));
        Press(seat, "Start");
        Press(seat, "Add");
        Until(() => HeroPanel.instance!.skin.Find("HeroListPage/HeroList/Viewport/Content/2") is not null);
        Press(HeroPanel.instance!.skin, "HeroListPage/HeroList/Viewport/Content/2");
        Press(seat, "Start");
        Assert.Equal((2, 0), (Tips.Count(), lord.Studies.Count));       // neither without a hero nor without a time
        // Position 2 of the slider stands for eight hours, which the text below confirms with
        // 1,600 experience and 08:00:00.
        seat.Need<Slider>("Info/Slider").Value = 2;
        Ask("CSLogic_GetStudy");        // to hear once more that the seat is free changes nothing
        Assert.Matches("(?s)1,600.*08:00:00", Shown(seat, "Info/Des"));
        Press(seat, "Start");
        Assert.EndsWith("07:59:59", Shown(seat, "Info/Des"));
        Assert.Equal((1, 0), (Function.Instance.GetHero(2)!.IsStudy, Me.HasIdlePos));

        Restart();
        Assert.Equal(0, Me.HasIdlePos);
        // Twelve hours outlast the eight of the study, so it ends with no client watching, and the
        // bubble over the building has to come from the state sent at login.
        server.Game.Skip(TimeSpan.FromHours(12));
        Restart();
        RoundTrip();
        ObjectOf(BuildTypeEnum.TuShuGuan).Need<Button>("TSPosBtn").OnClick(null!);
        RoundTrip();
        seat = LibraryPanel.instance!.skin.Need("BG/TrainPage/Groups/1");
        Press(seat, "Start");
        var hero = Function.Instance.GetHero(2)!;
        // CurrentExp counts within the level: of the 1,600 gained only 600 stand there, as the
        // rest went into levels.
        Assert.Equal((4, 600, 0, 1), (hero.HeroLv, hero.CurrentExp, hero.IsStudy, Me.HasIdlePos));
        Assert.Equal((null, null), (seat.Find("Add/2"), ObjectOf(BuildTypeEnum.TuShuGuan).Find("TSPosBtn")));
    }

    [Fact]
    public void A_study_that_ends_before_the_lords_eyes_can_be_claimed_and_leaves_a_fresh_seat()
    {
        Have(BuildTypeEnum.TuShuGuan, 1);
        GameMgr.Ask("CSLogic_GetLibraryExp", 1, 4, 1);
        RoundTrip();
        // Five seconds are left, of which the screen shows four once it is open. Pass(6) then
        // crosses the end while the panel is watching.
        server.Game.Skip(TimeSpan.FromSeconds(4 * 3600 - 5));
        var seat = OpenSeat(1);
        Assert.EndsWith("00:00:04", Shown(seat, "Info/Des"));
        Pass(6);
        Press(seat, "Start");
        Assert.Equal((0, 0f), (lord.Studies.Count, seat.Need<Image>("Info/Slider/Fill Area/Fill").Fill));
        Assert.True(seat.Need<Slider>("Info/Slider").Interactable);
    }

    [Fact]
    public void The_server_says_why_it_refuses()
    {
        const string study = "CSLogic_GetLibraryExp";
        // Has to come before Have, as this refusal needs a lord without a library.
        Refused("{请先建造图书馆}", study, 1, 4, 1);
        Have(BuildTypeEnum.TuShuGuan, 6);
        // Hero 3 joins a troop and hero 1 takes seat 1; the refusals below rest on these two
        // requests.
        GameMgr.Ask("CSLogic_TroopsAddHero", 3, 1, 1);
        GameMgr.Ask(study, 1, 4, 1);
        Refused("{该位置已有英雄}", study, 1, 4, 2);
        // At level 6 seat 2 is open and seat 3 is not, so the later refusals use seat 2 to get
        // past the checks of the seat.
        Refused("{该位置尚未开放}", study, 3, 4, 2);
        Refused("{请设置学习时间}", study, 2, 16, 2);
        Refused("{英雄正处于学习状态中}", study, 2, 4, 1);
        Refused("{该英雄已在编队中}", study, 2, 4, 3);
        Refused("{英雄正处于学习状态中}", "CSLogic_TroopsAddHero", 1, 1, 2);
        Refused("{学习还没有结束}", "CSLogic_RecvLibrary", 1);
        Refused("{这个席位没有英雄在学习}", "CSLogic_RecvLibrary", 2);
        Assert.Single(lord.Studies);
    }

    [Fact]
    public void An_opponent_is_chosen_by_kind_difficulty_and_group_once_the_kinds_have_arrived()
    {
        EnterAs("Bea", rich: true);
        RoundTrip();
        // With the answers held back, the taps below reach the panel before it knows any kind of
        // opponent. The four taps give three tips in all.
        game.HoldsReplies = true;
        Panels.OpenPanel<LibraryPanel>("", LibraryPanel.TrainingPage);
        var skin = LibraryPanel.instance!.skin;
        foreach (string early in new[] { $"{Enemy}/Right/Type/Select/Right", $"{Enemy}/Right/BA/Select/Left", $"{Enemy}/Right/Slider", "BG/BattlePage/Start" })
            Tap(skin.Need(early));
        Assert.Equal(Enumerable.Repeat("现在没有演练对手", 3), Tips);
        RoundTrip();

        void AssertFacing(int type, int difficulty, int group)
        {
            var opponent = Made.btAiInfosDic[new(type, difficulty, group)];
            var commander = Assert.Single(skin.Need($"{Enemy}/Groups/Item/Icon").Children);
            Assert.Equal($"{opponent.soldNum:N0}", Shown(commander, "Number/Text"));
            Assert.Equal(Words(Made.HeroInfoDic[opponent.bTAiHeroInfos[0].heroNum].name), Words(Shown(commander, "Name")));
        }
        AssertFacing(1, 16, 1);
        // Both steps to the left wrap round: from kind 1 to kind 3, and from group 1 to the last
        // group, 3.
        Press(skin, $"{Enemy}/Right/Type/Select/Left");
        Press(skin, $"{Enemy}/Right/BA/Select/Left");
        AssertFacing(3, 16, 3);
        // A press hits the middle of the slider, and the middle of 1 to 25 is 13. A new difficulty
        // also sets the group back to 1.
        Press(skin, $"{Enemy}/Right/Slider");
        AssertFacing(3, 13, 1);
        Press(skin, $"{Own}/Right/BA/Select/Left");
        Assert.Equal($"{Me.TroopsList[^1].GetMasterHeroId()}", skin.Need($"{Own}/Groups/Item/Icon").Children.Single().Name);

        Press(skin, "BG/BattlePage/Start");
        Assert.Null(LibraryPanel.instance);
        Assert.Equal(lord.Id, ((Battlelog)ShareBattlePanel.instance!.args[0]).attackUserId);
    }

    [Fact]
    public void Each_kind_on_offer_has_all_difficulties_with_groups_from_one_up_and_grows_stronger()
    {
        foreach (int type in Server.Library.Opponents)
        {
            var steps = Made.btAiInfosDic.Values.Where(row => row.aiKey.type == type).GroupBy(row => row.aiKey.diffcult).OrderBy(step => step.Key).ToList();
            Assert.Equal(Enumerable.Range(1, 25), steps.Select(step => step.Key));
            // GroupBy keeps the order of the table, so this demands that groups are stored in
            // ascending order without a gap, as well as that they exist.
            Assert.All(steps, step => Assert.Equal(Enumerable.Range(1, step.Count()), step.Select(row => row.aiKey.id)));
            var rows = steps.Select(step => step.First()).ToList();
            // Zip with the list shifted by one pairs each difficulty with the next, 1 with 2 up to
            // 24 with 25. Only the first group of each is compared.
            Assert.All(rows.Zip(rows.Skip(1)), pair => Assert.True(pair.First.soldNum < pair.Second.soldNum && pair.First.heroLv < pair.Second.heroLv));
            Assert.All(rows, row => Assert.InRange(row.soldNum, 1, Limits.HeroSoldiers(row.heroLv, 0)));
        }
    }
}
