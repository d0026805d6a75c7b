using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

// The list of tasks: a tap on one that is done claims its reward, a tap on another leads to where it is done.
public sealed partial class MainPanel
{
    const int MostTaskRows = 5;
    const float TaskRowPitch = 56, TaskListFoot = 2, MarkWidth = 28;

    static readonly Colour MainTaskTitle = Colour.White, MainTaskText = new(255, 248, 187), SideTaskText = new(248, 231, 201);

    Node TaskList => TaskTrans.Need("TaskList");
    Node TaskGroup => TaskList.Need("TaskGroup/Mask/Content");
    Node CloneTask => TaskGroup.Need("Task");

    /// <summary>The list, while it is unfolded over the map.</summary>
    public Node? ShownTasks => TaskList is { Visible: true } list ? list : null;

    public void SwitchTaskPanel() => UnfoldTasks(!TaskGroup.Active);

    public void UnfoldTasks(bool unfolded = true)
    {
        Show(unfolded, TaskList, TaskGroup, TaskList.Need("BgImg"), BackUpBtn);
        Show(!unfolded, BackDownBtn, TaskTrans.Need("Folded"));
        ShowTaskList();
        UpdateTaskRedTip();
    }

    /// <summary>A row for every task that has none.</summary>
    public void ShowTaskList()
    {
        foreach (var task in Player.Instance.PlayerTaskList.Values)
            if (RowOf(task) is null)
                FillTask(CloneTask.Row(task.RowName), task);
        ArrangeTasks();
    }

    public void UpdateTaskList(Task? task, bool isRemove)
    {
        if (task is null)
            return;
        TasksMove();
        if (isRemove)
            RowOf(task)?.Destroy();
        else if (RowOf(task) is null)
            FillTask(CloneTask.Row(task.RowName, index: 0), task);
        ArrangeTasks();
    }

    public void UpdateTaskState(Task task)
    {
        if (RowOf(task) is not { } row)
            return;
        TasksMove();
        FillTask(row, task);
        row.Index = 0;
        ArrangeTasks();
    }

    /// <summary>The day's tasks have been replaced. Those that were told one by one have rows here.</summary>
    public void ShowNewDay(List<Task> before)
    {
        foreach (var old in before)
        {
            if (Player.Instance.PlayerDailyTaskList.GetValueOrDefault(old.Key) is { State: not Task.Claimed } task)
                UpdateTaskState(task);
            else
                UpdateTaskList(old, isRemove: true);
        }
    }

    public void UpdateTaskRedTip()
    {
        var me = Player.Instance;
        TaskBtn.Need("RedTip").Active = me.PlayerTaskList.Values.Concat(me.PlayerDailyTaskList.Values).Any(task => task.IsReady);
    }

    /// <summary>The row stays until the server has given the reward.</summary>
    public void GetTaskAward(Task task) => TaskPanel.RequestGetTaskReward(task);

    // ---- rows ----

    void TasksMove() => TaskGroup.Get<RowAim>()!.RowsMove();

    Node? RowOf(Task task) => TaskGroup.Find(task.RowName);

    void FillTask(Node row, Task task)
    {
        bool main = task.type == Task.Main;
        var (title, text) = (row.Need<Text>("TaskTitleText"), row.Need<Text>("TaskText"));
        (title.Content, title.Colour) = main ? ("[{主线任务}] " + task.taskName, MainTaskTitle) : (task.taskName, SideTaskText);
        (text.Content, text.Colour) = ($"{task.Progress} {task.des}", main ? MainTaskText : SideTaskText);
        title.Node.Width = CloneTask.Need("TaskTitleText").Width - (task.IsReady ? MarkWidth : 0);
        row.Need("Tips").Active = task.IsReady;

        var button = row.Need<Button>("");
        button.Clear();
        button.Free = task.IsReady;
        AddBtnSizeEffct(button);
        button.Clicked += task.IsReady ? () => GetTaskAward(task) : () => JumpTo(task);
    }

    /// <summary>What is ready comes first, and the main line first of its kind; rows that are alike keep their order.</summary>
    void ArrangeTasks()
    {
        var rows = TaskGroup.Children.Where(row => row.Active)
            .OrderByDescending(row => row.Need("Tips").Active).ThenByDescending(row => row.Name.StartsWith($"{Task.Main}_")).ToList();
        for (int place = 0; place < rows.Count; place++)
            rows[place].Index = place;
        TaskList.Need("Empty").Active = rows.Count == 0;
        TaskList.Height = TaskTrans.Height + Math.Clamp(rows.Count, 1, MostTaskRows) * TaskRowPitch + TaskListFoot;
    }
}
