/*
 * Sends the player's name and identity number to the login server and shows whether they were
 * accepted. Authenticate checks the fields first, and SendAndWait keeps the button off until
 * OnSCAuthenticationBack has its answer.
 */
namespace Marrowgate.Client;

// The identity page: some servers want to know who a player is.
public sealed partial class LoginPanel
{
    Button AuthenticationBtn = null!;

    void BindIdentity()
    {
        Bind(RightPage, "CertificationBtn", () =>
        {
            AuthenticationPage.Active = true;
            CannelLogin();
        });
        Bind(AuthenticationPage, "CloseBtn", () => AuthenticationPage.Active = false);
        AuthenticationBtn = Bind(AuthenticationPage, "AuthenticationBtn", Authenticate);
    }

    void Authenticate()
    {
        string name = AuthenticationPage.Need<Input>("InputName").Content, number = AuthenticationPage.Need<Input>("InputNumber").Content;
        // The number is checked before the name, so only one tip shows at a time and nothing is
        // sent while either is wrong.
        if (!IdentityCardVerify.Instance.IsValid(number))
            Tip("{请输入正确的身份证号码}");
        else if (name == "")
            Tip("{请输入名称}");
        else
        {
            var request = new ProtocolBytes("CSAuthentication");
            request.AddULong(Player.Instance.AccountsID);
            request.AddString(name);
            request.AddString(number);
            SendAndWait(request, AuthenticationBtn, "SCAuthentication");
        }
    }

    void OnSCAuthenticationBack(ProtocolBytes proto)
    {
        // Only 1 counts as accepted. After any other value the page stays open, so the player can
        // correct the fields and try again.
        bool accepted = proto.GetInt() == 1;
        Tip(accepted ? "{身份验证成功}" : "{身份验证失败}");
        if (!accepted)
            return;
        // Hiding the button as well as the page closes the way back to a check that is already
        // passed.
        RightPage.Need("CertificationBtn").Active = AuthenticationPage.Active = false;
        AuthenticationPanel.instance?.ClosePanel();
    }
}
