using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// The pieces that a picture is drawn in: one, or up to nine of which only the middle ones stretch. The bleed, which
/// holds the shadow, lies outside the object's rectangle.
/// </summary>
readonly struct Pieces
{
    readonly PictureEntry entry;
    readonly Vector2 sheet, min, max;
    readonly Vector4 part;
    readonly float baked;               // pixels for one unit

    /// <summary>How finely a picture is painted for a rectangle that it fills, or that shows this share of its width.</summary>
    public static float PixelsPerUnit(PictureEntry entry, (Vector2 Min, Vector2 Max) box, float shown = 1)
    {
        float painted = entry.W / (entry.Width + 2 * entry.Bleed);
        return entry.SliceX > 0 || box.Max.X <= box.Min.X ? painted : painted * shown * entry.Width / (box.Max.X - box.Min.X);
    }

    public Pieces(PictureEntry entry, PageSheet sheet, (Vector2 Min, Vector2 Max) box, Vector4 part)
    {
        (this.entry, this.part, this.sheet) = (entry, part, sheet.Painted);
        (min, max) = box;
        baked = entry.W / (entry.Width + 2 * entry.Bleed);
    }

    Pieces(in Pieces other, Vector2 min, Vector2 max)
    {
        this = other;
        (this.min, this.max) = (min, max);
    }

    /// <summary>The same in another rectangle.</summary>
    public Pieces In(Vector2 min, Vector2 max) => new(this, min, max);

    bool Partial => part != new Vector4(0, 0, 1, 1);
    public bool Sliced => !Partial && (entry.SliceX > 0 || entry.SliceY > 0);
    public int Columns => !Partial && entry.SliceX > 0 ? 3 : 1;
    public int Rows => !Partial && entry.SliceY > 0 ? 3 : 1;
    public Vector2 LeastSize => new(entry.SliceX * 2, entry.SliceY * 2);

    /// <summary>Counted from the upper left.</summary>
    public (Vector2 Min, Vector2 Max, Vector4 Texture) this[int column, int row]
    {
        get
        {
            if (Partial)
                return Whole;
            var (left, right, u0, u1) = Stretch(column, Columns, entry.SliceX, entry.Width, max.X - min.X, entry.X, entry.W);
            var (top, bottom, v0, v1) = Stretch(row, Rows, entry.SliceY, entry.Height, max.Y - min.Y, entry.Y, entry.H);
            return (new(min.X + left, max.Y - bottom), new(min.X + right, max.Y - top), new(u0 / sheet.X, v0 / sheet.Y, u1 / sheet.X, v1 / sheet.Y));
        }
    }

    /// <summary>Where a piece starts and ends along one side: in units from the edge of the rectangle, and in pixels of the sheet.</summary>
    (float Start, float End, float From, float To) Stretch(int piece, int count, float slice, float natural, float length, int at, int pixels)
    {
        if (count == 1)
        {
            float bleed = natural > 0 ? entry.Bleed * length / natural : 0;
            return (-bleed, length + bleed, at, at + pixels);
        }
        float fixedPart = MathF.Min(slice, length / 2), edge = (entry.Bleed + slice) * baked;
        return piece switch
        {
            0 => (-entry.Bleed, fixedPart, at, at + edge),
            1 => (fixedPart, length - fixedPart, at + edge, at + pixels - edge),
            _ => (length - fixedPart, length + entry.Bleed, at + pixels - edge, at + pixels),
        };
    }

    /// <summary>The whole in one piece, or the part of it that is asked for; without bleed.</summary>
    public (Vector2 Min, Vector2 Max, Vector4 Texture) Whole
    {
        get
        {
            float bleed = entry.Bleed * baked, width = entry.W - 2 * bleed, height = entry.H - 2 * bleed;
            float x = entry.X + bleed + part.X * width, y = entry.Y + bleed + part.Y * height;
            return (min, max, new(x / sheet.X, y / sheet.Y, (x + part.Z * width) / sheet.X, (y + part.W * height) / sheet.Y));
        }
    }

    /// <summary>The rectangle that lies so many pixels inside the picture's edge.</summary>
    public (Vector2 Min, Vector2 Max) Inside(int pixels)
    {
        if (Partial)
            return default;
        float units = pixels / baked - entry.Bleed;
        var scale = (max - min) / new Vector2(entry.Width, entry.Height);
        var inset = new Vector2(entry.SliceX > 0 ? units : units * scale.X, entry.SliceY > 0 ? units : units * scale.Y);
        // Inside the stretched middle nothing is known about where its first opaque pixel lies.
        if (entry.SliceX > 0 && units > entry.SliceX || entry.SliceY > 0 && units > entry.SliceY)
            return default;
        return (min + inset, max - inset);
    }
}
