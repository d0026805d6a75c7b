namespace Marrowgate.Client;

/// <summary>
/// The title screen and everything up to the city: accounts, servers, roles. It lasts from the start of the program until
/// the game server lets the player in; one file for each theme.
/// </summary>
public sealed partial class LoginPanel : PanelBase<LoginPanel>
{
    Node RightPage = null!, BottomPage = null!, MainPage = null!, AccountLoginPage = null!, AccountRegisterPage = null!,
        FindAccountPage = null!, ResetPWDPage = null!, AuthenticationPage = null!, UserProtocolPage = null!,
        SelectServerPage = null!, SelectCountryPage = null!, XmlInfo = null!;

    public override void OnShowing()
    {
        var title = skin.Need<Image>("Title");
        title.Sprite = $"LogoAndIcon/{Root.instance.LanguageNum}";
        title.UseNaturalSize();
        FindPages();
        BinViewBtnOnClick();
        ListenToServers();
        HideOldPictures();
        Run(ShowLinks());
    }

    /// <summary>Their words come with the tables, which are read while the title shows.</summary>
    IEnumerator<Wait> ShowLinks()
    {
        RightPage.Alpha = BottomPage.Alpha = 0;
        while (Data.Instance.LanguageDic.Count == 0)
            yield return Wait.Frame;
        for (; RightPage.Alpha < 1; RightPage.Alpha += 4 * Clock.Frame)
        {
            BottomPage.Alpha = RightPage.Alpha;
            yield return Wait.Frame;
        }
        RightPage.Alpha = BottomPage.Alpha = 1;
    }

    void FindPages()
    {
        RightPage = skin.Need("RightPage");
        BottomPage = skin.Need("BottomPage");
        MainPage = skin.Need("MainPage");
        AccountLoginPage = skin.Need("AccountLoginPage");
        AccountRegisterPage = skin.Need("AccountRegisterPage");
        FindAccountPage = skin.Need("FindAccountPage");
        ResetPWDPage = skin.Need("ResetPWDPage");
        AuthenticationPage = skin.Need("AuthenticationPage");
        UserProtocolPage = skin.Need("UserProtocolPage");
        SelectServerPage = skin.Need("SelectServerPage");
        SelectCountryPage = skin.Need("SelectCountryPage");
        XmlInfo = skin.Need("XmlInfo");
    }

    void BinViewBtnOnClick()
    {
        BindAgreement();
        BindSignIn();
        BindAccount();
        BindRegistration();
        BindRecovery();
        BindIdentity();
        BindServerPage();
        BindBirthplaces();
    }

    void ListenToServers()
    {
        Listen("SendMyVersionBack", OnSendMyVersionBack);
        Listen("SCReviewTest", OnSCReviewTestBack);
        Listen("SCLogin", SCLoginBack);
        Listen("SCRegister", SCRegisterBack);
        Listen("SCAKeyRegister", SCAKeyRegisterBack);
        Listen("SCFindAccountBack", OnFindAccountBack);
        Listen("SCChangePassWordBack", OnChangePassWordBack);
        Listen("SCAuthentication", OnSCAuthenticationBack);
        Listen("SCRecentServerBack", OnRecentServerBack);
        Listen("SCGetAccountInfo", OnCrecentServerBack);
        Listen("SCLogic_CreatePlayer", OnCreatePlayerBack);
        Listen("SCRoleLogin", SCRoleLoginBack);
        Listen("SCLogic_OpenMainPanel", OpenMainPanelBack);
    }

    // ---- pages ----

    /// <summary>What lies over the pages, and the links at the edge of the screen, stay.</summary>
    public void PageClose()
    {
        foreach (var page in new[] { MainPage, SelectServerPage, AccountRegisterPage, AccountLoginPage, UserProtocolPage, SelectCountryPage, FindAccountPage, ResetPWDPage })
            page.Active = false;
    }

    /// <summary>The last one that was gone to.</summary>
    Node nowPage = null!;

    bool ShowsPage => nowPage is { Active: true };

    void GoTo(Node page)
    {
        PageClose();
        page.Active = true;
        nowPage = page;
    }

    static Button Bind(Node page, string name, Action action)
    {
        var button = page.Need<Button>(name);
        button.Clicked += action;
        return button;
    }

    static void Tip(string text) => GameMgr.Instance.XFTip(text);

    // ---- the start of the program ----

    /// <summary>pro is how far it is, from 0 to 1; a message with 0 has no bar.</summary>
    public void XMLInfoDes(string str, float pro)
    {
        XmlInfo.Active = true;
        XmlInfo.Need<Text>("Text").Content = str;
        XmlInfo.Need("Img").Active = XmlInfo.Need("Val").Active = pro != 0;
        XmlInfo.Need<Image>("Val").Fill = pro;
    }

    public void CloseXMLInfo() => XmlInfo.Active = false;

    public void ShowLoginPage() => Log.Note("打开的登录页面，并自动登录");
    public void ShowProgressBarInfo(string Title, string Info, float SlideVal, string SlideTXT) => Log.Note("显示登录面板进度条信息");
}
