/*
 * Replays a draw list on the processor into an array of packed pixels, and supplies tests with a
 * small bundle of pictures to draw. Draw goes through the batches in order; for each quad Take
 * brings the sheet's copy up to date, then the quad is sampled, tinted and blended over what is
 * already there. Nothing here clears Pixels, so successive draws pile up. The bundle is written to
 * disk on the first call of OpenPictures, and later calls reuse its path.
 */
using System.IO.Compression;
using SkiaSharp;

namespace Marrowgate.Engine.Tests;

/// <summary>Draws what a draw list says, pixel by pixel, so that tests can look at the result without a graphics card. Upright quads only.</summary>
sealed class PaperScreen(int width, int height)
{
    sealed class Copy(uint[] pixels) : IDisposable
    {
        public readonly uint[] Pixels = pixels;
        public void Dispose() { }
    }

    public readonly uint[] Pixels = new uint[width * height];

    public uint this[int x, int y] => Pixels[y * width + x];

    public void Draw(DrawList list)
    {
        foreach (var batch in list.Batches)
            foreach (var quad in list.Quads.AsSpan(batch.First, batch.Count))
                Draw(batch.Ink.Sheet, quad);
    }

    void Draw(Sheet sheet, Quad quad)
    {
        var pixels = Take(sheet);
        for (int y = Math.Max(0, quad.Bounds.Top); y < Math.Min(height, quad.Bounds.Bottom); y++)
        {
            // Measured at the pixel's centre: with A.Y 10 and D.Y 12, row 10 gives 0.25 and row 11
            // gives 0.75. Zero counts and one doesn't, so quads that share an edge don't both
            // paint the same row.
            float down = (y + 0.5f - quad.A.Y) / (quad.D.Y - quad.A.Y);
            if (down is < 0 or >= 1)
                continue;
            for (int x = Math.Max(0, quad.Bounds.Left); x < Math.Min(width, quad.Bounds.Right); x++)
            {
                float right = (x + 0.5f - quad.A.X) / (quad.B.X - quad.A.X);
                if (right is < 0 or >= 1)
                    continue;
                int u = (int)((quad.A.U + (quad.B.U - quad.A.U) * right) * sheet.Width), v = (int)((quad.A.V + (quad.D.V - quad.A.V) * down) * sheet.Height);
                ref uint pixel = ref Pixels[y * width + x];
                pixel = Over(Times(pixels[v * sheet.Width + u], quad.A.Colour), pixel);
            }
        }
    }

    static uint[] Take(Sheet sheet)
    {
        // The copy stays on the sheet between draws, so only rows that have become fresh since are
        // fetched again.
        if (sheet.Texture is not Copy copy)
            sheet.Texture = copy = new(new uint[sheet.Width * sheet.Height]);
        while (!sheet.Fresh.Empty)
        {
            // Rows come in strips, packed at the width of the returned rectangle and not of the
            // sheet, hence the two different strides below. The loop ends because each Take leaves
            // less in Fresh.
            var strip = new uint[sheet.Width * 50];
            var rows = sheet.Take(strip);
            for (int y = 0; y < rows.Height; y++)
                strip.AsSpan(y * rows.Width, rows.Width).CopyTo(copy.Pixels.AsSpan((rows.Top + y) * sheet.Width + rows.Left));
        }
        return copy.Pixels;
    }

    static uint Times(uint a, uint b)
    {
        uint result = 0;
        // Each byte is multiplied as a fraction of 255 and rounded down: 255 leaves the other
        // value as it is, 128 times 128 gives 64.
        for (int shift = 0; shift < 32; shift += 8)
            result |= (a >> shift & 255) * (b >> shift & 255) / 255 << shift;
        return result;
    }

    /// <summary>
    /// Expects colours already multiplied by their alpha; then no byte passes 255 and carries into
    /// its neighbour. The factor spreads one byte over all four: alpha 128 leaves 127, or
    /// 0x7F7F7F7F, of what is below.
    /// </summary>
    static uint Over(uint above, uint below) => above + Times(below, (255 - (above >> 24)) * 0x01010101);


    /// <summary>Opens a bundle of white pictures: "solid", "ring", which is empty in the middle, and "broken", whose page is no picture; and a figure.</summary>
    public static void OpenPictures() => Resources.AddBuiltIn(Pictures.Value);

    static readonly Lazy<string> Pictures = new(WritePictures);

    static string WritePictures()
    {
        string file = Path.Combine(AppContext.BaseDirectory, "pictures");
        // Create mode refuses a file that exists, so one left by an earlier run has to go first.
        File.Delete(file);
        var index = new BundleIndex { Pages = { "0.png", "1.png", "2.png" } };
        index.Pictures["solid"] = new(0, 0, 0, 128, 128, 128, 128);
        index.Pictures["ring"] = new(1, 0, 0, 128, 128, 128, 128);
        index.Figures["walker"] = new(0, 1, new()
        {
            ["walk"] = new(10, true, [1, 2, 0], [[0, 0, 8, 8, 0, 0], [8, 0, 8, 8, 0, 0], [16, 0, 8, 8, 0, 0]]),
            ["fall"] = new(10, false, [0, 1, 1, 2], [[0, 0, 8, 8, 0, 0], [8, 0, 8, 8, 0, 0], [16, 0, 8, 8, 0, 0]]),
        });
        index.Pictures["broken"] = new(2, 0, 0, 128, 128, 128, 128);
        using (var zip = ZipFile.Open(file, ZipArchiveMode.Create))
        {
            Write("0.png", stream => stream.Write(Page(hole: 0)));
            Write("1.png", stream => stream.Write(Page(hole: 60)));
            Write("2.png", stream => stream.Write("nonsense"u8));
            Write(BundleIndex.EntryName, index.Write);
            void Write(string name, Action<Stream> write)
            {
                // An archive being created allows one open entry at a time, so each is closed
                // before the next begins.
                using var entry = zip.CreateEntry(name, CompressionLevel.NoCompression).Open();
                write(entry);
            }
        }
        return file;
    }

    static byte[] Page(int hole)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(128, 128, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.White);
            // Clear keeps to the clip. A hole of 60 empties 34 to 94 both ways; a hole of 0 leaves
            // an empty clip, and the page stays white.
            canvas.ClipRect(SKRect.Create(64 - hole / 2, 64 - hole / 2, hole, hole));
            canvas.Clear(SKColors.Transparent);
        }
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
