using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Figures;

/// <summary>Turns solids and brush strokes into frames.</summary>
public static class Stage
{
    public const float CellWidth = 26.72f, CellHeight = 19.125f;
    static readonly Vector3 ShortShadow = Vector3.Normalize(new(-0.17f, -0.07f, 0.98f));
    const float Grey = 0.6f;

    /// <summary>The game's directions (1 lower left, 2 lower right, 3 upper left, 4 upper right), and the quarter turns that make a solid look there.</summary>
    public static readonly (int Number, int Turn)[] Directions = [(1, 3), (2, 0), (3, 2), (4, 1)];

    /// <summary>A solid with the army's colour kept apart, so that one set of frames serves every army. Its figure has the field's scale.</summary>
    public static Cel Soldier(Func<Vector3, Solid> build, int turn, float zoom)
    {
        var (dark, anchor) = Shoot(build(Vector3.Zero), turn, zoom * Sharp.Field);
        var (grey, _) = Shoot(build(new(Grey)), turn, zoom * Sharp.Field);
        return new(dark, anchor, Difference(grey, dark));
    }

    /// <summary>Scale, here and below: that of the figure which the frame is for.</summary>
    public static Cel Thing(Solid solid, float zoom, int turn = 0, float grain = 0.35f, float scale = 1)
    {
        var (picture, anchor) = Shoot(solid, turn, zoom * scale, grain);
        return new(picture, anchor);
    }

    /// <summary>Brush strokes around the anchor (0, 0); light is added to what lies below instead of covering it.</summary>
    public static Cel Flat(float left, float top, float right, float bottom, Action<Brush> draw, Action<Brush>? light = null, float scale = 1)
    {
        var body = Draw(left, top, right, bottom, scale, draw);
        if (light != null)
            using (var glow = Draw(left, top, right, bottom, scale, light))
                AddLight(body, glow);
        return new(body, new Vector2(-left, -top) * scale);
    }

    /// <summary>A solid with strokes and light before it, all on one anchor.</summary>
    public static Cel Layers(float left, float top, float right, float bottom, Cel thing, Action<Brush>? front = null, Action<Brush>? light = null) =>
        Flat(left, top, right, bottom, b =>
        {
            b.Canvas.DrawBitmap(thing.Body, -thing.Anchor.X, -thing.Anchor.Y, SKSamplingOptions.Default);
            front?.Invoke(b);
        }, light);

    static SKBitmap Draw(float left, float top, float right, float bottom, float scale, Action<Brush> draw)
    {
        var picture = new SKBitmap(new SKImageInfo((int)((right - left) * scale), (int)((bottom - top) * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Scale(scale);
        canvas.Translate(-left, -top);
        draw(new Brush(canvas));
        return picture;
    }

    static void AddLight(SKBitmap body, SKBitmap light)
    {
        var to = body.GetPixelSpan();
        var from = light.GetPixelSpan();
        for (int i = 0; i < to.Length; i++)
            if (i % 4 != 3)
                to[i] = (byte)Math.Min(255, to[i] + from[i]);
    }

    static SKBitmap Difference(SKBitmap grey, SKBitmap dark)
    {
        var cloth = new SKBitmap(dark.Info);
        Span<byte> to = cloth.GetPixelSpan(), a = grey.GetPixelSpan(), b = dark.GetPixelSpan();
        for (int i = 0; i < to.Length; i++)
            to[i] = i % 4 == 3 ? (byte)0 : (byte)Math.Clamp((a[i] - b[i]) / Grey, 0, 255);
        grey.Dispose();
        return cloth;
    }

    static (SKBitmap, Vector2) Shoot(Solid figure, int turn, float zoom, float grain = 0.3f)
    {
        var solid = new Solid();
        solid.Add(figure, Matrix4x4.CreateRotationZ(turn * MathF.PI / 2));
        var box = Outline(solid, Lens.Grid(CellWidth, CellHeight, zoom, 0, 0));
        var anchor = new Vector2(-box.Left, -box.Top);
        var painter = new Painter { Grain = grain, Caster = ShortShadow, InkWidth = 0.8f, InkStrength = 0.9f, ShadowStrength = 0.4f };
        return (painter.Paint(solid, Lens.Grid(CellWidth, CellHeight, zoom, anchor.X, anchor.Y), (int)(box.Right - box.Left), (int)(box.Bottom - box.Top)), anchor);
    }

    /// <summary>What the solid, its shadow and its anchor cover on the screen, in whole pixels.</summary>
    static SKRect Outline(Solid solid, Lens lens)
    {
        var box = SKRect.Union(lens.Covers(solid, ShortShadow), SKRect.Empty);
        return new(MathF.Floor(box.Left) - 2, MathF.Floor(box.Top) - 2, MathF.Ceiling(box.Right) + 3, MathF.Ceiling(box.Bottom) + 3);
    }
}
