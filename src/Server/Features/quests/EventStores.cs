/*
 * Lets lords exchange props for the goods of a running event. The offers come from the tables by
 * the event's shopId, while the lord's own EventRound counts in Exchanged what was taken, so
 * limits hold per lord and round. Each request goes through Events.Running first, which tells the
 * player if the event is over.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public EventStores EventStores => The<EventStores>(); }

/// <summary>The stores of the events. Each round fills them anew; what they take stays in the bag until then.</summary>
public sealed class EventStores(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        on.On("CSLogic_GetOATips", (player, request) => SendTip(player, request.GetInt()));
        on.On("CSLogic_GetActivityStore", (player, request) => SendOffers(player, request.GetInt()));
        on.On("CSLogic_GetActivityStoreReward", (player, request) => Exchange(player, request.GetInt(), request.GetInt(), request.GetInt()));
    }

    List<ActivityStore> OffersOf(ActivityInfo info) => Game.Tables.activityStores.FindAll(offer => offer.id == info.shopId);

    /// <summary>
    /// With a limit of 5 and 3 taken, 2 are left. The count goes by the item given, and never falls
    /// below zero even if the limit is less than what was taken.
    /// </summary>
    static int Left(EventRound round, ActivityStore offer) => Math.Max(0, offer.Limit - round.Exchanged.GetValueOrDefault(offer.exProp.PropId));

    void SendTip(Player player, int id)
    {
        if (Game.Events.Running(player, id) is not var (round, info))
            return;
        // One offer that is both in stock and payable at least once is enough.
        var canPay = OffersOf(info).Exists(offer => Left(round, offer) > 0 && offer.Affordable(player.CountOf) > 0);
        player.Send("SCLogic_GetOATipsBack", id, info.shopId, canPay ? 1 : 0);
    }

    public void SendOffers(Player player, int id)
    {
        if (Game.Events.Running(player, id) is not var (round, info))
            return;
        // Remembered so that Events can send this store again when a new day begins.
        Game.Events.NoteShown(player, id, isStore: true);
        var offers = OffersOf(info);
        var message = Events.About(player, "SCLogic_GetActivityStore", round);
        message.AddList(offers, offer => message.AddInts(offer.exProp.PropId, Left(round, offer)));
        player.Send(message);
    }

    void Exchange(Player player, int id, int item, int count)
    {
        if (Game.Events.Running(player, id) is not var (round, info))
            return;
        var offer = OffersOf(info).Find(offer => offer.exProp.PropId == item);
        // An unknown item or a count below 1 is refused like a sold-out one. Later lines rely on
        // this: offer isn't null and count is positive.
        if (Refuses(player, offer == null || count < 1 || count > Left(round, offer) ? "{已售罄}" : count > offer.Affordable(player.CountOf) ? "{道具不足}" : null))
            return;
        foreach (var price in offer!.needProp)
            Game.Props.Take(player, price.PropId, price.PropCount * count);
        // Counted before the answer, which ends with what is left after this exchange.
        round.Exchanged[item] = round.Exchanged.GetValueOrDefault(item) + count;
        Game.Props.Give(player, [new(item, count)]);
        player.Send("SCLogic_GetActivityStoreReward", id, info.shopId, item, Left(round, offer));
    }
}
