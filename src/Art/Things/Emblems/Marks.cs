/*
 * Turns three tables into named drawings: round troop badges, plain signs for works, and layered
 * signs for buttons. Family walks the tables once, when the class is initialised, and gives every
 * entry a prefixed name and a delegate that paints it. Troop and Store hold the drawings that need
 * several steps. Shapes are laid out round 32,32 on a square about 64 wide.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>What a troop is doing, and the buttons in the ring around a building.</summary>
public static class Marks
{
    static readonly (string Name, string Symbol, Material Color)[] Troops =
    [
        ("stalemate", "chain", Steel), ("march", "boot", Jade), ("gather", "grain", Brass), ("fight", "swords", Vermilion), ("rest", "tent", Indigo), ("guard", "shield", Steel),
    ];

    /// <summary>
    /// Later calls paint over earlier ones, so the main sign comes first, often a little up and to
    /// the left, and a badge follows near its lower right corner.
    /// </summary>
    static readonly (string Name, Action<ThingPen> Paint)[] Buttons =
    [
        ("upgrade", pen => { pen.Icon("city", 27, 34, 54); pen.Symbol("up", 47, 40, 38, Grade.Gold, 2.5f); }),
        ("info", pen => pen.Icon("info", 32, 32, 60)),
        ("train", pen => { pen.Icon("sword", 29, 31, 58); pen.Symbol("plus", 47, 47, 28, Jade, 2); }),
        ("heal", pen => { pen.Icon("heart", 32, 32, 60); pen.Symbol("plus", 32, 30, 30, Porcelain, 1.5f); }),
        ("research", pen => { pen.Icon("book", 28, 30, 54); pen.Icon("search", 43, 42, 42); }),
        ("speed", pen => { pen.Icon("speedup", 25, 32, 58); pen.Symbol("chevrons", 47, 41, 33, Jade, 2); }),
        ("ask", pen => pen.Symbol("hand", 32, 32, 60, new(BrassLight.Mix(Snow, 0.5f), BrassLight.Mix(Snow, 0.1f), BrassMid), 3)),
        ("help", pen => { pen.Symbol("people", 29, 28, 56, Jade, 2); pen.Icon("heart", 46, 46, 34); }),
        ("move", pen => pen.Symbol("moves", 32, 32, 62, Brass, 2.5f)),
        ("store", Store),
        ("skin", pen => { pen.Icon("city", 29, 30, 54); pen.Symbol("brush", 45, 41, 40, Grade.Gold, 2); }),
        ("forge", pen => { pen.Symbol("anvil", 32, 40, 58, Steel, 2.5f); pen.Symbol("flame", 38, 14, 28, Vermilion.Mix(BrassLight, 0.25f), 2); }),
        ("trade", pen => pen.Symbol("scales", 32, 32, 62, Brass, 1.5f)),
        ("recruit", pen => { pen.Icon("scroll", 27, 30, 54); pen.Symbol("person", 45, 43, 34, Indigo, 2); }),
        ("cancel", pen => pen.Icon("cross", 32, 32, 60)),
    ];

    static readonly (string Name, string Icon)[] Works = [("infantry", "sword"), ("archers", "bow"), ("riders", "horse"), ("siege", "siege"), ("hospital", "heart"), ("academy", "book")];

    /// <summary>
    /// Static fields are initialised in the order they are written, so Family must stay below the
    /// three tables; above them it would read a null table and the class would fail to initialise.
    /// </summary>
    public static readonly Thing[] Family =
    [
        .. Troops.Select(troop => new Thing($"troop.{troop.Name}", pen => Troop(pen, troop.Symbol, troop.Color))),
        .. Works.Select(work => new Thing($"work.{work.Name}", pen => pen.Icon(work.Icon, 32, 32, 62))),
        .. Buttons.Select(button => new Thing($"do.{button.Name}", button.Paint)),
    ];

    static void Troop(ThingPen pen, string symbol, Material color)
    {
        // Radius 31 under radius 28 leaves a pale rim 3 wide.
        pen.Disc(32, 32, 31, color.Mix(Snow, 0.3f), 0);
        pen.Disc(32, 32, 28, color, 2);
        // Steel and Brass take a dark sign, other colours a snow one: "gather" on Brass gets Ink,
        // "march" on Jade gets Snow.
        pen.Mark(symbol, 32, 32, 38, color == Steel || color == Brass ? Ink : Snow);
    }

    static void Store(ThingPen pen)
    {
        pen.Solid("M6,18 H58 V60 H6 Z", Wood, 2.5f);
        pen.Line("M12,54 L52,26", WoodDark, 6);
        pen.Solid("M3,12 H61 V22 H3 Z", Wood.Mix(BrassMid, 0.35f), 2);
        pen.Solid("M3,54 H61 V62 H3 Z", Wood.Mix(BrassMid, 0.35f), 2);
        pen.Icon("down", 32, 20, 40);
    }
}
