/*
 * Composes thirty emblems, union.1 to union.30, by picking a shield, a division, a charge and a
 * colour set from four tables with arithmetic on the number. The choice is fixed, so a number
 * gives the same emblem each time, while reordering a table changes existing emblems. Paint is
 * public and takes the chosen parts directly, so it does not depend on the numbering.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Emblems from a shield, a field division, a charge and two colours.</summary>
public static class UnionSigns
{
    static readonly string[] Shields =
    [
        "M32,1 Q46,8 61,8 V32 Q59,53 32,64 Q5,53 3,32 V8 Q18,8 32,1 Z",
        "M32,1 A31,31 0 0 1 32,63 A31,31 0 0 1 32,1 Z",
        "M5,2 H59 V40 L32,64 L5,40 Z",
        "M20,1 H44 L63,20 V44 L44,63 H20 L1,44 V20 Z",
        "M6,2 H58 V63 L45,55 L32,63 L19,55 L6,63 Z",
    ];

    static readonly string[] Divisions =
    [
        "", "M32,0 H64 V64 H32 Z", "M0,32 H64 V64 H0 Z", "M0,0 L64,64 H0 Z", "M0,0 H32 V32 H0 Z M32,32 H64 V64 H32 Z", "M22,0 H42 V64 H22 Z", "M0,20 H64 V44 H0 Z", "M0,52 L32,20 L64,52 V64 H0 Z",
    ];

    static readonly string[] Charges =
        ["tiger", "bird", "horse", "bull", "fish", "swords", "tower", "flame", "mountain", "lotus", "sun", "moon", "wave", "tree", "axe", "crown", "anvil", "star", "drum", "ship", "bow", "gate", "grain", "bolt", "skull", "key", "scales", "arrows", "horn", "eye"];

    static readonly (Material Field, Material Second, Material Charge)[] Colours =
    [
        (Vermilion, Vermilion.Mix(Ink, 0.4f), Grade.Gold), (Indigo, Indigo.Mix(Snow, 0.25f), Porcelain), (Jade, Jade.Mix(Ink, 0.4f), Porcelain),
        (Grade.Gold, Brass.Mix(VermilionMid, 0.6f), Lacquer), (Porcelain, Porcelain.Mix(VermilionMid, 0.85f), Lacquer), (Lacquer, Vermilion, Grade.Gold),
        (Indigo, Vermilion, Porcelain), (Wood, Jade, Grade.Gold), (Porcelain, Steel, Indigo), (Jade, Indigo, Grade.Gold),
    ];

    /// <summary>
    /// The charge differs for each number, while the other parts cycle. Five divides ten, so number
    /// % 10 alone would tie each colour set to one shield; adding number / 11 loosens that. Number
    /// 1 takes shield 1 with colours 1, number 11 shield 1 with colours 2. The divisors are the
    /// table lengths written out, so a longer table needs its divisor changed too.
    /// </summary>
    public static readonly Thing[] Family =
    [
        .. Enumerable.Range(1, 30).Select(number => new Thing($"union.{number}", pen =>
            Paint(pen, Shields[number % 5], Divisions[number * 3 % 8], Charges[number - 1], Colours[(number + number / 11) % 10]))),
    ];

    public static void Paint(ThingPen pen, string shield, string division, string charge, (Material Field, Material Second, Material Charge) colours)
    {
        // A gold field would merge with a gold rim, so it gets Porcelain.
        pen.Solid(shield, colours.Field == Grade.Gold ? Porcelain : Grade.Gold, 2.5f);
        pen.Within(32, 32, 0.86f, () =>
        {
            pen.Solid(shield, colours.Field, 2);
            // Divisions are drawn for the whole square; intersecting them with the shield keeps
            // the second colour from spilling past its outline.
            if (division != "")
                pen.Flat(Shapes.Svg(division).Op(Shapes.Svg(shield), SKPathOp.Intersect), colours.Second.Base);
        });
        if (colours.Charge == Lacquer)
            pen.Mark(charge, 32, 31, 40, Ink);
        else
            pen.Symbol(charge, 32, 31, 40, colours.Charge, 1.5f);
    }
}
