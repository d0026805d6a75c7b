namespace Marrowgate.Art.Solids;

/// <summary>A large still picture, painted tile by tile: a whole one at once would need gigabytes.</summary>
public sealed class Landscape(Func<Solid> build, float cellWidth, float cellHeight, int width, int height, Vector2 origin, int fineness = 3)
{
    const int Tile = 640, Margin = 32;

    readonly Lazy<SKBitmap> _picture = new(() => Paint(build(), cellWidth, cellHeight, width, height, origin, 1, fineness));

    /// <summary>One part of it under a name of its own. Parts lie side by side without a gap.</summary>
    public Sprite Part(string name, int left, int top, int partWidth, int partHeight) =>
        new(name, partWidth, partHeight, 0, 0, 0, (canvas, _) => { lock (_picture) canvas.DrawBitmap(_picture.Value, -left, -top, SKSamplingOptions.Default); }) { Scale = 1 };

    public static SKBitmap Paint(Solid solid, float cellWidth, float cellHeight, int width, int height, Vector2 origin, float zoom = 1, int fineness = 3)
    {
        var whole = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(whole);
        for (var top = 0; top < height; top += Tile)
            for (var left = 0; left < width; left += Tile)
            {
                var lens = Lens.Grid(cellWidth, cellHeight, zoom, origin.X - left + Margin, origin.Y - top + Margin);
                var (w, h) = (Math.Min(Tile, width - left), Math.Min(Tile, height - top));
                using var tile = new Painter { Fineness = fineness, InkWidth = 0.6f, InkStrength = 0.6f }.Paint(Near(solid, lens, w + 2 * Margin, h + 2 * Margin), lens, w + 2 * Margin, h + 2 * Margin);
                canvas.DrawBitmap(tile, new SKRect(Margin, Margin, Margin + w, Margin + h), new SKRect(left, top, left + w, top + h), SKSamplingOptions.Default);
            }
        return whole;
    }

    /// <summary>Only what can be seen on the tile, or throws a shadow into it.</summary>
    static Solid Near(Solid solid, Lens lens, int width, int height)
    {
        const int reach = 120;
        var near = new Solid();
        foreach (var face in solid.Faces)
        {
            Vector3 a = lens.See(face.A), b = lens.See(face.B), c = lens.See(face.C);
            if (MathF.Max(a.X, MathF.Max(b.X, c.X)) < -reach || MathF.Min(a.X, MathF.Min(b.X, c.X)) > width + reach)
                continue;
            if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) < -reach || MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) > height + reach)
                continue;
            near.Faces.Add(face);
        }
        return near;
    }
}
