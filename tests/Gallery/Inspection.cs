using Microsoft.Xna.Framework.Graphics;

namespace Marrowgate.Gallery;

/// <summary>What a screen must pass before players see it. Each flaw is a warning in the log.</summary>
sealed class Inspection
{
    const int FewestColours = 100;
    const float OneLine = 30;

    readonly HashSet<Type> seen = [];

    /// <summary>Looks at the scene that has just been played, and at its picture if there is one.</summary>
    public void LookAt(GalleryScene scene, Stage stage, Texture2D? drawn)
    {
        seen.UnionWith(stage.Root.GetAll<PanelBase>().Select(panel => panel.GetType()));
        foreach (var text in stage.Root.GetAll<Text>())
            if (text is { Node.Visible: true, Plain: false, Content: not "" } && FlawOf(text, scene) is { } flaw)
                Log.Warning($"\"{text.Content}\" {flaw}: {PathOf(text.Node)}");
        foreach (var image in stage.Root.GetAll<Image>().Where(image => image.Node.Visible))
            _ = image.Picture;      // warns of a missing one; some differ with the language
        if (drawn is not null && IsEmpty(drawn))
            Log.Warning("The picture is all but empty");
    }

    /// <summary>Last of all, since the picture loses its letters.</summary>
    public static void ReadWords(Offscreen screen)
    {
        foreach (var (text, contrast) in Legibility.FaintTexts(screen))
            Log.Warning($"\"{text.Content}\" can't be read on its ground, with a contrast of {contrast:0.0}: {PathOf(text.Node)}");
    }

    /// <summary>After all scenes: every screen must have been open in one, but for the pattern.</summary>
    public void MissNoScreen()
    {
        var panels = typeof(PanelBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PanelBase)));
        foreach (var panel in panels.Except(seen).Where(panel => !panel.IsAbstract && panel != typeof(A_Mode)))
            Log.Warning($"No scene shows {panel.Name}");
    }

    static string? FlawOf(Text text, GalleryScene scene)
    {
        if (text.Content.AsSpan().ContainsAny('{', '}'))
            return "still shows braces";
        return scene.MayBeCut.Contains(text.Node.Name) ? null : text.Flaw ?? (LacksALine(text) ? "is a line too long for its window" : null);
    }

    /// <summary>A text that grows always has room for itself, but its window may not. Nobody scrolls for a single line.</summary>
    static bool LacksALine(Text text) =>
        text.Node.GetInParents<Scroll>() is { } window && ReferenceEquals(window.Content, text.Node) && window.Room.Y is > 1 and < OneLine;

    static string PathOf(Node node) => node.Parent is { Parent: not null } parent ? $"{PathOf(parent)}/{node.Name}" : node.Name;

    static bool IsEmpty(Texture2D picture)
    {
        var pixels = new uint[picture.Width * picture.Height];
        picture.GetData(pixels);
        return pixels.Distinct().Take(FewestColours).Count() < FewestColours;
    }
}
