namespace Marrowgate.Art.Interface;

/// <summary>The flat signs as pictures, "glyph/check" and so on: white, for the layout to tint.</summary>
public static class Glyphs
{
    const float Size = 24;

    public static readonly Sprite[] All =
    [
        White("check", Glyph.Check), White("cross", Glyph.Cross), White("plus", Glyph.Plus), White("minus", Glyph.Minus),
        White("right", Glyph.Right), White("left", Glyph.Left), White("down", Glyph.Down), White("up", Glyph.Up),
        White("diamond", Glyph.Diamond), White("lock", Glyph.Lock),
    ];

    static Sprite White(string name, SKPath sign) =>
        new($"glyph/{name}", Size, Size, 0, 0, 0, (canvas, box) => Glyph.Draw(canvas, sign, box.MidX, box.MidY, Size, SKColors.White));
}
