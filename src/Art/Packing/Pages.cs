namespace Marrowgate.Art.Packing;

/// <summary>Lays pictures on pages with room between them.</summary>
public static class Pages
{
    /// <summary>Each picture gets a frame of this many pixels, filled from its edge, so that filtering never sees a neighbour.</summary>
    const int Frame = 1;

    public static (List<SKBitmap> Pages, (int Page, int X, int Y)[] Places) Lay(IReadOnlyList<SKBitmap> pictures)
    {
        var places = Layout.Of([.. pictures.Select(picture => (picture.Width + 2 * Frame, picture.Height + 2 * Frame))]);
        var pages = new List<SKBitmap>();
        foreach (var page in Enumerable.Range(0, pictures.Count).GroupBy(i => places[i].Page).OrderBy(page => page.Key))
        {
            pages.Add(Blank(page.Max(i => places[i].X + pictures[i].Width) + 2 * Frame, page.Max(i => places[i].Y + pictures[i].Height) + 2 * Frame));
            foreach (var i in page) Copy(pictures[i], pages[^1], places[i].X + Frame, places[i].Y + Frame);
        }
        return (pages, [.. places.Select(place => (place.Page, place.X + Frame, place.Y + Frame))]);
    }

    public static SKBitmap Blank(int width, int height)
    {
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
            var target = to.Slice((y + row) * page.RowBytes + (x - Frame) * 4, (picture.Width + 2 * Frame) * 4);
            source.CopyTo(target[(Frame * 4)..]);
            for (var i = 0; i < Frame; i++)
            {
                source[..4].CopyTo(target[(i * 4)..]);
                source[^4..].CopyTo(target[^((i + 1) * 4)..]);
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
