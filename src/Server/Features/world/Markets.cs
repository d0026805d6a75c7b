/*
 * Prices the goods that each city trades in and lets a player's caravans buy and sell them. A
 * request first passes AtPost, which finds the caravan and turns it away while it travels; then
 * prices go out, or Trade works through the lines with Buy or Sell as its step. All prices come
 * from PriceOf, which rests on the number of stops between the goods' home city and the city in
 * question. Describe uses the same prices for the rumours on the world map. Sales count against a
 * daily limit kept in Player.Sold and Player.SoldOn.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The gold that their caravans have taken in on that day.</summary>
    public int Sold { get; set; }
    public DateTime SoldOn { get; set; }
}

public sealed partial class Game { public Markets Markets => The<Markets>(); }

/// <summary>What the cities trade in. Each kind of goods comes from one city, and is worth more with every place on the road from there.</summary>
public sealed class Markets(Game game) : Feature(game)
{
    const int SoldInTown = 3, SoldInGreatCity = 4, SpecialPercent = -10, LimitForEachLoad = 100;
    /// <summary>Up to so many places away the price rises fast, and so far rumours reach.</summary>
    const int Near = 3;
    /// <summary>The share of the goods' profit that each place adds.</summary>
    const double NearRise = 0.4, FarRise = 0.15;

    /// <summary>
    /// Keyed by (from, to) in that order, filled on first use and kept from then on. Sorting the
    /// goods and pricing them ask for the same pairs again and again.
    /// </summary>
    readonly Dictionary<(int, int), int> stops = [];

    public IEnumerable<WorldMapLandFace> Cities => Game.Tables.landFaces.Where(place => place.faceType is LandFaceType.LargeCity or LandFaceType.City);

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetTradeObjInfo", (player, request) => AtPost(player, request, caravan => SendPrices(player, caravan)));
        on.On("CSLogic_BuyTradeObj", (player, request) => AtPost(player, request, caravan => Trade(player, caravan, request.GetProps(), Buy)));
        on.On("CSLogic_SellTradeObj", (player, request) => AtPost(player, request, caravan => Trade(player, caravan, request.GetProps(), Sell)));
    }

    /// <summary>
    /// Nothing resets Sold at midnight: a total with an older SoldOn simply counts as 0. Read the
    /// total through here, not from Player.Sold.
    /// </summary>
    public int SoldToday(Player player) => player.SoldOn == Game.Clock.Today ? player.Sold : 0;
    public int DayLimit(Player player) => Game.Caravans.CapacityOf(player) * LimitForEachLoad;

    // ---- prices ----

    int Stops(int from, int to)
    {
        if (!stops.TryGetValue((from, to), out var count))
            stops[(from, to)] = count = Game.Caravans.Way(from, to).Count - 1;
        return count;
    }

    /// <summary>Those that come from nearest. The first is its special goods.</summary>
    List<TradeXmlGoodsInfo> SoldIn(int city) =>
        [.. Game.Tables.goodsInfos.OrderBy(goods => Stops(goods.city, city)).Take(Game.Tables.LandFace(city)!.faceType == LandFaceType.City ? SoldInTown : SoldInGreatCity)];

    /// <summary>No city pays more than it asks, whatever the player's bonus: else nobody would need to travel.</summary>
    public GoodsInfo PriceOf(TradeXmlGoodsInfo goods, int city, double sellingFactor = 1)
    {
        // Counted from the goods' home city. With price 100 and profitRate 0.5, a city 5 stops
        // away gives 100 * (1 + 0.5 * (3 * 0.4 + 2 * 0.15)) = 175; at 0 stops the worth is the
        // plain price.
        var (away, place) = (Stops(goods.city, city), SoldIn(city).IndexOf(goods));
        var worth = goods.price * (1 + goods.profitRate * (Math.Min(away, Near) * NearRise + Math.Max(0, away - Near) * FarRise));
        var asked = (int)Math.Round(place == 0 ? worth * (100 + SpecialPercent) / 100 : worth);
        // Place -1 means that the city doesn't sell these goods: the buying price is then 0, which
        // Buy reads as not for sale. Goods sold here get one price both ways and ignore
        // sellingFactor, so buying and selling on the spot gains nothing.
        return place < 0 ? new(goods.id, (int)Math.Round(worth * sellingFactor), 0) : new(goods.id, asked, asked);
    }

    List<GoodsInfo> Prices(Player player, int city)
    {
        var factor = Game.Bonuses.Factor(player, BuildingEffect.SellingPrice);
        return [.. Game.Tables.goodsInfos.Select(goods => PriceOf(goods, city, factor))];
    }

    /// <summary>Fills in goods, special goods and news: where each of its goods sells best nearby.</summary>
    public void Describe(WorldMapLandFace city, WorldMapCityInfo info)
    {
        var (here, sold) = (city.LandFaceId, SoldIn(city.LandFaceId));
        (info.SellProps, info.SPPropId) = ([.. sold.Select(goods => goods.id)], sold[0].id);
        // The city itself is among the candidates, but its gain is 0 and falls out. MaxBy keeps
        // the first of equals, so sorting by distance beforehand makes the nearest city win a tie.
        // Bought at 90 and sold at 140 gives 14000 / 90 - 100 = 55 percent, rounded down. The
        // player's bonus is left out.
        var rumours =
            from goods in sold
            let best = Cities.Where(other => Stops(here, other.LandFaceId) <= Near).OrderBy(city.WorldDistance).MaxBy(other => PriceOf(goods, other.LandFaceId).sellPrice)
            let gain = 100 * PriceOf(goods, best.LandFaceId).sellPrice / PriceOf(goods, here).BuyPrice - 100
            where gain > 0
            orderby gain descending
            select $"\n{NameOf(goods.id)} · {best.LandFaceName} +{gain}%";
        info.Msg = "{这些货物在别处更值钱}:" + string.Concat(rumours);
    }

    string NameOf(int goods) => Game.Tables.PropInfoDic[goods].name;

    // ---- trading ----

    void AtPost(Player player, ProtocolBytes request, Action<Caravan> answer)
    {
        // Takes the caravan's number off the request, so the goods must be read afterwards, inside
        // the answer. Journey is null while the caravan stands in a city.
        var caravan = player.CaravanOf(request.GetInt());
        if (!Refuses(player, caravan is null ? Caravans.NoSuchCaravan : caravan.Journey is not null ? "{商队还在路上}" : null))
            answer(caravan!);
    }

    void SendPrices(Player player, Caravan caravan)
    {
        // Tells the client about the reduction; the prices sent along already contain it.
        var special = new SPPropInfo(SoldIn(caravan.City)[0].id, 1, SpecialPercent);
        caravan.HasNews = false;
        var prices = new TradePrices(DayLimit(player), SoldToday(player), caravan.Number, caravan.City, special, Prices(player, caravan.City));
        player.Send("SCLogic_StartTradeBack", prices.Write);
    }

    void Trade(Player player, Caravan caravan, List<Prop> lines, Func<Player, Caravan, GoodsInfo, int, bool> deal)
    {
        // One price list serves the whole request. Lines are dealt in order, and the first that
        // fails ends the loop, while those before it stay dealt. The caravan is therefore sent
        // again if at least one went through.
        var (prices, dealt) = (Prices(player, caravan.City), false);
        foreach (var line in lines)
        {
            var goods = prices.Find(known => known.propId == line.PropId);
            if (Refuses(player, goods is null ? "{这里没有这种货物}" : line.PropCount < 1 ? "{请先选择数量}" : null) || !deal(player, caravan, goods!, line.PropCount))
                break;
            dealt = true;
        }
        if (dealt)
            Game.Caravans.Send(player, caravan);
    }

    bool Buy(Player player, Caravan caravan, GoodsInfo goods, int count)
    {
        var load = Game.Tables.WeightOf([.. caravan.Goods, new(goods.propId, count)]);
        var fault = goods.BuyPrice < 1 ? "{这里没有这种货物}" : load > Game.Caravans.CapacityOf(player) ? "{商队装不下这么多}" : null;
        // Payment comes last, once load and goods have passed, so a refused purchase costs nothing
        // and loads nothing.
        if (Refuses(player, fault) || !Game.Treasury.PayGold(player, goods.BuyPrice * count))
            return false;
        caravan.Load(goods.propId, count);
        Game.Caravans.Note(caravan, caravan.City, Game.Clock.Now, $"{{已买入}}: {NameOf(goods.propId)} x{count:N0}, {{金币}} -{goods.BuyPrice * count:N0}");
        return true;
    }

    bool Sell(Player player, Caravan caravan, GoodsInfo goods, int count)
    {
        // Counted as a long so that a huge count can't wrap round below the limit. Once the check
        // has passed, the day's total is at most DayLimit, an int, so the casts to int lose
        // nothing. A sale that would exceed the limit is refused whole: with 4,900 of 5,000 used,
        // 150 more fails.
        var gain = (long)goods.sellPrice * count;
        if (Refuses(player, count > caravan.CountOf(goods.propId) ? "{商队没有这么多货物}" : SoldToday(player) + gain > DayLimit(player) ? "{超出今日的卖出额上限}" : null))
            return false;
        (player.Sold, player.SoldOn) = (SoldToday(player) + (int)gain, Game.Clock.Today);
        caravan.Load(goods.propId, -count);
        Game.Treasury.Gain(player, PropIds.Gold, (int)gain);
        Game.Caravans.Note(caravan, caravan.City, Game.Clock.Now, $"{{已卖出}}: {NameOf(goods.propId)} x{count:N0}, {{金币}} +{gain:N0}");
        Game.Tasks.Did(player, "trade");
        return true;
    }
}
