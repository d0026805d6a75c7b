using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Marrowgate.Art.Letters;

namespace Marrowgate.Art.Build;

/// <summary>Tells from the source files of the painters whether what they made is still right.</summary>
public sealed partial class Sources(string root)
{
    readonly string _painters = Path.Combine(root, "src", "Art");

    /// <summary>A folder depends on every folder whose namespace its files mention, and all depend on how bundles are made.</summary>
    public string Hash(string folder)
    {
        var folders = new List<string> { nameof(Kit), nameof(Packing), folder };
        for (var i = 0; i < folders.Count; i++)
            folders.AddRange(Files(folders[i]).SelectMany(Mentioned).Distinct().Except(folders).ToList());
        var painters = folders.Distinct().Order(StringComparer.Ordinal).SelectMany(Files).ToList();
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes($"{typeof(SKCanvas).Assembly.GetName().Version}"));
        // What was lettered before the fonts were installed must not stay. Other pictures are the same on every system.
        if (folders.Contains(nameof(Letters)))
            hash.AppendData(Encoding.UTF8.GetBytes($"{Lettering.Serif().FamilyName} {Lettering.Sans.FamilyName}"));
        foreach (var file in painters.Concat(painters.SelectMany(Read)).Append(Path.Combine(root, "src", "Engine", "Resources", "BundleIndex.cs")))
            hash.AppendData(File.ReadAllBytes(file));
        return Short(hash.GetHashAndReset());
    }

    public static string Short(ReadOnlySpan<byte> hash) => Convert.ToHexStringLower(hash[..16]);

    IEnumerable<string> Files(string folder) =>
        Directory.EnumerateFiles(Path.Combine(_painters, folder), "*.cs", SearchOption.AllDirectories).OrderBy(file => file.Replace('\\', '/'), StringComparer.Ordinal);

    IEnumerable<string> Mentioned(string file) => Folder().Matches(File.ReadAllText(file))
        .Select(match => match.Groups[1].Value).Where(name => Directory.Exists(Path.Combine(_painters, name)));

    /// <summary>Files of the content that a painter names because it paints after them. One that isn't there stops the build: its changes would go unseen.</summary>
    IEnumerable<string> Read(string file) => ContentFile().Matches(File.ReadAllText(file)).Select(match => Path.Combine(root, match.Groups[1].Value));

    [GeneratedRegex(@"""(content/[^""]+)""")]
    private static partial Regex ContentFile();

    [GeneratedRegex(@"Marrowgate\.Art\.(\w+)")]
    private static partial Regex Folder();
}
