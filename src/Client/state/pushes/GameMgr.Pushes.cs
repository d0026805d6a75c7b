namespace Marrowgate.Client;

public sealed partial class GameMgr
{
    /// <param name="Whole">The handler takes the message from its start: it needs the id there, or there is none. All others begin behind the head.</param>
    internal readonly record struct Push(string Name, MsgDistribution.Delegate Handler, bool Whole = false);

    /// <summary>
    /// The messages that the game manager hears from its first frame until a soft restart, whichever screen is open.
    /// Each theme lists its own, beside their handlers.
    /// </summary>
    internal Push[] Pushes =>
    [
        .. BattlePushes, .. BuildingPushes, .. ChatPushes, .. HeroPushes, .. ListPushes, .. MailPushes,
        .. OrderPushes, .. OtherPushes, .. PropPushes, .. EntryPushes, .. QuestionPushes, .. SoldierPushes,
        .. TaskPushes, .. TimerPushes, .. UnionPushes, .. ValuePushes,
    ];

    Push[] EntryPushes =>
    [
        new("SCRoleKey", OnRoleKey),
        new("SCLogic_CloseWaitPanel", OnCloseWaitPanel, Whole: true),
    ];

    protected override void Started()
    {
        foreach (var (name, handler, whole) in Pushes)
            NetMgr.srvConn.msgDist.AddLastingListener(name, whole ? handler : MessageHead.Skipped(handler));
    }

    /// <summary>The game server has let the player in: from here on every frame goes under their own key.</summary>
    void OnRoleKey(ProtocolBytes proto)
    {
        Data.Instance.ProtocolKey = proto.GetString();
        PanelMgr.instance.OpenPanel<LoadPanel>();

        var request = Request("CSLogic_GetUserInfo");
        request.AddShort(Me.ZoneId);
        NetMgr.srvConn.Send(request);
    }

    void OnCloseWaitPanel(ProtocolBytes proto) => PayResultMgr.CloseWaitPanel();
}
