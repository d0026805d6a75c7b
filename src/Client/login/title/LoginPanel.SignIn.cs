/*
 * Decides which ways to sign in the title screen offers, and starts the chosen one. Outside
 * international builds BindSignIn only hides the choice; otherwise ShowChannel sorts the buttons
 * for the channel, and each is bound to OtherLogin by its index. OtherLogin calls the platform and
 * bars the buttons through BtnIE.
 */
namespace Marrowgate.Client;

// Signing in through a platform: only in international builds, and each channel has its own buttons.
public sealed partial class LoginPanel
{
    /// <summary>
    /// Paths below MainPage: Google becomes SelectLoginImg/LoginBtnGroup/GPLoginBtn. Zoq and
    /// ZoqSign lie outside Choice, so hiding it leaves them as they are.
    /// </summary>
    const string Choice = "SelectLoginImg", Group = Choice + "/LoginBtnGroup/", Google = Group + "GPLoginBtn",
        Apple = Group + "IOSLoginBtn", Huawei = Group + "HWLoginBtn", Zoq = "ZoqLoginBtn", ZoqSign = "ChannelImg";

    /// <summary>In the order in which <see cref="OtherLogin"/> numbers them.</summary>
    static readonly string[] SignInButtons = [Group + "MyLoginBtn", Google, Apple, Huawei, Zoq];

    void BindSignIn()
    {
        bool international = Root.instance.International;
        RightPage.Active = BottomPage.Active = !international;
        if (!international)
        {
            MainPage.Need(Choice).Active = false;
            return;
        }
        ShowChannel();
        Bind(MainPage, Choice, () => MainPage.Need(Choice).Active = false);
        for (int i = 0; i < SignInButtons.Length; i++)
        {
            // A for loop has one i for all its lambdas; without this copy, a click would pass 5,
            // the value after the loop.
            int val = i;
            Bind(MainPage, SignInButtons[i], () => OtherLogin(val));
        }
    }

    /// <summary>
    /// The first matching arm wins, so iOS ignores AndriodPay: even with 5, Zoq is hidden there.
    /// Channels not named keep what the skin shows.
    /// </summary>
    void ShowChannel()
    {
        (string[] hidden, string[] shown) = (Platform.Current.Kind == PlatformKind.Ios, Root.instance.AndriodPay) switch
        {
            (true, _) => ([Huawei, ZoqSign, Zoq], []),
            (_, 4 or 7) => ([Huawei, Apple, ZoqSign, Zoq], []),
            (_, 5) => (["LoginBtn", "RegisterBtn"], [ZoqSign, Zoq]),
            (_, 6) => ([Google, Apple, ZoqSign, Zoq], []),
            _ => ((string[])[], (string[])[]),
        };
        foreach (var name in hidden)
            MainPage.Need(name).Active = false;
        foreach (var name in shown)
            MainPage.Need(name).Active = true;
    }

    /// <summary>0 an account of the game's own, 1 Google, 2 Apple, 3 Huawei, 4 Zoq.</summary>
    public void OtherLogin(int val)
    {
        if (val == 0)
            GoTo(AccountLoginPage);
        if (val == 1)
            GoogleMgr.GoogleSingIn();
        if (val == 3)
            HuaWeiMgr.HuaWeiLogin();
        if (val == 4)
            ZoqSdkMgr.InitializeZoq();
        if (val > 0)
            Run(BtnIE());
    }

    public void LogoutGoogle() { }

    /// <summary>Keeps the platform from being asked again while it answers.</summary>
    IEnumerator<Wait> BtnIE()
    {
        SetSignIn(usable: false);
        // A fixed wait: the buttons return even if no answer has come.
        yield return Wait.Seconds(5);
        SetSignIn(usable: true);
    }

    /// <summary>
    /// Changes Interactable, not Active, so buttons that ShowChannel hid stay hidden after the
    /// wait.
    /// </summary>
    void SetSignIn(bool usable)
    {
        foreach (var name in SignInButtons)
            MainPage.Need<Button>(name).Interactable = usable;
    }
}
