/*
 * Draws the crafting materials: six kinds in five grades each, and one essence that has no grade.
 * Family crosses Kinds with the grades and gives each pair a name such as "ore.3" and a callback,
 * so nothing is drawn until a pen arrives. The callback goes to Paint, which puts the shared
 * effects of high grades around the method of the kind. These methods work in a square of 64 units
 * centred on 32,32 and pick their Material by grade number minus one.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Six stuffs for the smithy; each grade is cleaner, better tied and brighter than the one before.</summary>
public static class Materials
{
    /// <summary>
    /// Must stay above Family: static fields are set in the order they are written, and the query
    /// in Family reads this array at once.
    /// </summary>
    static readonly (string Name, Action<ThingPen, Grade> Paint)[] Kinds =
        [("ore", Ore), ("leather", Leather), ("silk", Silk), ("jade", JadeRing), ("timber", Timber), ("horn", Horn)];

    /// <summary>
    /// Six kinds by five grades give 30 things, and the essence makes 31. Paths spells the same
    /// names for the game's numbers, so a renamed kind must change there too.
    /// </summary>
    public static readonly Thing[] Family =
    [
        .. from kind in Kinds from grade in Enumerable.Range(1, 5) select new Thing($"{kind.Name}.{grade}", pen => Paint(pen, kind.Paint, Grade.Of(grade))),
        new("essence", Essence),
    ];

    /// <summary>
    /// Order is depth: the halo goes first so that the thing covers it, the sparkles last so that
    /// they lie on top. Grades 1 to 3 get neither, 4 gets sparkles, 5 gets both.
    /// </summary>
    static void Paint(ThingPen pen, Action<ThingPen, Grade> kind, Grade grade)
    {
        if (grade.Number == 5)
            pen.Halo(BrassLight, 0.7f);
        kind(pen, grade);
        if (grade.Number >= 4)
            foreach (var (x, y, size) in new[] { (53, 11, 9f), (10, 52, 6.5f) })
                Sparkle(pen, x, y, size);
    }

    /// <summary>
    /// The star fills the 64-unit square, 32 from its centre to each tip, so scaling by size / 32
    /// makes size the reach of a tip: 9 gives a star 18 units wide.
    /// </summary>
    static void Sparkle(ThingPen pen, float x, float y, float size) => pen.Within(x, y, size / 32, () =>
        pen.Solid("M32,0 Q35,29 64,32 Q35,35 32,64 Q29,35 0,32 Q29,29 32,0 Z", new(SKColors.White, Snow, Snow), 0));

    static void Ore(ThingPen pen, Grade grade)
    {
        pen.Solid("M4,48 L10,25 L25,10 L45,13 L59,33 L56,52 L39,60 L14,58 Z", Stone.Mix(Lacquer.Base, 0.45f), 0);
        pen.Flat("M10,25 L25,10 L45,13 L33,28 L18,33 Z", Stone.Base.Mix(LacquerLight, 0.2f));
        // Take adds one lump per grade, but the list ends at four, so grades 4 and 5 differ in
        // colour and effects only. Grade 1 borrows the copper of grade 2, dulled with WoodDark, in
        // place of its own clay.
        foreach (var (x, y, size) in new[] { (24, 40, 15f), (43, 31, 13), (37, 50, 9), (27, 19, 8) }.Take(grade.Number))
            pen.Solid(ThingPen.Diamond(x, y, size * 0.72f, size), grade.Number == 1 ? Grade.Of(2).Body.Mix(WoodDark, 0.35f) : grade.Body, 2.5f);
    }

    static void Leather(ThingPen pen, Grade grade)
    {
        // One hide per grade, in order. Grade.Of also knows a grade 6, which would run past the
        // end of this array.
        Material[] hides = [Earth.Mix(WoodDark, 0.4f), Wood.Mix(VermilionMid, 0.3f), Wood.Mix(BrassMid, 0.6f), Vermilion, Porcelain];
        var hide = hides[grade.Number - 1];
        pen.Solid("M16,3 L25,9 H39 L48,3 L58,14 L51,24 V42 L60,54 L48,62 L39,55 H25 L16,62 L4,54 L13,42 V24 L6,14 Z", hide, 3.5f);
        if (grade.Number >= 2)
            pen.Line("M19,16 H45 M19,49 H45 M19,16 V49 M45,16 V49", hide.Light.Mix(Snow, 0.3f), 2);
        // Only grade 3 falls through to its own Body here, which is Steel; 4 and 5 name their
        // strap colour.
        if (grade.Number >= 3)
            pen.Bar("M9,33 H55", 9, grade.Number == 4 ? Grade.Gold : grade.Number == 5 ? Jade : grade.Body, 2);
        if (grade.Number >= 4)
            pen.Gem(32, 33, 8, grade.Gem);
    }

    static void Silk(ThingPen pen, Grade grade)
    {
        Material[] dyes = [Parchment.Mix(EarthDark, 0.45f), Grass, Indigo, Vermilion, Grade.Gold];
        var dye = dyes[grade.Number - 1];
        pen.Solid("M12,20 H50 Q60,20 60,33 V60 H22 V45 H12 Z", dye, 2.5f);
        pen.Line("M28,48 V58 M36,46 V58 M44,46 V58 M52,44 V58", dye.Shade, 2.2f);
        // The roll covers the top of the hanging end drawn before it, and the pale end face then
        // covers the left edge of the roll.
        pen.Solid("M10,10 H48 Q56,17 56,28 Q56,39 48,46 H10 Z", dye, 4);
        pen.Solid("M10,10 A8,18 0 0 1 10,46 A8,18 0 0 1 10,10 Z", Parchment, 1.5f);
        pen.Line("M10,20 A4,8 0 0 1 10,36", dye.Shade, 2.5f);
        // Grade 5 is dyed gold, so its band turns Vermilion to stand out; grades 3 and 4 keep a
        // gold band.
        if (grade.Number >= 3)
            pen.Bar("M34,10 Q39,28 34,46", 6, grade.Number == 5 ? Vermilion : Grade.Gold, 1.5f);
    }

    static void JadeRing(ThingPen pen, Grade grade)
    {
        Material[] stones = [Stone.Mix(JadeMid, 0.3f), new(GrassLight.Mix(Snow, 0.3f), GrassLight, GrassDark), new(JadeLight.Mix(Snow, 0.55f), JadeLight.Mix(Snow, 0.2f), JadeMid), Jade, new(SKColors.White, Snow.Mix(JadeLight, 0.25f), JadeLight)];
        var stone = stones[grade.Number - 1];
        // The lowest grade is an uncut lump with a green window, and leaves before any of the ring
        // is drawn.
        if (grade.Number == 1)
        {
            pen.Solid("M8,42 L14,20 L32,9 L52,18 L58,40 L44,57 L19,56 Z", stone, 3);
            pen.Flat("M22,42 L27,25 L42,24 L47,39 L35,49 Z", JadeLight);
            return;
        }
        // The cord and tassel come before the ring so that it overlaps them. The raised ring ends
        // at 25 + 27 * 0.9 = 49.3, just below the cord's start at 48.
        if (grade.Number >= 4)
        {
            pen.Bar("M32,48 V54", 4, Grade.Gold, 1);
            pen.Solid("M28,54 H36 L39,69 H25 Z", grade.Number == 4 ? Vermilion : Indigo, 1.5f);
        }
        pen.Within(32, grade.Number >= 4 ? 25 : 32, grade.Number >= 4 ? 0.9f : 1, () =>
        {
            // Subtracting the small disc leaves a real hole, so the halo of grade 5 can show
            // through the middle.
            pen.Solid(Shapes.Disc(32, 32, 27).Op(Shapes.Disc(32, 32, 9), SKPathOp.Difference), stone, 4);
            if (grade.Number >= 3)
                pen.Line(Shapes.Disc(32, 32, 18), stone.Shade, 2.5f);
            if (grade.Number >= 4)
                pen.Line(Shapes.Disc(32, 32, 24), BrassLight, 3);
        });
    }

    static void Timber(ThingPen pen, Grade grade)
    {
        Material[] woods = [Earth.Mix(WoodDark, 0.45f), Wood, Wood.Mix(BrassMid, 0.45f), Wood.Mix(VermilionMid, 0.5f), Lacquer.Mix(VermilionDark, 0.35f)];
        var wood = woods[grade.Number - 1];
        // Grades 1, 2 and 3 have two, three and four planks; higher grades stay at four. The scale
        // below shrinks as planks are added: 0.92, 0.86, 0.80.
        var planks = Math.Min(grade.Number + 1, 4);
        pen.Within(32, 32, 1.04f - planks * 0.06f, () =>
        {
            for (var plank = 0; plank < planks; plank++)
            {
                // Centres the stack on 32 with a step of 14 for planks 13 high. Four planks start
                // at 4, 18, 32 and 46 and end at 59; the straps run from 2 to 61, a little past
                // both sides.
                var y = 32 - planks * 7 + plank * 14;
                pen.Solid($"M0,{y} H64 V{y + 13} H0 Z", wood, 2.5f);
                pen.Line($"M8,{y + 6} H26 M36,{y + 7} H50", wood.Shade, 1.8f);
            }
            if (grade.Number < 3)
                return;
            foreach (var x in new[] { 8, 48 })
                pen.Solid($"M{x},{30 - planks * 7} H{x + 8} V{33 + planks * 7} H{x} Z", grade.Body, 1.5f);
        }, -28);
    }

    static void Horn(ThingPen pen, Grade grade)
    {
        Material[] horns = [Lacquer.Mix(EarthDark, 0.5f), Earth, Parchment, Porcelain, Grade.Of(6).Body];
        // The second horn is drawn first, so it stands behind the main one.
        if (grade.Number >= 3)
            pen.Solid("M33,48 Q58,42 55,3 Q70,30 56,56 Q46,64 36,60 Z", horns[grade.Number - 1], 3);
        pen.Solid("M4,60 Q2,46 12,41 Q36,36 40,2 Q54,32 38,52 Q26,64 4,60 Z", horns[grade.Number - 1], 4);
        pen.Line("M20,42 Q22,52 27,58 M30,34 Q33,44 39,47", horns[grade.Number - 1].Shade, 2.5f);
        if (grade.Number >= 2)
            pen.Solid("M2,62 Q-1,46 10,40 L18,58 Q12,64 2,62 Z", grade.Number == 2 ? Wood : grade.Number == 5 ? Jade : Grade.Gold, 2);
    }

    static void Essence(ThingPen pen)
    {
        // Essence does not pass through Paint, so it has to draw its own halo.
        pen.Halo(VermilionLight.Mix(BrassLight, 0.5f), 0.9f);
        pen.Symbol("flame", 32, 30, 58, new(BrassLight, VermilionLight.Mix(BrassMid, 0.3f), VermilionMid), 3);
        pen.Disc(32, 43, 12, new(SKColors.White, Snow, BrassLight), 3);
    }
}
