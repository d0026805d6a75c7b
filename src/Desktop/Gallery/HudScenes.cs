using Marrowgate.Client;
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Desktop;

/// <summary>The main screen over the city.</summary>
static class HudScenes
{
    public static IEnumerable<GalleryScene> All =>
    [
        SampleGame.Scene("hud-first-day", (_, _) => { }, Look),
        SampleGame.Scene("hud-rich", RichPlayer.Fill, Look),
        SampleGame.Scene("hud-gains", (_, _) => { }, Gain, 0.35f),
        SampleGame.Scene("hud-layout", (_, _) => { }, Arrange),
    ];

    static IEnumerator<Wait> Look() { yield break; }

    static IEnumerator<Wait> Gain()
    {
        MainPanel.instance!.OnGetSource(90_000, 90_000, 90_000, 90_000, 90, 900);
        yield break;
    }

    static IEnumerator<Wait> Arrange()
    {
        MainPanel.instance!.LayoutBtn.On = true;
        yield break;
    }
}
