// A namespace of its own, so that only the files about quests have to tell this Task from the one of the runtime.
namespace Marrowgate.Shared.Quests;

public sealed class Task
{
    /// <summary>1 main, 2 side, 3 daily.</summary>
    public int type;
    public int smalltype;
    public int id;
    public int num;
    public string Progress = "";
    public string taskName = "";
    public string des = "";
    public int State;
    public int ActiveValue;
    public List<Prop> PropList = [];
    /// <summary>What counts towards it, and how much of that: the server's business.</summary>
    public string Goal = "";
    public int GoalCount;
    /// <summary>The panel that the go button opens, and its argument if it takes one.</summary>
    public string SkipPanelName = "";
    public string? PanelArg;

    public TaskKey Key => new(type, smalltype, id, num);
}

public readonly record struct TaskKey(int type, int smalltype, int taskid, int tasknum)
{
    public override string ToString() => $"type:{type}smallType:{smalltype}taskid:{taskid}taskNum:{tasknum}";
}
