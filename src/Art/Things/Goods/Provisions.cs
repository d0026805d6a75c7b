/*
 * Draws the four items that restore stamina, one method for each, without grades or parameters.
 * Family ties them to "stamina.1" to "stamina.4", the names that Paths expects for four
 * consecutive prop numbers. Inside each method the order of calls is the order of layers.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Food and drink that restore strength, from a bun to a roast.</summary>
public static class Provisions
{
    public static readonly Thing[] Family = [new("stamina.1", Bun), new("stamina.2", Tea), new("stamina.3", Gourd), new("stamina.4", Roast)];

    /// <summary>
    /// Shared by Tea and Roast, which call it first so that the steam stays behind the dish.
    /// </summary>
    static void Steam(ThingPen pen) => pen.Line("M22,14 Q18,9 22,3 M33,14 Q29,8 33,1 M44,14 Q40,9 44,3", Snow.Fade(0.75f), 3);

    static void Bun(ThingPen pen)
    {
        pen.Solid("M6,44 Q6,18 32,12 Q58,18 58,44 Q56,52 46,52 H18 Q8,52 6,44 Z", Porcelain, 4);
        pen.Line("M32,14 Q31,24 24,29 M32,14 Q34,24 42,28 M32,14 Q26,17 17,22 M32,14 Q40,17 48,23", EarthLight, 2.2f);
        // Covers the point where the folds drawn above run together.
        pen.Dot(32, 15, 4.5f, VermilionMid);
        pen.Solid("M8,50 H56 L51,59 H13 Z", Grass, 1.5f);
    }

    static void Tea(ThingPen pen)
    {
        Steam(pen);
        // The handle precedes the cup, whose wall then hides both of its ends.
        pen.Bar("M50,29 Q62,28 60,38 Q58,46 47,45", 5, Indigo, 1.2f);
        pen.Solid("M7,21 H53 Q54,50 41,54 H19 Q6,50 7,21 Z", Porcelain, 3);
        pen.Flat("M11,22 H49 L48.5,28 H11.5 Z", GrassDark);
        pen.Line("M10,38 Q16,32 22,38 Q28,44 34,38 Q40,32 49,39", IndigoLight, 3.5f);
        pen.Solid("M4,54 H56 Q53,61 44,61 H16 Q7,61 4,54 Z", Indigo, 1.5f);
    }

    static void Gourd(ThingPen pen)
    {
        pen.Disc(32, 43, 19, Wood.Mix(BrassMid, 0.55f), 4);
        pen.Disc(32, 19, 11.5f, Wood.Mix(BrassMid, 0.55f), 3);
        pen.Solid("M27,2 H37 V11 H27 Z", Lacquer, 1);
        // The cord hides the join of the two discs: the lower one starts at 24 and the upper one
        // ends at 30.5.
        pen.Bar("M22,28 H42", 6, Vermilion, 1.5f);
        pen.Bar("M41,28 Q52,32 50,44", 3.5f, Vermilion, 1);
        pen.Solid("M32,33 L42,43 L32,53 L22,43 Z", Vermilion, 1.5f);
        pen.Dot(32, 43, 3.5f, BrassLight);
    }

    static void Roast(ThingPen pen)
    {
        Steam(pen);
        pen.Solid("M2,46 H62 Q58,59 44,60 H20 Q6,59 2,46 Z", Porcelain, 2);
        pen.Line("M8,51 H56", IndigoLight, 3);
        // The bone is drawn before the meat, which covers its inner end.
        pen.Bar("M48,28 L57,18", 6, Porcelain, 1);
        pen.Solid("M8,47 Q6,24 26,19 Q44,14 53,27 Q58,37 53,47 Z", Wood.Mix(VermilionMid, 0.4f).Mix(BrassMid, 0.3f), 4);
        pen.Line("M20,28 Q26,23 33,23", BrassLight, 3.5f);
        pen.Solid("M27,47 Q25,33 38,33 Q49,35 48,47 Z", Wood.Mix(VermilionMid, 0.35f).Mix(BrassMid, 0.45f), 2);
    }
}
