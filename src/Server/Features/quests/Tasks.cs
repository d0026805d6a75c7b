using Marrowgate.Shared;
using Marrowgate.Shared.Quests;
using static Marrowgate.Shared.Quests.Task;
using Quest = Marrowgate.Shared.Quests.Task;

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
    /// <summary>How often the player has done each thing, ever.</summary>
    public Dictionary<string, int> Deeds { get; set; } = [];
    public DateTime TaskDay { get; set; }
    public int Activity { get; set; }
    /// <summary>The client has asked for the list. A task that it were told of before would reach it twice.</summary>
    internal bool HasTaskList;
}

public sealed partial class Game { public Tasks Tasks => The<Tasks>(); }

/// <summary>
/// Tasks and their rewards. The tables name the goal of each. A goal is a state that a feature reports in
/// <see cref="Feature.Reached"/> ("level_4"), or else a count of what features tell <see cref="Did"/> ("train_1", "recruit").
/// </summary>
public sealed class Tasks(Game game) : Feature(game)
{
    const int MostSideTasks = 3;

    public override void Register(Requests on)
    {
        on.On("CSLogic_RequestActiveTaskInfo", (player, _) => SendTasks(player));
        on.On("CSLogic_GetTaskAward", Reward);
    }

    public override void Create(Player player) => Settle(player);

    public override void Settle(Player player)
    {
        if (player.TaskDay != Game.Clock.Today)
            StartDay(player);
        Refresh(player);
    }

    public override void Enter(Player player)
    {
        player.HasTaskList = false;
        FillDay(player);
        SendDay(player);
    }

    // ---- what is shown ----

    void StartDay(Player player)
    {
        player.TaskDay = Game.Clock.Today;
        player.Activity = 0;
        player.Tasks.RemoveAll(task => task.Key.type == Daily);
        FillDay(player);
        player.Changed = true;
        SendDay(player);
    }

    /// <summary>Also what the table has gained since the day began. A box carries its place in its key.</summary>
    void FillDay(Player player)
    {
        var place = 0;
        foreach (var quest in Game.Tables._PlayerDailyTaskList)
        {
            var key = quest.Key with { tasknum = quest.IsBox ? ++place : 0 };
            if (Find(player, key) == null)
                player.Tasks.Add(new() { Key = key, Progress = quest.IsBox ? Math.Min(player.Activity, quest.GoalCount) : 0 });
        }
    }

    /// <summary>
    /// Fills the places that are free, in the order of the tables. What is shown stays until it is rewarded, also when a row
    /// has been put in before it.
    /// </summary>
    void ShowNext(Player player)
    {
        var open = Open(player).ToLookup(task => task.Key.type, task => task.Key.taskid);
        var main = Game.Tables._PlayerMainTaskList.Where(quest => Find(player, quest.Key) == null).Take(1 - open[Main].Count());
        var side = Game.Tables._PlayerSideTaskList.Where(quest => Find(player, quest.Key) == null).DistinctBy(quest => quest.id)
            .Where(quest => quest.FromLevel <= player.HallLevel && !open[Side].Contains(quest.id)).Take(MostSideTasks - open[Side].Count());
        foreach (var quest in main.Concat(side).ToList())
        {
            var task = new ShownTask { Key = quest.Key, Progress = Math.Min(Count(player, quest.Goal), quest.GoalCount) };
            player.Tasks.Add(task);
            player.Changed = true;
            if (player.HasTaskList)
                SendNext(player, task);
        }
    }

    static ShownTask? Find(Player player, TaskKey key) => player.Tasks.Find(task => task.Key == key);

    Quest? QuestOf(ShownTask task) => (task.Key.type switch
    {
        Main => Game.Tables._PlayerMainTaskList,
        Side => Game.Tables._PlayerSideTaskList,
        _ => Game.Tables._PlayerDailyTaskList,
    }).Find(quest => quest.Key == (quest.IsBox ? task.Key with { tasknum = 0 } : task.Key));

    IEnumerable<ShownTask> Open(Player player) => player.Tasks.Where(task => !task.Rewarded && QuestOf(task) != null);

    // ---- progress ----

    /// <summary>Counts what a player has done, whether a task asks for it yet or not. "train_1" also counts as "train".</summary>
    public void Did(Player player, string what, int count = 1)
    {
        var parts = what.Split('_');
        var goals = Enumerable.Range(1, parts.Length).Select(length => string.Join('_', parts[..length])).ToList();
        foreach (var goal in goals)
            player.Deeds[goal] = player.Deeds.GetValueOrDefault(goal).Plus(count);
        player.Changed = true;

        // Daily tasks count from nothing each day.
        foreach (var task in Open(player).Where(task => task.Key.type == Daily && goals.Contains(QuestOf(task)!.Goal)))
            SetProgress(player, task, task.Progress.Plus(count));
        Refresh(player);
    }

    /// <summary>Whether a task that the player sees still waits for this goal.</summary>
    public bool AskFor(Player player, string goal) => Open(player).Any(task => QuestOf(task)!.Goal == goal && StateOf(task) != Ready);

    /// <summary>How far a player has come with a goal.</summary>
    public int Count(Player player, string goal) =>
        Game.Features.Select(feature => feature.Reached(player, goal)).FirstOrDefault(state => state != null) ?? player.Deeds.GetValueOrDefault(goal);

    /// <summary>Runs every second, so a feature needn't say that one of its states has changed. What was reached once stays reached.</summary>
    void Refresh(Player player)
    {
        foreach (var task in Open(player).Where(task => task.Key.type != Daily && StateOf(task) != Ready))
            SetProgress(player, task, Count(player, QuestOf(task)!.Goal));
        ShowNext(player);
    }

    void SetProgress(Player player, ShownTask task, int progress)
    {
        progress = Math.Min(progress, QuestOf(task)!.GoalCount);
        if (progress == task.Progress)
            return;
        task.Progress = progress;
        player.Changed = true;
        SendState(player, task);
    }

    void SendState(Player player, ShownTask task)
    {
        var message = player.Message("SCLogic_UpdateActiveTask");
        AddKey(message, task.Key);
        message.AddInt(StateOf(task));
        message.AddString(ProgressText(task));
        player.Send(message);
    }

    int StateOf(ShownTask task) => task.Rewarded ? Claimed : task.Progress >= QuestOf(task)!.GoalCount ? Ready : UnderWay;
    string ProgressText(ShownTask task) => $"({task.Progress}/{QuestOf(task)!.GoalCount})";

    // ---- rewards ----

    void Reward(Player player, ProtocolBytes request)
    {
        var key = new TaskKey(request.GetId(), request.GetId(), request.GetId(), request.GetId());
        if (Open(player).FirstOrDefault(task => task.Key == key) is not { } task || Refuses(player, StateOf(task) == Ready ? null : "{未达成}"))
            return;
        task.Rewarded = true;
        var quest = QuestOf(task)!;
        Game.Props.Give(player, quest.PropList);
        if (quest.IsBox)
            SendState(player, task);        // it stands open
        else if (key.type == Daily)
            AddActivity(player, quest.ActiveValue);
        player.Send("SCLogic_GetTaskAward", key.type, key.smalltype, key.taskid, key.tasknum);
        ShowNext(player);
    }

    void AddActivity(Player player, int points)
    {
        player.Activity += points;
        player.Send("SCLogic_UpdateDayilyTaskActiveValue", player.Activity);
        foreach (var box in Open(player).Where(task => QuestOf(task)!.IsBox))
            SetProgress(player, box, player.Activity);
    }

    // ---- messages ----

    void SendTasks(Player player)
    {
        player.HasTaskList = true;
        var tasks = Open(player).Where(task => task.Key.type != Daily).ToList();
        var message = player.Message("SCLogic_ReturnShowTask");
        message.AddList(tasks, task => AddTask(message, task));
        player.Send(message);
    }

    void SendNext(Player player, ShownTask task)
    {
        var message = player.Message("SCLogic_NextShowTask");
        AddTask(message, task);
        message.AddInt(0);
        player.Send(message);
    }

    void SendDay(Player player)
    {
        var tasks = player.Tasks.FindAll(task => QuestOf(task) is { type: Daily } quest && (quest.IsBox || !task.Rewarded));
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
