using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A plate behind one centred line of text, as wide as the words are.</summary>
public sealed class TextPlate : Image
{
    const float Edge = 8;

    public Text Behind { get; set; } = null!;

    public override (Vector2 Min, Vector2 Max) Box
    {
        get
        {
            var (min, max) = Behind.Box;
            float middle = (min.X + max.X) / 2, half = MathF.Min(Behind.Painted.Max.X, max.X) - middle + Edge;
            return (new(middle - half, min.Y), new(middle + half, max.Y));
        }
    }

    internal override void Paint(Brush brush)
    {
        if (Behind.Content != "")
            base.Paint(brush);
    }
}
