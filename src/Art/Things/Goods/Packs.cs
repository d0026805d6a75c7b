/*
 * Draws six resources in seven sizes, named like "wood.3". Size 1 is the bare icon; from size 2
 * on, Paint draws a heap of the resource and then a container over its foot, so the two are chosen
 * independently. Heap has its own pictures for food and wood, and stacks four copies of Piece for
 * the other kinds. Family holds callbacks only, and the drawing happens when a pen is passed in.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Resources: the plain sign (1), then six packs: sack, basket, crate, cart, coffer, gilded barge.</summary>
public static class Packs
{
    /// <summary>
    /// Each word serves twice: as the first half of the thing's name and as the icon name given to
    /// the pen. It must stand above Family, which reads it while the class is being initialised.
    /// </summary>
    static readonly string[] Kinds = ["food", "wood", "stone", "iron", "coin", "ruby"];
    static readonly Material Straw = new(ParchmentDark, BrassMid.Mix(EarthLight, 0.5f), BrassDark);

    public static readonly Thing[] Family =
    [
        .. from kind in Kinds from size in Enumerable.Range(1, 7) select new Thing($"{kind}.{size}", pen => Paint(pen, kind, size)),
    ];

    static void Paint(ThingPen pen, string kind, int size)
    {
        if (size == 1)
        {
            pen.Icon(kind, 32, 32, 64);
            return;
        }
        if (size == 7)
            pen.Halo(BrassLight);
        // Lifts the heap so that its foot meets the container's rim. The food mound ends at 46;
        // centred on 22 instead of 32 it ends at 36, where the sack begins. The barge sits lower
        // in the middle and needs a lift of only 8.
        pen.Within(32, size == 7 ? 24 : 22, 1, () => Heap(pen, kind));
        // Size 1 has already returned, so the last arm is reached by size 7.
        Action<ThingPen> container = size switch { 2 => Sack, 3 => Basket, 4 => Crate, 5 => Cart, 6 => Coffer, _ => Barge };
        container(pen);
    }

    static void Heap(ThingPen pen, string kind)
    {
        if (kind == "food")
        {
            pen.Solid("M7,46 Q10,14 32,13 Q54,14 57,46 Z", Porcelain, 3);
            pen.Bar("M40,28 L52,10", 5, Vermilion, 1.2f);
            pen.Line("M21,28 L24,26 M31,22 L34,23 M41,29 L43,27 M27,35 L30,34 M36,37 L39,38 M15,38 L18,37 M47,37 L49,39", EarthLight, 2.2f);
            return;
        }
        if (kind == "wood")
        {
            // The two leaning trunks come first and the upright one covers where they meet.
            foreach (var (x, y, turn) in new[] { (16, 30, -12), (48, 30, 12), (32, 25, 0) })
                pen.Within(x, y, 1, () => Trunk(pen), turn);
            return;
        }
        // Runs from back to front: top, both sides, then the lowest piece over the others.
        foreach (var (x, y) in new[] { (32, 18), (15, 30), (49, 30), (32, 35) })
            Piece(pen, kind, x, y);
    }

    static void Piece(ThingPen pen, string kind, float x, float y)
    {
        // The three branches give pieces of like width: the ingot is 60 units wide and 60 * 0.46
        // is 27.6, the coin is 26 across, and the icons of stone and ruby are asked for at 27.
        if (kind == "iron")
            pen.Within(x, y, 0.46f, () => Ingot(pen));
        else if (kind == "coin")
            Coin(pen, x, y, 13);
        else
            pen.Icon(kind, x, y, 27);
    }

    static void Trunk(ThingPen pen)
    {
        pen.Solid("M23,14 H41 V54 H23 Z", Wood.Mix(BrassMid, 0.15f), 3);
        pen.Line("M29,26 V38 M35,23 V32", WoodDark, 2);
        // The cut face goes on after the bark so that it hides the trunk's flat top edge.
        pen.Solid("M23,14 A9,6 0 0 1 41,14 A9,6 0 0 1 23,14 Z", Parchment, 1);
        pen.Dot(32, 14, 2.4f, WoodLight);
    }

    static void Ingot(ThingPen pen)
    {
        pen.Solid("M14,14 H50 L62,50 H2 Z", Steel.Mix(IndigoMid, 0.35f), 0);
        pen.Flat("M14,14 H50 L54,26 H10 Z", Steel.Light);
    }

    static void Sack(ThingPen pen)
    {
        pen.Solid("M12,36 H52 Q62,48 55,60 H9 Q2,48 12,36 Z", new(ParchmentDark, EarthLight, EarthDark), 3);
        pen.Bar("M12,35 Q32,40 52,35", 7, Parchment);
    }

    static void Basket(ThingPen pen)
    {
        pen.Solid("M5,36 H59 L52,61 H12 Z", Straw, 2);
        pen.Line("M9,44 L55,44 M11,52 L53,52 M18,40 L21,59 M32,40 V59 M46,40 L43,59", BrassDark, 2.4f);
        pen.Bar("M6,36 H58", 7, Straw);
    }

    static void Crate(ThingPen pen)
    {
        pen.Solid("M5,34 H59 V61 H5 Z", Wood, 2);
        pen.Line("M12,40 L52,56", WoodDark, 6);
        pen.Solid("M3,33 H61 V40 H3 Z", Wood.Mix(BrassMid, 0.35f), 1.5f);
        pen.Solid("M3,55 H61 V62 H3 Z", Wood.Mix(BrassMid, 0.35f), 1.5f);
    }

    static void Cart(ThingPen pen)
    {
        pen.Bar("M46,42 L62,34", 4.5f, Wood, 1);
        pen.Solid("M2,33 H56 L51,49 H7 Z", Vermilion, 2.5f);
        // The wheels follow the body because they overlap its lower edge.
        foreach (var x in new[] { 16, 42 })
        {
            pen.Disc(x, 51, 11, Wood.Mix(BrassMid, 0.3f), 2);
            pen.Dot(x, 51, 6.5f, LacquerDark);
            pen.Dot(x, 51, 3, BrassLight);
        }
    }

    static void Coffer(ThingPen pen)
    {
        pen.Solid("M4,35 H60 L57,62 H7 Z", Vermilion, 2.5f);
        foreach (var x in new[] { 10, 46 })
            pen.Solid($"M{x},36 H{x + 8} V61 H{x} Z", Grade.Gold, 1.2f);
        pen.Solid("M2,32 H62 V40 H2 Z", Grade.Gold, 2);
        pen.Gem(32, 49, 7, Jade);
    }

    static void Barge(ThingPen pen)
    {
        pen.Solid("M-2,18 Q6,14 9,20 Q10,34 20,36 H44 Q54,34 55,20 Q58,14 66,18 Q62,22 62,34 Q58,60 42,62 H22 Q6,60 2,34 Q2,22 -2,18 Z", Grade.Gold, 3);
        pen.Line("M6,42 Q12,52 24,52 H40 Q52,52 58,42", VermilionMid, 5);
        pen.Gem(32, 52, 6.5f, Jade);
    }

    /// <summary>The kit's coin, simplified for heaps.</summary>
    public static void Coin(ThingPen pen, float x, float y, float radius)
    {
        pen.Disc(x, y, radius, Grade.Gold, 2);
        // The square hole is 18 units wide in a coin of radius 32, so it shrinks with the coin: at
        // radius 13 it is about 7.3.
        pen.Within(x, y, radius / 32, () => pen.Flat("M23,23 H41 V41 H23 Z", LacquerDark));
    }
}
