using Marrowgate.Shared;
using static Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Server;

/// <summary>A lord's part in one round of an event.</summary>
public sealed class EventRound
{
    public int Event { get; init; }
    public DateTime Start { get; init; }
    /// <summary>How often its deeds had been done when it began.</summary>
    public Dictionary<string, int> DeedsBefore { get; init; } = [];
    public List<int> Claimed { get; init; } = [];
    /// <summary>How many of each item the store has given.</summary>
    public Dictionary<int, int> Exchanged { get; init; } = [];

    internal DateTime End => Start.AddDays(Events.Days);
}

public sealed partial class Player
{
    /// <summary>The opening week and the festivals count from here.</summary>
    public DateTime FirstDay { get; set; }
    /// <summary>Those that are running.</summary>
    public List<EventRound> EventRounds { get; set; } = [];
    public DateTime EventRebelDay { get; set; }
    /// <summary>How many rewards waited when the client was last told; null before it has asked.</summary>
    internal int? EventNews;
    /// <summary>The event whose missions or store the client was last sent, and on which day.</summary>
    internal (int Id, bool IsStore) EventShown;
    internal DateTime? EventShownOn;
}

public sealed partial class Game { public Events Events => The<Events>(); }

/// <summary>
/// Events and their missions. A round lasts a week. Routine events begin anew for everybody, in turn on Mondays and Thursdays;
/// the opening week is a lord's first, and every fourth week from their second on is a festival.
/// </summary>
public sealed class Events(Game game) : Feature(game)
{
    public const int Days = 7;
    public const string Over = "{活动已结束}";
    const int Routine = 0, Festival = 1, Opening = 2;
    const int FestivalEvery = 4, MondayToThursday = 3;

    /// <summary>The goals of <see cref="Tasks"/> by the conditions of the tables, from 1. New ones go to the end.</summary>
    static readonly string[] Goals =
    [
        "haul", "decorate", "like", "defeat", "level", "train", "recruit", "upgrade", "study", "gather", "herolevel", "speedup", "collect", "scout",
    ];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetOAInfo", (player, _) => SendList(player));
        on.On("CSLogic_GetActivityDetail", (player, request) => SendMissions(player, request.GetInt()));
        on.On("CSLogic_GetActivityReward", (player, request) => Reward(player, request.GetInt(), request.GetInt()));
    }

    public override void Create(Player player)
    {
        player.FirstDay = Game.Clock.Today;
        Settle(player);
    }

    public override void Enter(Player player) => (player.EventNews, player.EventShownOn) = (null, null);

    public override void Settle(Player player)
    {
        foreach (var round in player.EventRounds.FindAll(round => round.End <= Game.Clock.Now || Game.Clock.IsAhead(round.Start) || InfoOf(round.Event) == null))
            Finish(player, round);
        foreach (var info in Game.Tables.activityInfoList)
            if (!player.EventRounds.Exists(round => round.Event == info.id) && StartOf(player, info) is { } start)
                Begin(player, info, start);
        SendRebels(player);
        if (player.EventNews is { } told && told != Waiting(player))
            Greet(player);
        if (player.EventShownOn < Game.Clock.Today)
            ShowNewDay(player);
    }

    public ActivityInfo? InfoOf(int id) => Game.Tables.activityInfoList.Find(info => info.id == id);

    /// <summary>Tells the player when that event isn't running.</summary>
    public (EventRound Round, ActivityInfo Info)? Running(Player player, int id)
    {
        var round = player.EventRounds.Find(round => round.Event == id);
        return Refuses(player, round == null ? Over : null) ? null : (round!, InfoOf(id)!);
    }

    // ---- the calendar ----

    /// <summary>When the round began that runs today, if one does.</summary>
    DateTime? StartOf(Player player, ActivityInfo info)
    {
        var today = Game.Clock.Today;
        if (info.type == Routine)
        {
            var start = Game.Clock.Monday.AddDays(info.id % 2 == 0 ? MondayToThursday : 0);
            return start > today ? start.AddDays(-Days) : start;
        }
        var week = (today - player.FirstDay).Days / Days;
        return (info.type == Opening ? week == 0 : week % FestivalEvery == 1) ? player.FirstDay.AddDays(week * Days) : null;
    }

    static void Begin(Player player, ActivityInfo info, DateTime start)
    {
        var before = info.Missions.Select(GoalOf).Distinct().ToDictionary(goal => goal, player.Deeds.GetValueOrDefault);
        player.EventRounds.Add(new() { Event = info.id, Start = start, DeedsBefore = before });
        player.Changed = true;
    }

    /// <summary>What was earned and not claimed comes by mail.</summary>
    void Finish(Player player, EventRound round)
    {
        if (InfoOf(round.Event) is { } info)
        {
            var left = Prop.Summed(Claimable(player, round).SelectMany(mission => mission.rewards));
            if (left.Count > 0)
                Game.Mails.Send(player, info.name, "{mail.event.left}", left);
            if (!Game.Clock.IsAhead(round.Start))       // its ranking is still to come
                Game.EventRankings.Pay(player, round, info);
        }
        player.EventRounds.Remove(round);
        player.Changed = true;
    }

    /// <summary>Rebels who are beaten during a festival are back the next day.</summary>
    void SendRebels(Player player)
    {
        if (player.EventRebelDay == Game.Clock.Today || player.EventRounds.Find(round => InfoOf(round.Event)!.type == Festival) is not { } festival)
            return;
        player.EventRebelDay = Game.Clock.Today;
        player.Changed = true;
        if (player.Enemies.Exists(enemy => enemy is { Kind: EnemyKind.EventRebel, IsHere: false }))
            Game.Enemies.SendEventRebel(player, festival.End);
    }

    // ---- missions ----

    static string GoalOf(MissionInfo mission) => Goals[mission.conditionType - 1] + (mission.conditionNum == 0 ? "" : $"_{mission.conditionNum}");

    /// <summary>A deed counts from the round's first day on. A state, such as a level, is no deed and counts as it is.</summary>
    public int Count(Player player, EventRound round, MissionInfo mission) =>
        Game.Tasks.Count(player, GoalOf(mission)) - round.DeedsBefore.GetValueOrDefault(GoalOf(mission));

    /// <summary>Those of the days that have begun.</summary>
    IEnumerable<MissionInfo> Open(EventRound round)
    {
        var (info, day) = (InfoOf(round.Event)!, (Game.Clock.Today - round.Start).Days + 1);
        return info.naMission.Concat(info.faMission.Where(group => group.dayNum <= day).SelectMany(group => group.missions));
    }

    int StateOf(Player player, EventRound round, MissionInfo mission) =>
        round.Claimed.Contains(mission.id) ? Claimed : Count(player, round, mission) >= mission.conditionCount ? Ready : UnderWay;

    IEnumerable<MissionInfo> Claimable(Player player, EventRound round) => Open(round).Where(mission => StateOf(player, round, mission) == Ready);

    void Reward(Player player, int id, int missionId)
    {
        if (Running(player, id) is not var (round, _))
            return;
        var mission = Claimable(player, round).FirstOrDefault(mission => mission.id == missionId);
        if (Refuses(player, mission != null ? null : round.Claimed.Contains(missionId) ? "{已领取}" : "{未达成}"))
            return;
        round.Claimed.Add(missionId);
        Game.Props.Give(player, mission!.rewards);
        player.Send("SCLogic_GetActivityReward", id, missionId);
    }

    // ---- messages ----

    int Waiting(Player player) => player.EventRounds.Sum(round => Claimable(player, round).Count()) + (Game.Annals.IsReady(player) ? 1 : 0);

    /// <summary>A tap on the button puts its dot out, so each further reward lights it again.</summary>
    public void Greet(Player player)
    {
        player.EventNews = Waiting(player);
        player.Send("SCLogic_EventRedTip", player.EventNews > 0 ? 1 : 0);
    }

    /// <summary>What is rare stands first.</summary>
    void SendList(Player player)
    {
        var message = player.Message("SCLogic_GetOAInfoBack");
        message.AddList([.. player.EventRounds.OrderByDescending(round => InfoOf(round.Event)!.type).ThenBy(round => round.Event)],
            round => message.AddInts(round.Event, Claimable(player, round).Any() ? 1 : 0));
        message.AddInt(Game.Annals.IsReady(player) ? 1 : 0);
        player.Send(message);
    }

    /// <summary>Starts an answer about an event: which one, and from when to when it runs.</summary>
    public static ProtocolBytes About(Player player, string name, EventRound round)
    {
        var message = player.Message(name);
        message.AddInt(round.Event);
        message.AddString($"{round.Start.AsShown()} – {round.End.AsShown()}");
        return message;
    }

    /// <summary>A screen that stays open over midnight would else keep what has begun locked, a store that is full again sold out, and list what has ended.</summary>
    void ShowNewDay(Player player)
    {
        var (id, isStore) = player.EventShown;
        player.EventShownOn = null;
        SendList(player);
        if (!player.EventRounds.Exists(round => round.Event == id))
            return;
        if (isStore)
            Game.EventStores.SendOffers(player, id);
        else
            SendMissions(player, id);
    }

    public void NoteShown(Player player, int id, bool isStore) => (player.EventShown, player.EventShownOn) = ((id, isStore), Game.Clock.Today);

    void SendMissions(Player player, int id)
    {
        if (Running(player, id) is not var (round, info))
            return;
        NoteShown(player, id, isStore: false);
        var missions = Open(round).ToList();
        var message = About(player, "SCLogic_GetActivityDetail", round);
        message.AddLong(info.type == Routine ? Game.Clock.SecondsTo(round.End) : 0);
        message.AddList(missions, mission =>
            message.AddInts(mission.id, Math.Min(Count(player, round, mission), mission.conditionCount), StateOf(player, round, mission)));
        player.Send(message);
    }
}
