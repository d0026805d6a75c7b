/*
 * Gallery scenes of the task panel, which set the client's own player data where a scene needs it
 * and only then open the panel, so that it draws the changed state.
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
            // Four tasks are picked by id: 101 becomes claimed, and 3, 102 and 103 become ready.
            foreach (var task in me.PlayerDailyTaskList.Values.Where(task => task.id is 3 or 101 or 102 or 103))
                task.State = task.id == 101 ? Shared.Quests.Task.Claimed : Shared.Quests.Task.Ready;
            var panel = Open<TaskPanel>();
            panel.OpenInfo(panel.skin.Need("PanelandBtnList/DailyTop/BoxList/3_2_105_5"));
        }, rich: true),
        InGame("quests-day-done", () =>
        {
            // An empty task list together with a high activity value stands for a finished day.
            Player.Instance.PlayerDailyTaskList.Clear();
            Player.Instance.ActiveValue = 130;
            Open<TaskPanel>();
        }),
        InGame("quests-main", () => Open<TaskPanel>().OnMainTaskBtn(), rich: true),
    ];

    static T Open<T>() where T : PanelBase<T>, new()
    {
        PanelMgr.instance.OpenPanel<T>();
        return PanelBase<T>.instance!;
    }
}
