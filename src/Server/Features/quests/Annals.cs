/*
 * Leads a lord through a fixed row of chapters, each with a goal and rewards. AnnalsTold is the
 * only progress stored: ids count from 1, those up to AnnalsTold are claimed, the next is current
 * and later ones are still to come. Shown works out a chapter's state from that and from the
 * counts of Tasks; SendChapters sends them all, and Reward pays for the current one and presents
 * its successor.
 */
using Marrowgate.Shared;
using static Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>How many chapters of the annals have been claimed.</summary>
    public int AnnalsTold { get; set; }
}

public sealed partial class Game { public Annals Annals => The<Annals>(); }

/// <summary>The story of the city, one chapter after the other. Its goals are those of <see cref="Tasks"/>, counted from the first day.</summary>
public sealed class Annals(Game game) : Feature(game)
{
    /// <summary>
    /// Status of the chapters after the current one; the other states come from Quests.Task.
    /// </summary>
    const int NotYet = 1;

    /// <param name="Picture">The type of the building that it shows.</param>
    sealed record Chapter(string Name, int Picture, string Errand, string Goal, int Count, List<Prop> Rewards);

    /// <summary>Saves count them, so new ones go to the end. The story of the first is the text "annals.1", and so on.</summary>
    static readonly Chapter[] Chapters =
    [
        new("{荒城炊烟}", 1, "{市政厅等级}", "level_1", 3, [new(PropIds.Rubies, 50), new(1201, 3), new(1019, 5)]),
        new("{第一场秋收}", 4, "{收取资源}", "collect", 5, [new(PropIds.Rubies, 50), new(1020, 1), new(1027, 1)]),
        new("{酒馆夜话}", 18, "{招募英雄}", "recruit", 8, [new(PropIds.Rubies, 80), new(1411, 2), new(1432, 3)]),
        new("{校场鼓声}", 13, "{累计训练士兵}", "train", 1_000, [new(PropIds.Rubies, 80), new(1509, 1), new(1204, 2)]),
        new("{商路重开}", 2, "{击败敌军}", "defeat", 20, [new(PropIds.Rubies, 100), new(1501, 1), new(1413, 2)]),
        new("{灯下书声}", 11, "{研究科技}", "study", 15, [new(PropIds.Rubies, 100), new(1417, 3), new(1205, 2)]),
        new("{炉火不熄}", 22, "{英雄等级}", "herolevel", 25, [new(PropIds.Rubies, 150), new(1433, 3), new(1554, 1)]),
        new("{名动四方}", 3, "{市政厅等级}", "level_1", 20, [new(PropIds.Rubies, 500), new(1411, 10), new(1556, 1)]),
    ];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetChronicleXmlInfo", (player, _) => SendChapters(player));
        on.On("CSLogic_GetChronicleReward", (player, request) => Reward(player, request.GetInt()));
    }

    /// <summary>
    /// The number of claimed chapters is also the zero-based index of the current one. Once all are
    /// claimed it lies past the end, and the answer is false.
    /// </summary>
    public bool IsReady(Player player) => Chapters.ElementAtOrDefault(player.AnnalsTold) is { } chapter && Game.Tasks.Count(player, chapter.Goal) >= chapter.Count;

    /// <summary>
    /// With AnnalsTold at 2, chapters 1 and 2 are Claimed, 3 is Ready or UnderWay, and 4 onwards
    /// are NotYet. IsLock is 1 for those reached, here 1 to 3. The progress shown stops at the
    /// goal, so 1,200 trained soldiers count as 1,000 of 1,000.
    /// </summary>
    AnnalsMission Shown(Player player, int id)
    {
        var (chapter, current) = (Chapters[id - 1], player.AnnalsTold + 1);
        return new()
        {
            ID = id,
            IsLock = id <= current ? 1 : 0,
            Status = id < current ? Claimed : id > current ? NotYet : IsReady(player) ? Ready : UnderWay,
            IconNum = chapter.Picture,
            Name = chapter.Name,
            BackStory = $"{{annals.{id}}}",
            MissDes = $"{chapter.Errand} ({Math.Min(Game.Tasks.Count(player, chapter.Goal), chapter.Count):N0}/{chapter.Count:N0})",
            Rewards = chapter.Rewards,
        };
    }

    void SendChapters(Player player)
    {
        var message = player.Message("SCLogic_ChronicleXml");
        message.AddInt(Chapters.Length);
        for (var id = 1; id <= Chapters.Length; id++)
            Shown(player, id).Write(message);
        player.Send(message);
    }

    void Reward(Player player, int id)
    {
        // Only the current chapter passes, and only when its goal is met. That also keeps the id
        // from the client within the array: zero and negative ids count as claimed, and past the
        // last chapter IsReady is false.
        if (Refuses(player, id <= player.AnnalsTold ? "{已领取}" : id == player.AnnalsTold + 1 && IsReady(player) ? null : "{未达成}"))
            return;
        player.AnnalsTold = id;
        Game.Props.Give(player, Chapters[id - 1].Rewards);
        player.Send("SCLogic_ReceiveQuestReward", id, Claimed, 1);
        if (id == Chapters.Length)
            return;
        // AnnalsTold has already moved on, so this one is now current, and may be Ready at once if
        // its goal was met earlier.
        var next = Shown(player, id + 1);
        var message = player.Message("SCLogic_AcceptNextQuest");
        message.AddInts(next.ID, next.Status, next.IsLock);
        message.AddString(next.MissDes);
        player.Send(message);
    }
}
