/*
 * Sells props for rubies in two stores that share one path: Refusal checks the count, PayRubine
 * takes the price, HandOver gives the goods, and a reply follows. The VIP store also asks for a
 * level and keeps a daily tally per prop in the player's DayCount, which empties itself when first
 * added to on a later day. HandOver neither checks nor charges, so callers must do both before it.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>How often something was done on one day, by its id. Another day begins with nothing.</summary>
public sealed class DayCount
{
    public DateTime Day { get; set; }
    public Dictionary<long, int> Counts { get; set; } = [];

    /// <summary>
    /// Counts of an earlier day read as 0 without being cleared; Add does that.
    /// </summary>
    public int Of(long id, DateTime today) => Day >= today ? Counts.GetValueOrDefault(id) : 0;

    public void Add(long id, int count, DateTime today)
    {
        // Has to come first: done after the count is raised, it would throw that count away.
        if (Day < today)
            (Day, Counts) = (today, []);
        Counts[id] = Of(id, today) + count;
    }
}

public sealed partial class Player
{
    public DayCount VipStoreBought { get; set; } = new();
}

public sealed partial class Game { public Stores Stores => The<Stores>(); }

/// <summary>The two stores that take rubies: that of the city, without limits, and the cheaper one of the VIP levels.</summary>
public sealed class Stores(Game game) : Feature(game)
{
    /// <summary>
    /// One prop at a reduced price: from VIP level Level on, ADay pieces can be bought each day.
    /// Prop has to be in PropInfoDic, or PriceOf throws and the page is not sent.
    /// </summary>
    sealed record VipOffer(int Prop, int Level, int ADay, int PercentOff);

    static readonly VipOffer[] VipOffers =
    [
        new(1020, 0, 20, 40), new(1027, 0, 20, 40), new(1201, 1, 60, 50), new(1034, 2, 20, 40), new(1412, 2, 5, 50), new(1432, 3, 30, 40),
        new(1041, 4, 20, 40), new(1205, 5, 10, 50), new(1417, 6, 10, 50), new(1411, 7, 2, 50), new(1206, 8, 5, 55), new(1434, 9, 5, 55),
        new(1502, 10, 2, 60), new(1207, 12, 3, 60), new(1419, 14, 3, 65), new(1209, 15, 2, 70),
    ];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetStoreInfo", (player, request) => Send(player, (StoreKind)request.GetInt()));
        on.On("CSLogic_BuyStoreProp", (player, request) => Buy(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_BuyVipStoreProp", (player, request) => BuyAsVip(player, request.GetInt(), request.GetInt()));
    }

    void Send(Player player, StoreKind store)
    {
        if (Refuses(player, Enum.IsDefined(store) ? null : "{该道具无法购买}"))
            return;
        var message = player.Message("SCLogic_GetStoreInfoBack");
        message.AddInt((int)store);
        if (store == StoreKind.Props)
            AddProps(message);
        else
            AddVipOffers(message, player);
        player.Send(message);
    }

    // ---- for all stores ----

    /// <summary>With a tip instead of the screen of goods, which would cover the buttons that buy more.</summary>
    public void HandOver(Player player, int id, int count)
    {
        Props.Change(player, id, count);
        Game.Props.Enter(player);
        player.Tip($"{{已购买}}: {Game.Tables.PropInfoDic[id].name} x{count}");
        Game.Tasks.Did(player, "shop");
    }

    /// <summary>Why so many can't be bought of an offer that has so many left; of one that isn't on offer, none are known.</summary>
    public static string? Refusal(int count, int? left) =>
        left == null || count < 1 ? "{该道具无法购买}" : left < 1 ? "{已售罄}" : count > left ? "{超出可购买数量}" : null;

    // ---- the prop store ----

    static bool IsOnSale(PropInfo info) => info is { price: > 0, type: >= 1 and <= 3 };

    void AddProps(ProtocolBytes message)
    {
        var goods = Game.Tables.PropInfoDic.Values.Where(IsOnSale).OrderBy(info => info.id).ToList();
        message.AddList(goods, info => message.AddInts(info.id, info.price));
    }

    void Buy(Player player, int id, int count)
    {
        var info = Game.Tables.PropInfoDic.GetValueOrDefault(id);
        // An unknown prop, or one not on sale, passes null as what is left, which Refusal turns
        // down. Payment stands last, so it is only tried once nothing speaks against the purchase.
        if (Refuses(player, Refusal(count, info != null && IsOnSale(info) ? StoreRules.MostAtOnce : null)) || !Game.Treasury.PayRubine(player, info!.price * count))
            return;
        HandOver(player, id, count);
        player.Send("SCLogic_BuyStorePropBack", id);
    }

    // ---- the VIP shop ----

    int Left(Player player, VipOffer offer) => offer.ADay - player.VipStoreBought.Of(offer.Prop, Game.Clock.Today);
    /// <summary>
    /// Whole rubies, rounded down for each piece before the count multiplies them: at 55 percent
    /// off, a price of 99 gives 99 * 45 / 100 = 44.
    /// </summary>
    int PriceOf(VipOffer offer) => Game.Tables.PropInfoDic[offer.Prop].price * (100 - offer.PercentOff) / 100;

    void AddVipOffers(ProtocolBytes message, Player player)
    {
        message.AddLong(Game.Clock.SecondsLeftToday);
        message.AddList(VipOffers, offer =>
        {
            message.AddInts(offer.Prop, Left(player, offer), PriceOf(offer), offer.Level);
            message.AddString($"{offer.PercentOff}%");
        });
    }

    void BuyAsVip(Player player, int id, int count)
    {
        var offer = Array.Find(VipOffers, other => other.Prop == id);
        // For an unknown id the comparison with null is false, so Refusal gets null and turns it
        // down; PriceOf is then not reached.
        var refusal = offer?.Level > player.VipLevel ? "{声望等级不足}" : Refusal(count, offer == null ? null : Left(player, offer));
        if (Refuses(player, refusal) || !Game.Treasury.PayRubine(player, PriceOf(offer!) * count))
            return;
        player.VipStoreBought.Add(id, count, Game.Clock.Today);
        HandOver(player, id, count);
        // Read after Add, so the client gets the new rest: 2 bought of 5 leaves 3.
        player.Send("SCLogic_BuyVipStorePropBack", id, Left(player, offer!));
    }
}
