namespace Marrowgate.Client;

/// <summary>Colours cells of a map.</summary>
public sealed class FieldItemDraw : Component
{
    public Colour showColor { get; set; }
}
