using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Build;

/// <summary>A bundle that is made anew every time, because that takes no time.</summary>
public sealed record FilePack(string Name, string Hash, IReadOnlyCollection<string> Paths, byte[] File)
{
    public static FilePack Of(string name, IReadOnlyCollection<string> paths, Action<ZipArchive> fill)
    {
        using var content = new MemoryStream();
        using (var zip = new ZipArchive(content, ZipArchiveMode.Create, leaveOpen: true))
            fill(zip);
        return new(name, HashOf(content), paths, content.ToArray());
    }

    /// <summary>Of what is in it: each system packs the same files into other bytes.</summary>
    static string HashOf(Stream content)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        using var zip = new ZipArchive(content, ZipArchiveMode.Read, leaveOpen: true);
        foreach (var entry in zip.Entries)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{entry.FullName}\n{entry.Length}\n"));
            using var file = entry.Open();
            using var bytes = new MemoryStream();
            file.CopyTo(bytes);
            hash.AppendData(bytes.ToArray());
        }
        return Sources.Short(hash.GetHashAndReset());
    }
}

/// <summary>Skins and other texts: a change of theirs paints nothing.</summary>
public static class TextPack
{
    const string EarlySkins = "startskins", OtherSkins = "skins";

    /// <summary>
    /// They belong to the program's code, which keeps its own on any server: a client fetches no bundle with the name of one that it starts with.
    /// </summary>
    public static readonly string[] Skins = [EarlySkins, OtherSkins];

    public static IEnumerable<FilePack> All(string root) =>
    [
        Of(root, OtherSkins, "skins", path => !IsNeededEarly(path), [.. ScienceTrees.Skins, .. WorldItems.Skins, .. TrialItems.Skins]),
        Of(root, EarlySkins, "skins", IsNeededEarly),
        Of(root, "files", "files", _ => true),
    ];

    /// <summary>What is seen before anything is downloaded, and the pieces that all skins are made of.</summary>
    static bool IsNeededEarly(string path) => path.StartsWith("builtin/") || path.Split('/').Contains("fragments");

    static FilePack Of(string root, string name, string folder, Func<string, bool> belongs, params IEnumerable<(string Path, string Text)> made)
    {
        var texts = ContentFiles.In(root, folder, "*").Where(file => belongs(file.Path))
            .Select(file => (AssetPath(folder, file.Path), File.ReadAllText(file.File).TrimEnd())).Concat(made).ToDictionary();
        return FilePack.Of(name, texts.Keys, zip =>
        {
            foreach (var (path, text) in texts)
                BundleFile.Add(zip, path, stream => stream.Write(Encoding.UTF8.GetBytes(text)));
            BundleFile.Add(zip, Engine.BundleIndex.EntryName, new Engine.BundleIndex { Texts = texts.Keys.ToDictionary(path => path) }.Write);
        });
    }

    static string AssetPath(string folder, string path) => folder == "skins" ? Engine.Skins.PathOf(path) : path;
}

public static class ContentFiles
{
    /// <summary>The files below a folder of the content, with their paths from there: no ending, "/" between folders.</summary>
    public static IEnumerable<(string Path, string File)> In(string root, string folder, string pattern)
    {
        var from = Path.Combine(root, "content", folder);
        if (!Directory.Exists(from))
            return [];
        return Directory.EnumerateFiles(from, pattern, SearchOption.AllDirectories)
            .Where(file => !Path.GetFileName(file).StartsWith('.'))
            .Order(StringComparer.Ordinal)
            .Select(file => (Path.ChangeExtension(Path.GetRelativePath(from, file), null).Replace('\\', '/'), file));
    }
}
