using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Desktop;

/// <summary>A screen that the gallery shows: how to build it below the scene's root, and how long it runs before the picture is taken.</summary>
public sealed record GalleryScene(string Name, Action<Node> Build, float Seconds = 0.5f)
{
    /// <summary>Those seconds begin when this is true.</summary>
    public Func<bool> IsReady { get; init; } = () => true;

    /// <summary>Every screen that can be looked at. A test draws them all.</summary>
    public static IEnumerable<GalleryScene> All =>
    [
        ScreenScenes.Screen("widgets", () => Skins.Create("WidgetSheet", Stage.Find("Canvas/Panel")!)),
        new("drawing", DrawingSheet.Build),
        .. LoginScenes.All,
        .. ScreenScenes.All,
        .. CityScenes.All,
        .. HudScenes.All,
    ];
}
