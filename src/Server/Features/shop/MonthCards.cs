/*
 * Keeps the cards that pay a player rubies day by day. Sold finds or creates the player's card of
 * the offer's type and lengthens it, Settle later pays for the days gone by and drops cards that
 * have run out, and SendPage tells the client how both kinds stand. DaysLeft and PaidUpTo must
 * move together, since Settle works out from the two what is still owed.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed class MonthCard
{
    /// <summary>The second number of its offer.</summary>
    public int Kind { get; init; }
    public int DaysLeft { get; set; }
    public DateTime PaidUpTo { get; set; }
}

public sealed partial class Player
{
    /// <summary>Those that still have days left.</summary>
    public List<MonthCard> MonthCards { get; set; } = [];
}

public sealed partial class Game { public MonthCards MonthCards => The<MonthCards>(); }

/// <summary>Rubies on each of the days after the purchase, also on those that the lord is away. Buying again adds days.</summary>
public sealed class MonthCards(Game game) : Feature(game), IShop
{
    const int Plain = 1, Grand = 2;

    static int RubiesADay(int kind) => kind == Grand ? 250 : 100;
    static MonthCard? Find(Player player, int kind) => player.MonthCards.Find(card => card.Kind == kind);

    public override void Settle(Player player)
    {
        foreach (var card in player.MonthCards)
        {
            // Pays for the days since the last payout, but no more than are left: with 5 left and
            // 8 gone by, a plain card brings 5 * 100 = 500 and ends.
            var days = Math.Min(card.DaysLeft, (Game.Clock.Today - card.PaidUpTo).Days);
            if (days < 1)
                continue;
            (card.DaysLeft, card.PaidUpTo) = (card.DaysLeft - days, Game.Clock.Today);
            player.Changed = true;
            var rubies = days * RubiesADay(card.Kind);
            Game.Treasury.Gain(player, PropIds.Rubies, rubies);
            player.Tip($"{(card.Kind == Grand ? "{豪华月卡}" : "{月卡}")}: +{rubies:N0} {{红宝石}}");
        }
        // Waits for the loop to end, as removing from the list inside it would throw.
        player.MonthCards.RemoveAll(card => card.DaysLeft == 0);
    }

    public void Sold(Player player, PayInfo offer)
    {
        if (offer.gift_type != OfferKinds.MonthCard)
            return;
        var card = Find(player, offer.type);
        // Today counts as paid, so the first rubies come tomorrow.
        if (card == null)
            player.MonthCards.Add(card = new() { Kind = offer.type, PaidUpTo = Game.Clock.Today });
        card.DaysLeft += ShopRules.CardDays;
        SendPage(player);
    }

    public void SendPage(Player player) => player.Send("SCLogic_CardInfoBack", [.. Describe(player, Plain), .. Describe(player, Grand)]);

    int[] Describe(Player player, int kind) =>
        [Find(player, kind)?.DaysLeft ?? 0, Game.Tables.Offer(OfferKinds.MonthCard, kind, 1)?.Rubies ?? 0, RubiesADay(kind)];
}
