using System.Text.RegularExpressions;

namespace Marrowgate.Server;

/// <summary>A conversation of invented lords.</summary>
public sealed class Conversation
{
    /// <summary>"talk.world.7", of which "talk.world.7.2b" is the second line, said by the second speaker.</summary>
    public string Topic { get; init; } = "";
    public Circle Circle { get; init; } = new(Channel.World, 0);
    public List<ulong> Speakers { get; init; } = [];
    public int LinesSaid { get; set; }
}

public sealed partial class World
{
    /// <summary>The conversation that is under way.</summary>
    public Conversation? Talk { get; set; }
    /// <summary>What invented lords have talked about, the latest last.</summary>
    public List<string> Topics { get; set; } = [];
    public DateTime? TalkedAt { get; set; }
}

public sealed partial class Game { public SmallTalk SmallTalk => The<SmallTalk>(); }

/// <summary>Invented lords talk among themselves where players hear it: one conversation after another, none twice within two hours.</summary>
public sealed partial class SmallTalk(Game game) : Feature(game)
{
    const string OfUnions = "talk.union.", OfAll = "talk.world.";
    const int MostMissed = 4;
    static readonly Channel[] Round = [Channel.World, Channel.Union, Channel.World, Channel.Area];
    static readonly TimeSpan betweenLines = TimeSpan.FromSeconds(7), betweenTopics = TimeSpan.FromSeconds(100), betweenMissed = TimeSpan.FromMinutes(15);

    /// <summary>Of its own, so that talk doesn't change anybody's luck.</summary>
    readonly Random whim = new((int)(game.Clock.Now.Ticks / TimeSpan.TicksPerSecond % int.MaxValue));
    int turn;
    DateTime? nextAt;

    /// <summary>The names of each topic's lines, in their order.</summary>
    Dictionary<string, List<string>> Lines => field ??= Game.Tables.LanguageDic.Keys.Select(key => LineName().Match(key)).Where(line => line.Success)
        .GroupBy(line => line.Groups["topic"].Value, line => line.Value).ToDictionary(topic => topic.Key, topic => topic.Order().ToList());

    [GeneratedRegex(@"^(?<topic>talk\.[a-z]+\.\d+)\.\d[a-c]$")]
    private static partial Regex LineName();

    public override void SettleWorld()
    {
        if (nextAt is { } next)
            nextAt = Game.Clock.EndOf(next, 2 * (int)betweenTopics.TotalSeconds);
        if (Game.Clock.Now < nextAt)
            return;
        var online = Game.Players.Values.Where(player => player.Session != null).ToList();
        if (nextAt != null && online.Count > 0 && !GoOn())
            SpeakTo(online[whim.Next(online.Count)], Round[turn++ % Round.Length]);
        var least = Game.World.Talk == null ? betweenTopics : betweenLines;
        nextAt = Game.Clock.Now + least * (1 + whim.NextDouble());
    }

    /// <summary>Lords whom this player hears there begin a conversation, if there are such.</summary>
    public void SpeakTo(Player listener, Channel channel)
    {
        if (Game.Chat.CircleOf(listener, channel) is not { } circle || Begin(circle) is not { } talk)
            return;
        Game.World.Talk = talk;
        GoOn();
    }

    Conversation? Begin(Circle circle)
    {
        var near = Game.InventedLords.All.Where(lord => Game.Lords.AwayFor(lord) == TimeSpan.Zero && Game.Chat.CircleOf(lord, circle.Channel) == circle).ToArray();
        var theme = circle.Channel == Channel.Union ? OfUnions : OfAll;
        var topics = Lines.Keys.Where(topic => topic.StartsWith(theme, StringComparison.Ordinal)).Order().ToList();
        var recent = Game.World.Topics.Where(topics.Contains).TakeLast(topics.Count * 4 / 5).ToHashSet();
        var fresh = topics.FindAll(topic => !recent.Contains(topic) && SpeakersOf(topic) <= near.Length);
        if (fresh.Count == 0)
            return null;
        var chosen = fresh[whim.Next(fresh.Count)];
        Game.World.Topics.Remove(chosen);
        Game.World.Topics.Add(chosen);
        whim.Shuffle(near);
        return new() { Topic = chosen, Circle = circle, Speakers = [.. near.Take(SpeakersOf(chosen)).Select(lord => lord.Id)] };
    }

    int SpeakersOf(string topic) => Lines[topic].Max(SpeakerOf) + 1;
    static int SpeakerOf(string line) => line[^1] - 'a';

    /// <summary>Says the next line of the conversation that is under way. False when there is none.</summary>
    bool GoOn()
    {
        if (Next() is not var (speaker, words))
            return false;
        Game.Chat.Say(speaker, Game.World.Talk!.Circle.Channel, words);
        EndIfAllIsSaid();
        return true;
    }

    /// <summary>Null also for a conversation of an older game, whose texts or speakers are gone.</summary>
    (Player Speaker, string Words)? Next()
    {
        if (Game.World.Talk is not { } talk)
            return null;
        Game.World.TalkedAt = Game.Clock.Now;
        var line = Lines.GetValueOrDefault(talk.Topic)?.ElementAtOrDefault(talk.LinesSaid++);
        if (line != null && Game.Lords.Find(talk.Speakers.ElementAtOrDefault(SpeakerOf(line))) is { } speaker && Game.Chat.CircleOf(speaker, talk.Circle.Channel) == talk.Circle)
            return (speaker, Game.Speech.Words(line));
        Game.World.Talk = null;
        return null;
    }

    void EndIfAllIsSaid()
    {
        if (Game.World.Talk is { } talk && talk.LinesSaid >= Lines[talk.Topic].Count)
            Game.World.Talk = null;
    }

    /// <summary>The world has talked while no player was there: who comes in, even the first of all, finds the end of it.</summary>
    public void CatchUp()
    {
        var missed = Game.World.TalkedAt is { } last ? (int)Math.Min(MostMissed, (Game.Clock.Now - last) / betweenMissed) : MostMissed;
        for (; missed > 0; missed--)
        {
            while (Next() is var (speaker, words))
            {
                Game.Chat.Note(speaker, Game.World.Talk!.Circle, words);
                EndIfAllIsSaid();
            }
            Game.World.Talk = Begin(new(Channel.World, 0));
        }
    }
}
