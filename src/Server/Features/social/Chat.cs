using Marrowgate.Shared;

namespace Marrowgate.Server;

public enum Channel { World = 1, Union, Area, System, Team = 6 }

/// <summary>What a line of chat holds: words, or something that can be looked at.</summary>
public enum ChatKind { Words = 1, Troop, Battle }

public sealed partial class Game { public Chat Chat => The<Chat>(); }

/// <summary>Public chat. Its last lines wait for whoever comes in.</summary>
public sealed class Chat(Game game) : Feature(game)
{
    const int Longest = 120, Kept = 50;

    sealed record Line(Channel Channel, Player Speaker, string Text, ChatKind Kind);

    readonly Queue<Line> lines = [];

    public override void Register(Requests on) => on.On("CSLogic_PublicChat", (player, request) =>
    {
        var channel = (Channel)request.GetInt();
        if (channel is Channel.World or Channel.Union or Channel.Area or Channel.Team && Cleaned(request.GetString()) is { } text)
            Say(player, channel, text);
    });

    /// <summary>What a player has written, or null when it can't be sent.</summary>
    public static string? Cleaned(string text)
    {
        text = new string([.. text.Where(c => !char.IsControl(c))]).Trim();
        return text.Length is 0 or > Longest ? null : text;
    }

    public void Say(Player speaker, Channel channel, string text, ChatKind kind = ChatKind.Words)
    {
        var line = new Line(channel, speaker, text, kind);
        lines.Enqueue(line);
        if (lines.Count > Kept)
            lines.Dequeue();

        var listeners = Game.Players.Values.Where(player => player.Session != null).ToList();
        var message = new ProtocolBytes(channel == Channel.World ? "SCBroad_WorldChat" : "SCPart_PublicChat");
        message.AddInt(channel == Channel.World ? 0 : listeners.Count);
        if (channel != Channel.World)
            listeners.ForEach(listener => message.AddULong(listener.Id));
        message.AddInt((int)channel);
        AddLine(message, line);
        listeners.ForEach(listener => listener.Send(message));
    }

    /// <summary>News for everybody, across the top of the screen.</summary>
    public void Announce(string text)
    {
        var message = new ProtocolBytes("SCBroad_SystemBroad");
        message.AddInt(0);
        message.AddString(text);
        foreach (var player in Game.Players.Values)
            player.Send(message);
    }

    public override void Enter(Player player)
    {
        var record = player.Message("SCLogic_ChatRecordBack");
        record.AddInt(lines.Count);
        foreach (var line in lines)
        {
            AddLine(record, line);
            record.AddInt((int)line.Channel);
        }
        player.Send(record);
    }

    static void AddLine(ProtocolBytes message, Line line)
    {
        message.AddULong(line.Speaker.Id);
        message.AddString(line.Speaker.Name);
        message.AddInts(line.Speaker.HeadPicture, line.Speaker.HeadFrame);
        message.AddString(line.Text);
        message.AddInt((int)line.Kind);
        message.AddString("");      // no union
    }
}
