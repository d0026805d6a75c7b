using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

/// <summary>The tasks.</summary>
public sealed class TaskPanel : PanelBase<TaskPanel>
{
    public void AddTaskList(Task task) { }
    public void UpdateTaskList(Task task) { }
    public void UpdateDailyBox(Task task) { }
    public void GetTaskAwardBack(int type, int smalltype, int taskid, int tasknum) { }
    public void CheckRedTip() { }
    public void CheckHaveDaliyTask() { }
    public void UpdateDayilyTaskActiveValue() { }
}
