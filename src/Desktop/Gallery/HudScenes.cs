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
        SampleGame.Scene("hud-rich", Rich, Look),
        SampleGame.Scene("hud-gains", (_, _) => { }, Gain, 0.35f),
        SampleGame.Scene("hud-layout", (_, _) => { }, Arrange),
    ];

    static void Rich(Game game, Server.Player player)
    {
        game.Buildings.Grow(player, 12);
        (player.Food, player.Wood, player.Stone, player.Iron, player.Gold, player.Rubine) = (1_284_500, 962_000, 418_000, 205_000, 8_640, 1_250);
    }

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
