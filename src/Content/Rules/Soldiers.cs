/*
 * Writes a SoldierInfo row for each name in a row of the soldiers table, the place of the name
 * being its tier.
 */
using Marrowgate.Shared;

namespace Marrowgate.Content.Rules;

public static class Soldiers
{
    /// <summary>
    /// Indexed by tier, so a kind can have at most five names.
    /// </summary>
    static readonly int[] Seconds = [1, 2, 4, 7, 12];

    public static void Write(TableBook book)
    {
        foreach (var row in book.Read("soldiers"))
        {
            var (kind, names) = (row.Int(0), row[1].Split(' ', StringSplitOptions.RemoveEmptyEntries));
            for (var tier = 1; tier <= names.Length; tier++)
            {
                var worth = 1 + 0.45 * (tier - 1);
                // Prices outgrow worth: tier 5 costs 4.2 times the base for 2.8 times the values.
                var price = 1 + 0.8 * (tier - 1);
                int Grown(int cell) => (int)Math.Round(row.Int(cell) * worth);
                // Rounds up, so a small price never falls to nothing.
                int Cost(int cell, double share = 1) => (int)Math.Ceiling(row.Int(cell) * price * share);
                book.Add("SoldierInfo", names[tier - 1], kind, tier, Grown(2), Grown(3), Grown(4), Grown(5),
                    row.Int(6), Grown(7), tier * (tier + 1), Limits.ScienceFor(kind, tier),
                    Cost(8), Cost(9), Cost(10), Cost(11), Seconds[tier - 1],
                    Cost(8, 0.4), Cost(9, 0.4), Cost(10, 0.4), Cost(11, 0.4), (Seconds[tier - 1] + 1) / 2,
                    $"{{soldier.{kind}}}");
            }
        }
    }
}
