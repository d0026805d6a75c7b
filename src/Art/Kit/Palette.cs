/*
 * Holds the fixed colours, the materials built from them and the few operations that derive tints.
 * Painters take a Material where they need light, body and shade, and use Mix and Fade for the
 * tones between. Both return new values, so the shared colours stay as they are.
 */
namespace Marrowgate.Art.Kit;

/// <summary>Three tones of one material: lit side, body, side away from the light.</summary>
public sealed record Material(SKColor Light, SKColor Base, SKColor Shade);

/// <summary>The only colours there are. Everything else is a tint between two of them.</summary>
public static class Palette
{
    public static readonly SKColor Ink = SKColor.Parse("#1B1410");
    public static readonly SKColor LacquerDark = SKColor.Parse("#2A1D17"), LacquerLight = SKColor.Parse("#3A2A20");
    public static readonly SKColor WoodDark = SKColor.Parse("#5A3E2B"), WoodLight = SKColor.Parse("#7B5638");
    public static readonly SKColor BrassDark = SKColor.Parse("#7A5A26"), BrassMid = SKColor.Parse("#C79A4B"), BrassLight = SKColor.Parse("#E9C87A");
    public static readonly SKColor ParchmentDark = SKColor.Parse("#D9C39A"), ParchmentLight = SKColor.Parse("#EFE0C2");
    public static readonly SKColor Snow = SKColor.Parse("#F6F0E4");
    public static readonly SKColor VermilionDark = SKColor.Parse("#8E2F22"), VermilionMid = SKColor.Parse("#B5402D"), VermilionLight = SKColor.Parse("#D9604A");
    public static readonly SKColor JadeDark = SKColor.Parse("#2C6654"), JadeMid = SKColor.Parse("#3F8F75"), JadeLight = SKColor.Parse("#63B89A");
    public static readonly SKColor IndigoDark = SKColor.Parse("#22364F"), IndigoMid = SKColor.Parse("#2F4A6D"), IndigoLight = SKColor.Parse("#4F7AA8");
    public static readonly SKColor EarthDark = SKColor.Parse("#8C7A55"), EarthLight = SKColor.Parse("#A8946A");
    public static readonly SKColor GrassDark = SKColor.Parse("#5F7F45"), GrassLight = SKColor.Parse("#7FA05A");
    public static readonly SKColor Water = SKColor.Parse("#3E7C93");

    public static readonly SKColor TextGold = SKColor.Parse("#F2D48A");
    public static readonly SKColor Gain = SKColor.Parse("#7BC96F"), Loss = SKColor.Parse("#E5604D");
    /// <summary>
    /// The order is the meaning: RarityMaterial takes rarity 1 from the first place and 6 from the
    /// last. Widgets makes a slot for each of the six, so both must change together.
    /// </summary>
    public static readonly SKColor[] Rarity =
        [.. new[] { "#D8D2C4", "#6DBE6B", "#58A0E0", "#A878E0", "#F0A040", "#E5604D" }.Select(SKColor.Parse)];

    /// <summary>
    /// Static fields are set from top to bottom, so the materials have to stay below the colours
    /// they are mixed from. Moved above, they would read colours that are not yet set.
    /// </summary>
    public static readonly Material Brass = new(BrassLight, BrassMid, BrassDark);
    public static readonly Material Wood = new(WoodLight.Mix(BrassMid, 0.25f), WoodLight, WoodDark);
    public static readonly Material Lacquer = new(LacquerLight.Mix(WoodDark, 0.5f), LacquerLight, LacquerDark);
    public static readonly Material Parchment = new(Snow, ParchmentLight, ParchmentDark);
    public static readonly Material Porcelain = new(Snow, Snow.Mix(ParchmentDark, 0.3f), ParchmentDark.Mix(EarthDark, 0.3f));
    public static readonly Material Vermilion = new(VermilionLight, VermilionMid, VermilionDark);
    public static readonly Material Jade = new(JadeLight, JadeMid, JadeDark);
    public static readonly Material Indigo = new(IndigoLight, IndigoMid, IndigoDark);
    public static readonly Material Earth = new(EarthLight.Mix(ParchmentDark, 0.4f), EarthLight, EarthDark);
    public static readonly Material Grass = new(GrassLight, GrassLight.Mix(GrassDark, 0.5f), GrassDark);
    public static readonly Material Steel = new(Snow.Mix(IndigoLight, 0.12f), Snow.Mix(IndigoMid, 0.38f), Snow.Mix(IndigoMid, 0.68f));
    public static readonly Material Stone = new(Snow.Mix(EarthLight, 0.2f), Snow.Mix(EarthDark, 0.5f), EarthDark.Mix(LacquerLight, 0.35f));

    /// <summary>
    /// A share of 0 keeps the first colour, 1 gives the second, and the alpha is blended as well.
    /// Fractions are cut off, not rounded: halfway from 100 to 201 is 150.
    /// </summary>
    public static SKColor Mix(this SKColor from, SKColor to, float share)
    {
        byte Blend(byte a, byte b) => (byte)Math.Clamp(a + (b - a) * share, 0, 255);
        return new(Blend(from.Red, to.Red), Blend(from.Green, to.Green), Blend(from.Blue, to.Blue), Blend(from.Alpha, to.Alpha));
    }

    /// <summary>
    /// Sets the alpha and does not multiply it, so fading a faded colour replaces its opacity. The
    /// opacity belongs between 0 and 1, and the fraction is cut off: 0.98 gives 249.
    /// </summary>
    public static SKColor Fade(this SKColor color, float opacity) => color.WithAlpha((byte)(255 * opacity));

    /// <summary>
    /// Shifts the three tones by the same share, which also brings them closer together: at 0.7
    /// only 0.3 of their contrast is left.
    /// </summary>
    public static Material Mix(this Material material, SKColor to, float share) =>
        new(material.Light.Mix(to, share), material.Base.Mix(to, share), material.Shade.Mix(to, share));

    /// <summary>
    /// Accepts 1 to 6; other numbers fall outside the array and throw.
    /// </summary>
    public static Material RarityMaterial(int rarity)
    {
        var color = Rarity[rarity - 1];
        return new(color.Mix(Snow, 0.35f), color, color.Mix(Ink, 0.45f));
    }
}
