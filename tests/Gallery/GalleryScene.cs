namespace Marrowgate.Gallery;

/// <summary>A screen that the gallery shows: how to build it below the scene's root, and how long it runs before the picture is taken.</summary>
public sealed record GalleryScene(string Name, Action<Node> Build, float Seconds = 0.5f)
{
    /// <summary>Those seconds begin when this is true.</summary>
    public Func<bool> IsReady { get; init; } = () => true;

    /// <summary>Its lord has some of everything.</summary>
    public bool IsRich { get; init; }

    /// <summary>Names of texts that hold what players typed, or only hint at a longer text: these may end in dots.</summary>
    public string[] MayBeCut { get; init; } = [];

    /// <summary>Every screen that can be looked at. A test draws them all.</summary>
    public static IEnumerable<GalleryScene> All => typeof(Scenes).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Scenes)))
        .OrderBy(type => type.Name).SelectMany(type => ((Scenes)Activator.CreateInstance(type)!).All);

    /// <summary>Those whose names hold one of the words, or all. The name of a skin that no scene shows yet gives the skin as it is written.</summary>
    public static List<GalleryScene> Choose(List<string> words)
    {
        var all = All.ToList();
        if (words.Count == 0)
            return all;
        var chosen = all.FindAll(scene => words.Exists(scene.Fits));
        chosen.AddRange(words.Where(word => !all.Exists(scene => scene.Fits(word)) && Skins.Has(word)).Select(Bare));
        if (chosen.Count > 0)
            return chosen;
        throw new FormatException($"no screen is called like that. There are {string.Join(", ", all.Select(scene => scene.Name))}, and the skins by their names");
    }

    bool Fits(string word) => Name.Contains(word, StringComparison.OrdinalIgnoreCase);

    static GalleryScene Bare(string skin) =>
        Scenes.Screen(skin.Replace('/', '-'), () => Skins.Create(skin, Stage.Find("Canvas/Panel")!)?.Active = true);
}
