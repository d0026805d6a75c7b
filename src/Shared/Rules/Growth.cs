namespace Marrowgate.Shared;

/// <summary>What skills take for their next level, and what hero cards give.</summary>
public static class Growth
{
    static readonly Dictionary<int, int[]> SkillSteps = new()
    {
        [3] = [20, 80, 170, 280, 340, 410, 480, 550, 620],
        [4] = [40, 170, 360, 580, 720, 860, 1000, 1150, 1300],
        [5] = [50, 200, 430, 690, 860, 1040, 1200, 1380, 1550],
    };

    /// <summary>Experience from one level of a skill to the next; 0 when there is none.</summary>
    public static int SkillStep(int rarity, int level) =>
        SkillSteps.TryGetValue(rarity, out var steps) && level >= 1 && level <= steps.Length ? steps[level - 1] : 0;

    /// <summary>Skill experience for a hero card that is given away.</summary>
    public static int HeroCard(int hero, int rarity) =>
        hero == 83 ? 500 : rarity switch { 2 => 6, 3 => 12, 4 => 24, 5 => 48, _ => 0 };
}
