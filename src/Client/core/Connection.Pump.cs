namespace Marrowgate.Client;

public sealed partial class Connection
{
    const string Disconnected = "{由于网络异常已与服务器断开连接}\n{请重新登录}";

    /// <summary>When the heartbeat's clock last started, and how many seconds it runs.</summary>
    double lastTickTime;
    readonly double heartBeatTime = 30;
    /// <summary>The dialog about a lost connection.</summary>
    TipssPanel? told;

    /// <summary>Runs every frame: handles messages, keeps the connection alive, and tells the player when it is lost.</summary>
    public void Update()
    {
        msgDist.Update();
        KeepAlive();
        if (msgDist.IsEmpty) TellFailures();
    }

    void KeepAlive()
    {
        if (isSocketConnect == NetHandleEvent.ConnectSuccess)
        {
            lastTickTime = Clock.Now;
            isSocketConnect = NetHandleEvent.None;
        }
        if (!isConn || Clock.Now - lastTickTime <= heartBeatTime) return;
        if (Current is { Socket.Connected: true }) Send(NetMgr.GetHeatBeatProtocol());
        lastTickTime = Clock.Now;
    }

    /// <summary>One dialog, however many things have failed. It waits for another question that is still open.</summary>
    void TellFailures()
    {
        var login = isSocketConnect == NetHandleEvent.ConnectFail;
        var game = isSocketGameConnect == NetHandleEvent.ConnectFail;
        if (!login && !game) return;
        if (TipssPanel.instance != null && TipssPanel.instance != told) return;

        isSocketConnect = isSocketGameConnect = NetHandleEvent.None;
        if (TipssPanel.instance != null) return;
        if (login) NetHandleListener.Instance.NetHandleListenerConnectFail("{连接服务器失败}");
        if (game) NetHandleListener.Instance.NetHandleListenerGateWayConnectFailFail("{连接服务器失败}");
        OpenTipssPanel(Disconnected);
        told = TipssPanel.instance;
    }

    void ConnectFail(string str) => PanelMgr.instance.OpenPanel_Res<TipssPanel>("", str, 4, new List<int>());

    /// <summary>Restart or quit. When a failed connect has opened the dialog already, it keeps that text.</summary>
    public void OpenTipssPanel(string str)
    {
        PanelMgr.instance.OpenPanel_Res<TipssPanel>("", str);
        TipssPanel.instance!.OnClickYes += YesBtn;
        TipssPanel.instance!.OnClickNo += NoBtn;
    }

    void YesBtn(object[] args)
    {
        if (TipssPanel.instance == null) return;
        TipssPanel.instance!.OnClickYes -= YesBtn;
        GameMgr.Instance.ResetLoadGame();
    }

    void NoBtn(object[] args)
    {
        if (TipssPanel.instance == null) return;
        TipssPanel.instance!.OnClickNo -= NoBtn;
        Close(1);
        Stage.Current.Host.Quit();
        TipssPanel.instance!.ClosePanel();
    }
}
