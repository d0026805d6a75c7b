using System.Text.Json;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public enum Channel { World = 1, Union, Area, System, Team = 6 }

/// <summary>What a line of chat holds: words, or a link.</summary>
public enum ChatKind { Words = 1, Troop, Battle, Invitation }

/// <summary>Those who hear one another: a channel, and the number of the union, region or room.</summary>
public sealed record Circle(Channel Channel, int Number);

public sealed partial class Player
{
    /// <summary>The first privacy switch: what others say in the channels isn't sent. Letters are.</summary>
    public bool ShieldsChat { get; set; }
    /// <summary>The second privacy switch: broadcasts don't say who it was.</summary>
    public bool HidesName { get; set; }
}

/// <summary>A line of chat as it is stored.</summary>
public sealed record SaidLine(Circle Circle, ulong Speaker, string Text);

public sealed partial class World
{
    /// <summary>The last words in the channels. Links and a room's talk end with the server, as what they belong to does.</summary>
    public List<SaidLine> Said { get; set; } = [];
}

public sealed partial class Game { public Chat Chat => The<Chat>(); }

/// <summary>The channels and the broadcasts. The last lines of each circle wait for whoever comes in.</summary>
public sealed class Chat(Game game) : Feature(game)
{
    const int Longest = 120, Kept = 40;

    sealed record Line(Circle Circle, Player Speaker, string Text, ChatKind Kind);

    readonly List<Line> lines = [];

    /// <summary>Set by whoever keeps rooms: the one that a lord is in, or 0. A number is never used for a second room.</summary>
    public Func<Player, int> RoomOf { get; set; } = _ => 0;

    /// <summary>Posts the link that leads into a room.</summary>
    public void Invite(Player host, Channel channel, int room, string words) =>
        Say(host, channel, JsonSerializer.Serialize(new { teamId = room, des = words, hyperlinks = "{点击加入}" }), ChatKind.Invitation);

    public override void Register(Requests on) => on.On("CSLogic_PublicChat", (player, request) =>
    {
        var channel = (Channel)request.GetInt();
        if (Cleaned(player, request.GetString(), Longest) is { } text)
            Say(player, channel, text);
    });

    public override void StartWorld()
    {
        foreach (var said in Game.World.Said)
            if (Game.Lords.Find(said.Speaker) is { } speaker)
                lines.Add(new(said.Circle, speaker, said.Text, ChatKind.Words));
    }

    /// <summary>What a player has written. Null when it can't be sent, and they are told why.</summary>
    public static string? Cleaned(Player writer, string text, int longest)
    {
        text = new string([.. text.Where(c => !char.IsControl(c))]).Trim();
        return Refuses(writer, text == "" ? "{不能发送空消息}" : text.Length > longest ? "{消息太长了}" : null) ? null : text;
    }

    /// <summary>Null for a lord who isn't in that channel.</summary>
    public Circle? CircleOf(Player lord, Channel channel) => channel switch
    {
        Channel.World => new(channel, 0),
        Channel.Area => new(channel, lord.Region),
        Channel.Union when Game.Unions.Of(lord) is { } union => new(channel, union.Id),
        Channel.Team when RoomOf(lord) is not 0 and var room => new(channel, room),
        _ => null,
    };

    /// <summary>The same for one who wants to speak: if they can't, they are told why.</summary>
    public Circle? Admitting(Player speaker, Channel channel)
    {
        var circle = CircleOf(speaker, channel);
        if (circle == null)
            speaker.Tip(channel switch { Channel.Union => Unions.NoMember, Channel.Team => "{你不在副本小队中}", _ => "{不能在这个频道发言}" });
        return circle;
    }

    bool Hears(Player player, Line line) => (!player.ShieldsChat || player == line.Speaker) && CircleOf(player, line.Circle.Channel) == line.Circle;

    public void Say(Player speaker, Channel channel, string text, ChatKind kind = ChatKind.Words)
    {
        if (Admitting(speaker, channel) is not { } circle)
            return;
        var line = new Line(circle, speaker, text, kind);
        Keep(line);

        var listeners = Game.Players.Values.Where(player => player.Session != null && Hears(player, line)).ToList();
        var message = new ProtocolBytes(channel == Channel.World ? "SCBroad_WorldChat" : "SCPart_PublicChat");
        message.AddInt(channel == Channel.World ? 0 : listeners.Count);
        if (channel != Channel.World)
            listeners.ForEach(listener => message.AddULong(listener.Id));
        message.AddInt((int)channel);
        AddLine(message, line);
        listeners.ForEach(listener => listener.Send(message));
    }

    /// <summary>Adds what was said while no player was there.</summary>
    public void Note(Player speaker, Circle circle, string text) => Keep(new(circle, speaker, text, ChatKind.Words));

    void Keep(Line line)
    {
        Keep(lines, line, other => other.Circle == line.Circle);
        if (line.Kind == ChatKind.Words && line.Circle.Channel != Channel.Team)
            Keep(Game.World.Said, new(line.Circle, line.Speaker.Id, line.Text), other => other.Circle == line.Circle);
    }

    static void Keep<T>(List<T> all, T line, Predicate<T> isOfCircle)
    {
        all.Add(line);
        if (all.FindAll(isOfCircle).Count > Kept)
            all.RemoveAt(all.FindIndex(isOfCircle));
    }

    /// <summary>News of what a lord has done, for everybody. The words follow the name.</summary>
    public void Announce(Player lord, string deed) => Announce($"{(lord.HidesName ? "{一位领主}" : lord.Name)} {deed}");

    /// <summary>News for everybody, across the top of the screen.</summary>
    public void Announce(string text) => Announce(Game.Players.Values, text);

    public static void Announce(IEnumerable<Player> listeners, string text)
    {
        var message = new ProtocolBytes("SCBroad_SystemBroad");
        message.AddInt(0);
        message.AddString(text);
        foreach (var player in listeners)
            player.Send(message);
    }

    public override void Enter(Player player)
    {
        Game.SmallTalk.CatchUp();
        var heard = lines.FindAll(line => Hears(player, line));
        var record = player.Message("SCLogic_ChatRecordBack");
        record.AddList(heard, line =>
        {
            AddLine(record, line);
            record.AddInt((int)line.Circle.Channel);
        });
        player.Send(record);
    }

    void AddLine(ProtocolBytes message, Line line)
    {
        message.AddULong(line.Speaker.Id);
        message.AddString(line.Speaker.Name);
        line.Speaker.AddHead(message);
        message.AddString(line.Text);
        message.AddInt((int)line.Kind);
        message.AddString(Game.Unions.NameOf(line.Speaker.Id));
    }
}
