/*
 * Makes the sprites for floating numbers by crossing each sign with two looks, a folder and a
 * material. Signs holds the outlines, built once from pen strokes in a cell of 22 by 32; All joins
 * them with the looks, and Paint inks and fills the result when a sprite is drawn.
 */
using static Marrowgate.Art.Kit.Palette;
using static Marrowgate.Art.Kit.Shapes;
using static Marrowgate.Art.Kit.Surface;

namespace Marrowgate.Art.Interface;

/// <summary>The digits that float over troops, "ArtWord/3" in green and "ArtWord/_3" in red: 22 wide, 32 high, no gaps between them.</summary>
public static class Digits
{
    /// <summary>
    /// The 9 is the 6 turned half round about (11, 16), the middle of the cell, so the start at
    /// (15.5, 6.5) lands at (6.5, 25.5). It has its own copy of the strokes: reshape both together.
    /// </summary>
    static readonly (string Name, SKPath Shape)[] Signs =
    [
        .. new (string Name, string Strokes)[]
        {
            ("0", "M11,6 C15.5,6 17.5,10 17.5,16 C17.5,22 15.5,26 11,26 C6.5,26 4.5,22 4.5,16 C4.5,10 6.5,6 11,6 Z"),
            ("1", "M6.5,10 L12,6 V26"),
            ("2", "M5,11.5 C5,3.5 17,4 17,11 C17,16 5.5,20 5,26 H17.5"),
            ("3", "M5.5,8 C9,4.5 16.5,5 16.5,10.5 C16.5,14 13.5,15.5 9.5,15.5 C14,15.5 17.5,17 17.5,20.5 C17.5,27 8,27.5 4.5,23.5"),
            ("4", "M14,26 V6 L4.5,20 H18"),
            ("5", "M16.5,6 H7 L6,14.5 C10,12 17.5,13 17.5,19.5 C17.5,27 8,27.5 4.5,24"),
            ("6", "M15.5,6.5 C9,8 4.5,13 4.5,19.5 C4.5,28.5 17.5,28 17.5,19.8 C17.5,12.5 7,12 4.7,19"),
            ("7", "M4.5,6 H17.5 L9,26"),
            ("8", "M11,15.5 C3.5,15.5 4,6 11,6 C18,6 18.5,15.5 11,15.5 C2.5,15.5 2.5,26 11,26 C19.5,26 19.5,15.5 11,15.5 Z"),
            ("-", "M5,16 H17"), ("add", "M11,10 V22 M5,16 H17"), ("x", "M6,11 L16,21 M16,11 L6,21"),
        }.Select(sign => (sign.Name, Svg(sign.Strokes).Stroked(4.5f))),
        ("9", Svg("M15.5,6.5 C9,8 4.5,13 4.5,19.5 C4.5,28.5 17.5,28 17.5,19.8 C17.5,12.5 7,12 4.7,19").Stroked(4.5f).Turned(180, 11, 16)),
    ];

    /// <summary>
    /// A query, not a list: each enumeration makes new sprites, 13 signs in 2 looks, 26 in all.
    /// </summary>
    public static IEnumerable<Sprite> All =>
        from sign in Signs
        from look in new[] { (Folder: "ArtWord/", Material: Jade.Mix(SKColors.White, 0.25f)), (Folder: "ArtWord/_", Material: Vermilion.Mix(SKColors.White, 0.15f)) }
        select new Sprite(look.Folder + sign.Name, 22, 32, 0, 0, 3, (canvas, box) => Paint(canvas, sign.Shape.Moved(box.Left, box.Top), look.Material));

    static void Paint(SKCanvas canvas, SKPath sign, Material material)
    {
        // Ink goes first; the filling then hides the inner half of the line and leaves a rim of 2.
        canvas.Line(sign, Ink, 4);
        canvas.Fill(sign, Down(sign.Bounds, SKColors.White, material.Light, material.Base));
    }
}
