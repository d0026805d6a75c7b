/*
 * Plays the academy's tree (TechPanel) and the detail of one science (TechInfoPanel) against the
 * server. Give and Open bring about the starting state; the static readers Cell, Page, Gains and
 * Conditions look up the panels' current instances at each use, so they stay valid when a panel is
 * closed and opened again, but fail while it is closed. The tests follow a research from start to
 * end, the ways between the screens, and the refusals. The last one checks the table of sciences
 * itself against tree and bonuses.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A newcomer in the academy.</summary>
public sealed class ScienceTests : CityRun
{
    const int Seed = 1011, Axes = 1012, Quarrying = 1021, Blades = 2011, Swordsmen = 2031;

    static Node Tree => TechPanel.instance!.skin;
    static Node Detail => TechInfoPanel.instance!.skin;
    /// <summary>
    /// The number tells the place: thousands give the list, the two middle digits the row. So 2031
    /// lies in MilitaryList, row 3, and 1141 in EconomyList, row 14.
    /// </summary>
    static Node Cell(int science) => Tree.Need($"{(science / 1000) switch { 1 => "Economy", 2 => "Military", _ => "Trade" }}List/Mask/Content/{science / 10 % 100}/{science}");
    /// <summary>
    /// Single throws unless exactly one of the four pages is active, so each reading also checks
    /// that they exclude each other.
    /// </summary>
    static string Page => new[] { "Expedite", "Requirement", "LockBuild", "LockTech" }.Single(page => Detail.Need(page).Active);
    /// <summary>
    /// Four texts in fixed order: the first bonus now and its increase, then the same for the
    /// second. Before the first level of Seed they are "0", "+2.0%", "0", "+8".
    /// </summary>
    static string[] Gains => [.. from line in new[] { "Info1", "Info2" } from part in new[] { "NowText", "Plus" } select Shown(Detail, $"Info/{line}/{part}")];
    static List<Node> Conditions => [.. Detail.Need("LockBuild/List/Viewport/Content").Children.Where(row => row.Active)];

    void Open(int science)
    {
        // The tree is opened first, as the tests go on to tap its cells beside the detail.
        Panels.OpenPanel<TechPanel>();
        Panels.OpenPanel<TechInfoPanel>("", science);
        RoundTrip();
        stage.Advance();
    }

    void Give(int academy, params (int Num, int Lv)[] sciences)
    {
        server.Game.Do(_ =>
        {
            lord.Buildings.Find(building => building.Type == (int)BuildTypeEnum.XueYuan)!.Level = academy;
            // Replaces the whole list, so sciences the lord had before are gone. The restart then
            // makes the client load the new state.
            lord.Sciences = [.. sciences.Select(science => new Science { Num = science.Num, Lv = science.Lv })];
            lord.Changed = true;
        });
        Restart();
    }

    [Fact]
    public void A_first_research_outlasts_a_restart_waits_at_zero_and_brings_its_bonus_and_culture()
    {
        long culture = Player.Instance.CultureValue;
        Open(Seed);
        Assert.Equal(["0", "+2.0%", "0", "+8"], Gains);
        Press(Detail.Need("ResearchBtn"));
        Assert.Null(TechInfoPanel.instance);
        Assert.Equal(-110, Tree.Need("EconomyList").Position.Y);

        Pass(20);
        Restart();
        Panels.OpenPanel<TechPanel>();
        RoundTrip();
        Press(Tree.Need("AccelerateTip/Button"));
        Assert.Equal(["0", "+2.0%", "0", "+8"], Gains);
        Assert.InRange(Detail.Need<Image>("Expedite/Slider/Val").Fill, 0.3f, 0.6f);

        // From here the client cannot hear that the research is over. Its countdown has to stop at
        // 00:00:00 and stay on the page of the running work until the server answers.
        game.HoldsReplies = true;
        Pass(45);
        Assert.Equal("Expedite", Page);
        Assert.EndsWith("00:00:00", Shown(Detail, "Expedite/Slider/TimeText"));
        int rubies = lord.Rubine;
        Press(Detail.Need("SpeedResearchBtn"));     // too late: it must not buy the second level

        Assert.Equal((rubies, "1/10", false), (lord.Rubine, Shown(Cell(Seed), "Slider/Count"), Tree.Need("AccelerateTip").Active));
        // One level on: what was promised before is now in force, and the increases are those of
        // level 2.
        Assert.Equal(["2.0%", "+2.0%", "8", "+16"], Gains);
        Assert.Equal((2, culture + 8), (server.Game.Bonuses.Percent(lord, BuildingEffect.Food), Player.Instance.CultureValue));
    }

    [Fact]
    public void Conditions_lead_to_what_is_missing_and_the_tree_follows()
    {
        Open(Swordsmen);
        Assert.Equal(2, Conditions.Count);
        // Of the two conditions the second is the missing science, and its button changes the open
        // detail to Blades.
        Press(Conditions[1].Need("GoToBtn"));
        Assert.Equal((Blades, "Requirement", true), (TechInfoPanel.instance!.ScienceNum, Page, Cell(Blades).Need("Select").Visible));

        Press(Detail.Need("SpeedResearchBtn"));
        Press(Cell(Swordsmen));
        // With Blades bought only the academy's level is missing, which Assert.Single proves
        // before the button is pressed.
        Press(Assert.Single(Conditions).Need("GoToBtn"));
        Assert.Same(Building(BuildTypeEnum.XueYuan), CityUpLvPanel.instance!.bulid);
    }

    [Fact]
    public void The_detail_goes_from_science_to_science_and_closes_on_a_tap_beside_it()
    {
        // Ten is the highest level of Seed, so its detail has no increase left to show, while
        // Axes, which builds on it, becomes open to research.
        Give(academy: 15, (Seed, 10));
        Open(Seed);
        Assert.Equal("LockTech", Page);
        Assert.Equal(["20.0%", "", "610", ""], Gains);
        Press(Cell(Axes));
        Assert.Equal(("Requirement", true), (Page, Detail.Need("LV/NextLv").Active));
        // A tap inside the detail must leave it open; the one on the tree's title below closes it.
        Tap(Detail.Need("Flag/Des"));
        Assert.NotNull(TechInfoPanel.instance);
        Tap(Tree.Need("Title"));
        Assert.Null(TechInfoPanel.instance);

        Open(1141);
        // Science 1141 lies far down in its list, so opening it must scroll the tree to the end,
        // where At.Y is about 1.
        Assert.InRange(Tree.Need<Scroll>("EconomyList/Mask").At.Y, 0.99f, 1.01f);
        Tap(Tree.Need("CloseBtn"));
        Assert.Null(TechInfoPanel.instance);
    }

    [Fact]
    public void Who_goes_on_to_another_science_sees_no_price_before_the_server_has_told_the_times()
    {
        Panels.OpenPanel<TechPanel>();
        RoundTrip();
        game.HoldsReplies = true;
        Tap(Cell(Seed));
        // The second tap comes before any answer to the first. No price may show until the times
        // are known, and the detail must then belong to Axes, the later choice.
        Tap(Cell(Axes));
        Assert.False(Detail.Need("SpeedResearchBtn").Active);
        RoundTrip();
        Assert.Equal((Axes, "Requirement"), (TechInfoPanel.instance!.ScienceNum, Page));
    }

    [Fact]
    public void A_shortage_is_filled_and_leads_back_and_a_speed_up_ends_the_research()
    {
        const int food = 1, pack = 1019;
        server.Game.Do(game =>
        {
            // A gain of the negative stock empties the food, so that the research lacks something
            // the one pack can fill.
            game.Treasury.Gain(lord, food, -(int)lord.Food);
            lord.Props = [new(pack, 1), new(SpeedUps.ForResearch, 1)];
            game.Props.Enter(lord);
        });
        Open(Seed);
        // FF5858 is the colour in which a cost the lord cannot pay is written.
        Assert.Contains("FF5858", Shown(Detail.Need("Requirement/RequirementList").Children.First(row => row.Active), "Count"));
        Press(Detail.Need("ResearchBtn"));
        Press(UseResTipPanel.instance!.skin.Need("YesBtn"));
        Until(() => UseResPanel.instance!.skin.Find($"PropList/Viewport/Content/{pack}") is not null);
        Press(UseResPanel.instance!.skin.Need($"PropList/Viewport/Content/{pack}/UseBtn"));
        Press(Detail.Need("ResearchBtn"));

        // Starting a research closes the detail, so it is opened again from the tree.
        Press(Cell(Seed));
        Press(Detail.Need("SpeedUpBtn"));
        var rows = AddSpeedPanel.instance!.skin.Need("List/Viewport/Content");
        Until(() => PropRow.In(rows).Count() > 1);
        Press(rows.Need($"{SpeedUps.ForResearch}/UseBtn"));
        Assert.Null(AddSpeedPanel.instance);
        Assert.Equal("1/10", Shown(Detail, "Flag/Slider/Text"));
    }

    [Theory]
    [InlineData(7, 1, true)]
    [InlineData(7, 0, false)]
    [InlineData(0, 1, false)]
    public void The_tip_asks_for_help_only_in_a_union_that_may_be_asked(int union, int canHelp, bool offered)
    {
        // Union and help flag are set below in the client's Player alone, so client and server
        // differ on purpose in this test.
        isOneSided = true;
        var asked = false;
        // The |= keeps the answer true when other requests follow the one looked for.
        server.Game.Do(game => game.Requests.Heard += name => asked |= name == "CSLogic_ApplyUnionHelp");
        GameMgr.Ask("CSLogic_StudyScience", Axes);
        RoundTrip();
        (Player.Instance.UnionId, Player.Instance.ScienceList[0].CanHelp) = (union, canHelp);
        Panels.OpenPanel<TechPanel>();
        RoundTrip();
        Press(Tree.Need("AccelerateTip/HelpBtn"));      // the button to the detail stands in the same place
        // Just one of two things may happen: the request for help goes out and no detail opens, or
        // the detail opens and nothing is asked.
        Assert.Equal(offered, asked);
        Assert.Equal(offered, TechInfoPanel.instance is null);
    }

    /// <summary>
    /// A `running` of 0 starts no research beforehand. Only the last row has one under way, as its
    /// refusal depends on it.
    /// </summary>
    [Theory]
    [InlineData(0, 9999, "无法继续")]
    [InlineData(0, Swordsmen, "无法继续")]
    [InlineData(0, 4011, "升级学院")]
    [InlineData(0, Quarrying, "前置科技")]
    [InlineData(Seed, Axes, "另一项")]
    public void What_cannot_be_researched_is_refused_with_its_reason(int running, int science, string reason)
    {
        Give(academy: 4, (Blades, 1), (Swordsmen, 1));
        if (running != 0)
            GameMgr.Ask("CSLogic_StudyScience", running);
        RoundTrip();
        // Taken after the running research was paid for, so that only the two refused requests
        // could change it.
        var before = (lord.Food, lord.Rubine, lord.Sciences.Count);
        GameMgr.Ask("CSLogic_StudyScience", science);
        GameMgr.Ask("CSLogic_SpeedStudyCompleteOfRubine", science);
        RoundTrip();
        Until(() => Tips.Any(tip => tip.Contains(reason)));
        Assert.Equal(before, (lord.Food, lord.Rubine, lord.Sciences.Count));
    }

    [Fact]
    public void Every_science_has_a_cell_needs_only_the_row_above_and_raises_a_bonus_or_opens_soldiers()
    {
        Panels.OpenPanel<TechPanel>();
        var opening = Made.SoldierInfoDic.Values.Select(soldier => soldier.Recruit_ScienceNum).ToHashSet();
        foreach (var info in Made.ScienceInfoList)
        {
            var row = Cell(info.Num).Parent!;
            // Index - 1 demands the row directly above, not just any earlier one. A science
            // without needs passes, as Assert.All accepts an empty list.
            Assert.All(info.NeedScienceList, need => Assert.Same(row.Parent!.Children.ElementAt(row.Index - 1), Cell(need.X).Parent));
            Assert.InRange(info.NeedBuildLv, 1, Limits.HighestBuildingLevel);
            // A scholar who knows nothing else shows the bonus of this one science alone.
            var scholar = new Server.Player { Sciences = [new() { Num = info.Num, Lv = info.Lv }] };
            Assert.Equal(opening.Contains(info.Num), info.FunValue == 0);
            // FunValue is a fraction and the bonus a percentage: 0.02 has to give 2. The tolerance
            // absorbs rounding.
            Assert.Equal(info.FunValue * 100, server.Game.Academy.BonusesOf(scholar).Sum(bonus => bonus.Percent), 0.01);
        }
    }
}
