/*
 * Turns the game's wishes to sign in, pay and consume into named calls on the activity, and gives
 * the shapes of the answers. The calls return nothing; results come later. Google's and Samsung's
 * reach ThirdPartyMgr as JSON, while Huawei's purchases come through IapPayCallBack. Both ways
 * lead to SendReport, and the server's reply to the consume call.
 */
using static Marrowgate.Client.AlipayMgr;

namespace Marrowgate.Client;

// What the game asks of the stores. Their answers come to ThirdPartyMgr.

public static class GoogleMgr
{
    /// <summary>
    /// Call goes to whatever platform is current; the purchase methods use CallOnAndroid, which
    /// does nothing elsewhere.
    /// </summary>
    public static void GoogleSingIn() => jo.Call("signIn");
    public static void GoogleSingOut() => jo.Call("signOut");
    public static void GooglePay(string productID, string orderID) => jo.CallOnAndroid("querySkuDetailsAsync", productID, orderID);
    public static void GoogleConsume(string token) => jo.CallOnAndroid("consumeAsync", token);
    public static void GoogleOrderCheck() => jo.CallOnAndroid("queryPurchases");
}

public static class HuaWeiMgr
{
    public static void HuaWeiLogin() => jo.CallOnAndroid("login");
    public static void HuaWeiLogout() => jo.CallOnAndroid("logout");
    public static void HuaWeiPay(string productIdenti, string out_trade_no) => jo.CallOnAndroid("buy", new IapPayCallBack(), productIdenti, out_trade_no);
    public static void ReplacementProcessing() => jo.CallOnAndroid("replacementProcessing", new IapPayCallBack());

    public static void HuaWeiConsume(string purchaseToken, string productId, int huaweiAccountFlag) =>
        jo.CallOnAndroid("consumeOwnedPurchase", purchaseToken, productId, huaweiAccountFlag);
}

/// <summary>Hears of a purchase at Huawei's: a new one, or one that was never finished.</summary>
public sealed class IapPayCallBack() : PlatformProxy("com.marrowgate.common.IapPaySuccesCallBack")
{
    /// <summary>
    /// The platform calls this on a thread of its own, so the report is built and sent on the main
    /// one, when Platform.Update empties the queue. SendReport drops it if ProtocolKey is empty by
    /// then.
    /// </summary>
    public void onSuccess(int isSingleSupplement, int huaweiAccountFlag, string inAppPurchaseData, string inAppSignature) => Platform.Post(() =>
    {
        var report = GameMgr.Request("CSLogic_HuaweiPay");
        report.AddInt(isSingleSupplement);
        report.AddInt(huaweiAccountFlag);
        report.AddString(inAppPurchaseData);
        report.AddString(inAppSignature);
        ThirdPartyMgr.SendReport(report);
    });
}

public static class SamsungMgr
{
    /// <summary>
    /// ThirdPartyMgr passes the server's order as passThroughParam.
    /// </summary>
    public static void SamsungPay(string productID, string passThroughParam) => jo.CallOnAndroid("SamsungPay", productID, passThroughParam);
    public static void SamsungConsume(string purchaseId) => jo.CallOnAndroid("SamsungConsume", purchaseId);
    public static void SamsungOrderCheck() => jo.CallOnAndroid("SamsungOwnedList");
}

// What the stores answer, as JSON with these names.

public sealed class GoogleLoginResult
{
    /// <summary>
    /// Fields, not properties: ThirdPartyMgr reads them with IncludeFields. Names must match in
    /// case too, and one that the JSON lacks stays empty.
    /// </summary>
    public string Id = "", Email = "", IdToken = "";
}

public sealed class GooglePayResult
{
    /// <summary>
    /// The report carries these four in this order, then the state and the time.
    /// </summary>
    public string Id = "", Token = "", Order = "", GOrder = "";
    public int PurchaseState;
    public long PurchaseTime;
}

public sealed class SamsungPayResult
{
    public string Id = "", Order = "";
}
