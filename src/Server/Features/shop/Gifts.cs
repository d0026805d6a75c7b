using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public DateTime FreeBoxDay { get; set; }
}

public sealed partial class Game { public Gifts Gifts => The<Gifts>(); }

/// <summary>What comes again: the gifts of the day with their free box, and the packs of the week with their free one.</summary>
public sealed class Gifts(Game game) : Feature(game), IShop
{
    static readonly Prop[] InFreeBox = [new(PropIds.Rubies, 10), new(SpeedUps.ForAll + 1, 2), new(1019, 3), new(1026, 3)];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetDayFreeBox", (player, _) => OpenBox(player));
        on.On("CSLogic_GetFreeGift", (player, _) => TakeFreePack(player));
    }

    public string? Refusal(Player player, PayInfo offer) => offer is { gift_type: OfferKinds.GiftPack, Price: 0 } ? "{该道具无法购买}" : null;

    public void Sold(Player player, PayInfo offer)
    {
        if (offer.gift_type == OfferKinds.DailyGift)
            SendDay(player);
        else if (offer.gift_type == OfferKinds.GiftPack)
            SendPacks(player);
    }

    // ---- the day ----

    public bool HasFreeBox(Player player) => player.FreeBoxDay < Game.Clock.Today;

    /// <summary>The page is sent after a refusal, too: it has opened its box and waits.</summary>
    void OpenBox(Player player)
    {
        if (!Refuses(player, HasFreeBox(player) ? null : "{已领取}"))
        {
            player.FreeBoxDay = Game.Clock.Today;
            Game.Props.Give(player, InFreeBox);
        }
        SendDay(player);
    }

    public void SendDay(Player player)
    {
        var soldOut = Enumerable.Range(1, ShopRules.DailyGifts)
            .Select(id => Game.Tables.Offer(OfferKinds.DailyGift, 1, id) is { } gift && !Game.Purchases.IsSoldOut(player, gift) ? 0 : 1);
        player.Send("SCLogic_DayGiftBack", [HasFreeBox(player) ? 0 : 1, .. soldOut]);
    }

    // ---- the week ----

    /// <summary>The claim names no pack, so only the first free one of the table is on offer.</summary>
    PayInfo? FreePack => Game.Tables.PayList.Find(offer => offer is { gift_type: OfferKinds.GiftPack, Price: 0 });

    public bool HasFreePack(Player player) => FreePack is { } pack && Game.Purchases.Count(player, pack) < pack.Limit;

    void TakeFreePack(Player player)
    {
        if (!Refuses(player, HasFreePack(player) ? null : "{已领取}"))
            Game.Offers.HandOut(player, FreePack!);
    }

    public void SendPacks(Player player)
    {
        var packs = Game.Tables.OffersOf(OfferKinds.GiftPack).FindAll(pack => pack.Price > 0 || pack == FreePack);
        var message = player.Message("SCLogic_GiftInfoBack");
        message.AddLong(Game.Clock.SecondsTo(Game.Clock.Monday.AddDays(7)));
        message.AddList(packs, pack =>
        {
            pack.Key.Write(message);
            message.AddInt(Math.Min(pack.Limit, Game.Purchases.Count(player, pack)));
        });
        player.Send(message);
    }
}
