/*
 * Paints the contents of a bundle and writes them to a zip of PNG pages, Opus sounds and an index.
 * The steps of Make fill the index while they write their entries, so the index itself goes in
 * last. Pictures and figures share one run of page numbers, kept by the length of index.Pages.
 * ReadIndex gets the index back without reading the pages.
 */
using System.IO.Compression;
using Marrowgate.Engine;

namespace Marrowgate.Art.Packing;

/// <summary>Writes and reads the file of one bundle.</summary>
public static class BundleFile
{
    /// <summary>
    /// One fixed time for each entry keeps the clock out of the file.
    /// </summary>
    static readonly DateTimeOffset Date = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static void Make(Bundle bundle, Stream stream)
    {
        using var zip = new ZipArchive(stream, ZipArchiveMode.Create);
        var index = new BundleIndex();
        AddPictures(zip, index, bundle);
        AddFigures(zip, index, bundle);
        AddSounds(zip, index, bundle);
        Add(zip, BundleIndex.EntryName, index.Write);
    }

    public static BundleIndex ReadIndex(string file)
    {
        using var zip = ZipFile.OpenRead(file);
        using var stream = zip.GetEntry(BundleIndex.EntryName)!.Open();
        return BundleIndex.Read(stream);
    }

    public static void Add(ZipArchive zip, string name, Action<Stream> write)
    {
        // PNG and Opus data is packed already, so compressing it again would gain little.
        var entry = zip.CreateEntry(name, CompressionLevel.NoCompression);
        entry.LastWriteTime = Date;
        // The time must be set before this, as an entry can't be changed once it was opened for
        // writing. Closing the stream matters too: a zip that is being created takes one open
        // entry at a time.
        using var stream = entry.Open();
        write(stream);
    }

    static void AddPictures(ZipArchive zip, BundleIndex index, Bundle bundle)
    {
        var sprites = bundle.Pictures().ToList();
        var aliases = bundle.Aliases().ToList();
        // Names and alias paths share one set of keys. Without a duplicate FirstOrDefault gives a
        // pair whose Key is null, and the pattern does not match.
        if (sprites.Select(sprite => sprite.Name).Concat(aliases.Select(alias => alias.Path)).CountBy(name => name).FirstOrDefault(name => name.Value > 1).Key is { } twice)
            throw new InvalidDataException($"Two pictures of {bundle.Name} are called {twice}.");
        // AsOrdered keeps pictures[i] the picture of sprites[i], on which the loop below relies.
        var pictures = sprites.AsParallel().AsOrdered().Select(sprite => sprite.Bake()).ToList();
        var places = AddPages(zip, index, pictures);
        for (var i = 0; i < sprites.Count; i++)
        {
            var sprite = sprites[i];
            index.Pictures.Add(sprite.Name, new(places[i].Page, places[i].X, places[i].Y, pictures[i].Width, pictures[i].Height,
                sprite.Width, sprite.Height, sprite.Bleed, sprite.SliceX, sprite.SliceY));
        }
        foreach (var picture in pictures)
            picture.Dispose();
        // An alias gets the entry of its picture and adds no pixels. The name must already be in
        // the index, as a picture or an earlier alias.
        foreach (var (path, name) in aliases)
            index.Pictures.Add(path, index.Pictures[name]);
    }

    static void AddFigures(ZipArchive zip, BundleIndex index, Bundle bundle)
    {
        var figures = bundle.Figures().ToList();
        var blocks = figures.AsParallel().AsOrdered().Select(figure => new Block(figure)).ToList();
        var places = AddPages(zip, index, [.. blocks.Select(block => block.Picture)]);
        for (var i = 0; i < figures.Count; i++)
            index.Figures.Add(figures[i].Name, blocks[i].Entry(places[i].Page, places[i].X, places[i].Y));
    }

    static void AddSounds(ZipArchive zip, BundleIndex index, Bundle bundle)
    {
        foreach (var sound in bundle.Sounds())
        {
            var file = $"{sound.Name}.opus";
            index.Sounds.Add(sound.Name, new(file, sound.Seconds, sound.Channels));
            Add(zip, file, stream => stream.Write(sound.Opus));
        }
    }

    public static (int Page, int X, int Y)[] AddPages(ZipArchive zip, BundleIndex index, List<SKBitmap> pictures)
    {
        // Lay counts pages from 0, so its numbers are shifted by the pages already there: after
        // three pages of sprites, the first page of figures is 3.
        var first = index.Pages.Count;
        var (pages, places) = Pages.Lay(pictures);
        // Pages are encoded in parallel but come back in order and are written one by one.
        foreach (var file in pages.AsParallel().AsOrdered().Select(Pages.Png))
        {
            var name = $"{index.Pages.Count}.png";
            index.Pages.Add(name);
            Add(zip, name, stream => stream.Write(file));
        }
        foreach (var page in pages)
            page.Dispose();
        return [.. places.Select(place => place with { Page = first + place.Page })];
    }
}
