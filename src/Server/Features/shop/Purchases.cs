using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>How often an offer was bought since its limit was last renewed.</summary>
public sealed record Purchase(int Count, DateTime Last);

public sealed partial class Player
{
    /// <summary>By the offer's key.</summary>
    public Dictionary<string, Purchase> Purchases { get; set; } = [];
}

public sealed partial class Game { public Purchases Purchases => The<Purchases>(); }

/// <summary>Keeps the limits of the table "Pay" for all shops. It stands before them, so that their replies count the sale.</summary>
public sealed class Purchases(Game game) : Feature(game), IShop
{
    const int Daily = 1, Weekly = 2;

    public int Count(Player player, PayInfo offer) =>
        player.Purchases.GetValueOrDefault($"{offer.Key}") is { } bought && bought.Last >= RenewedAt(offer) ? bought.Count : 0;

    public bool IsSoldOut(Player player, PayInfo offer) => offer.Limit > 0 && Count(player, offer) >= offer.Limit;

    DateTime RenewedAt(PayInfo offer) => offer.refresh_type switch
    {
        Daily => Game.Clock.Today,
        Weekly => Game.Clock.Monday,
        _ => DateTime.MinValue,
    };

    public string? Refusal(Player player, PayInfo offer) =>
        IsSoldOut(player, offer) ? "{已售罄}"
        : offer.gift_type == OfferKinds.VipGift && offer.Id > player.VipLevel ? "{声望等级不足}"
        : null;

    public void Sold(Player player, PayInfo offer) => player.Purchases[$"{offer.Key}"] = new(Count(player, offer) + 1, Game.Clock.Now);
}
