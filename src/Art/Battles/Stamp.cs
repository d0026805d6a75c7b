using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Battles;

/// <summary>A solid that is painted once, as battle maps see it, and then set down as often as it is needed.</summary>
public sealed class Stamp
{
    /// <summary>A cell on the picture, which lies at half the scale of the map.</summary>
    public const float CellWidth = 56.5f, CellHeight = 41.5f;
    /// <summary>A cell in the units of solids.</summary>
    public const float Unit = 3;

    /// <summary>Pixels for a unit of the picture that it is drawn on.</summary>
    float Scale { get; init; } = Sharp.Screen;

    readonly Lazy<(SKImage Image, SKRect Box)> _painted;

    /// <param name="melts">The radius of a hill, whose rim fades into whatever ground it stands on.</param>
    public Stamp(Action<Solid> build, bool shadow = true, float melts = 0) => _painted = new(() => Paint(build, shadow, melts));

    /// <summary>Where a spot of the grid lies on the picture, from the map's middle.</summary>
    public static SKPoint Seen(Vector2 cell) => new((cell.X + cell.Y) * CellWidth / 2, (cell.X - cell.Y) * CellHeight / 2);

    /// <summary>With the solid's (0, 0) on the spot.</summary>
    public void Draw(SKCanvas canvas, SKPoint spot, float size = 1)
    {
        var (image, box) = _painted.Value;
        var target = SKRect.Create(Whole(spot.X + box.Left * size), Whole(spot.Y + box.Top * size), box.Width * size, box.Height * size);
        canvas.DrawImage(image, target, new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Between pixels it would blur.</summary>
    float Whole(float units) => MathF.Round(units * Scale) / Scale;

    /// <summary>
    /// A building, its middle on (0, 0), as a picture that is as wide as its cells and whose lower edge lies on their lowest corner.
    /// </summary>
    public static Sprite Building(string name, Vector2 cells, Action<Solid> build)
    {
        // Room for towers and their shadows.
        const float bleed = 72;
        var (width, height) = ((cells.X + cells.Y) * CellWidth / 2, (cells.X + cells.Y) * CellHeight / 2);
        return new(name, width, MathF.Ceiling(height), 0, 0, bleed, (canvas, body) =>
            new Stamp(build) { Scale = Sharp.Field }.Draw(canvas, new(body.MidX, body.Bottom - height / 2)))
        { Scale = Sharp.Field };
    }

    (SKImage, SKRect) Paint(Action<Solid> build, bool shadow, float melts)
    {
        var solid = Solid.Of(build);
        var reach = Reach(solid, LensAt(0, 0));
        var painter = new Painter { Fineness = 2, InkWidth = 0.55f * Scale, InkStrength = 0.7f, Ground = shadow };
        using var picture = painter.Paint(solid, LensAt(-reach.Left, -reach.Top), reach.Width, reach.Height);
        if (melts > 0)
            Melt(picture, new(-reach.Left, -reach.Top), melts * LensAt(0, 0).Scale);
        return (SKImage.FromBitmap(picture), new(reach.Left / Scale, reach.Top / Scale, reach.Right / Scale, reach.Bottom / Scale));
    }

    Lens LensAt(float x, float y) => Lens.Grid(CellWidth / Unit, CellHeight / Unit, Scale, x, y);

    /// <summary>The pixels of the solid and of its shadow.</summary>
    static SKRectI Reach(Solid solid, Lens lens)
    {
        const int margin = 4;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in solid.Faces.SelectMany(face => new[] { face.A, face.B, face.C }))
        {
            Vector3 seen = lens.See(corner), shade = lens.See(corner - Painter.Sun * (corner.Z / Painter.Sun.Z));
            (low, high) = (Vector3.Min(low, Vector3.Min(seen, shade)), Vector3.Max(high, Vector3.Max(seen, shade)));
        }
        return new((int)low.X - margin, (int)low.Y - margin, (int)high.X + margin, (int)high.Y + margin);
    }

    static void Melt(SKBitmap picture, SKPoint middle, float radius)
    {
        using var canvas = new SKCanvas(picture);
        using var fade = SKShader.CreateRadialGradient(default, radius, [SKColors.Black, SKColors.Transparent], [0.72f, 0.97f], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.Translate(middle);
        canvas.Scale(1, CellHeight / CellWidth);
        canvas.DrawPaint(paint);
    }
}
