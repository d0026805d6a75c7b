/*
 * Writes a ScienceInfo row for each level of each science, priced and timed by the building curves
 * at the academy level that it needs.
 */
using static Marrowgate.Content.Rules.Curves;

namespace Marrowgate.Content.Rules;

/// <summary>A level of a science costs and takes what a building of the same time does, and some iron.</summary>
public static class Sciences
{
    const int Shortest = 60;

    public static void Write(TableBook book)
    {
        foreach (var row in book.Read("sciences"))
        {
            var (levels, academy) = (row.Int(2), row.Ints(3));
            for (var level = 1; level <= levels; level++)
            {
                // Spreads the levels evenly over the academy's range, rounding down: from 3 to 13
                // in five levels, the second needs 5. A single level skips the division by zero.
                var place = levels == 1 ? academy[0] : academy[0] + (academy[1] - academy[0]) * (level - 1) / (levels - 1);
                var cost = 0.5 * Cost(place);
                book.Add("ScienceInfo", row[1], row[0], level, Round(8 * Math.Pow(place, 1.6)), place, row[4],
                    Round(cost), Round(0.8 * cost), Round(0.5 * cost), Round(0.2 * cost), RoundTime(Math.Max(Shortest, LeastTime(place) + 0.6 * Time(place))),
                    row[7], row[6], Math.Round(row.Number(5) * level / levels, 3));
            }
        }
    }
}
