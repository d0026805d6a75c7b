using System.Text.Json;
using System.Text.Json.Serialization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    [JsonIgnore] public NoticeJson? ShownNotice { get; set; }
}

/// <summary>Puts the notice of the file "notice.json" on the board in the city as soon as it is there, and takes it off when it is gone.</summary>
public sealed class Notices(Game game) : Feature(game)
{
    static readonly TimeSpan pause = TimeSpan.FromSeconds(5);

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
        var path = Path.Combine(Game.Folder, "notice.json");
        try
        {
            notice = File.Exists(path) && JsonSerializer.Deserialize<NoticeJson>(File.ReadAllBytes(path)) is { isExistNotice: 1 } found ? found : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Game.Log($"{path} can't be read: {error.Message}");
        }
    }
}
