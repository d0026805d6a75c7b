/*
 * Draws three star-shaped badges, X2, X5 and X10, each a brass burst under a coloured disc with
 * its factor on top.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Signs;

/// <summary>Bursts that say how many times a gift counts.</summary>
public static class Bursts
{
    public static IEnumerable<Sprite> All => [Times(2, Jade), Times(5, Indigo), Times(10, Vermilion)];

    static Sprite Times(int factor, Material color) => new($"UnionPanel/X{factor}", 64, 64, 0, 0, 5, (canvas, box) =>
    {
        var burst = Shapes.Svg(string.Concat(Enumerable.Range(0, 24).Select(i =>
        {
            // Starts at the top and goes clockwise, with reaches of 31 and 25 in turn, which makes
            // twelve points.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24);
            var reach = i % 2 == 0 ? 31 : 25;
            // Invariant, because a decimal comma would break the path's numbers.
            return FormattableString.Invariant($"{(i == 0 ? 'M' : 'L')}{box.MidX + reach * sin},{box.MidY - reach * cos} ");
        })) + "Z");
        canvas.Shadow(burst, 3);
        canvas.Solid(burst, Brass, 1, 2);
        canvas.Solid(Shapes.Disc(box.MidX, box.MidY, 20.5f), color, 0.8f, 1.5f);
        var words = Lettering.Outline($"x{factor}", Lettering.Sans, factor < 10 ? 23 : 19, box.MidX, box.MidY + (factor < 10 ? 8 : 6.5f));
        canvas.Line(words, Ink.Fade(0.7f), 2.5f);
        canvas.Fill(words, Snow);
    });
}
