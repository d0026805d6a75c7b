/*
 * Carries palette colours into vectors, where painters can blend and scale them with plain
 * arithmetic, and back into colours that Skia can draw with. Of and Hex lead in, Mix blends, and
 * Sk leads out. A vector has no room for alpha, so Of drops it and Sk asks for it anew.
 */
namespace Marrowgate.Art.Kit;

/// <summary>The palette as light, for the painters that reckon with it: red, green and blue from 0 to 1.</summary>
public static class Pigment
{
    public static readonly Vector3
        Ink = Of(Palette.Ink), Lacquer = Of(Palette.LacquerDark), LacquerLight = Of(Palette.LacquerLight),
        Wood = Of(Palette.WoodDark), WoodLight = Of(Palette.WoodLight),
        BrassDark = Of(Palette.BrassDark), Brass = Of(Palette.BrassMid), BrassLight = Of(Palette.BrassLight),
        Parchment = Of(Palette.ParchmentDark), ParchmentLight = Of(Palette.ParchmentLight), Snow = Of(Palette.Snow),
        VermilionDark = Of(Palette.VermilionDark), Vermilion = Of(Palette.VermilionMid), VermilionLight = Of(Palette.VermilionLight),
        JadeDark = Of(Palette.JadeDark), Jade = Of(Palette.JadeMid), JadeLight = Of(Palette.JadeLight),
        IndigoDark = Of(Palette.IndigoDark), Indigo = Of(Palette.IndigoMid), IndigoLight = Of(Palette.IndigoLight),
        Earth = Of(Palette.EarthDark), EarthLight = Of(Palette.EarthLight),
        Grass = Of(Palette.GrassDark), GrassLight = Of(Palette.GrassLight), Water = Of(Palette.Water),
        Gold = Of(Palette.TextGold);

    public static readonly Vector3[] Rarity = [.. Palette.Rarity.Select(Of)];

    public static Vector3 Of(SKColor color) => new Vector3(color.Red, color.Green, color.Blue) / 255f;

    /// <summary>For skin, hair and rock, which the palette leaves to their painters.</summary>
    public static Vector3 Hex(int rgb) => new Vector3(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255) / 255f;

    /// <summary>
    /// A t outside 0 to 1 gives the nearer end colour, never one beyond it.
    /// </summary>
    public static Vector3 Mix(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, Math.Clamp(t, 0, 1));

    public static SKColor Sk(this Vector3 c, float alpha = 1)
    {
        // Sums and products may leave the range, and an unclamped value would not fit a byte. The
        // casts below cut off the fraction: 0.5 becomes 127.5 and then 127.
        var v = Vector3.Clamp(c, Vector3.Zero, Vector3.One) * 255;
        return new SKColor((byte)v.X, (byte)v.Y, (byte)v.Z, (byte)(Math.Clamp(alpha, 0, 1) * 255));
    }
}
