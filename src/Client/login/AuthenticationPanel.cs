namespace Marrowgate.Client;

/// <summary>A game server wants to know who the player is. Each opening allows one try.</summary>
public sealed class AuthenticationPanel : PanelBase<AuthenticationPanel>
{
    Button AuthenticationBtn = null!;

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        AuthenticationBtn = skin.Need<Button>("AuthenticationBtn");
        AuthenticationBtn.Clicked += Authenticate;
        Listen("SCLogin_Authentication", OnAnswer);
    }

    void Authenticate()
    {
        string name = skin.Need<Input>("InputName").Content, number = skin.Need<Input>("InputNumber").Content;
        if (name == "")
            GameMgr.Instance.XFTip("{请输入名称}");
        else if (!IdentityCardVerify.Instance.IsValid(number))
            GameMgr.Instance.XFTip("{请输入正确的身份证号码}");
        else
            Send(name, number);
    }

    void Send(string name, string number)
    {
        AuthenticationBtn.Interactable = false;
        bool inGame = MainPanel.instance is not null;
        var request = new ProtocolBytes(inGame ? "CSLogin_GameAuthentication" : "CSAuthentication");
        request.AddULong(inGame ? Player.Instance.UserId : Player.Instance.AccountsID);
        request.AddString(name);
        request.AddString(number);
        NetMgr.srvConn.Send(request);
    }

    void OnAnswer(ProtocolBytes proto)
    {
        if (proto.GetInt() != 0)
            ClosePanel();
    }
}
