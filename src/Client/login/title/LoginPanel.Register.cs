namespace Marrowgate.Client;

// New accounts: with a phone number, in international builds without one, or as a guest.
public sealed partial class LoginPanel
{
    const string HiddenPassword = "●●●●●●●●";

    Button RegisterBtn = null!, OneKeyRegisterBtn = null!;
    /// <summary>The last login was that of the guest whom this device remembers.</summary>
    bool guestReturns;

    static string GuestKey => StoredAccount.OnThisServer("OneKeyRegister");

    void BindRegistration()
    {
        bool international = Root.instance.International;
        foreach (var name in new[] { "Lable3", "InputPhone", "GetYZMBtn", "InpuYZM", "Lable4" })
            AccountRegisterPage.Need(name).Active = !international;
        foreach (var name in new[] { "Lable5", "InputPassword2" })
            AccountRegisterPage.Need(name).Active = international;

        Bind(MainPage, "RegisterBtn", () => { if (HasAgreed()) GoTo(AccountRegisterPage); });
        OneKeyRegisterBtn = Bind(MainPage, "OneKeyRegisterBtn", PlayAsGuest);
        Bind(AccountRegisterPage, "CloseBtn", () => GoTo(MainPage));
        RegisterBtn = Bind(AccountRegisterPage, "RegisterBtn", international ? RegisterInternational : Register);
        if (!international)
            BindCode(AccountRegisterPage, "CSGetVerificationNum", phone => phone == "" ? "{手机号} {错误}" : null);
    }

    void Register()
    {
        if (Form(AccountRegisterPage, "CSRegister", ("InputAccount", "{请输入} {账号}"), ("InputPassword", "{请输入} {密码}"),
            ("InputPhone", "{请输入} {手机号}"), ("InpuYZM", "{请输入} {验证码}")) is { } request)
            SendRegistration(request, RegisterBtn, "SCRegister");
    }

    void RegisterInternational()
    {
        if (Form(AccountRegisterPage, "CSRegisterInternational", ("InputAccount", "{请输入} {账号}"), ("InputPassword", "{请输入} {密码}")) is not { } request)
            return;
        string repeated = AccountRegisterPage.Need<Input>("InputPassword2").Content;
        if (repeated == "")
            Tip("{请输入} {确认密码}");
        else if (repeated != AccountRegisterPage.Need<Input>("InputPassword").Content)
            Tip("{两次输入的密码不一致}");
        else
            SendRegistration(request, RegisterBtn, "SCRegister");
    }

    /// <summary>A device has one guest on each server, and this is the way back to them.</summary>
    void PlayAsGuest()
    {
        if (!HasAgreed() || guestReturns && !LoginBtn.Interactable)
            return;
        if (Root.instance.IsTest || !Settings.Has(GuestKey))
            RegisterGuest();
        else if (StoredAccount.Guest.Read() is var (account, password))
        {
            LoginAs(account, password);
            guestReturns = true;
        }
        else
            TipssPanel.Ask("{该设备已进行过游客注册,请查看您的相册}\n{要以新的游客身份重新开始吗？}", RegisterGuest);
    }

    /// <summary>A server that has forgotten its guest would else refuse this button for ever.</summary>
    void OfferAnotherGuest()
    {
        if (guestReturns)
            TipssPanel.Ask("{服务器不接受本机的游客账号}\n{要以新的游客身份重新开始吗？}", RegisterGuest);
    }

    void RegisterGuest() => SendRegistration(new ProtocolBytes("CSAKeyRegister"), OneKeyRegisterBtn, "SCAKeyRegister");

    /// <summary>The server also wants to know where the player comes from.</summary>
    void SendRegistration(ProtocolBytes request, Button button, string reply)
    {
        request.AddByte(Function.Instance.GetNowPlatform());
        request.AddString(Data.Instance.PackageChannelText);
        SendAndWait(request, button, reply);
    }

    // ---- answers ----

    void SCRegisterBack(ProtocolBytes proto)
    {
        int result = proto.GetInt();
        if (result == -1)
            Log.Note("注册失败！");
        if (result != 0)
            return;

        string account = proto.GetString();
        StoredAccount.Last.Store(account, proto.GetString());
        // The player knows the password; others may see the screen, and the picture of it.
        TipssPanel.Ask($"{{注册成功}}\n{{账号}}：{Text.Literal(account)}\n{{密码}}：{HiddenPassword}", yes: EnterGame, no: EnterGame);
        TipssPanel.instance?.ShowYesBtn();      // either answer would go on to the game
        SaveScreenCapture();
        PageClose();
    }

    /// <summary>Nobody has seen this password yet, so here it is shown, until the player types another one.</summary>
    void SCAKeyRegisterBack(ProtocolBytes proto)
    {
        if (proto.GetByte() != 1)
            return;

        string account = proto.GetString(), password = proto.GetString();
        if (!Root.instance.IsTest)
        {
            Settings.Set(GuestKey, 1);
            StoredAccount.Guest.Store(account, password);
        }
        StoredAccount.Last.Store(account, password);
        if (!MainPage.Active)
            return;     // the player is typing elsewhere by now; the same button leads to the guest
        GoTo(AccountLoginPage);
        InputAccount.Content = account;
        InputPassword.Content = password;
        InputPassword.Password = false;
        AccountLoginPage.Need("GuestHint").Active = true;
        InputAccount.IsDraft = InputPassword.IsDraft = true;        // a key would erase what the player is to note down
        InputPassword.Changed += HideAgain;
        SaveScreenCapture();

        void HideAgain(string typed)
        {
            InputPassword.Password = true;
            AccountLoginPage.Need("GuestHint").Active = false;
            InputAccount.IsDraft = InputPassword.IsDraft = false;
            InputPassword.Changed -= HideAgain;
        }
    }
}
