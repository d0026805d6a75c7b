using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Something that the expedition's coins buy, one at a time.</summary>
public sealed record CoinOffer(int Prop, int Left, int Price)
{
    public int Left { get; set; } = Left;
}

/// <summary>A player's shop on one day.</summary>
public sealed class CoinShop
{
    public DateTime Day { get; set; }
    public int Refreshes { get; set; }
    public List<CoinOffer> Changing { get; set; } = [];
    public List<CoinOffer> Fixed { get; init; } = [];
}

public sealed partial class Player
{
    public CoinShop? CoinShop { get; set; }
}

/// <summary>The shop of the expedition. It is stocked anew each day; the day's first refresh is free.</summary>
public sealed class ExpeditionShop(Game game) : Feature(game)
{
    const int Changing = 1, Fixed = 2, ChangingShown = 6, RefreshesADay = 4, RefreshRubies = 100;

    /// <summary>A recruiting order, a silver chest, a book of war and a collection of battles.</summary>
    static readonly CoinOffer[] Always = [new(1411, 1, 1200), new(1553, 2, 600), new(1418, 2, 700), new(1433, 5, 150)];
    /// <summary>Speed-ups, packs, meals, scrolls, passes, charms and materials.</summary>
    static readonly CoinOffer[] Sometimes =
    [
        new(1201, 10, 30), new(1204, 5, 130), new(1205, 3, 220), new(1217, 5, 110), new(1227, 5, 110), new(1237, 5, 110), new(1412, 3, 80), new(1413, 2, 170),
        new(1410, 5, 100), new(1417, 3, 180), new(1432, 10, 40), new(1436, 1, 200), new(1501, 1, 200), new(1503, 1, 200), new(1507, 1, 160),
        new(1552, 3, 240), new(1607, 4, 90), new(1608, 4, 90), new(1609, 4, 90), new(1610, 4, 90),
    ];

    public override void Register(Requests on)
    {
        on.On("CSLogic_ExpeditionShopInfo", (player, _) => SendShop(player));
        on.On("CSLogic_GetERefreshProp", (player, request) => Refresh(player, wantsFree: request.GetFlag()));
        on.On("CSLogic_GetEProp", (player, request) => Buy(player, request.GetInt(), request.GetInt()));
    }

    /// <summary>Who stands in the shop at midnight sees the new goods.</summary>
    public override void Settle(Player player)
    {
        if (player.CoinShop?.Day < Game.Clock.Today)
        {
            (player.CoinShop, player.Changed) = (null, true);
            SendShop(player);
        }
    }

    CoinShop Of(Player player) => player.CoinShop ??= new() { Day = Game.Clock.Today, Changing = Draw(), Fixed = [.. Always.Select(offer => offer with { })] };

    List<CoinOffer> Draw() => [.. Sometimes.OrderBy(_ => Game.Luck.Next()).Take(ChangingShown).Select(offer => offer with { })];

    void SendShop(Player player)
    {
        var message = ChangingList(player, "SCLogic_GetEShopInfoBack");
        AddOffers(message, Fixed, Of(player).Fixed);
        player.Send(message);
    }

    /// <summary>The client takes the text apart at its one colon.</summary>
    ProtocolBytes ChangingList(Player player, string name)
    {
        var (shop, message) = (Of(player), player.Message(name));
        message.AddInt(shop.Refreshes == 0 ? 1 : 0);
        message.AddString($"{{今日可刷新}}: {RefreshesADay - shop.Refreshes}/{RefreshesADay}");
        AddOffers(message, Changing, shop.Changing);
        return message;
    }

    static void AddOffers(ProtocolBytes message, int type, List<CoinOffer> offers) =>
        message.AddList(offers, offer => message.AddInts(type, offer.Prop, offer.Left, offer.Price));

    /// <summary>Who asks for the free one a second time is never charged: they get the list as it is.</summary>
    void Refresh(Player player, bool wantsFree)
    {
        var shop = Of(player);
        if (!Refuses(player, Expedition.WhyNotEnter(player) ?? (shop.Refreshes >= RefreshesADay ? "{今日已不能再刷新}" : null))
            && (shop.Refreshes == 0 || !wantsFree && Game.Treasury.PayRubine(player, RefreshRubies)))
            (shop.Changing, shop.Refreshes) = (Draw(), shop.Refreshes + 1);
        player.Send(ChangingList(player, "SCLogic_GetERefreshListBack"));
    }

    void Buy(Player player, int prop, int type)
    {
        var offer = (type switch { Changing => Of(player).Changing, Fixed => Of(player).Fixed, _ => [] }).Find(offer => offer.Prop == prop);
        if (Refuses(player, offer is null ? "{这件货物已经下架}" : offer.Left == 0 ? "{已售罄}" : player.CountOf(Expedition.Coin) < offer.Price ? "{荒原币不足}" : null))
            return;
        Game.Props.Take(player, Expedition.Coin, offer!.Price);
        offer.Left--;
        Game.Props.Give(player, [new(prop, 1)]);
        player.Send("SCLogic_GetEBuyPropBack", type, prop, offer.Left);
        Expedition.SendCoins(player);
    }
}
