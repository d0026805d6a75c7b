namespace Marrowgate.Art.Kit;

/// <summary>
/// A painted part. Width and height are the body that layouts see; Bleed is the room around it for shadows.
/// SliceX and SliceY are the widths of the side and of the top/bottom strips that keep their size; 0 means fixed.
/// The name is the path under which the game asks for it.
/// </summary>
public sealed record Sprite(string Name, float Width, float Height, float SliceX, float SliceY, float Bleed, Action<SKCanvas, SKRect> Paint)
{
    /// <summary>Pixels for one unit: see Sharp.</summary>
    public float Scale { get; init; } = Sharp.Screen;

    public SKBitmap Bake()
    {
        var (width, height) = (Width + 2 * Bleed, Height + 2 * Bleed);
        var picture = new SKBitmap(new SKImageInfo(Pixels(width), Pixels(height), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Scale(picture.Width / width, picture.Height / height);
        Paint(canvas, SKRect.Create(Bleed, Bleed, Width, Height));
        return picture;
    }

    /// <summary>Rounded up, but not for an error in the last digit.</summary>
    int Pixels(float units) => (int)MathF.Ceiling(units * Scale - 0.01f);
}
