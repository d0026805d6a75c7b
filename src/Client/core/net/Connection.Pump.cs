namespace Marrowgate.Client;

public sealed partial class Connection
{
    public const string Disconnected = "{由于网络异常已与服务器断开连接}\n{请重新登录}";

    /// <summary>When the heartbeat's clock last started, and how many seconds it runs.</summary>
    double lastTickTime;
    readonly double heartBeatTime = 30;

    /// <summary>Runs every frame: handles messages, keeps the connection alive, and tells the player when it is lost.</summary>
    public void Update()
    {
        msgDist.Update();
        KeepAlive();
        WatchEnd();
        WatchFrame();
        WatchAnswers();
        WatchOrders();
        WatchPayments();
        TellFailures();
    }

    /// <summary>Whether a socket thread has raised this flag; takes it down.</summary>
    bool Take(ref NetHandleEvent flag, NetHandleEvent what)
    {
        lock (gate)
        {
            if (flag != what)
                return false;
            flag = NetHandleEvent.None;
            return true;
        }
    }

    void KeepAlive()
    {
        if (Take(ref isSocketConnect, NetHandleEvent.ConnectSuccess))
            lastTickTime = Clock.Now;
        if (!isConn || Clock.Now - lastTickTime <= heartBeatTime)
            return;
        if (Current is { Socket.Connected: true, HasHungUp: false } current)
            current.Send(NetMgr.GetHeatBeatProtocol());
        ExpectAnswer();     // who only looks on asks nothing else, and must hear of a dead line, too
        lastTickTime = Clock.Now;
    }

    /// <summary>
    /// A login server may hang up once it has told the roles, and a game server that lets nobody in. On the title screen that matters
    /// only to who waits for an answer, or sends something.
    /// </summary>
    void WatchEnd()
    {
        bool isAtTitle = LoginPanel.instance is not null && LoadPanel.instance is null;
        if (Current is { IsGame: true, HasHungUp: true } && !isAtTitle)
            GiveUp();
    }

    /// <summary>One dialog, however many things have failed, and after the messages that came before.</summary>
    void TellFailures()
    {
        lock (gate)
            if (isSocketConnect != NetHandleEvent.ConnectFail && isSocketGameConnect != NetHandleEvent.ConnectFail)
                return;
        if (!msgDist.IsEmpty)
            return;

        if (Take(ref isSocketConnect, NetHandleEvent.ConnectFail))
            NetHandleListener.Instance.NetHandleListenerConnectFail("{连接服务器失败}");
        if (Take(ref isSocketGameConnect, NetHandleEvent.ConnectFail))
            NetHandleListener.Instance.NetHandleListenerGateWayConnectFailFail("{连接服务器失败}");
        OpenTipssPanel(Disconnected);
    }

    void ConnectFail(string str) => OpenTipssPanel(str);

    /// <summary>Restart or quit. It takes the place of other questions; when it is open already, it keeps its text.</summary>
    public void OpenTipssPanel(string str)
    {
        if (TipssPanel.Open(TipssPanel.Matter.ConnectionLost, str) is not { } dialog)
            return;
        dialog.OnClickYes = YesBtn;
        dialog.OnClickNo = NoBtn;
    }

    static void YesBtn(object[] args) => GameMgr.Instance.ResetLoadGame();

    void NoBtn(object[] args)
    {
        Close(1);
        Stage.Current.Host.Quit();
        TipssPanel.instance?.ClosePanel();
    }
}
