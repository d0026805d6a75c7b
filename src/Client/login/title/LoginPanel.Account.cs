namespace Marrowgate.Client;

// Logging in with an account: by itself at the start, or by hand.
public sealed partial class LoginPanel
{
    Input InputAccount = null!, InputPassword = null!;
    Button LoginBtn = null!;
    /// <summary>The player may type on before the answer comes.</summary>
    (string Account, string Password) sent = ("", "");
    bool hasHeardWhy;
    /// <summary>The player has cancelled a login, looks for an account or switches accounts: from now on they choose themselves who logs in.</summary>
    bool choosesAccount;

    void BindAccount()
    {
        InputAccount = AccountLoginPage.Need<Input>("InputAccount");
        InputPassword = AccountLoginPage.Need<Input>("InputPassword");
        LoginBtn = Bind(AccountLoginPage, "LoginBtn", Login);
        Bind(AccountLoginPage, "CloseBtn", () => GoTo(MainPage));
        Bind(MainPage, "LoginBtn", OpenLogin);
    }

    void OpenLogin()
    {
        if (!HasAgreed())
            return;
        if (Root.instance.International)
            MainPage.Need(Choice).Active = true;
        else
            GoTo(AccountLoginPage);
    }

    /// <summary>
    /// For one who has come to switch accounts: the stored one would lead straight back to the same lords. It stands in the form, for who
    /// has only missed another button.
    /// </summary>
    public void AskForAccount()
    {
        (choosesAccount, nowPage) = (true, MainPage);
        if (StoredAccount.Last.Read() is var (account, password))
            FillIn(account, password);
    }

    // ---- to the login server ----

    void OnSendMyVersionBack(ProtocolBytes proto)
    {
        hasLeftLogin = false;
        if (proto.GetInt() != 0)
            NetMgr.srvConn.OpenTipssPanel("{服务器不接受当前游戏版本，请更新游戏}");
        else if (choosesAccount)
            GoTo(nowPage);
        else
            EnterGame();
    }

    /// <summary>Logs the stored account in; without one the player chooses.</summary>
    public void EnterGame()
    {
        if (HasAgreed() && StoredAccount.Last.Read() is var (account, password))
            LoginAs(account, password);
        else
            GoTo(MainPage);
    }

    void LoginAs(string account, string password)
    {
        FillIn(account, password);
        SendLogin();
    }

    void FillIn(string account, string password) => (InputAccount.Content, InputPassword.Content) = (account, password);

    void Login()
    {
        if (!HasAgreed())
            return;
        bool isMistyped = InputAccount.Content.Length is < 6 or > 16;
        var doubtful = isMistyped ? InputAccount : InputPassword;       // it may be refused, and is then typed anew
        Stage.Current.Focus = doubtful;
        if (isMistyped)
            Tip("{账号长度错误(6~16位)}");
        else if (InputPassword.Content.Length is < 6 or > 16)
            Tip("{密码长度错误(6~16位)}");
        else
            SendLogin();
    }

    void SendLogin()
    {
        (sent, guestReturns) = ((InputAccount.Content, InputPassword.Content), false);
        var request = new ProtocolBytes("CSLogin");
        request.AddString(sent.Account);
        request.AddString(sent.Password);
        request.AddByte(Function.Instance.GetNowPlatform());
        SendAndWait(request, LoginBtn, "SCLogin");
        IfRefused("SCLogin", EndLogin);
        StopRoutine(nameof(SayWhy));
        hasHeardWhy = false;
        NetMgr.srvConn.msgDist.Await("SCLogic_ErrorTip", _ => hasHeardWhy = true);
    }

    void SCLoginBack(ProtocolBytes proto)
    {
        int result = proto.GetInt();
        if (result is 0 or 1 or -2)
            Player.Instance.AccountsID = proto.GetULong();
        var CertificationBtn = RightPage.Need("CertificationBtn");
        switch (result)
        {
            case 0:
                PageClose();
                StoredAccount.Last.Store(sent.Account, sent.Password);
                CertificationBtn.Active = false;
                ExpectPage();
                break;
            case 1:     // the server wants to know who the player is
                AuthenticationPage.Active = CertificationBtn.Active = true;
                StoredAccount.Last.Store(sent.Account, sent.Password);
                break;
            case -2:    // it still waits for that
                GoTo(MainPage);
                CertificationBtn.Active = true;
                break;
            case -1:
                OfferAnotherGuest();
                Run(SayWhy(), nameof(SayWhy));
                break;
        }
        if (result != 0)
            EndLogin();
    }

    /// <summary>A server may say so itself, before its answer or after it. From one that doesn't, the form would look as if nothing had happened.</summary>
    IEnumerator<Wait> SayWhy()
    {
        yield return Wait.Seconds(1);
        if (!hasHeardWhy && TipssPanel.instance is null)
            Tip("{账号或密码错误}");
    }

    /// <summary>Who typed a wrong password can correct it. A login by itself has no page to stay on.</summary>
    void EndLogin()
    {
        if (!ShowsPage)
            GoTo(MainPage);
    }

    // ---- away from it ----

    /// <summary>Logs out. Whoever has gone on to a game server by now comes back to the login server.</summary>
    public void CannelLogin()
    {
        hasLeftLogin |= NetMgr.srvConn.HasHungUp;
        if (!hasLeftLogin && Player.Instance.AccountsID != 0)
        {
            var request = new ProtocolBytes("CSQuitLogin");
            request.AddULong(Player.Instance.AccountsID);
            NetMgr.srvConn.Send(request);
        }
        Data.Instance.ProtocolKey = "";
        if (hasLeftLogin)
            ReturnToLogin();
    }

    /// <summary>Another login server is to be asked.</summary>
    void OnSCReviewTestBack(ProtocolBytes proto)
    {
        string host = proto.GetString();
        TipssPanel.Close(TipssPanel.Matter.ConnectionLost);     // the one before may have refused this version
        NetMgr.srvConn.Connect(host, proto.GetInt(), 0);
        ExpectPage();
    }
}
