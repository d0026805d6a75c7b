namespace Marrowgate.Client;

/// <summary>The prop store and the VIP shop are answered under one name, which can have only one handler: this one, while either is open.</summary>
static class StoreReplies
{
    const string Reply = "SCLogic_GetStoreInfoBack";

    public static void Ask(StoreKind store)
    {
        NetMgr.srvConn.msgDist.AddListener(Reply, MessageHead.Skipped(HandOn));
        GameMgr.Ask("CSLogic_GetStoreInfo", (int)store);
    }

    public static void Leave(StoreKind store)
    {
        if (store == StoreKind.Props ? VIPShopPanel.instance is null : ShopPanel.instance is null)
            NetMgr.srvConn.msgDist.DelListener(Reply, HandOn);
    }

    static void HandOn(ProtocolBytes proto)
    {
        var store = (StoreKind)proto.GetInt();
        if (store == StoreKind.Props)
            ShopPanel.instance?.ShowStore(proto);
        else if (store == StoreKind.Vip)
            VIPShopPanel.instance?.ShowStore(proto);
    }
}
