/*
 * Draws five pieces of armour, each by one method that takes a pen and a grade. The shape is built
 * from back to front, and tests on the grade number add or swap parts as it rises, so the order of
 * the calls decides what hides what. Both supplies symmetry for the coat, trousers and helmet,
 * while gloves and boots are drawn as a single piece. Some parts reach below 0 on either axis,
 * past the edge of the 64 square.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

public static class Armour
{
    /// <summary>
    /// Paints a shape and its mirror image across x = 32, so an x of 16 comes back at 48. Pass the
    /// left half only; a part that ends at 32, like the trouser leg, meets its twin without a gap.
    /// </summary>
    static void Both(ThingPen pen, string shape, Material material, float bevel)
    {
        pen.Solid(shape, material, bevel);
        pen.Solid(Shapes.Svg(shape).Mirrored(-1, 1, 32, 32), material, bevel);
    }

    public static void Coat(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        // The wings come first so that the coat covers their inner ends.
        if (n >= 5)
            Both(pen, "M16,20 Q2,18 -2,2 Q14,4 26,12 Z", grade.Trim, 2);
        pen.Solid("M14,46 H50 L56,63 H8 Z", grade.Cloth, 2.5f);
        pen.Solid("M17,7 Q32,17 47,7 L56,14 L51,50 H13 L8,14 Z", grade.Body, 3.5f);
        if (n == 1)
            pen.Line("M32,13 L22,48 M24,10 L34,22", grade.Body.Shade, 3);
        if (n >= 2)
            pen.Line("M13,27 Q32,33 51,27 M14,37 Q32,43 50,37", grade.Body.Shade, 2.5f);
        if (n >= 3)
            Both(pen, "M3,14 Q8,5 19,8 L17,27 Q8,29 1,25 Z", grade.Body, 3);
        if (n >= 4)
        {
            pen.Disc(32, 27, 10.5f, grade.Trim, 2);
            pen.Gem(32, 27, 6, grade.Gem);
        }
        pen.Solid("M11,44 H53 V51 H11 Z", grade.Trim, 1.5f);
        // Grade 4 takes a gold buckle in place of its own trim, which keeps it apart from the belt
        // beneath.
        if (n >= 3)
            pen.Solid("M26,41 H38 V54 H26 Z", n == 4 ? Grade.Gold : grade.Trim, 1.5f);
    }

    public static void Trousers(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        // Up to grade 2 the leg itself is made of the body material; from 3 the leg turns to cloth
        // and the body material moves to the plates laid over it.
        Both(pen, "M12,8 H32 V26 L27,62 H6 Z", n <= 2 ? grade.Body : grade.Cloth, 3);
        if (n >= 2)
            Both(pen, "M8,36 L28,38 L26,54 L7,53 Z", n == 2 ? Wood : grade.Body, 2);
        if (n >= 3)
            Both(pen, "M8,12 H25 L27,34 L2,36 Z", grade.Body, 2.5f);
        // Both paints solids, so this pair of lines is mirrored by hand: 6 and 24 on the left
        // become 58 and 40 on the right. Change the two sides together.
        if (n >= 3)
            pen.Line("M6,24 L24,23 M58,24 L40,23", grade.Body.Shade, 2.2f);
        if (n >= 5)
            Both(pen, "M1,38 L14,32 L12,45 Z", grade.Trim, 1.5f);
        pen.Solid("M9,4 H55 V14 H9 Z", n <= 2 ? Wood.Mix(LacquerDark, 0.3f) : grade.Trim, 2);
        if (n >= 3)
            pen.Disc(32, 9, 7.5f, n == 4 ? Grade.Gold : grade.Trim, 2);
        if (n >= 4)
            pen.Gem(32, 9, 4.5f, n == 4 ? Jade : grade.Gem);
    }

    public static void Helmet(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        if (n >= 5)
            Both(pen, "M12,34 Q-6,26 -1,2 Q8,14 22,18 Z", grade.Trim, 2.5f);
        if (n >= 3)
            pen.Solid("M31,11 Q36,-6 54,0 Q62,7 55,21 Q47,9 34,13 Z", grade.Cloth, 2.5f);
        // Drawn before the bowl, which hides its upper edge; the notch between 24 and 40 leaves
        // the face open.
        if (n >= 2)
            pen.Solid("M11,38 H53 L59,57 Q52,62 43,62 L40,45 H24 L21,62 Q12,62 5,57 Z", n == 2 ? Wood : grade.Cloth, 2.5f);
        pen.Solid("M10,40 Q9,15 32,12 Q55,15 54,40 Z", grade.Body, 4);
        if (n >= 2)
            pen.Line("M23,16 Q18,25 19,37 M41,16 Q46,25 45,37", grade.Body.Shade, 2.2f);
        pen.Solid(n == 1 ? "M5,38 H59 V47 H5 Z" : "M6,35 Q32,27 58,35 V44 Q32,36 6,44 Z", grade.Trim, 2);
        if (n >= 2)
            pen.Bar("M32,6 V14", 6, grade.Trim, 1);
        if (n >= 4)
            pen.Gem(32, 33, 8, grade.Gem);
        if (n == 6)
            pen.Solid("M32,-5 L38,6 L32,15 L26,6 Z", grade.Gem, 1.5f);
    }

    public static void Gloves(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        if (n >= 5)
            pen.Solid("M12,40 Q-2,36 0,20 Q8,28 18,30 Z", grade.Trim, 2);
        // The thumb goes first so that the palm covers its root.
        pen.Solid("M43,25 L53,16 Q61,19 57,28 L43,41 Z", grade.Body, 2);
        pen.Solid("M16,37 V13 Q16,5 24,5 H37 Q45,5 45,13 V37 Z", grade.Body, 3.5f);
        pen.Line("M23.5,8 V23 M30.5,7 V23 M37.5,8 V23", Ink.Fade(0.65f), 2.2f);
        if (n >= 3)
            pen.Line("M18,27 H43", grade.Body.Shade, 2.5f);
        pen.Solid(n >= 3 ? "M16,35 H45 L53,61 H8 Z" : "M17,35 H44 L47,60 H14 Z", n == 1 ? Wood : grade.Cloth, 3);
        // This band spans 33 to 41 and hides the seam where the cuff, starting at 35, overlaps the
        // palm, ending at 37.
        if (n >= 2)
            pen.Solid("M15,33 H46 V41 H15 Z", grade.Trim, 2);
        if (n >= 3)
            pen.Solid("M9,56 H52 V63 H9 Z", grade.Trim, 1.5f);
        if (n >= 4)
            pen.Gem(30.5f, 49, 7, grade.Gem);
    }

    public static void Boots(ThingPen pen, Grade grade)
    {
        var n = grade.Number;
        if (n >= 5)
            pen.Solid("M18,32 Q0,28 -2,8 Q10,13 22,17 Z", grade.Trim, 2);
        // From grade 3 the toe turns up, so the laces below switch to a longer set that follows
        // the new instep.
        pen.Solid(n <= 2 ? "M17,10 H38 V33 Q54,35 58,46 V54 H17 Z" : "M17,10 H40 V31 Q50,34 56,41 Q59,34 64,33 Q66,48 58,54 H17 Z", grade.Body, 3.5f);
        pen.Line(n <= 2 ? "M38,33 L28,37 M42,36 L33,42" : "M40,31 L29,36 M45,34 L35,41 M51,38 L42,46", n == 1 ? WoodDark : grade.Body.Shade, 2.8f);
        if (n >= 3)
            pen.Solid("M15,20 H42 V29 H15 Z", grade.Cloth, 2);
        pen.Solid("M13,4 H43 V14 H13 Z", grade.Trim, 2);
        pen.Solid("M14,52 H60 V60 H14 Z", n >= 5 ? grade.Trim : Lacquer, 2);
        if (n >= 4)
            pen.Gem(28.5f, 24, 7, n == 4 ? Jade : grade.Gem);
    }
}
