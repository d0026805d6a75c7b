/*
 * Builds gallery scenes for the skill panels: browsing, reading, learning, researching, levelling,
 * unlocking and releasing. The heroes and the book they need are looked up in the player's lists
 * by their state, not by id. These lookups are properties used inside the scene actions, so they
 * run when a scene is shown and see that scene's game.
 */
namespace Marrowgate.Gallery;

/// <summary>Books, and the way from a hero to a learned skill.</summary>
sealed class SkillScenes : Scenes
{
    static Client.Player Me => Client.Player.Instance;
    /// <summary>
    /// The pattern matches a list of exactly three skills, with the first at level 10 and the third
    /// having Lock 0. Without such a hero the lookup gives null and the scene fails when it uses
    /// it.
    /// </summary>
    static Hero Ripe => Me.HeroList.Find(hero => hero.HeroSkillList is [{ SLv: 10 }, _, { Lock: 0 }])!;
    /// <summary>
    /// Again exactly three skills, here with the second at level 4, which is why skills-level opens
    /// slot 1.
    /// </summary>
    static Hero Taught => Me.HeroList.Find(hero => hero.HeroSkillList is [_, { SLv: 4 }, _])!;
    /// <summary>
    /// Both conditions must hold for the same book: research below 50 and rarity 5.
    /// </summary>
    static StoreSkill Unfinished => Me.StoreSkillList.Find(book => book.ResearchPro < 50 && Function.Instance.GetSkillRare(book) == 5)!;

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("skills", () => Show<SkillPanel>(SkillPanel.Browsing), rich: true),
        InGame("skills-none", () => Show<SkillPanel>(SkillPanel.Browsing)),
        InGame("skills-new", () => Show<SkillPanel>(SkillPanel.ShowingNew, 3, 9), rich: true),
        InGame("skills-choose", () => Show<SkillPanel>(SkillPanel.Choosing, Ripe, 1), rich: true),
        InGame("skills-read", () => Show<SkillInfoPanel>(SkillInfoPanel.Reading, 4, 10)),
        InGame("skills-learn", () => Show<SkillInfoPanel>(SkillInfoPanel.Learning, 1, 1, Ripe.HeroId, 1), rich: true),
        InGame("skills-material", () => Show<SkillInfoPanel>(SkillInfoPanel.Researching, 3, 1)),
        InGame("skills-sources", () => Show<SkillInfoPanel>(SkillInfoPanel.Sources, 2, 6)),
        InGame("skills-research", Research, rich: true),
        InGame("skills-research-none", () => Show<SkillResearchPanel>(new StoreSkill { ST = 2, SNum = 2, ResearchPro = 30 })),
        InGame("skills-level", () => OpenSlot(Taught, 1), rich: true),
        InGame("skills-level-highest", () => OpenSlot(Ripe, 0), rich: true),
        InGame("skills-level-short", () => OpenSlot(Me.HeroList[0], 0)),
        InGame("skills-slot", Unlock, rich: true),
        InGame("skills-release", () => Show<DecomposeSkillPanel>(Ripe.HeroNum, Ripe), rich: true),
        InGame("skills-release-view", () => Show<DecomposeSkillPanel>(18)),
    ];

    /// <summary>
    /// The slot counts from 0 and serves twice: it finds the skill in the hero's list and tells the
    /// panel which slot is meant.
    /// </summary>
    static void OpenSlot(Hero hero, int slot) => Show<SkillLvUpPanel>(hero.HeroSkillList[slot].ST, hero.HeroSkillList[slot].SNum, hero, slot);

    static void Research()
    {
        Show<SkillResearchPanel>(Unfinished);
        var choice = SkillResearchPanel.instance!.choice;
        // Up to three of the offered heroes are chosen; a shorter offer is simply used up.
        choice.Offered.Take(3).ToList().ForEach(hero => choice.Choose(hero));
        choice.ShowCard();
    }

    static void Unlock()
    {
        Show<UNLockSkillPanel>(Ripe);
        var panel = UNLockSkillPanel.instance!;
        // First throws on an empty offer, so the rich game must hold a hero who can be given up.
        // The card node is passed along with the hero.
        panel.choice.Choose(panel.choice.Offered.First(), panel.skin.Need("SCList/Card1"));
        panel.choice.ShowCard();
    }
}
