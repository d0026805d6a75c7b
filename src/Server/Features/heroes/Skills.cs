/*
 * Runs skill books and the skill slots of heroes. Release turns a spare hero into a book, Research
 * spends cards until it is finished, and Learn uses it to fill an open, empty slot, which Raise
 * and Reset then work on. A slot is locked, open and empty, or filled, and SetSlot both stores a
 * change and tells the client. Each request makes its checks first, then takes cards or
 * experience, and sends its own answer last, after the messages about books and slots.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public List<StoreSkill> Skills { get; set; } = [];
}

/// <summary>A hero becomes a book, cards research it, other heroes learn it, and skill experience raises what they know.</summary>
public sealed class Skills(Game game) : Feature(game)
{
    const int ResearchByRelease = 30, RefundPercent = 80, CardsForSlot = 2;

    public override void Register(Requests on)
    {
        on.On("CSLogic_ResolveSkill", Release);
        on.On("CSLogic_ResearchSkill", Research);
        on.On("CSLogic_UseStoreSkill", Learn);
        on.On("CSLogic_UpHeroSkill", Raise);
        on.On("CSLogic_ResetHeroSkill", Reset);
        on.On("CSLogic_UnLockSkill", OpenLastSlot);
    }

    public override void Enter(Player player) => SendBooks(player);

    /// <summary>
    /// Null means that the goal belongs to another feature. Without heroes or skills the highest
    /// skill level is 0.
    /// </summary>
    public override int? Reached(Player player, string goal) => goal switch
    {
        "book" => player.Skills.Count,
        "finishedbook" => player.Skills.Count(book => book.ResearchPro == Growth.Researched),
        "skilllevel" => player.Heroes.SelectMany(hero => hero.HeroSkillList).Select(skill => skill.SLv).DefaultIfEmpty().Max(),
        _ => null,
    };

    /// <summary>
    /// The table is keyed by type and number together, such as "2_15", and an unknown pair gives
    /// null.
    /// </summary>
    SkillInfo? InfoOf(int type, int number) => Game.Tables.SkillInfoDic.GetValueOrDefault($"{type}_{number}");

    /// <summary>
    /// With no skill the first comparison fails for each book, so the result is null and skill.Id
    /// is never read.
    /// </summary>
    static StoreSkill? BookOf(Player player, SkillInfo? skill) => player.Skills.Find(book => book.ST == skill?.Type && book.SNum == skill.Id);

    // ---- books ----

    void Release(Player player, ProtocolBytes request)
    {
        var (id, skill) = (request.GetInt(), InfoOf(request.GetInt(), request.GetInt()));
        // One id and a bound of one on both sides: the pattern takes that single card, and null
        // ends the request.
        if (Game.SpareCards.Check(player, [id], 1, 1) is not [var hero])
            return;
        // The skill is chosen by the client, so it must be one that this very hero can leave
        // behind.
        if (skill is null || !Game.SpareCards.InfoOf(hero).Brings(skill))
        {
            player.Tip("{这名英雄不会留下这个技能}");
            return;
        }
        Game.SpareCards.Spend(player, [hero]);
        GainBook(player, skill);
        player.Send("SCLogic_ResolveSkillBack", id, skill.Type, skill.Id);
    }

    /// <summary>
    /// The result depends on the book the player has. None: a new one starts at 30. An unfinished
    /// one: 30 more, up to the limit. A finished one: one more use.
    /// </summary>
    static void GainBook(Player player, SkillInfo skill)
    {
        if (BookOf(player, skill) is not { } book)
        {
            book = new() { ST = skill.Type, SNum = skill.Id, ResearchPro = ResearchByRelease, MaxUseCount = skill.UseNumber };
            player.Skills.Add(book);
            player.Send("SCLogic_GetNewStoreSkill", Numbers(book));
        }
        else if (book.ResearchPro < Growth.Researched)
            Progress(player, book, ResearchByRelease);
        else
        {
            book.MaxUseCount++;
            SendBooks(player);      // the push for one book doesn't carry this number
        }
    }

    void Research(Player player, ProtocolBytes request)
    {
        var (skill, ids) = (InfoOf(request.GetInt(), request.GetInt()), request.GetIds());
        var book = BookOf(player, skill);
        // This covers an unknown skill too, since BookOf finds no book for it. Below this line
        // both skill and book are there.
        if (Refuses(player, book is null ? "{没有这本技能书}" : book.ResearchPro == Growth.Researched ? "{这本书已经研究完成}" : null))
            return;
        // Any number of cards will do, but each must add something to this skill.
        if (Game.SpareCards.Check(player, ids, 1, int.MaxValue, (_, card) => Growth.Research(skill!, card) > 0) is not { } cards)
            return;
        if (Game.SpareCards.AreNeededForTask(player, cards))
            return;

        // Only the last card may give more than is missing.
        var values = cards.ConvertAll(card => Growth.Research(skill!, Game.SpareCards.InfoOf(card)));
        // With 20 missing, cards worth 5 and 30 pass, and 15 are lost; 30 and then 5 are refused,
        // because the first alone is enough.
        if (Refuses(player, book!.ResearchPro + values.SkipLast(1).Sum() >= Growth.Researched ? "{素材超出}" : null))
            return;
        Game.SpareCards.Spend(player, cards);
        Progress(player, book, values.Sum());
        player.Send("SCLogic_ResearchSkillBack", Numbers(book)[..^2]);
    }

    /// <summary>
    /// The cap keeps progress from passing Researched. Other code tests for a finished book with
    /// ==, which a higher number would slip by.
    /// </summary>
    static void Progress(Player player, StoreSkill book, int percent)
    {
        book.ResearchPro = Math.Min(Growth.Researched, book.ResearchPro + percent);
        SendBook(player, book);
    }

    // ---- slots ----

    void Learn(Player player, ProtocolBytes request)
    {
        // The request holds type, number, hero and slot in that order, and the tuple reads them
        // from left to right.
        var (book, id, index) = (BookOf(player, InfoOf(request.GetInt(), request.GetInt())), request.GetInt(), request.GetInt());
        if (Heroes.AtHome(player, id) is not { } hero || Refuses(player, WhyNotLearn(book, hero, index)))
            return;
        // WhyNotLearn has ruled out a missing book and a spent one. The count goes up before
        // SendBook, so the client gets the new number.
        book!.UseCount++;
        SendBook(player, book);
        SetSlot(player, hero, index, new() { Lock = 1, ST = book.ST, SNum = book.SNum, SLv = 1 });
        Game.Tasks.Did(player, "learn");
        player.Send("SCLogic_UseStoreSkillBack", id);
    }

    /// <summary>
    /// The missing book is tested first because the other lines read it. The slot must be open and
    /// empty, and not the talent's; an index outside the list gives null and is refused in the same
    /// way.
    /// </summary>
    static string? WhyNotLearn(StoreSkill? book, Hero hero, int index) =>
        book is null ? "{没有这本技能书}"
        : book.ResearchPro < Growth.Researched ? "{这本书还没有研究完成}"
        : book.UseCount >= book.MaxUseCount ? "{这本书的学习次数已经用完}"
        : hero.HeroSkillList.Exists(known => known.ST == book.ST && known.SNum == book.SNum) ? "{这名英雄已经会这个技能}"
        : index == Growth.TalentSlot || hero.HeroSkillList.ElementAtOrDefault(index) is not { Lock: 1, SNum: 0 } ? "{这个技能槽不能学习技能}"
        : null;

    /// <summary>The filled slot that a request names; else the player is told.</summary>
    (Hero Hero, int Index, HeroSkill Skill, int Rarity)? ReadSlot(Player player, ProtocolBytes request)
    {
        var (id, index) = (request.GetInt(), request.GetInt());
        if (Heroes.AtHome(player, id) is not { } hero)
            return null;
        // A slot counts as filled only when its type and number have an entry in the table. An
        // index outside the list gives null instead of an exception.
        if (hero.HeroSkillList.ElementAtOrDefault(index) is { } skill && InfoOf(skill.ST, skill.SNum) is { } info)
            return (hero, index, skill, info.Rare);
        player.Tip("{这个技能槽里没有技能}");
        return null;
    }

    void Raise(Player player, ProtocolBytes request)
    {
        if (ReadSlot(player, request) is not var (hero, index, skill, rarity))
            return;
        // The price depends on the level before the raise. A price of 0 marks the highest level,
        // not a free step.
        var price = Growth.SkillStep(rarity, skill.SLv);
        if (Refuses(player, price == 0 ? "{技能已升至最高等级}" : price > player.SkillExperience ? "{技能经验不足}" : null))
            return;
        Game.Lord.GainSkillExperience(player, -price);
        skill.SLv++;
        // The skill is already the object in this slot; the call is needed to tell the client.
        SetSlot(player, hero, index, skill);
        player.Send("SCLogic_UpHeroSkillBack", hero.HeroId);
    }

    /// <summary>A talent starts again from its first level; a learned skill is forgotten, and its book's use stays spent.</summary>
    void Reset(Player player, ProtocolBytes request)
    {
        if (ReadSlot(player, request) is not var (hero, index, skill, rarity))
            return;
        var isTalent = index == Growth.TalentSlot;
        // Only a talent is refused at level 1, where a reset would change nothing. A learned skill
        // may still be forgotten to empty its slot.
        if (Refuses(player, isTalent && skill.SLv == 1 ? "{这个技能还没有升过级}" : null))
            return;
        // Adds up the steps already paid, so it must run before the level is set back. Level 4 has
        // paid steps 1, 2 and 3; at level 1 the range is empty and the sum is 0.
        var paid = Enumerable.Range(1, skill.SLv - 1).Sum(level => Growth.SkillStep(rarity, level));
        // Multiplied before dividing, and rounded down: 101 paid gives back 8080 / 100 = 80.
        Game.Lord.GainSkillExperience(player, paid * RefundPercent / 100);
        skill.SLv = 1;
        // The empty slot stays open, so another skill can be learned there without unlocking it
        // again.
        SetSlot(player, hero, index, isTalent ? skill : new() { Lock = 1 });
        player.Send("SCLogic_ResetHeroSkillBack", hero.HeroId, index);
    }

    void OpenLastSlot(Player player, ProtocolBytes request)
    {
        var (id, first, second) = (request.GetInt(), request.GetInt(), request.GetInt());
        if (Heroes.AtHome(player, id) is not { } hero || Refuses(player, WhyNotOpen(hero)))
            return;
        var info = Game.SpareCards.InfoOf(hero);
        // Exactly two cards, and the hero himself can't be one of them, or he would be spent on
        // his own slot.
        if (Game.SpareCards.Check(player, [first, second], CardsForSlot, CardsForSlot, (card, kind) => card != hero && Growth.OpensSlot(kind, info)) is not { } cards)
            return;
        Game.SpareCards.Spend(player, cards);
        // Open but empty, which is the state that Learn asks for.
        SetSlot(player, hero, Growth.LastSlot, new() { Lock = 1 });
        player.Send("SCLogic_UnLockSkillBack", id);
    }

    /// <summary>
    /// A missing slot and one already open get the same answer, before the hero's levels are looked
    /// at.
    /// </summary>
    static string? WhyNotOpen(Hero hero) =>
        hero.HeroSkillList.ElementAtOrDefault(Growth.LastSlot) is not { Lock: 0 } ? "{没有可以解锁的技能槽}"
        : !Growth.IsRipeForLastSlot(hero) ? "{英雄等级20且天赋技能等级10后可解锁}"
        : null;

    // ---- what the client is told ----

    public static void SetSlot(Player player, Hero hero, int index, HeroSkill skill)
    {
        // The index must lie within the list, or this throws. Callers look the slot up first.
        hero.HeroSkillList[index] = skill;
        player.Send("SCLogic_UpdateHeroSkill", hero.HeroId, index, skill.Lock, skill.ST, skill.SNum, skill.SLv);
    }

    /// <summary>"SCLogic_UpdateStoreSkill" leaves out the last, and "SCLogic_ResearchSkillBack" the last two.</summary>
    static int[] Numbers(StoreSkill book) => [book.ST, book.SNum, book.ResearchPro, book.UseCount, book.MaxUseCount];

    /// <summary>
    /// One flat row of numbers: the count, then five for each book, so two books make 11.
    /// </summary>
    static void SendBooks(Player player) => player.Send("SCLogic_StoreSkillDateBack", [player.Skills.Count, .. player.Skills.SelectMany(Numbers)]);

    static void SendBook(Player player, StoreSkill book) => player.Send("SCLogic_UpdateStoreSkill", Numbers(book)[..^1]);
}
