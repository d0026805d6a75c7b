using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A small picture before the first letter of a text, such as the ruby before a price. It moves with the text.</summary>
public sealed class TextIcon : Image
{
    const float Gap = 6;

    public Text Beside { get; set; } = null!;
    public float Edge { get; set; }

    /// <summary>Puts it before a text and makes room, so that the two are centred together.</summary>
    public static TextIcon Before(Text text, string sprite)
    {
        float edge = MathF.Round(text.FontSize * 1.6f);
        var all = text.Area ?? new(Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);
        text.Area = all with { AddMin = all.AddMin + new Vector2(edge + Gap, 0) };
        return new() { Decor = true, Sprite = sprite, Beside = text, Edge = edge };
    }

    public override (Vector2 Min, Vector2 Max) Box
    {
        get
        {
            var (min, max) = Beside.Box;
            float free = max.X - min.X - MathF.Min(Beside.NaturalSize.X, max.X - min.X);
            float left = min.X + Beside.Align switch { Align.Left => 0, Align.Centre => free / 2, _ => free } - Gap - Edge;
            float low = (min.Y + max.Y - Edge) / 2;
            return (new(left, low), new(left + Edge, low + Edge));
        }
    }
}
