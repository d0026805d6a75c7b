using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A picture by its path; a nine-slice stretches its middle.</summary>
public partial class Image : Graphic
{
    string? sprite;
    float fill = 1;
    bool grey;
    Vector4 part = new(0, 0, 1, 1);
    FillFrom from;

    public enum FillFrom { Left, Right, Bottom, Top, Clockwise }

    /// <summary>None empties it.</summary>
    public string? Sprite { get => sprite; set => Set(ref sprite, string.IsNullOrEmpty(value) ? null : value); }

    /// <summary>How much of it shows, 0 to 1; "not a number" is 0.</summary>
    public float Fill { get => fill; set => Set(ref fill, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); }
    public FillFrom FillSide { get => from; set => Set(ref from, value); }

    public bool Grey { get => grey; set => Set(ref grey, value); }

    /// <summary>The part of the picture that is shown: left, top, width, height as shares of the whole.</summary>
    public Vector4 Part { get => part; set => Set(ref part, value); }

    public Picture? Picture => sprite is null ? null : Resources.Picture(sprite);
    public override Vector2 NaturalSize => Picture?.Size ?? Vector2.Zero;
    public void UseNaturalSize() { if (Picture is { } picture) Node.Size = picture.Size; }
}
