// A namespace of its own, so that only the files about quests have to tell this Task from the one of the runtime.
namespace Marrowgate.Shared.Quests;

public sealed class Task
{
    public const int Main = 1, Side = 2, Daily = 3;
    public const int UnderWay = 2, Ready = 3, Claimed = 4;
    /// <summary>The small type of a daily record that is an activity box.</summary>
    public const int Box = 2;

    /// <summary>Main, side or daily.</summary>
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
    /// <summary>A side task waits for this level of the city hall.</summary>
    public int FromLevel;
    /// <summary>The panel that the go button opens, and its argument if it takes one.</summary>
    public string SkipPanelName = "";
    public string? PanelArg;

    public TaskKey Key => new(type, smalltype, id, num);
    /// <summary>Done, and its reward not yet claimed.</summary>
    public bool IsReady => State == Ready;
    public bool LeadsSomewhere => SkipPanelName is not ("0" or "");
    public bool IsBox => type == Daily && smalltype == Box;
    /// <summary>Lists find its row by this.</summary>
    public string RowName => $"{type}_{smalltype}_{id}_{num}";
}

public readonly record struct TaskKey(int type, int smalltype, int taskid, int tasknum)
{
    public override string ToString() => $"type:{type}smallType:{smalltype}taskid:{taskid}taskNum:{tasknum}";
}
