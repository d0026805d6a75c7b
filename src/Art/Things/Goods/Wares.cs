/*
 * Draws the twelve trade goods of caravans. Four of them reuse a pen icon at full size, and the
 * others each have a method that builds the picture from back to front. Family stores callbacks
 * only, so the methods run when a thing is drawn. Since later shapes cover earlier ones, moving a
 * call changes what is hidden.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>What caravans buy and sell.</summary>
public static class Wares
{
    public static readonly Thing[] Family =
    [
        new("ware.fur", Fur), new("ware.fruit", Fruit), new("ware.vase", Vase), new("ware.cloth", Cloth), new("ware.tea", Tea), new("ware.gems", Gems),
        new("ware.lantern", pen => pen.Icon("lantern", 32, 32, 64)), new("ware.horse", pen => pen.Icon("horse", 32, 32, 64)),
        new("ware.books", pen => pen.Icon("book", 32, 32, 64)), new("ware.wine", Wine), new("ware.painting", Painting), new("ware.mirror", Mirror),
    ];

    /// <summary>
    /// May stand below Family because Fur and Fruit read it only when they draw. Were anything
    /// painted while Family is being built, this would still be unset.
    /// </summary>
    static readonly Material Amber = Brass.Mix(VermilionLight, 0.45f);

    static void Fur(ThingPen pen)
    {
        pen.Solid("M32,3 L40,12 L55,8 L57,17 L47,25 L48,38 L59,47 L54,55 L39,50 L32,62 L25,50 L10,55 L5,47 L16,38 L17,25 L7,17 L9,8 L24,12 Z", Amber, 3);
        pen.Line("M32,13 V49 M23,21 L32,25 L41,21 M22,30 L32,34 L42,30 M23,39 L32,43 L41,39", WoodDark, 3);
    }

    static void Fruit(ThingPen pen)
    {
        // Back to front again: the lowest fruit comes last, and the basket then hides its
        // underside, since the fruit reaches 46 and the rim is at 37.
        foreach (var (x, y) in new[] { (32, 20), (18, 31), (46, 31), (32, 35) })
            pen.Disc(x, y, 11, Amber, 3);
        pen.Solid("M32,11 Q38,0 51,5 Q45,16 32,11 Z", Grass, 1.5f);
        pen.Solid("M4,37 H60 Q57,60 45,60 H19 Q7,60 4,37 Z", Wood, 2.5f);
        pen.Line("M8,45 H56 M12,53 H52 M20,39 L23,58 M32,39 V58 M44,39 L41,58", BrassMid, 1.6f);
    }

    static void Vase(ThingPen pen)
    {
        pen.Solid("M22,3 H42 Q36,11 39,17 Q55,23 52,37 Q49,50 42,56 L44,61 H20 L22,56 Q15,50 12,37 Q9,23 25,17 Q28,11 22,3 Z", Porcelain, 4);
        pen.Line("M26,14 H38 M17,27 Q32,32 47,27 M21,51 Q32,55 43,51 M18,40 Q23,33 27,40 Q32,47 37,40 Q41,33 46,40", IndigoLight, 3);
    }

    static void Cloth(ThingPen pen)
    {
        // Goes from the bottom roll to the top one. The rolls are 18 high but 17 apart, so each
        // new roll covers the upper edge of the one below by one unit.
        foreach (var (y, dye) in new[] { (50, Indigo), (33, Jade), (16, Vermilion) })
        {
            pen.Solid($"M12,{y - 9} H54 Q62,{y} 54,{y + 9} H12 Z", dye, 2.5f);
            pen.Line($"M38,{y - 7} Q43,{y} 38,{y + 7}", BrassLight, 3);
            // The round end hides the flat left side of the roll, and the dot marks its core.
            pen.Disc(12, y, 9, dye, 1.5f);
            pen.Dot(12, y, 3.5f, ParchmentLight);
        }
    }

    static void Tea(ThingPen pen)
    {
        pen.Solid("M32,32 Q20,14 33,2 Q45,16 32,32 Z", Grass, 2);
        pen.Solid("M30,32 Q8,30 6,11 Q27,11 30,32 Z M34,32 Q56,30 58,11 Q37,11 34,32 Z", Jade, 2);
        // The box and then its lid cover the stems of the three leaves.
        pen.Solid("M11,31 H53 L50,61 H14 Z", Wood, 2.5f);
        pen.Solid("M7,28 H57 V36 H7 Z", Brass, 1.5f);
        pen.Solid(ThingPen.Diamond(32, 48, 10, 10), Vermilion, 1.5f);
    }

    static void Gems(ThingPen pen)
    {
        pen.Solid("M24,46 L21,16 L31,2 L42,15 L40,46 Z", Jade, 3);
        pen.Solid("M16,50 L4,28 L8,17 L19,22 L29,46 Z", Indigo, 2.5f);
        pen.Solid("M36,46 L46,24 L57,20 L60,31 L48,51 Z", Vermilion, 2.5f);
        // The rock comes last so that the crystals seem to grow out of it; their lower edges lie
        // behind it.
        pen.Solid("M4,59 L10,44 L24,40 L36,44 L52,42 L61,59 Z", Stone, 3);
    }

    static void Wine(ThingPen pen)
    {
        pen.Solid("M22,17 H42 Q60,24 55,42 Q52,55 43,61 H21 Q12,55 9,42 Q4,24 22,17 Z", Wood, 4);
        // The cloth cap overlaps the shoulder of the jar, so it must follow the jar.
        pen.Solid("M21,4 H43 L42,14 L50,23 H14 L22,14 Z", Vermilion, 2);
        pen.Bar("M21,14 H43", 3, Brass, 1);
        pen.Solid(ThingPen.Diamond(32, 41, 13, 13), Vermilion, 1.5f);
        pen.Dot(32, 41, 4.5f, BrassLight);
    }

    static void Painting(ThingPen pen)
    {
        pen.Solid("M12,7 H52 V57 H12 Z", Parchment, 2);
        pen.Flat("M15,50 L26,23 L34,39 L40,31 L49,50 Z", JadeDark);
        pen.Dot(42, 20, 4.5f, VermilionMid);
        // Both rods are one path with two strokes, and hide the top and bottom edges of the paper.
        pen.Bar("M8,7 H56 M8,57 H56", 6, Wood);
    }

    static void Mirror(ThingPen pen)
    {
        pen.Solid("M27,42 H37 L39,54 L50,61 H14 L25,54 Z", Wood, 2);
        // Covers the top of the stand, which reaches up to 42 while the disc ends at 52. The inner
        // disc leaves a frame 7 units wide.
        pen.Disc(32, 27, 25, Brass, 3);
        pen.Disc(32, 27, 18, Steel, 1.5f);
        pen.Line("M22,27 L32,17 M27,33 L39,21", Snow, 3);
    }
}
