namespace Marrowgate.Shared;

/// <param name="sellPrice">What the city pays for one.</param>
/// <param name="BuyPrice">What one costs there; 0 when the city has none to sell.</param>
public sealed record GoodsInfo(int propId, int sellPrice, int BuyPrice);

/// <summary>The special goods of a city, and by how many percent their price differs.</summary>
public sealed record SPPropInfo(int SPPropId, int type, int buff);

/// <summary>What a caravan finds at the trading post of the city in which it rests.</summary>
public sealed record TradePrices(int DayLimit, int SoldToday, int Caravan, int City, SPPropInfo? Special, List<GoodsInfo> Goods)
{
    public static TradePrices Read(ProtocolBytes message) => new(
        message.GetInt(), message.GetInt(), message.GetInt(), message.GetInt(),
        message.GetInt() is not 0 and var special ? new(special, message.GetInt(), message.GetInt()) : null,
        message.GetList(12, () => new GoodsInfo(message.GetInt(), message.GetInt(), message.GetInt())));

    public void Write(ProtocolBytes message)
    {
        message.AddInts(DayLimit, SoldToday, Caravan, City, Special?.SPPropId ?? 0);
        if (Special is not null)
            message.AddInts(Special.type, Special.buff);
        message.AddList(Goods, goods => message.AddInts(goods.propId, goods.sellPrice, goods.BuyPrice));
    }
}
