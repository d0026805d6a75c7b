/*
 * Plays what happens to skills: a hero is turned into a book, the book is researched with cards,
 * learned in a slot and raised there, and a last slot is opened with two cards. Give sets up
 * heroes and Own the books and experience on the server, then OpenSlot or OpenResearch leads to
 * the screen by the taps a player would make. Skin follows the topmost panel, so the same path
 * means another node once a panel has opened or closed. The last test sends requests directly and
 * compares all that the lord owns.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A new lord, whose heroes have the ids 1 to 3 and three stars; the first has the talent 3_6. Those that a test adds follow from 4.</summary>
public sealed class SkillTests : CardRun
{
    /// <summary>Three stars. The scribe brings 3_9 and 2_3, the rider neither.</summary>
    const int Scribe = 60, Rider = 19;
    /// <summary>
    /// Numbers of hero kinds. BringsIronWall is worth more to the book 3_1 than others, because it
    /// brings that skill.
    /// </summary>
    const int FourStars = 3, FiveStars = 4, BringsIronWall = 22;

    static Hero First => Function.Instance.GetHero(1)!;
    static Node Books => SkillPanel.instance!.AllContent;
    /// <summary>
    /// Writes each slot as lock:skill:level. Lock is 1 for an open slot here, the reverse of a
    /// hero's Lock, where 1 means locked: 1:3_6:1 is an open slot with 3_6 at level 1, and 0:0_0:0
    /// one that is closed and empty.
    /// </summary>
    static string Slots => string.Join(' ', First.HeroSkillList.Select(skill => $"{skill.Lock}:{skill.ST}_{skill.SNum}:{skill.SLv}"));
    /// <summary>
    /// Taken anew at each use, so it must not be kept in a variable across a press that opens or
    /// closes a panel.
    /// </summary>
    protected override Node Skin => Layer(PanelLayer.Panel).Children[^1];
    string Progress => Shown(Skin, "Skill/Progress/Val");

    /// <summary>
    /// Without further arguments the book is fully researched and has its three uses left.
    /// </summary>
    static StoreSkill Book(int type, int number, int research = 100, int used = 0) =>
        new() { ST = type, SNum = number, ResearchPro = research, UseCount = used, MaxUseCount = 3 };

    static HeroSkill Known(int type, int number, int level) => new() { Lock = 1, ST = type, SNum = number, SLv = level };

    /// <summary>
    /// Replaces the lord's books rather than adding to them, and sends them by Enter. The
    /// experience is added to what the lord has.
    /// </summary>
    void Own(int experience, params StoreSkill[] books)
    {
        OnServer(game =>
        {
            lord.Skills = [.. books];
            game.Features.OfType<Server.Skills>().Single().Enter(lord);
            game.Lord.GainSkillExperience(lord, experience);
        });
    }

    /// <summary>
    /// What lies on top afterwards depends on the slot: the books for slot 1 when it is open and
    /// empty, the level screen for one with a skill, the choice of cards for the last slot while it
    /// is closed.
    /// </summary>
    void OpenSlot(int slot)
    {
        Panels.OpenPanel<HeroInfoPanel>("", First);
        Press($"InfoPage/SkillInfo/Skill{slot}");
    }

    void OpenResearch(string book)
    {
        Panels.OpenPanel<SkillPanel>("", SkillPanel.Browsing);
        Press(book, Books);
        Press("Fun/FunBtn");
    }

    /// <summary>
    /// The added ids are 4, 5 and 7 for scribes, 6 and 8 for riders and 9 for the hero of four
    /// stars. Hero 4 becomes the book, and slot 1 of the first hero is opened beforehand to learn
    /// it.
    /// </summary>
    [Fact]
    public void A_hero_becomes_a_book_that_is_researched_learned_raised_and_still_there_after_a_restart()
    {
        Give([Scribe, Scribe, Rider, Scribe, Rider, FourStars], heroes => heroes[0].HeroSkillList[1].Lock = 1);
        Own(experience: 25);
        Panels.OpenPanel<HeroPanel>();
        Panels.OpenPanel<HeroInfoPanel>("", Function.Instance.GetHero(4)!);
        Press("InfoPage/DecomposeBtn");
        Press("HeroSkill/SkillList/2_3");
        Press("HeroSkill/DecomposeBtn");
        // Saying no must leave the hero and bring no book. The second try says yes.
        Answer(yes: false);
        RoundTrip();
        Assert.Empty(Me.StoreSkillList);
        Press("HeroSkill/DecomposeBtn");
        Answer(yes: true);
        RoundTrip();
        Assert.True(HeroPanel.instance is null && HeroInfoPanel.instance is null && Books.Need("2_3/IsNew").Active);
        Assert.Equal("30%", Shown(Books, "2_3/Progress/Text"));

        Press("2_3", Books);
        Press("Fun/FunBtn");
        // The two scribes stand first because they bring the skill. Their order between themselves
        // is left open, hence the sorting. The card of four stars is no material for this book.
        Assert.Equal([5, 7], Ids(Candidates).Split(' ')[..2].Select(int.Parse).Order());
        Assert.Null(Candidates.Find("9"));
        // A scribe adds 30 and a rider 10, so 5, 6 and 7 give 70 and fill the book from 30 to 100.
        // Card 8 would be wasted, and a tip says so.
        Array.ForEach([5, 6, 7, 8], Choose);
        Assert.Equal(("5 6 7", "研究进度:30% + <color=#10814EFF>70%</color>"), (Ids(Row), Progress));
        Assert.Contains("放入素材已经足够！", Tips);
        Press("Skill/ResearchBtn");
        RoundTrip();
        Assert.Equal("(0/3)", Shown(Books, "2_3/UseNum/Text"));
        Press("CloseBtn");

        OpenSlot(1);
        Press("2_3", Books);
        Press("Fun/FunBtn");
        RoundTrip();
        Press("InfoPage/SkillInfo/Skill1");
        Press("UpInfo/UpLvBtn");
        RoundTrip();
        // Of 25 experience the step to level 2 took 20, which leaves 5, and the next one costs 80.
        Assert.Equal(("等级2", "80", "5"), (Shown(Skin, "UpInfo/Lv/NowLv"), Shown(Skin, "UpInfo/NeedSkillExp/SkillExpVal"), Shown(Skin, "UpInfo/Stock/Val")));
        Assert.Equal("2", Assert.Single(Skin.Need("Info/SkillInfo/Mask/Content").Children, level => level.Need("Reached").Visible).Name);

        Restart();
        Assert.Equal("1:3_6:1 1:2_3:2 0:0_0:0", Slots);
        Assert.Equal([1, 2, 3, 8, 9], Me.HeroList.Select(hero => hero.HeroId).Order());
        Assert.Equivalent(Book(2, 3, used: 1), Me.StoreSkillList.Single());
    }

    /// <summary>
    /// The riders 4 and 5 are sent and add 10 each, from 30 to 50. Card 5 is put back and 4 lifted
    /// before the answer, yet both are gone after it, and scribe 6, chosen later, is counted with
    /// its 30.
    /// </summary>
    [Fact]
    public void A_late_reply_takes_the_cards_that_were_sent_and_counts_those_that_stay()
    {
        Give([Rider, Rider, Scribe]);
        Own(0, Book(3, 9, research: 30));
        OpenResearch("3_9");
        Choose(4);
        Choose(5);
        game.HoldsReplies = true;
        Press("Skill/ResearchBtn");
        PutBack(5);
        Choose(6);
        Lift(Row.Need("4"), Candidates.Parent!);
        RoundTrip();
        stage.Release();
        stage.Advance();
        Assert.Equal(("6", "研究进度:50% + <color=#10814EFF>30%</color>"), (Ids(Row), Progress));
        Assert.Equal(["1", "2", "3"], Ids(Candidates).Split(' ').Order());
    }

    /// <summary>
    /// Scribe 4 completes 3_9, from 70 to 100, while 2_3 is on show with the same card chosen
    /// again. The answer must take the card away but not touch the progress of 2_3, which stays at
    /// 30.
    /// </summary>
    [Fact]
    public void A_late_reply_about_another_book_leaves_this_one_alone()
    {
        Give([Scribe]);
        Own(0, Book(3, 9, research: 70), Book(2, 3, research: 30));
        OpenResearch("3_9");
        Choose(4);
        game.HoldsReplies = true;
        Press("Skill/ResearchBtn");
        Press("CloseBtn");
        OpenResearch("2_3");
        Choose(4);
        RoundTrip();
        Assert.Equal(("", "研究进度:30%", "(0/3)"), (Ids(Row), Progress, Shown(Books, "3_9/UseNum/Text")));
    }

    /// <summary>
    /// Starting from 30, a card that brings the skill adds 30, another of five stars 10 and one of
    /// four stars 5. The lord's own heroes of three stars are not offered.
    /// </summary>
    [Theory]
    [InlineData(BringsIronWall, 60)]
    [InlineData(FiveStars, 40)]
    [InlineData(FourStars, 35)]
    public void A_five_star_book_takes_cards_of_four_and_five_stars(int hero, int research)
    {
        Give([hero]);
        Own(0, Book(3, 1, research: 30));
        OpenResearch("3_1");
        Assert.Equal("4", Ids(Candidates));
        Choose(4);
        Press("Skill/ResearchBtn");
        RoundTrip();
        Assert.Equal(($"研究进度:{research}%", true), (Progress, Skin.Need("AddImg").Active));
    }

    [Theory]
    [InlineData(3, 1, "+30% +30% +10% +5%")]
    [InlineData(4, 6, "+30% +10%")]     // three heroes of two stars bring it, too
    public void The_details_promise_only_what_research_gives(int type, int number, string worth)
    {
        Panels.OpenPanel<SkillInfoPanel>("", SkillInfoPanel.Researching, type, number);
        // The number stands inside a colour tag. Splitting at the angle brackets gives an empty
        // piece, the tag, and then the number at index 2.
        Assert.Equal(worth, string.Join(' ', Skin.Need("List/Mask/Content").Children.Select(hero => Shown(hero, "Number/Text").Split('>', '<')[2])));
    }

    /// <summary>
    /// The second scribe adds 30, but never beyond 100: 90 becomes 100 and the rest is lost. Only a
    /// book that was complete before gains a use, from 3 to 4.
    /// </summary>
    [Theory]
    [InlineData(30, 60, 3)]
    [InlineData(90, 100, 3)]
    [InlineData(100, 100, 4)]
    public void A_second_hero_adds_to_the_book_that_is_there(int before, int research, int uses)
    {
        Give([Scribe]);
        Own(0, Book(3, 9, before));
        GameMgr.Ask("CSLogic_ResolveSkill", 4, 3, 9);
        RoundTrip();
        Assert.Equal((research, uses), Me.StoreSkillList.Select(book => (book.ResearchPro, book.MaxUseCount)).Single());
    }

    /// <summary>
    /// Level 3 has cost 20 + 80 = 100, of which 80 come back. In slot 0 the talent falls to level 1
    /// and stays, while slot 1 is emptied. As both hold 3_6, a search by skill would find the wrong
    /// one.
    /// </summary>
    [Theory]
    [InlineData(0, "1:3_6:1 1:3_6:3 0:0_0:0", 440)]
    [InlineData(1, "1:3_6:5 1:0_0:0 0:0_0:0", 80)]
    public void Of_two_slots_with_one_skill_the_tapped_one_is_given_up_for_four_fifths(int slot, string after, int refund)
    {
        Give([], heroes => heroes[0].HeroSkillList = [Known(3, 6, 5), Known(3, 6, 3), new()]);
        OpenSlot(slot);
        Press("UpInfo/RemoveSkillBtn");
        RoundTrip();
        Assert.Equal((after, refund, null), (Slots, Me.SkillExp, SkillLvUpPanel.instance));
    }

    /// <summary>
    /// Covers an open slot without a skill, and a decomposing screen for a kind that brings no
    /// skill to choose.
    /// </summary>
    [Fact]
    public void Without_a_skill_the_buttons_are_off()
    {
        Give([], heroes => heroes[0].HeroSkillList[0] = new() { Lock = 1 });
        OpenSlot(0);
        Assert.DoesNotContain(Skin.Need("UpInfo").GetAll<Button>(), button => button.Interactable);
        Assert.Equal("", Shown(Skin, "Info/Info1") + Shown(Skin, "UpInfo/Lv/NowLv"));
        Panels.OpenPanel<DecomposeSkillPanel>("", Growth.Teacher, First);
        Assert.False(Skin.Need<Button>("HeroSkill/DecomposeBtn").Interactable);
    }

    /// <summary>
    /// Hero 1 is the one whose slot is opened, 2 is locked, 4 has four stars and 5 is the teacher,
    /// which leaves 3 and 6 as candidates.
    /// </summary>
    [Fact]
    public void Two_cards_of_his_stars_open_the_last_slot_and_he_is_none_of_them()
    {
        Give([FourStars, Growth.Teacher, Rider], heroes => (heroes[0].HeroLv, heroes[0].HeroSkillList[0].SLv, heroes[1].Lock) = (20, 10, 1));
        OpenSlot(2);
        Assert.Equal(["3", "6"], Ids(Candidates).Split(' ').Order());
        var (left, right) = (Row.Need("Card1"), Row.Need("Card2"));
        Carry(Candidates.Need("3"), right);
        // The place already holds card 3 and must not take a second, so the request lacks a card
        // and only a tip follows.
        Carry(Candidates.Need("6"), right);
        Press("UNLockBtn");
        Assert.Equal(("", "3"), (Ids(left), Ids(right)));
        Assert.Contains("解锁技能槽2需要两张相同星级的英雄卡", Tips);

        Carry(right.Need("3"), Candidates.Parent!);
        Carry(Candidates.Need("3"), left);
        Carry(Candidates.Need("6"), right);
        Press("UNLockBtn");
        RoundTrip();
        Assert.True(Skin.Need("InfoPage/SkillInfo/Skill2/AddBtn").Active);
        Assert.Equal([1, 2, 4, 5], Me.HeroList.Select(hero => hero.HeroId).Order());
    }

    /// <summary>
    /// 2_10 stands before 2_3, so the number does not decide by itself. A book that is fully
    /// researched offers no research when it is picked.
    /// </summary>
    [Fact]
    public void Books_stand_by_kind_stars_and_number_and_each_page_shows_one_kind()
    {
        Own(0, Book(2, 3), Book(2, 10), Book(4, 1), Book(2, 1), Book(1, 12));
        Panels.OpenPanel<SkillPanel>("", SkillPanel.Browsing);
        Assert.Equal("1_12 2_1 2_10 2_3 4_1", Ids(Books));
        Press("LeftPage/ZSSKillBtn");
        Assert.Equal("2_1 2_10 2_3", Ids(Books));
        Press("2_3", Books);
        Assert.False(Skin.Need("Fun").Active || Skin.Need("List").Active);
    }

    /// <summary>
    /// Hero 1 has a talent at its highest level, an open empty slot and a closed one, which gives
    /// each request something to fail on. Hero 3 is studying, 4 and 5 are scribes, 6 has four stars
    /// and 7 is the teacher.
    /// </summary>
    [Fact]
    public void The_server_refuses_with_a_reason_and_takes_nothing()
    {
        Give([Scribe, Scribe, FourStars, Growth.Teacher], heroes =>
        {
            (heroes[0].HeroLv, heroes[0].HeroSkillList) = (20, [Known(3, 6, 10), new() { Lock = 1 }, new()]);
            heroes[2].IsStudy = 1;
        });
        // 19 is one short of the 20 for the first level. The book at 70 needs one scribe, so two
        // are too many.
        Own(19, Book(3, 9, research: 70), Book(3, 6), Book(1, 3), Book(1, 6, used: 3));
        (string Request, int[] Numbers, string Tip)[] cases =
        [
            ("ResolveSkill", [4, 1, 1], "这名英雄不会留下这个技能"),
            ("ResolveSkill", [7, 0, 0], "这名英雄不会留下这个技能"),
            ("ResolveSkill", [3, 4, 3], "英雄正处于学习状态中"),
            ("ResearchSkill", [2, 3, 1, 4], "没有这本技能书"),
            ("ResearchSkill", [1, 3, 1, 4], "这本书已经研究完成"),
            ("ResearchSkill", [3, 9, 1, 6], "这张卡不能作为素材"),
            ("ResearchSkill", [3, 9, 2, 4, 5], "素材超出"),
            ("UseStoreSkill", [3, 9, 1, 1], "这本书还没有研究完成"),
            ("UseStoreSkill", [1, 6, 1, 1], "这本书的学习次数已经用完"),
            ("UseStoreSkill", [3, 6, 1, 1], "这名英雄已经会这个技能"),
            ("UseStoreSkill", [1, 3, 1, 2], "这个技能槽不能学习技能"),
            ("UseStoreSkill", [1, 3, 1, -1], "这个技能槽不能学习技能"),
            ("UpHeroSkill", [1, 0], "技能已升至最高等级"),
            ("UpHeroSkill", [2, 0], "技能经验不足"),
            ("UpHeroSkill", [1, 1], "这个技能槽里没有技能"),
            ("ResetHeroSkill", [2, 0], "这个技能还没有升过级"),
            ("UnLockSkill", [2, 4, 5], "英雄等级20且天赋技能等级10后可解锁"),
            ("UnLockSkill", [7, 4, 5], "没有可以解锁的技能槽"),
            ("UnLockSkill", [1, 4, 4], "素材不足"),
            ("UnLockSkill", [1, 4, 1], "这张卡不能作为素材"),
            ("UnLockSkill", [1, 4, 7], "这张卡不能作为素材"),
        ];
        // Writes the heroes, books and experience as one text, so that a change in any of them
        // shows after each refusal.
        string Owned() => System.Text.Json.JsonSerializer.Serialize(new { lord.Heroes, lord.Skills, lord.SkillExperience }, WithFields);
        string before = Owned();
        foreach (var (request, numbers, tip) in cases)
        {
            // Lets the tip of the previous case run out, as Assert.Single allows one at a time.
            Pass(5);
            GameMgr.Ask($"CSLogic_{request}", numbers);
            RoundTrip();
            Assert.Equal(tip, Assert.Single(Tips));
            Assert.Equal(before, Owned());
        }
    }

    /// <summary>
    /// The serializer leaves out public fields unless told otherwise, and a change in one would
    /// then go unnoticed in the comparison.
    /// </summary>
    static readonly System.Text.Json.JsonSerializerOptions WithFields = new() { IncludeFields = true };
}
