/*
 * Builds small sprites with lettering on them. All draws each sign twice from one table, in Jade
 * under its plain name and in Vermilion under a name with an underscore, then adds three round
 * badges from Times.
 */
using Marrowgate.Art.Letters;
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Signs;

/// <summary>The digits that fly up from fights: green for healing, red for losses. All have the same size.</summary>
public static class Numbers
{
    const float Width = 22, Height = 32;

    /// <summary>
    /// The second value ends up in the sprite's path, so "+" gives ArtWord/add and ArtWord/_add.
    /// </summary>
    static readonly (string Sign, string Name)[] Signs = [.. Enumerable.Range(0, 10).Select(digit => ($"{digit}", $"{digit}")), ("-", "-"), ("+", "add"), ("x", "x")];

    public static IEnumerable<Sprite> All =>
    [
        .. Signs.Select(sign => Glyph($"ArtWord/{sign.Name}", sign.Sign, Jade)),
        .. Signs.Select(sign => Glyph($"ArtWord/_{sign.Name}", sign.Sign, Vermilion)),
        .. new[] { (2, Jade), (5, Indigo), (10, Vermilion) }.Select(badge => Times(badge.Item1, badge.Item2)),
    ];

    static Sprite Glyph(string name, string sign, Material color) => new(name, Width, Height, 0, 0, 0, (canvas, box) =>
    {
        var shape = Lettering.Outline(sign, Lettering.Sans, 33, box.MidX, box.Top + 27.5f);
        // Inked before the fill, which then covers the part of the line inside the shape.
        canvas.Line(shape, Ink, 4.5f);
        canvas.Fill(shape, Surface.Down(shape.Bounds, color.Light.Mix(Snow, 0.75f), color.Light.Mix(Snow, 0.2f), color.Light));
    });

    /// <summary>A burst that says how many times a gift counts.</summary>
    static Sprite Times(int factor, Material color) => new($"UnionPanel/X{factor}", 64, 64, 0, 0, 5, (canvas, box) =>
    {
        var burst = Shapes.Svg(string.Concat(Enumerable.Range(0, 24).Select(i =>
        {
            // Steps of 15 degrees, clockwise from the top; radii 31 and 25 alternate, giving
            // twelve points that stay inside the 64-pixel box.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24);
            var reach = i % 2 == 0 ? 31 : 25;
            // Invariant, because a decimal comma would split one coordinate into two in the path
            // data.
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
