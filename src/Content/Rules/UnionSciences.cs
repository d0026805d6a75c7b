using Marrowgate.Shared;
using static Marrowgate.Content.Rules.Curves;

namespace Marrowgate.Content.Rules;

/// <summary>
/// One member fills and pays any first level in a day; the points then grow with the square of the level. Research takes the
/// resource that is donated to the science, and from the third level on some of the others.
/// </summary>
public static class UnionSciences
{
    const int FirstDonations = 10, AllResourcesFrom = 3, FirstSeconds = 1800;

    public static void Write(TableBook book)
    {
        foreach (var row in book.Read("unionsciences"))
        {
            var (depth, levels, takes) = (row.Int(0) / 10 % 100 - 1, row.Int(2), row.Int(3));
            for (var level = 1; level <= levels; level++)
            {
                var donations = Round((FirstDonations + depth) * level * level);
                var points = donations * UnionRules.LeastGain;
                int Costs(int resource) => Round(donations * UnionRules.DonationOf(resource) * (resource == takes ? 0.4 : level >= AllResourcesFrom ? 0.1 : 0));
                book.Add("UnionScience", row[1], row[0], level, row[4], points, Costs(1), Costs(2), Costs(3), Costs(4), points / 2,
                    RoundTime(FirstSeconds * Math.Pow(level, 1.5) * (1 + depth / 4.0)), row[7], row[6], Math.Round(row.Number(5) * level / levels, 3),
                    $"{takes}_{UnionRules.DonationOf(takes) * level}");
            }
        }
    }
}
