/*
 * Paints arms, war gear and honours on the 64-unit square, back to front. Hammer, Sword, Bow and
 * Spear are drawn along the axes and slanted through the pen's Turn, which has to be set before
 * their first shape. The pen turns the path before the material is lit, so bevels keep their light
 * from the upper left. Flat colours do not follow the light and must be chosen for the slanted
 * position.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Interface;

public static partial class Icons
{
    static void Hammer(IconPen pen)
    {
        pen.Turn = 40;
        pen.Solid("M27,20 H37 V64 Q32,68 27,64 Z", Wood);
        pen.Solid("M27,50 H37 V55 H27 Z", Brass, 1);
        pen.Solid("M14,7 H50 V24 H14 Z", Steel, 3);
        // The end blocks follow the head and overlap it by two units on either side, so no gap
        // opens between them.
        pen.Solid("M5,3 H16 V28 H5 Z", Iron, 2);
        pen.Solid("M48,3 H59 V28 H48 Z", Iron, 2);
    }

    static void Sword(IconPen pen)
    {
        pen.Turn = 45;
        // The blade starts above the square because the slant lays it along the longer diagonal:
        // the tip is 40 units from the centre, and 45 degrees bring it to about (60,4).
        pen.Solid("M32,-8 L39,3 V44 H25 V3 Z", Steel, 0);
        // Once slanted, the right half faces the lower right and takes the shade, while the left
        // half faces the upper left and takes the light.
        pen.Flat("M32,-8 L39,3 V44 H32 Z", Steel.Shade);
        pen.Flat("M32,-8 V44 H25 V3 Z", Steel.Light);
        pen.Solid("M28,48 H36 V62 H28 Z", Vermilion);
        pen.Solid("M15,42 Q32,47 49,42 V49 Q32,54 15,49 Z", Brass);
        pen.Disc(32, 65, 5.5f, Brass);
    }

    static void Bow(IconPen pen)
    {
        pen.Turn = -45;
        // The string is drawn twice, 4 wide in ink and then 2 wide in a light colour, which leaves
        // a dark edge of one unit on both sides.
        pen.Line("M23,2 L12,32 L23,62", Ink, 4);
        pen.Line("M23,2 L12,32 L23,62", ParchmentLight, 2);
        pen.Bar("M22,2 C36,7 45,20 45,32 C45,44 36,57 22,62", 6.5f, Wood, 2);
        pen.Bar("M44.3,26 Q45.3,32 44.3,38", 9, Vermilion, 1.5f);
        pen.Bar("M11,32 H56", 3.6f, Brass, 1);
        pen.Solid("M67,32 L53,39 V25 Z", Steel);
    }

    static void Spear(IconPen pen)
    {
        pen.Turn = 45;
        // Shaft and point run from y -12 to 74 for the same reason as the sword: slanted, the tip
        // lands near (63,1) and the butt near (2,62).
        pen.Solid("M29.5,10 H34.5 V74 H29.5 Z", Wood, 1.5f);
        pen.Solid("M27,16 H37 Q45,28 43,38 L37,32 L32,40 L27,32 L21,38 Q19,28 27,16 Z", Vermilion);
        pen.Solid("M32,-12 L42,5 L36,18 H28 L22,5 Z", Steel, 0);
        pen.Flat("M32,-12 L42,5 L36,18 H32 Z", Steel.Shade);
        // The collar is last, to cover the joint where blade, tuft and shaft meet.
        pen.Solid("M26,15 H38 V20 H26 Z", Brass, 1);
    }

    static void Horse(IconPen pen)
    {
        // The mane lies behind; the head painted next covers its inner edge.
        pen.Solid("M34,6 L41,2 L43,9 Q60,18 59,60 H44 Z", Lacquer.Mix(WoodDark, 0.3f), 2);
        pen.Solid("M20,60 Q21,48 33,39 Q25,39 20,44 Q13,50 7,44 Q4,39 9,32 L21,15 Q25,9 32,8 L35,2 L40,10 Q52,24 50,60 Z", Wood.Mix(BrassMid, 0.25f), 3);
        pen.Dot(26.5f, 21, 2.8f, Ink);
        pen.Dot(10.5f, 39, 1.7f, Ink);
        pen.Line("M18,22 L28,37 M28,37 Q38,30 40,13", VermilionMid, 3);
        pen.Dot(28, 36, 3.2f, BrassLight);
    }

    static void Catapult(IconPen pen)
    {
        pen.Bar("M8,42 L46,12", 6, Wood);
        pen.Disc(49, 12, 10.5f, Stone, 3);
        pen.Solid("M22,46 L31,20 H38 L48,46 H41 L34.5,29 L29,46 Z", Brass);
        pen.Solid("M3,42 H61 V50 H3 Z", Wood);
        // The wheels come after the beam, so that they stand before it; they reach from y 42 to
        // 62.
        foreach (var x in new[] { 15, 49 })
        {
            pen.Disc(x, 52, 10, Wood.Mix(BrassMid, 0.25f));
            pen.Dot(x, 52, 4, LacquerDark);
        }
    }

    static void Shield(IconPen pen)
    {
        pen.Solid("M32,3 Q44,10 57,10 V30 Q55,50 32,61 Q9,50 7,30 V10 Q20,10 32,3 Z", Brass, 2);
        pen.Solid("M32,11 Q41,16 50,16.5 V30 Q48,45 32,53.5 Q16,45 14,30 V16.5 Q23,16 32,11 Z", Indigo, 2.5f);
        pen.Solid("M32,17 L44,31 L32,45 L20,31 Z", Vermilion, 1.5f);
        pen.Disc(32, 31, 6.5f, Brass, 1.5f);
    }

    static void Helmet(IconPen pen)
    {
        pen.Solid("M12,36 H52 L59,56 Q52,61 43,61 L40,44 H24 L21,61 Q12,61 5,56 Z", Vermilion, 2.5f);
        pen.Line("M9,49 Q15,52 22,52 M55,49 Q49,52 42,52", VermilionDark, 2.5f);
        pen.Solid("M11,38 Q10,15 32,12 Q54,15 53,38 Z", Steel, 3);
        pen.Line("M23,15 Q18,25 19,36 M41,15 Q46,25 45,36", Steel.Shade, 2);
        // The brow band hides the lower edge of the bowl, which ends at y 38.
        pen.Solid("M7,34 Q32,27 57,34 V42 Q32,35 7,42 Z", Brass);
        pen.Solid("M32,23 L38,32 L32,41 L26,32 Z", Jade, 1.5f);
        pen.Solid("M30,8 Q40,-2 52,5 Q57,11 54,20 Q46,9 34,12 Z", Vermilion);
        pen.Bar("M32,3 V13", 5, Brass, 1);
    }

    static void Banner(IconPen pen)
    {
        pen.Bar("M12,6 V60", 5, Wood);
        pen.Solid("M14,9 H58 V50 L47,43 L36,52 L25,43 L14,50 Z", Vermilion, 3);
        pen.Disc(36, 26, 10, Brass);
        pen.Dot(36, 26, 5, VermilionDark);
        // The crossbar covers y 5.75 to 10.25, and with it the upper edge of the cloth at y 9.
        pen.Bar("M8,8 H60", 4.5f, Brass, 1);
    }

    static void Crown(IconPen pen)
    {
        pen.Solid("M5,17 L19,30 L32,8 L45,30 L59,17 L53,48 H11 Z", Brass, 3);
        pen.Solid("M10,45 H54 V56 H10 Z", Brass);
        // The balls sit on the three points of the crown and hide the sharp corners; move them
        // together with the path above.
        foreach (var (x, y) in new[] { (5, 16), (32, 8), (59, 16) })
            pen.Disc(x, y, 4.5f, Brass, 1.5f);
        pen.Solid("M32,31 L38,38 L32,45 L26,38 Z", Vermilion, 1.5f);
    }

    static void Trophy(IconPen pen)
    {
        // The handles come first, so that the cup hides their inner ends. The stem is likewise
        // covered above by the cup and below by the foot.
        pen.Bar("M18,12 H7 Q7,30 22,32 M46,12 H57 Q57,30 42,32", 4.5f, Brass);
        pen.Solid("M28,38 H36 V50 H28 Z", Brass);
        pen.Solid("M15,5 H49 V22 Q49,41 32,43 Q15,41 15,22 Z", Brass, 3.5f);
        pen.Solid("M17,49 H47 L50,60 H14 Z", Vermilion);
    }

    static void Skull(IconPen pen)
    {
        pen.Solid("M32,4 Q58,4 58,30 Q58,41 48,45 V58 H16 V45 Q6,41 6,30 Q6,4 32,4 Z", Porcelain, 3);
        pen.Dot(21, 31, 7.5f, Ink);
        pen.Dot(43, 31, 7.5f, Ink);
        pen.Flat("M32,38 L36.5,46 H27.5 Z", Ink);
        pen.Line("M25,52 V58 M32,52 V58 M39,52 V58", Ink, 2.5f);
    }

    static void Boots(IconPen pen)
    {
        pen.Solid("M17,10 H38 V33 Q54,35 58,46 V53 H17 Z", Wood, 3);
        // Cuff and sole overlap the leather, covering its cut edges at y 10 and 53.
        pen.Solid("M14,5 H41 V15 H14 Z", Brass, 2);
        pen.Solid("M15,51 H59 V59 H15 Z", Lacquer, 2);
        pen.Line("M38,33 L28,37 M42,35 L33,41", BrassLight, 2.5f);
    }
}
