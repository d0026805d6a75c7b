using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A picture by its path; a nine-slice stretches its middle.</summary>
public partial class Image : Graphic
{
    string? sprite;
    Picture? found;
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

    public Picture? Picture => found = sprite is null ? null : Resources.Picture(sprite, found);
    public override Vector2 NaturalSize => Picture?.Size ?? Vector2.Zero;

    /// <summary>The picture isn't stretched: it stands in the middle of its rectangle, as large as it fits.</summary>
    public bool KeepsShape { get; set => Set(ref field, value); }

    public override (Vector2 Min, Vector2 Max) Box
    {
        get
        {
            var (min, max) = base.Box;
            if (!KeepsShape || Picture is not { } picture)
                return (min, max);
            var fit = (max - min) / picture.Size;
            var spare = (max - min - picture.Size * MathF.Min(fit.X, fit.Y)) / 2;
            return (min + spare, max - spare);
        }
    }
    public void UseNaturalSize() { if (Picture is { } picture) Node.Size = picture.Size; }
}
