using System.Text;

namespace Marrowgate.Client;

/// <summary>Lines of a name, "|" and a value: which bundles there are with their hashes, or their sizes.</summary>
public static class BundleList
{
    public const string File = "AB.txt";

    /// <summary>As a server sends it. Lines without "|" mean nothing, and of two with one name the later counts.</summary>
    public static Dictionary<string, string> Parse(IEnumerable<string> lines)
    {
        var list = new Dictionary<string, string>();
        foreach (var line in lines)
            if (line.Split('|') is [var name, var value, ..] && name != "")
                list[name] = value.Trim();
        return list;
    }

    /// <summary>What a folder holds. The list ends at an empty line.</summary>
    public static Dictionary<string, string> Read(string folder)
    {
        var path = Path.Combine(folder, File);
        return System.IO.File.Exists(path) ? Parse(System.IO.File.ReadLines(path).TakeWhile(line => line != "")) : [];
    }

    public static void Write(Dictionary<string, string> list) =>
        Downloads.Save(File, Encoding.UTF8.GetBytes(string.Concat(list.Select(entry => $"{entry.Key}|{entry.Value}\n"))));

    /// <summary>Forgets a downloaded bundle, so that the next start fetches it again. False when nothing has changed.</summary>
    public static bool Remove(string name)
    {
        try
        {
            var list = Read(Downloads.Folder);
            if (!list.Remove(name))
                return false;
            Write(list);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{File} can't be written: {error.Message}");
            return false;
        }
    }
}
