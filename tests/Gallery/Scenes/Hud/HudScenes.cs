namespace Marrowgate.Gallery;

/// <summary>The main screen over the city.</summary>
sealed class HudScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("hud-first-day", () => { }),
        InGame("hud-rich", () => { }, rich: true),
        InGame("hud-gains", () =>
        {
            // One flies after the other: some are on their way whenever the picture is taken.
            for (int gain = 0; gain < 30; gain++) MainPanel.instance!.OnGetSource(90_000, 90_000, 90_000, 90_000, 90, 900);
        }),
        InGame("hud-layout", () => MainPanel.instance!.LayoutBtn.On = true),
    ];
}
