namespace Marrowgate.Shared;

/// <summary>What props and cards give, and what the next level of a skill takes.</summary>
public static class Growth
{
    static readonly int[] SpeedUps = [60, 300, 600, 900, 1800, 3600, 10800, 28800, 54000, 86400, 259200, 604800, 2592000];

    static readonly Dictionary<int, int[]> SkillSteps = new()
    {
        [3] = [20, 80, 170, 280, 340, 410, 480, 550, 620],
        [4] = [40, 170, 360, 580, 720, 860, 1000, 1150, 1300],
        [5] = [50, 200, 430, 690, 860, 1040, 1200, 1380, 1550],
    };

    /// <summary>Seconds that a speed-up saves: the general ones from 1200 on, then four runs of ten for one use each.</summary>
    public static int SpeedUpSeconds(int prop) => prop switch
    {
        >= 1200 and <= 1212 => SpeedUps[prop - 1200],
        >= 1213 and <= 1252 => SpeedUps[(prop - 1213) % 10],
        _ => 0,
    };

    /// <summary>Experience from one level of a skill to the next; 0 when there is none.</summary>
    public static int SkillStep(int rarity, int level) =>
        SkillSteps.TryGetValue(rarity, out var steps) && level >= 1 && level <= steps.Length ? steps[level - 1] : 0;

    /// <summary>Skill experience for a hero card that is given away.</summary>
    public static int HeroCard(int hero, int rarity) =>
        hero == 83 ? 500 : rarity switch { 2 => 6, 3 => 12, 4 => 24, 5 => 48, _ => 0 };
}
