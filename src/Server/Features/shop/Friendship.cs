/*
 * Runs a daily shop that is paid in friendship points. OffersFor builds the offers afresh from the
 * goods, the building's effect and what was bought today, and both Send and Buy rely on it, so a
 * purchase is checked against present stock. FriendStoreDay ties Send to Settle, so that an offer
 * list sent on an earlier day is replaced.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public int FriendshipPoints { get; set; }
    public DayCount FriendStoreBought { get; set; } = new();
    /// <summary>The day whose offers the client was sent. It doesn't ask again by itself.</summary>
    internal DateTime? FriendStoreDay;
}

/// <summary>Points for being kind to others, and the shop that takes them. Its building says how many of the offers it has.</summary>
public sealed class Friendship(Game game) : Feature(game)
{
    public const int ForHelp = 5, ForLike = 10;

    static readonly (int Prop, int Price, int ADay)[] Goods =
    [
        (1019, 2, 20), (1026, 2, 20), (1033, 2, 20), (1201, 10, 10), (1431, 5, 20), (1412, 30, 3), (1040, 3, 20), (1416, 15, 10),
        (1410, 40, 3), (1217, 50, 3), (1505, 60, 1), (1411, 300, 1), (1237, 50, 3), (1433, 55, 3), (1553, 150, 1), (1206, 220, 1),
    ];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetFriendStoreProp", (player, _) => Send(player));
        on.On("CSLogic_BuyFriendStoreProp", (player, request) => Buy(player, request.GetInt(), request.GetInt()));
    }

    /// <summary>
    /// A null day marks a client that hasn't been sent the offers since it entered.
    /// </summary>
    public override void Enter(Player player) => player.FriendStoreDay = null;

    public override void Settle(Player player)
    {
        // Null compares as false, so nothing is pushed until the client has asked once.
        if (player.FriendStoreDay < Game.Clock.Today)
            Send(player);
    }

    /// <summary>
    /// The building's effect takes goods from the front, so the order of Goods decides which come
    /// first. PropCount is what is left today: 20 a day with 5 bought leaves 15.
    /// </summary>
    List<FriendProp> OffersFor(Player player) =>
    [
        .. Goods.Take((int)Game.Effects.Best(player, (int)BuildTypeEnum.ShangDian, BuildingEffect.GoodsADay)).Select(good => new FriendProp
        {
            PropId = good.Prop, PropCount = good.ADay - player.FriendStoreBought.Of(good.Prop, Game.Clock.Today), MaxBuyCount = good.ADay, buyPrice = good.Price,
        }),
    ];

    void Send(Player player)
    {
        player.FriendStoreDay = Game.Clock.Today;
        var offers = OffersFor(player);
        var message = player.Message("SCLogic_GetFriendStorePropBack");
        message.AddInt(player.FriendshipPoints);
        message.AddLong(Game.Clock.SecondsLeftToday);
        message.AddList(offers, offer => offer.Write(message));
        player.Send(message);
    }

    void Buy(Player player, int id, int count)
    {
        var offer = OffersFor(player).Find(other => other.PropId == id);
        // An id that isn't on offer gives a null stock. Stores.Refusal must answer that with a
        // reason, as offer is used unchecked afterwards.
        if (Refuses(player, Stores.Refusal(count, offer?.PropCount) ?? (offer!.buyPrice * count > player.FriendshipPoints ? "{友情点不足}" : null)))
            return;
        player.FriendshipPoints -= offer!.buyPrice * count;
        player.FriendStoreBought.Add(id, count, Game.Clock.Today);
        Game.Stores.HandOver(player, id, count);
        // The offer was built before the purchase, so the count still has to be taken off.
        player.Send("SCLogic_BuyFriendStorePropBack", id, offer.PropCount - count, player.FriendshipPoints);
    }
}
