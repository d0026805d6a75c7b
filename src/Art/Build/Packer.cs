/*
 * Turns the list of bundles into a finished output folder through one call of Run. It paints what
 * the cache lacks, then sends each bundle, text pack and finally the manifest through Enter, which
 * records name, hash and paths and writes a file only if it changed. The recorded hashes become
 * AB.txt, which the next run reads back to see what it can leave alone. Painting runs in parallel;
 * all the steps after it run one by one and share the dictionaries without a lock.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Marrowgate.Art.Packing;
using Marrowgate.Engine;

namespace Marrowgate.Art.Build;

/// <summary>Makes what is missing in the cache, adds texts and hand-made files, and lays everything out as a download server does.</summary>
public sealed class Packer(string root, string output, Cache cache, IReadOnlyList<Packing.Bundle> bundles, Action<string> say)
{
    /// <summary>What painting the largest bundle takes, the land of the field, with some room to spare.</summary>
    const long BytesOfABundle = 8L << 30;

    /// <summary>Each uses all cores, but not all the time. A machine with little memory paints them one by one.</summary>
    static int BundlesAtOnce => (int)Math.Max(1, Math.Min(Environment.ProcessorCount / 2, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / BytesOfABundle));

    /// <summary>
    /// Filled by Enter only. A second bundle with the same name throws here instead of overwriting
    /// the first one's file.
    /// </summary>
    readonly Dictionary<string, string> _hashes = [];
    readonly AssetManifest _manifest = new();
    /// <summary>
    /// Read when the packer is created, before WriteLists puts the new list in its place.
    /// </summary>
    readonly Dictionary<string, string> _old = ReadOld(Path.Combine(output, "AB.txt"));

    public void Run()
    {
        var sources = new Sources(root);
        // Bundles of one folder share its hash, so the sources are read once for each folder and
        // not for each bundle.
        var keys = bundles.Select(bundle => bundle.Folder).Distinct().ToDictionary(folder => folder, sources.Hash);
        // The slash is replaced to keep the key a single name: "a/b" gives the folder's hash
        // followed by "-a-b".
        var named = bundles.Select(bundle => (Bundle: bundle, Key: $"{keys[bundle.Folder]}-{bundle.Name.Replace('/', '-')}")).ToList();
        Paint([.. named.Where(bundle => cache.Find(bundle.Key) is null)]);
        var handMade = new HandMade(root);
        foreach (var (bundle, key) in named)
            Put(bundle.Name, key, cache.Find(key)!, handMade);
        // Rest is asked only here, after the loop above has let every bundle take its files.
        foreach (var pack in TextPack.All(root).Append(handMade.Rest()))
            if (pack is not null)
                Enter(pack.Name, pack.Hash, pack.Paths, stream => stream.Write(pack.File));
        // The manifest needs the entries of all other bundles, and the lists need the manifest's
        // own file and hash.
        PutManifest();
        WriteLists();
        cache.Clean();
    }

    void Paint(List<(Packing.Bundle Bundle, string Key)> missing)
    {
        var done = 0;
        var watch = Stopwatch.StartNew();
        // Without buffering a worker fetches one bundle at a time, so none waits behind a slow one
        // while another worker is idle.
        var each = Partitioner.Create(missing, EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(each, new ParallelOptions { MaxDegreeOfParallelism = BundlesAtOnce }, bundle =>
        {
            cache.Keep(bundle.Key, stream => BundleFile.Make(bundle.Bundle, stream));
            say($"Painted {Interlocked.Increment(ref done)} of {missing.Count} bundles: {bundle.Bundle.Name} ({watch.Elapsed.TotalSeconds:0} s)");
        });
    }

    /// <summary>
    /// The cached file stays as it was painted; hand-made files are merged only into the output.
    /// Their hash is added to the key, so a redrawn picture renews the bundle without painting it
    /// again.
    /// </summary>
    void Put(string name, string key, string file, HandMade handMade)
    {
        var index = BundleFile.ReadIndex(file);
        var better = handMade.Take(index);
        Enter(name, key + better.Hash, [.. index.Pictures.Keys, .. index.Figures.Keys, .. index.Sounds.Keys], stream =>
        {
            if (better.Hash != "")
            {
                better.Merge(file, stream);
                return;
            }
            using var source = File.OpenRead(file);
            source.CopyTo(stream);
        });
    }

    void PutManifest()
    {
        var pack = FilePack.Of(AssetManifest.BundleName, [], zip => BundleFile.Add(zip, AssetManifest.EntryName, _manifest.Write));
        Enter(pack.Name, pack.Hash, [], stream => stream.Write(pack.File));
    }

    /// <summary>
    /// The manifest is filled before the early return, because an unchanged bundle must still be
    /// listed. The file is kept only if the old hash is equal and it still exists, so a deleted one
    /// is written again.
    /// </summary>
    void Enter(string name, string hash, IEnumerable<string> paths, Action<Stream> write)
    {
        _hashes.Add(name, hash);
        if (name != AssetManifest.BundleName)
            _manifest.Dependencies.Add(name, []);
        foreach (var path in paths)
            _manifest.Places.Add(path.ToLowerInvariant(), name);
        var file = Path.Combine(output, name);
        if (_old.GetValueOrDefault(name) == hash && File.Exists(file))
            return;
        Cache.Write(file, write);
    }

    void WriteLists()
    {
        // Whatever the last list names and this run did not enter is deleted from the output.
        foreach (var gone in _old.Keys.Except(_hashes.Keys))
            File.Delete(Path.Combine(output, gone));
        // Sizes are taken from the files on disk, so this has to follow the last Enter.
        WriteLines("Size.txt", _hashes.Keys.Select(name => $"{name}|{new FileInfo(Path.Combine(output, name)).Length}"));
        WriteLines("builtin.txt", bundles.Where(bundle => bundle.BuiltIn).Select(bundle => bundle.Name).Concat(TextPack.Skins).Where(_hashes.ContainsKey));
        // Written last: if a run stops earlier, the old list remains for the next one to compare
        // with.
        WriteLines("AB.txt", _hashes.Select(bundle => $"{bundle.Key}|{bundle.Value}"));
    }

    void WriteLines(string name, IEnumerable<string> lines) => Cache.Write(Path.Combine(output, name), stream =>
    {
        using var writer = new StreamWriter(stream);
        foreach (var line in lines)
            writer.Write(line + "\n");
    });

    /// <summary>
    /// Lines are "name|hash". Without a list the dictionary is empty, and every bundle is written.
    /// </summary>
    static Dictionary<string, string> ReadOld(string list) =>
        File.Exists(list) ? File.ReadLines(list).Select(line => line.Split('|')).ToDictionary(line => line[0], line => line[1]) : [];
}
