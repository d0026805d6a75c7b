/*
 * Runs a shop whose stock lies in Union.Shop. Restock moves goods in for the union's points, and
 * Buy hands them to a member for that member's UnionCredit. Both check the item and count with
 * Fault before any price is looked up, and both price an item as its table price times a rate. At
 * a table price of 20, a piece costs the union 80 points and a member 200 credit.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Union
{
    /// <summary>How many the shop holds, by item. What is sold out isn't listed.</summary>
    public Dictionary<int, int> Shop { get; set; } = [];
}

public sealed partial class Game { public UnionShop UnionShop => The<UnionShop>(); }

/// <summary>Officers fill the shelves with the union's points, and members buy with their own.</summary>
public sealed class UnionShop(Game game) : Feature(game)
{
    /// <summary>In points, for each ruby that an item costs elsewhere.</summary>
    const int BuyingRate = 10, RestockingRate = 4;
    /// <summary>
    /// Holds for each item on its own, not for the shop as a whole.
    /// </summary>
    const int MostInStock = 9_999;

    /// <summary>
    /// Goods keeps this order, so it is also the order in which both lists are sent.
    /// </summary>
    static readonly int[] Range =
    [
        SpeedUps.ForAll + 1, SpeedUps.ForAll + 3, SpeedUps.ForAll + 5, 1217, 1227, 1237, 1247,
        1020, 1027, 1034, 1041, 1412, 1413, 1416, 1417, 1432, 1433, 1436, 1411,
    ];

    /// <summary>Only what the tables give a price is on offer.</summary>
    public int[] Goods => field ??= Array.FindAll(Range, item => Game.Tables.PropInfoDic.GetValueOrDefault(item)?.price > 0);

    public override void Register(Requests on)
    {
        Game.Unions.On("CSLogic_GetUnionStoreInfo", UnionRights.Anybody, (player, union, _) => SendShop(player, union));
        Game.Unions.On("CSLogic_UnionStoreBuyProp", UnionRights.Anybody, (player, union, request) => Buy(player, union, request.GetInt(), request.GetInt()));
        Game.Unions.On("CSLogic_AddUnionStoreProp", UnionRights.Restock, (player, union, request) => Restock(player, union, request.GetInt(), request.GetInt()));
    }

    /// <summary>
    /// Throws for an item that the tables don't have, so callers pass only items from Goods.
    /// </summary>
    int Price(int item, int rate) => Game.Tables.PropInfoDic[item].price * rate;
    /// <summary>
    /// The cast comes before the multiplication by count: 600,000 * 4 * 999 is 2,397,600,000, more
    /// than an int can hold.
    /// </summary>
    public long RestockingCost(int item, int count) => (long)Price(item, RestockingRate) * count;
    ShowPropMsg Line(Union union, int item, int rate) => new() { propId = item, propCount = union.Shop.GetValueOrDefault(item), propPrice = Price(item, rate) };

    void SendShop(Player player, Union union)
    {
        var message = player.Message("SCLogic_GetUnionStoreInfoBack");
        message.AddLong(player.UnionCredit);
        message.AddLong(union.Points);
        message.AddInt(union.RankOf(player));
        // Two lists: first what is in stock, at the members' price, then all goods at the union's
        // price, with a count of 0 where nothing is left.
        message.AddList(Array.FindAll(Goods, union.Shop.ContainsKey), item => Line(union, item, BuyingRate).Write(message));
        message.AddList(Goods, item => Line(union, item, RestockingRate).Write(message));
        player.Send(message);
    }

    string? Fault(int item, int count) =>
        !Goods.Contains(item) ? "{该道具无法购买}" : count is < 1 or > UnionRules.MostInOnePurchase ? "{请设置数量在1-999之间}" : null;

    void Buy(Player player, Union union, int item, int count)
    {
        if (Refuses(player, Fault(item, count)))
            return;
        var (stock, cost) = (union.Shop.GetValueOrDefault(item), (long)Price(item, BuyingRate) * count);
        // Sent ahead of the refusal, so the client learns the real stock along with the reason.
        if (stock < count)
            SendStock(player, item, stock);     // another member may have been quicker
        if (Refuses(player, stock < count ? "{商店里没有这么多}" : player.UnionCredit < cost ? "{贡献不足}" : null))
            return;
        player.UnionCredit -= cost;
        // An item that reaches 0 is removed, because SendShop takes a key in Shop to mean that the
        // item is in stock.
        if ((union.Shop[item] -= count) == 0)
            union.Shop.Remove(item);
        SendStock(player, item, stock - count);
        Game.Props.Give(player, [new(item, count)]);
    }

    static void SendStock(Player player, int item, int stock)
    {
        var reply = player.Message("SCLogic_UnionStoreBuyPropBack");
        reply.AddLong(player.UnionCredit);
        reply.AddInts(item, stock);
        player.Send(reply);
    }

    void Restock(Player player, Union union, int item, int count)
    {
        // Room and cost are looked at only if Fault finds nothing, so the price is known to exist.
        // With 9,500 in stock, 499 more fit and 500 don't.
        if (Refuses(player, Fault(item, count) ?? (union.Shop.GetValueOrDefault(item) + count > MostInStock ? "{商店放不下这么多}"
            : union.Points < RestockingCost(item, count) ? "{联盟积分不足}" : null)))
            return;
        Stock(union, item, count);
        var reply = player.Message("SCLogic_AddUnionStorePropBack");
        reply.AddLong(union.Points);
        Line(union, item, BuyingRate).Write(reply);
        player.Send(reply);
    }

    /// <summary>
    /// Takes the points and adds the goods without any check; Restock has made sure of room and
    /// points before it calls this.
    /// </summary>
    public void Stock(Union union, int item, int count)
    {
        union.Points -= RestockingCost(item, count);
        union.Shop[item] = union.Shop.GetValueOrDefault(item) + count;
    }
}
