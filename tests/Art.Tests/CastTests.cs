/*
 * Reads the hero table from the source tree and checks the look of each hero against the stars and
 * the people in his row.
 */
using Marrowgate.Art.Heroes;

namespace Marrowgate.Art.Tests;

/// <summary>The looks are written by hand beside the hero table, and must not drift from it.</summary>
public class CastTests
{
    const int Human = 1, Beastkin = 2, Sylvan = 3, NoPeople = 4;

    [Fact]
    public void EveryHeroIsPaintedWithHisStarsAndHisPeople()
    {
        var rows = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "../../../../content/tables/heroes.txt"))
            .Where(line => line.Contains('|') && !line.StartsWith('#')).Select(line => line.Split('|')).ToList();
        Assert.NotEmpty(rows);
        Assert.All(rows, row =>
        {
            var (look, people) = (Cast.Of(int.Parse(row[0])), int.Parse(row[2]));
            Assert.Equal(int.Parse(row[3]), look.Stars);
            // Beast is asked first, so a beast of any Kin counts as Beastkin; what is neither
            // Beast nor Sylvan must be Human.
            if (people != NoPeople)
                Assert.Equal(people, look.Beast ? Beastkin : look.Kin == Kin.Sylvan ? Sylvan : Human);
        });
    }
}
