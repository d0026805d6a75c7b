/*
 * Adds bonus rubies to packs and reports which of them still have their first-time bonus.
 * Offers.HandOut asks for Extras before it calls Sold, so the bonus is judged by the count before
 * this sale, while the page sent from Sold relies on Purchases having counted it already.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public RubyPacks RubyPacks => The<RubyPacks>(); }

/// <summary>Rubies for money, with a bonus that is largest the first time that each pack is bought.</summary>
public sealed class RubyPacks(Game game) : Feature(game), IShop
{
    /// <summary>
    /// A pack that renews daily or weekly is first again after each renewal.
    /// </summary>
    bool IsFirst(Player player, PayInfo pack) => Game.Purchases.Count(player, pack) == 0;

    public IEnumerable<Prop> Extras(Player player, PayInfo offer) =>
        offer.gift_type == OfferKinds.RubyPack ? [new(PropIds.Rubies, ShopRules.RubyBonus(offer, IsFirst(player, offer)))] : [];

    public void Sold(Player player, PayInfo offer)
    {
        if (offer.gift_type == OfferKinds.RubyPack)
            SendPage(player);
    }

    public void SendPage(Player player)
    {
        var packs = Game.Tables.OffersOf(OfferKinds.RubyPack);
        var message = player.Message("SCLogic_RubineInfo");
        message.AddList(packs, pack =>
        {
            pack.Key.Write(message);
            message.AddInt(IsFirst(player, pack) ? 1 : 0);
        });
        player.Send(message);
    }
}
