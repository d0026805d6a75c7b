namespace Marrowgate.Shared;

public static class WholeFile
{
    /// <summary>Replaces a file as a whole, and makes its folder: a crash or a full disk leaves the old one.</summary>
    public static void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".new"))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }
}
