using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Marrowgate.Engine;

/// <summary>The pages of the bundles as textures: read when a picture on them is first drawn, away from the main thread.</summary>
public static class Pages
{
    /// <summary>Pages that nothing shows are kept for a window that is opened again: so many bytes of them, for so many seconds.</summary>
    const long SpareBytes = 32 << 20, SpareSeconds = 20;
    /// <summary>None are kept beyond this for all pages together: a map that fills the screen in full size needs the room.</summary>
    const long Plenty = 240 << 20;

    static readonly Dictionary<(Bundle Bundle, int Page, int Shrink), PageSheet> Open = [];
    static readonly Dictionary<PictureEntry, PageSheet> Patterns = new(ReferenceEqualityComparer.Instance);
    static readonly List<PageSheet> Loading = [];
    /// <summary>A few at a time: each needs room for its page in full size.</summary>
    static readonly TaskFactory Readers = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, 4).ConcurrentScheduler);
    /// <summary>A zoom asks for a whole map in another size. The old size stands in, so these wait their turn: memory is at its fullest just then.</summary>
    static readonly List<PageSheet> Resized = [];
    const int ResizedAtOnce = 2;

    /// <summary>
    /// Shrink 2 or 4: a copy of half or a quarter of the size, for pictures that are drawn much smaller than they were
    /// painted. Others would glitter.
    /// </summary>
    internal static PageSheet Of(Bundle bundle, int page, int shrink = 1)
    {
        if (!Open.TryGetValue((bundle, page, shrink), out var sheet))
        {
            Open[(bundle, page, shrink)] = sheet = new(bundle, page) { Shrink = shrink };
            if (InAnySize(bundle, page) is null)
                Load(sheet);
            else
                Resized.Add(sheet);
        }
        sheet.Asked = true;
        return sheet;
    }

    /// <summary>Called when a frame has been painted. A size that it didn't ask for again is one that the zoom has passed, and is never read.</summary>
    internal static void Resize()
    {
        if (Resized.Count == 0)
            return;
        foreach (var sheet in Resized.OrderBy(sheet => sheet.Shrink).ToList())      // what is off the screen comes last
        {
            if (!sheet.Asked)
                Free(sheet);
            else if (Loading.Count < ResizedAtOnce)
                Load(sheet);
            else
            {
                sheet.Asked = false;
                continue;
            }
            Resized.Remove(sheet);
        }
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
        sheet.Pixels.CopyTo(pixels);
        sheet.Free();
        return (pixels, sheet.Width, sheet.Height);
    }

    static PageSheet Load(PageSheet sheet)
    {
        Loading.Add(sheet);
        sheet.Work = Readers.StartNew(sheet.Read);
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
    }

    /// <summary>Whether pictures are missing from the screen because they are still being read.</summary>
    public static bool Busy => Loading.Count > 0;

    /// <summary>Unlike <see cref="Busy"/> this ends without a frame being drawn, as in a window that is minimised.</summary>
    public static bool AreBeingRead => Loading.Exists(sheet => !sheet.Work.IsCompleted);

    /// <summary>For the first frame, and for pictures of screens.</summary>
    public static void WaitForAll()
    {
        Task.WaitAll([.. Loading.Select(sheet => sheet.Work)]);
        TakeLoaded();
    }

    /// <summary>Called now and then: frees what nothing has shown for a while, or is shown in another size now. It is read again when it is needed.</summary>
    internal static void LetGo(Func<Sheet, bool> isUsed)
    {
        foreach (var sheet in Open.Values)
            Sort(sheet, isUsed);
        foreach (var sheet in Patterns.Values)
            Sort(sheet, isUsed);
        long room = Plenty;
        foreach (var sheet in Used)
        {
            sheet.UsedAt = Clock.Now;
            room -= sheet.Bytes;
        }
        room = Math.Min(SpareBytes, room);
        Spare.Sort((a, b) => b.UsedAt.CompareTo(a.UsedAt));
        foreach (var sheet in Spare)
            if (IsUsedInOtherSize(sheet) || (room -= sheet.Bytes) < 0 || Clock.Now - sheet.UsedAt > SpareSeconds)
                Free(sheet);
        Used.Clear();
        Spare.Clear();
    }

    /// <summary>Kept from one time to the next, and walked with plain loops: a window at rest makes no garbage.</summary>
    static readonly List<PageSheet> Used = [], Spare = [];

    static void Sort(PageSheet sheet, Func<Sheet, bool> isUsed)
    {
        if (sheet.Ready)
            (isUsed(sheet) ? Used : Spare).Add(sheet);
    }

    static bool IsUsedInOtherSize(PageSheet sheet)
    {
        foreach (var used in Used)
            if (sheet.IsOtherSizeOf(used))
                return true;
        return false;
    }

    static void Free(PageSheet sheet)
    {
        sheet.Free();
        foreach (var key in Open.Keys.Where(key => Open[key] == sheet).ToList())
            Open.Remove(key);
        foreach (var key in Patterns.Keys.Where(key => Patterns[key] == sheet).ToList())
            Patterns.Remove(key);
    }

    /// <summary>What all pages take.</summary>
    public static long Bytes => Open.Values.Concat(Patterns.Values).Where(sheet => sheet.Ready).Sum(sheet => sheet.Bytes);
}

/// <summary>A page of a bundle, or one picture of it.</summary>
sealed class PageSheet(Bundle bundle, int page, PictureEntry? only = null) : Sheet
{
    /// <summary>Smaller ones hide so little that it isn't worth knowing.</summary>
    const int LeastSolid = 96;

    /// <summary>Until the window takes them. Not an array: such large ones would lie about as garbage for minutes.</summary>
    SKBitmap? bitmap;
    Dictionary<PictureEntry, int> solid = [];

    public Task Work = Task.CompletedTask;
    public bool Asked;
    public double UsedAt = Clock.Now;
    public long Bytes => 4L * Width * Height;
    public int Shrink { get; init; } = 1;
    /// <summary>In pixels of the page as it was painted.</summary>
    public Vector2 Painted => new(Width * Shrink, Height * Shrink);
    public override bool Repeats => only is not null;

    (Bundle, int, PictureEntry?) Source => (bundle, page, only);

    public bool IsOtherSizeOf(PageSheet other) => Source == other.Source;

    public void Read()
    {
        try
        {
            Keep(Decode());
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

    public Span<uint> Pixels => bitmap is null ? [] : PixelsOf(bitmap);

    static Span<uint> PixelsOf(SKBitmap bitmap) => MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());

    static SKImageInfo Format(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    void Keep(SKBitmap? next)
    {
        bitmap?.Dispose();
        bitmap = next;
        if (next is not null)
            (Width, Height) = (next.Width, next.Height);
    }

    SKBitmap Decode()
    {
        SKData? png = null;
        try
        {
            bundle.ReadApart(bundle.Index.Pages[page], length => (png = SKData.Create(length)).Span);
            return Decode(png!);
        }
        finally
        {
            png?.Dispose();
        }
    }

    static SKBitmap Decode(SKData png)
    {
        using var codec = SKCodec.Create(png) ?? throw new InvalidDataException("it is no picture");
        // The colours are premultiplied already. Skia must not do it a second time.
        var read = new SKBitmap(Format(codec.Info.Width, codec.Info.Height));
        if (codec.GetPixels(read.Info, read.GetPixels()) == SKCodecResult.Success)
            return read;
        read.Dispose();
        throw new InvalidDataException("it is damaged");        // also when a part of it could be read
    }

    void Crop(PictureEntry picture)
    {
        var cut = new SKBitmap(Format(picture.W, picture.H));
        for (int y = 0; y < picture.H; y++)
            Pixels.Slice((picture.Y + y) * Width + picture.X, picture.W).CopyTo(PixelsOf(cut)[(y * picture.W)..]);
        Keep(cut);
    }

    void Halve()
    {
        var from = Pixels;
        var half = new SKBitmap(Format((Width + 1) / 2, (Height + 1) / 2));
        var to = PixelsOf(half);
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
        Keep(half);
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
        var colours = Pixels;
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

    protected override void Write(PixelBox rows, Span<uint> target)
    {
        Pixels[(rows.Top * Width)..(rows.Bottom * Width)].CopyTo(target);
        if (rows.Bottom == Height)
            Keep(null);
    }

    internal override void Free()
    {
        Keep(null);
        base.Free();
    }
}
