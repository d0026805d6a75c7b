/*
 * Makes the two chat bubbles through Bubble, whose painter lays a rounded sheet and then squares
 * off one upper corner.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>The bubbles of the chat. The sharp corner points at the speaker.</summary>
public static class Speech
{
    public static IEnumerable<Sprite> All => [Bubble("speech", Snow.Mix(ParchmentDark, 0.35f), left: true), Bubble("speech.own", BrassLight.Mix(Snow, 0.3f), left: false)];

    static Sprite Bubble(string name, SKColor paper, bool left) => new(name, 44, 40, 16, 16, 2, (canvas, box) =>
    {
        canvas.Fill(Rounded(box, 12), paper);
        // The patch of 15 outreaches the corner radius of 12, so it hides the whole arc and leaves
        // its own radius of 2.
        canvas.Fill(Rounded(SKRect.Create(left ? box.Left : box.Right - 15, box.Top, 15, 15), 2), paper);
    });
}
