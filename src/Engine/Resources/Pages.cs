using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Marrowgate.Engine;

/// <summary>The pages of the bundles as textures: read when a picture on them is first drawn, away from the main thread.</summary>
public static class Pages
{
    /// <summary>Bytes of textures from which on those that aren't on the screen are given up.</summary>
    const long Most = 200 << 20;

    static readonly Dictionary<(Bundle Bundle, int Page, int Shrink), PageSheet> Open = [];
    static readonly Dictionary<PictureEntry, PageSheet> Patterns = new(ReferenceEqualityComparer.Instance);
    static readonly List<PageSheet> Loading = [];

    /// <summary>
    /// Shrink 2 or 4: a copy of half or a quarter of the size, for pictures that are drawn much smaller than they were
    /// painted. Others would glitter.
    /// </summary>
    internal static PageSheet Of(Bundle bundle, int page, int shrink = 1)
    {
        if (Open.TryGetValue((bundle, page, shrink), out var known))
            return known;
        return Open[(bundle, page, shrink)] = Load(new(bundle, page) { Shrink = shrink });
    }

    internal static PageSheet? InAnySize(Bundle bundle, int page)
    {
        for (int shrink = 1; shrink <= 4; shrink *= 2)
            if (Open.TryGetValue((bundle, page, shrink), out var known) && known.Ready)
                return known;
        return null;
    }

    /// <summary>One picture on a sheet of its own, which repeats.</summary>
    internal static PageSheet Pattern(Picture picture)
    {
        if (Patterns.TryGetValue(picture.Entry, out var known))
            return known;
        return Patterns[picture.Entry] = Load(new(picture.Bundle, picture.Entry.Page, picture.Entry));
    }

    /// <summary>The pixels of one picture, premultiplied.</summary>
    public static (uint[] Pixels, int Width, int Height) Read(Picture picture)
    {
        var sheet = new PageSheet(picture.Bundle, picture.Entry.Page, picture.Entry);
        sheet.Read();
        var pixels = new uint[sheet.Width * sheet.Height];
        if (!sheet.Broken)
            sheet.Take(pixels);
        return (pixels, sheet.Width, sheet.Height);
    }

    static PageSheet Load(PageSheet sheet)
    {
        Loading.Add(sheet);
        sheet.Work = Task.Run(sheet.Read);
        return sheet;
    }

    /// <summary>Called before a frame: what has been read can be drawn from now on.</summary>
    internal static void TakeLoaded()
    {
        if (Loading.Count == 0)
            return;
        for (int i = Loading.Count - 1; i >= 0; i--)
        {
            if (!Loading[i].Work.IsCompleted)
                continue;
            Loading[i].Finish();
            Loading.RemoveAt(i);
            Changes.Picture();
        }
        TooMany = Open.Values.Sum(page => (long)page.Width * page.Height * 4) > Most;
    }

    internal static bool TooMany { get; private set; }

    /// <summary>Whether pictures are missing from the screen because they are still being read.</summary>
    public static bool Busy => Loading.Count > 0;

    /// <summary>For the first frame, and for pictures of screens.</summary>
    public static void WaitForAll()
    {
        Task.WaitAll([.. Loading.Select(sheet => sheet.Work)]);
        TakeLoaded();
    }

    /// <summary>Frees what nothing on the screen uses; it is read again when it is needed.</summary>
    internal static void Free(Func<Sheet, bool> isUsed)
    {
        TooMany = false;
        foreach (var (key, sheet) in Open.Where(page => page.Value.Ready && !isUsed(page.Value)).ToList())
        {
            sheet.Free();
            Open.Remove(key);
        }
        foreach (var (key, sheet) in Patterns.Where(pattern => pattern.Value.Ready && !isUsed(pattern.Value)).ToList())
        {
            sheet.Free();
            Patterns.Remove(key);
        }
    }
}

/// <summary>A page of a bundle, or one picture of it.</summary>
sealed class PageSheet(Bundle bundle, int page, PictureEntry? only = null) : Sheet
{
    /// <summary>Smaller ones hide so little that it isn't worth knowing.</summary>
    const int LeastSolid = 96;

    byte[] pixels = [];
    Dictionary<PictureEntry, int> solid = [];

    public Task Work = Task.CompletedTask;
    public int Shrink { get; init; } = 1;
    /// <summary>In pixels of the page as it was painted.</summary>
    public Vector2 Painted => new(Width * Shrink, Height * Shrink);
    public override bool Repeats => only is not null;

    public void Read()
    {
        try
        {
            using var bitmap = Decode();
            pixels = bitmap.GetPixelSpan().ToArray();
            (Width, Height) = (bitmap.Width, bitmap.Height);
            if (only is null)
                FindSolid();
            else
                Crop(only);
            for (int by = Shrink; by > 1; by /= 2)
                Halve();
        }
        catch (Exception error)
        {
            Log.Error($"Page {page} of the bundle \"{bundle.Name}\" can't be read: {error.Message}");
            Broken = true;
        }
    }

    SKBitmap Decode()
    {
        using var png = SKData.CreateCopy(bundle.ReadApart(bundle.Index.Pages[page]));
        using var codec = SKCodec.Create(png) ?? throw new InvalidDataException("it is no picture");
        // The colours are premultiplied already. Skia must not do it a second time.
        var bitmap = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) == SKCodecResult.Success)
            return bitmap;
        bitmap.Dispose();
        throw new InvalidDataException("it is damaged");        // also when a part of it could be read
    }

    void Crop(PictureEntry picture)
    {
        var cut = new byte[picture.W * picture.H * 4];
        for (int y = 0; y < picture.H; y++)
            pixels.AsSpan(((picture.Y + y) * Width + picture.X) * 4, picture.W * 4).CopyTo(cut.AsSpan(y * picture.W * 4));
        (pixels, Width, Height) = (cut, picture.W, picture.H);
    }

    void Halve()
    {
        var from = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        var half = new byte[(Width + 1) / 2 * ((Height + 1) / 2) * 4];
        var to = MemoryMarshal.Cast<byte, uint>(half.AsSpan());
        int at = 0;
        for (int y = 0; y < Height; y += 2)
        {
            var above = from.Slice(y * Width, Width);
            var below = from.Slice(Math.Min(y + 1, Height - 1) * Width, Width);
            for (int x = 0; x < Width; x += 2)
            {
                int next = Math.Min(x + 1, Width - 1);
                to[at++] = Mean(Mean(above[x], above[next]), Mean(below[x], below[next]));
            }
        }
        (pixels, Width, Height) = (half, (Width + 1) / 2, (Height + 1) / 2);
    }

    /// <summary>Of all four channels at once.</summary>
    static uint Mean(uint a, uint b) => (a & b) + (((a ^ b) & 0xFEFEFEFE) >> 1);

    // ---- what hides the things behind it ----

    /// <summary>So many pixels inside its edge a picture is opaque; none: nowhere.</summary>
    public int? SolidInside(PictureEntry picture) => solid.TryGetValue(picture, out int inset) ? inset : null;

    void FindSolid()
    {
        var found = new Dictionary<PictureEntry, int>(ReferenceEqualityComparer.Instance);
        foreach (var picture in bundle.Index.Pictures.Values)
            if (picture.Page == page && Math.Min(picture.W, picture.H) >= LeastSolid && Inset(picture) is { } inset)
                found.TryAdd(picture, inset);
        solid = found;
    }

    int? Inset(PictureEntry picture)
    {
        var colours = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        int inset = 0, most = Math.Min(picture.W, picture.H) / 2;
        for (int y = 0; y < picture.H; y++)
        {
            int edgeY = Math.Min(y, picture.H - 1 - y);
            if (edgeY < inset)
                continue;
            var row = colours.Slice((picture.Y + y) * Width + picture.X, picture.W);
            for (int x = inset; x < picture.W - inset; x++)
            {
                if (row[x] >> 24 == 255)
                    continue;
                inset = Math.Max(inset, Math.Min(edgeY, Math.Min(x, picture.W - 1 - x)) + 1);
                if (inset >= most)
                    return null;
                if (edgeY < inset)
                    break;
            }
        }
        return inset;
    }

    // ---- for the window ----

    public void Finish()
    {
        Ready = !Broken;
        Fresh = new(0, 0, Width, Height);
        if (Broken)
            Resources.Damaged?.Invoke(bundle);
    }

    public override void Take(Span<uint> target)
    {
        MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()).CopyTo(target);
        (pixels, Fresh) = ([], PixelBox.None);
    }
}
