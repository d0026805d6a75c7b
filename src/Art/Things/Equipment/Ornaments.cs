/*
 * Draws the pendant, belt, seal and banner for a given grade. Each method paints from back to
 * front and lets the grade number choose outlines, materials and extra fittings. Pendant and Belt
 * return early for the plainest grades, so a part meant for every grade has to stand before that
 * return.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

public static class Ornaments
{
    public static void Pendant(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        pen.Bar("M10,2 Q14,26 32,28 Q50,26 54,2", 3.5f, n <= 2 ? Wood : Grade.Gold, 1);
        if (n >= 3)
            pen.Solid("M27,50 H37 L39,66 H25 Z", grade.Cloth, 1.5f);
        if (n >= 5)
            pen.Solid("M32,24 Q52,16 60,28 Q58,44 44,52 H20 Q6,44 4,28 Q12,16 32,24 Z", grade.Trim, 2.5f);
        // The disc grows from 12.3 at grade 1 to 16.3 at grade 6, and the inner ring and gem are
        // fractions of it, so they keep their proportions.
        var radius = 11.5f + n * 0.8f;
        pen.Disc(32, 39, radius, grade.Body, 3);
        if (n <= 2)
        {
            pen.Dot(32, 39, 4.5f, Ink.Fade(0.8f));
            return;
        }
        pen.Disc(32, 39, radius * 0.66f, grade.Trim, 1.5f);
        // Grades 3 and 4 name their stones here, and higher ones use the grade's own gem.
        pen.Gem(32, 39, radius * 0.5f, n == 3 ? Indigo : n == 4 ? Jade : grade.Gem);
    }

    public static void Belt(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        pen.Solid("M1,20 Q32,32 63,20 V38 Q32,50 1,38 Z", n <= 2 ? Wood : grade.Cloth, 2.5f);
        pen.Line("M4,25 Q32,36 60,25 M4,35 Q32,46 60,35", n <= 2 ? WoodDark : grade.Trim.Base, 2);
        if (n >= 3)
            foreach (var x in new[] { 10, 54 })
                pen.Disc(x, 32, 6, grade.Body, 1.5f);
        // The straps come before the buckle, which covers their upper ends and leaves the tips
        // hanging below.
        if (n >= 4)
            foreach (var x in new[] { 17, 47 })
                pen.Solid($"M{x - 3},42 H{x + 3} V56 L{x},61 L{x - 3},56 Z", grade.Trim, 1);
        // Arms are tried from the top, so "<= 3" stands for 2 and 3 here because 1 is already
        // taken.
        pen.Solid(n switch
        {
            1 => "M22,24 H42 V48 H22 Z",
            <= 3 => "M18,24 H46 L50,36 L46,48 H18 L14,36 Z",
            _ => "M32,14 L42,20 L54,22 L52,36 L54,50 L42,52 L32,58 L22,52 L10,50 L12,36 L10,22 L22,20 Z",
        }, grade.Body, 3);
        if (n == 1)
        {
            pen.Flat("M27,30 H37 V42 H27 Z", Ink);
            return;
        }
        if (n >= 4)
            pen.Disc(32, 36, 12, grade.Trim, 1.5f);
        // Grade 2 reaches this line too and gets a wooden stud where higher grades have a stone.
        pen.Gem(32, 36, n >= 4 ? 8 : 6, n == 2 ? Wood : n == 4 ? Jade : grade.Gem);
    }

    public static void Seal(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        if (n >= 3)
            pen.Bar("M40,20 Q60,18 57,42", 4, grade.Cloth, 1);
        if (n >= 3)
            pen.Solid("M53,40 H61 L62,58 H52 Z", grade.Cloth, 1.5f);
        pen.Solid(n switch
        {
            <= 2 => "M24,33 V18 Q24,8 32,8 Q40,8 40,18 V33 Z",
            <= 4 => "M12,33 Q12,13 32,11 Q52,13 52,33 Z",
            _ => "M0,16 Q14,18 21,5 H43 Q50,18 64,16 Q60,30 52,34 H12 Q4,30 0,16 Z",
        }, grade.Body, 3.5f);
        // The knob follows the top of the handle: the handle for 3 and 4 peaks at 11 and takes it
        // at 9, the one from 5 up peaks at 5 and takes it at 3.
        if (n >= 3)
            pen.Disc(32, n >= 5 ? 3 : 9, 6.5f, n >= 5 ? grade.Gem : grade.Trim, 2);
        if (n is 3 or 4)
            pen.Line("M22,18 Q19,24 20,31 M42,18 Q45,24 44,31", grade.Body.Shade, 2.5f);
        pen.Solid("M9,32 H55 V54 H9 Z", grade.Body, 3);
        if (n >= 3)
            pen.Solid("M7,34 H57 V40 H7 Z", grade.Trim, 1.2f);
        // The red foot is the same for every grade and covers the lower edge of the block, which
        // ends at 54.
        pen.Solid("M7,53 H57 V61 H7 Z", Vermilion, 2);
        if (n >= 4)
            pen.Gem(32, 46, 6, grade.Gem);
    }

    public static void Banner(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        pen.Bar("M11,4 V64", 5, n >= 5 ? grade.Trim : Wood, 1);
        pen.Solid(n switch
        {
            1 => "M13,10 H46 V40 H13 Z",
            2 => "M13,10 H54 V44 L34,38 L13,44 Z",
            <= 4 => "M13,9 H60 V52 L48,45 L36,55 L25,46 L13,53 Z",
            _ => "M13,9 H60 L64,20 L58,28 L64,38 L56,44 L58,56 L44,50 L34,61 L25,50 L13,57 Z",
        }, grade.Cloth, 3);
        // Vermilion trim is swapped for light brass in this border; other trims use their own
        // light tone.
        if (n >= 3)
            pen.Line("M17,15 H55 M17,15 V45", grade.Trim == Vermilion ? BrassLight : grade.Trim.Light, 2.5f);
        // The badge is drawn at full size and scaled down, from 0.325 at grade 1 to 0.45 at grade
        // 6. Its centre moves with the cloth: the narrow first flag spans 13 to 46, hence 29, and
        // wider ones use 36.
        pen.Within(n == 1 ? 29 : 36, n <= 2 ? 24 : 29, 0.3f + n * 0.025f, () =>
        {
            pen.Disc(32, 32, 32, n == 1 ? Wood : grade.Body, 4);
            if (n >= 3)
                pen.Mark(n >= 5 ? "sun" : "star", 32, 32, 48, Ink.Fade(0.85f));
        });
        // The crossbar comes after the cloth to cover its top edge.
        pen.Bar(n <= 2 ? "M7,8 H50" : "M7,8 H62", 4.5f, n <= 2 ? Wood : Grade.Gold, 1);
        if (n >= 4)
            pen.Solid("M11,-6 L17,4 L11,10 L5,4 Z", grade.Body, 1.2f);
    }
}
