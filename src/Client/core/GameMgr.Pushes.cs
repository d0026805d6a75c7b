namespace Marrowgate.Client;

public sealed partial class GameMgr
{
    /// <summary>
    /// The messages that the game manager hears from its first frame until a soft restart, whichever screen is open.
    /// Each theme's handlers stand in its own file.
    /// </summary>
    (string Name, MsgDistribution.Delegate Handler)[] Pushes =>
    [
        ("SCLogic_CloseWaitPanel", OnCloseWaitPanel),
        ("SCRoleKey", OnRoleKey),
    ];

    protected override void Started()
    {
        foreach (var (name, handler) in Pushes) NetMgr.srvConn.msgDist.AddListener(name, handler);
    }

    /// <summary>The game server has let the player in: from here on every frame goes under their own key.</summary>
    void OnRoleKey(ProtocolBytes proto)
    {
        proto.GetString();
        Data.Instance.ProtocolKey = proto.GetString();
        PanelMgr.instance.OpenPanel<LoadPanel>();

        var request = new ProtocolBytes("CSLogic_GetUserInfo");
        request.AddULong(Player.Instance.UserId);
        request.AddShort(Player.Instance.ZoneId);
        NetMgr.srvConn.Send(request);
    }

    void OnCloseWaitPanel(ProtocolBytes proto) => PayResultMgr.CloseWaitPanel();
}
