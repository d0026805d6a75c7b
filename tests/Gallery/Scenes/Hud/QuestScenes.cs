/*
 * Builds gallery scenes for the task panel, the events panel and the annals. The daily scenes
 * change the player's tasks and activity first and open the panel afterwards, so that it is drawn
 * from the changed state. Event waits for the server's answer before it presses a row in the
 * events list.
 */
namespace Marrowgate.Gallery;

/// <summary>The task panel, the events and the annals.</summary>
sealed class QuestScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("quests-daily", () => Open<TaskPanel>()),
        InGame("quests-busy-day", () =>
        {
            var me = Player.Instance;
            me.ActiveValue = 65;
            // Four tasks are touched: 101 becomes claimed, while 3, 102 and 103 become ready. The
            // others keep their state.
            foreach (var task in me.PlayerDailyTaskList.Values.Where(task => task.id is 3 or 101 or 102 or 103))
                task.State = task.id == 101 ? Shared.Quests.Task.Claimed : Shared.Quests.Task.Ready;
            var panel = Open<TaskPanel>();
            panel.OpenInfo(panel.skin.Need("PanelandBtnList/DailyTop/BoxList/3_2_105_5"));
        }, rich: true),
        InGame("quests-day-done", () =>
        {
            Player.Instance.PlayerDailyTaskList.Clear();
            Player.Instance.ActiveValue = 130;
            var panel = Open<TaskPanel>();
            panel.OpenInfo(panel.skin.Need("PanelandBtnList/DailyTop/BoxList/Box3"));
        }),
        InGame("quests-main", () => Open<TaskPanel>().OnMainTaskBtn(), rich: true),
        InGame("events-opening-week", () => Open<OAPanel>()),
        InGame("events-festival", () => Open<OAPanel>(), rich: true),
        Event("events-routine", "101"),
        Event("events-store", "102_2"),
        Event("events-ranking", "101", ranking: true),
        InGame("annals", () => Open<AnnalsPanel>(), rich: true),
    ];

    /// <summary>
    /// The row is the name of a node in the list. With ranking it is also parsed as an int, so it
    /// must then be a plain number such as 101.
    /// </summary>
    static GalleryScene Event(string name, string row, bool ranking = false) => InGame(name, () =>
    {
        var panel = Open<OAPanel>();
        // The press waits for the answer, since the rows may not be there when the panel has just
        // opened.
        Play(panel, WhenAnswered(() =>
        {
            Press(panel.skin, $"Left/List/Mask/Content/{row}");
            if (ranking)
                OAPanel.GetActivityRank(int.Parse(row));
        }));
    }, rich: true);

    static T Open<T>() where T : PanelBase<T>, new()
    {
        PanelMgr.instance.OpenPanel<T>();
        return PanelBase<T>.instance!;
    }
}
