/*
 * Shows the arena panel and its pages, each for a rich lord in the game. Opened opens the panel
 * and returns its root node, from which the scenes press buttons by path as a player would.
 */
namespace Marrowgate.Gallery;

/// <summary>The arena and its three lists.</summary>
sealed class ArenaScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("arena", () => Opened(), rich: true),
        InGame("arena-choice", () => Press(Opened(), "MainPage/TopTran/RankAwardBtn"), rich: true),
        InGame("arena-rewards", () => Press(Opened(), "MainPage/TopTran/RankAwardBtn/WeekBtn"), rich: true),
        InGame("arena-log", () => Unfolded("LogBtn", "LogPage", "FindReportBtn"), rich: true),
        InGame("arena-log-empty", () =>
        {
            // Cleared on the server before the panel opens, so that the page is filled from an
            // empty log.
            Server.Game.Do(_ => Lord.ArenaLog.Clear());
            Press(Opened(), "MainPage/TopTran/LogBtn");
        }, rich: true),
        InGame("arena-ranking", () => Unfolded("RankBtn", "RankPage", "FindTroopBtn"), rich: true),
        InGame("arena-help", () => Press(Opened(), "TipBtn"), rich: true),
    ];

    static Node Opened()
    {
        PanelMgr.instance.OpenPanel<JJCPanel>("");
        return JJCPanel.instance!.skin;
    }

    /// <summary>
    /// The rows are looked up only after the server has answered, and inactive ones are passed
    /// over. At least one must be active, or First throws.
    /// </summary>
    static void Unfolded(string opener, string page, string button)
    {
        var skin = Opened();
        Press(skin, $"MainPage/TopTran/{opener}");
        Play(JJCPanel.instance!, WhenAnswered(() => Press(skin.Need($"{page}/List/Mask/Content").Children.First(row => row.Active), button)));
    }
}
