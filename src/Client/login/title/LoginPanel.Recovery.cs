/*
 * Leads from the main page to two forms, one to find an account and one to set a new password.
 * Each form first has a code sent through BindCode, then Form gathers the fields and SendAndWait
 * sends them. A found account leads back to the main page, while a changed password goes straight
 * on into the game.
 */
namespace Marrowgate.Client;

// Lost accounts and forgotten passwords: the phone number helps.
public sealed partial class LoginPanel
{
    Button FindBtn = null!, ChangeBtn = null!;

    void BindRecovery()
    {
        Bind(RightPage, "FindAccountBtn", () => LeaveFor(FindAccountPage));
        Bind(RightPage, "ResetPWDBtn", () => LeaveFor(ResetPWDPage));
        Bind(FindAccountPage, "CloseBtn", () => GoTo(MainPage));
        Bind(ResetPWDPage, "CloseBtn", () => GoTo(MainPage));
        FindBtn = Bind(FindAccountPage, "FindBtn", FindAccount);
        ChangeBtn = Bind(ResetPWDPage, "ChangeBtn", ChangePassword);
        BindCode(FindAccountPage, "CSFindAccountVerificationNum", phone => phone.Length < 11 ? "{手机号长度错误}" : null);
        BindCode(ResetPWDPage, "CSChangePassWordVerificationNum", phone => phone == "" ? "{手机号长度错误}" : null);
    }

    void LeaveFor(Node page)
    {
        choosesAccount = true;      // the login server may answer only now, and must leave them on this page
        GoTo(page);
        CannelLogin();
    }

    void FindAccount()
    {
        // The phone has no question, so an empty one is sent as it is; an empty code stops the
        // request and shows its question.
        if (Form(FindAccountPage, "CSFindAccount", ("InputPhone", null), ("InpuYZM", "{请输入} {验证码}")) is { } request)
            SendAndWait(request, FindBtn, "SCFindAccountBack");
    }

    void OnFindAccountBack(ProtocolBytes proto)
    {
        if (proto.GetInt() == 1)
            GoTo(MainPage);
    }

    void ChangePassword()
    {
        if (Form(ResetPWDPage, "CSChangePassWord", ("InputAccount", "{请输入原账号}"), ("InputPassword", "{请输入新密码}"),
            ("InputPhone", "{请输入手机号}"), ("InpuYZM", "{请输入验证码}")) is { } request)
            SendAndWait(request, ChangeBtn, "SCChangePassWordBack");
    }

    void OnChangePassWordBack(ProtocolBytes proto)
    {
        // Any other result leaves the page open with what was typed.
        if (proto.GetInt() != 1)
            return;
        string account = proto.GetString();
        // The message carries the account and then the password. They replace the stored last
        // login before EnterGame is called.
        StoredAccount.Last.Store(account, proto.GetString());
        PageClose();
        EnterGame();
    }
}
