/*
 * Shows the player's tasks on two tabs and sends off claims for their rewards. Each tab is filled
 * from the Player's lists when first opened; after that the methods called on news from the server
 * add, refill or remove single rows. taskObjsDic ties each task's key to its row and keeps a task
 * from being listed twice. Boxes have no row there: their claims go through the opening animation
 * first, while other claims are sent at once.
 */
using Marrowgate.Shared.Quests;
using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

/// <summary>The tasks: those of the day on one tab, the main line and the side tasks on the other.</summary>
public sealed partial class TaskPanel : PanelBase<TaskPanel>
{
    const int FullActivity = 100;
    const float SideWidth = 1084, SideBelowMain = 310, SideAlone = 470;

    /// <summary>
    /// Holds the rows of both tabs. A row that is destroyed must leave it too, or its task could
    /// not be listed again.
    /// </summary>
    readonly Dictionary<TaskKey, Node> taskObjsDic = [];
    /// <summary>
    /// Whether the main tab, the daily rows and the boxes have been filled, in this order.
    /// </summary>
    bool isIntiM, isIntiS, isIntiB;

    static Player Me => Player.Instance;

    Node PanelandBtnList => skin.Need("PanelandBtnList");
    Node DailyTaskBtn => PanelandBtnList.Need("Tabs/DailyTaskBtn");
    Node MainTaskBtn => PanelandBtnList.Need("Tabs/MainTaskBtn");
    Node DailyTop => PanelandBtnList.Need("DailyTop");
    Node DailyList => PanelandBtnList.Need("DailyList");
    Node CompText => PanelandBtnList.Need("CompText");
    Node MainTaskList => PanelandBtnList.Need("MainTaskList");
    Node MTask => MainTaskList.Need("Main/List/Content");
    Node STask => MainTaskList.Need("Side/List/Content");
    Node TaskObj => MTask.Need("TaskObj");
    Node DailyTaskObj => DailyList.Need("Content/DailyTaskObj");
    Image ActiveSlider => DailyTop.Need<Image>("Bar/ActiveSlider");

    public override void OnShowing()
    {
        DailyTaskBtn.Need<Button>("").Clicked += OnDailyTaskBtn;
        MainTaskBtn.Need<Button>("").Clicked += OnMainTaskBtn;
        skin.Need<Button>("CloseBtn").Clicked += Close;
        // The info of a box is registered with its box, as the part of the screen that belongs to
        // it.
        Boxes.ForEach(box => FoldsElsewhere(box.Need("Info"), box));
        CheckRedTip();
        OnDailyTaskBtn();
    }

    // ---- tabs ----

    public void OnDailyTaskBtn()
    {
        // The tab is switched before it is filled, also when PlayOver calls this to bring the
        // daily tab back.
        ShowTab(daily: true);
        if (!isIntiS)
            IntiShowDailyTask();
        if (!isIntiB)
            IntiShowBoxAward();
        isIntiS = isIntiB = true;
    }

    public void OnMainTaskBtn()
    {
        ShowTab(daily: false);
        if (!isIntiM)
            IntiShowMainTask();
        isIntiM = true;
    }

    void ShowTab(bool daily)
    {
        // The button of the tab on show can't be tapped; the other one can.
        DailyList.Active = DailyTop.Active = DailyTaskBtn.Need("Select").Active = MainTaskBtn.Need<Button>("").Interactable = daily;
        MainTaskList.Active = MainTaskBtn.Need("Select").Active = DailyTaskBtn.Need<Button>("").Interactable = !daily;
        // Depends on DailyList.Active, so it comes after the switch.
        CheckHaveDaliyTask();
    }

    void IntiShowDailyTask()
    {
        foreach (var task in Me.PlayerDailyTaskList.Values.OrderBy(task => task.id))
            AddRow(task);
        UpdateDayilyTaskActiveValue();
        MainPanel.instance?.UpdateTaskRedTip();
    }

    void IntiShowMainTask()
    {
        SetTaskShowOrHide();
        foreach (var task in Me.PlayerTaskList.Values.OrderBy(task => (task.type, task.smalltype, task.id, task.num)))
            AddRow(task);
        MainPanel.instance?.UpdateTaskRedTip();
    }

    // ---- rows ----

    void AddRow(Task task)
    {
        // The first arm that fits wins, so a task already listed gets no second row. Boxes and
        // claimed daily tasks fall through to null.
        var row = task switch
        {
            _ when taskObjsDic.ContainsKey(task.Key) => null,
            { type: Task.Main } => TaskObj.Row(task.RowName),
            { type: Task.Side } => SideRow(task),
            { type: Task.Daily, IsBox: false, State: not Task.Claimed } => DailyRow(task),
            _ => null,
        };
        if (row is null)
            return;
        taskObjsDic[task.Key] = row;
        row.Need<Text>("Name").Content = task.taskName;
        foreach (var prop in task.PropList)
            AddBtnSizeEffct(GameMgr.Instance.InitPropObj(row.Need("Goods/Content"), prop, true));
        FillRow(row, task);
    }

    Node SideRow(Task task)
    {
        // The template lives in the main list, so a side task's copy is put under the other parent
        // and has to be named and switched on here.
        var row = TaskObj.Copy(STask);
        (row.Name, row.Active) = (task.RowName, true);
        return row;
    }

    Node DailyRow(Task task)
    {
        var row = DailyTaskObj.Row(task.RowName);
        row.Need("Active").Active = task.ActiveValue != 0;
        row.Need<Text>("Active/Text").Content = "{活跃度}+" + task.ActiveValue;
        return row;
    }

    void FillRow(Node row, Task task)
    {
        row.Need<Text>("Info").Content = $"{task.des} {task.Progress}";
        // For any other state the text is renewed but the buttons stay as they are.
        if (task.State is not (Task.UnderWay or Task.Ready))
            return;
        var (go, claim) = (row.Need<Button>("GoBtn"), row.Need<Button>("GetBtn"));
        go.Node.Active = !task.IsReady && task.LeadsSomewhere;
        // FillRow runs again on each update, so the handlers are set anew with the task just told.
        go.Only(() => JumpTo(task));
        claim.Node.Active = task.IsReady;
        claim.Only(() => GetTaskAward(task, claim));
        // Ready tasks go to the top, the latest one first.
        if (task.IsReady)
            row.Index = 0;
    }

    public void JumpTo(Task task)
    {
        // The claim is sent only when the box has finished opening, so the player isn't led away
        // before that.
        if (isGetBoxAni)
            return;
        MainPanel.instance?.JumpTo(task);
        Close();
    }

    public void GetTaskAward(Task task, Button? btn)
    {
        // PlayOver sends the claim for a box, after its animation.
        if (task.IsBox)
        {
            OpenBox(task);
            return;
        }
        RequestGetTaskReward(task);
        // Without a button the claim is still sent; there is just nothing to hold until the
        // answer.
        if (btn is not null)
            AwaitReply("SCLogic_GetTaskAward", btn);
    }

    public static void RequestGetTaskReward(Task? task)
    {
        if (task is not null)
            GameMgr.Ask("CSLogic_GetTaskAward", task.type, task.smalltype, task.id, task.num);
    }

    // ---- what the server tells ----

    /// <summary>The day's tasks have been replaced under the open panel, or only told again.</summary>
    public void ShowNewDay()
    {
        // Copied to a list first, because the loop removes entries from the dictionary it reads.
        foreach (var (key, row) in taskObjsDic.Where(shown => shown.Key.type == Task.Daily).ToList())
        {
            taskObjsDic.Remove(key);
            row.Destroy();
        }
        // Comes before the boxes are drawn: ShowBox would pass over one that still counts as
        // opening.
        GiveUpOldOpening();
        IntiShowDailyTask();
        IntiShowBoxAward();
        CheckRedTip();
        CheckHaveDaliyTask();
    }

    public void AddTaskList(Task task)
    {
        // The first main task brings up the main list, and the side list has to make room for it.
        SetTaskShowOrHide();
        AddRow(task);
        CheckRedTip();
        CheckHaveDaliyTask();
    }

    public void UpdateTaskList(Task task)
    {
        // Boxes and tasks of a tab not yet opened have no row, and end in the note.
        if (taskObjsDic.TryGetValue(task.Key, out var row))
            FillRow(row, task);
        else
            Log.Note("更新的任务在面板找不到");
        CheckRedTip();      // also for the tab that hasn't been looked at yet
    }

    public void GetTaskAwardBack(int type, int smalltype, int taskid, int tasknum)
    {
        // Nothing is removed for a task without a row, such as a box.
        if (taskObjsDic.Remove(new(type, smalltype, taskid, tasknum), out var row))
            row.Destroy();
        // The claim of a box has been answered, so the others may be opened again.
        if (type == Task.Daily && smalltype == Task.Box)
            FreeBoxes();
    }

    public void CheckRedTip()
    {
        MainTaskBtn.Need("RedTip").Active = Me.PlayerTaskList.Values.Any(task => task.IsReady);
        DailyTaskBtn.Need("RedTip").Active = Me.PlayerDailyTaskList.Values.Any(task => task.IsReady);
    }

    /// <summary>
    /// Shows only on the daily tab, once every task but the boxes is claimed. A day without tasks
    /// counts as done too.
    /// </summary>
    public void CheckHaveDaliyTask() => CompText.Active = DailyList.Active && Me.PlayerDailyTaskList.Values.All(task => task.IsBox || task.State == Task.Claimed);

    public void UpdateDayilyTaskActiveValue()
    {
        DailyTop.Need<Text>("ActiveText").Content = "{活跃度}:" + Me.ActiveValue;
        // The bar is full at 100; an activity of 45 is shown as 45 out of 100.
        ActiveSlider.Fill = Function.Share(Me.ActiveValue, FullActivity);
    }

    public void SetTaskShowOrHide()
    {
        bool hasMain = Me.PlayerTaskList.Values.Any(task => task.type == Task.Main);
        MainTaskList.Need("Main").Active = hasMain;
        // The side list is 310 high below the main list and 470 when it has the space to itself.
        MainTaskList.Need("Side").Size = new(SideWidth, hasMain ? SideBelowMain : SideAlone);
    }
}
