using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>The knob of a slider, drawn at the end of its bar.</summary>
public sealed class SliderKnob : Image
{
    internal const float Edge = 28;

    public Slider Of { get; set; } = null!;

    public override (Vector2 Min, Vector2 Max) Box
    {
        get
        {
            var (min, max) = Node.Box;
            var centre = new Vector2(float.Lerp(min.X + Edge / 2, max.X - Edge / 2, Of.Share), (min.Y + max.Y) / 2);
            return (centre - new Vector2(Edge / 2), centre + new Vector2(Edge / 2));
        }
    }
}
