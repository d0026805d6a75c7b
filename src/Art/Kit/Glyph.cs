/*
 * Holds the signs as ready paths, built once and shared by all painters, and draws them at any
 * place and size. Strokes are turned into outlines, so a plain fill in one colour is enough.
 */
using static Marrowgate.Art.Kit.Shapes;

namespace Marrowgate.Art.Kit;

/// <summary>Flat one-colour signs on a 24-unit square.</summary>
public static class Glyph
{
    public static readonly SKPath Check = Svg("M4,12 L10,18 L20,6").Stroked(4);
    public static readonly SKPath Cross = Svg("M6,6 L18,18 M18,6 L6,18").Stroked(4);
    public static readonly SKPath Plus = Svg("M12,5 V19 M5,12 H19").Stroked(4);
    public static readonly SKPath Minus = Svg("M5,12 H19").Stroked(4);
    public static readonly SKPath Right = Svg("M9,5 L16,12 L9,19").Stroked(4);
    /// <summary>
    /// Static fields are set in the order they are written, so Right must stay above the three
    /// arrows made from it.
    /// </summary>
    public static readonly SKPath Left = Right.Mirrored(-1, 1, 12, 12);
    public static readonly SKPath Down = Right.Turned(90, 12, 12);
    public static readonly SKPath Up = Right.Turned(-90, 12, 12);
    public static readonly SKPath Diamond = Svg("M12,4 L20,12 L12,20 L4,12 Z");
    public static readonly SKPath Lock = Svg("M5,11 H19 V21 H5 Z M7.5,11 V8 A4.5,4.5 0 0 1 16.5,8 V11 H14 V8 A2,2 0 0 0 10,8 V11 Z");

    public static void Draw(SKCanvas canvas, SKPath sign, float centerX, float centerY, float size, SKColor color)
    {
        canvas.Save();
        // Moves the corner so that the sign's middle, 12,12, lands on the given centre.
        canvas.Translate(centerX - size / 2, centerY - size / 2);
        canvas.Scale(size / 24);
        canvas.Fill(sign, color);
        canvas.Restore();
    }
}
