namespace Marrowgate.Art.Packing;

/// <summary>Lays pictures on pages with room between them.</summary>
public static class Pages
{
    /// <summary>Each picture gets a frame of this many pixels, filled from its edge, so that filtering never sees a neighbour.</summary>
    const int Frame = 1;
    /// <summary>Of a page with one large picture; every graphics card takes that.</summary>
    const int LongestSide = 4096;

    public static (List<SKBitmap> Pages, (int Page, int X, int Y)[] Places) Lay(IReadOnlyList<SKBitmap> pictures)
    {
        var places = new (int Page, int X, int Y)[pictures.Count];
        var pages = new List<SKBitmap>();
        void Add(int[] group, int side)
        {
            var found = Layout.Of([.. group.Select(i => (pictures[i].Width + 2 * Frame, pictures[i].Height + 2 * Frame))], side);
            foreach (var page in Enumerable.Range(0, group.Length).GroupBy(i => found[i].Page).OrderBy(page => page.Key))
            {
                pages.Add(Blank(page.Max(i => found[i].X + pictures[group[i]].Width) + 2 * Frame, page.Max(i => found[i].Y + pictures[group[i]].Height) + 2 * Frame));
                foreach (var i in page)
                {
                    places[group[i]] = (pages.Count - 1, found[i].X + Frame, found[i].Y + Frame);
                    Copy(pictures[group[i]], pages[^1], found[i].X + Frame, found[i].Y + Frame);
                }
            }
        }
        var large = Enumerable.Range(0, pictures.Count).Where(i => pictures[i].Width * pictures[i].Height > Engine.PictureEntry.Large).ToArray();
        foreach (var i in large)
            Add([i], LongestSide);
        Add([.. Enumerable.Range(0, pictures.Count).Except(large)], Layout.Side);
        return (pages, places);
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

    /// <summary>Writes the numbers as they are: the file then holds premultiplied colours. Packing harder takes four times as long and saves a twentieth.</summary>
    public static byte[] Png(SKBitmap page)
    {
        using var stream = new SKDynamicMemoryWStream();
        using var pixels = page.PeekPixels();
        using var raw = pixels.WithAlphaType(SKAlphaType.Unpremul);
        if (!raw.Encode(stream, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 4)))
            throw new InvalidOperationException("A page could not be written.");
        using var data = stream.DetachAsData();
        return data.ToArray();
    }
}
