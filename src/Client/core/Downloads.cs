namespace Marrowgate.Client;

/// <summary>The folder of downloaded tables and bundles. Nothing else lives there, so a download can replace nothing else.</summary>
public static class Downloads
{
    static string? folder;

    /// <summary>Below the data folder, unless the program has its bundles elsewhere.</summary>
    public static string Folder
    {
        get => folder ?? Path.Combine(Stage.Current.Host.DataFolder, "downloads");
        set => folder = value;
    }

    /// <summary>Where a file of this name belongs. The name comes from a server: one that leads out of the folder is refused.</summary>
    public static string PathOf(string name)
    {
        var root = Path.GetFullPath(Folder) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(Path.Combine(root, name));
        if (path.Length == root.Length || !path.StartsWith(root, StringComparison.Ordinal))
            throw new IOException($"\"{name}\" is no name for a download");
        return path;
    }

    /// <summary>Replaces the file as a whole: a crash or a full disk leaves the old one.</summary>
    public static void Save(string name, byte[] bytes)
    {
        var path = PathOf(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".new"))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }
}
