/*
 * Crosses thirteen kinds of gear with the grades to give names such as sword.1. Family runs
 * through the kinds within each grade, so sword.1 is followed by spear.1 and not sword.2. Paint
 * adds the glow of the top grade in one place, then hands over to the kind's own method.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Four weapons and nine pieces to wear, each in six grades: better means bigger, brighter, more fittings.</summary>
public static class Equipment
{
    static readonly (string Name, Action<ThingPen, Grade> Paint)[] Kinds =
    [
        ("sword", Weapons.Sword), ("spear", Weapons.Spear), ("bow", Weapons.Bow), ("axe", Weapons.Axe),
        ("armour", Armour.Coat), ("trousers", Armour.Trousers), ("helmet", Armour.Helmet), ("gloves", Armour.Gloves), ("boots", Armour.Boots),
        ("pendant", Ornaments.Pendant), ("belt", Ornaments.Belt), ("seal", Ornaments.Seal), ("banner", Ornaments.Banner),
    ];

    public static readonly Thing[] Family =
    [
        .. from grade in Grade.All from kind in Kinds select new Thing($"{kind.Name}.{grade.Number}", pen => Paint(pen, kind.Paint, grade)),
    ];

    static void Paint(ThingPen pen, Action<ThingPen, Grade> kind, Grade grade)
    {
        // The halo must come before the piece, or it would be painted over it.
        if (grade.Number == 6)
            pen.Halo(BrassLight);
        kind(pen, grade);
    }
}
