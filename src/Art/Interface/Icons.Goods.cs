/*
 * Paints the icons of goods, from food and ingots to a lantern, by laying shapes back to front
 * with the pen. A later shape covers an earlier one, so the order of calls decides what stands in
 * front and hides joints and loose ends. Coordinates are written for the 64-unit square that Draw
 * scales to the wanted size. Solid gives a part its material, outline and bevel; Flat, Dot and
 * Line add plain colour on top.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Interface;

public static partial class Icons
{
    static void Food(IconPen pen)
    {
        // The sticks come first, so that the mound and then the bowl cover their lower ends.
        pen.Bar("M38,28 L56,6 M44,30 L61,11", 3.2f, Brass, 1);
        pen.Solid("M11,34 Q13,14 32,13 Q51,14 53,34 Z", Porcelain, 3);
        pen.Line("M22,24 L25,22 M31,19 L34,20 M40,25 L42,23 M30,27 L33,26", EarthLight);
        pen.Solid("M6,31 H58 Q57,48 43,53 V58 H21 V53 Q7,48 6,31 Z", Vermilion, 3);
        pen.Line("M10.5,39 Q32,42 53.5,39", BrassLight, 2.5f);
    }

    static void Logs(IconPen pen)
    {
        // Rows start at 8, 25 and 42 and a log is 17 high, so the three touch without overlapping.
        foreach (var (x, y) in new[] { (14, 8), (4, 25), (16, 42) })
        {
            pen.Solid(Shapes.Rounded(Shapes.Box(x, y, 44, 17), 8), Wood, 2.5f);
            pen.Line(FormattableString.Invariant($"M{x + 22},{y + 6} H{x + 36} M{x + 19},{y + 11} H{x + 29}"), WoodDark, 1.5f);
            pen.Solid(Shapes.Rounded(Shapes.Box(x, y, 14, 17), 7.5f), new(ParchmentLight, ParchmentDark, EarthLight), 1.5f);
            pen.Dot(x + 7, y + 8.5f, 2.6f, WoodLight);
        }
    }

    static void Boulder(IconPen pen)
    {
        // This silhouette carries the outline; the flat facets below share its corners, so a
        // corner must be moved in both.
        pen.Solid("M5,48 L11,26 L27,9 L46,13 L58,34 L55,52 L38,58 L14,57 Z", Stone, 0);
        pen.Flat("M11,26 L27,9 L46,13 L34,28 L18,34 Z", Stone.Light);
        pen.Flat("M34,28 L46,13 L58,34 L55,52 L42,46 Z", Stone.Shade);
        pen.Flat("M18,34 L34,28 L42,46 L38,58 L14,57 Z", Stone.Base);
        pen.Line("M18,34 L34,28 L42,46", Snow.Fade(0.5f), 1.5f);
    }

    static void Ingots(IconPen pen)
    {
        // One x is 16.5, which makes x a float in all three. Invariant formatting keeps the
        // decimal point, since a path would read "22,5" as two numbers.
        foreach (var (x, y) in new[] { (2, 36), (31, 36), (16.5f, 13) })
        {
            pen.Solid(FormattableString.Invariant($"M{x + 6},{y} H{x + 25} L{x + 31},{y + 21} H{x} Z"), Iron, 0);
            pen.Flat(FormattableString.Invariant($"M{x + 6},{y} H{x + 25} L{x + 27},{y + 7} H{x + 4} Z"), Steel.Light);
            pen.Flat(FormattableString.Invariant($"M{x + 27},{y + 7} L{x + 31},{y + 21} H{x + 25} L{x + 22},{y + 7} Z"), Iron.Shade);
        }
    }

    static void Coin(IconPen pen)
    {
        pen.Disc(32, 32, 27, Brass, 3);
        // The arc stops at 31.9, just short of its start at 32, because an SVG arc that ends where
        // it begins is not drawn.
        pen.Line("M32,10 A22,22 0 1 1 31.9,10", BrassDark, 1.8f);
        pen.Solid("M23,23 H41 V41 H23 Z", Lacquer, 0);
        pen.Line("M23,23 H41 V41 H23 Z", BrassLight, 2);
        pen.Line("M32,14 V18 M32,46 V50 M14,32 H18 M46,32 H50", BrassDark, 3);
    }

    static void Ruby(IconPen pen)
    {
        // The six facets below tile this whole shape, so little but its outline stays visible.
        pen.Solid("M17,9 H47 L60,26 L32,58 L4,26 Z", Vermilion, 0);
        pen.Flat("M17,9 L22,26 H4 Z", VermilionLight);
        pen.Flat("M17,9 H47 L42,26 H22 Z", VermilionLight.Mix(Snow, 0.45f));
        pen.Flat("M47,9 L60,26 H42 Z", VermilionMid);
        pen.Flat("M4,26 H22 L32,58 Z", VermilionMid);
        pen.Flat("M22,26 H42 L32,58 Z", VermilionLight);
        pen.Flat("M42,26 H60 L32,58 Z", VermilionDark);
    }

    static void Stamina(IconPen pen) => pen.Solid("M37,3 L10,36 H27 L20,61 L54,25 H36 L46,3 Z", Jade, 3);

    static void Hourglass(IconPen pen)
    {
        pen.Solid("M16,10 H48 Q48,26 36.5,32 Q48,38 48,54 H16 Q16,38 27.5,32 Q16,26 16,10 Z", Glass);
        pen.Flat("M20,21 H44 Q40,28 32,32 Q24,28 20,21 Z", BrassMid);
        pen.Flat("M19,54 Q23,41 32,40 Q41,41 45,54 Z", BrassMid);
        pen.Line("M32,30 V42", BrassMid, 2.5f);
        // The caps come last: 9 thick round y 9 and y 55, they cover the ends of the glass at 10
        // and 54.
        pen.Bar("M13,9 H51", 9, Vermilion, 2);
        pen.Bar("M13,55 H51", 9, Vermilion, 2);
    }

    static void Bag(IconPen pen)
    {
        pen.Solid("M17,5 Q25,11 32,6 Q39,11 47,5 L42,21 H22 Z", Cloth);
        pen.Solid("M22,20 H42 Q60,34 58,50 Q57,60 46,60 H18 Q7,60 6,50 Q4,34 22,20 Z", Cloth, 3.5f);
        // Covers y 17.5 to 23.5 and so hides the seam where neck and sack overlap, at 20 to 21.
        pen.Bar("M21,20.5 H43", 6, Vermilion, 1.5f);
        pen.Disc(32, 42, 10, Brass);
        pen.Flat("M28.5,38.5 H35.5 V45.5 H28.5 Z", LacquerDark);
    }

    static void Gift(IconPen pen)
    {
        pen.Solid("M32,19 Q12,20 14,9 Q20,0 32,19 Q44,0 50,9 Q52,20 32,19 Z", Brass);
        pen.Solid("M9,28 H55 V60 H9 Z", Vermilion, 2.5f);
        // The lid starts at y 18 and hides the foot of the bow; the ribbon follows, to run over
        // both lid and box.
        pen.Solid("M4,18 H60 V31 H4 Z", Vermilion.Mix(VermilionLight, 0.35f));
        pen.Solid("M27,18 H37 V60 H27 Z", Brass, 1.5f);
    }

    static void Shop(IconPen pen)
    {
        pen.Solid("M9,26 H55 V60 H9 Z", Wood);
        pen.Solid("M15,34 H49 V47 H15 Z", Lacquer, 0);
        pen.Dot(24, 43, 5, BrassMid);
        pen.Dot(38, 43, 5, VermilionLight);
        pen.Bar("M12,48 H52", 5, Brass, 1);
        // Four half circles of radius 7.5 span 15 units each, from x 62 back to 2. The red stripes
        // below repeat the first and third from the left.
        pen.Solid("M10,5 H54 L62,27 A7.5,7.5 0 0 1 47,27 A7.5,7.5 0 0 1 32,27 A7.5,7.5 0 0 1 17,27 A7.5,7.5 0 0 1 2,27 Z", Porcelain);
        pen.Flat("M10,5 H21 L17,27 A7.5,7.5 0 0 1 2,27 Z M32,5 H43 L47,27 A7.5,7.5 0 0 1 32,27 Z", VermilionMid);
    }

    static void Lantern(IconPen pen)
    {
        pen.Line("M32,2 V10", Ink, 4);
        pen.Line("M32,48 V62 M27,50 V59 M37,50 V59", BrassMid, 3);
        pen.Solid("M22,12 H42 Q58,17 58,30 Q58,43 42,48 H22 Q6,43 6,30 Q6,17 22,12 Z", Vermilion, 3.5f);
        pen.Line("M25,13 Q16,30 25,47 M39,13 Q48,30 39,47", VermilionDark, 2);
        // Cap and base are painted after the body to cover its flat ends at y 12 and 48.
        pen.Solid("M21,7 H43 V14 H21 Z", Brass, 1.5f);
        pen.Solid("M21,46 H43 V52 H21 Z", Brass, 1.5f);
        pen.Flat("M32,22 L39,30 L32,38 L25,30 Z", BrassLight);
    }

    static void Token(IconPen pen)
    {
        pen.Solid("M20,4 H44 L52,14 V50 L44,60 H20 L12,50 V14 Z", Jade, 3);
        pen.Disc(32, 14, 4.5f, Brass, 1.5f);
        pen.Line("M22,26 H42 M32,26 V50 M24,38 H40 M22,50 H42", Snow, 3.5f);
    }
}
