using System.Reflection;

namespace Marrowgate.Engine;

/// <summary>
/// Builds objects from the skins and templates under content/skins. A file is read once; what a screen gets is a copy.
/// How skins are written: content/README.md.
/// </summary>
public static class Skins
{
    static readonly Dictionary<string, Node?> templates = [];

    /// <summary>The text of a skin by its path, none when there is no such skin.</summary>
    public static Func<string, string?> Source { get; set; } = FromBundles;

    public static string? FromBundles(string path) => Resources.Has(path) ? Resources.Text(path) : null;

    /// <summary>What with=".." can put on an object.</summary>
    public static Dictionary<string, Type> Components { get; } = [];

    /// <summary>All components of an assembly, by their class names.</summary>
    public static void AddComponents(Assembly from)
    {
        foreach (var type in from.GetTypes())
            if (type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsSubclassOf(typeof(Component)))
                Components[type.Name] = type;
    }

    static Skins() => AddComponents(typeof(Skins).Assembly);

    /// <summary>Whether there is one at this path; asking leaves no line in the log.</summary>
    public static bool Has(string path) => templates.GetValueOrDefault(Full(path)) is not null || Source(Full(path)) is not null;

    /// <summary>A copy of the skin at a path ("MainPanel", "CityPanel/Build"), last below the parent; none when it is missing.</summary>
    public static Node? Create(string path, Node parent) => Template(path)?.Copy(parent);

    /// <summary>Reads a large skin at a time when nobody waits for it.</summary>
    public static void Prepare(string path) => Template(path);

    /// <summary>The pictures that a skin names, also in its hidden parts.</summary>
    public static IEnumerable<Picture> PicturesOf(string path) => Template(path)?.GetAll<Image>().Select(image => image.Picture).OfType<Picture>() ?? [];

    /// <summary>What all copies of a skin are made from. It belongs to no scene, and its components are asleep.</summary>
    internal static Node? Template(string path)
    {
        path = Full(path);
        if (templates.TryGetValue(path, out var template))
            return template;
        if (Read(path) is { } tag)
            template = new SkinBuilder(path).Build(tag);
        else if (Source(path) is null)
            Log.Error($"The skin \"{path}\" is missing in content/skins");
        return templates[path] = template;
    }

    /// <summary>The outer element of a file, or null when there is none or it can't be read.</summary>
    internal static Tag? Read(string path)
    {
        if (Source(path) is not { } text)
            return null;
        try
        {
            return Tag.Read(File(path), text);
        }
        catch (System.Xml.XmlException error)
        {
            Log.Error($"{File(path)}: {error.Message}");
            return null;
        }
    }

    const string Panels = "Panel/";

    /// <summary>A screen's skin is also known by its name alone.</summary>
    internal static string Full(string path) => path.Contains('/') ? path : Panels + path;

    /// <summary>
    /// The path of a file below content/skins. Folders in small letters only keep order, and are no part of it:
    /// "city/CityPanel" is "Panel/CityPanel", "city/CityPanel/Build" is "CityPanel/Build", "city/fragments/Yard" is "fragments/Yard".
    /// </summary>
    public static string PathOf(string file)
    {
        string[] steps = Path.ChangeExtension(file, null).Split('/', '\\');
        var folders = steps[..^1];
        if (folders.Contains("fragments"))
            return $"fragments/{steps[^1]}";
        return Full(string.Join('/', folders.SkipWhile(folder => char.IsLower(folder[0])).Append(steps[^1])));
    }

    static string File(string path) => $"{(path.StartsWith(Panels) ? path[Panels.Length..] : path)}.xml";

    /// <summary>Reads everything anew on next use.</summary>
    public static void Forget()
    {
        templates.Clear();
        Fragments.Forget();
        Styles.Forget();
    }
}
