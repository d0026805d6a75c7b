/*
 * Plays the page of a single hero: equipment, points to allot, lock, browsing, and the lines and
 * entrance that go with a hero. Open changes the first hero on the server, has the state sent and
 * only then shows the page, so a test starts with both sides equal. Press taps a row of paths and
 * makes one round trip at the end, and the tests of late answers rest on this. First is the
 * client's copy of the hero, while lord is what the server holds.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class HeroInfoTests : CityRun
{
    const int Sword = 3001, Helmet = 3004, BetterHelmet = 3017, Food = 1019;
    const string EquipBtn = "InfoPage/EquipBtn", OnBtn = "EquipPage/EquipOnBtn", Pieces = "EquipPage/RCont/Viewport/Content";
    const string Allot = "InfoPage/AllotPointPage", Attack = "攻击", Defence = "防御";

    static Node Page => HeroInfoPanel.instance!.skin;
    static Hero First => Player.Instance.HeroList.Find(hero => hero.HeroId == 1)!;
    /// <summary>
    /// A piece is named after the id of its prop, so the names can be compared with the constants.
    /// </summary>
    static IEnumerable<string> Listed => Page.Need(Pieces).Children.Select(piece => piece.Name);
    /// <summary>
    /// The pattern with var matches whatever Saying returns and serves to name it within one
    /// expression. The first value is the attribute with equipment, the second what allotted points
    /// add.
    /// </summary>
    static (string, string) Value(string name) => Saying(Page.Need("InfoPage/AttributeInfo"), name) is var item ? (Shown(item, "Val"), Shown(item, "AddVal")) : default;
    /// <summary>
    /// A slot with a piece in it has three children, the piece in the middle. With another number
    /// of children the slot counts as empty.
    /// </summary>
    static string InSlot(int kind) => Page.Need($"EquipBtns/{kind}").Children is { Count: 3 } parts ? parts[1].Name : "";

    /// <summary>Opens the first hero, after the server has changed them and added to the bag.</summary>
    void Open(Action<Hero>? change = null, params int[] things)
    {
        // The hero and the bag are changed before both features send them by Enter. Each id in
        // things adds a separate Prop of count 1, beside what a new lord owns.
        OnServer(game =>
        {
            change?.Invoke(lord.Heroes[0]);
            lord.Props.AddRange(things.Select(id => new Prop(id, 1)));
            game.Heroes.Enter(lord);
            game.Props.Enter(lord);
        });
        Panels.OpenPanel<HeroInfoPanel>("", First);
        RoundTrip();
    }

    void TapAll(params string[] paths)
    {
        foreach (string path in paths)
            Tap(Page.Need(path));
    }

    /// <summary>
    /// The round trip comes after the last tap. With held replies, the later taps of one call
    /// therefore happen while the answer to an earlier one is still out.
    /// </summary>
    void Press(params string[] paths)
    {
        TapAll(paths);
        RoundTrip();
    }

    /// <summary>
    /// Both heroes have free points, as the first check makes sure. What hides the dot is the kind
    /// of the hero and not a lack of points.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(Growth.AnyTwin, false)]
    public void A_dot_points_to_free_points_of_who_can_fight(int number, bool hasDot)
    {
        Open(hero => hero.HeroNum = number);
        Assert.True(First.ReMainPoint > 0);
        Assert.Equal(hasDot, Page.Need("InfoPage/AllotPointBtn/News").Active);
    }

    /// <summary>
    /// The helmet gives 3 defence and 1 attack, and the one point gives 1 more attack. The page
    /// keeps them apart as attack + 1 and +1, while First.AD holds the sum, attack + 2.
    /// </summary>
    [Fact]
    public void A_new_lord_puts_the_helmet_on_and_allots_a_point_and_both_are_there_after_a_restart()
    {
        Open();
        var (attack, defence) = (First.AD, First.DEF);
        Press(EquipBtn, $"{Pieces}/{Helmet}", OnBtn);
        Assert.Equal(($"{Helmet}", "卸下"), (InSlot(4), Shown(Page, $"{OnBtn}/Text")));
        Assert.Empty(Listed);
        Assert.Null(GetPropPanel.instance);

        Press("EquipPage/EquipBackBtn");
        Assert.Equal(($"{defence + 3}", "+0"), Value(Defence));
        Press("InfoPage/AllotPointBtn", $"{Allot}/Item1/AddBtn", $"{Allot}/YesBtn");
        Assert.Equal(($"{attack + 1}", "+1"), Value(Attack));

        Restart();
        Assert.Equal((attack + 2, defence + 3, 0, Helmet, 0), (First.AD, First.DEF, First.ReMainPoint, First.HeroEquipList.Single(), lord.CountOf(Helmet)));
    }

    /// <summary>
    /// The server's answer is replaced by a mere tip, which changes no hero. The page must then go
    /// back to the values it had before the buttons were pressed, instead of keeping its preview.
    /// </summary>
    [Fact]
    public void Points_that_were_refused_are_still_to_be_allotted()
    {
        habits.Answer("CSLogic_HeroAddPoint", (player, _) => player.Tip("{队伍在城外，回城后才能调整}"));
        Open(hero => (hero.HeroLv, hero.AdvLv) = (3, 1));
        var before = (Value(Attack), Shown(Page, "InfoPage/PointInfo/AllotPointTxt"));
        Press("InfoPage/AllotPointBtn", $"{Allot}/Item1/AddBtn", $"{Allot}/YesBtn");
        Assert.Equal(before, (Value(Attack), Shown(Page, "InfoPage/PointInfo/AllotPointTxt")));
    }

    /// <summary>
    /// A hero of level 3 with one advance has 13 points: 3 for the levels and 10 for the advance.
    /// </summary>
    [Fact]
    public void Points_stay_between_none_and_all_and_come_back_with_a_reset()
    {
        Open(hero => (hero.HeroLv, hero.AdvLv) = (3, 1));
        int attack = First.AD;
        // Taking a point from zero has no effect, and confirming nothing leaves the allotment
        // open.
        Press("InfoPage/AllotPointBtn", $"{Allot}/Item2/AubtractBtn", $"{Allot}/YesBtn");
        Assert.True(Page.Need(Allot).Active);

        // The button is held for 60 frames of 0.05 seconds, long enough for its repeats to use up
        // all 13 points. Adding to Item2 then finds none left, and taking one from Item1 makes 12.
        stage.Press(Page.Need($"{Allot}/Item1/AddBtn").ToScreen(default));
        for (int frame = 0; frame < 60; frame++)
            stage.Advance(0.05f);
        stage.Release();
        Press($"{Allot}/Item2/AddBtn", $"{Allot}/Item1/AubtractBtn");
        Assert.Equal((($"{attack}+0", "(+12)"), "(+0)"), (Value(Attack), Value(Defence).Item2));
        Press($"{Allot}/YesBtn");
        Assert.Equal((attack + 12, 1), (First.AD, First.ReMainPoint));

        Press("InfoPage/AllotPointBtn", $"{Allot}/Item1/AddBtn");
        // The server sends the hero's state in the middle of an allotment. The point that is
        // chosen but not confirmed has to survive it.
        OnServer(_ =>
        {
            lord.Heroes[0].CurrentExp++;
            Server.Heroes.SendState(lord, lord.Heroes[0]);
        });
        Assert.Equal("(+1)", Value(Attack).Item2);      // news of the hero leave it to the player
        Press($"{Allot}/NoBtn");
        Assert.Equal(($"{attack}", "+12"), Value(Attack));
        // The reset gives back the 12 that were confirmed; with the 1 that was left this makes 13
        // again.
        Press("InfoPage/WashBtn");
        Assert.Equal((($"{attack}", "+0"), "待分配点:13"), (Value(Attack), Shown(Page, "InfoPage/PointInfo/AllotPointTxt")));
    }

    /// <summary>
    /// A new lord has one helmet in the bag and the hero wears a second. After the exchange the
    /// worn one joins the other, so the count is 2, and the better one returns to the bag when it
    /// is taken off.
    /// </summary>
    [Theory]
    [InlineData(Habit.None)]
    [InlineData(Habit.ReversesValues)]
    public void A_piece_is_replaced_and_taken_off_and_none_is_lost(Habit habit)
    {
        habits.Add(habit);
        Open(hero => hero.HeroEquipList.Add(Helmet), BetterHelmet);
        Press(EquipBtn);
        Assert.Equal([$"{BetterHelmet}", $"{Helmet}"], Listed);
        Press($"{Pieces}/{BetterHelmet}");
        Assert.Equal("替换", Shown(Page, $"{OnBtn}/Text"));
        Press(OnBtn);
        Assert.Equal(($"{BetterHelmet}", "2"), (InSlot(4), Shown(Page, $"{Pieces}/{Helmet}/Count")));

        // Goes to another slot first, so that tapping the worn piece has to bring back the list
        // for slot 4 as well.
        Press("EquipBtns/1", $"EquipBtns/4/{BetterHelmet}", OnBtn);
        Assert.Equal(("", 2, 1), (InSlot(4), lord.CountOf(Helmet), lord.CountOf(BetterHelmet)));
        Assert.Equal([$"{BetterHelmet}", $"{Helmet}"], Listed);
    }

    /// <summary>
    /// Three answers arrive after the player has moved on: to another slot, to another hero, and
    /// back to the first page. Each must change the hero it was asked for and leave the present
    /// choice alone.
    /// </summary>
    [Fact]
    public void A_late_answer_finds_its_own_slot_and_its_own_hero()
    {
        Open(null, Sword);
        game.HoldsReplies = true;
        Press(EquipBtn, $"{Pieces}/{Helmet}", OnBtn, "EquipBtns/1", $"{Pieces}/{Sword}");
        Assert.Equal(($"{Helmet}", "", "穿戴"), (InSlot(4), InSlot(1), Shown(Page, $"{OnBtn}/Text")));
        Assert.Equal([$"{Sword}"], Listed);

        game.HoldsReplies = true;
        // The sword is put on the first hero, but the page has turned to the next one by the time
        // of the answer. That one's slot stays empty while the first hero's list gains the sword.
        Press(OnBtn, "EquipPage/EquipBackBtn", "DownBtn", EquipBtn, "EquipBtns/1");
        Assert.Equal(("", "穿戴"), (InSlot(1), Shown(Page, $"{OnBtn}/Text")));
        Assert.Equal([Helmet, Sword], First.HeroEquipList);

        Press("EquipPage/EquipBackBtn", "UpBtn", EquipBtn, "EquipBtns/1");
        int armed = First.AD;
        game.HoldsReplies = true;
        Press(OnBtn, "EquipPage/EquipBackBtn");
        // Taking the sword off costs 4 attack, and the page with the attributes must show it
        // although it was opened before the answer.
        Assert.Equal(($"{armed - 4}", "+0"), Value(Attack));
    }

    /// <summary>
    /// For HeroAddPoint the hero's id is followed by four amounts, and one point is free. The
    /// amounts 1, 1, -1 add up to just 1, and so do twice int.MaxValue and 3 once the sum wraps
    /// round to -2 + 3, so a check of the sum alone would let both pass. For HeroEquip the second
    /// number is 1 to put on and 2 to take off.
    /// </summary>
    [Theory]
    [InlineData("没有这名英雄", "CSLogic_HeroLock", 99)]
    [InlineData("待分配点不足", "CSLogic_HeroAddPoint", 1, 1, 1, 0, 0)]
    [InlineData("待分配点不足", "CSLogic_HeroAddPoint", 1, 1, 1, -1, 0)]
    [InlineData("待分配点不足", "CSLogic_HeroAddPoint", 1, int.MaxValue, int.MaxValue, 3, 0)]
    [InlineData("还没有分配过属性点", "CSLogic_HeroResetPoint", 1)]
    [InlineData("该道具无法装备", "CSLogic_HeroEquip", 1, 1, Food)]
    [InlineData("道具不足", "CSLogic_HeroEquip", 1, 1, BetterHelmet)]
    [InlineData("英雄没有穿戴这件装备", "CSLogic_HeroEquip", 1, 2, Helmet)]
    [InlineData("英雄已穿戴这件装备", "CSLogic_HeroEquip", 1, 1, Sword)]
    public void The_server_says_why_it_refuses(string tip, string request, params int[] numbers)
    {
        Open(hero => hero.HeroEquipList.Add(Sword));
        var before = (First.AD, First.DEF, First.ReMainPoint, lord.Props.Sum(prop => prop.PropCount));
        GameMgr.Ask(request, numbers);
        RoundTrip();
        Assert.Equal(tip, Assert.Single(Tips));
        Assert.Equal(before, (First.AD, First.DEF, First.ReMainPoint, lord.Props.Sum(prop => prop.PropCount)));
    }

    /// <summary>
    /// Several obstacles hold at once, and the tip shows which is reported first: for decomposing,
    /// the special card before the lock and the lock before the team. Level 25 is set directly,
    /// which opens no slot, so the tips about slots still appear.
    /// </summary>
    [Theory]
    [InlineData("DecomposeBtn", 82, 1, 0, "特殊卡牌无法分解")]
    [InlineData("DecomposeBtn", 2, 1, 0, "英雄已上锁")]
    [InlineData("DecomposeBtn", 2, 0, 0, "无法分解在队伍中的英雄")]
    [InlineData("StarInfo/AdvanceBtn", 82, 0, 0, "特殊卡牌无法进阶")]
    [InlineData("StarInfo/AdvanceBtn", 2, 0, 3, "已达最大进阶等级")]
    [InlineData("SkillInfo/Skill1", 2, 0, 0, "英雄等级5自动解锁")]
    [InlineData("SkillInfo/Skill2", 2, 0, 0, "英雄等级20且天赋技能等级10后可解锁")]
    public void What_a_hero_cannot_do_is_explained(string button, int number, int locked, int advance, string tip)
    {
        Open(hero => (hero.HeroNum, hero.Lock, hero.AdvLv, hero.HeroLv, hero.TroopsNum, hero.FightPOSNum) = (number, locked, advance, 25, 1, 1));
        Press($"InfoPage/{button}");
        Assert.Equal(tip, Assert.Single(Tips));
    }

    /// <summary>
    /// With the added hero there are four, and four steps lead back to the first. The set would
    /// have fewer entries if one were skipped.
    /// </summary>
    [Fact]
    public void Browsing_goes_round_and_a_hero_without_skills_shows_no_slots()
    {
        Open(_ => Server.Heroes.Add(lord, Made.HeroInfoDic[83]));
        var seen = new HashSet<(int, bool)>();
        for (int i = 0; i < 4; i++)
        {
            Press("UpBtn");
            seen.Add((HeroInfoPanel.instance!.hero.HeroNum, Page.Need("InfoPage/SkillInfo/Skill0").Active));
        }
        Assert.Equal([(2, true), (5, true), (6, true), (83, false)], seen.Order());
        Assert.Same(First, HeroInfoPanel.instance!.hero);
    }

    /// <summary>
    /// DownBtn turns the page from hero 1 to hero 2. Only the loss of the one on show may close it,
    /// not that of the one it was opened with.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void The_page_closes_when_the_hero_it_has_turned_to_is_taken_away(int gone, bool stays)
    {
        Open();
        Press("DownBtn");
        OnServer(game => game.SpareCards.Spend(lord, lord.Heroes.FindAll(hero => hero.HeroId == gone)));
        Assert.Equal(stays, HeroInfoPanel.instance is not null);
    }

    [Fact]
    public void The_lock_waits_for_its_answer()
    {
        Open();
        game.HoldsReplies = true;
        // The second tap comes while the answer to the first is out and must be ignored; if it
        // were sent too, the hero would end up unlocked.
        Press("InfoPage/NameInfo/LockBtn", "InfoPage/NameInfo/LockBtn");
        Assert.True(Page.Need("InfoPage/NameInfo/LockBtn/Lock").Active);
        Press("InfoPage/NameInfo/LockBtn");
        Assert.Equal(0, First.Lock);
    }

    /// <summary>
    /// The text is read before each tap, so the first reading is the line shown on opening. The
    /// fifth equals the first, as there are four. A line is still up after one Pass(2) and gone
    /// after the second, which shows that a tap starts its time anew.
    /// </summary>
    [Fact]
    public void A_hero_says_four_lines_in_turn_and_each_stays_its_time()
    {
        Open();
        var lines = new List<string>();
        for (int i = 0; i < 5; i++)
        {
            lines.Add(Shown(Page, "TipImg/Text"));
            Press("HeroBtn");
            Pass(2);
            Assert.True(Page.Need("TipImg").Active);
        }
        Assert.Equal((4, lines[0]), (lines.Distinct().Count(), lines[4]));
        Pass(2);
        Assert.False(Page.Need("TipImg").Active);
    }

    [Fact]
    public void A_bond_shows_the_hero_first_and_a_line_up_keeps_its_order()
    {
        Panels.OpenPanel<HeroFetterPanel>("", 20);
        Panels.OpenPanel<HeroRecommendPanel>("", 20);
        // Counts panels from the end of the layer: the one opened last is 1 and the one before it
        // 2.
        Node OnlyLine(int panel) => Layer(PanelLayer.Panel).Children[^panel].Need("List/Mask/Content").Children.Single(line => line.Active);
        Assert.Equal(["20", "2", "11"], OnlyLine(2).Need("List/Mask/Content").Children.Select(hero => hero.Name));
        Assert.Equal(["4_8", "3_5", "4_2"], OnlyLine(1).Need("Hero3/Skill").Children.Select(skill => skill.Name));
    }

    [Fact]
    public void An_entrance_is_played_to_its_end_before_the_next()
    {
        var feature = HeroFeatureMrg.instance!;
        string After(float seconds)
        {
            stage.Advance(seconds);
            return string.Join(' ', feature.Node.Children.Where(part => part.Active));
        }
        feature.StartFeature(18);
        Assert.Equal(["Bg HeroImg", "Bg HeroImg QImg"], [After(0.2f), After(0.1f)]);
        // Asks for another entrance while the first is running. The picture must still be that of
        // 18 right after the call.
        feature.StartFeature(4);
        Assert.Equal("Hero/Img/18", feature.Node.Need<Image>("HeroImg").Sprite);
        Pass(1);
        Assert.True(feature.IsStart);
        Pass(1);
        Assert.Equal(("", false), (After(0.1f), feature.IsStart));

        string art = Path.Combine(folder, "art");       // a server's may have pictures of its own for this
        MakeBundle(art, [], "Hero_SSR/4", "Hero_SSR/Q4");
        Resources.AddBuiltIn(art);
        // The pictures are looked up at each start, so those of a bundle added meanwhile are taken
        // for the same hero.
        feature.StartFeature(4);
        Assert.Equal(("Hero_SSR/4", "Hero_SSR/Q4"), (feature.Node.Need<Image>("HeroImg").Sprite, feature.Node.Need<Image>("QImg").Sprite));
    }
}
