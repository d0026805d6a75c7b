using Marrowgate.Client;
using Marrowgate.Server;

namespace Marrowgate.Desktop;

/// <summary>The main screen over the city.</summary>
static class HudScenes
{
    public static IEnumerable<GalleryScene> All =>
    [
        SampleGame.Scene("hud-first-day", () => { }),
        SampleGame.Scene("hud-rich", () => { }, prepare: Rich),
        SampleGame.Scene("hud-gains", () => MainPanel.instance!.OnGetSource(90_000, 90_000, 90_000, 90_000, 90, 900), 0.35f),
        SampleGame.Scene("hud-layout", () => MainPanel.instance!.LayoutBtn.On = true),
    ];

    static void Rich(Game game, Server.Player player)
    {
        game.Buildings.Grow(player, 12);
        (player.Food, player.Wood, player.Stone, player.Iron, player.Gold, player.Rubine) = (1_284_500, 962_000, 418_000, 205_000, 8_640, 1_250);
    }
}
