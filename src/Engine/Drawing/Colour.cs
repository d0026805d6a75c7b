using System.Globalization;

namespace Marrowgate.Engine;

public readonly record struct Colour(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Colour White = new(255, 255, 255);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    /// <summary>"#RRGGBB" or "#RRGGBBAA", with or without the sign; nothing when it is neither.</summary>
    public static Colour? Parse(ReadOnlySpan<char> hex)
    {
        if (hex.StartsWith("#"))
            hex = hex[1..];
        if (hex.Length is not (6 or 8) || !uint.TryParse(hex, NumberStyles.AllowHexSpecifier, null, out uint value))
            return null;
        if (hex.Length == 6)
            value = value << 8 | 0xFF;
        return new((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    /// <summary>Channels from 0 to 1; what lies between two steps is cut off.</summary>
    public static Colour FromFloats(float r, float g, float b, float a = 1) => new(Channel(r), Channel(g), Channel(b), Channel(a));

    static byte Channel(float share) => (byte)(Math.Clamp(share, 0, 1) * 255);

    public Colour WithAlpha(float alpha) => this with { A = (byte)(A * Math.Clamp(alpha, 0, 1) + 0.5f) };

    /// <summary>With a share of its own light added.</summary>
    public Colour Lit(float share) => new(Lit(R, share), Lit(G, share), Lit(B, share), A);

    static byte Lit(byte part, float share) => (byte)MathF.Min(255, part * (1 + share));

    public static Colour operator *(Colour a, Colour b) =>
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));
}
