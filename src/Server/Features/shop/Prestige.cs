/*
 * Tracks a player's daily sign-in, the free box of their VIP level, and the bonuses and gift that
 * go with it. Requests lead to SignIn, ClaimBox or the Send methods; a claim is checked, then
 * recorded on the player, then paid out. Settle reads the same dates to renew the page after
 * midnight and to bring back the red dot. Sign-in and box both go by Game.Clock.Today, so a new
 * day opens them without any reset.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public DateTime SignedInOn { get; set; }
    /// <summary>Days in a row, up to that one.</summary>
    public int SignInDays { get; set; }
    /// <summary>When the last free box was claimed, and of which level: a new level brings its own on the same day.</summary>
    public DateTime VipBoxDay { get; set; }
    public int VipBoxLevel { get; set; }
    /// <summary>What the client was last told; null until it has asked.</summary>
    internal bool? VipDot;
    internal DateTime? VipPageDay;
}

public sealed partial class Game { public Prestige Prestige => The<Prestige>(); }

/// <summary>What VIP levels bring: bonuses, a free box each day and a gift to buy. Signing in each day earns their points.</summary>
public sealed class Prestige(Game game) : Feature(game), IShop
{
    const int PointsADay = 20, BestDay = 10;

    /// <summary>
    /// Worked out once, when the feature is built: "5%" becomes 5, and buffs of zero are left out.
    /// </summary>
    readonly Dictionary<int, Bonus[]> bonuses = game.Tables.VipBuffDic.ToDictionary(
        level => level.Key,
        level => level.Value.Select(buff => new Bonus((BuildingEffect)buff.Id, Lenient.Float(buff.Num.TrimEnd('%')))).Where(bonus => bonus.Percent != 0).ToArray());

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetContinuousSignInfo", (player, _) => SendSignIn(player));
        on.On("CSLogic_ContinuousSign", (player, _) => SignIn(player));
        on.On("CSLogic_GetVipDataInfo", (player, request) => SendLevel(player, request.GetInt()));
        on.On("CSLogic_ReceiveVipDataInfo", (player, _) => ClaimBox(player));
    }

    public override IEnumerable<Bonus> BonusesOf(Player player) => bonuses.GetValueOrDefault(player.VipLevel, []);

    public override void Enter(Player player) => (player.VipDot, player.VipPageDay) = (null, null);

    public bool HasNews(Player player) => !HasSignedIn(player) || BoxOf(player, player.VipLevel) == VipBoxState.Open;

    /// <summary>The client puts the dot out by itself.</summary>
    public override void Settle(Player player)
    {
        // Null, for a client that has not been sent the page, compares as false, so nothing is
        // sent to it.
        if (player.VipPageDay < Game.Clock.Today)
            SendSignIn(player);
        // Only a change from no news to news is sent. A lit dot is merely noted as out once
        // nothing is left to claim, which lets the next news count as new; null fits neither
        // branch.
        if (player.VipDot == false && HasNews(player))
            Game.MainScreen.SendRedTips(player);
        else if (player.VipDot == true)
            player.VipDot = HasNews(player);
    }

    // ---- signing in ----

    bool HasSignedIn(Player player) => player.SignedInOn >= Game.Clock.Today;
    /// <summary>
    /// A sign-in of yesterday or today keeps the run; after a missed day it counts as 0, though
    /// SignInDays still holds the old number.
    /// </summary>
    int DaysInARow(Player player) => player.SignedInOn >= Game.Clock.Today.AddDays(-1) ? player.SignInDays : 0;
    /// <summary>
    /// Day 3 brings 60 points, day 10 and all later ones 200.
    /// </summary>
    static int PointsOn(int day) => PointsADay * Math.Min(day, BestDay);

    void SignIn(Player player)
    {
        if (Refuses(player, HasSignedIn(player) ? "{已领取}" : null))
            return;
        (player.SignInDays, player.SignedInOn) = (DaysInARow(player) + 1, Game.Clock.Today);
        Game.Lord.GainVip(player, PointsOn(player.SignInDays));
        player.Send("SCLogic_SignSuccess", 1);
        SendSignIn(player);
        Game.Tasks.Did(player, "signin");
    }

    void SendSignIn(Player player)
    {
        player.VipPageDay = Game.Clock.Today;
        var (days, signed) = (DaysInARow(player), HasSignedIn(player));
        // With a run of 4, a player who has signed in sees the points of days 4 and 5 (80 and
        // 100), one who hasn't those of days 5 and 6 (100 and 120).
        var today = signed ? days : days + 1;
        player.Send("SCLogic_ContinuousSign",
            Game.Lord.VipShown(player), Lord.VipNeed(player), days, PointsOn(today), PointsOn(today + 1), signed ? 1 : 0, (int)Game.Clock.SecondsLeftToday);
    }

    // ---- box and gift ----

    /// <summary>The claim names no level, so only the player's own box is on offer.</summary>
    VipBoxState BoxOf(Player player, int level) =>
        level > player.VipLevel ? VipBoxState.Locked
        : level < player.VipLevel || player.VipBoxDay >= Game.Clock.Today && player.VipBoxLevel == level ? VipBoxState.Taken
        : VipBoxState.Open;

    void SendLevel(Player player, int level)
    {
        var gift = Game.Tables.Offer(OfferKinds.VipGift, 1, level);
        if (Refuses(player, gift == null ? "{该道具无法购买}" : null))
            return;
        // Unlike the box, the gift of a lower level stays open until its limit is reached.
        var sale = level > player.VipLevel ? VipBoxState.Locked : Game.Purchases.IsSoldOut(player, gift!) ? VipBoxState.Taken : VipBoxState.Open;
        var message = player.Message("SCLogic_GetVipDataInfo");
        message.AddInts((int)BoxOf(player, level), (int)sale);
        gift!.Key.Write(message);
        player.Send(message);
    }

    void ClaimBox(Player player)
    {
        if (Refuses(player, BoxOf(player, player.VipLevel) == VipBoxState.Open ? null : "{已领取}"))
            return;
        (player.VipBoxDay, player.VipBoxLevel) = (Game.Clock.Today, player.VipLevel);
        // A level without an entry gives an empty list, and the box still counts as taken.
        Game.Props.Give(player, Game.Tables.VipFreeRewardDic.GetValueOrDefault(player.VipLevel, []));
        player.Send("SCLogic_ReceiveVipDataInfo", player.VipLevel, (int)VipBoxState.Taken);
    }

    public void Sold(Player player, PayInfo offer)
    {
        if (offer.gift_type != OfferKinds.VipGift)
            return;
        var message = player.Message("SCLogic_BuyVipGiftBack");
        message.AddInt(1);
        offer.Key.Write(message);
        player.Send(message);
    }
}
