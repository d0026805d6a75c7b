using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Marrowgate.Engine;

/// <summary>
/// Which parts of a picture are painted, a few pixels exactly. The pixels themselves are gone once the window has them, so the picture
/// is read once more. That takes a frame: what will surely be asked for is read ahead.
/// </summary>
sealed class Shape
{
    const int Grain = 4;
    /// <summary>Shadows are fainter than this.</summary>
    const uint Solid = 128;

    static readonly ConditionalWeakTable<PictureEntry, Lazy<Shape>> Known = [];

    readonly BitArray painted;
    readonly int across, down;

    Shape(Picture picture)
    {
        var sheet = new PageSheet(picture.Bundle, picture.Entry.Page, picture.Entry);
        sheet.Read();
        (across, down) = (sheet.Width / Grain, sheet.Height / Grain);
        painted = new(across * down);
        var pixels = sheet.Pixels;
        for (int i = 0; i < painted.Length; i++)
            painted[i] = pixels[(i / across * sheet.Width + i % across) * Grain] >> 24 >= Solid;
        sheet.Free();
    }

    /// <summary>A damaged picture covers nothing.</summary>
    public static Shape Of(Picture picture) => Known.GetValue(picture.Entry, _ => new(() => new(picture))).Value;

    /// <param name="share">Of the whole with its bleed, from the upper left corner.</param>
    public bool Covers(Vector2 share)
    {
        var (x, y) = ((int)(share.X * across), (int)(share.Y * down));
        return x >= 0 && x < across && y >= 0 && y < down && painted[y * across + x];
    }
}

// Where it is seen, as players see it: neither in the empty corners of its rectangle nor in its shadow.
public partial class Image
{
    /// <summary>For a picture that will be asked where it is seen: the answer then doesn't have to wait.</summary>
    public void ReadShape()
    {
        if (Picture is { } picture)
            Task.Run(() => Shape.Of(picture));
    }

    /// <summary>Whether it is painted at a point of the screen. For pictures that are shown whole, and stretched evenly.</summary>
    public bool IsSeenAt(Vector2 screen)
    {
        if (Picture is not { } picture || !Node.Visible)
            return false;
        var ((min, max), bleed) = (Box, new Vector2(picture.Entry.Bleed));
        var point = (Node.ToLocal(screen) - min) / (max - min) * picture.Size + bleed;
        var share = point / (picture.Size + 2 * bleed);
        return share is { X: >= 0 and < 1, Y: >= 0 and < 1 } && Shape.Of(picture).Covers(new(share.X, 1 - share.Y));
    }
}
