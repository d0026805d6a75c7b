/*
 * Draws one-colour silhouettes from path strings and discs and keeps them by name in All. Drawn
 * composes each shape by uniting, cutting and turning parts, and Fitted then brings it to a common
 * size and middle; both do their work once, when the class is initialised. Strokes become areas
 * before they are combined, so a finished symbol is one fillable path. Static fields are set in
 * the order they are written, so the upright weapons must stay above All, whose building reads
 * them. The finished paths are shared, and must be copied before they are changed.
 */
using static Marrowgate.Art.Kit.Shapes;

namespace Marrowgate.Art.Things;

/// <summary>One-piece silhouettes on a 64-unit square. Skills, sciences, union signs, charms and marks are made of them.</summary>
public static class Symbols
{
    /// <summary>
    /// Makes the stroke an area of its own, because Op works on filled areas and a bare line
    /// encloses nothing to join or cut. As a hole it leaves a groove of that width, like the joints
    /// of 3 units in the wall.
    /// </summary>
    static SKPath Line(string line, float width) => Svg(line).Stroked(width);

    /// <summary>
    /// Unites from left to right, starting with the first part. At least one part is needed, since
    /// Aggregate without a starting value throws on an empty array; a single part, as for ArrowUp,
    /// comes back as the same object.
    /// </summary>
    static SKPath Join(params SKPath[] parts) => parts.Aggregate((all, part) => all.Op(part, SKPathOp.Union));

    /// <summary>
    /// Takes each hole from what the last one left; with no holes the given path itself comes back.
    /// A part joined after a cut fills it again, which the eye uses: a disc of 14 is cut out and
    /// one of 8.5 put back, leaving an open ring 5.5 wide.
    /// </summary>
    static SKPath Cut(this SKPath from, params SKPath[] holes) => holes.Aggregate(from, (rest, hole) => rest.Op(hole, SKPathOp.Difference));

    /// <summary>Lays one shape over another with a gap, so that both stay readable in one colour.</summary>
    static SKPath Over(this SKPath front, SKPath back, float gap = 3) => Join(back.Cut(front, front.Stroked(gap * 2)), front);

    /// <summary>
    /// Mirrors about x = 32, so x becomes 64 - x and y stays: a kernel's corners at 34 and 47 land
    /// at 30 and 17.
    /// </summary>
    static SKPath Flipped(this SKPath shape) => shape.Mirrored(-1, 1, 32, 32);

    /// <summary>
    /// Upright with its axis on x = 32, so the crossed pair, turned about (32, 32), meets in the
    /// middle. It runs from -7 to 70.5, beyond the square, which is allowed because Fitted scales
    /// the result. The grip starts one unit inside the guard and the pommel reaches up into the
    /// grip, so they unite without a seam.
    /// </summary>
    static readonly SKPath SwordUp = Join(Svg("M32,-7 L38.5,5 V41 H25.5 V5 Z"), Svg("M16,41 H48 V48 H16 Z"), Svg("M28,47 H36 V62 H28 Z"), Disc(32, 65, 5.5f));
    /// <summary>
    /// The sheaf turns copies of this about (32, 62), the notch at its foot, so that the shafts
    /// spread from there like a fan.
    /// </summary>
    static readonly SKPath ArrowUp = Join(Svg("M32,-6 L43,13 H35.5 V52 L43,60 V70 L32,62 L21,70 V60 L28.5,52 V13 H21 Z"));
    static readonly SKPath SpearUp = Join(Svg("M32,-10 L42,8 L36,20 H28 L22,8 Z"), Svg("M29,18 H35 V74 H29 Z"), Svg("M21,22 H43 V28 H21 Z"));
    /// <summary>
    /// Blade and spike start at 33 and 31, both inside the shaft's 28.5 to 35.5, so that they join
    /// it on either side.
    /// </summary>
    static readonly SKPath AxeUp = Join(Svg("M28.5,0 H35.5 V70 H28.5 Z"), Svg("M33,6 Q46,6 56,-3 Q66,16 56,36 Q46,26 33,26 Z"), Svg("M31,9 L17,16 L31,23 Z"));
    static readonly SKPath HammerUp = Join(Svg("M27.5,16 H36.5 V68 H27.5 Z"), Svg("M8,-1 H50 L57,12 L50,22 H8 Z"));

    /// <summary>
    /// The drawn names become the keys and are matched exactly, capitals included. The indexer
    /// throws for an unknown name, so a symbol must stand in Drawn before anything asks for it.
    /// </summary>
    public static readonly Dictionary<string, SKPath> All = Drawn().ToDictionary(symbol => symbol.Key, symbol => Fitted(symbol.Value));

    /// <summary>All symbols fill the same square, whatever they were drawn on.</summary>
    static SKPath Fitted(SKPath shape)
    {
        // The tight box follows the curve itself, where plain bounds would take in the control
        // points too. The eye's upper lid has its control point at y = -2 but rises only to 15;
        // measured by such points, curved symbols would come out too small.
        var box = shape.TightBounds;
        // The longer side becomes 60, which leaves 2 units free at each end, and the shorter keeps
        // its proportion. The coin, 56 across, is scaled by 60 / 56, about 1.07. A shape must have
        // some extent, as a box of no size gives no finite scale.
        var scale = 60 / Math.Max(box.Width, box.Height);
        // Transform changes a path in place, so a copy is moved and the drawn shape stays as it
        // was.
        var fitted = new SKPath(shape);
        // Scaling works about the origin, so the middle of the box goes there first and to (32,
        // 32) last. In another order the symbol would land off the middle.
        fitted.Transform(SKMatrix.CreateTranslation(-box.MidX, -box.MidY).PostConcat(SKMatrix.CreateScale(scale, scale)).PostConcat(SKMatrix.CreateTranslation(32, 32)));
        return fitted;
    }

    /// <summary>
    /// Only how the parts of one symbol lie to each other counts here, since Fitted evens out place
    /// and size. Over cuts the front shape from the back one together with a stroke of twice the
    /// gap, half of which falls outside the front's edge: at the usual 3 the stroke is 6 wide and 3
    /// units stay open. Entries are set by index, so a name written twice keeps the later shape
    /// without an error.
    /// </summary>
    static Dictionary<string, SKPath> Drawn() => new()
    {
        ["sword"] = SwordUp.Turned(45, 32, 32),
        ["swords"] = SwordUp.Turned(45, 32, 32).Over(SwordUp.Turned(-45, 32, 32)),
        ["spear"] = SpearUp.Turned(45, 32, 32),
        ["spears"] = SpearUp.Over(Join(SpearUp.Turned(38, 32, 40), SpearUp.Turned(-38, 32, 40)), 2.5f).Moved(0, 3),
        ["arrow"] = ArrowUp.Turned(45, 32, 32),
        ["arrows"] = ArrowUp.Over(Join(ArrowUp.Turned(32, 32, 62), ArrowUp.Turned(-32, 32, 62))).Moved(0, 3),
        ["axe"] = AxeUp.Turned(35, 32, 34).Moved(-4, 0),
        ["hammer"] = HammerUp.Turned(40, 32, 32),
        ["bow"] = Join(Line("M20,5 C38,8 48,20 48,32 C48,44 38,56 20,59", 7), Line("M20,5 L10,32 L20,59", 2.5f), Line("M10,32 H54", 4), Svg("M64,32 L51,40 V24 Z")).Turned(-45, 32, 32),
        ["shield"] = Svg("M32,3 Q44,10 57,10 V30 Q55,50 32,62 Q9,50 7,30 V10 Q20,10 32,3 Z").Cut(Svg("M32,13 Q40,17 48,18 V30 Q46,43 32,51 Z")),
        ["wall"] = Svg("M4,14 H14 V22 H22 V14 H42 V22 H50 V14 H60 V58 H4 Z").Cut(Line("M4,34 H60 M4,46 H60 M20,34 V46 M44,34 V46 M32,46 V58 M32,22 V34", 3)),
        ["tower"] = Join(Svg("M17,30 H47 L52,60 H12 Z"), Svg("M10,6 H20 V14 H27 V6 H37 V14 H44 V6 H54 V30 H10 Z")).Cut(Svg("M26,60 V48 A6,6 0 0 1 38,48 V60 Z"), Line("M12,30 H52", 3)),
        ["gate"] = Join(Svg("M2,26 Q15,23 21,8 H43 Q49,23 62,26 L57,33 H7 Z"), Svg("M12,36 H52 V60 H40 V50 A8,8 0 0 0 24,50 V60 H12 Z")),
        ["house"] = Join(Svg("M1,24 Q15,22 20,9 H44 Q49,22 63,24 L58,32 H6 Z"), Svg("M12,35 H52 V58 H12 Z").Cut(Svg("M27,58 V43 H37 V58 Z"))),
        ["tent"] = Join(Svg("M32,10 L60,58 H43 L32,36 L21,58 H4 Z"), Line("M32,12 V4", 4)),
        ["helmet"] = Join(Svg("M10,36 Q10,13 32,11 Q54,13 54,36 Z"), Svg("M5,39 H59 V47 H5 Z"), Svg("M9,50 H23 V61 Q14,61 7,58 Z"), Svg("M55,50 H41 V61 Q50,61 57,58 Z"), Svg("M29,12 Q32,0 50,3 Q42,6 38,13 Z")),
        ["horse"] = Svg("M21,60 Q22,48 33,39 Q25,39 20,44 Q13,50 7,44 Q4,39 9,32 L21,15 Q25,9 32,8 L35,1 L41,8 Q60,18 59,60 Z").Cut(Disc(27, 21, 3)),
        ["boot"] = Join(Svg("M17,14 H39 V34 Q55,36 59,47 V50 H17 Z"), Svg("M15,4 H41 V11 H15 Z"), Svg("M17,53 H60 V60 H17 Z")),
        ["banner"] = Join(Line("M13,4 V61", 6), Svg("M18,8 H60 L49,24 L60,40 H18 Z")),
        ["drum"] = Join(Svg("M10,24 H54 Q59,38 54,52 Q32,62 10,52 Q5,38 10,24 Z").Cut(Line("M8,32 H56 M9,46 Q32,55 55,46", 3)), Line("M14,16 L40,4 M50,16 L24,4", 5)),
        ["horn"] = Join(Svg("M28,62 L27,30 Q24,14 8,0 H56 Q40,14 37,30 L36,62 Z"), Svg("M25,60 H39 V67 H25 Z")).Cut(Line("M20,36 H44 M20,48 H44 M16,9 H48", 3)).Turned(45, 32, 32),
        ["crown"] = Join(Svg("M5,16 L19,30 L32,8 L45,30 L59,16 L53,45 H11 Z"), Svg("M11,49 H53 V57 H11 Z"), Disc(5, 15, 4), Disc(32, 8, 4.5f), Disc(59, 15, 4)),
        ["fist"] = Join(Svg("M9,16 Q9,10 15,10 H50 Q57,10 57,17 V37 Q57,50 45,50 H22 Q9,48 9,36 Z").Cut(Line("M21,8 V28 M33,8 V28 M45,8 V28 M9,30 H38 Q44,31 42,38", 3)), Svg("M18,53 H47 V62 H18 Z")),
        ["hand"] = Join(Line("M19,34 V17 M29,32 V8 M39,32 V10 M49,34 V18", 8), Svg("M15,32 H53 V44 Q51,60 35,60 Q24,60 17,50 Z"), Line("M19,48 L8,37", 8)),
        ["eye"] = Svg("M2,32 Q32,-2 62,32 Q32,66 2,32 Z").Cut(Disc(32, 32, 14)).Op(Disc(32, 32, 8.5f), SKPathOp.Union),
        ["heart"] = Svg("M32,59 Q4,38 4,21 A14.5,14.5 0 0 1 32,16 A14.5,14.5 0 0 1 60,21 Q60,38 32,59 Z"),
        ["drop"] = Svg("M32,3 Q54,30 53,42 A21,20 0 0 1 11,42 Q10,30 32,3 Z").Cut(Line("M19,42 Q20,52 30,53", 4)),
        ["flame"] = Svg("M35,2 Q38,14 48,24 Q57,34 54,46 Q50,61 32,61 Q14,61 10,46 Q8,34 18,22 Q19,31 26,33 Q24,15 35,2 Z").Cut(Svg("M33,37 Q42,45 40,52 Q38,58 32,58 Q25,58 24,52 Q24,44 33,37 Z")),
        ["bolt"] = Svg("M39,2 L9,37 H27 L20,62 L55,25 H37 L48,2 Z"),
        ["wave"] = Join(Svg("M3,44 Q8,10 36,9 Q57,10 58,29 Q48,19 38,26 Q31,34 41,40 Q51,45 61,38 V46 Z"), Line("M6,54 Q14,48 22,54 Q30,60 38,54 Q46,48 58,54", 6)),
        ["wind"] = Line("M4,24 H38 Q48,24 48,15 Q48,7 40,7 Q33,7 33,13 M4,37 H53 Q61,37 61,29 Q61,23 55,23 M12,50 H40 Q48,50 48,56 Q48,61 42,61", 6.5f),
        ["mountain"] = Svg("M2,57 L24,13 L35,33 L42,23 L62,57 Z").Cut(Svg("M24,24 L29,34 L24,31 L19,34 Z"), Line("M35,33 L45,57", 2.5f)),
        ["tree"] = Svg("M32,2 L48,24 H41 L56,47 H37 V61 H27 V47 H8 L23,24 H16 Z"),
        ["leaf"] = Svg("M10,50 Q4,20 30,11 Q44,7 59,6 Q60,24 53,38 Q42,58 16,55 L8,62 L4,58 Z").Cut(Line("M14,51 Q24,34 44,21", 3.5f)),
        ["grain"] = Join([Line("M32,62 V20", 4), .. new[] { 18, 31, 44 }.SelectMany(y => new[] { Kernel(y), Kernel(y).Flipped() }), Svg("M32,1 Q39,9 32,19 Q25,9 32,1 Z")]),
        ["coin"] = Disc(32, 32, 28).Cut(Disc(32, 32, 22).Stroked(2.5f), Svg("M24,24 H40 V40 H24 Z")),
        ["ingot"] = Join(Svg("M3,22 Q10,33 32,34 Q54,33 61,22 Q61,52 46,53 H18 Q3,52 3,22 Z"), Svg("M18,24 Q20,11 32,11 Q44,11 46,24 Q39,29 32,29 Q25,29 18,24 Z")),
        ["blocks"] = Join(Svg("M4,36 H30 V56 H4 Z"), Svg("M34,36 H60 V56 H34 Z"), Svg("M19,12 H45 V32 H19 Z")),
        ["gear"] = Enumerable.Range(0, 8).Aggregate(Disc(32, 32, 22), (wheel, tooth) => Join(wheel, Svg("M26,2 H38 L40,16 H24 Z").Turned(tooth * 45, 32, 32))).Cut(Disc(32, 32, 9)),
        ["siege"] = Join(Line("M7,42 L46,14", 6), Disc(49, 12, 10), Svg("M2,42 H62 V49 H2 Z"), Svg("M20,44 L30,21 H37 L48,44 H41 L33.5,29 L27,44 Z"), Disc(15, 54, 9).Cut(Disc(15, 54, 3.5f)), Disc(49, 54, 9).Cut(Disc(49, 54, 3.5f))),
        ["moves"] = Join([.. Enumerable.Range(0, 4).Select(way => Svg("M32,1 L43,14 H36 V32 H28 V14 H21 Z").Turned(way * 90, 32, 32))]),
        ["anvil"] = Join(Svg("M2,17 H15 V12 H58 V21 Q44,26 41,36 H25 Q20,28 12,27 Q3,26 2,17 Z"), Svg("M22,39 H44 V45 H53 V56 H13 V45 H22 Z")),
        ["pick"] = Join(Svg("M28.5,4 H35.5 V66 H28.5 Z"), Svg("M2,20 Q14,0 32,0 Q50,0 62,20 Q48,11 32,11 Q16,11 2,20 Z")).Turned(40, 32, 32),
        ["plough"] = Join(Line("M6,14 Q28,14 38,42", 7), Svg("M22,40 H52 L34,60 Q24,54 22,40 Z"), Line("M38,30 L60,22", 6)),
        ["book"] = Join(Svg("M2,13 Q17,7 30,14 V54 Q17,48 2,53 Z").Cut(Line("M9,24 Q17,22 23,25 M9,34 Q17,32 23,35", 3)), Svg("M34,14 Q47,7 62,13 V53 Q47,48 34,54 Z").Cut(Line("M41,25 Q47,22 55,24 M41,35 Q47,32 55,34", 3))),
        ["scroll"] = Join(Svg("M14,17 H50 V47 H14 Z").Cut(Line("M21,25 H43 M21,32 H43 M21,39 H34", 3)), Line("M9,10 H55 M9,54 H55", 8)),
        ["brush"] = Join(Svg("M28,2 H36 V36 H28 Z"), Svg("M25,38 H39 Q43,50 32,66 Q21,50 25,38 Z")).Turned(35, 32, 32),
        ["scales"] = Join(Line("M32,6 V56 M8,16 H56", 5), Svg("M20,54 H44 V61 H20 Z"), Line("M12,17 L3,40 M12,17 L21,40 M52,17 L43,40 M52,17 L61,40", 2.2f), Svg("M0,38 H24 Q22,49 12,49 Q2,49 0,38 Z"), Svg("M40,38 H64 Q62,49 52,49 Q42,49 40,38 Z")),
        ["cart"] = Join(Svg("M6,16 H50 L46,38 H10 Z"), Line("M50,34 L62,24", 5), Disc(28, 48, 13).Cut(Disc(28, 48, 5)).Over(Svg("M0,0 Z"), 0)).Cut(Disc(28, 48, 15).Stroked(3)),
        ["ship"] = Join(Svg("M2,42 H62 Q56,58 46,59 H18 Q8,58 2,42 Z"), Svg("M30,4 V38 H8 Q10,14 30,4 Z"), Svg("M35,8 Q52,20 54,38 H35 Z")),
        ["bag"] = Join(Svg("M18,3 Q26,9 32,4 Q38,9 46,3 L41,15 H23 Z"), Svg("M22,19 H42 Q60,34 58,50 Q57,61 46,61 H18 Q7,61 6,50 Q4,34 22,19 Z")),
        ["moon"] = Disc(30, 32, 26).Cut(Disc(42, 24, 22)),
        ["sun"] = Enumerable.Range(0, 8).Aggregate(Disc(32, 32, 14), (sun, ray) => Join(sun, Svg("M32,1 L37,13 H27 Z").Turned(ray * 45, 32, 32))),
        ["star"] = Svg("M32,3 L41,23 L62,25 L46,39 L51,60 L32,49 L13,60 L18,39 L2,25 L23,23 Z"),
        ["skull"] = Svg("M32,4 Q58,4 58,30 Q58,41 48,45 V59 H16 V45 Q6,41 6,30 Q6,4 32,4 Z").Cut(Disc(21, 31, 7.5f), Disc(43, 31, 7.5f), Svg("M32,38 L36.5,46 H27.5 Z"), Line("M27,54 V60 M37,54 V60", 3)),
        ["chain"] = Join(Line("M30,22 L20,12 Q10,6 6,14 Q4,20 10,26 L20,36 Q26,40 32,36", 6.5f), Line("M34,42 L44,52 Q54,58 58,50 Q60,44 54,38 L44,28 Q38,24 32,28", 6.5f)),
        ["key"] = Join(Disc(18, 18, 15).Cut(Disc(18, 18, 6.5f)), Line("M28,28 L56,56", 7), Line("M49,47 L57,39 M40,38 L46,32", 6)),
        ["gourd"] = Join(Disc(32, 43, 18), Disc(32, 20, 10.5f), Line("M32,10 Q32,4 38,2", 5)).Cut(Line("M20,29 Q32,33 44,29", 3)),
        ["pot"] = Join(Svg("M8,26 H56 Q58,52 42,56 H22 Q6,52 8,26 Z"), Svg("M5,17 H59 V23 H5 Z"), Svg("M25,8 H39 V14 H25 Z"), Line("M18,56 L14,62 M46,56 L50,62", 5)),
        ["plus"] = Svg("M23,6 H41 V23 H58 V41 H41 V58 H23 V41 H6 V23 H23 Z"),
        ["up"] = Svg("M32,5 L57,31 H43 V59 H21 V31 H7 Z"),
        ["chevrons"] = Join(Svg("M32,5 L57,28 V41 L32,18 L7,41 V28 Z"), Svg("M32,26 L57,49 V62 L32,39 L7,62 V49 Z")),
        ["person"] = Join(Disc(32, 18, 13.5f), Svg("M6,59 Q6,35 32,35 Q58,35 58,59 Z")),
        ["people"] = Join(Disc(32, 22, 11), Svg("M12,59 Q12,36 32,36 Q52,36 52,59 Z")).Over(Join(Disc(11, 17, 8), Disc(53, 17, 8), Svg("M-2,48 Q-2,28 11,28 Q20,28 24,36 L16,50 Z"), Svg("M66,48 Q66,28 53,28 Q44,28 40,36 L48,50 Z"))),
        ["lotus"] = Svg("M32,8 Q44,22 41,40 Q38,50 32,52 Q26,50 23,40 Q20,22 32,8 Z").Over(Join(Svg("M12,18 Q34,22 34,52 Q12,50 12,18 Z"), Svg("M52,18 Q30,22 30,52 Q52,50 52,18 Z")), 2.2f).Over(Join(Svg("M0,34 Q20,32 32,54 Q10,62 0,34 Z"), Svg("M64,34 Q44,32 32,54 Q54,62 64,34 Z")), 2.2f),
        ["bull"] = Svg("M8,4 Q2,22 19,24 Q32,18 45,24 Q62,22 56,4 Q70,28 50,36 L45,53 Q32,64 19,53 L14,36 Q-6,28 8,4 Z").Cut(Disc(23, 36, 3.2f), Disc(41, 36, 3.2f), Line("M27,52 H28 M36,52 H37", 4)),
        ["bird"] = Svg("M32,9 Q38,10 38,20 Q48,8 63,9 Q63,32 43,39 L38,44 L46,60 L32,53 L18,60 L26,44 L21,39 Q1,32 1,9 Q16,8 26,20 Q26,10 32,9 Z"),
        ["fish"] = Svg("M3,33 Q16,13 38,17 Q46,20 50,27 L62,15 Q58,33 62,50 L50,38 Q46,46 38,48 Q16,52 3,33 Z").Cut(Disc(16, 30, 3), Line("M27,21 Q33,33 27,45", 3)),
        ["tiger"] = Join(Svg("M32,8 Q54,8 58,32 Q58,52 40,60 H24 Q6,52 6,32 Q10,8 32,8 Z"), Disc(12, 13, 9), Disc(52, 13, 9))
            .Cut(Line("M32,12 V22 M24,13 L26,20 M40,13 L38,20 M8,34 H15 M9,42 H15 M56,34 H49 M55,42 H49", 3.5f), Svg("M16,27 L28,32 Q20,36 16,27 Z"), Svg("M48,27 L36,32 Q44,36 48,27 Z"), Svg("M27,41 H37 L32,47 Z"), Line("M32,47 V52 M24,54 Q32,57 40,54", 2.5f)),
        ["cloud"] = Join(Disc(20, 38, 13), Disc(36, 28, 16), Disc(49, 39, 11), Svg("M18,38 H50 V51 H18 Z")).Cut(Line("M26,38 Q28,28 36,30 Q42,33 37,38", 3)),
        ["glass"] = Join(Svg("M14,4 H50 V12 H14 Z"), Svg("M14,52 H50 V60 H14 Z"), Svg("M18,15 H46 Q45,26 36,32 Q45,38 46,49 H18 Q19,38 28,32 Q19,26 18,15 Z")).Cut(Svg("M24,19 H40 Q38,24 32,27 Q26,24 24,19 Z")),
        ["talk"] = Svg("M10,7 H54 Q61,7 61,14 V38 Q61,45 54,45 H31 L15,59 V45 H10 Q3,45 3,38 V14 Q3,7 10,7 Z").Cut(Disc(18, 26, 4), Disc(32, 26, 4), Disc(46, 26, 4)),
    };

    /// <summary>
    /// One kernel to the right of the stalk, which is 4 wide about x = 32 and so has its edge at
    /// 34. For 18 the path reads M34,30 Q34,18 47,13 Q49,27 34,30 Z. The invariant format keeps the
    /// decimal point in any culture; a decimal comma would be read as a separator between numbers.
    /// </summary>
    static SKPath Kernel(float y) => Svg(FormattableString.Invariant($"M34,{y + 12} Q34,{y} 47,{y - 5} Q49,{y + 9} 34,{y + 12} Z"));
}
