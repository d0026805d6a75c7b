/*
 * Builds the rankings of lords and unions and the list of the most liked cities, and rewards the
 * top of the latter. Rankings are computed from the current values at each request; nothing of
 * them is stored. The only state is LikeDay in the world: StartWorld sets it once, and SettleWorld
 * sends the chests by mail when that day has ended. MostLiked serves both the list and the
 * rewards, so players are paid by the same order they see.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class World
{
    /// <summary>The day for which the most liked cities are the next to be rewarded.</summary>
    public DateTime LikeDay { get; set; }
}

/// <summary>The best lords and unions, played and invented alike.</summary>
public sealed class Rankings(Game game) : Feature(game)
{
    /// <summary>
    /// The limit for rows in each ranking and in the list of likes; the asking player's own entry
    /// may come on top of it.
    /// </summary>
    const int Shown = 100;
    /// <summary>The chests of the three most liked cities.</summary>
    static readonly int[] LikeRewards = [PropIds.GoldChest, PropIds.SilverChest, PropIds.CopperChest];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetRankDicData", (player, _) => SendRankings(player));
        on.On("CSLogic_ActiveRankInfo", (player, _) => SendLikes(player));
    }

    // ---- the four rankings ----

    void SendRankings(Player player)
    {
        const int visible = 1;
        var kinds = Enum.GetValues<RankKind>();
        var message = player.Message("SCLogic_GetRankDicDataBack");
        message.AddInts(visible, kinds.Length);
        foreach (var kind in kinds)
        {
            // Places are given before the list is cut, so a player at place 250 gets the first 100
            // rows and then their own entry, still with 250.
            var ranked = Ranked(kind, player);
            message.AddInt((int)kind);
            // The last entry never gets a row, so one without a union ends on a blank.
            List<RankInfo> sent = [.. ranked.Take(Shown), ranked.Find(entry => entry.isSelf == 1) ?? new()];
            message.AddList(sent, entry => entry.Write(message));
        }
        player.Send(message);
    }

    /// <summary>
    /// Unions are ranked only for UnionProsperity; every other kind ranks lords. BoomValue serves
    /// both: it holds a lord's prosperity or a union's power.
    /// </summary>
    List<RankInfo> Ranked(RankKind kind, Player asking)
    {
        var entries = kind == RankKind.UnionProsperity ? Game.Unions.All.Select(union => EntryOf(union, asking)) : Game.Lords.All.Select(lord => EntryOf(lord, asking));
        // Lords with equal values go by id, the lowest first, so a tie comes out the same at each
        // request.
        var ranked = entries.OrderByDescending(entry => kind switch { RankKind.Culture => entry.CultureValue, RankKind.Population => entry.Populace, _ => entry.BoomValue })
            .ThenBy(entry => entry.otherId).ToList();
        // Index counts from 0, places from 1. Equal values don't share a place.
        foreach (var (at, entry) in ranked.Index())
            entry.rankLv = at + 1;
        return ranked;
    }

    /// <summary>
    /// For a lord, MasterName carries the name of their union, or the text for none.
    /// </summary>
    RankInfo EntryOf(Player lord, Player asking)
    {
        var union = Game.Unions.Of(lord);
        return new()
        {
            BoxNum = lord.HeadFrame, ImgNum = lord.HeadPicture, BoomValue = lord.Prosperity, CultureValue = lord.Culture, Populace = lord.Population,
            Name = lord.Name, MasterName = union?.Name ?? Game.Unions.None, isSelf = lord == asking ? 1 : 0, otherId = lord.Id, UnionId = union?.Id ?? 0,
        };
    }

    /// <summary>
    /// Here MasterName is the name of the union's master, and isSelf marks the union in which the
    /// asking player is a member.
    /// </summary>
    RankInfo EntryOf(Union union, Player asking) => new()
    {
        ImgNum = union.Sign, BoomValue = Game.Unions.PowerOf(union), Name = union.Name, MasterName = Game.Lords.Find(union.Master.Lord)?.Name ?? "",
        isSelf = union.Member(asking.Id) != null ? 1 : 0, UnionId = union.Id,
    };

    // ---- likes ----

    /// <summary>A city that nobody likes has no place.</summary>
    List<Player> MostLiked() => [.. Game.Lords.All.Where(lord => Game.Neighbours.LikesOf(lord) > 0).OrderByDescending(Game.Neighbours.LikesOf).ThenBy(lord => lord.Id)];

    /// <summary>
    /// Union adds the player only if they aren't among the first 100 already. The place comes from
    /// the full list, so someone outside the first 100 still sees their true one.
    /// </summary>
    void SendLikes(Player player)
    {
        var ranked = MostLiked();
        var message = player.Message("SCLogic_ActiveRankInfoBack");
        message.AddList(ranked.Take(Shown).Union([player]).ToList(), lord => LikesOf(lord, ranked.IndexOf(lord)).Write(message));
        player.Send(message);
    }

    /// <summary>
    /// The index is -1 for a lord without likes, which gives rank 0 and no chest. Index 0 gives
    /// rank 1 and the gold chest, and from index 3 on propId is 0.
    /// </summary>
    PlayerActiveRankInfo LikesOf(Player lord, int at) => new()
    {
        otherId = lord.Id, PlayerName = lord.Name, unionId = Game.Unions.Of(lord)?.Id ?? 0, unionName = Game.Unions.NameOf(lord.Id),
        acriveCount = Game.Neighbours.LikesOf(lord), propId = LikeRewards.ElementAtOrDefault(at), rankNum = at + 1, headNum = lord.HeadPicture, headFrameNum = lord.HeadFrame,
    };

    /// <summary>
    /// A day that is already set must stay, or starting the world again would skip the reward still
    /// due for it.
    /// </summary>
    public override void StartWorld()
    {
        if (Game.World.LikeDay == default)
            Game.World.LikeDay = Game.Clock.Today;
    }

    public override void SettleWorld()
    {
        if (Game.Clock.EndedDay(Game.World.LikeDay, day => Game.World.LikeDay = day) is null)
            return;
        // Zip stops at the shorter list, so with two liked cities only two chests go out. Invented
        // lords are left out after the pairing and keep their places: if one is first, the player
        // in second place still gets the silver chest.
        foreach (var (lord, chest) in MostLiked().Zip(LikeRewards).Where(place => !place.First.IsInvented))
            Game.Mails.Send(Game.Lords.Reach(lord.Id)!, "{最受喜爱的城池}", "{mail.likes}", [new(chest, 1)]);
    }
}
