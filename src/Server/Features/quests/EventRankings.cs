using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What a lord had reached when a round ended.</summary>
public sealed record EventScore(int Event, DateTime Start, int Score);

public sealed partial class Player
{
    /// <summary>Of every round in which they scored, for placing those who come back later.</summary>
    public List<EventScore> EventScores { get; set; } = [];
}

public sealed partial class Game { public EventRankings EventRankings => The<EventRankings>(); }

/// <summary>The rankings of the events. The score is the count of an event's first mission, without its limit.</summary>
public sealed class EventRankings(Game game) : Feature(game)
{
    const int NoPlace = ActivityRank.Places + 1;

    public override void Register(Requests on) => on.On("CSLogic_GetActivityRank", (player, request) => Send(player, request.GetInt()));

    int ScoreOf(Player lord, EventRound round, ActivityInfo info)
    {
        if (lord.IsInvented)
            return InventedScore(lord, round, info);
        if (lord.EventRounds.Find(own => own.Event == round.Event && own.Start == round.Start) is { } running)
            return Game.Events.Count(lord, running, info.Missions.First());
        return lord.EventScores.Find(past => past.Event == round.Event && past.Start == round.Start)?.Score ?? 0;
    }

    /// <summary>They gain evenly through the week. Few are keen, and the keenest does half as much again as the missions ask.</summary>
    int InventedScore(Player lord, EventRound round, ActivityInfo info)
    {
        const int Steps = 211;
        var most = info.Missions.Where(mission => mission.conditionType == info.Missions.First().conditionType).Max(mission => mission.conditionCount);
        var zeal = (lord.Id * 89 + (ulong)(round.Start.DayOfYear * 31 + round.Event * 57)) % Steps / (double)Steps;
        var passed = Math.Clamp((Game.Clock.Now - round.Start).TotalDays / Events.Days, 0, 1);
        return (int)(1.5 * most * Math.Pow(zeal, 5) * passed);
    }

    /// <summary>Of two with the same score the older lord leads.</summary>
    List<(Player Lord, int Score)> Best(EventRound round, ActivityInfo info) =>
    [
        .. Game.Players.Values.Where(lord => !lord.IsInvented).Concat(Game.InventedLords.All)
            .Select(lord => (Lord: lord, Score: ScoreOf(lord, round, info))).Where(entry => entry.Score > 0)
            .OrderByDescending(entry => entry.Score).ThenBy(entry => entry.Lord.Id).Take(ActivityRank.Places),
    ];

    static int PlaceOf(Player player, List<(Player Lord, int Score)> best) => best.FindIndex(entry => entry.Lord == player) is >= 0 and var at ? at + 1 : NoPlace;

    /// <summary>The round has ended.</summary>
    public void Pay(Player player, EventRound round, ActivityInfo info)
    {
        if (info.rankID == 0)
            return;
        if (ScoreOf(player, round, info) is > 0 and var score)
            player.EventScores.Add(new(round.Event, round.Start, score));
        var place = PlaceOf(player, Best(round, info));
        if (Game.Tables.RankRewards(info.rankID, place) is [_, ..] rewards)
            Game.Mails.Send(player, info.name, "{mail.event.place}\n{我的排名}: " + place, [.. rewards]);
    }

    void Send(Player player, int id)
    {
        if (Game.Events.Running(player, id) is not var (round, info) || Refuses(player, info.rankID == 0 ? "{未上榜}" : null))
            return;
        var best = Best(round, info);
        var message = player.Message("SCLogic_GetActivityRank");
        message.AddInt(info.rankID);
        message.AddList([.. best.Index()], entry =>
        {
            message.AddInt(entry.Index + 1);
            message.AddString(entry.Item.Lord.Name);
            message.AddInt(entry.Item.Score);
        });
        message.AddInts(PlaceOf(player, best), ScoreOf(player, round, info));
        player.Send(message);
    }
}
