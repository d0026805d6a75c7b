/*
 * Holds the portrait palette as plain Vector3 colours, some written as hex values and some mixed
 * from the shared pigments, so a change to those pigments carries through to the mixed dyes.
 */
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

/// <summary>The colours of skin, hair, cloth and metal in portraits.</summary>
static class Dyes
{
    public static readonly Vector3
        Fair = Hex(0xF8DCC2), Warm = Hex(0xEFC39A), Tan = Hex(0xD9A273), Bronze = Hex(0xB67B50), Umber = Hex(0x92603F),
        Birch = Hex(0xFBE6CF), Sage = Hex(0xE2DDB0), Ashen = Hex(0xCDB8AC);

    public static readonly Vector3
        Black = Hex(0x2C2834), Brown = Hex(0x573826), Auburn = Hex(0x96452A), Ginger = Hex(0xD9803A), Flax = Hex(0xE3C784),
        Grey = Hex(0x96949A), White = Hex(0xEDE9E2), Frost = Hex(0xC3D6E6), Moss = Hex(0x6E9A52), Pine = Hex(0x2F6A5E), Lilac = Hex(0xB49BD0);

    /// <summary>
    /// Rarity counts from 0 while stars count from 1, so index 3 is the colour of four stars. Plum
    /// is darkened to 72 percent after mixing.
    /// </summary>
    public static readonly Vector3
        Crimson = Hex(0xC0362B), Plum = Mix(Rarity[3], VermilionDark, 0.45f) * 0.72f, Rose = Mix(VermilionLight, Snow, 0.5f), Saffron = Mix(Rarity[4], Brass, 0.3f),
        Azure = Mix(Rarity[2], Snow, 0.25f), Night = Mix(IndigoDark, Ink, 0.35f), Hide = Mix(WoodLight, Brass, 0.2f), Straw = Mix(BrassLight, EarthLight, 0.4f);

    public static readonly Vector3 Iron = Hex(0x858A92), Steel = Hex(0xBCC8D4), Gilt = Hex(0xE8B64C), Flame = Hex(0xFF9A30);
}
