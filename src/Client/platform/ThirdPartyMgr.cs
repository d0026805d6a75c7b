using System.Text.Json;

namespace Marrowgate.Client;

/// <summary>
/// Stands between the servers and the stores. A purchase goes: order from the server, payment in the store, report to the
/// server, goods, and the server's word to consume it. The client checks nothing on the way.
/// </summary>
public sealed class ThirdPartyMgr : SingleKeldFile<ThirdPartyMgr>
{
    static readonly JsonSerializerOptions Fields = new() { IncludeFields = true };

    // ---- from the game server ----

    protected override void Started()
    {
        HearOrders("SCLogic_GooglePay", (product, order, _) => GoogleMgr.GooglePay(product, order));
        HearOrders("SCLogic_HuaWeiPay", (product, order, _) => HuaWeiMgr.HuaWeiPay(product, order));
        HearOrders("SCLogic_SanXingPay", (product, order, _) => SamsungMgr.SamsungPay(product, order));
        Hear("SCLogic_GooglePayConsume", proto => GoogleMgr.GoogleConsume(proto.GetString()));
        Hear("SCLogic_HuaweiPayConsume", proto => HuaWeiMgr.HuaWeiConsume(proto.GetString(), proto.GetString(), proto.GetInt()));
        Hear("SCLogic_SanXingPayConsume", proto => SamsungMgr.SamsungConsume(proto.GetString()));
        Hear("SCLogic_Translation", proto => ChatPanel.instance?.TranslateText(proto.GetString(), proto.GetString()));
    }

    /// <summary>Until a soft restart. The handler reads on behind the name and the id.</summary>
    internal static void Hear(string name, MsgDistribution.Delegate handler) => NetMgr.srvConn.msgDist.AddLastingListener(name, MessageHead.Skipped(handler));

    /// <summary>The server names the order first; every store wants the product first, then order and payload.</summary>
    internal static void HearOrders(string name, Action<string, string, string> pay) => Hear(name, proto =>
    {
        string order = proto.GetString(), product = proto.GetString();
        pay(product, order, proto.GetString());
    });

    // ---- from the platform ----

    public void OnGoogleLoginResult(string msg)
    {
        if (Read<GoogleLoginResult>(msg) is { } result)
            SendCheck("CSLogin_GoogleCheck", result.Id, result.Email, result.IdToken);
    }

    public void OnHuaweiLoginResult(string msg) => SendCheck("CSLogin_HuaweiCheck", msg);

    public void OnGooglePayResult(string msg)
    {
        if (Read<GooglePayResult>(msg) is not { } result)
            return;
        var report = With(GameMgr.Request("CSLogic_GooglePayResult"), result.Id, result.Token, result.Order, result.GOrder);
        report.AddInt(result.PurchaseState);
        report.AddLong(result.PurchaseTime);
        SendReport(report);
    }

    public void OnSamsungPayResult(string msg)
    {
        if (Read<SamsungPayResult>(msg) is { } result)
            SendReport(With(GameMgr.Request("CSLogic_SanXingPay"), result.Id, result.Order));
    }

    static T? Read<T>(string json) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json, Fields) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            Log.Error($"The platform's {typeof(T).Name} can't be read");      // the reader's own words would quote a token
            return null;
        }
    }

    // ---- to the servers ----

    /// <summary>Asks for one line of the chat in the player's language.</summary>
    public void GoogleTranslate(string id, string text) =>
        NetMgr.srvConn.Send(With(GameMgr.Request("CSLogic_Translation"), id, Function.Instance.GoogleTranslateCode(), text));

    /// <summary>Has the login server check a sign-in. It goes on as after a login.</summary>
    internal static void SendCheck(string name, params ReadOnlySpan<string?> proof)
    {
        var check = With(new(name), proof);
        check.AddByte(Function.Instance.GetNowPlatform());
        check.AddString(Data.Instance.PackageChannelText);
        NetMgr.srvConn.Send(check);
    }

    /// <summary>
    /// A payment may outlast the connection. Back on the title screen no game server listens: the purchase stays unfinished in
    /// the store, which is asked for such at the next entry.
    /// </summary>
    internal static void SendReport(ProtocolBytes report)
    {
        if (Data.Instance.ProtocolKey != "")
            NetMgr.srvConn.Send(report);
    }

    internal static ProtocolBytes With(ProtocolBytes message, params ReadOnlySpan<string?> texts)
    {
        foreach (string? text in texts)
            message.AddString(text ?? "");
        return message;
    }
}
