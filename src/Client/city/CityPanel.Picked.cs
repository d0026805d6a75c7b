/*
 * Makes an object's picture pulse between white and grey and bob up and down, each in a named
 * routine of its own. Both read the clock through Swing, so they move in step. A call stops the
 * running routine and restores the resting look before it starts a new one.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The object under the player's hand glows and sways.
public sealed partial class CityPanel
{
    const float Pace = 0.05f, Sway = 5;
    static readonly Colour Dim = new(190, 190, 190);

    public void ShowBuildColor(Node obj, bool IsStart)
    {
        var image = obj.Need<Image>("Img");
        StopRoutine(nameof(Glow));
        image.Colour = Colour.White;
        if (IsStart)
            Run(Glow(image), nameof(Glow));
    }

    static IEnumerator<Wait> Glow(Image image)
    {
        while (image != null)
        {
            // At 0.5 seconds into the cycle Swing is 0.5, so a channel going from 255 to 190
            // becomes 222.5, cut to 222.
            image.Colour = Mix(Colour.White, Dim, Swing);
            yield return Wait.Seconds(Pace);
        }
    }

    public void ShowBuildFloat(Node obj, bool IsStart)
    {
        var image = obj.Need("Img");
        StopRoutine(nameof(Float));
        image.Position = Vector2.Zero;
        if (IsStart)
            Run(Float(image), nameof(Float));
    }

    static IEnumerator<Wait> Float(Node image)
    {
        while (image != null)
        {
            image.Position = new(0, Sway * Swing);
            yield return Wait.Seconds(Pace);
        }
    }

    /// <summary>From 0 to 1 and back in two seconds, over and over.</summary>
    static float Swing => 1 - MathF.Abs(1 - (float)(Clock.Now % 2));

    static Colour Mix(Colour from, Colour to, float share) =>
        new((byte)float.Lerp(from.R, to.R, share), (byte)float.Lerp(from.G, to.G, share), (byte)float.Lerp(from.B, to.B, share));
}
