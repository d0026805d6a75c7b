namespace Marrowgate.Client;

/// <summary>The folder of downloaded tables and bundles. Nothing else lives there, so a download can replace nothing else.</summary>
public static class Downloads
{
    public static string Folder => Path.Combine(Stage.Current.Host.DataFolder, "downloads");

    /// <summary>Where a file of this name belongs. The name comes from a server: for one that leads out of the folder there is none.</summary>
    public static string? PathOf(string name)
    {
        if (name.Contains('\0'))
            return null;
        var root = Path.GetFullPath(Folder) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(Path.Combine(root, name.Replace('\\', '/')));
        return path.Length > root.Length && path.StartsWith(root, StringComparison.Ordinal) ? path : null;
    }

    public static void Save(string name, byte[] bytes) =>
        WholeFile.Write(PathOf(name) ?? throw new IOException($"\"{name}\" is no name for a download"), bytes);
}
