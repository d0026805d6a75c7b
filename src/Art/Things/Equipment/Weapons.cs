/*
 * Draws the sword, spear, bow and axe for a grade. The first three are laid out along an axis and
 * tilted as a whole by Turned, while the axe is scaled by Within, so coordinates inside the
 * callbacks are those before the tilt or scaling. Sizes grow by formulas on the grade number, and
 * tests add fittings. Outlines with computed numbers pass through Put before they are parsed as
 * SVG paths.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

public static class Weapons
{
    /// <summary>
    /// The whole outline is painted first, then its two halves flat on top in the dark and light
    /// tones, which makes a ridge down the middle. The halves must add up to the whole, so change
    /// the three paths together.
    /// </summary>
    static void Blade(ThingPen pen, string whole, string lit, string shaded, Material metal)
    {
        pen.Solid(whole, metal, 0);
        pen.Flat(shaded, metal.Shade);
        pen.Flat(lit, metal.Light);
    }

    public static void Sword(ThingPen pen, Grade grade) => pen.Turned(45, () =>
    {
        var n = grade.Number;
        // A higher grade lengthens and widens the blade: the tip goes from 1.6 to -10.4 and the
        // half width from 5.25 to 9 between grades 1 and 6.
        var (tip, half) = (4 - n * 2.4f, 4.5f + n * 0.75f);
        var (left, right) = (32 - half, 32 + half);
        var flare = n >= 5 ? 5 : 0;
        Blade(pen, Put($"M32,{tip} Q{right + flare},{tip + 11} {right},{tip + 22} V44 H{left} V{tip + 22} Q{left - flare},{tip + 11} 32,{tip} Z"),
            Put($"M32,{tip} V44 H{left} V{tip + 22} Q{left - flare},{tip + 11} 32,{tip} Z"),
            Put($"M32,{tip} Q{right + flare},{tip + 11} {right},{tip + 22} V44 H32 Z"), grade.Body);
        if (n >= 3)
            pen.Line(Put($"M32,{tip + 18} V38"), n == 3 ? IndigoLight : grade.Trim.Base, 2.5f);
        pen.Solid("M28,48 H36 V64 H28 Z", grade.Cloth, 1.5f);
        // The guard is painted after the blade and grip because it covers the gap between them,
        // from 44 to 48.
        pen.Solid(n switch
        {
            <= 2 => "M20,42 H44 V48 H20 Z",
            <= 4 => "M14,41 Q32,46 50,41 V48 Q32,53 14,48 Z",
            _ => "M6,32 Q18,40 32,40 Q46,40 58,32 Q58,48 40,51 H24 Q6,48 6,32 Z",
        }, grade.Trim, 2);
        if (n >= 4)
            pen.Gem(32, 46, 5.5f, grade.Gem);
        pen.Disc(32, 67, n <= 2 ? 4 : 5.5f, grade.Trim, 1.5f);
    });

    public static void Spear(ThingPen pen, Grade grade) => pen.Turned(45, () =>
    {
        var n = grade.Number;
        pen.Solid("M29,16 H35 V76 H29 Z", n >= 4 ? grade.Cloth : Wood, 1.5f);
        if (n >= 3)
            pen.Solid("M26,20 H38 Q47,33 44,45 L38,38 L32,47 L26,38 L20,45 Q17,33 26,20 Z", grade.Cloth, 2);
        if (n >= 4)
            pen.Solid("M32,12 Q14,14 10,-4 Q22,4 32,4 Q42,4 54,-4 Q50,14 32,12 Z", grade.Body, 2);
        // The length of the head is fixed and just its width grows, from 7.2 to 10.7 on each side.
        var half = 6.5f + n * 0.7f;
        Blade(pen, Put($"M32,-14 L{32 + half},4 L36,20 H28 L{32 - half},4 Z"), Put($"M32,-14 V20 H28 L{32 - half},4 Z"), Put($"M32,-14 L{32 + half},4 L36,20 H32 Z"), grade.Body);
        // The collar covers the joint where the head ends at 20 over a shaft that starts at 16.
        pen.Solid("M25,17 H39 V23 H25 Z", grade.Trim, 1);
        if (n >= 5)
            pen.Gem(32, 12, 5.5f, grade.Gem);
        if (n >= 3)
            pen.Solid("M28,70 H36 L32,80 Z", grade.Trim, 1);
    });

    public static void Bow(ThingPen pen, Grade grade) => pen.Turned(-45, () =>
    {
        var n = grade.Number;
        // A wide dark line under a narrow light one gives the string an outline 1 wide on each
        // side.
        pen.Line("M21,1 L13,32 L21,63", Ink, 4);
        pen.Line("M21,1 L13,32 L21,63", ParchmentLight, 2);
        var limb = n <= 2 ? "M22,2 C36,7 45,20 45,32 C45,44 36,57 22,62" : "M15,-3 Q22,-4 25,4 C37,8 46,20 46,32 C46,44 37,56 25,60 Q22,68 15,67";
        pen.Bar(limb, 5.5f + n * 0.7f, n == 1 ? Wood.Mix(LacquerDark, 0.2f) : grade.Body, 2);
        // These two curves repeat the ends of the limb used from grade 3, so a change to that limb
        // must be made here as well.
        if (n >= 4)
            pen.Bar("M15,-3 Q22,-4 25,4 M25,60 Q22,68 15,67", 8.5f, grade.Trim, 2);
        if (n >= 5)
            pen.Bar("M40,15 L43,21 M40,49 L43,43", 11, grade.Trim, 2);
        pen.Bar("M45.5,25 Q46.5,32 45.5,39", 9.5f, grade.Cloth, 1.5f);
        if (n >= 4)
            pen.Gem(46, 32, 5, grade.Gem);
        pen.Bar("M10,32 H58", 3.4f, n >= 4 ? grade.Trim : Wood, 1);
        pen.Solid("M70,32 L55,39 V25 Z", n <= 2 ? Stone : Steel, 1);
    });

    /// <summary>
    /// Below grade 4 the axe has one blade, on the right, so the drawing is centred at 29 to
    /// balance it; the double axe is even and stays at 32.
    /// </summary>
    public static void Axe(ThingPen pen, Grade grade) => pen.Within(grade.Number >= 4 ? 32 : 29, 33, 0.82f, () =>
    {
        var n = grade.Number;
        // At grade 1 the corners of the edge lie at x 48.2 and y -4 and 34; at grade 6 at 59.2, -9
        // and 39. The blade is kept as a path so that it can be mirrored for the second side.
        var reach = 12 + n * 2.2f;
        pen.Solid("M28.5,-4 H35.5 V74 H28.5 Z", n >= 4 ? grade.Cloth : Wood, 1.5f);
        var blade = Shapes.Svg(Put($"M34,4 Q{34 + reach * 0.6f},4 {34 + reach},{-3 - n} Q{42 + reach},15 {34 + reach},{33 + n} Q{34 + reach * 0.6f},26 34,26 Z"));
        pen.Solid(blade, grade.Body, 3);
        if (n >= 4)
            pen.Solid(blade.Mirrored(-1, 1, 32, 32), grade.Body, 3);
        else
            pen.Solid("M30,8 L18,15 L30,22 Z", grade.Body, 1.5f);
        pen.Solid("M25,3 H39 V27 H25 Z", grade.Trim, 2);
        if (n >= 4)
            pen.Gem(32, 15, 6.5f, grade.Gem);
        if (n >= 3)
            pen.Solid("M26,54 H38 V60 H26 Z M26,68 H38 V75 H26 Z", grade.Trim, 1);
        if (n >= 5)
            pen.Solid("M32,-16 L39,-2 H25 Z", grade.Trim, 1.5f);
    }, 38);

    /// <summary>
    /// Taking a FormattableString leaves the numbers unformatted until this call, which writes them
    /// with a point in every culture. With a decimal comma, 1.6 would read as the two numbers 1 and
    /// 6 and spoil the path.
    /// </summary>
    static string Put(FormattableString shape) => FormattableString.Invariant(shape);
}
