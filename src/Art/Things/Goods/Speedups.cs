/*
 * Draws hourglasses for five kinds of speedup in five length classes, named like "speed.build.3".
 * Length turns a duration into its class, and Paths uses it to choose the picture for a given
 * number of seconds. Paint places the hourglass and, where the kind has a symbol, a badge over its
 * lower left corner. Hourglass makes the frame richer as the class rises.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Hourglasses: the colour and the badge say what they speed up, the frame says how long.</summary>
public static class Speedups
{
    /// <summary>
    /// An empty symbol means no badge. Paths repeats these names, so both lists must agree.
    /// </summary>
    static readonly (string Name, Material Color, string Symbol)[] Kinds =
        [("any", Brass, ""), ("build", Wood, "hammer"), ("train", Vermilion, "sword"), ("research", Indigo, "book"), ("heal", Jade, "plus")];

    static readonly Material Glass = new(Snow, Snow.Mix(Water, 0.3f), Snow.Mix(Water, 0.6f));

    public static readonly Thing[] Family =
    [
        .. from kind in Kinds from length in Enumerable.Range(1, 5)
        select new Thing($"speed.{kind.Name}.{length}", pen => Paint(pen, kind.Color, kind.Symbol, length)),
    ];

    /// <summary>Minutes, up to an hour, hours, up to a day, days.</summary>
    public static int Length(int seconds) => seconds switch { <= 600 => 1, <= 3600 => 2, <= 28800 => 3, <= 86400 => 4, _ => 5 };

    static void Paint(ThingPen pen, Material color, string symbol, int length)
    {
        if (length == 5)
            pen.Halo(BrassLight);
        // A badge takes room on the left, so the glass moves 3 units to the right. The scale grows
        // from 0.855 for class 1 to 0.995 for class 5.
        pen.Within(symbol == "" ? 32 : 35, 32, 0.82f + length * 0.035f, () => Hourglass(pen, color, length));
        if (symbol == "")
            return;
        pen.Disc(15, 47, 15.5f, color.Mix(LacquerDark, 0.15f), 2.5f);
        pen.Line(Shapes.Disc(15, 47, 14.3f), ParchmentLight, 2.2f);
        pen.Mark(symbol, 15, 47, 19.5f, Snow);
    }

    static void Hourglass(ThingPen pen, Material color, int length)
    {
        pen.Solid("M16,10 H48 Q48,26 36.5,32 Q48,38 48,54 H16 Q16,38 27.5,32 Q16,26 16,10 Z", Glass);
        pen.Flat("M20,20 H44 Q40,28 32,32 Q24,28 20,20 Z", BrassMid);
        pen.Flat("M19,54 Q23,41 32,40 Q41,41 45,54 Z", BrassMid);
        pen.Line("M32,30 V42", BrassMid, 2.5f);
        if (length >= 2)
            pen.Bar("M11,12 V52 M53,12 V52", 5, length == 2 ? Wood : Grade.Gold, 1);
        var plates = length >= 4 ? "M4,9 H60" : "M12,9 H52";
        pen.Bar(plates, 9, color, 2);
        // Reuses the top plate at the bottom by changing its height: "M4,9 H60" becomes "M4,55
        // H60". This works only while ",9" occurs once in the path, as the height.
        pen.Bar(plates.Replace(",9", ",55"), 9, color, 2);
        if (length < 4)
            return;
        foreach (var y in new[] { 9, 55 })
            pen.Gem(32, y, 6, length == 5 ? Vermilion : Jade);
    }
}
