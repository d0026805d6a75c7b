using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Marrowgate.Engine;

/// <summary>A page of a bundle, or one picture of it.</summary>
sealed class PageSheet(Bundle bundle, int page, PictureEntry? only = null) : Sheet
{
    /// <summary>Smaller ones hide so little that it isn't worth knowing.</summary>
    const int LeastSolid = 96;

    /// <summary>Until the window takes them. Not an array: such large ones would lie about as garbage for minutes.</summary>
    SKBitmap? bitmap;
    Dictionary<PictureEntry, int> solid = [];
    List<PageSheet> smallerSizes = [];

    public Task Work = Task.CompletedTask;
    public bool Asked;
    /// <summary>Reading it makes the smaller sizes, too: they cost little once it is unpacked.</summary>
    public bool WithSmallerSizes;
    /// <summary>It is read ahead, and nothing has shown it yet.</summary>
    public bool IsExpected;
    public double UsedAt = Clock.Now;
    public long Bytes => 4L * Width * Height;
    public int Shrink { get; init; } = 1;
    /// <summary>In pixels of the page as it was painted.</summary>
    public Vector2 Painted => new(Width * Shrink, Height * Shrink);
    public override bool Repeats => only is not null;

    public (Bundle Bundle, int Number) Page => (bundle, page);

    (Bundle, int, PictureEntry?) Source => (bundle, page, only);

    public bool IsOtherSizeOf(PageSheet other) => Source == other.Source;

    public void Read()
    {
        try
        {
            using var bench = Workbench.Take();
            using var codec = bench.OpenPng(bundle, bundle.Index.Pages[page]);
            (Width, Height) = (codec.Info.Width, codec.Info.Height);
            if (only is null && Shrink == 1)
                bitmap = new(Format(Width, Height));
            var whole = bitmap is null ? bench.Room(Width * Height) : Pixels;
            // The colours are premultiplied already. Skia must not do it a second time.
            if (codec.GetPixels(Format(Width, Height), bitmap?.GetPixels() ?? bench.Address) != SKCodecResult.Success)
                throw new InvalidDataException("it is damaged");        // also when a part of it could be read
            if (only is not null)
                Crop(whole, only);
            else
            {
                FindSolid(whole);
                MakeSizes(whole, bench);
            }
        }
        catch (Exception error)
        {
            Log.Error($"Page {page} of the bundle \"{bundle.Name}\" can't be read: {error.Message}");
            Drop();
            (Width, Height, Broken) = (0, 0, true);
        }
    }

    public Span<uint> Pixels => bitmap is null ? [] : MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());

    static SKImageInfo Format(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    void MakeRoom(int width, int height) => (bitmap, Width, Height) = (new(Format(width, height)), width, height);

    void Drop()
    {
        bitmap?.Dispose();
        bitmap = null;
    }

    void Crop(Span<uint> whole, PictureEntry picture)
    {
        int stride = Width;
        MakeRoom(picture.W, picture.H);
        for (int y = 0; y < picture.H; y++)
            whole.Slice((picture.Y + y) * stride + picture.X, picture.W).CopyTo(Pixels[(y * picture.W)..]);
    }

    // ---- smaller sizes ----

    public List<PageSheet> TakeSmallerSizes()
    {
        var taken = smallerSizes;
        smallerSizes = [];
        return taken;
    }

    void MakeSizes(Span<uint> pixels, Workbench bench)
    {
        var (width, height) = (Width, Height);
        for (int by = 2; by <= (WithSmallerSizes ? Pages.Smallest : Shrink); by *= 2)
        {
            var (halfWidth, halfHeight) = ((width + 1) / 2, (height + 1) / 2);
            var sheet = by < Shrink ? null : by == Shrink ? this : new(bundle, page) { Shrink = by, solid = solid, IsExpected = IsExpected };
            sheet?.MakeRoom(halfWidth, halfHeight);
            var half = sheet is null ? bench.Room(halfWidth * halfHeight) : sheet.Pixels;
            Halve(pixels, width, height, half);
            pixels = half;
            (width, height) = (halfWidth, halfHeight);
            if (by > Shrink)
                smallerSizes.Add(sheet!);
        }
    }

    /// <summary>Both may begin at the same place.</summary>
    static void Halve(Span<uint> from, int width, int height, Span<uint> to)
    {
        int at = 0;
        for (int y = 0; y < height; y += 2)
        {
            var above = from.Slice(y * width, width);
            var below = from.Slice(Math.Min(y + 1, height - 1) * width, width);
            for (int x = 0; x < width; x += 2)
            {
                int next = Math.Min(x + 1, width - 1);
                to[at++] = Mean(Mean(above[x], above[next]), Mean(below[x], below[next]));
            }
        }
    }

    /// <summary>Of all four channels at once.</summary>
    static uint Mean(uint a, uint b) => (a & b) + (((a ^ b) & 0xFEFEFEFE) >> 1);

    // ---- what hides the things behind it ----

    /// <summary>So many pixels inside its edge a picture is opaque; none: nowhere.</summary>
    public int? SolidInside(PictureEntry picture) => solid.TryGetValue(picture, out int inset) ? inset : null;

    void FindSolid(Span<uint> colours)
    {
        var found = new Dictionary<PictureEntry, int>(ReferenceEqualityComparer.Instance);
        foreach (var picture in bundle.Index.Pictures.Values)
            if (picture.Page == page && Math.Min(picture.W, picture.H) >= LeastSolid && Inset(colours, picture) is { } inset)
                found.TryAdd(picture, inset);
        solid = found;
    }

    int? Inset(Span<uint> colours, PictureEntry picture)
    {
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
        (Ready, UsedAt) = (!Broken, Clock.Now);
        Fresh = new(0, 0, Width, Height);
        if (Broken)
            Resources.Damaged?.Invoke(bundle);
    }

    protected override void Write(PixelBox rows, Span<uint> target)
    {
        Pixels[(rows.Top * Width)..(rows.Bottom * Width)].CopyTo(target);
        if (rows.Bottom == Height)
            Drop();
    }

    internal override void Free()
    {
        Drop();
        base.Free();
    }
}
