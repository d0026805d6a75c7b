using System.Text.Json;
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
    static readonly NoticeJson welcome = new(1, -1, "{致新城主}", string.Join("\n\n",
        "{城主，欢迎到任。几件事值得先知道：}",
        "<b>{先升市政厅}</b>\n{它每升一级，就能建造更多建筑。点“建造”可以看到下一座何时解锁。}",
        "<b>{别让工匠闲着}</b>\n{两项工程可以同时进行，你不在时也不停工。}",
        "<b>{留意气泡}</b>\n{建筑上方冒出气泡，说明那里有事等你。}",
        "<b>{把城布置成你的样子}</b>\n{树木、灯笼和道路都在“建造”里。建筑和装饰可以免费挪动，收起的装饰会留在库存。}",
        "<b>{外观不只是好看}</b>\n{点市政厅，选“外观”：使用中的外观会带来加成。}"));

    NoticeJson? notice;
    DateTime readAt;

    /// <summary>The board is all that this server has to tell its players by.</summary>
    public override void Register(Requests on) => on.On("CSLogic_JoinQQ", (player, _) => player.Tip("{本服没有玩家群}"));

    public override void Enter(Player player) => player.ShownNotice = null;

    public override void Settle(Player player)
    {
        if (Game.Clock.IsDue(readAt + pause, pause))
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
            var read = File.Exists(path) ? JsonSerializer.Deserialize<NoticeJson>(File.ReadAllText(path)) : welcome;
            notice = read is { isExistNotice: 1 } ? read : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Game.Log($"{path} can't be read: {error.Message}");
        }
    }
}
