/*
 * Answers the game's platform calls as the stores would. Call notes each one and matches its name
 * and arguments; Pay adds to Unconsumed and reports in the store's own form, Consume removes, and
 * the queries report what remains. Answers hang on one chain of tasks, so they come in order and
 * away from the caller's thread. The constructor makes the object the current platform, and
 * Dispose takes it back.
 */
using System.Text.Json;

namespace Marrowgate.Client.Tests;

/// <summary>
/// A phone with all four stores, until it is disposed. It writes down each call and answers from another thread. Like a store,
/// it keeps a purchase until that is consumed, and reports those it keeps when asked.
/// </summary>
public sealed class StandIn : IPlatform, IDisposable
{
    /// <summary>In every token and signature.</summary>
    public const string Secret = "top-secret";
    public const string SignInToken = Secret + "-sign-in";
    /// <summary>
    /// Goes out with each Huawei purchase and must come back when it is consumed. With another
    /// number the call matches no case and the purchase stays.
    /// </summary>
    const int AccountFlag = 7;

    public sealed record Purchase(string Product, string Order, string Token);

    /// <summary>
    /// The end of the chain. It begins completed, so that the first answer has something to follow.
    /// </summary>
    Task answers = Task.CompletedTask;

    public StandIn() => Platform.Current = this;

    public void Dispose()
    {
        // The order matters: first the last answers finish, then Update handles what they
        // delivered, and only then does the platform go. Otherwise a late answer could reach the
        // next test.
        answers.Wait();
        Platform.Update();
        Platform.Current = new NoPlatform();
    }

    public PlatformKind Kind { get; set; } = PlatformKind.Android;
    public List<(string Method, object[] Arguments)> Calls { get; } = [];
    public List<Purchase> Unconsumed { get; } = [];
    /// <summary>The player pays, but the game hears nothing of it.</summary>
    public bool IsSilent { get; set; }
    /// <summary>The word to consume gets lost.</summary>
    public bool IsDeaf { get; set; }

    /// <summary>On another thread, after the answers before.</summary>
    public Task Answer(Action answer) => answers = answers.ContinueWith(_ => answer(), TaskScheduler.Default);

    public void Call(string method, params object[] arguments)
    {
        // Noted before the match, so calls that get no answer, such as signOut, are seen by the
        // tests too.
        Calls.Add((method, arguments));
        // The number and types of the arguments must fit as well as the name.
        switch (method, arguments)
        {
            case ("signIn", []):
                Deliver("OnGoogleLoginResult", Json(new { Id = "17", Email = "ada@example.org", IdToken = SignInToken }));
                break;
            case ("login", []):
                Deliver("OnHuaweiLoginResult", SignInToken);
                break;
            case ("initialize", [ZoqSdkMgr.InitCallback proxy]):
                Answer(() => proxy.onSuccess("17", SignInToken));
                break;

            case ("querySkuDetailsAsync", [string product, string order]):
                Pay(product, order, ReportGoogle);
                break;
            case ("buy", [IapPayCallBack proxy, string product, string order]):
                Pay(product, order, paid => ReportHuawei(proxy, paid));
                break;
            case ("SamsungPay", [string product, string order]):
                Pay(product, order, ReportSamsung);
                break;
            case ("purchase", [ZoqSdkMgr.PurchaseCallback proxy, string product, string order, string]):
                // ReportZoq calls the proxy on the caller's thread, so it is wrapped in Answer
                // here; tests call it directly when they want it done at once.
                Pay(product, order, paid => Answer(() => ReportZoq(proxy, paid)));
                break;

            case ("queryPurchases", []):
                Unconsumed.ForEach(ReportGoogle);
                break;
            case ("replacementProcessing", [IapPayCallBack proxy]):
                Unconsumed.ForEach(paid => ReportHuawei(proxy, paid));
                break;
            case ("SamsungOwnedList", []):
                Unconsumed.ForEach(ReportSamsung);
                break;

            case ("consumeAsync" or "SamsungConsume", [string token]):
                Consume(token);
                break;
            case ("consumeOwnedPurchase", [string token, string, AccountFlag]):
                Consume(token);
                break;
            case ("consume", [ZoqSdkMgr.ConsumeCallback, string, string token]):
                Consume(token);
                break;
        }
    }

    public void ReportZoq(ZoqSdkMgr.PurchaseCallback proxy, Purchase paid) =>
        proxy.onComplete(Json(new { cpOrderId = paid.Order, token = paid.Token, purchase_id = paid.Product }));

    void Pay(string product, string order, Action<Purchase> report)
    {
        // Call has already noted this call, so the count differs for each purchase and so does the
        // token: the third call gives top-secret-3+. The purchase is kept even when IsSilent holds
        // back the report, and a later query finds it.
        Unconsumed.Add(new(product, order, $"{Secret}-{Calls.Count}+"));     // JSON may write the last sign in several ways
        if (!IsSilent)
            report(Unconsumed[^1]);
    }

    /// <summary>
    /// While IsDeaf is set nothing matches, and the purchase stays.
    /// </summary>
    void Consume(string token) => Unconsumed.RemoveAll(paid => paid.Token == token && !IsDeaf);

    void ReportGoogle(Purchase paid) =>
        Deliver("OnGooglePayResult", Json(new { Id = paid.Product, paid.Token, paid.Order, PurchaseState = 1, PurchaseTime = 1_700_000_000_000 }));

    /// <summary>
    /// Here Id carries the token, whereas in Google's report it carries the product.
    /// </summary>
    void ReportSamsung(Purchase paid) => Deliver("OnSamsungPayResult", Json(new { Id = paid.Token, paid.Order }));

    void ReportHuawei(IapPayCallBack proxy, Purchase paid) =>
        Answer(() => proxy.onSuccess(0, AccountFlag, Json(new { out_trade_no = paid.Order, productId = paid.Product, purchaseToken = paid.Token }), Secret));

    void Deliver(string method, string text) => Answer(() => Platform.Deliver(nameof(ThirdPartyMgr), method, text));

    static string Json(object members) => JsonSerializer.Serialize(members);
}
