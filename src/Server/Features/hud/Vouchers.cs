/*
 * Swaps voucher props for one reward of the player's choice, in two steps. Offer checks the
 * request, remembers voucher and count in `offered` and sends the rewards. Redeem gets only the
 * chosen prop id, so it relies on that memory for the rest, and only there does the bag change.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Vouchers Vouchers => The<Vouchers>(); }

/// <summary>Props that give one of several rewards. They are used up only when the player has chosen.</summary>
public sealed class Vouchers(Game game) : Feature(game)
{
    /// <summary>What there is to choose from for one of them.</summary>
    static readonly Dictionary<int, Prop[]> rewards = new()
    {
        [1561] = [new(1, 10_000), new(2, 10_000), new(3, 10_000), new(4, 2_000)],
    };

    /// <summary>The answer names nothing but the reward.</summary>
    readonly Dictionary<Player, (int Voucher, int Count)> offered = [];

    public static bool IsVoucher(int prop) => rewards.ContainsKey(prop);

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetSelectProp", (player, _) => player.Send("SCLogic_GetSelectPropBack", [rewards.Count, .. rewards.Keys]));
        on.On("CSLogic_SelectProp", (player, request) => Offer(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_AffirmSelectProp", (player, request) => Redeem(player, request.GetInt()));
    }

    public void Offer(Player player, int voucher, int count)
    {
        // Goes first, so that a refused request leaves no earlier offer open to be affirmed.
        offered.Remove(player);
        if (!IsVoucher(voucher))
        {
            player.Tip("{该道具不能直接使用}");
            return;
        }
        // Checked with the largest reward, 10,000 a piece for 1561, so it covers whichever one is
        // chosen later.
        if (!Game.Props.Has(player, voucher, count) || !Props.FitsInOneGo(player, rewards[voucher].Max(reward => reward.PropCount), count))
            return;
        offered[player] = (voucher, count);
        var offer = player.Message("SCLogic_SelectPropBack");
        offer.AddProps(RewardsFor(voucher, count));
        player.Send(offer);
    }

    void Redeem(Player player, int chosen)
    {
        // Remove uses up the offer even when the choice is wrong; the player must then select the
        // voucher again.
        if (!offered.Remove(player, out var offer) || RewardsFor(offer.Voucher, offer.Count).Find(other => other.PropId == chosen) is not { } reward)
        {
            player.Tip("{请选择一个奖励}");
            return;
        }
        // The bag may have changed since the offer was made.
        if (!Game.Props.Has(player, offer.Voucher, offer.Count))
            return;
        Game.Props.Take(player, offer.Voucher, offer.Count);
        Game.Props.Give(player, [reward]);
        Game.Props.CountUse(player, offer.Voucher, offer.Count);
    }

    /// <summary>
    /// Three of 1561 offer 30,000 of prop 1 or 6,000 of prop 4.
    /// </summary>
    static List<Prop> RewardsFor(int voucher, int count) => [.. rewards[voucher].Select(reward => new Prop(reward.PropId, reward.PropCount * count))];
}
