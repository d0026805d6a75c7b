using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>An offer that a player has set out to pay in a store.</summary>
/// <param name="Id">The hash of its number. Naming the number is all it takes to get the goods, so that isn't kept.</param>
public sealed record Order(string Id, PayChannel Channel, int GiftType, int Type, int OfferId)
{
    public bool IsDelivered { get; set; }
}

public sealed partial class Player
{
    /// <summary>Oldest first. Delivered ones stay, since a store reports a purchase until it has been consumed.</summary>
    public List<Order> Orders { get; set; } = [];
}

/// <summary>From the wish to buy to the moment in which an offer counts as paid. No money moves, and no store is asked.</summary>
public sealed class Payments(Game game) : Feature(game)
{
    /// <summary>Nobody tells us of a payment that was given up, so the oldest orders have to make room.</summary>
    const int MostOrders = 100;

    public override void Register(Requests on)
    {
        on.On("CSLogic_BuyGift", Buy);
        on.On("CSLogic_GooglePayResult", GoogleReports);
        on.On("CSLogic_ZoqPay", ZoqReports);
        on.On("CSLogic_HuaweiPay", HuaweiReports);
        on.On("CSLogic_SanXingPay", SamsungReports);
    }

    // ---- ordering ----

    void Buy(Player player, ProtocolBytes request)
    {
        var channel = (PayChannel)request.GetInt();
        var offer = Game.Tables.Offer(request.GetInt(), request.GetInt(), request.GetInt());
        if (!Enum.IsDefined(channel))
            Refuse(player, "{不支持该支付方式}");
        else if (offer == null)
            Refuse(player, "{该商品已下架}");
        else if (Game.Offers.Refusal(player, offer) is { } refusal)
            Refuse(player, refusal);
        else if (channel is PayChannel.Alipay or PayChannel.Wechat)
            SellAtOnce(player, channel, offer);
        else
            OrderFromStore(player, channel, offer);
    }

    /// <summary>These two would tell the server themselves that an order is paid. Here it is, as soon as it is made.</summary>
    void SellAtOnce(Player player, PayChannel channel, PayInfo offer)
    {
        var order = NewNumber();
        if (channel == PayChannel.Alipay)
            player.Send(With(player.Message("SCLogic_Alipay"), $"order={order}&product={ProductOf(offer)}"));
        else
        {
            var pairs = player.Message("SCLogic_WechatPay");
            pairs.AddInt(2);
            player.Send(With(pairs, "order", order, "product", ProductOf(offer)));
        }
        Game.Offers.HandOut(player, offer);
        player.Tip("{本机服务器不收钱，这次购买是免费的}");
        EndWaiting(player);
    }

    static void OrderFromStore(Player player, PayChannel store, PayInfo offer)
    {
        var number = NewNumber();
        if (player.Orders.Count >= MostOrders)
            player.Orders.RemoveAt(0);
        player.Orders.Add(new(IdOf(number), store, offer.gift_type, offer.type, offer.Id));
        var name = store switch
        {
            PayChannel.Google => "SCLogic_GooglePay",
            PayChannel.Zoq => "SCLogic_ZoqPay",
            PayChannel.Huawei => "SCLogic_HuaWeiPay",
            _ => "SCLogic_SanXingPay",
        };
        player.Send(With(player.Message(name), number, ProductOf(offer), $"{player.Id}"));
    }

    static string NewNumber() => RandomNumberGenerator.GetHexString(24);
    static string IdOf(string number) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(number)));

    /// <summary>What the stores call an offer.</summary>
    static string ProductOf(PayInfo offer) => $"offer_{offer.gift_type}_{offer.type}_{offer.Id}";

    // ---- what the stores report, by way of the client ----

    void GoogleReports(Player player, ProtocolBytes report)
    {
        report.GetString();
        var token = report.GetString();
        Deliver(player, PayChannel.Google, report.GetString(), With(player.Message("SCLogic_GooglePayConsume"), token));
    }

    void ZoqReports(Player player, ProtocolBytes report)
    {
        var purchase = Members(report.GetString());
        Deliver(player, PayChannel.Zoq, purchase("cpOrderId"), With(player.Message("SCLogic_ZoqConsume"), purchase("token"), purchase("purchase_id")));
    }

    void HuaweiReports(Player player, ProtocolBytes report)
    {
        report.GetInt();
        var (accountFlag, purchase) = (report.GetInt(), Members(report.GetString()));
        var consume = With(player.Message("SCLogic_HuaweiPayConsume"), purchase("purchaseToken"), purchase("productId"));
        consume.AddInt(accountFlag);
        Deliver(player, PayChannel.Huawei, purchase("out_trade_no"), consume);
    }

    void SamsungReports(Player player, ProtocolBytes report)
    {
        var purchase = report.GetString();
        Deliver(player, PayChannel.Samsung, report.GetString(), With(player.Message("SCLogic_SanXingPayConsume"), purchase));
    }

    /// <summary>The goods come once; the word to consume comes as often as the store reports, for it may have been lost.</summary>
    void Deliver(Player player, PayChannel store, string number, ProtocolBytes consume)
    {
        var id = IdOf(number);
        if (player.Orders.Find(other => other.Id == id && other.Channel == store) is not { } order)
        {
            Refuse(player, "{订单无效}");
            return;
        }
        if (!order.IsDelivered)
        {
            if (Game.Tables.Offer(order.GiftType, order.Type, order.OfferId) is not { } offer)
            {
                Refuse(player, "{该商品已下架}");
                return;
            }
            order.IsDelivered = true;
            Game.Offers.HandOutOrdered(player, offer);
        }
        player.Send(consume);
        EndWaiting(player);
    }

    /// <summary>The texts of a JSON object by name. What is missing, or can't be read, is empty.</summary>
    static Func<string, string> Members(string json)
    {
        try
        {
            var members = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json) ?? [];
            var texts = members.ToDictionary(member => member.Key, member => member.Value.ToString());
            return name => texts.GetValueOrDefault(name, "");
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)      // the latter for half a character
        {
            return _ => "";
        }
    }

    // ---- answers ----

    static void Refuse(Player player, string reason)
    {
        player.Tip(reason);
        EndWaiting(player);
    }

    static void EndWaiting(Player player)
    {
        player.Send("SCLogic_ClosePaymentPanel");
        player.Send("SCLogic_CloseWaitPanel");
    }

    static ProtocolBytes With(ProtocolBytes message, params ReadOnlySpan<string> texts)
    {
        foreach (var text in texts)
            message.AddString(text);
        return message;
    }
}
