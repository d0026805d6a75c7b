/*
 * Gallery scenes of the player's own profile and the pages reached from it. After opens the
 * profile and, once the server has answered, presses a path of buttons from page to page; the
 * frames scene does the same on the head panel.
 */
namespace Marrowgate.Gallery;

/// <summary>The player's own profile, and what it leads to.</summary>
sealed class ProfileScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        After("own-profile"),
        After("own-rename", "InfoPage/ModifyBtn"),
        After("own-settings", "Rail/SettingBtn"),
        After("own-leaders", "Rail/RankPageBtn"),
        After("own-ranking-lords", "Rail/RankPageBtn", "RankPage/BoomValue/RankBtn"),
        After("own-ranking-unions", "Rail/RankPageBtn", "RankPage/UnionBoomValue/RankBtn"),
        After("own-ranking-likes", "Rail/RankPageBtn", "RankPage/ActiveValue/RankBtn"),
        After("own-heads", "InfoPage/ChangeHeadBtn"),
        InGame("own-frames", () =>
        {
            PanelMgr.instance.OpenPanel<HeadSelectPanel>("");
            var panel = HeadSelectPanel.instance!;
            Play(panel, WhenAnswered(() =>
            {
                Press(panel.skin, "Tabs/HeadFrameBtn");
                // The last frame in the grid is chosen, and the tab must be pressed first so that
                // the grid holds frames.
                panel.skin.Need("Grid/Content").Children.Last().Need<Button>("").OnClick(null!);
            }));
        }, rich: true),
    ];

    static GalleryScene After(string name, params string[] buttons) => InGame(name, () =>
    {
        PanelMgr.instance.OpenPanel<PersonalInfoPanel>("");
        var profile = PersonalInfoPanel.instance!;
        // Order matters: the rail button brings up the ranking page before a button on that page
        // is pressed.
        Play(profile, WhenAnswered(() => Array.ForEach(buttons, path => Press(profile.skin, path))));
    }, rich: true);
}
