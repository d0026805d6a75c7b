using Marrowgate.Shared;
using Marrowgate.Shared.Quests;

namespace Marrowgate.Server;

/// <summary>A task that the player sees. One that has been rewarded stays here, so that it doesn't come again.</summary>
public sealed class ShownTask
{
    public TaskKey Key { get; init; }
    public int Progress { get; set; }
    public bool Rewarded { get; set; }
}

public sealed partial class Player
{
    public List<ShownTask> Tasks { get; set; } = [];
    public DateTime TaskDay { get; set; }
    public int Activity { get; set; }
}

public sealed partial class Game { public Tasks Tasks => The<Tasks>(); }

/// <summary>
/// Tasks and their rewards. The tables say what counts towards each: "level_4" is the level of the highest building of
/// type 4; everything else ("train_1", "recruit") is counted when a feature says that it was done.
/// </summary>
public sealed class Tasks(Game game) : Feature(game)
{
    const int Main = 1, Side = 2, Daily = 3;
    const int UnderWay = 2, Ready = 3;

    public override void Register(Requests on)
    {
        on.On("CSLogic_RequestActiveTaskInfo", (player, _) => SendTasks(player));
        on.On("CSLogic_GetTaskAward", Reward);
    }

    public override void Create(Player player) => StartDay(player);

    public override void Settle(Player player)
    {
        if (player.TaskDay != Game.Clock.Now.Date)
            StartDay(player);
    }

    public override void Enter(Player player) => SendDay(player);

    // ---- what is shown ----

    void StartDay(Player player)
    {
        player.TaskDay = Game.Clock.Now.Date;
        player.Activity = 0;
        player.Tasks.RemoveAll(task => task.Key.type == Daily);
        foreach (var quest in Game.Tables._PlayerDailyTaskList)
            player.Tasks.Add(new ShownTask { Key = quest.Key });
        ShowNext(player);
        player.Changed = true;
        SendDay(player);
    }

    /// <summary>The first main task without a reward, and the first such step of each side task. Returns what is new.</summary>
    List<ShownTask> ShowNext(Player player)
    {
        var main = Game.Tables._PlayerMainTaskList.Where(quest => !IsRewarded(player, quest)).Take(1);
        var side = Game.Tables._PlayerSideTaskList.Where(quest => !IsRewarded(player, quest)).DistinctBy(quest => quest.id);
        var added = main.Concat(side).Where(quest => Find(player, quest.Key) == null).Select(quest => new ShownTask { Key = quest.Key }).ToList();
        player.Tasks.AddRange(added);
        foreach (var task in added)
            CountLevel(player, task);
        return added;
    }

    static ShownTask? Find(Player player, TaskKey key) => player.Tasks.Find(task => task.Key == key);
    static bool IsRewarded(Player player, Shared.Quests.Task quest) => Find(player, quest.Key)?.Rewarded == true;

    Shared.Quests.Task? QuestOf(ShownTask task) => (task.Key.type switch
    {
        Main => Game.Tables._PlayerMainTaskList,
        Side => Game.Tables._PlayerSideTaskList,
        _ => Game.Tables._PlayerDailyTaskList,
    }).Find(quest => quest.Key == task.Key);

    IEnumerable<ShownTask> Open(Player player) => player.Tasks.Where(task => !task.Rewarded && QuestOf(task) != null);

    // ---- progress ----

    /// <summary>Counts what a player has done. "train_1" also counts as "train".</summary>
    public void Did(Player player, string what, int count = 1)
    {
        foreach (var task in Open(player).ToList())
        {
            var goal = QuestOf(task)!.Goal;
            if (goal == what || what.StartsWith(goal + "_"))
                SetProgress(player, task, task.Progress + count);
        }
    }

    public void BuildingRose(Player player)
    {
        Did(player, "upgrade");
        foreach (var task in Open(player).ToList())
            CountLevel(player, task);
    }

    void CountLevel(Player player, ShownTask task)
    {
        if (QuestOf(task)!.Goal.Split('_') is not ["level", var type])
            return;
        var levels = player.Buildings.Where(building => $"{building.Type}" == type).Select(building => building.Level);
        SetProgress(player, task, levels.DefaultIfEmpty().Max());
    }

    void SetProgress(Player player, ShownTask task, int progress)
    {
        progress = Math.Min(progress, QuestOf(task)!.GoalCount);
        if (progress == task.Progress)
            return;
        task.Progress = progress;
        var message = player.Message("SCLogic_UpdateActiveTask");
        AddKey(message, task.Key);
        message.AddInt(StateOf(task));
        message.AddString(ProgressText(task));
        player.Send(message);
    }

    int StateOf(ShownTask task) => task.Progress >= QuestOf(task)!.GoalCount ? Ready : UnderWay;
    string ProgressText(ShownTask task) => $"({task.Progress}/{QuestOf(task)!.GoalCount})";

    // ---- rewards ----

    void Reward(Player player, ProtocolBytes request)
    {
        var key = new TaskKey(request.GetInt(), request.GetInt(), request.GetInt(), request.GetInt());
        if (Open(player).FirstOrDefault(task => task.Key == key) is not { } task || StateOf(task) != Ready)
            return;
        task.Rewarded = true;
        var quest = QuestOf(task)!;
        Game.Props.Give(player, quest.PropList);
        if (key.type == Daily)
        {
            player.Activity += quest.ActiveValue;
            player.Send("SCLogic_UpdateDayilyTaskActiveValue", player.Activity);
        }
        player.Send("SCLogic_GetTaskAward", key.type, key.smalltype, key.taskid, key.tasknum);
        foreach (var next in ShowNext(player))
        {
            var message = player.Message("SCLogic_NextShowTask");
            AddTask(message, next);
            message.AddInt(0);
            player.Send(message);
        }
    }

    // ---- messages ----

    /// <summary>Only when the client asks: a second list would fold the one on its screen.</summary>
    void SendTasks(Player player)
    {
        var tasks = Open(player).Where(task => task.Key.type != Daily).ToList();
        var message = player.Message("SCLogic_ReturnShowTask");
        message.AddInt(tasks.Count);
        foreach (var task in tasks)
            AddTask(message, task);
        player.Send(message);
    }

    void SendDay(Player player)
    {
        var tasks = Open(player).Where(task => task.Key.type == Daily).ToList();
        var message = player.Message("SCLogic_DayTaskActiveValue");
        message.AddInts(player.Activity, tasks.Count);
        foreach (var task in tasks)
        {
            AddTask(message, task);
            message.AddInt(QuestOf(task)!.ActiveValue);
        }
        player.Send(message);
    }

    void AddTask(ProtocolBytes message, ShownTask task)
    {
        AddKey(message, task.Key);
        message.AddString(ProgressText(task));
        message.AddInt(StateOf(task));
    }

    static void AddKey(ProtocolBytes message, TaskKey key) => message.AddInts(key.type, key.smalltype, key.taskid, key.tasknum);
}
