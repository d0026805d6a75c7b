/*
 * Hands out gifts for finished research and beaten leaders, and lets members list, claim and
 * delete them. Give adds a separate gift to the list of each lord it reaches, so members claim and
 * delete independently of one another. A gift's Content is both its prize and its state: null
 * until Claim draws it, after which the gift stays listed until it expires or is deleted.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public List<UnionGift> UnionGifts { get; set; } = [];
    /// <summary>
    /// Only counts up, so a deleted gift's number is not used again. Numbers are unique within one
    /// player, not across the union.
    /// </summary>
    public int LastUnionGift { get; set; }
}

public sealed class UnionGift
{
    public int Id { get; init; }
    public int Kind { get; init; }
    public string Reason { get; init; } = "";
    /// <summary>
    /// Counted from the event, not from when the member got the gift.
    /// </summary>
    public DateTime Expires { get; init; }
    /// <summary>Drawn when it is claimed; null until then.</summary>
    public Prop? Content { get; set; }
}

public sealed partial class Game { public UnionGifts UnionGifts => The<UnionGifts>(); }

/// <summary>Boxes that all members get when the union or one of them has achieved something.</summary>
public sealed class UnionGifts(Game game) : Feature(game)
{
    static readonly TimeSpan kept = TimeSpan.FromDays(1);
    /// <summary>
    /// Each entry is equally likely, one in six here and one in five in the rare list, so adding an
    /// entry lowers the chance of the others.
    /// </summary>
    static readonly (int Item, int Count)[] InNormal = [(1019, 2), (1026, 2), (1033, 2), (1040, 1), (SpeedUps.ForAll + 1, 2), (1431, 3)];
    static readonly (int Item, int Count)[] InRare = [(1010, 2), (SpeedUps.ForAll + 4, 1), (1413, 1), (1417, 1), (1433, 1)];

    public override void Register(Requests on)
    {
        Game.Unions.On("CSLogic_GetUnionGiftPanelInfo", UnionRights.Anybody, (player, _, _) => SendList(player));
        Game.Unions.On("CSLogic_UnionGiftReceive", UnionRights.Anybody, (player, _, request) => Claim(player, WithId(player, request.GetInt())));
        // Despite its name, this claims the gifts of one kind, the one given in the request.
        Game.Unions.On("CSLogic_UnionGiftReceiveALL", UnionRights.Anybody, (player, _, request) => Claim(player, OfKind(player, request.GetInt())));
        Game.Unions.On("CSLogic_UnionGiftDelete", UnionRights.Anybody, (player, _, request) => Delete(player, OfKind(player, request.GetInt())));
        on.On("CSLogic_UnionGiftPanelClose", (_, _) => { });     // nothing is sent to an open list, so nothing has to stop
    }

    public override void Enter(Player player)
    {
        if (Game.Unions.Of(player) != null && Unclaimed(player) > 0)
            Unions.Light(player, UnionTip.Gifts);
    }

    public override void Settle(Player player)
    {
        // A gift ends at the very moment of Expires; Unclaimed draws the same line. Changed is set
        // only if something went.
        if (player.UnionGifts.RemoveAll(gift => gift.Expires <= Game.Clock.Now) > 0)
            player.Changed = true;
    }

    /// <summary>
    /// Checks the expiry itself, so the count is right even before Settle has cleared the list.
    /// </summary>
    public int Unclaimed(Player player) => player.UnionGifts.Count(gift => gift.Content == null && gift.Expires > Game.Clock.Now);

    static List<UnionGift> WithId(Player player, int id) => player.UnionGifts.FindAll(gift => gift.Id == id);
    static List<UnionGift> OfKind(Player player, int kind) => player.UnionGifts.FindAll(gift => gift.Kind == kind);

    // ---- giving ----

    public void ForResearch(Union union, UnionScienceInfo learnt, DateTime at) => Give(union, GiftData.Normal, UnionSciences.Finished(learnt), at);
    public void ForLeader(Union union, Player victor, DateTime at) => Give(union, GiftData.Rare, $"{victor.Name} {{打败了魔物首领}}", at);

    void Give(Union union, int kind, string reason, DateTime at)
    {
        // The event may lie in the past, since missed rounds of invented members are made up
        // later. A leader beaten 30 hours ago gives nothing, one beaten 20 hours ago a gift with 4
        // hours left.
        if (at + kept <= Game.Clock.Now)
            return;
        foreach (var member in Game.Unions.Reach(union))
            member.UnionGifts.Add(new() { Id = ++member.LastUnionGift, Kind = kind, Reason = reason, Expires = at + kept });
        Game.Unions.Light(union, UnionTip.Gifts);
    }

    // ---- what members do with them ----

    void SendList(Player player)
    {
        var message = player.Message("SCLogic_GetUnionGiftPanelInfo");
        // An unclaimed gift goes out with 0 for item and count, as nothing has been drawn yet.
        message.AddList(player.UnionGifts, gift => new GiftData
        {
            GiftId = gift.Id, GiftType = gift.Kind, GiftContent = gift.Reason, GiftTickTime = Game.Clock.SecondsTo(gift.Expires),
            GiftState = gift.Content == null ? GiftData.Unclaimed : GiftData.Claimed,
            GetPropId = gift.Content?.PropId ?? 0, GetPropCount = gift.Content?.PropCount ?? 0,
        }.Write(message));
        player.Send(message);
    }

    void Claim(Player player, List<UnionGift> gifts)
    {
        // Narrows only the list that FindAll made; the player's own list keeps its claimed gifts.
        gifts.RemoveAll(gift => gift.Content != null);
        if (Refuses(player, gifts.Count == 0 ? "{没有可领取的礼物}" : null))
            return;
        // These are the same objects as in the player's list, so setting Content marks them
        // claimed there, and a repeated request finds nothing left to draw.
        gifts.ForEach(gift => gift.Content = Draw(gift.Kind == GiftData.Rare ? InRare : InNormal));
        var reply = player.Message("SCLogic_UnionGiftReceive");
        reply.AddList(gifts, gift => reply.AddInts(gift.Id, GiftData.Claimed, gift.Content!.PropId, gift.Content.PropCount));
        player.Send(reply);
        // The reply names the prize of each gift, while the items are handed over together in one
        // call.
        Game.Props.Give(player, Prop.Summed(gifts.Select(gift => gift.Content!)));
    }

    Prop Draw((int Item, int Count)[] contents)
    {
        var (item, count) = contents[Game.Luck.Next(contents.Length)];
        return new(item, count);
    }

    /// <summary>The question names their number, so that it is asked anew when another has come meanwhile.</summary>
    void Delete(Player player, List<UnionGift> gifts)
    {
        // Asks only if unclaimed gifts would be lost: with two of three unclaimed the question
        // shows (2), with none the gifts go at once. Until the player agrees, nothing is removed.
        if (gifts.Count(gift => gift.Content == null) is > 0 and var unclaimed && !Game.Questions.Agrees(player, $"{{确定删除还没领取的礼物吗}}? ({unclaimed})"))
            return;
        player.UnionGifts.RemoveAll(gifts.Contains);
        // The count goes first, then the numbers of the gifts; with no gifts of that kind just a 0
        // is sent.
        player.Send("SCLogic_UnionGiftDelete", [gifts.Count, .. gifts.Select(gift => gift.Id)]);
    }
}
