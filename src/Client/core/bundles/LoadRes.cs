namespace Marrowgate.Client;

/// <summary>
/// Finds assets in the downloaded bundles. A bundle holds many; it is opened, after those that it needs, when the first of
/// them is asked for, and stays open until a soft restart.
/// </summary>
public sealed class LoadRes : SingleKeldFile<LoadRes>
{
    /// <summary>Open bundles by name. None stands for one that can't be opened: this start won't change that.</summary>
    static readonly Dictionary<string, Bundle?> DicAssetBundle = [];
    static Dictionary<string, string> places = [];

    /// <summary>The file of each bundle that the server has: a downloaded one, or the one that came with the program.</summary>
    public static readonly Dictionary<string, string> Files = [];

    public static string ProgramFolder => Path.Combine(Stage.Current.Host.ProgramFolder, "bundles");
    public static string FileOfProgram(string name) => Path.Combine(ProgramFolder, name);

    protected override void Created()
    {
        base.Created();
        Resources.Downloaded = FindBundle;
        Resources.Damaged = FetchAgain;
    }

    /// <summary>Text, <see cref="Picture"/>, <see cref="FigureEntry"/> or <see cref="SoundClip"/>; none when it is missing.</summary>
    public static T? Load<T>(string? FilePath) where T : class
    {
        if (string.IsNullOrEmpty(FilePath))
            return null;
        if (typeof(T) == typeof(string))
            return Resources.Text(FilePath) as T;
        if (typeof(T) == typeof(Picture))
            return Resources.Picture(FilePath) as T;
        if (typeof(T) == typeof(FigureEntry))
            return Resources.Figure(FilePath) as T;
        if (typeof(T) == typeof(SoundClip))
            return Resources.Sound(FilePath) is null ? null : new SoundClip(FilePath) as T;
        throw new NotSupportedException($"{typeof(T).Name} is no kind of asset");
    }

    /// <summary>
    /// Learns from the server's manifest which path lies in which bundle and what each bundle needs. What the server's bundles lack,
    /// since it is of another build, comes from the program's; those go by their files.
    /// </summary>
    public static void ReadManifest()
    {
        string ofProgram = FileOfProgram(AssetManifest.BundleName);
        string file = Files.GetValueOrDefault(AssetManifest.BundleName, ofProgram);
        var manifest = ReadManifest(file);
        places = manifest.Places.Where(place => Files.ContainsKey(place.Value)).ToDictionary();
        Data.Instance.ABDependencies = manifest.Dependencies.ToDictionary(bundle => bundle.Key, bundle => bundle.Value.ToList());
        if (!File.Exists(ofProgram))
            return;
        foreach (var (path, name) in (file == ofProgram ? manifest : ReadManifest(ofProgram)).Places)
            if (!places.ContainsKey(path))
                places[path] = FileOfProgram(name);
    }

    static AssetManifest ReadManifest(string file)
    {
        using var bundle = System.IO.Compression.ZipFile.OpenRead(file);
        using var entry = bundle.GetEntry(AssetManifest.EntryName)?.Open() ?? throw new InvalidDataException("the manifest is empty");
        return AssetManifest.Read(entry);
    }

    static Bundle? FindBundle(string path)
    {
        if (!places.TryGetValue(path.ToLowerInvariant(), out var name))
            return null;
        if (DicAssetBundle.TryGetValue(name, out var known))
            return known;
        foreach (var needed in Data.Instance.ABDependencies.GetValueOrDefault(name) ?? [])
            if (!DicAssetBundle.ContainsKey(needed))
                DicAssetBundle[needed] = Open(needed);
        return DicAssetBundle[name] = Open(name);
    }

    static Bundle? Open(string name)
    {
        try
        {
            return new Bundle(Files.GetValueOrDefault(name, name));
        }
        catch (Exception error)
        {
            Log.Error($"The bundle {name} can't be opened and will be fetched again: {error.Message}");
            BundleList.Remove(name);
            return null;
        }
    }

    static void FetchAgain(Bundle damaged)
    {
        foreach (var (name, bundle) in DicAssetBundle)
            if (bundle == damaged && BundleList.Remove(name))
                GameMgr.Instance.XFTip("{部分文件已损坏，重启游戏后将重新下载}");
    }

    /// <summary>Closes every bundle and forgets the skins that were read from them, for the soft restart.</summary>
    public static void UnLoadABRes()
    {
        foreach (var bundle in DicAssetBundle.Values)
            bundle?.Dispose();
        DicAssetBundle.Clear();
        places = [];
        Skins.Forget();
    }

    public static string GetStreamingPath() => Downloads.Folder + "/";
    public static string GetStreamingAssetsPath() => GetStreamingPath();
}
