/*
 * Keeps the tasks that the player sees. The server sends key, progress and state, and TakeTemplate
 * adds name, description, rewards and target panel from the tables. Daily tasks have a dictionary
 * of their own, the others share one, and TasksLike chooses between them. Tasks enter through
 * AddTask, change in place in OnUpdateActiveTask and leave when their award comes back; a new day
 * replaces the daily ones as a whole.
 */
using Marrowgate.Shared.Quests;
using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

// The server says which tasks the player sees and how far they are; what a task is called and gives stands in the tables.
public sealed partial class GameMgr
{
    Push[] TaskPushes =>
    [
        new("SCLogic_ReturnShowTask", OnReturnShowTask),
        new("SCLogic_NextShowTask", OnNextShowTask),
        new("SCLogic_GetTaskAward", OnGetTaskAwardBack),
        new("SCLogic_DayTaskActiveValue", OnDayTaskActiveValue),
        new("SCLogic_UpdateDayilyTaskActiveValue", OnUpdateDayilyTaskActiveValue),
        new("SCLogic_UpdateActiveTask", OnUpdateActiveTask),
    ];

    const int Main = Task.Main, Side = Task.Side, Daily = Task.Daily;

    /// <summary>
    /// The order is that of the message, with Progress before State; OnUpdateActiveTask receives
    /// these two the other way round. ActiveValue is missing here because only some messages append
    /// it, and their handlers read it themselves.
    /// </summary>
    static Task ReadTask(ProtocolBytes p) => new()
    {
        type = p.GetInt(), smalltype = p.GetInt(), id = p.GetInt(), num = p.GetInt(), Progress = p.GetString(), State = p.GetInt(),
    };

    static TaskKey ReadTaskKey(ProtocolBytes p) => new(p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt());

    /// <summary>
    /// An unknown type gets the shared dictionary as well, which is why OnGetTaskAwardBack checks
    /// the type before it removes anything.
    /// </summary>
    static Dictionary<TaskKey, Task> TasksLike(int type) => type == Daily ? Me.PlayerDailyTaskList : Me.PlayerTaskList;

    /// <summary>
    /// Main and daily templates are found without num, so tasks that differ only in num share one;
    /// side tasks need the whole key to match. Without a template the task is still added, but its
    /// texts and rewards stay unset.
    /// </summary>
    static void TakeTemplate(Task task)
    {
        var template = task.type switch
        {
            Main => Me._PlayerMainTaskList.Find(t => t.type == task.type && t.smalltype == task.smalltype && t.id == task.id),
            Side => Me._PlayerSideTaskList.Find(t => t.Key == task.Key),
            Daily => Me._PlayerDailyTaskList.Find(t => t.type == task.type && t.smalltype == task.smalltype && t.id == task.id),
            _ => null,
        };
        if (template is null)
            return;
        (task.taskName, task.des, task.PropList) = (template.taskName, template.des, template.PropList);
        (task.SkipPanelName, task.PanelArg) = (template.SkipPanelName, template.PanelArg);
    }

    /// <summary>One that is there already stays as it is.</summary>
    static void AddTask(Task task, string complaint)
    {
        TakeTemplate(task);
        if (!TasksLike(task.type).TryAdd(task.Key, task))
            Log.Error(complaint + task.Key);
    }

    void OnReturnShowTask(ProtocolBytes proto)
    {
        foreach (var task in proto.GetList(24, ReadTask))
            AddTask(task, "出现初始返回重复的任务");
        Tell<MainPanel>(main => main.UnfoldTasks());
    }

    void OnNextShowTask(ProtocolBytes proto)
    {
        var task = ReadTask(proto);
        task.ActiveValue = proto.GetInt();
        AddTask(task, "出现重复任务:");
        Tell<MainPanel>(main => main.UpdateTaskList(task, false));
        Tell<MainPanel>(main => main.UpdateTaskRedTip());
        Tell<TaskPanel>(tasks => tasks.AddTaskList(task));
    }

    void OnGetTaskAwardBack(ProtocolBytes proto)
    {
        var key = ReadTaskKey(proto);
        // Told before the removal, while the task can still be found in its dictionary.
        Tell<TaskPanel>(tasks => tasks.GetTaskAwardBack(key.type, key.smalltype, key.taskid, key.tasknum));
        Task? task = null;
        // If the type is unknown or the key isn't there, task stays null, and the main screen is
        // told with null.
        if (key.type is Main or Side or Daily)
            TasksLike(key.type).Remove(key, out task);
        Tell<MainPanel>(main => main.UpdateTaskList(task, true));
        Tell<MainPanel>(main => main.UpdateTaskRedTip());
        Tell<TaskPanel>(tasks => tasks.CheckRedTip());
        Tell<TaskPanel>(tasks => tasks.CheckHaveDaliyTask());
    }

    void OnDayTaskActiveValue(ProtocolBytes proto)
    {
        // The copy is needed because Values is a live view, which would be empty after Clear; the
        // main screen gets the old tasks below.
        var before = Me.PlayerDailyTaskList.Values.ToList();
        Me.PlayerDailyTaskList.Clear();
        Me.ActiveValue = proto.GetInt();
        // An entry is that of OnReturnShowTask, 24 bytes at least, with 4 more for the
        // ActiveValue.
        var tasks = proto.GetList(28, p =>
        {
            var task = ReadTask(p);
            task.ActiveValue = p.GetInt();
            return task;
        });
        // Tasks of other types are passed over. As the dictionary was emptied above, a complaint
        // can only mean that the message itself names a task twice.
        foreach (var task in tasks)
            if (task.type == Daily)
                AddTask(task, "出现重复每日任务:");
        Tell<TaskPanel>(panel => panel.ShowNewDay());
        Tell<MainPanel>(main => main.ShowNewDay(before));
        Tell<MainPanel>(main => main.UpdateTaskRedTip());
    }

    void OnUpdateDayilyTaskActiveValue(ProtocolBytes proto)
    {
        Me.ActiveValue = proto.GetInt();
        Tell<TaskPanel>(tasks => tasks.UpdateDayilyTaskActiveValue());
    }

    void OnUpdateActiveTask(ProtocolBytes proto)
    {
        var key = ReadTaskKey(proto);
        // The stored object itself is changed, so the dictionary needs no new entry. For an
        // unknown key, state and progress stay unread and only the red dot is refreshed.
        if (TasksLike(key.type).TryGetValue(key, out var task))
        {
            task.State = proto.GetInt();
            task.Progress = proto.GetString();
            if (task.IsBox)
                Tell<TaskPanel>(tasks => tasks.UpdateDailyBox(task));
            else
                Tell<TaskPanel>(tasks => tasks.UpdateTaskList(task));
            Tell<MainPanel>(main => main.UpdateTaskState(task));
        }
        Tell<MainPanel>(main => main.UpdateTaskRedTip());
    }
}
