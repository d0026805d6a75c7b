using System.Runtime.InteropServices;
using SkiaSharp;

namespace Marrowgate.Engine;

/// <summary>A character's picture on the atlas: its place there, and where it lies from the start of the character on its baseline.</summary>
readonly record struct GlyphCell(ushort X, ushort Y, ushort Width, ushort Height, short Left, short Top);

/// <summary>
/// What a character's picture depends on. Size and Stroke are quarters of a pixel, Shift is how many quarters of a pixel
/// it stands right of a whole one. Skia draws light letters stronger than dark ones, so Tone, the lightness, matters, too.
/// </summary>
readonly record struct GlyphKey(int Face, ushort Glyph, short Size, byte Stroke, byte Shift, byte Tone);

/// <summary>All characters that have been drawn, each once at its real size in pixels. Skia paints them, the window draws them in any colour.</summary>
sealed class GlyphAtlas : Sheet
{
    public const int Edge = 2048;
    const int Tones = 4;

    readonly byte[] coverage = GC.AllocateArray<byte>(Edge * Edge, pinned: true);
    readonly SKBitmap bitmap = new();
    readonly SKCanvas canvas;
    readonly Dictionary<GlyphKey, GlyphCell> cells = [];
    /// <summary>Rows of cells of about the same height: where each is, and how much of it is taken.</summary>
    readonly List<(int Y, int Height, int Taken)> shelves = [];
    int bottom;

    public GlyphAtlas()
    {
        (Width, Height, Ready) = (Edge, Edge, true);
        bitmap.InstallPixels(new SKImageInfo(Edge, Edge, SKColorType.Alpha8, SKAlphaType.Premul), Marshal.UnsafeAddrOfPinnedArrayElement(coverage, 0), Edge);
        canvas = new(bitmap);
        Clear();
    }

    /// <summary>There was no room for a character: everything must be drawn anew, after <see cref="Clear"/>.</summary>
    public bool Full { get; private set; }

    /// <summary>A white spot, for plain colours.</summary>
    public static readonly (float U, float V) White = (2f / Edge, 2f / Edge);

    public void Clear()
    {
        cells.Clear();
        shelves.Clear();
        canvas.Clear();
        Full = false;
        bottom = 5;             // one dark row between the white spot and the characters
        coverage.AsSpan(0, Edge * 4).Fill(255);
        Fresh = new(0, 0, Edge, 4);
    }

    public static byte Tone(Colour colour) => (byte)((colour.R * 54 + colour.G * 183 + colour.B * 19) * Tones / 65536);

    /// <summary>Width 0: nothing to draw.</summary>
    public GlyphCell Find(Face face, GlyphKey key) => cells.TryGetValue(key, out var known) ? known : cells[key] = Paint(face, key);

    GlyphCell Paint(Face face, GlyphKey key)
    {
        var font = face.At(key.Size / 4f);
        float stroke = key.Stroke / 4f, shift = key.Shift / 4f;
        ReadOnlySpan<ushort> glyph = [key.Glyph];
        font.GetGlyphWidths(glyph, default, MemoryMarshal.CreateSpan(ref bounds, 1));
        if (bounds.IsEmpty)
            return default;
        // One pixel of air all around, since neighbours shine through when a text is moving.
        int left = (int)MathF.Floor(bounds.Left + shift - stroke) - 1, top = (int)MathF.Floor(bounds.Top - stroke) - 1;
        int width = (int)MathF.Ceiling(bounds.Right + shift + stroke) + 1 - left, height = (int)MathF.Ceiling(bounds.Bottom + stroke) + 1 - top;
        if (Place(width, height) is not var (x, y))
            return default;

        using var paint = new SKPaint { IsAntialias = true, Color = Grey(key.Tone), StrokeWidth = stroke * 2, StrokeJoin = SKStrokeJoin.Round };
        if (stroke > 0)
            paint.Style = SKPaintStyle.StrokeAndFill;
        using var text = SKTextBlob.Create(MemoryMarshal.AsBytes(glyph), SKTextEncoding.GlyphId, font);
        canvas.DrawText(text, x - left + shift, y - top, paint);
        Fresh = Fresh.With(new(x, y, x + width, y + height));
        return new((ushort)x, (ushort)y, (ushort)width, (ushort)height, (short)left, (short)top);
    }

    SKRect bounds;

    static SKColor Grey(int tone)
    {
        byte level = (byte)((tone * 2 + 1) * 255 / (Tones * 2));
        return new(level, level, level);
    }

    (int X, int Y)? Place(int width, int height)
    {
        int tall = (height + 3) / 4 * 4;
        for (int i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            if (shelf.Height != tall || shelf.Taken + width > Edge)
                continue;
            shelves[i] = shelf with { Taken = shelf.Taken + width };
            return (shelf.Taken, shelf.Y);
        }
        if (bottom + tall > Edge || width > Edge)
        {
            Full = true;
            return null;
        }
        shelves.Add((bottom, tall, width));
        bottom += tall;
        return (0, bottom - tall);
    }

    protected override void Write(PixelBox rows, Span<uint> target)
    {
        int at = 0;
        for (int y = rows.Top; y < rows.Bottom; y++)
            foreach (byte strength in coverage.AsSpan(y * Edge + rows.Left, rows.Width))
                target[at++] = strength * 0x01010101u;
    }
}
