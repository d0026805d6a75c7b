using Marrowgate.Client;

namespace Marrowgate.Desktop;

/// <summary>The main screen over the city.</summary>
static class HudScenes
{
    public static IEnumerable<GalleryScene> All =>
    [
        SampleGame.Scene("hud-first-day", () => { }),
        SampleGame.Scene("hud-rich", () => { }, rich: true),
        SampleGame.Scene("hud-gains", () => MainPanel.instance!.OnGetSource(90_000, 90_000, 90_000, 90_000, 90, 900), 0.3f),
        SampleGame.Scene("hud-layout", () => MainPanel.instance!.LayoutBtn.On = true),
    ];
}
