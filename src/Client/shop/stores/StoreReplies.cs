namespace Marrowgate.Client;

/// <summary>The prop store and the VIP shop are answered under one name, which can have only one handler: this one, while either is open.</summary>
static class StoreReplies
{
    const string Reply = "SCLogic_GetStoreInfoBack";

    /// <summary>The open stores, and those that wait for an answer. Who asked last stands last.</summary>
    static readonly List<StoreKind> open = [], waiting = [];

    public static void Ask(StoreKind store)
    {
        Forget(store);
        open.Add(store);
        waiting.Add(store);
        NetMgr.srvConn.msgDist.AddListener(Reply, MessageHead.Skipped(HandOn));
        GameMgr.Ask("CSLogic_GetStoreInfo", (int)store);
    }

    public static void Leave(StoreKind store)
    {
        Forget(store);
        if (open.Count == 0)
            NetMgr.srvConn.msgDist.DelListener(Reply, HandOn);
    }

    static void Forget(StoreKind store)
    {
        open.Remove(store);
        waiting.Remove(store);
    }

    /// <summary>Not every server writes the store's number into its answer. It only tells apart two that wait at once.</summary>
    static void HandOn(ProtocolBytes proto)
    {
        var number = (StoreKind)proto.GetInt();
        var asked = waiting.Count > 0 ? waiting : open;
        var store = asked.Contains(number) ? number : asked[^1];
        waiting.Remove(store);
        if (store == StoreKind.Props)
            ShopPanel.instance?.ShowStore(proto);
        else
            VIPShopPanel.instance?.ShowStore(proto);
    }
}
