using System.Text.Json.Serialization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    [JsonIgnore] public NoticeJson? ShownNotice { get; set; }
}

/// <summary>
/// Puts the notice of the file "notice.json" on the board in the city as soon as it is there. Without that file the board tells
/// what a newcomer should know; a file that says there is no notice leaves it empty.
/// </summary>
public sealed class Notices(Game game) : Feature(game)
{
    static readonly TimeSpan pause = TimeSpan.FromSeconds(5);
    /// <summary>With a number that no file is likely to use: the client remembers by it what has been read.</summary>
    static readonly NoticeJson welcome = new(1, -1, "{致新城主}", "{notice.welcome}");

    NoticeJson? notice;
    DateTime readAt;

    public override void Enter(Player player) => player.ShownNotice = null;

    public override void Settle(Player player)
    {
        if (Game.Clock.Now - readAt > pause)
            Read();
        if (player.Session == null || player.ShownNotice == notice)
            return;
        player.ShownNotice = notice;
        var message = new ProtocolBytes(notice == null ? "SCBroad_CancelGameNotice" : "SCBroad_GameNotice");
        message.AddInt(0);
        if (notice != null)
        {
            message.AddString(notice.noticeTitle);
            message.AddString(notice.noticeContent);
            message.AddInt(notice.noticeId);
        }
        player.Send(message);
    }

    void Read()
    {
        readAt = Game.Clock.Now;
        try
        {
            notice = (Game.Files.Read<NoticeJson>("notice.json") ?? welcome) is { isExistNotice: 1 } found ? found : null;
        }
        catch (IOException error)
        {
            Game.Log(error.Message);
        }
    }
}
