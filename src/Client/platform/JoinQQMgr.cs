namespace Marrowgate.Client;

/// <summary>Joining the players' chat group: the server knows its key, the phone opens it.</summary>
public static class JoinQQMgr
{
    public static void SendJoinQQ()
    {
        var request = GameMgr.Request("CSLogic_JoinQQ");
        request.AddByte(Function.Instance.GetNowPlatform());
        NetMgr.srvConn.Send(request);
    }

    public static void AndroidJoinQQGroup(string key)
    {
        if (key == "" || Platform.Current.Kind != PlatformKind.Android)
            return;
        Log.Note("进入平台加群测试");
        AlipayMgr.jo.Call("JoinQQGroup", key);
    }

    /// <summary>There is no way to open it there.</summary>
    public static void IosJoinQQGroup(string groupUin, string key) { }
}
