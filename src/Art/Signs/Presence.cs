/*
 * Draws two beads with one routine: name 1 is lit and name 2 is dull, and only the lit one gets a
 * halo and the brighter rim.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Signs;

/// <summary>Whether a member of the union is there: a lit bead or a dull one.</summary>
public static class Presence
{
    public static IEnumerable<Sprite> All => [Bead("1", Jade, true), Bead("2", Lacquer.Mix(EarthDark, 0.4f), false)];

    static Sprite Bead(string name, Material color, bool lit) => new($"UnionPanel/UnionMeb/GreenPoint{name}", 20, 20, 0, 0, 5, (canvas, box) =>
    {
        if (lit)
        {
            // Full strength up to 0.4 of the radius, 5.6, then fading out at 14; the rim drawn
            // next covers the even part.
            using var halo = SKShader.CreateRadialGradient(new(box.MidX, box.MidY), 14, [color.Light.Fade(0.8f), color.Light.Fade(0)], [0.4f, 1], SKShaderTileMode.Clamp);
            canvas.Fill(Shapes.Disc(box.MidX, box.MidY, 14), halo);
        }
        canvas.Fill(Shapes.Disc(box.MidX, box.MidY, 8.5f), lit ? BrassMid : BrassDark);
        canvas.Solid(Shapes.Disc(box.MidX, box.MidY, 6), color, 1, 1.5f);
    });
}
