using System.IO.Compression;
using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>A picture and the page that it lies on.</summary>
public sealed record Picture(Bundle Bundle, PictureEntry Entry)
{
    public Vector2 Size => new(Entry.Width, Entry.Height);
}

/// <summary>A sound that is known to be there.</summary>
public sealed record SoundClip(string Path);

/// <summary>An open bundle file.</summary>
public sealed class Bundle : IDisposable
{
    readonly ZipArchive file;

    public Bundle(string path)
    {
        Path = path;
        Name = System.IO.Path.GetFileName(path);
        file = ZipFile.OpenRead(path);
        using var index = Open(BundleIndex.EntryName) ?? throw new InvalidDataException("no index");
        Index = BundleIndex.Read(index);
    }

    public string Path { get; }
    public string Name { get; }
    public BundleIndex Index { get; }
    public Stream? Open(string entry) => file.GetEntry(entry)?.Open();

    /// <summary>For other threads: it has its own handle of the file, since the main one may be reading, too.</summary>
    public byte[] ReadApart(string entry)
    {
        byte[] bytes = [];
        ReadApart(entry, length => bytes = new byte[length]);
        return bytes;
    }

    /// <summary>The same, into the room that the caller makes for so many bytes.</summary>
    public void ReadApart(string entry, Func<long, Span<byte>> room)
    {
        using var own = ZipFile.OpenRead(Path);
        var found = own.GetEntry(entry) ?? throw new InvalidDataException($"\"{entry}\" is missing");
        using var stream = found.Open();
        stream.ReadExactly(room(found.Length));
    }

    public void Dispose() => file.Dispose();
}

/// <summary>
/// Everything that skins and code ask for by path. It looks through the bundles that came with the program; what lies in
/// downloaded ones is asked of <see cref="Downloaded"/>, which opens them when they are first needed.
/// </summary>
public static class Resources
{
    static readonly List<Bundle> builtIn = [];
    static readonly HashSet<string> reported = [];

    /// <summary>Finds the bundle that holds a path, or none. The game's resource loader stands behind this.</summary>
    public static Func<string, Bundle?>? Downloaded { get; set; }

    /// <summary>Told, on the main thread, of a bundle that could be opened but has something in it that can't be read.</summary>
    public static Action<Bundle>? Damaged { get; set; }

    /// <summary>Opens the bundles that the program starts with. Tests and the gallery need everything: also what a player would download.</summary>
    public static void OpenBuiltIn(string programFolder, bool everything = false)
    {
        string folder = Path.Combine(programFolder, "bundles"), list = Path.Combine(folder, everything ? "AB.txt" : "builtin.txt");
        try
        {
            foreach (string name in File.ReadLines(list).Select(line => line.Split('|')[0]))
                if (name != AssetManifest.BundleName)
                    AddBuiltIn(Path.Combine(folder, name));
        }
        catch (IOException error)
        {
            Log.Error($"{list} can't be read: {error.Message}");
        }
    }

    /// <summary>Opens a bundle that came with the program.</summary>
    public static void AddBuiltIn(string file)
    {
        try
        {
            builtIn.Add(new Bundle(file));
        }
        catch (Exception error)
        {
            Log.Error($"{file} can't be opened: {error.Message}");
        }
    }

    /// <summary>Whether the program has started with the bundle in this file.</summary>
    public static bool HasBuiltIn(string file) => builtIn.Exists(bundle => bundle.Path == file);

    public static void Forget()
    {
        foreach (var bundle in builtIn)
            bundle.Dispose();
        builtIn.Clear();
        reported.Clear();
        Pages.KeepSmall([]);
        Downloaded = null;
        Damaged = null;
    }

    public static Picture? Picture(string path) => Picture(path, null);

    /// <summary>For who asks again and again: the last answer is given anew while it holds, which leaves no garbage.</summary>
    internal static Picture? Picture(string path, Picture? last)
    {
        if (Find(path, i => i.Pictures) is not var (bundle, entry))
            return null;
        return ReferenceEquals(last?.Entry, entry) ? last : new(bundle, entry);
    }

    /// <summary>Those of them that are there.</summary>
    public static IEnumerable<Picture> Pictures(IEnumerable<string> paths) => paths.Select(path => Picture(path)).OfType<Picture>();

    public static FigureEntry? Figure(string path) => Find(path, i => i.Figures)?.Entry;
    internal static (Bundle Bundle, FigureEntry Entry)? FigurePicture(string path) => Find(path, i => i.Figures);
    public static SoundEntry? Sound(string path) => Find(path, i => i.Sounds)?.Entry;

    /// <summary>Whether there is a text at this path; asking leaves no line in the log.</summary>
    public static bool Has(string path) => Holds(path, index => index.Texts.ContainsKey(path));
    public static bool HasPicture(string path) => Holds(path, index => index.Pictures.ContainsKey(path));
    public static bool HasSound(string path) => Holds(path, index => index.Sounds.ContainsKey(path));

    static bool Holds(string path, Func<BundleIndex, bool> holds) =>
        builtIn.Exists(bundle => holds(bundle.Index)) || (Downloaded?.Invoke(path) is { } other && holds(other.Index));

    /// <summary>Gives the whole file of a sound, read by another thread; none when there is no such sound.</summary>
    public static Task<byte[]>? SoundFile(string path) =>
        Find(path, i => i.Sounds) is (var bundle, { } entry) ? Task.Run(() => bundle.ReadApart(entry.File)) : null;

    public static string? Text(string path)
    {
        if (Find(path, i => i.Texts) is not (var bundle, { } entry))
            return null;
        try
        {
            using var reader = new StreamReader(bundle.Open(entry) ?? throw new InvalidDataException($"\"{entry}\" is missing"));
            return reader.ReadToEnd();
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Log.Error($"\"{path}\" of the bundle \"{bundle.Name}\" can't be read: {error.Message}");
            Damaged?.Invoke(bundle);
            return null;
        }
    }

    /// <summary>None when missing, with one line in the log for each path.</summary>
    static (Bundle Bundle, T Entry)? Find<T>(string path, Func<BundleIndex, IReadOnlyDictionary<string, T>> shelf) where T : class
    {
        foreach (var bundle in builtIn)
            if (shelf(bundle.Index).TryGetValue(path, out var entry))
                return (bundle, entry);
        if (Downloaded?.Invoke(path) is { } other && shelf(other.Index).TryGetValue(path, out var found))
            return (other, found);
        if (reported.Add(path))
            Log.Warning($"\"{path}\" is missing");
        return null;
    }
}
