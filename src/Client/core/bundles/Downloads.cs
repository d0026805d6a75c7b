namespace Marrowgate.Client;

/// <summary>
/// The folder of downloaded tables and bundles, of which each server has its own. Nothing else lives there, so a download can
/// replace nothing else.
/// </summary>
public static class Downloads
{
    const string Name = "downloads";

    public static string Folder => Path.Combine(Stage.Current.Host.DataFolder, StoredAccount.OnThisServer(Name));

    /// <summary>
    /// Earlier versions had one folder for all servers. It goes to the one that is visited first since: bundles are known by
    /// their hashes. Nothing tells whose the tables are.
    /// </summary>
    public static void TakeOver()
    {
        var ofAll = Path.Combine(Stage.Current.Host.DataFolder, Name);
        bool isInUse = Settings.Has(XML.Version) || File.Exists(Path.Combine(ofAll, BundleList.File));
        if (Folder == ofAll || !isInUse)
            return;
        Settings.Delete(XML.Version);
        if (!Directory.Exists(ofAll) || Directory.Exists(Folder))
            return;
        foreach (var table in Tables.Names)
            File.Delete(Path.Combine(ofAll, table + ".xml"));
        Directory.Move(ofAll, Folder);
    }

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
