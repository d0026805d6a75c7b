/*
 * Draws nine VIP tokens, four currency coins and the lantern slip. A VIP value is split into two
 * parts: the group of three sets shape, field colour and crown size, and the place within the
 * group sets the metal. The coins share one method and differ by the symbol and colour in Coins,
 * which must be set before Family reads it.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>VIP tokens, and coins of the small currencies.</summary>
public static class Tokens
{
    static readonly (string Name, string Symbol, Material Color)[] Coins =
        [("friend", "heart", Vermilion), ("union", "banner", Indigo), ("prosperity", "house", Jade), ("wastes", "mountain", Earth)];

    public static readonly Thing[] Family =
    [
        .. Enumerable.Range(1, 9).Select(value => new Thing($"vip.{value}", pen => Vip(pen, value))),
        .. Coins.Select(coin => new Thing($"currency.{coin.Name}", pen => Coin(pen, coin.Symbol, coin.Color))),
        new("currency.lantern", LanternSlip),
    ];

    /// <summary>Round, eight-sided, star-shaped; each in copper, silver and gold.</summary>
    static void Vip(ThingPen pen, int value)
    {
        // Cycles through grades 2, 3 and 4 for copper, steel and gold: value 1 gives 2, value 3
        // gives 4, and value 4 starts again at 2.
        var metal = Grade.Of((value - 1) % 3 + 2).Body;
        if (value == 9)
            pen.Halo(BrassLight);
        var shape = value switch
        {
            <= 3 => Shapes.Disc(32, 32, 27),
            <= 6 => Shapes.Svg("M20,3 H44 L61,20 V44 L44,61 H20 L3,44 V20 Z"),
            _ => Shapes.Svg("M32,-1 L42,9 L56,8 L55,22 L65,32 L55,42 L56,56 L42,55 L32,65 L22,55 L8,56 L9,42 L-1,32 L9,22 L8,8 L22,9 Z"),
        };
        pen.Solid(shape, metal, 3);
        pen.Disc(32, 32, value <= 3 ? 18 : 20, value <= 3 ? Indigo : value <= 6 ? Jade : Vermilion, 2);
        pen.Symbol("crown", 32, 31, value <= 3 ? 25 : 29, Grade.Gold, 1.5f);
    }

    /// <summary>What is drawn at the lantern fair: a slip on a cord.</summary>
    static void LanternSlip(ThingPen pen)
    {
        // The slip drawn next covers the ends of the cord.
        pen.Bar("M25,9 Q32,-4 39,9", 4, Vermilion, 1);
        pen.Solid("M20,6 H44 L54,17 V62 H10 V17 Z", Parchment, 3);
        pen.Line("M22,12 H42 L48.5,19 V56.5 H15.5 V19 Z", VermilionMid, 2);
        pen.Icon("lantern", 32, 37, 37);
    }

    static void Coin(ThingPen pen, string symbol, Material color)
    {
        pen.Disc(32, 32, 28, color, 3);
        pen.Line(Shapes.Disc(32, 32, 22.5f), color.Light.Mix(Snow, 0.3f), 2);
        // True means that the mark must be dark, not that the coin is. Red and green add up to at
        // most 510, and above 300 the coin counts as light enough for Ink; blue is left out.
        var dark = color.Base.Red + color.Base.Green > 300;
        pen.Mark(symbol, 32, 32, 29, dark ? Ink : Snow);
    }
}
