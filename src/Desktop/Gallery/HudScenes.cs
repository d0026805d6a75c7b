using Marrowgate.Client;

namespace Marrowgate.Desktop;

/// <summary>The main screen over the city.</summary>
static class HudScenes
{
    public static IEnumerable<GalleryScene> All =>
    [
        SampleGame.Scene("hud-first-day", () => { }),
        SampleGame.Scene("hud-rich", () => { }, rich: true),
        SampleGame.Scene("hud-gains", () =>
        {
            // One flies after the other: some are on their way whenever the picture is taken.
            for (int gain = 0; gain < 30; gain++) MainPanel.instance!.OnGetSource(90_000, 90_000, 90_000, 90_000, 90, 900);
        }),
        SampleGame.Scene("hud-layout", () => MainPanel.instance!.LayoutBtn.On = true),
    ];
}
