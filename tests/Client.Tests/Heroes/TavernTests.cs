/*
 * Plays the tavern from the client side against a game server that runs in the same process. A
 * test opens PubPanel, taps nodes found by their path, lets the answers in with RoundTrip and
 * gives the cards time with Wait. It then compares the texts on the screen, the client's data in
 * Me and the server's data in lord. Cards that were drawn or given appear in GetHeroPanel, which
 * has to be open before Dealt or Results is read. Some tests skip the buttons and send the request
 * themselves, to reach the server's own checks.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A new lord, with three heroes, ten scrolls, 1,000 gold and 500 rubies, in the tavern.</summary>
public class TavernTests : HudRun
{
    const string Cards = "GetHeroList/Mask/Content";

    static Node Pub => PubPanel.instance!.skin;
    static Node Results => GetHeroPanel.instance!.skin;
    /// <summary>
    /// Leaves out inactive children of the list and keeps their order, so Dealt[0] is the first
    /// card on show. The list is read anew at each use.
    /// </summary>
    static Node[] Dealt => [.. Results.Need(Cards).Children.Where(card => card.Active)];
    /// <summary>
    /// Takes the hero at position `at`, counted from zero, among those of exactly this rarity;
    /// ElementAt throws if there are too few.
    /// </summary>
    static int WithStars(int stars, int at = 0) => Made.HeroInfoDic.Values.Where(info => info.rare == stars).ElementAt(at).HeroNum;

    /// <summary>
    /// Chooses the pool before any answer has been let in, so a single RoundTrip serves both the
    /// opening and the choice.
    /// </summary>
    void OpenTavern(int pool = 1)
    {
        Panels.OpenPanel<PubPanel>();
        PubPanel.instance!.OnPoolBtn(pool);
        RoundTrip();
    }

    void Press(string button)
    {
        Tap(Pub.Need(button));
        RoundTrip();
    }

    /// <summary>
    /// Four seconds more than Press, so that the cards have come to rest before the next tap.
    /// </summary>
    void Draw(string button)
    {
        Press(button);
        Wait(4);
    }

    [Fact]
    public void A_new_lord_draws_until_the_scrolls_are_gone()
    {
        OpenTavern();
        Assert.True(Pub.Need("CardPool/DrawOne/RedTip").Active);
        Draw("CardPool/DrawOne");
        // The free draw has left the ten scrolls alone, and the next single draw is now priced at
        // one scroll.
        Assert.Equal(("10", "x1"), (Shown(Pub, "TopImg/MyReel/Text"), Shown(Pub, "GetHeroPanel/DrawOne/CostText")));

        Draw("GetHeroPanel/DrawFive");
        Draw("GetHeroPanel/DrawFive");
        // The cards must lie in the order in which the server added the heroes. Two draws of five
        // use up the scrolls, 10 - 5 - 5 = 0, and the heroes are 3 + 1 + 5 + 5 = 14.
        Assert.Equal(lord.Heroes.TakeLast(5).Select(hero => hero.HeroNum), Dealt.Select(CloneObj.IdOf));
        Assert.Equal(("0", "14 / 50"), (Shown(Pub, "TopImg/MyReel/Text"), Shown(Pub, "TopImg/MyHeroCount/Text")));
        Assert.Contains(Me.HeroList, hero => Made.HeroInfoDic[hero.HeroNum].rare >= 4);

        // Without a scroll the draw ends in one tip, and the player is back at the pool with a
        // button that works.
        Press("GetHeroPanel/DrawOne");
        Assert.Single(Tips);
        Assert.Null(GetHeroPanel.instance);
        Assert.True(Pub.Need("CardPool").Active && Pub.Need<Button>("CardPool/DrawOne").Interactable);
        Press("CloseBtn");
        Assert.Null(ObjectOf(BuildTypeEnum.JiuGuan).Find("PubBtn"));
    }

    [Fact]
    public void The_free_draw_comes_back_while_the_tavern_is_open_and_only_for_the_first_pool()
    {
        // Set before the tavern opens, so the dot is dark at first; the four seconds below outlast
        // these three without reopening the panel.
        server.Game.Do(game => lord.FreeDrawAt = game.Clock.Now.AddSeconds(3));
        OpenTavern();
        Assert.False(Pub.Need("CardPool/DrawOne/RedTip").Active);
        Pass(4);
        Assert.True(Pub.Need("CardPool/DrawOne/RedTip").Active);
        Press("CardPool/CardPoolList/Pool3Btn");
        Draw("CardPool/DrawOne");
        // The free draw was ready, but pool 3 still took a scroll: 10 - 1 = 9.
        Assert.Equal(9, Me.CountOf(Scrolls.Prop));
    }

    [Fact]
    public void While_an_answer_is_out_nothing_is_paid_twice_and_no_card_is_missed()
    {
        OpenTavern();
        // Answers now stay out until RoundTrip, so the second tap on DrawFive and the one on
        // PoolDesBtn fall into the wait. Neither may have an effect: 10 - 5 = 5 scrolls, and no
        // archive.
        game.HoldsReplies = true;
        Tap(Pub.Need("CardPool/DrawFive"));
        Tap(Pub.Need("CardPool/DrawFive"));
        Tap(Pub.Need("CardPool/PoolDesBtn"));
        RoundTrip();
        Assert.Null(ArchivePanel.instance);
        Assert.Equal(5, Me.CountOf(Scrolls.Prop));
        Wait(4);
        Tap(Dealt[0]);

        // This time the tavern is closed during the wait. The five cards must appear all the same,
        // and the heroes number 3 + 5 + 5 = 13.
        game.HoldsReplies = true;
        Tap(Pub.Need("CardPool/DrawFive"));
        Tap(Pub.Need("CloseBtn"));
        RoundTrip();
        Wait(4);
        Assert.Null(PubPanel.instance);
        Assert.Equal((5, 13), (Dealt.Length, Me.HeroList.Count));
    }

    [Fact]
    public void The_featured_heroes_appear_with_the_answer()
    {
        // With the answer held back, pool 3 is chosen before its featured heroes are known, so
        // their place must stay hidden instead of showing an empty card.
        game.HoldsReplies = true;
        Panels.OpenPanel<PubPanel>();
        PubPanel.instance!.OnPoolBtn(3);
        Assert.False(Pub.Need("CardPool/UpCardTran1").Active);
        RoundTrip();
        Press("CardPool/CardPoolList/Pool3Btn");
        var card = Assert.Single(Pub.Need("CardPool/UpCardTran2").Children);
        Assert.Contains(Shown(card, "Name"), Shown(Pub, "CardPool/InfoDes/FreeInfoText"));
        Tap(card);
        Assert.Equal(Shown(card, "Name"), Shown(ArchiveInfoPanel.instance!.skin, "RightPanel/HeroName"));
    }

    /// <summary>
    /// A scroll costs 400, and the two buttons move the amount by one within 1 to 50: 10 becomes 11
    /// for 4,400, while 50 and 1 stay as they are. A typed 51 is priced at 20,400 but cannot be
    /// bought, and an empty field counts as zero.
    /// </summary>
    [Theory]
    [InlineData("10", "", "4,000", true)]
    [InlineData("10", "AddCountBtn", "4,400", true)]
    [InlineData("50", "AddCountBtn", "20,000", true)]
    [InlineData("1", "RecCountBtn", "400", true)]
    [InlineData("51", "", "20,400", false)]
    [InlineData("", "", "0", false)]
    public void A_typed_amount_counts_at_once(string typed, string button, string price, bool canBuy)
    {
        OpenTavern();
        Press("TopImg/MyReel/AddReelBtn");
        Pub.Need<Input>("BuyReel/CountInputField").Content = typed;
        if (button != "")
            Press($"BuyReel/{button}");
        Assert.Equal((price, canBuy), (Shown(Pub, "BuyReel/ReelImg2/PriceText"), Pub.Need<Button>("BuyReel/BuyReelBtn").Interactable));
    }

    [Fact]
    public void One_scroll_a_day_costs_half()
    {
        OpenTavern();
        Press("TopImg/MyReel/AddReelBtn");
        Press("BuyReel/HalfReelBtn");
        // Half of 400 is 200, so 500 rubies become 300, and the button is then off.
        Assert.Equal(("11", "300"), (Shown(Pub, "TopImg/MyReel/Text"), Shown(Pub, "TopImg/MyRubine/Text")));
        Assert.False(Pub.Need<Button>("BuyReel/HalfReelBtn").Interactable);
    }

    [Theory]
    [InlineData(1, 1, 1, "the free draw is used")]
    [InlineData(0, 2, 1, "no such number")]
    [InlineData(0, 1, 4, "no such pool")]
    [InlineData(0, 5, 2, "too little gold")]
    [InlineData(0, 5, 1, "no room")]
    public void A_refused_draw_costs_nothing_and_says_why(int free, int count, int pool, string why)
    {
        isOneSided = true;
        // Puts the free draw an hour away for all cases. With room for seven, the three heroes and
        // five new ones would make eight.
        server.Game.Do(game => (lord.FreeDrawAt, lord.MaxHeroes) = (game.Clock.Now.AddHours(1), why == "no room" ? 7 : 50));
        OpenTavern();
        // Sent without the buttons, so the refusal has to come from the server.
        GameMgr.Ask("CSLogic_GetHeroCard", free, count, pool);
        RoundTrip();
        Assert.Single(Tips);
        Assert.Equal((3, 10, 1000), (lord.Heroes.Count, lord.CountOf(Scrolls.Prop), lord.Gold));
    }

    [Fact]
    public void Cards_turn_together_and_the_last_famous_hero_speaks()
    {
        Panels.OpenPanel<GetHeroPanel>("", new List<int> { WithStars(5), WithStars(2), WithStars(3), WithStars(5, 1), WithStars(4) });
        // Eighteen frames of 0.05 seconds are 0.9 seconds, a moment at which no card has turned
        // yet.
        for (int frame = 0; frame < 18; frame++)
            stage.Advance(0.05f);
        Assert.All(Dealt, card => Assert.True(card.Need("CardImg").Active));
        Assert.Equal(242, Dealt[1].Position.X - Dealt[0].Position.X, 1);
        // Comes too early to close the panel: the cards go on, as the checks below show.
        Tap(Dealt[0]);
        Wait(1.25f);
        Assert.True(HeroFeatureMrg.instance!.IsStart);
        Wait(3);
        // Writes one character for each card, x where the mark is active. The stars are 5, 2, 3,
        // 5, 4, so WFG is on cards 0 and 3, ToExp on the two-star card 1, and TipImg on card 3,
        // the later of the two with five stars.
        string Marked(string mark) => string.Concat(Dealt.Select(card => card.Need(mark).Active ? 'x' : '-'));
        Assert.Equal(["-----", "x--x-", "-x---", "---x-"], new[] { "CardImg", "WFG", "ToExp", "TipImg" }.Select(Marked));
        Tap(Dealt[0]);
        Assert.Null(GetHeroPanel.instance);
    }

    [Fact]
    public void Cards_in_rewards_become_heroes_and_each_gift_is_shown()
    {
        // Two gifts in a row must give two hands of cards, the second after a tap on the first.
        // Prop 2083 turns into hero 83 and does not stay in the bag; 3 + 2 + 1 makes six heroes.
        OnServer(game => game.Props.Give(lord, [new(2083, 2), new(Scrolls.Prop, 1)]));
        OnServer(game => game.Props.Give(lord, [new(2081, 1)]));
        Wait(4);
        Assert.Equal([83, 83], Dealt.Select(CloneObj.IdOf));
        Tap(Dealt[0]);
        Wait(4);
        Assert.Equal([81], Dealt.Select(CloneObj.IdOf));
        Assert.Equal((6, 0, 0), (Me.HeroList.Count, Me.CountOf(2083), lord.CountOf(2083)));
    }

    [Fact]
    public void The_id_of_a_hero_who_is_gone_is_not_given_again()
    {
        // Takes away hero 3, the last one. Remove returns true, which also marks the lord as
        // changed before the restart.
        OnServer(_ => lord.Changed = lord.Heroes.Remove(lord.Heroes[^1]));
        Restart();
        GameMgr.Ask("CSLogic_GetHeroCard", 1, 1, 1);
        RoundTrip();
        Assert.Equal([1, 2, 4], Me.HeroList.Select(hero => hero.HeroId).Order());
    }

    [Theory]
    [InlineData(1, 5, "17%")]
    [InlineData(2, 4, "70%")]
    public void The_archive_lists_whom_a_pool_brings(int pool, int most, string chance)
    {
        OpenTavern(pool);
        Press("CardPool/PoolDesBtn");
        var archive = ArchivePanel.instance!.skin;
        // A card is named by hero id and stars, as in 12_4, so [0] is the id and [1] the stars.
        // The list runs from the most stars down to three.
        List<int[]> Listed() => [.. archive.Need("Grid/ScrollView/Viewport/Content").Children.Where(card => card.Active).Select(card => card.Name.Split('_').Select(int.Parse).ToArray())];
        Assert.Contains(chance, Shown(archive, "Des/Text"));
        Assert.Equal((most, 3, most == 5), (Listed()[0][1], Listed()[^1][1], archive.Need("BtnList/Star5").Active));
        Assert.DoesNotContain(Listed(), card => card[0] > 80);
        Tap(archive.Need("BtnList/Star4"));
        Assert.Equal([4], Listed().Select(card => card[1]).Distinct());
        Tap(archive.Need($"Grid/ScrollView/Viewport/Content/{Listed()[0][0]}_4"));
        Assert.Equal($"{Made.HeroInfoDic[Listed()[0][0]].DefendCount}", Shown(ArchiveInfoPanel.instance!.skin, "RightPanel/StateList/Def/StartState"));
    }

    [Fact]
    public void A_page_of_the_archive_leads_to_the_talent_and_to_the_books_that_a_hero_leaves()
    {
        ArchivePanel.OpenInfo(Made.HeroInfoDic[WithStars(5)]);
        var page = ArchiveInfoPanel.instance!.skin;
        Wait(1);
        var talent = page.Need("RightPanel/SkillPos").Children[0];
        Tap(talent);
        Assert.Equal(talent.Name, SkillInfoPanel.instance!.skin.Need("Skill/Post").Children[0].Name);
        Wait(1);
        Tap(SkillInfoPanel.instance.skin.Need("CloseBtn"));
        Tap(page.Need("DecomposeBtn"));
        // Reached from the archive, the panel lists what the hero would leave but offers no button
        // to do it.
        var books = DecomposeSkillPanel.instance!.skin.Need("HeroSkill");
        Assert.Equal((2, false), (books.Need("SkillList").Children.Count, books.Need("DecomposeBtn").Active));
    }
}
