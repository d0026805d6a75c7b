/*
 * Fills the given root with a canvas stretched over it, a picture stretched over that canvas and,
 * added after the picture, one button whose click writes a line to the log.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Desktop;

/// <summary>The scene that the window opens with.</summary>
static class Opening
{
    public static void Build(Node root)
    {
        var canvas = new Node("Canvas", root);
        canvas.Stretch(Vector2.Zero, Vector2.One);
        var dusk = new Node("Dusk", canvas);
        dusk.Stretch(Vector2.Zero, Vector2.One);
        dusk.Add<Image>().Sprite = "title/dusk";
        var button = new Node("Button", canvas) { Size = new(244, 52), Anchored = new(0, -120) };
        button.Add<Image>().Sprite = "button.primary.normal";
        // Get finds the image that the line before has added, so the two can't swap places.
        button.Get<Image>()!.TakesPointer = true;
        button.Add<Button>().Clicked += () => Log.Note("clicked");
        var text = button.Add<Text>();
        (text.Content, text.FontSize, text.Bold, text.Align, text.Colour) = ("升级 Upgrade", 22, true, Align.Centre, new(0x1E, 0x16, 0x14));
    }
}
