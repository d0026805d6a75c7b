/*
 * Paints the signs for windows, places and messages, again back to front on the 64-unit square.
 * Arrow takes an angle, so that one shape serves four names in All. Gear joins its outline into a
 * single path before painting, while the others stack separate shapes and let the later ones hide
 * the edges of the earlier.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Interface;

public static partial class Icons
{
    static void Scroll(IconPen pen)
    {
        pen.Solid("M13,10 H51 V54 H13 Z", Parchment, 2);
        pen.Line("M20,22 H44 M20,29 H44 M20,36 H33", WoodDark, 2.5f);
        pen.Disc(41, 41, 6, Vermilion, 1.5f);
        // At both ends a thick wooden bar lies over a longer, thinner brass one, which leaves
        // brass knobs showing. The wood is 9 thick and so covers the sheet's edges at y 10 and 54.
        foreach (var y in new[] { 9, 55 })
        {
            pen.Bar($"M6,{y} H58", 6, Brass, 1.5f);
            pen.Bar($"M13,{y} H51", 9, Wood);
        }
    }

    static void Book(IconPen pen)
    {
        // The pages lie 6 units further right and down than the cover, so a strip of paper shows
        // on those two sides.
        pen.Solid("M14,9 H56 V60 H14 Z", Parchment, 1);
        pen.Line("M54,14 V58 M51,59 H18", EarthDark, 1.5f);
        pen.Solid("M8,4 H50 V54 H8 Z", Indigo, 2.5f);
        pen.Line("M16,5 V53 M9,14 H16 M9,24 H16 M9,34 H16 M9,44 H16", ParchmentLight, 1.8f);
        pen.Solid("M26,11 H42 V36 H26 Z", Parchment, 1);
        pen.Line("M34,17 V30", WoodDark, 3);
    }

    static void Mail(IconPen pen)
    {
        pen.Solid("M4,12 H60 V54 H4 Z", Parchment, 2.5f);
        pen.Line("M5,53 L25,33 M59,53 L39,33", EarthDark, 1.8f);
        // The flap goes over the upper ends of the fold lines, and the seal then covers its tip.
        pen.Solid("M4,12 H60 L35,37 Q32,40 29,37 Z", new(Snow, ParchmentLight, ParchmentDark), 2);
        pen.Disc(32, 36, 8.5f, Vermilion);
        pen.Flat("M32,31 L37,36 L32,41 L27,36 Z", BrassLight);
    }

    static void Chat(IconPen pen)
    {
        pen.Solid("M10,7 H54 Q61,7 61,14 V38 Q61,45 54,45 H31 L15,59 V45 H10 Q3,45 3,38 V14 Q3,7 10,7 Z", Porcelain, 2.5f);
        foreach (var x in new[] { 18, 32, 46 })
            pen.Dot(x, 26, 4.4f, JadeDark);
    }

    static void Map(IconPen pen)
    {
        pen.Solid("M4,15 L22,8 L42,15 L60,8 V49 L42,56 L22,49 L4,56 Z", Parchment, 0);
        pen.Flat("M22,8 L42,15 V56 L22,49 Z", ParchmentDark);
        // One path with three closed pieces, a piece for each panel. Neighbours share their
        // heights at the folds, for example 32 to 42 at x 22, so the water runs on unbroken.
        pen.Flat("M4,34 Q13,26 22,32 V42 Q12,36 4,44 Z M22,32 Q34,42 42,34 V44 Q32,50 22,42 Z M42,34 Q50,26 60,32 V41 Q50,36 42,44 Z", Water);
        pen.Flat("M8,25 L14,15 L20,25 Z", GrassDark);
        pen.Line("M46,16 L54,24 M54,16 L46,24", VermilionMid, 4);
    }

    static void City(IconPen pen)
    {
        pen.Solid("M7,38 H57 V60 H7 Z", Stone);
        pen.Solid("M24,60 V51 A8,8 0 0 1 40,51 V60 Z", Lacquer, 0);
        pen.Solid("M17,16 H47 V30 H17 Z", Vermilion, 1);
        pen.Line("M27,18 V28 M37,18 V28", BrassLight, 2.5f);
        // Roofs follow the walls: this one hides both the foot of the upper storey at y 30 and the
        // top of the wall at y 38.
        pen.Solid("M1,31 Q12,30 17,23 H47 Q52,30 63,31 L59,39 H5 Z", Jade);
        pen.Solid("M9,13 Q19,12 24,3 H40 Q45,12 55,13 L51,20 H13 Z", Jade);
    }

    static void Field(IconPen pen)
    {
        pen.Solid("M22,52 L41,11 L61,52 Z", Stone, 0);
        pen.Flat("M41,11 L61,52 H44 L37,34 Z", Stone.Shade);
        pen.Flat("M41,11 L49,27 L44,24 L40,30 L36,24 L33,28 Z", Snow);
        pen.Solid("M3,60 Q4,46 18,45 Q36,42 61,51 V60 Z", Grass);
        pen.Bar("M17,42 V54", 5, Wood, 1);
        pen.Solid("M17,14 L31,42 H3 Z", Jade, 3);
    }

    static void Clock(IconPen pen)
    {
        pen.Disc(32, 32, 28, Brass, 3);
        pen.Disc(32, 32, 21, Parchment, 1.5f);
        pen.Line("M32,14 V17 M32,47 V50 M14,32 H17 M47,32 H50", WoodDark, 2.5f);
        pen.Line("M32,20 V32 L41,37", Ink, 4);
    }

    static void Gear(IconPen pen)
    {
        var wheel = Shapes.Disc(32, 32, 21);
        // Eight teeth at steps of 45 degrees close the circle. A tooth's foot reaches y 16, inside
        // the disc, whose top is at y 11, so the union leaves no gap.
        for (var tooth = 0; tooth < 8; tooth++)
            wheel = wheel.Op(Shapes.Svg("M26,3 H38 L40,16 H24 Z").Turned(tooth * 45, 32, 32), SKPathOp.Union);
        // Cutting the hub out of the joined path leaves a real hole, and lets outline and bevel
        // follow the whole wheel instead of crossing it at each tooth.
        pen.Solid(wheel.Op(Shapes.Disc(32, 32, 9), SKPathOp.Difference), Steel, 2.5f);
    }

    static void Lock(IconPen pen)
    {
        // The shackle ends at y 32, behind the body that starts at 28, so it must be painted
        // first.
        pen.Bar("M19,32 V20 A13,13 0 0 1 45,20 V32", 7, Steel);
        pen.Solid(Shapes.Rounded(Shapes.Box(8, 28, 48, 32), 5), Brass, 3);
        pen.Flat("M32,36 A5.5,5.5 0 0 1 35,46 L37,53 H27 L29,46 A5.5,5.5 0 0 1 32,36 Z", Ink);
    }

    static void Search(IconPen pen)
    {
        // The handle starts about 21 units from the lens centre, within the brass disc of radius
        // 22 that then covers its end.
        pen.Bar("M41,41 L56,56", 10, Wood, 2.5f);
        pen.Disc(26, 26, 22, Brass, 2.5f);
        pen.Disc(26, 26, 15.5f, Glass, 0);
        pen.Line("M17,25 Q18,17 26,16", Snow, 3.5f);
    }

    static void Heart(IconPen pen)
    {
        pen.Solid("M32,59 Q4,38 4,21 A14.5,14.5 0 0 1 32,16 A14.5,14.5 0 0 1 60,21 Q60,38 32,59 Z", Vermilion, 3.5f);
        pen.Line("M12,22 Q13,14 20,13", VermilionLight.Mix(Snow, 0.6f), 3.5f);
    }

    static void Info(IconPen pen)
    {
        pen.Disc(32, 32, 28, Indigo, 3);
        pen.Dot(32, 18, 5, Snow);
        pen.Line("M32,30 V46", Snow, 8);
    }

    static void Arrow(IconPen pen, float degrees)
    {
        // Must be set before the shape is painted, as the pen reads it on each call. The shape
        // points right; y grows downward, so 90 degrees brings the tip from (59,32) to (32,59),
        // which is down.
        pen.Turn = degrees;
        pen.Solid("M6,23 H31 V8 L59,32 L31,56 V41 H6 Z", Brass, 3);
    }

    static void Warning(IconPen pen)
    {
        pen.Solid("M32,4 L62,58 H2 Z", Vermilion);
        pen.Line("M32,23 V39", Snow, 7);
        pen.Dot(32, 49.5f, 3.8f, Snow);
    }

    /// <summary>A pile of crates behind a warning.</summary>
    static void StoreAll(IconPen pen)
    {
        // The crates are 26 wide and high: two stand side by side from y 30, and the third ends at
        // y 30 on top of them.
        foreach (var (x, y) in new[] { (0, 30), (26, 30), (9, 4) })
        {
            pen.Solid($"M{x},{y} h26 v26 h-26 Z", Cloth, 1.5f);
            // Z returns to the start of the inner square, so the last step draws its diagonal from
            // the upper left corner.
            pen.Line($"M{x + 4},{y + 4} h18 v18 h-18 Z l18,18", WoodDark, 2);
        }
        // The right corner lies at x 68, past the 64-unit square; Draw sets no clip of its own, so
        // it is not cut there.
        pen.Solid("M44,16 L68,62 H20 Z", Vermilion);
        pen.Line("M44,33 V46", Snow, 6);
        pen.Dot(44, 55, 3.2f, Snow);
    }
}
