/*
 * Paints one medallion for each row of All: a gold rosette, a coloured disc and a symbol on top.
 * Family builds the Things once, and their lambdas call Paint when drawn. All must stay above
 * Family, which reads it during initialisation, while Rosette may follow because only Paint uses
 * it.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Large medallions for the notice that a new function has opened, in the order of its pictures.</summary>
public static class Functions
{
    static readonly (string Name, string Symbol, Material Color)[] All =
    [
        ("union", "banner", Vermilion), ("works", "hammer", Wood), ("fame", "crown", Indigo), ("friend-shop", "heart", Vermilion), ("visit", "house", Jade), ("world", "mountain", Grass),
        ("trade-post", "scales", Brass), ("caravan", "cart", Wood), ("wilds", "tree", Grass), ("fort", "tent", Lacquer), ("monster", "bull", Vermilion), ("arena", "swords", Indigo),
        ("aid", "hand", Jade), ("library", "book", Indigo), ("ruins", "gate", Stone), ("smithy", "anvil", Lacquer), ("adventure", "boot", Jade), ("challenge", "fist", Vermilion),
    ];

    public static readonly Thing[] Family =
    [
        .. All.Select(function => new Thing($"opened.{function.Name}", pen => Paint(pen, function.Symbol, function.Color))),
    ];

    /// <summary>
    /// Joins a disc with eight petals set 45 degrees apart. Each petal's centre is 21 from the
    /// middle and its radius 12.5, so the tips reach 33.5.
    /// </summary>
    static readonly SKPath Rosette = Enumerable.Range(0, 8).Aggregate(Shapes.Disc(32, 32, 28),
        (plate, leaf) => plate.Op(Shapes.Disc(32, 11, 12.5f).Turned(leaf * 45, 32, 32), SKPathOp.Union));

    static void Paint(ThingPen pen, string symbol, Material color)
    {
        pen.Solid(Rosette, Grade.Gold, 2.5f);
        pen.Disc(32, 32, 25, color, 2.5f);
        // Only trade-post and ruins come here, the rows with Brass and Stone; they get an ink mark
        // in place of the porcelain symbol.
        if (color == Brass || color == Stone)
            pen.Mark(symbol, 32, 32, 35, Ink);
        else
            pen.Symbol(symbol, 32, 32, 35, Porcelain, 1.5f);
    }
}
