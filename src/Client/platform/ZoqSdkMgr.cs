using System.Text.Json;
using static Marrowgate.Client.AlipayMgr;

namespace Marrowgate.Client;

/// <summary>Signing in and paying through the publisher's store, which answers each call through a proxy of its own.</summary>
public sealed class ZoqSdkMgr : Component
{
    protected override void Started()
    {
        ThirdPartyMgr.HearOrders("SCLogic_ZoqPay", Purchase);
        ThirdPartyMgr.Hear("SCLogic_ZoqConsume", proto => Consume(proto.GetString(), proto.GetString()));
    }

    public static void InitializeZoq() => jo.CallOnAndroid("initialize", new InitCallback());
    public static void QueryProducts() => jo.CallOnAndroid("queryProducts", new QueryProductsCallback());
    public static void logout() => jo.CallOnAndroid("logout", new LogoutCallback());
    public static void ClosePaymentUI() => jo.CallOnAndroid("closePaymentUI");

    public static void Purchase(string productId, string cpOrderId, string developerPayload) =>
        jo.CallOnAndroid("purchase", new PurchaseCallback(), productId, cpOrderId, developerPayload);

    public static void Consume(string token, string purchase_id)
    {
        jo.CallOnAndroid("consume", new ConsumeCallback(), purchase_id, token);
        new Receipts(Player.Instance.UserId).Forget(receipt => token != "" && Receipts.Tells(receipt, token));
    }

    /// <summary>
    /// What this store answers tells the server nothing, so what was paid for and never consumed is reported from the receipts. Only the
    /// server's word to consume settles one: it may have to ask the store first, and a tip meanwhile may be about anything.
    /// </summary>
    public static void RestorePurchases()
    {
        jo.CallOnAndroid("restorePurchases", new RestorePurchasesCallback());
        new Receipts(Player.Instance.UserId).All.ForEach(Report);
    }

    static void Report(string receipt) => ThirdPartyMgr.SendReport(ThirdPartyMgr.With(GameMgr.Request("CSLogic_ZoqPay"), receipt));

    /// <summary>What the store has said of one lord's purchases, until the server has settled them.</summary>
    sealed class Receipts(ulong lord)
    {
        readonly string name = StoredAccount.OnThisServer($"Receipts{lord}");

        public List<string> All => Secrets.Text(name) is { } stored ? JsonSerializer.Deserialize<List<string>>(stored) ?? [] : [];

        public void Keep(string receipt) => Store(All.Append(receipt));
        public void Forget(Predicate<string> settled) => Store(All.Where(receipt => !settled(receipt)));

        /// <summary>The store's JSON may write a token's signs in its own way, "/" as "\/", and hold more JSON in its texts.</summary>
        public static bool Tells(string receipt, string token)
        {
            if (receipt.Contains(token))
                return true;
            try
            {
                using var json = JsonDocument.Parse(receipt);
                return Texts(json.RootElement).Any(text => Tells(text, token));
            }
            catch (Exception error) when (error is JsonException or InvalidOperationException)      // the latter for half a character
            {
                return false;
            }
        }

        static IEnumerable<string> Texts(JsonElement part) => part.ValueKind switch
        {
            JsonValueKind.Object => part.EnumerateObject().SelectMany(member => Texts(member.Value)),
            JsonValueKind.Array => part.EnumerateArray().SelectMany(Texts),
            JsonValueKind.String => [part.GetString()!],
            _ => [],
        };

        void Store(IEnumerable<string> receipts) => Secrets.Store(name, JsonSerializer.Serialize(receipts));
    }

    public sealed class InitCallback() : PlatformProxy("com.marrowgate.Callback")
    {
        public void onSuccess(string data, string signature) => Platform.Post(() => ThirdPartyMgr.SendCheck("CSLogin_ZoqCheck", data, signature));

        /// <summary>The player stays on the title screen.</summary>
        public void onError(string error) { }
    }

    public sealed class PurchaseCallback() : PlatformProxy("com.zoqapp.opensdk.common.PaymentCallback")
    {
        /// <summary>By the time of the answer another lord may be playing, or none.</summary>
        readonly ulong buyer = Player.Instance.UserId;

        public void onComplete(string response) => Platform.Post(() =>
        {
            new Receipts(buyer).Keep(response);
            if (buyer == Player.Instance.UserId)
                Report(response);
        });

        public void onError(string error) => Platform.Post(() =>
        {
            GameMgr.Instance.XFTip("{充值异常}");
            PayResultMgr.CloseWaitPanel();
        });

        /// <summary>The ring begins anew, and stays until the server closes it or its time is up.</summary>
        public void onCancel() => Platform.Post(() =>
        {
            PayResultMgr.CloseWaitPanel();
            PanelMgr.instance.OpenPanel<WaitPanel>();
        });
    }

    /// <summary>The store wants somebody to answer to, but the game needs nothing of the answer.</summary>
    public abstract class UnheardCallback() : PlatformProxy("com.zoqapp.opensdk.common.ZoqAppCallback")
    {
        public void onSuccess(string response) { }
        public void onError(string error) { }
    }

    public sealed class ConsumeCallback : UnheardCallback;
    public sealed class RestorePurchasesCallback : UnheardCallback;
    public sealed class QueryProductsCallback : UnheardCallback;
    public sealed class LogoutCallback : UnheardCallback;
}
