/*
 * Draws the recruiting scroll in three grades that share one shape and differ in cloth, rods, mark
 * and, for grade 3, a halo.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Scrolls call heroes.</summary>
public static class Recruiting
{
    public static readonly Thing[] Family = [.. Enumerable.Range(1, 3).Select(grade => new Thing($"recruit.{grade}", pen => Scroll(pen, grade)))];

    static void Scroll(ThingPen pen, int grade)
    {
        if (grade == 3)
            pen.Halo(BrassLight);
        Material cloth = grade switch { 1 => Indigo, 2 => Vermilion, _ => Grade.Gold };
        pen.Solid("M10,8 H54 V56 H10 Z", cloth, 2);
        pen.Solid("M15,8 H49 V56 H15 Z", Parchment, 1);
        pen.Mark("person", 32, 32, 31, grade == 3 ? VermilionMid : WoodDark);
        // The rods close the sheet at top and bottom, so they are drawn over its edges.
        foreach (var y in new[] { 8, 56 })
        {
            pen.Bar($"M5,{y} H59", 6, grade == 1 ? Wood : Grade.Gold, 1.5f);
            pen.Bar($"M11,{y} H53", 10, cloth, 2);
        }
    }
}
