namespace Marrowgate.Shared;

/// <summary>What skills take for their next level, and what hero cards give.</summary>
public static class Growth
{
    public const int HighestSkillLevel = 10;
    /// <summary>The slots of a hero's skills. The last one opens for two cards, once he and his talent have come so far.</summary>
    public const int TalentSlot = 0, LastSlot = 2, LevelForLastSlot = 20;
    /// <summary>Percent of a book's research: when it can be learned, and what the card of a hero who brings its skill adds.</summary>
    public const int Researched = 100, ResearchByBringer = 30;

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

    /// <summary>Of the special cards only 82 opens a slot.</summary>
    public static bool OpensSlot(HeroInfo card, HeroInfo hero) => card.rare == hero.rare && card.HeroNum is not (81 or 83);

    /// <summary>Percent that any card of so many stars adds to a book's research; 0 when it is no material for it.</summary>
    public static int Research(SkillInfo skill, int stars) => stars == skill.Rare ? 10 : (skill.Rare, stars) == (5, 4) ? 5 : 0;

    /// <summary>The same for one hero's card.</summary>
    public static int Research(SkillInfo skill, HeroInfo card) =>
        Research(skill, card.rare) is var plain && plain > 0 && card.Brings(skill) ? ResearchByBringer : plain;

    /// <summary>Skill experience for a hero card that is given away.</summary>
    public static int HeroCard(int hero, int rarity) =>
        hero == 83 ? 500 : rarity switch { 2 => 6, 3 => 12, 4 => 24, 5 => 48, _ => 0 };
}
