/*
 * Builds gallery scenes for the training window and for the daily affairs. Barracks opens the
 * training window for one kind of soldier and leaves a routine on the panel that presses buttons
 * once it is filled. OpenAffairs has no such wait and presses the page's button at once.
 */
namespace Marrowgate.Gallery;

/// <summary>The barracks and the daily affairs.</summary>
sealed class BarracksScenes : Scenes
{
    const int Infantry = 1, Archers = 2, Cavalry = 3, Engines = 4;

    /// <summary>
    /// The query crosses four pages with two values of rich and so yields eight scenes: harvest
    /// gives affairs-harvest and affairs-harvest-rich.
    /// </summary>
    public override IEnumerable<GalleryScene> All =>
    [
        Barracks("new", Infantry, rich: false),
        Barracks("locked", Archers, rich: false, "RightPanel/SoldierList/T3"),
        Barracks("engines", Engines, rich: true, "RightPanel/SoldierList/T2"),
        Barracks("upgrade", Archers, rich: true, "RightPanel/SoldierList/T1", "LeftPanel/LevelUpBtn"),
        Barracks("batch", Cavalry, rich: true),
        .. from page in new[] { ("harvest", "ResourcesBtn"), ("soldiers", "SoldierBtn"), ("bonuses", "TechnologyBtn"), ("charms", "BuffBtn") }
           from rich in new[] { false, true }
           select InGame($"affairs-{page.Item1}{(rich ? "-rich" : "")}", () => OpenAffairs(page.Item2), rich: rich),
        InGame("affairs-levy-under-way", () =>
        {
            Server.Game.Do(game =>
            {
                // Both times are reckoned from the game's own clock, so the levy still has seven
                // minutes to run when the page opens.
                Lord.ProducedAt = game.Clock.Now.AddDays(-1);
                (Lord.Levies, Lord.ForcedLevies, Lord.LevyEnd) = (1, 1, game.Clock.Now.AddMinutes(7));
            });
            OpenAffairs("ResourcesBtn");
        }),
    ];

    static GalleryScene Barracks(string name, int kind, bool rich, params string[] taps) => InGame($"barracks-{name}", () =>
    {
        PanelMgr.instance.OpenPanel<TrainPanel>("", kind);
        Play(TrainPanel.instance!, TapWhenFilled(TrainPanel.instance!.skin, taps));
    }, rich: rich);

    /// <summary>
    /// Runs a frame at a time until the right side is active, then presses the paths in order
    /// within one frame. For the upgrade scene that is T1 first, then the level button; without
    /// taps nothing is pressed.
    /// </summary>
    static IEnumerator<Wait> TapWhenFilled(Node skin, string[] taps)
    {
        while (!skin.Need("RightPanel").Active)
            yield return Wait.Frame;
        foreach (string path in taps)
            Press(skin, path);
    }

    static void OpenAffairs(string page)
    {
        PanelMgr.instance.OpenPanel<AffairsPanel>();
        Press(AffairsPanel.instance!.skin, $"BtnList/{page}");
    }
}
