namespace Marrowgate.Art.Build;

/// <summary>Made bundles, kept outside of the checkout under the hash of what made them.</summary>
public sealed class Cache(string folder)
{
    static readonly TimeSpan Kept = TimeSpan.FromDays(30);

    public static string DefaultFolder =>
        Environment.GetEnvironmentVariable("MARROWGATE_CACHE") is { Length: > 0 } folder ? folder
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache", "marrowgate", "art");

    /// <summary>The file under this key, or null. Asking keeps it for another while.</summary>
    public string? Find(string key)
    {
        var file = Path.Combine(folder, key);
        if (!File.Exists(file))
            return null;
        if (File.GetLastWriteTimeUtc(file) < DateTime.UtcNow.AddDays(-1))
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
        return file;
    }

    public void Keep(string key, Action<Stream> write) => Write(Path.Combine(folder, key), write);

    public void Clean()
    {
        if (!Directory.Exists(folder))
            return;
        foreach (var file in new DirectoryInfo(folder).EnumerateFiles().Where(file => file.LastWriteTimeUtc < DateTime.UtcNow - Kept))
            file.Delete();
    }

    /// <summary>All or nothing, also when two builds write the same file at once.</summary>
    public static void Write(string path, Action<Stream> write)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var draft = $"{path}.{Guid.NewGuid():N}";
        try
        {
            using (var stream = File.Create(draft))
                write(stream);
            File.Move(draft, path, overwrite: true);
        }
        finally
        {
            File.Delete(draft);
        }
    }
}
