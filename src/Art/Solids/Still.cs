namespace Marrowgate.Art.Solids;

/// <summary>Solids as pictures that stand still.</summary>
public static class Still
{
    /// <summary>One cell of the city's grid on the screen.</summary>
    public const float CellWidth = 26.71875f, CellHeight = 19.125f;

    /// <summary>Steeper than the light: long shadows would fall over neighbours that are drawn before.</summary>
    static readonly Vector3 Caster = Vector3.Normalize(new(-0.27f, -0.15f, 0.95f));

    /// <summary>
    /// A picture whose lower edge has its middle on the foot, a spot on the ground. What reaches lower, and shadows, lie in the bleed.
    /// A width fixes what layouts see of it.
    /// </summary>
    public static Sprite Standing(string name, Func<Solid> build, Vector3 foot, float zoom = 1, float? width = null)
    {
        var solid = build();
        var lens = Lens.Grid(CellWidth, CellHeight, zoom, 0, 0);
        var (box, at) = (Reach(solid, lens), lens.See(foot));
        var reach = MathF.Max(at.X - box.Left, box.Right - at.X);
        var bleed = MathF.Max(2, MathF.Max(box.Bottom - at.Y, width is { } fixedWidth ? reach - fixedWidth / 2 : 0));
        return new(name, width ?? MathF.Ceiling(2 * MathF.Max(1, reach - bleed)), MathF.Ceiling(MathF.Max(1, at.Y - box.Top - bleed)), 0, 0, MathF.Ceiling(bleed),
            (canvas, body) => Paint(canvas, solid, zoom, at.X, at.Y, body.MidX, body.Bottom));
    }

    /// <summary>A picture of fixed size with the solid alone in its middle, as large as there is room. Grain: see Painter.</summary>
    public static Sprite Framed(string name, Func<Solid> build, float width, float height, float most = 3, float grain = 1) => new(name, width, height, 0, 0, 0, (canvas, body) =>
    {
        var solid = build();
        var box = Reach(solid, Lens.Grid(CellWidth, CellHeight, 1, 0, 0), shadow: false);
        var zoom = MathF.Min(most, MathF.Min(width / box.Width, height / box.Height));
        Paint(canvas, solid, zoom, box.MidX * zoom, box.MidY * zoom, body.MidX, body.MidY, shadow: false, grain);
    });

    /// <summary>What of a solid lies in a box of the map that it stands on; origin is the map's spot of (0, 0, 0).</summary>
    public static Sprite Window(string name, Func<Solid> build, Vector2 origin, int left, int top, int width, int height) =>
        new(name, width, height, 0, 0, 0, (canvas, body) => Paint(canvas, build(), 1, -origin.X, -origin.Y, body.Left - left, body.Top - top));

    /// <summary>Paints the solid pixel for pixel, so that its spot (x, y) comes to lie on the target.</summary>
    static void Paint(SKCanvas canvas, Solid solid, float zoom, float x, float y, float targetX, float targetY, bool shadow = true, float grain = 1)
    {
        var pixel = canvas.TotalMatrix.ScaleX;
        var lens = Lens.Grid(CellWidth, CellHeight, zoom * pixel, (targetX - x) * pixel, (targetY - y) * canvas.TotalMatrix.ScaleY);
        // Finer pixels need fewer looks each.
        Landscape.Paint(canvas, solid, lens, () => new() { Fineness = pixel > 2 ? 2 : 4, Caster = Caster, InkWidth = 0.55f * pixel, Ground = shadow, Grain = grain });
    }

    /// <summary>With room for the outline.</summary>
    static SKRect Reach(Solid solid, Lens lens, bool shadow = true) => lens.Covers(solid, shadow ? Caster : null).Shrink(-2);
}
