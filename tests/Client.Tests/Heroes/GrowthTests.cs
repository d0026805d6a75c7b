/*
 * Plays the screens on which a hero grows: spending cards to advance, turning cards into skill
 * experience, and using props for levels. A test usually sets up the lord on the server through
 * Give, opens a panel, moves cards between Candidates and Row by their ids, and lets RoundTrip
 * bring the answer before it compares. The lord field is the server's record and Me the client's,
 * so a check on one says nothing about the other. Tests of refusals go past the screens and send
 * their request with GameMgr.Ask.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A new lord, whose three heroes have three stars and the ids 1 to 3; those that a test adds follow from 4.</summary>
public sealed class GrowthTests : CardRun
{
    /// <summary>
    /// The first three are ids of props. The others are numbers of hero kinds, as Give takes them,
    /// and not the ids that heroes get in the lord's list: the first hero has the id 1 but is of
    /// kind 2.
    /// </summary>
    const int Notes = 1431, Diary = 1432, Sword = 3001, TwinOfFirst = 2, FourStars = 3, FiveStars = 4;

    static Hero First => Function.Instance.GetHero(1)!;
    /// <summary>
    /// Looks for an open panel in this order and throws if none of the three is open. HeroInfoPanel
    /// is not among them, so presses on that page have to pass its skin along.
    /// </summary>
    protected override Node Skin => HeroAdvancePanel.instance?.skin ?? HeroConvertExpPanel.instance?.skin ?? HeroExpPanel.instance!.skin;
    /// <summary>
    /// Stars that are not reached may be active too, with another sprite, so both conditions are
    /// needed for the count.
    /// </summary>
    int LitStars => Skin.Need("Hero/Progress").Children.Count(star => star.Active && star.Need<Image>("").Sprite == "Star/star1");

    /// <summary>
    /// Give adds the ids 4, 5 and 6 as twins and 7 as the card for anybody. In the list, index 0 is
    /// the first hero, 3 is the hero with id 4, who wears the sword, and 5 is the one with id 6,
    /// who is locked.
    /// </summary>
    [Fact]
    public void A_twin_and_the_card_for_anybody_advance_a_hero_and_what_they_wore_is_kept()
    {
        Give([TwinOfFirst, TwinOfFirst, TwinOfFirst, Growth.AnyTwin], heroes => (heroes[0].AdvLv, heroes[3].HeroEquipList, heroes[5].Lock) = (2, [Sword], 1));
        int points = First.ReMainPoint;
        Panels.OpenPanel<HeroPanel>();
        Panels.OpenPanel<HeroInfoPanel>("", First);
        Press("InfoPage/StarInfo/AdvanceBtn", HeroInfoPanel.instance!.skin);
        // Id 6 is left out because it is locked, and 2 and 3 because they are no twins of the
        // first hero.
        Assert.Equal("7 4 5", Ids(Candidates));
        Assert.Contains("+2,000", Shown(Skin, "AddImg/Text"));

        // The step from two to three takes two cards. Pressing with none and then with one must
        // send nothing, or the row could not be filled as it is below.
        Press("Hero/AdvanceBtn");
        Choose(5);
        Press("Hero/AdvanceBtn");
        Choose(7);
        Choose(4);
        // The third card, 4, does not fit and stays a candidate. The third star is lit as a
        // preview while the row is full, and goes out when 5 is put back.
        Assert.Equal(("5 7", "4", 3), (Ids(Row), Ids(Candidates), LitStars));
        PutBack(5);
        Assert.Equal(("7", "4 5", 2), (Ids(Row), Ids(Candidates), LitStars));
        Choose(4);
        Press("Hero/AdvanceBtn");
        RoundTrip();

        Assert.Null(HeroAdvancePanel.instance);
        Assert.Equal([1, 2, 3, 5, 6], HeroPanel.instance!.HeroContent.Children.Select(CloneObj.IdOf).Order());
        Restart();
        // Read after a restart, so the values come from what the server kept. The advance gave 10
        // points, the sword of the spent hero 4 is in the bag, and of seven heroes two are gone.
        Assert.Equal((3, points + 10, 1, 5), (First.AdvLv, First.ReMainPoint, Me.CountOf(Sword), Me.HeroList.Count));
    }

    /// <summary>
    /// Ten cards of one kind get the ids 4 to 13. Hero 4 is advanced and the other nine have to
    /// last for five advances, as First would throw on an empty list.
    /// </summary>
    [Fact]
    public void Each_star_takes_as_many_cards_as_its_screen_asks_for()
    {
        Give([.. Enumerable.Repeat(FiveStars, 10)]);
        var hero = Function.Instance.GetHero(4)!;
        for (int star = 1; star <= 5; star++)
        {
            Panels.OpenPanel<HeroAdvancePanel>("", hero);
            // The text has the form chosen/asked, and the part after the slash is the number of
            // cards for this star. The panel closes after each advance, so it is opened and read
            // anew in each round.
            int asked = int.Parse(Shown(Skin, "Count").Split('/')[1]);
            for (int card = 0; card < asked; card++)
                Tap(Candidates.Children.First(other => other.Active));
            Press("Hero/AdvanceBtn");
            RoundTrip();
            Assert.Equal((star, null), (hero.AdvLv, HeroAdvancePanel.instance));
        }
    }

    [Fact]
    public void A_click_moves_a_card_both_ways()
    {
        Panels.OpenPanel<HeroConvertExpPanel>();
        // A card's name is its id and moves with it, so the same name is its path in both lists.
        string first = Candidates.Children[0].Name;
        Press(first, Candidates);
        Assert.Equal(first, Ids(Row));
        Press(first, Row);
        Assert.Equal("", Ids(Row));
    }

    /// <summary>
    /// Three cards of three stars are worth 12 each, which makes 36. Mode 1 doubles that to 72 for
    /// 60 rubies.
    /// </summary>
    [Theory]
    [InlineData(0, 36, 0)]
    [InlineData(1, 72, 60)]
    public void Cards_become_skill_experience(int mode, int gain, int rubies)
    {
        var before = (Me.SkillExp, Me.Rubine);
        Panels.OpenPanel<HeroConvertExpPanel>();
        Press("OneKeyBtn");
        Assert.Equal(3, Row.Children.Count);
        Press(mode == 0 ? "Skill/ConvertBtn" : "Skill/ConvertTwoBtn");
        RoundTrip();
        Assert.Equal((before.SkillExp + gain, before.Rubine - rubies), (Me.SkillExp, Me.Rubine));
        Assert.Equal(("", "", true, "0"), (Ids(Row), Ids(Candidates), Skin.Need("AddImg").Active, Shown(Skin, "Skill/ConvertTwoBtn/Text1")));
    }

    /// <summary>
    /// The added ids are 4 for the teacher, 5 for the card of five stars and 6 to 14 for those of
    /// four. The list opens without the cards of four and five stars until the filter is changed.
    /// </summary>
    [Fact]
    public void The_filter_decides_what_is_filled_in_and_ten_cards_shrink_until_they_fit_again()
    {
        Give([Growth.Teacher, FiveStars, .. Enumerable.Repeat(FourStars, 9)]);
        Panels.OpenPanel<HeroConvertExpPanel>();
        Assert.Equal("4 1 2 3", Ids(Candidates));
        Choose(4);
        var filter = Skin.Need<DropDown>("SelectRarcBtn");
        Tap(filter.Node);
        Tap(filter.Node);       // folds it again
        Assert.False(filter.List!.Active);
        Tap(filter.Node);
        Tap(filter.List.Need("1"));
        Assert.Equal((1, false), (filter.Value, filter.List.Active));
        Press("OneKeyBtn");
        Choose(CloneObj.IdOf(Candidates.Children.First(card => card.Active)));
        Assert.Equal(10, Row.Children.Count);
        // The teacher counts 500 and nine cards of four stars 24 each, so the total is 716. A card
        // of three stars in the row would bring 12 in place of 24 and show here.
        Assert.Equal($"{Me.SkillExp:N0}+({500 + 9 * 24})", Shown(Skin, "Skill/Number/SkillNumber"));
        Assert.All(Row.Children, card => Assert.True(Row.Contains(card.ToScreen(card.Box.Min)) && Row.Contains(card.ToScreen(card.Box.Max))));
        // Overlaps is true for a card and itself, so a single match means that it touches no other
        // card.
        Assert.All(Row.Children, card => Assert.Single(Row.Children, card.Overlaps));

        // Takes cards from the end until three are left, and these must be back at full size.
        while (Row.Children.Count > 3)
            PutBack(CloneObj.IdOf(Row.Children[^1]));
        Assert.All(Row.Children, card => Assert.Equal(1, card.Scale.X));
    }

    /// <summary>
    /// With 0 more there are three cards, with 9 there are twelve and the list can scroll. The same
    /// movement must lift the card in both cases.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(9)]
    public void A_flat_way_to_the_row_lifts_a_card_also_out_of_a_list_that_scrolls(int more)
    {
        Give([.. Enumerable.Repeat(TwinOfFirst, more)]);
        Panels.OpenPanel<HeroConvertExpPanel>();
        stage.Advance();
        var (from, to, listAt) = (Candidates.Children[0].ToScreen(default), Row.ToScreen(default), Candidates.Position);
        stage.Press(from);
        // Moves in ten equal steps, as a single jump would not show whether the list takes the
        // early part of the drag for scrolling. Step 10 ends exactly on the row.
        for (int step = 1; step <= 10; step++)
            stage.Move(from + (to - from) * step / 10);
        stage.Release();
        stage.Advance();
        // The list's unchanged position proves that the drag did not scroll it as well.
        Assert.Equal(("1", listAt), (Ids(Row), Candidates.Position));
    }

    /// <summary>
    /// Cards 1 and 2 are sent, then put back, and 2 is even held by the pointer when the answer
    /// comes. The answer must remove both wherever they are by then, and leave card 3, which was
    /// chosen later, in the row.
    /// </summary>
    [Fact]
    public void While_an_answer_is_out_no_owned_card_disappears_and_none_that_is_gone_stays()
    {
        isOneSided = true;
        Give([TwinOfFirst], _ => lord.Rubine = 0);
        Panels.OpenPanel<HeroConvertExpPanel>();
        Choose(1);
        Choose(2);
        game.HoldsReplies = true;
        Press("Skill/ConvertBtn");
        PutBack(1);
        PutBack(2);
        Choose(3);
        Press("Skill/ConvertTwoBtn");       // is refused
        Lift(Candidates.Need("2"), Row);
        RoundTrip();
        stage.Release();
        stage.Advance();

        Assert.Equal(("3", "4"), (Ids(Row), Ids(Candidates)));
        Assert.Equal([3, 4], Me.HeroList.Select(hero => hero.HeroId).Order());
        // A lifted card is shown by a copy, which has to go together with the card that it stands
        // for.
        Assert.DoesNotContain(Skin.Children, child => child.Name.EndsWith("(Clone)"));
        Assert.EndsWith("+(12)", Shown(Skin, "Skill/Number/SkillNumber"));
    }

    /// <summary>
    /// Numbers for an advance are the hero, the count of cards and their ids; for ResolveHero the
    /// mode, the count and the ids; for a prop the hero, the prop and how many. Naming card 4 twice
    /// is a count of two with only one card behind it.
    /// </summary>
    [Theory]
    [InlineData("CSLogic_HeroAdvance", new[] { 1, 1, 1 }, "这张卡不能作为素材")]
    [InlineData("CSLogic_HeroAdvance", new[] { 1, 1, 2 }, "这张卡不能作为素材")]
    [InlineData("CSLogic_HeroAdvance", new[] { 1, 2, 4, 9 }, "素材超出")]
    [InlineData("CSLogic_HeroAdvance", new[] { 1, 0 }, "素材不足")]
    [InlineData("CSLogic_HeroAdvance", new[] { 3, 1, 9 }, "已达最大进阶等级")]
    [InlineData("CSLogic_HeroAdvance", new[] { 9, 1, 9 }, "特殊卡牌无法进阶")]
    [InlineData("CSLogic_ResolveHero", new[] { 0, 2, 4, 4 }, "素材不足")]
    [InlineData("CSLogic_ResolveHero", new[] { 0, 2, 4, 99 }, "没有这名英雄")]
    [InlineData("CSLogic_ResolveHero", new[] { 0, 2, 4, 5 }, "英雄已上锁")]
    [InlineData("CSLogic_ResolveHero", new[] { 0, 1, 6 }, "该英雄已在编队中")]
    [InlineData("CSLogic_ResolveHero", new[] { 0, 1, 7 }, "英雄正处于学习状态中")]
    [InlineData("CSLogic_ResolveHero", new[] { 0, 1, 8 }, "该英雄在竞技场阵容中")]
    [InlineData("CSLogic_UseHeroExpProp", new[] { 1, Notes, 6 }, "道具不足")]
    [InlineData("CSLogic_UseHeroExpProp", new[] { 1, Notes, -1 }, "道具不足")]
    [InlineData("CSLogic_UseHeroExpProp", new[] { 1, 1019, 1 }, "该道具不能直接使用")]
    [InlineData("CSLogic_UseHeroExpProp", new[] { 9, Notes, 1 }, "特殊卡牌无法升级")]
    [InlineData("CSLogic_UseHeroExpProp", new[] { 3, Notes, 1 }, "英雄已达最高等级")]
    public void The_server_refuses_with_a_tip_and_takes_nothing(string request, int[] numbers, string tip)
    {
        // The twins get the ids 4 to 8 and the card for anybody 9. Index 2 is hero 3, at the
        // highest star and level, and the indexes 4 to 7 are the heroes 5 to 8, each kept from
        // being spent by a reason of its own.
        Give([.. Enumerable.Repeat(TwinOfFirst, 5), Growth.AnyTwin], heroes =>
        {
            (heroes[2].AdvLv, heroes[2].HeroLv) = (3, 50);
            (heroes[4].Lock, heroes[5].TroopsNum, heroes[5].FightPOSNum, heroes[6].IsStudy, heroes[7].IsJJC) = (1, 1, 1, 1, 1);
        });
        GameMgr.Ask(request, numbers);
        RoundTrip();
        Assert.Equal([tip], Tips);
        Assert.Equal((9, 5), (lord.Heroes.Count, lord.CountOf(Notes)));
    }

    /// <summary>
    /// The lord starts with one Diary and five Notes. The Notes are used as 1, then 3 at once, then
    /// the last 1, so the list is empty at the end and its tip appears.
    /// </summary>
    [Theory]
    [InlineData(Habit.None)]
    [InlineData(Habit.ReversesValues)]
    public void A_new_lords_props_open_a_skill_slot_and_offer_the_rest_of_a_level_at_once(Habit habit)
    {
        habits.Add(habit);
        Panels.OpenPanel<HeroInfoPanel>("", First);
        Press("InfoPage/LvInfo/AddExpBtn", HeroInfoPanel.instance!.skin);
        var list = Skin.Need("List/Viewport/Content");
        Press($"{Diary}/UseBtn", list);
        RoundTrip();
        // Rows keep their places while the pointer is over them, so it is moved away before the
        // list is read.
        stage.Move(default);
        stage.Advance();
        Assert.Equal(("等级6", "1,500/2,100", $"{Notes}"), (Shown(Skin, "Flag/HeroLv"), Shown(Skin, "Flag/ExpText"), Ids(list)));
        Assert.False(HeroInfoPanel.instance.skin.Need("InfoPage/SkillInfo/Skill1/Lock").Active);

        Press($"{Notes}/UseBtn", list);
        RoundTrip();
        Assert.Equal("X3", Shown(list, $"{Notes}/MuiltUse/Button/Text"));
        Press($"{Notes}/MuiltUse/Button", list);
        RoundTrip();
        Assert.Equal((8, false, false), (First.HeroLv, list.Need($"{Notes}/MuiltUse").Active, Skin.Need("Bg/TipText").Active));
        Press($"{Notes}/UseBtn", list);
        RoundTrip();
        Assert.True(Skin.Need("Bg/TipText").Active);
    }

    /// <summary>
    /// The row under the pointer must not move when the one before it is used up, so that another
    /// click at the same point still meets the Diary's button.
    /// </summary>
    [Fact]
    public void Rows_follow_one_that_is_used_up_when_the_pointer_has_left_them()
    {
        Panels.OpenPanel<HeroExpPanel>("", First);
        var next = Skin.Need($"List/Viewport/Content/{Diary}/UseBtn");
        var aim = MiddleOf(next);
        stage.Move(aim);
        Ask("CSLogic_UseHeroExpProp", First.HeroId, Notes, Me.CountOf(Notes));
        Assert.Equal((0, aim), (Me.CountOf(Notes), MiddleOf(next)));
        stage.Move(default);
        stage.Advance();
        Assert.True(MiddleOf(next).Y > aim.Y);
    }

    /// <summary>
    /// The advance panel is closed while its answer is held. The page beneath must show the first
    /// star from the answer itself, as no panel is left to tell it.
    /// </summary>
    [Fact]
    public void The_heros_page_shows_an_advance_whose_screen_was_closed_before_the_answer()
    {
        Give([TwinOfFirst]);
        Panels.OpenPanel<HeroInfoPanel>("", First);
        var page = HeroInfoPanel.instance!.skin;
        Press("InfoPage/StarInfo/AdvanceBtn", page);
        Choose(4);
        game.HoldsReplies = true;
        Press("Hero/AdvanceBtn");
        Press("CloseBtn");
        RoundTrip();
        Assert.Single(page.Need("InfoPage/StarInfo/StarList").Children, star => star.Active && star.Need<Image>("").Sprite == "Star/star1");
    }

    /// <summary>
    /// The same request is sent for card 4 and then for card 5. The first is granted because
    /// another such card remains; the second would take the last one while the task is open, so it
    /// gets the one tip.
    /// </summary>
    [Theory]
    [InlineData("CSLogic_ResolveHero", new[] { Growth.Plain, 1 })]
    [InlineData("CSLogic_ResearchSkill", new[] { 1, 1, 1 })]
    public void The_last_card_for_anybody_is_kept_while_a_task_waits_for_an_advance(string request, int[] numbers)
    {
        isOneSided = true;
        Give([Growth.AnyTwin, Growth.AnyTwin], _ =>
        {
            lord.Tasks.Add(new() { Key = Made._PlayerMainTaskList.First(quest => quest.Goal == "advance").Key });
            lord.Skills.Add(new() { ST = 1, SNum = 1, ResearchPro = 30 });
        });
        GameMgr.Ask(request, [.. numbers, 4]);
        GameMgr.Ask(request, [.. numbers, 5]);
        RoundTrip();
        Assert.Single(Tips);
        Assert.Equal([1, 2, 3, 5], lord.Heroes.Select(hero => hero.HeroId));
    }

    /// <summary>
    /// Of 5000 props asked for, 5 are enough to reach level 50 with its experience full. The server
    /// takes those 5 and leaves 4995, rather than refusing the whole request.
    /// </summary>
    [Fact]
    public void Props_beyond_the_highest_level_stay_in_the_bag()
    {
        Give([], _ => lord.Props.Add(new(1435, 5000)));
        GameMgr.Ask("CSLogic_UseHeroExpProp", 1, 1435, 5000);
        RoundTrip();
        Assert.Equal((50, First.UpExp, 4995), (First.HeroLv, First.CurrentExp, Me.CountOf(1435)));
    }
}
