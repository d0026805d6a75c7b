/*
 * Plays the smithy screen against a running server and compares what the screen shows with what
 * the lord then owns. Build sets the building's level and the bag straight on the server and
 * restarts, Open brings up one page, and Press taps nodes and waits for the answers, so Build has
 * to come before Open. The paths and item ids held as constants are shared by the tests; rows in
 * the screen's lists are named by item id, which is how a path can lead to one item.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class SmithyTests : HudRun
{
    /// <summary>
    /// Handed to OpenPanel to choose the page that shows first. A test may still go on to another
    /// page through the buttons under LBtns.
    /// </summary>
    const int Forging = 1, Dismantling = 2, Making = 3, Combining = 4;
    const int Ore = 1601, Leather = 1602, Timber = 1605, GoodOre = 1607, Essence = 1600, Sword = 3001, Helmet = 3004, Spear = 3009;
    const string Pieces = "EPage/Main/LCont/Viewport/Content", Detail = "EPage/RShow", ForgeBtn = $"{Detail}/CEBtn", Area = $"{Detail}/REArea";
    const string Stuffs = "RMPage/LCont/Viewport/Content", CombineBtn = "RMPage/RShow/RMBtn", Many = "RMPage/RShow/RMMBtn", Amounts = "RMPage/RShow/K/Text";

    /// <summary>
    /// Read anew at each use, since a test may restart or close and reopen the smithy. It throws
    /// while the smithy is closed.
    /// </summary>
    static Node Page => SmithyPanel.instance!.skin;
    /// <summary>
    /// Rows carry their item id as name, so the name can be read as a number. Rows that are
    /// switched off are passed over.
    /// </summary>
    static IEnumerable<int> Listed => Page.Need(Pieces).Children.Where(piece => piece.Active).Select(piece => int.Parse(piece.Name));
    static IEnumerable<int> Forgeable => Listed.Where(id => Page.Need($"{Pieces}/{id}/CanDo").Active);
    static bool HasMark => Page.Need("LBtns/CMBtn/Tips").Active;
    /// <summary>
    /// Null when the smithy in the city has no such button, which is how a test sees that no
    /// finished goods wait there.
    /// </summary>
    static Node? Bubble => ObjectOf(BuildTypeEnum.TieJiangPu).Find("MakeBtn");
    static string Group(int number, string part) => $"CMPage/Viewport/Content/{number}/Main/{part}";
    static string Choice(int group, int material) => Group(group, $"Prop/SV/Vport/Content/{material}");

    /// <summary>A city with a smithy of that level, and nothing in the bag but these.</summary>
    void Build(int level, params Prop[] things)
    {
        server.Game.Do(game =>
        {
            // The level is set after Grow, so that the given one stands, even 0. Single demands
            // that the city has exactly one smithy by then.
            game.Buildings.Grow(lord, 8);
            lord.Buildings.Single(building => building.Type == (int)BuildTypeEnum.TieJiangPu).Level = level;
            lord.Props = [.. things];
        });
        Restart();
    }

    void Open(int page)
    {
        Panels.OpenPanel<SmithyPanel>("", page);
        RoundTrip();
    }

    /// <summary>
    /// Looks up each path only when its turn comes, so an earlier tap may bring up the node that a
    /// later one needs. It does not wait for the server; Press does.
    /// </summary>
    void TapAll(params string[] paths) => Array.ForEach(paths, path => Tap(Page.Need(path)));

    void Press(params string[] paths)
    {
        TapAll(paths);
        Answered();
    }

    /// <summary>Waits for the server, and puts its goods away.</summary>
    void Answered()
    {
        // Closing one goods window may leave another in its place, so the loop goes on until none
        // is open. It relies on ClosePanel to change the instance.
        RoundTrip();
        while (GetPropPanel.instance is { } goods)
            goods.ClosePanel();
    }

    [Fact]
    public void A_lord_starts_a_group_collects_it_half_a_day_later_and_forges_a_sword_for_a_hero()
    {
        Build(1, new Prop(Timber, 2));
        Panels.OpenPanel<WorkListPanel>("");
        Tap(WorkListPanel.instance!.skin.Need("WorkList/Mask/Content/LineObj4/Team/GoBtn"));
        RoundTrip();
        Press(Group(1, "CreatBtn"));
        // No material has been chosen yet, so the button must not start a batch.
        Assert.Empty(lord.SmithyBatches);
        Press(Choice(1, Ore));
        Ask("CSLogic_GetMakeMaterial");     // to hear once more that the group is idle changes nothing
        Press(Group(1, "CreatBtn"));
        Assert.Equal(("00:05:00", 0), (Shown(Page, Group(1, "Slider/TimeText")), Player.Instance.HasIdleMake));

        Restart();
        RoundTrip();
        Assert.Equal((0, null), (Player.Instance.HasIdleMake, Bubble));
        LoadScene();
        // Half a day far outlasts the five minutes of the batch. The second restart then has to
        // learn from the server that goods are waiting.
        server.Game.Skip(TimeSpan.FromHours(12));
        Restart();
        RoundTrip();
        Assert.Equal(1, Player.Instance.HasIdleMake);
        Bubble!.Need<Button>("").OnClick(null!);
        RoundTrip();
        // The button that starts a group also collects its goods once they are done.
        Press(Group(1, "CreatBtn"));
        Assert.Equal(("10", false, null), (Shown(Page, $"{Choice(1, Ore)}/Count"), HasMark, Bubble));

        Press("LBtns/CEBtn");
        Assert.Equal([Sword], Listed);
        Press(ForgeBtn);
        // The sword took 4 of the 10 ore, leaving 6, and both pieces of timber. The ore would do
        // for another, so it is the timber that turns the button off.
        Assert.Equal(("6/4", false), (Shown(Page, $"{Detail}/SV/V/C/{Ore}/Count"), Page.Need<Button>(ForgeBtn).Interactable));
        GameMgr.Ask("CSLogic_HeroEquip", lord.Heroes[^1].HeroId, 1, Sword);
        RoundTrip();
        Assert.Equal([Sword], lord.Heroes[^1].HeroEquipList);
    }

    [Fact]
    public void Groups_work_side_by_side_and_the_mark_stays_while_one_waits()
    {
        Build(5);
        Open(Making);
        Assert.EndsWith("10", Shown(Page, "CMPage/Viewport/Content/3/Tips"));
        // Group 2 gets its leather before group 1 is started and is itself started a second later,
        // so each group has to keep its own choice.
        Press(Choice(2, Leather), Choice(1, Ore), Group(1, "CreatBtn"));
        Pass(1);
        Press(Group(2, "CreatBtn"));
        GameMgr.Ask("CSLogic_GetMakeMaterial");     // the first countdowns must not go on beside the new ones
        RoundTrip();
        // At level 5 a batch is 18 pieces in 9 minutes, at level 1 it is 10 in 5 minutes: 30
        // seconds a piece in both. Group 1 is one second ahead.
        Assert.Equal(("00:08:59", "00:09:00"), (Shown(Page, Group(1, "Slider/TimeText")), Shown(Page, Group(2, "Slider/TimeText"))));

        Pass(541);
        Press(Group(1, "CreatBtn"));
        Assert.True(HasMark);
        Press(Group(2, "CreatBtn"));
        Assert.Equal((false, 18, 18), (HasMark, lord.CountOf(Ore), lord.CountOf(Leather)));
    }

    [Fact]
    public void A_list_of_groups_overrules_the_countdown_and_may_name_groups_that_have_no_row()
    {
        Build(1);
        Open(Making);
        // After the number of groups come five values for each: group, material, count, time left
        // and a state. Group 9 has no row and comes first, so it must not keep group 1 from being
        // read.
        Push("GetMakeMaterial", 2, 9, Ore, 10, 5L, 2, 1, Ore, 10, 2L, 7);
        Assert.True(Page.Need(Group(1, "Slider")).Active);
        Push("GetMakeMaterial", 1, 1, 0, 0, 0L, 1);
        // Longer than the 2 seconds that group 1 had left. Were the old countdown still running,
        // it would end here and set the mark.
        Wait(3);
        Assert.False(HasMark);
        Push("GetMakeMaterial", 1, 1, Ore, 10, 0L, 2);
        Wait(0.1f);
        Assert.True(HasMark);
    }

    [Fact]
    public void A_slot_shows_all_its_recipes_and_marks_those_that_there_is_enough_for()
    {
        Build(1, new(Ore, 5), new(Timber, 4));
        Open(Forging);
        Press("EPage/TitleBtns/1");
        Assert.Equal(Made.EquipInfoDic.Values.Where(piece => piece.type == 1).Select(piece => piece.id), Listed);
        // A sword takes 4 ore and 2 timber, so one uses up enough of the 5 and 4 in the bag that 1
        // and 2 are left, and nothing in this slot can be forged any more.
        Assert.Equal([Sword, Spear], Forgeable);
        Press(ForgeBtn);
        Assert.Empty(Forgeable);
        Assert.Equal("<color=#FF5858FF>1</color>/4", Shown(Page, $"{Detail}/SV/V/C/{Ore}/Count"));
        Press(ForgeBtn);
        Assert.Equal(("锻造材料不足", 1, 2), (Assert.Single(Tips), lord.CountOf(Sword), lord.CountOf(Timber)));
    }

    [Fact]
    public void Pieces_are_dismantled_by_the_count_and_after_the_last_one_nothing_is_chosen()
    {
        Build(1, new(Sword, 1234), new(Helmet, 1));
        Open(Forging);
        // The count starts at 1 and LessBtn can not take it lower, so AddBtn makes it 2. Two
        // swords give 4 ore and 2 timber; had the count gone to 0, only one would be dismantled.
        Press("LBtns/REBtn", $"{Area}/LessBtn", $"{Area}/AddBtn", $"{Area}/REBtn");
        Assert.Equal(("1,232", 4, 2), (Shown(Page, $"{Pieces}/{Sword}/Count"), lord.CountOf(Ore), lord.CountOf(Timber)));
        // MaxBtn sets 1,232, AddBtn can not go beyond it and LessBtn makes it 1,231, which leaves
        // a single sword.
        Press($"{Area}/MaxBtn", $"{Area}/AddBtn", $"{Area}/LessBtn", $"{Area}/REBtn");
        Assert.Equal("1", Shown(Page, $"{Area}/Count/Text"));       // there are no more
        Press($"{Area}/REBtn");
        // The last sword is gone, so this tap has nothing to work on. The helmet must not be
        // chosen in its place, and 1,234 swords at 2 ore each make 2,468.
        Press($"{Area}/REBtn");
        Assert.Equal([Helmet], Listed);
        Assert.Equal((2468, 1), (lord.CountOf(Ore), lord.CountOf(Helmet)));
    }

    /// <summary>
    /// Four ore make one better piece. From 500, the first leaves 496, enough for 124, but the
    /// offer stops at 99, so 100 are made in all. From 13, 9 are left and X2 is offered. From 11, 7
    /// are left, enough for only one more, and no offer appears.
    /// </summary>
    [Theory]
    [InlineData(500, "X99", 100)]
    [InlineData(13, "X2", 3)]
    [InlineData(11, null, 1)]
    public void After_one_has_been_combined_the_rest_is_offered(int ore, string? offer, int made)
    {
        Build(1, new Prop(Ore, ore));
        Open(Combining);
        Assert.Equal(["1625", "1619", "1613", "1607"], Page.Need($"{Stuffs}/Ore/SV/V/C").Children.Select(cell => cell.Name));
        Press($"{Stuffs}/Ore/SV/V/C/{GoodOre}");
        Assert.False(Page.Need(Many).Active);
        Press(CombineBtn);
        Assert.Equal(offer, Page.Need(Many).Active ? Shown(Page, $"{Many}/Button/Text") : null);
        // With 11 ore the offer is hidden, and a tap on it must change nothing.
        Press($"{Many}/Button");
        Assert.Equal((made, ore - 4 * made), (lord.CountOf(GoodOre), lord.CountOf(Ore)));
    }

    [Fact]
    public void Essence_is_made_of_iron()
    {
        server.Game.Do(_ => lord.Iron = 399);
        Build(1);
        Open(Combining);
        Press($"{Stuffs}/Essence/SV/V/C/{Essence}", CombineBtn);
        Press(CombineBtn);
        // One essence costs 200 iron: 399 pays for the first and leaves 199, one short for the
        // second.
        Assert.Equal(("<color=#d90606>199</color>/200", "资源不足", 1), (Shown(Page, Amounts), Assert.Single(Tips), lord.CountOf(Essence)));
    }

    [Fact]
    public void Late_answers_refresh_the_lists_and_choose_nothing()
    {
        Build(1, new(Sword, 2), new(Ore, 4));
        Open(Dismantling);
        game.HoldsReplies = true;
        // TapAll and not Press, because the requests have to be still unanswered when the smithy
        // is closed.
        TapAll($"{Area}/MaxBtn", $"{Area}/REBtn", "LBtns/RMBtn", $"{Stuffs}/Ore/SV/V/C/{GoodOre}", CombineBtn, "BG/CloseBtn");
        Open(Forging);
        // The 4 ore of the start went into one better piece. The two swords gave back 4 ore and 2
        // timber, exactly what one sword needs, so it is listed but not chosen.
        Assert.Equal([Sword], Listed);
        Assert.Equal(("", "1", false), (Shown(Page, $"{Detail}/Title/Text"), Shown(Page, $"{Stuffs}/Ore/SV/V/C/{GoodOre}/Count"), Page.Need(Many).Active));
    }

    [Fact]
    public void A_smithy_that_is_still_being_built_neither_opens_nor_works()
    {
        Build(0, new(Ore, 4), new(Timber, 2));
        Open(Forging);
        // Asked past the screen, which did not open. The bag holds enough for a sword, so only the
        // missing smithy can be the reason for the refusal.
        GameMgr.Ask("CSLogic_MakeEquip", Sword);
        RoundTrip();
        Assert.Equal((null, "请先建造一个铁匠铺", 0), (SmithyPanel.instance, Assert.Single(Tips), lord.CountOf(Sword)));
    }

    /// <summary>
    /// The numbers stand at the edge of each rule: 8 ore are enough for two better pieces but not
    /// three, and 1 &lt;&lt; 30 portions at 4 ore each would overflow an int to 0 and seem to cost
    /// nothing.
    /// </summary>
    [Fact]
    public void What_can_not_be_done_is_refused_with_a_tip_and_costs_nothing()
    {
        (string Request, int[] Numbers, string Tip)[] cases =
        [
            ("MakeEquip", [Ore], "这件装备无法锻造"), ("MakeEquip", [Sword], "锻造材料不足"),
            ("DecomposeEquip", [Ore, 1], "这件装备无法分解"), ("DecomposeEquip", [Sword, 2], "道具不足"), ("DecomposeEquip", [Sword, -1], "道具不足"),
            ("MsgSynthesisMaterial", [Ore, 1], "这种材料无法合成"), ("MsgSynthesisMaterial", [GoodOre, 3], "锻造材料不足"),
            ("MsgSynthesisMaterial", [GoodOre, -1], "一次可以合成1到99份"), ("MsgSynthesisMaterial", [GoodOre, 1 << 30], "一次可以合成1到99份"),
            ("MakeMaterial", [GoodOre, 1], "只能制造基础材料"), ("MakeMaterial", [Ore, 0], "这座炉子尚未解锁"), ("MakeMaterial", [Ore, 2], "这座炉子尚未解锁"),
            ("MakeMaterial", [Ore, 1], "这座炉子正在使用"), ("RecvMakeMaterial", [1], "还没有可领取的材料"), ("RecvMakeMaterial", [2], "还没有可领取的材料"),
        ];
        Build(1, new(Ore, 8), new(Sword, 1));
        // Keeps group 1 busy, which the cases about a group in use and about goods that are not
        // ready depend on.
        GameMgr.Ask("CSLogic_MakeMaterial", Leather, 1);
        foreach (var (request, numbers, tip) in cases)
        {
            GameMgr.Ask($"CSLogic_{request}", numbers);
            RoundTrip();
            // The request stands on both sides so that a failure names its case.
            Assert.Equal((request, tip), (request, Assert.Single(Tips)));
            // The tip has to be gone before the next case, or Assert.Single would find two.
            Wait(6);
        }
        Assert.Equal([(Ore, 8), (Sword, 1)], lord.Props.Select(prop => (prop.PropId, prop.PropCount)));
        Assert.Equal(Leather, Assert.Single(lord.SmithyBatches).Material);
    }
}
