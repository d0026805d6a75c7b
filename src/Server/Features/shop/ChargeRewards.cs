/*
 * Adds up what a player has paid and hands out rewards for it. Sold raises the total, which opens
 * the first reward; once that is claimed, the tiers open one after another. The player's flag,
 * total and number of claimed tiers are the whole state, and StateOf, OpenTier and Missing derive
 * the rest from them. The answers to claims end in SendWithTier, so they also show the tier that
 * comes next.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>All that was ever paid, as the rubies that it buys without a bonus.</summary>
    public int Recharged { get; set; }
    public bool HasFirstChargeReward { get; set; }
    public int ChargeTiersClaimed { get; set; }
}

public sealed partial class Game { public ChargeRewards ChargeRewards => The<ChargeRewards>(); }

/// <summary>Thanks for paying: a reward for the first purchase, and after it one for each tier of the total.</summary>
public sealed class ChargeRewards(Game game) : Feature(game), IShop
{
    const int RubiesForOne = 10;
    const int NotReached = -1, Claimable = 0, Claimed = 1;

    static readonly OfferKey FirstCharge = new(OfferKinds.FirstCharge, 1, 1);

    sealed record Tier(int Recharged, Prop[] Reward);

    /// <summary>
    /// ChargeTiersClaimed is used as an index here, so the order must stay by rising total. A tier
    /// put in between would shift what players with claims get next.
    /// </summary>
    static readonly Tier[] Tiers =
    [
        new(300, [new(1411, 2), new(1205, 3), new(1021, 2), new(1028, 2)]),
        new(1_000, [new(1411, 3), new(1206, 3), new(1433, 5), new(1022, 2)]),
        new(3_000, [new(1411, 5), new(1207, 3), new(1418, 3), new(1022, 3), new(1029, 3)]),
        new(10_000, [new(1411, 10), new(1209, 2), new(1434, 5), new(1023, 2), new(1030, 2)]),
        new(30_000, [new(1411, 20), new(1210, 2), new(1435, 3), new(1419, 5), new(1037, 3)]),
    ];

    public override void Register(Requests on)
    {
        on.On("CSLogic_RecvFirstCharge", (player, _) => ClaimFirst(player));
        on.On("CSLogic_GetLCActiveAward", (player, _) => ClaimTier(player));
    }

    static int StateOf(Player player) => player.HasFirstChargeReward ? Claimed : player.Recharged > 0 ? Claimable : NotReached;
    /// <summary>
    /// Null both before the first reward is claimed and after the last tier is.
    /// </summary>
    static Tier? OpenTier(Player player) => player.HasFirstChargeReward ? Tiers.ElementAtOrDefault(player.ChargeTiersClaimed) : null;
    /// <summary>
    /// With 250 of 300 this is 50. It is also 0 when no tier is open, so ClaimTier must check for
    /// that separately.
    /// </summary>
    static int Missing(Player player) => Math.Max(0, (OpenTier(player)?.Recharged ?? 0) - player.Recharged);

    // ---- paying ----

    /// <summary>What the price of an offer buys without a bonus.</summary>
    public static int RubiesFor(PayInfo offer) => offer.Price * RubiesForOne;

    /// <summary>
    /// This offer only lists the contents of the first reward, which ClaimFirst hands out.
    /// </summary>
    public string? Refusal(Player player, PayInfo offer) => offer.gift_type == OfferKinds.FirstCharge ? "{该道具无法购买}" : null;

    /// <summary>The message can turn the page under the player, so it is sent only when it says something new.</summary>
    public void Sold(Player player, PayInfo offer)
    {
        // While the first reward is unclaimed Missing stays 0, so only the step to Claimable is
        // news. Later each payment counts until the open tier is reached.
        var before = (StateOf(player), Missing(player));
        player.Recharged += RubiesFor(offer);
        if (before != (StateOf(player), Missing(player)))
            SendPage(player);
    }

    // ---- claiming ----

    void ClaimFirst(Player player)
    {
        if (Refuses(player, StateOf(player) switch { Claimed => "{已领取}", NotReached => "{未达成}", _ => null }))
            return;
        // Set before the answer is written, since the flag makes OpenTier show the first tier in
        // it.
        player.HasFirstChargeReward = true;
        Game.Props.Give(player, Game.Tables.Offer(FirstCharge)?.Contents ?? []);
        var message = player.Message("SCLogic_RecvFirstChargeReward");
        message.AddInt(Claimed);
        SendWithTier(player, message);
    }

    void ClaimTier(Player player)
    {
        var tier = OpenTier(player);
        if (Refuses(player, tier == null || Missing(player) > 0 ? "{未达成}" : null))
            return;
        // The tier to be given is already held in a variable, so moving on here makes the answer
        // show the next one.
        player.ChargeTiersClaimed++;
        Game.Props.Give(player, tier!.Reward);
        SendWithTier(player, player.Message("SCLogic_GetLCActiveAwardBack"));
    }

    // ---- messages ----

    public void SendPage(Player player)
    {
        var message = player.Message("SCLogic_GetFirstchargeInfo");
        message.AddInt(StateOf(player));
        FirstCharge.Write(message);
        SendWithTier(player, message);
    }

    void SendWithTier(Player player, ProtocolBytes message)
    {
        var reward = OpenTier(player)?.Reward ?? [];
        // A prop without an entry in the table adds nothing to the worth.
        var worth = reward.Sum(prop => prop.PropCount * (Game.Tables.PropInfoDic.GetValueOrDefault(prop.PropId)?.price ?? 0));
        message.AddInts(reward.Length > 0 ? 1 : 0, Missing(player), worth);
        message.AddProps(reward);
        player.Send(message);
    }
}
