using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A gift that is on offer and not yet bought.</summary>
public sealed record LimitedGift(int Level, DateTime End);

public sealed partial class Player
{
    public List<LimitedGift> LimitedGifts { get; set; } = [];
    /// <summary>The level of the city hall that brought the last one.</summary>
    public int GiftedLevel { get; set; }
}

public sealed partial class Game { public LimitedGifts LimitedGifts => The<LimitedGifts>(); }

/// <summary>Each new level of the city hall puts a gift on offer for some hours.</summary>
public sealed class LimitedGifts(Game game) : Feature(game), IShop
{
    static readonly TimeSpan onOffer = TimeSpan.FromHours(6);

    public override void Register(Requests on) => on.On("CSLogic_GetLimitGiftInfo", (player, _) => SendList(player));

    public override void Create(Player player) => player.GiftedLevel = player.HallLevel;

    public override void Settle(Player player)
    {
        if (player.LimitedGifts.RemoveAll(gift => gift.End <= Game.Clock.Now) > 0)
        {
            player.Changed = true;
            Announce(player);
        }
        if (player.GiftedLevel < player.HallLevel)
            Offer(player, player.HallLevel, Game.Clock.Now);
    }

    static OfferKey KeyOf(int level) => new(OfferKinds.LimitedGift, 1, level);

    public void Offer(Player player, int level, DateTime from)
    {
        player.GiftedLevel = level;
        player.Changed = true;
        if (Game.Tables.Offer(KeyOf(level)) == null)
            return;
        player.LimitedGifts.Add(new(level, from + onOffer));
        player.Send("SCLogic_LimitGiftBack", 0);    // only a button that appears gets its red dot
        Announce(player);
    }

    public string? Refusal(Player player, PayInfo offer) =>
        offer.gift_type == OfferKinds.LimitedGift && !player.LimitedGifts.Exists(gift => gift.Level == offer.Id) ? "{该商品已下架}" : null;

    public void Sold(Player player, PayInfo offer)
    {
        if (offer.gift_type != OfferKinds.LimitedGift)
            return;
        player.LimitedGifts.RemoveAll(gift => gift.Level == offer.Id);
        player.Send("SCLogic_LimitGiftBuyBack", offer.gift_type, offer.type, offer.Id, 1);
        Announce(player);
    }

    // ---- messages ----

    public void Greet(Player player)
    {
        if (player.LimitedGifts.Count > 0)
            Announce(player);
    }

    /// <summary>The button of the main screen stays for as long as any gift does.</summary>
    void Announce(Player player)
    {
        var message = player.Message("SCLogic_LimitGiftBack");
        message.AddInt(Math.Sign(player.LimitedGifts.Count));
        if (player.LimitedGifts.Count > 0)
            message.AddLong(Game.Clock.SecondsTo(player.LimitedGifts.Max(gift => gift.End)));
        player.Send(message);
    }

    void SendList(Player player)
    {
        var message = player.Message("SCLogic_GetLimitGiftInfo");
        message.AddList(player.LimitedGifts, gift =>
        {
            KeyOf(gift.Level).Write(message);
            message.AddLong(Game.Clock.SecondsTo(gift.End));
        });
        player.Send(message);
    }
}
