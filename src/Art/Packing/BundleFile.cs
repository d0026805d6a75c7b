using System.IO.Compression;
using Marrowgate.Engine;

namespace Marrowgate.Art.Packing;

/// <summary>Writes and reads the file of one bundle.</summary>
public static class BundleFile
{
    static readonly DateTimeOffset Date = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static void Make(Bundle bundle, Stream stream)
    {
        using var zip = new ZipArchive(stream, ZipArchiveMode.Create);
        var index = new BundleIndex();
        AddPictures(zip, index, bundle);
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
        var entry = zip.CreateEntry(name, CompressionLevel.NoCompression);
        entry.LastWriteTime = Date;
        using var stream = entry.Open();
        write(stream);
    }

    static void AddPictures(ZipArchive zip, BundleIndex index, Bundle bundle)
    {
        var sprites = bundle.Pictures().ToList();
        var (pages, entries) = Pages.Lay(sprites);
        for (var i = 0; i < sprites.Count; i++) index.Pictures.Add(sprites[i].Name, entries[i]);
        foreach (var (path, name) in bundle.Aliases()) index.Pictures.Add(path, index.Pictures[name]);
        AddPages(zip, index, pages);
    }

    static void AddPages(ZipArchive zip, BundleIndex index, List<SKBitmap> pages)
    {
        foreach (var file in pages.AsParallel().AsOrdered().Select(Pages.Png))
        {
            var name = $"{index.Pages.Count}.png";
            index.Pages.Add(name);
            Add(zip, name, stream => stream.Write(file));
        }
        foreach (var page in pages) page.Dispose();
    }
}
