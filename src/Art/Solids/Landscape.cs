namespace Marrowgate.Art.Solids;

/// <summary>A large still picture, painted tile by tile: a whole one at once would need gigabytes. Scale: see Sharp.</summary>
public sealed class Landscape(Func<Solid> build, float cellWidth, float cellHeight, Vector2 origin, float scale)
{
    const int Tile = 768;

    readonly Lazy<Solid> _solid = new(build);

    /// <summary>One part of it under a name of its own. Parts lie side by side without a gap, when their sides are whole pixels.</summary>
    public Sprite Part(string name, int left, int top, int width, int height) => new(name, width, height, 0, 0, 0, (canvas, _) =>
    {
        // One part after the other: each keeps all cores busy.
        lock (_solid)
            Paint(canvas, _solid.Value, Lens.Grid(cellWidth, cellHeight, scale, (origin.X - left) * scale, (origin.Y - top) * scale), Soft(scale));
    })
    { Scale = scale };

    /// <summary>Land has a fainter line than what stands on it.</summary>
    public static Func<Painter> Soft(float scale) => () => new() { Fineness = 2, InkWidth = 0.5f * scale, InkStrength = 0.6f };

    /// <summary>Fills the canvas pixel for pixel with what the lens sees.</summary>
    public static void Paint(SKCanvas canvas, Solid solid, Lens whole, Func<Painter> painter)
    {
        var size = canvas.DeviceClipBounds;
        var margin = (int)whole.Scale + 8;
        canvas.Save();
        canvas.ResetMatrix();
        for (var top = 0; top < size.Height; top += Tile)
            for (var left = 0; left < size.Width; left += Tile)
            {
                var lens = new Lens(whole.Right, whole.Up, whole.Scale, whole.X - left + margin, whole.Y - top + margin);
                var (w, h) = (Math.Min(Tile, size.Width - left), Math.Min(Tile, size.Height - top));
                var near = Near(solid, lens, w + 2 * margin, h + 2 * margin);
                if (near.Faces.Count == 0)
                    continue;
                using var tile = painter().Paint(near, lens, w + 2 * margin, h + 2 * margin);
                canvas.DrawBitmap(tile, SKRect.Create(margin, margin, w, h), SKRect.Create(left, top, w, h), SKSamplingOptions.Default);
            }
        canvas.Restore();
    }

    /// <summary>Only what can be seen on the tile, or throws a shadow into it.</summary>
    static Solid Near(Solid solid, Lens lens, int width, int height)
    {
        var reach = 5 * lens.Scale;
        var near = new Solid();
        foreach (var face in solid.Faces)
        {
            Vector3 a = lens.See(face.A), b = lens.See(face.B), c = lens.See(face.C), low = Vector3.Min(a, Vector3.Min(b, c)), high = Vector3.Max(a, Vector3.Max(b, c));
            if (high.X > -reach && low.X < width + reach && high.Y > -reach && low.Y < height + reach)
                near.Faces.Add(face);
        }
        return near;
    }
}
