namespace Marrowgate.Client;

// The stores that phone builds sign in and buy through. A desktop has none of them, so nothing happens here.

public static class GoogleMgr
{
    public static void GoogleSingIn() { }
    public static void GoogleOrderCheck() { }
}

public static class HuaWeiMgr
{
    public static void HuaWeiLogin() { }
    public static void ReplacementProcessing() { }
}

public static class SamsungMgr { public static void SamsungOrderCheck() { } }

public static class ZoqSdkMgr
{
    public static void InitializeZoq() { }
    public static void RestorePurchases() { }
}
