using Marrowgate.Engine;

namespace Marrowgate.Art.Packing;

/// <summary>Gathers pictures and lays them on pages with room between them.</summary>
public static class Pages
{
    /// <summary>Each picture gets a frame of this many pixels, filled from its edge, so that filtering never sees a neighbour.</summary>
    const int Frame = 1;

    public static (List<SKBitmap> Pages, PictureEntry[] Entries) Lay(IReadOnlyList<Sprite> sprites)
    {
        var pictures = new SKBitmap[sprites.Count];
        Parallel.For(0, sprites.Count, i => pictures[i] = sprites[i].Bake());
        var places = Layout.Of([.. pictures.Select(picture => (picture.Width + 2 * Frame, picture.Height + 2 * Frame))]);
        var pages = Enumerable.Range(0, places.Length == 0 ? 0 : places.Max(place => place.Page) + 1).Select(page => Blank(page, places, pictures)).ToList();
        var entries = new PictureEntry[sprites.Count];
        for (var i = 0; i < sprites.Count; i++)
        {
            var (page, x, y) = places[i];
            Copy(pictures[i], pages[page], x + Frame, y + Frame);
            var sprite = sprites[i];
            entries[i] = new(page, x + Frame, y + Frame, pictures[i].Width, pictures[i].Height, sprite.Width, sprite.Height, sprite.Bleed, sprite.SliceX, sprite.SliceY);
            pictures[i].Dispose();
        }
        return (pages, entries);
    }

    static SKBitmap Blank(int page, (int Page, int X, int Y)[] places, SKBitmap[] pictures)
    {
        var here = Enumerable.Range(0, places.Length).Where(i => places[i].Page == page).ToList();
        var width = here.Max(i => places[i].X + pictures[i].Width) + 2 * Frame;
        var height = here.Max(i => places[i].Y + pictures[i].Height) + 2 * Frame;
        var blank = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        blank.Erase(SKColors.Transparent);
        return blank;
    }

    static void Copy(SKBitmap picture, SKBitmap page, int x, int y)
    {
        var from = picture.GetPixelSpan();
        var to = page.GetPixelSpan();
        for (var row = -Frame; row < picture.Height + Frame; row++)
        {
            var source = from.Slice(Math.Clamp(row, 0, picture.Height - 1) * picture.RowBytes, picture.Width * 4);
            var target = to[((y + row) * page.RowBytes + x * 4)..];
            source.CopyTo(target);
            var before = to[((y + row) * page.RowBytes + (x - Frame) * 4)..];
            for (var i = 0; i < Frame; i++)
            {
                source[..4].CopyTo(before[(i * 4)..]);
                source[^4..].CopyTo(target[(source.Length + i * 4)..]);
            }
        }
    }

    /// <summary>Writes the numbers as they are: the file then holds premultiplied colours.</summary>
    public static byte[] Png(SKBitmap page)
    {
        using var stream = new SKDynamicMemoryWStream();
        using var pixels = page.PeekPixels();
        using var raw = pixels.WithAlphaType(SKAlphaType.Unpremul);
        if (!raw.Encode(stream, new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 6))) throw new InvalidOperationException("A page could not be written.");
        using var data = stream.DetachAsData();
        return data.ToArray();
    }
}
