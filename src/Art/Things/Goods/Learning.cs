/*
 * Draws hero books in five grades and skill slips in four, named exp.hero.1 and exp.skill.1
 * upwards. Book stacks copies of Volume, while Slips lays out strips beside a roll. Both use grade
 * - 1 as an index, so the ranges in Family must match the lengths of Covers and the local slips
 * array.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Books teach heroes, bamboo slips teach skills.</summary>
public static class Learning
{
    static readonly Material[] Covers = [Earth, Jade, Indigo, Vermilion, Grade.Gold];

    public static readonly Thing[] Family =
    [
        .. Enumerable.Range(1, 5).Select(grade => new Thing($"exp.hero.{grade}", pen => Book(pen, grade))),
        .. Enumerable.Range(1, 4).Select(grade => new Thing($"exp.skill.{grade}", pen => Slips(pen, grade))),
    ];

    static void Book(ThingPen pen, int grade)
    {
        if (grade == 5)
            pen.Halo(BrassLight);
        // Whole-number division gives one volume for grades 1 and 2, two for 3 and 4, and three
        // for 5. Counting down paints the rear volumes first, each 5 right and 3 down from the one
        // before it. The scale drops from 0.94 to 0.89 and 0.84 to make room for the stack.
        for (var under = (grade - 1) / 2; under >= 0; under--)
            pen.Within(32 + under * 5, 32 + under * 3, 0.94f - (grade - 1) / 2 * 0.05f, () => Volume(pen, Covers[grade - 1], grade));
    }

    static void Volume(ThingPen pen, Material cover, int grade)
    {
        pen.Solid("M14,9 H57 V62 H14 Z", Parchment, 1);
        pen.Line("M54,14 V59 M51,59 H18", EarthDark, 1.5f);
        pen.Solid("M7,3 H50 V56 H7 Z", cover, 2.5f);
        pen.Line("M15,4 V55 M8,14 H15 M8,24 H15 M8,35 H15 M8,45 H15", grade == 5 ? VermilionDark : ParchmentLight, 2);
        pen.Disc(33, 29, 14, grade == 5 ? Vermilion : Parchment, 1.5f);
        pen.Mark("star", 33, 29, 20, grade == 5 ? BrassLight : cover.Shade);
    }

    static void Slips(ThingPen pen, int grade)
    {
        Material[] slips = [Earth, new(GrassLight.Mix(Snow, 0.45f), GrassLight.Mix(Snow, 0.15f), GrassDark), new(Snow, ParchmentLight, ParchmentDark), new(JadeLight.Mix(Snow, 0.6f), JadeLight, JadeMid)];
        Material cord = grade switch { 1 => Lacquer, 2 => Wood, 3 => Vermilion, _ => Grade.Gold };
        var slip = slips[grade - 1];
        if (grade == 4)
            pen.Halo(BrassLight, 0.6f);
        // Strips 8.5 wide stand 9 apart, from 3 to 47.5. The roll is painted afterwards from 46
        // and overlaps the edge of the last one.
        for (var i = 0; i < 5; i++)
        {
            pen.Solid(Shapes.Rounded(Shapes.Box(3 + i * 9, 3, 8.5f, 56), 2), slip, 1.5f);
            pen.Line($"M{7.2f + i * 9},22 V{(i % 2 == 0 ? 40 : 34)}", Ink.Fade(0.8f), 2.6f);
        }
        pen.Solid(Shapes.Rounded(Shapes.Box(46, 1, 16, 61), 7), slip, 3.5f);
        // The cords come after the strips and the roll so that they run across both and seem to
        // bind them.
        pen.Bar("M3,13 H61 M3,49 H61", 4.5f, cord, 1);
        if (grade >= 3)
            pen.Gem(54, 31, 7, Vermilion);
    }
}
