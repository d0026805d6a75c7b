namespace Marrowgate.Shared;

/// <summary>What heroes and skills take for their next step, and what hero cards give.</summary>
public static class Growth
{
    public const int HighestSkillLevel = 10;
    /// <summary>The slots of a hero's skills. The last one opens for two cards, once he and his talent have come so far.</summary>
    public const int TalentSlot = 0, LastSlot = 2, LevelForLastSlot = 20;
    /// <summary>Percent of a book's research: when it can be learned, and what the card of a hero who brings its skill adds.</summary>
    public const int Researched = 100, ResearchByBringer = 30;
    /// <summary>The special cards: material for anybody's advance, for a skill slot, and skill experience.</summary>
    public const int AnyTwin = 81, SlotOpener = 82, Teacher = 83;
    /// <summary>The two ways to turn cards into skill experience, how many go at once, and what each costs the second way.</summary>
    public const int Plain = 0, Doubled = 1, MostConverted = 10, RubiesToDouble = 20;

    /// <summary>The props that give a hero experience, from the smallest.</summary>
    public static readonly IReadOnlyList<int> ExperienceProps = [1431, 1432, 1433, 1434, 1435];

    public static bool IsSpecial(int hero) => hero is >= AnyTwin and <= Teacher;

    /// <summary>What the next advance takes, and how many more soldiers the hero leads after it.</summary>
    public static (int Cards, int Soldiers) AdvanceStep(int advance) => advance switch { 2 or 3 => (2, 2000), 4 => (3, 4000), _ => (1, 1000) };

    public static bool Advances(Hero card, Hero hero) => card.HeroId != hero.HeroId && (card.HeroNum == hero.HeroNum || card.HeroNum == AnyTwin);

    static readonly Dictionary<int, int[]> SkillSteps = new()
    {
        [3] = [20, 80, 170, 280, 340, 410, 480, 550, 620],
        [4] = [40, 170, 360, 580, 720, 860, 1000, 1150, 1300],
        [5] = [50, 200, 430, 690, 860, 1040, 1200, 1380, 1550],
    };

    /// <summary>Experience from one level of a skill to the next; 0 when there is none.</summary>
    public static int SkillStep(int rarity, int level) =>
        SkillSteps.TryGetValue(rarity, out var steps) && level >= 1 && level <= steps.Length ? steps[level - 1] : 0;

    public static bool IsRipeForLastSlot(Hero hero) => hero.HeroLv >= LevelForLastSlot && hero.HeroSkillList[TalentSlot].SLv >= HighestSkillLevel;

    /// <summary>Whether a card is material for the last slot of a hero.</summary>
    public static bool OpensSlot(HeroInfo card, HeroInfo hero) => card.rare == hero.rare && card.HeroNum is not (AnyTwin or Teacher);

    /// <summary>Percent that any card of so many stars adds to a book's research; 0 when it is no material for it.</summary>
    public static int Research(SkillInfo skill, int stars) => stars == skill.Rare ? 10 : (skill.Rare, stars) == (5, 4) ? 5 : 0;

    /// <summary>The same for one hero's card.</summary>
    public static int Research(SkillInfo skill, HeroInfo card) =>
        Research(skill, card.rare) is var plain && plain > 0 && card.Brings(skill) ? ResearchByBringer : plain;

    /// <summary>Skill experience for a hero card that is given away.</summary>
    public static int HeroCard(int hero, int rarity) =>
        hero == Teacher ? 500 : rarity switch { 2 => 6, 3 => 12, 4 => 24, 5 => 48, _ => 0 };
}
