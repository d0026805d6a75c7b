/*
 * Builds four 30 by 40 sprites that share one paint routine and differ only in the light handed to
 * it. The sprites are made anew on each read of All, and nothing is drawn until a sprite calls
 * back. A null light leaves out the halo and the pale core and darkens the body.
 */
using static Marrowgate.Art.Kit.Palette;

namespace Marrowgate.Art.Login;

/// <summary>How full a server is: a lantern that is out, or glows green, amber or red.</summary>
public static class ServerStates
{
    public static IEnumerable<Sprite> All => new (string Name, Material? Light)[]
    {
        ("1", null), ("2", Jade), ("3", Brass), ("4", Vermilion),
    }.Select(state => new Sprite($"LoginPanel/{state.Name}", 30, 40, 0, 0, 6, (canvas, box) => Paint(canvas, box, state.Light)));

    static void Paint(SKCanvas canvas, SKRect box, Material? light)
    {
        var (x, y) = (box.MidX, box.MidY + 1);
        if (light is not null)
        {
            // Full strength up to 0.3 of the radius, 6 units, then down to nothing at 20, where
            // the disc ends, so no rim shows.
            using var halo = SKShader.CreateRadialGradient(new(x, y), 20, [light.Light.Fade(0.75f), light.Light.Fade(0)], [0.3f, 1], SKShaderTileMode.Clamp);
            canvas.Fill(Shapes.Disc(x, y, 20), halo);
        }
        canvas.Line(Shapes.Svg(FormattableString.Invariant($"M{x},{box.Top + 1} V{box.Top + 8} M{x},{box.Bottom - 8} V{box.Bottom - 1}")), BrassMid, 2);
        canvas.Solid(Shapes.Rounded(Shapes.Box(x - 11, y - 11, 22, 21), 9), light ?? Lacquer.Mix(EarthDark, 0.35f), 1, 2);
        if (light is not null)
            canvas.Fill(Shapes.Rounded(Shapes.Box(x - 5, y - 7, 10, 13), 5), Snow.Fade(0.55f));
        foreach (var edge in new[] { y - 13, y + 9 })
            canvas.Solid(Shapes.Rounded(Shapes.Box(x - 7, edge, 14, 4), 1.5f), Brass, 0.8f, 1);
    }
}
