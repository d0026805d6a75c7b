using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

// The list of tasks, and the way to where each is done. To come.
public sealed partial class MainPanel
{
    public void SwitchTaskPanel() { }
    public void UpdateTaskList(Task? task, bool isRemove) { }
    public void UpdateTaskState(Task task) { }
    public void UpdateTaskRedTip() { }
    public void JumpTo(Task task) { }
}
