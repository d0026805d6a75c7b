namespace Marrowgate.Client;

// From the login server to a game server, with a role or to create one, and back when that comes to nothing.
public sealed partial class LoginPanel
{
    /// <summary>The game server hasn't answered yet. Taps on other roles do nothing meanwhile.</summary>
    bool isEntering;
    /// <summary>The login server isn't connected: the player went on to a game server, or is only just coming back.</summary>
    bool hasLeftLogin;
    Button? chosenRole;

    void RoleOnClick(RoleInfo info, Button BtnObj)
    {
        if (isEntering)
            return;
        chosenRole = BtnObj;
        BtnObj.Interactable = false;
        Choose(info.AreaId);
        Player.Instance.UserId = info.RoleId;
        Enter(LongUser_event, "SCRoleLogin");
    }

    static void Choose(short AreaId)
    {
        Player.Instance.ZoneId = AreaId;
        Player.Instance.LastServer = Data.Instance.AllServerList[AreaId];
    }

    /// <summary>greet sends the first request, on the connection's own thread.</summary>
    void Enter(Action greet, string reply)
    {
        isEntering = hasLeftLogin = true;
        var connection = NetMgr.srvConn;
        ForgetGreetings(connection);
        connection.Connection_fun += greet;
        connection.Close(0);
        connection.Connect(Player.Instance.LastServer.IP, Player.Instance.LastServer.Port, 1);
        IfRefused(reply, StayHere);
        ExpectAnswer(() => !isEntering);        // who gets in leaves this screen
    }

    /// <summary>The game server has refused. The same or another role can be tried.</summary>
    void StayHere()
    {
        isEntering = false;
        JioinBtn.Interactable = true;
        if (chosenRole != null)
            chosenRole!.Interactable = true;
    }

    void ForgetGreetings(Connection connection)
    {
        connection.Connection_fun -= LongUser_event;
        connection.Connection_fun -= CreateUser_event;
    }

    /// <summary>The player chooses the account anew, so the stored one isn't logged in. The page comes back with the connection.</summary>
    void ReturnToLogin()
    {
        (isEntering, choosesAccount) = (false, true);
        PageClose();
        ForgetGreetings(NetMgr.srvConn);
        NetMgr.srvConn.Close(1);
        Root.instance.ConnectLoginServer();
    }

    // ---- on the connection's thread: they only read what was set before ----

    void LongUser_event()
    {
        NetMgr.srvConn.Connection_fun -= LongUser_event;
        SendRoleLogin();
    }

    /// <summary>Also for whoever starts in the city, without this screen.</summary>
    public static void SendRoleLogin()
    {
        var request = FirstRequest("CSRoleLogin");
        request.AddULong(Player.Instance.UserId);
        SendCredentials(request);
    }

    void CreateUser_event()
    {
        NetMgr.srvConn.Connection_fun -= CreateUser_event;
        var request = FirstRequest("CSCreatRoleInfo");
        request.AddString(Player.Instance.PlayerName);
        request.AddByte(Player.Instance.Regional);
        SendCredentials(request);
    }

    static ProtocolBytes FirstRequest(string name)
    {
        var request = new ProtocolBytes(name);
        request.AddShort(Player.Instance.ZoneId);
        request.AddULong(Player.Instance.AccountsID);
        return request;
    }

    static void SendCredentials(ProtocolBytes request)
    {
        request.AddString(Player.Instance.Account);
        request.AddString(Player.Instance.PassWord);
        request.AddString(Player.Instance.ChannelUid);
        NetMgr.srvConn.Send(request);
    }

    // ---- answers ----

    void SCRoleLoginBack(ProtocolBytes proto)
    {
        if (proto.GetInt() != -1)
            return;
        StayHere();
        Tip("{角色登录失败}");
    }

    /// <summary>The game server has sent everything: the loading screen can go on without this one.</summary>
    void OpenMainPanelBack(ProtocolBytes proto)
    {
        if (LoadPanel.instance is { } loading)
            loading.DateIsOk = true;
        CheckOrders();
        ClosePanel();
    }

    /// <summary>Purchases that were paid for but not delivered.</summary>
    static void CheckOrders()
    {
        switch ((PayChannel)Root.instance.AndriodPay)
        {
            case PayChannel.Google:
                GoogleMgr.GoogleOrderCheck();
                break;
            case PayChannel.Zoq:
                ZoqSdkMgr.RestorePurchases();
                break;
            case PayChannel.Huawei:
                HuaWeiMgr.ReplacementProcessing();
                break;
            case PayChannel.Samsung:
                SamsungMgr.SamsungOrderCheck();
                break;
        }
    }
}
