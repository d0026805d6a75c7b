using Marrowgate.Content.Sources;
using Marrowgate.Shared;
using static Marrowgate.Content.Rules.Curves;

namespace Marrowgate.Content.Rules;

/// <summary>From a lineup and a strength, which is a level of the city hall, follows all that a computer opponent has.</summary>
public static class Opponents
{
    const int HighestHero = 50, HighestSkill = 10;
    /// <summary>The strength of those whom a lord's very first soldiers beat: the first one with fewer soldiers.</summary>
    const int Stragglers = 0, SoldiersOfStragglers = 100;

    /// <summary>The strengths from which on they have the next tier of soldiers, one more skill, the next set of "AiEquip".</summary>
    static readonly int[] Tiers = [1, 6, 11, 17, 22], SkillSlots = [1, 4, 10], Sets = [1, 8, 11, 14, 17, 20, 23];

    public static void Write(TableBook book)
    {
        var skills = book.Read("heroes").ToDictionary(hero => hero.Int(0), Heroes.SkillsOf);
        var groups = new Dictionary<string, int>();
        foreach (var row in book.Read("opponents"))
        {
            var (heroes, soldiers) = (row.Ints(3), row.Ints(4));
            if (heroes.Length != TroopEffects.Places || soldiers.Length != heroes.Length || !heroes.All(skills.ContainsKey))
                throw row.Error("a lineup needs three heroes that exist, and a kind of soldiers for each");
            foreach (var (difficulty, strength) in Steps(row))
            {
                var key = $"{row.Int(0)}_{difficulty}";
                groups[key] = groups.GetValueOrDefault(key) + 1;
                var lineup = heroes.SelectMany((hero, place) => Fighter(hero, skills[hero], soldiers[place], Math.Max(1, strength)));
                book.Add("AiInfo", [key, groups[key], .. Army(strength), .. lineup, row[5], row[6]]);
            }
        }
    }

    static IEnumerable<(int Difficulty, int Strength)> Steps(SourceRow row)
    {
        var (difficulties, strengths) = (row.Ints(1), row.Ints(2));
        if (difficulties.Length == 0 || difficulties[0] > difficulties[^1] || strengths.Length == 0 || strengths.Any(strength => strength is < Stragglers or > Levels))
            throw row.Error($"difficulties rise, and strengths go from {Stragglers} to {Levels}");
        var steps = difficulties[^1] - difficulties[0];
        return Enumerable.Range(0, steps + 1).Select(step =>
            (difficulties[0] + step, (int)Math.Round(double.Lerp(strengths[0], strengths[^1], step / Math.Max(1.0, steps)))));
    }

    /// <summary>Tier, soldiers, level of the heroes, level of their skills. A young city can't fill its heroes' ranks, so neither do they.</summary>
    static object[] Army(int strength)
    {
        if (strength == Stragglers)
            return [1, SoldiersOfStragglers, 1, 1];
        var level = (int)Math.Round(Between(1, HighestHero, strength, 0.9));
        var soldiers = Round(Limits.HeroSoldiers(level, 0) * Between(0.12, 0.9, strength));
        return [Reached(strength, Tiers), soldiers, level, (int)Math.Round(Between(1, HighestSkill, strength, 1.2))];
    }

    static object[] Fighter(int hero, string[] skills, int soldiers, int strength) =>
        [hero, .. skills.Select((skill, slot) => slot < Reached(strength, SkillSlots) ? skill : "0"), soldiers, Reached(strength, Sets)];
}
