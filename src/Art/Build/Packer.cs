using Bundle = Marrowgate.Art.Packing.Bundle;
using System.Diagnostics;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Marrowgate.Art.Packing;
using Marrowgate.Engine;

namespace Marrowgate.Art.Build;

/// <summary>Makes what is missing in the cache, adds texts and hand-made files, and lays everything out as a download server does.</summary>
public sealed class Packer(string root, string output, Cache cache, IReadOnlyList<Packing.Bundle> bundles, Action<string> say)
{
    readonly Dictionary<string, string> _hashes = [];
    readonly AssetManifest _manifest = new();
    readonly Dictionary<string, string> _old = ReadOld(Path.Combine(output, "AB.txt"));

    public void Run()
    {
        var sources = new Sources(root);
        var keys = bundles.Select(bundle => bundle.Folder).Distinct().ToDictionary(folder => folder, sources.Hash);
        var named = bundles.Select(bundle => (Bundle: bundle, Key: $"{keys[bundle.Folder]}-{bundle.Name.Replace('/', '-')}")).ToList();
        Paint([.. named.Where(bundle => cache.Find(bundle.Key) is null)]);
        foreach (var (bundle, key) in named) Put(bundle.Name, key, cache.Find(key)!);
        PutTexts("skins", "skins", path => !IsNeededEarly(path));
        PutTexts(EarlySkins, "skins", IsNeededEarly);
        PutTexts("layouts", "layouts", _ => true);
        PutTexts("files", "files", _ => true);
        PutManifest();
        WriteLists();
        cache.Clean();
    }

    void Paint(List<(Packing.Bundle Bundle, string Key)> missing)
    {
        var done = 0;
        var watch = Stopwatch.StartNew();
        Parallel.ForEach(missing, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, bundle =>
        {
            cache.Keep(bundle.Key, stream => BundleFile.Make(bundle.Bundle, stream));
            say($"Painted {Interlocked.Increment(ref done)} of {missing.Count} bundles: {bundle.Bundle.Name} ({watch.Elapsed.TotalSeconds:0} s)");
        });
    }

    void Put(string name, string hash, string file)
    {
        var index = BundleFile.ReadIndex(file);
        Enter(name, hash, [.. index.Pictures.Keys, .. index.Figures.Keys, .. index.Sounds.Keys], stream =>
        {
            using var source = File.OpenRead(file);
            source.CopyTo(stream);
        });
    }

    /// <summary>Skins and layouts are packed at once, so a change of theirs paints nothing.</summary>
    void PutTexts(string name, string folder, Func<string, bool> belongs)
    {
        var from = Path.Combine(root, "content", folder);
        if (!Directory.Exists(from)) return;
        var files = Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories).Where(file => !Path.GetFileName(file).StartsWith('.')).Order(StringComparer.Ordinal).ToList();
        var texts = files.Where(file => belongs(Path.GetRelativePath(from, file).Replace('\\', '/'))).ToDictionary(file => TextPath(folder, Path.GetRelativePath(from, file)));
        using var content = new MemoryStream();
        using (var zip = new ZipArchive(content, ZipArchiveMode.Create, leaveOpen: true))
        {
            var index = new BundleIndex { Texts = texts.ToDictionary(text => text.Key, text => text.Key) };
            foreach (var (path, file) in texts) BundleFile.Add(zip, path, stream => stream.Write(Encoding.UTF8.GetBytes(File.ReadAllText(file).TrimEnd())));
            BundleFile.Add(zip, BundleIndex.EntryName, index.Write);
        }
        Enter(name, HashOf(content), texts.Keys, stream => stream.Write(content.GetBuffer().AsSpan(0, (int)content.Length)));
    }

    const string EarlySkins = "startskins";

    /// <summary>What is seen before anything is downloaded, and the pieces that all skins are made of: part of the program.</summary>
    static bool IsNeededEarly(string path) => path.StartsWith("builtin/") || path.StartsWith("fragments/");

    /// <summary>A skin beside the others is a panel; one in a folder is a template with a path of its own.</summary>
    static string TextPath(string folder, string file)
    {
        var path = Path.ChangeExtension(file, null).Replace('\\', '/');
        if (path.StartsWith("builtin/")) path = path["builtin/".Length..];
        return folder == "skins" && !path.Contains('/') ? $"Panel/{path}" : path;
    }

    void PutManifest()
    {
        using var content = new MemoryStream();
        using (var zip = new ZipArchive(content, ZipArchiveMode.Create, leaveOpen: true))
            BundleFile.Add(zip, AssetManifest.EntryName, _manifest.Write);
        Enter(AssetManifest.BundleName, HashOf(content), [], stream => stream.Write(content.GetBuffer().AsSpan(0, (int)content.Length)));
    }

    static string HashOf(MemoryStream content) => Sources.Short(SHA256.HashData(content.GetBuffer().AsSpan(0, (int)content.Length)));

    void Enter(string name, string hash, IEnumerable<string> paths, Action<Stream> write)
    {
        _hashes.Add(name, hash);
        if (name != AssetManifest.BundleName) _manifest.Dependencies.Add(name, []);
        foreach (var path in paths) _manifest.Places.Add(path.ToLowerInvariant(), name);
        var file = Path.Combine(output, name);
        if (_old.GetValueOrDefault(name) == hash && File.Exists(file)) return;
        Cache.Write(file, write);
    }

    void WriteLists()
    {
        foreach (var gone in _old.Keys.Except(_hashes.Keys)) File.Delete(Path.Combine(output, gone));
        WriteLines("Size.txt", _hashes.Keys.Select(name => $"{name}|{new FileInfo(Path.Combine(output, name)).Length}"));
        WriteLines("builtin.txt", bundles.Where(bundle => bundle.BuiltIn).Select(bundle => bundle.Name).Append(EarlySkins));
        WriteLines("AB.txt", _hashes.Select(bundle => $"{bundle.Key}|{bundle.Value}"));
    }

    void WriteLines(string name, IEnumerable<string> lines) => Cache.Write(Path.Combine(output, name), stream =>
    {
        using var writer = new StreamWriter(stream);
        foreach (var line in lines) writer.Write(line + "\n");
    });

    static Dictionary<string, string> ReadOld(string list) =>
        File.Exists(list) ? File.ReadLines(list).Select(line => line.Split('|')).ToDictionary(line => line[0], line => line[1]) : [];
}
