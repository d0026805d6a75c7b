/*
 * Draws paper talismans in two strengths, buff.attack.1 and buff.attack.2 for example, from one
 * table of powers. Family lists the weak ones first and then the strong. Talisman paints both and
 * uses the flag to swap colours, thicken the border and add a gem.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Talismans that strengthen for a while.</summary>
public static class Charms
{
    static readonly (string Name, string Symbol)[] Powers =
        [("attack", "sword"), ("defence", "shield"), ("march", "horse"), ("gather", "grain"), ("scout", "eye"), ("train", "drum")];

    public static readonly Thing[] Family =
    [
        .. Powers.Select(power => new Thing($"buff.{power.Name}.1", pen => Talisman(pen, power.Symbol, false))),
        .. Powers.Select(power => new Thing($"buff.{power.Name}.2", pen => Talisman(pen, power.Symbol, true))),
    ];

    static void Talisman(ThingPen pen, string symbol, bool strong) => pen.Turned(8, () =>
    {
        var paper = strong ? Vermilion : new Material(Snow, BrassLight.Mix(Snow, 0.3f), BrassMid);
        // Paper and sign swap roles: dark red on pale paper when weak, light brass on red when
        // strong, so the sign stands out on either.
        var sign = strong ? BrassLight : VermilionDark;
        pen.Solid("M9,3 H55 V57 L47,62 L40,57 L32,62 L24,57 L17,62 L9,57 Z", paper, 2);
        pen.Line("M13.5,9 V52.5 H50.5 V9", sign, strong ? 2.4f : 1.5f);
        pen.Mark(symbol, 32, 32, 32, sign);
        // The top strip comes last and ends at 9, where the open border begins, so it closes the
        // frame.
        pen.Solid("M5,0 H59 V9 H5 Z", strong ? Grade.Gold : Vermilion, 2);
        if (strong)
            pen.Gem(32, 4.5f, 6, Jade);
    });
}
