using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A feature that has a say in what is bought for money. It is asked about every offer, and minds its own.</summary>
public interface IShop
{
    /// <summary>Why the player may not buy this now, as a tip. Asked before they pay: what is paid for can't be refused.</summary>
    string? Refusal(Player player, PayInfo offer) => null;

    /// <summary>Whether the player has had this as often as they may. Asked again after they have paid in a store.</summary>
    bool IsSoldOut(Player player, PayInfo offer) => false;

    /// <summary>What comes on top of the offer's contents.</summary>
    IEnumerable<Prop> Extras(Player player, PayInfo offer) => [];

    /// <summary>The goods have gone out, and the payment screens are still open: count the sale and send the page's reply.</summary>
    void Sold(Player player, PayInfo offer) { }
}

public sealed partial class Game { public Offers Offers => The<Offers>(); }

/// <summary>The one place where the offers of the table "Pay" are allowed and handed out, however they are paid.</summary>
public sealed class Offers(Game game) : Feature(game)
{
    /// <summary>All features that are shops, by themselves.</summary>
    public List<IShop> Shops => field ??= [.. Game.Features.OfType<IShop>()];

    public string? Refusal(Player player, PayInfo offer) => Shops.Select(shop => shop.Refusal(player, offer)).FirstOrDefault(tip => tip != null);

    public void HandOut(Player player, PayInfo offer)
    {
        var goods = offer.Contents.Concat(Shops.SelectMany(shop => shop.Extras(player, offer)));
        Game.Props.Give(player, Prop.Summed(goods));
        Shops.ForEach(shop => shop.Sold(player, offer));
    }

    /// <summary>
    /// Several orders for one offer can be open, since nobody tells us of one that was given up. Those that are paid beyond
    /// its limit bring what their money buys in rubies.
    /// </summary>
    public void HandOutOrdered(Player player, PayInfo offer)
    {
        if (!Shops.Exists(shop => shop.IsSoldOut(player, offer)))
        {
            HandOut(player, offer);
            return;
        }
        Game.Props.Give(player, [new(PropIds.Rubies, ChargeRewards.RubiesFor(offer))]);
        Game.ChargeRewards.Sold(player, offer);
        player.Tip("{已超出限购，款项已折为红宝石}");
    }
}
