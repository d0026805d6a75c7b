/*
 * Paints one sprite: a glow with 20 faint rays, 18 degrees apart, that fades out at its foot.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>The light behind an emblem, which fades into the dark panel below it.</summary>
public static class Showcase
{
    const int Rays = 20;

    public static readonly Sprite Light = new("showcase", 420, 250, 0, 0, 0, (canvas, box) =>
    {
        var middle = new SKPoint(box.MidX, box.Top + 102);
        // The layer keeps the fade below to this picture; without it, DstIn would also thin what
        // the canvas already holds.
        canvas.SaveLayer();
        canvas.ClipRect(box);
        canvas.Fill(Rounded(box, 3), SKShader.CreateRadialGradient(middle, 250, [IndigoLight.Mix(ParchmentDark, 0.2f), IndigoDark, IndigoDark.Mix(Ink, 0.7f)], [0, 0.6f, 1], SKShaderTileMode.Clamp));
        for (int ray = 0; ray < Rays; ray++)
            canvas.Fill(Svg("M0,0 L-22,-280 H22 Z").Turned(ray * 360f / Rays, 0, 0).Moved(middle.X, middle.Y), Snow.Fade(0.035f));
        // DstIn keeps the painted colours and multiplies their alpha by the shader's, so Ink's own
        // colour is not seen.
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = Down(box, Ink, Ink, Ink, Ink.Fade(0.7f), Ink.Fade(0)) };
        canvas.DrawRect(box, fade);
        canvas.Restore();
    });
}
