using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// Turns what a graphic consists of into quads of the screen. Lengths that it takes are units of the graphic's object, y
/// up. What stands still and upright is laid on whole pixels; what moves isn't, or it would tremble.
/// </summary>
public sealed class Brush
{
    internal readonly List<Quad> Quads = [];
    internal readonly List<InkRun> Runs = [];
    Matrix3x2 map;
    float alpha;
    Colour tint;
    bool snaps;

    internal GlyphAtlas Atlas { get; } = new();

    internal PixelBox Screen { get; set; }

    /// <summary>Where a picture hides everything behind it.</summary>
    internal PixelBox Solid { get; private set; }

    /// <summary>A picture was still being read: paint it again when it is there.</summary>
    internal bool Waits { get; private set; }

    /// <summary>Upright, though perhaps mirrored.</summary>
    internal bool Upright { get; private set; }
    /// <summary>Letters can be laid on whole pixels just as they were painted.</summary>
    internal bool Snaps => snaps && Upright && map.M11 > 0 && map.M22 < 0;

    /// <summary>Pixels for one unit.</summary>
    internal float Scale { get; private set; }

    /// <summary>The size at which letters are painted; while a text grows or shrinks it stays, and they are stretched.</summary>
    internal float LetterScale { get; set; }

    internal void Begin(in Matrix3x2 toPixels, (float Alpha, Colour Tint) shade, bool still)
    {
        Quads.Clear();
        Runs.Clear();
        (map, alpha, tint, snaps) = (toPixels, shade.Alpha, shade.Tint, still);
        (Solid, Waits) = (PixelBox.None, false);
        Upright = map.M12 == 0 && map.M21 == 0;
        Scale = MathF.Sqrt(MathF.Abs(map.GetDeterminant()));
    }

    /// <summary>A colour under the alpha and tint of the object, premultiplied.</summary>
    internal uint Shade(Colour colour)
    {
        var c = colour * tint;
        float a = c.A * alpha / 255;
        return (uint)(c.R * a + 0.5f) | (uint)(c.G * a + 0.5f) << 8 | (uint)(c.B * a + 0.5f) << 16 | (uint)(a * 255 + 0.5f) << 24;
    }

    /// <summary>Adds light and covers nothing.</summary>
    internal uint Shine(Colour colour, float share) => Shade(colour.WithAlpha(share)) & 0xFFFFFF;

    internal Colour Tinted(Colour colour) => colour * tint;

    /// <summary>Whether a sheet can be drawn already.</summary>
    internal bool Has(Sheet sheet)
    {
        if (!sheet.Ready && !sheet.Broken)
            Waits = true;
        return sheet.Ready;
    }

    /// <summary>Stands for the pixels of a picture that nobody sees.</summary>
    internal const float FarOff = float.MaxValue;

    /// <summary>A page in the size that suits a picture with so many pixels for each unit; none while it is being read.</summary>
    internal PageSheet? Page(Bundle bundle, int page, float pixelsPerUnit)
    {
        var best = Pages.Of(bundle, page, Pages.ShrinkFor(pixelsPerUnit / Scale), isFarOff: pixelsPerUnit == FarOff);
        if (Has(best))
            return best;
        return best.Broken ? null : Pages.InAnySize(bundle, page);          // which will do until it is there
    }

    /// <summary>Whether an upright box lies outside the screen, and not just about to come in.</summary>
    internal bool IsFarOff((Vector2 Min, Vector2 Max) box)
    {
        const int near = 16;
        Vector2 a = ToPixels(box.Min), b = ToPixels(box.Max), low = Vector2.Min(a, b), high = Vector2.Max(a, b);
        return Upright && (high.X < -near || high.Y < -near || low.X > Screen.Right + near || low.Y > Screen.Bottom + near);
    }

    // ---- shapes ----

    internal Vector2 ToPixels(Vector2 point) => Vector2.Transform(point, map);

    /// <summary>An upright rectangle of the object; texture is left, top, right, bottom on the sheet.</summary>
    internal void Rectangle(Ink ink, Vector2 min, Vector2 max, Vector4 texture, uint colour)
    {
        if (colour == 0)
            return;
        if (!Upright)
        {
            var (a, b, c, d) = (ToPixels(new(min.X, max.Y)), ToPixels(max), ToPixels(new(max.X, min.Y)), ToPixels(min));
            Add(ink, new(new(a.X, a.Y, colour, texture.X, texture.Y), new(b.X, b.Y, colour, texture.Z, texture.Y),
                new(c.X, c.Y, colour, texture.Z, texture.W), new(d.X, d.Y, colour, texture.X, texture.W)));
            return;
        }
        var (from, to) = (Snap(ToPixels(new(min.X, max.Y))), Snap(ToPixels(new(max.X, min.Y))));
        Pixels(ink, from, to, texture, colour);
    }

    Vector2 Snap(Vector2 pixel) => snaps ? new(MathF.Round(pixel.X), MathF.Round(pixel.Y)) : pixel;

    /// <summary>A rectangle that is given in pixels.</summary>
    internal void Pixels(Ink ink, Vector2 from, Vector2 to, Vector4 texture, uint colour)
    {
        if (from.X == to.X || from.Y == to.Y)
            return;
        Add(ink, new(new(from.X, from.Y, colour, texture.X, texture.Y), new(to.X, from.Y, colour, texture.Z, texture.Y),
            new(to.X, to.Y, colour, texture.Z, texture.W), new(from.X, to.Y, colour, texture.X, texture.W)));
    }

    /// <summary>What can't be seen is left out: the shade of a window that is yet to arrive would have the whole screen drawn anew.</summary>
    internal void Triangle(Ink ink, Corner a, Corner b, Corner c)
    {
        if ((a.Colour | b.Colour | c.Colour) != 0)
            Add(ink, new(Placed(a), Placed(b), Placed(c), Placed(c)));
    }

    Corner Placed(Corner corner)
    {
        var at = ToPixels(new(corner.X, corner.Y));
        return corner with { X = at.X, Y = at.Y };
    }

    void Add(Ink ink, in Quad quad)
    {
        Quads.Add(quad);
        if (Runs.Count > 0 && Runs[^1].Ink == ink)
            Runs[^1] = new(ink, Quads.Count);
        else
            Runs.Add(new(ink, Quads.Count));
    }

    /// <summary>Everything behind this rectangle of the object is hidden.</summary>
    internal void Hides(Vector2 min, Vector2 max)
    {
        if (!Upright || alpha < 1 || tint.A < 255)
            return;
        var (a, b) = (ToPixels(min), ToPixels(max));
        var box = new PixelBox((int)MathF.Ceiling(MathF.Min(a.X, b.X)), (int)MathF.Ceiling(MathF.Min(a.Y, b.Y)),
            (int)MathF.Floor(MathF.Max(a.X, b.X)), (int)MathF.Floor(MathF.Max(a.Y, b.Y)));
        if (!box.Empty)
            Solid = box;
    }
}

/// <summary>The quads up to End that follow the run before are drawn with one ink.</summary>
readonly record struct InkRun(Ink Ink, int End);
