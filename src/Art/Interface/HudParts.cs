using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;

namespace Marrowgate.Art.Interface;

/// <summary>What only the main screen over city and field is built of.</summary>
public static class HudParts
{
    const float EdgeShade = 0.5f;

    public static readonly Sprite[] All =
    [
        // Darker edges, on which small white words can be read.
        new("hud.above", 8, 110, 0, 0, 0, (canvas, box) => canvas.Fill(Rounded(box, 0), Surface.Down(box, Ink.Fade(EdgeShade), Ink.Fade(0)))),
        new("hud.below", 8, 160, 0, 0, 0, (canvas, box) => canvas.Fill(Rounded(box, 0), Surface.Down(box, Ink.Fade(0), Ink.Fade(EdgeShade)))),
        // The way to the city and to the field.
        new("CityPanel/1", 108, 108, 0, 0, 8, (canvas, box) => PaintSwitch(canvas, box, "city")),
        new("CityPanel/2", 108, 108, 0, 0, 8, (canvas, box) => PaintSwitch(canvas, box, "field")),
    ];

    static void PaintSwitch(SKCanvas canvas, SKRect box, string icon)
    {
        var (rim, inside) = (Disc(box.MidX, box.MidY, 54), Disc(box.MidX, box.MidY, 47));
        canvas.Shadow(rim, 6, 0.6f);
        canvas.Solid(rim, Brass, 1.2f, 2);
        canvas.Fill(inside, Surface.Down(box.Shrink(7), JadeMid, JadeDark));
        canvas.Hollow(inside, 5, 0.5f);
        Icons.Draw(canvas, icon, box.MidX, box.MidY - 8, 64);
    }
}
