/*
 * Turns each row of the heroes table into a HeroInfo row of numbers and a HeroDes row of texts.
 * The stars set a total strength and growth, which the shares of the hero's calling divide among
 * four values. SkillsOf also serves Bonds and Opponents, so all three read a hero's skills in the
 * same order.
 */
using Marrowgate.Content.Sources;

namespace Marrowgate.Content.Rules;

public static class Heroes
{
    const int SpokenLines = 4;

    /// <summary>How a hero's strength is shared out between attack, defence, damage and speed.</summary>
    static readonly Dictionary<string, double[]> Callings = new()
    {
        ["commander"] = [0.30, 0.30, 0.22, 0.18],
        ["scholar"] = [0.22, 0.24, 0.32, 0.22],
        ["blade"] = [0.36, 0.20, 0.20, 0.24],
        ["rider"] = [0.30, 0.20, 0.16, 0.34],
        ["noble"] = [0.24, 0.32, 0.26, 0.18],
        ["wanderer"] = [0.28, 0.18, 0.22, 0.32],
        ["veteran"] = [0.24, 0.40, 0.20, 0.16],
        ["artisan"] = [0.18, 0.28, 0.38, 0.16],
    };

    public static void Write(TableBook book)
    {
        foreach (var row in book.Read("heroes"))
        {
            var (number, stars) = (row.Int(0), row.Int(3));
            if (!Callings.TryGetValue(row[4], out var shares))
                throw row.Error($"there is no calling \"{row[4]}\"");
            // Five stars give a strength of 320 and a growth of 8; a commander's share of 0.30
            // makes that 96 and 2.4.
            var strength = 120 + 40 * stars;
            var growth = 2 + 1.2 * stars;
            var cells = new List<object> { number, row[1], row[2], stars, 1 };
            cells.AddRange(shares.Select(share => (object)(int)Math.Round(strength * share)));
            cells.AddRange(shares.Select(share => (object)Math.Round(growth * share, 2)));
            // Each part of a skill gets its own cell, so all skills need equally many parts to
            // keep the later cells in their columns.
            cells.AddRange(SkillsOf(row).SelectMany(skill => skill.Split('_')));
            cells.Add(number);
            book.Add("HeroInfo", [.. cells]);
            var lines = Enumerable.Range(1, SpokenLines).Select(line => $"{{says.{number}.{line}}}");
            book.Add("HeroDes", [number, row[1], .. lines, number, $"{{hero.{number}}}"]);
        }
    }

    /// <summary>The talent, then the two that the card can bring.</summary>
    public static string[] SkillsOf(SourceRow hero) => [hero[5], .. hero[6].Split(' ')];
}
