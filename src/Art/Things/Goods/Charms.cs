using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Things;

/// <summary>Moving the city, shielding it, and talismans that strengthen for a while.</summary>
public static class Charms
{
    static readonly (string Name, string Symbol, Material Ring)[] Moves =
        [("random", "wind", Indigo), ("chosen", "eye", Jade), ("union", "people", Vermilion), ("home", "heart", Brass)];

    static readonly (string Name, string Symbol)[] Powers =
        [("attack", "sword"), ("defence", "shield"), ("health", "heart"), ("march", "horse"), ("gather", "grain"), ("load", "bag"), ("scout", "eye"), ("train", "drum")];

    public static readonly Thing[] Family =
    [
        .. Moves.Select((move, i) => new Thing($"teleport.{move.Name}", pen => Teleport(pen, move.Symbol, move.Ring))),
        .. Enumerable.Range(1, 4).Select(length => new Thing($"peace.{length}", pen => Peace(pen, length))),
        .. Powers.Select(power => new Thing($"buff.{power.Name}.1", pen => Talisman(pen, power.Symbol, false))),
        .. Powers.Select(power => new Thing($"buff.{power.Name}.2", pen => Talisman(pen, power.Symbol, true))),
    ];

    static void Teleport(ThingPen pen, string symbol, Material ring)
    {
        pen.Disc(34, 30, 29, Grade.Gold, 2.5f);
        pen.Disc(34, 30, 23.5f, ring, 2);
        pen.Line("M17,38 Q12,20 28,13 Q46,8 52,24 M51,24 Q56,42 39,48 Q30,50 24,46", ring.Light.Mix(Snow, 0.45f), 3);
        pen.Symbol("house", 34, 29, 31, Porcelain, 1.5f);
        pen.Disc(14, 49, 14, Parchment, 2);
        pen.Mark(symbol, 14, 49, 19, ring == Brass ? VermilionMid : ring.Shade);
    }

    static void Peace(ThingPen pen, int length)
    {
        var grade = Grade.Of(length + 1);
        if (length == 4)
            pen.Halo(BrassLight, 0.6f);
        const string shape = "M32,2 Q45,9 60,9 V31 Q58,52 32,63 Q6,52 4,31 V9 Q19,9 32,2 Z";
        pen.Solid(shape, grade.Body, 3);
        pen.Within(32, 32, 0.8f, () => pen.Solid(shape, length == 1 ? Wood : length == 3 ? Vermilion : Indigo, 2));
        pen.Symbol("lotus", 32, 31, 36, Porcelain, 1.5f);
    }

    static void Talisman(ThingPen pen, string symbol, bool strong) => pen.Turned(8, () =>
    {
        var paper = strong ? Vermilion : new Material(Snow, BrassLight.Mix(Snow, 0.3f), BrassMid);
        var sign = strong ? BrassLight : VermilionDark;
        pen.Solid("M9,3 H55 V57 L47,62 L40,57 L32,62 L24,57 L17,62 L9,57 Z", paper, 2);
        pen.Line("M13.5,9 V52.5 H50.5 V9", sign, strong ? 2.4f : 1.5f);
        pen.Mark(symbol, 32, 32, 32, sign);
        pen.Solid("M5,0 H59 V9 H5 Z", strong ? Grade.Gold : Vermilion, 2);
        if (strong)
            pen.Gem(32, 4.5f, 6, Jade);
    });
}
