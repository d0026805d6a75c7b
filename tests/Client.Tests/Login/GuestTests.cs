using Marrowgate.Engine;
using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Client.Tests;

/// <summary>On the server inside the program, where nobody sees a console and a guest has all to lose.</summary>
public sealed class GuestTests : LoginRun
{
    public GuestTests() => ComeHome();

    /// <summary>A new start of the program, on other ports.</summary>
    void ComeHome()
    {
        NetMgr.srvConn.AppClose();
        server.Dispose();
        Serve(AnyPorts with { IsInside = true });
        StartOn(server);
    }

    static void StartOn(LocalServer chosen)
    {
        Ip_address.Setup = chosen.Setup;
        GameMgr.Instance.ResetLoadGame();
    }

    void BecomeGuest()
    {
        Tap("MainPage/OneKeyRegisterBtn");
        Tap("AccountLoginPage/LoginBtn");
        Until(() => Sees("SelectServerPage"));
    }

    [Fact]
    public void Who_switches_accounts_is_asked_for_one_and_can_return_as_the_guest()
    {
        BecomeGuest();
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        UntilInCity();
        SwitchAccount();
        Assert.Equal(0ul, Player.Instance.AccountsID);
        Tap("MainPage/OneKeyRegisterBtn");
        Until(() => Sees(FirstRole));
    }

    [Fact]
    public void A_guest_finds_the_old_city_after_another_server_and_another_account()
    {
        BecomeGuest();
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        Until(() => LoginPanel.instance is null);
        ulong ada = Player.Instance.UserId;

        using var abroad = new LocalServer(AnyPorts, Made, Path.Combine(folder, "abroad"), Assets, Log.Warning);
        StartOn(abroad);
        Until(() => Sees("MainPage"));
        Assert.Equal("", Typed("AccountLoginPage/InputPassword"));      // nothing was tried there
        BecomeGuest();

        ComeHome();
        Until(() => Sees(FirstRole));
        server.Game.Do(game => game.Accounts.Add("yunzhou", "open sesame"));
        Tap("SelectServerPage/ClosetBtn");
        LogIn("yunzhou", "open sesame");
        Tap("SelectServerPage/ClosetBtn");
        Tap("MainPage/OneKeyRegisterBtn");
        Tap(FirstRole);
        Until(() => LoginPanel.instance is null);
        Assert.Equal(ada, Player.Instance.UserId);
    }

    [Fact]
    public void A_guest_whom_the_server_has_forgotten_may_start_afresh()
    {
        BecomeGuest();
        Tap("SelectServerPage/ClosetBtn");
        StoredAccount.Guest.Store("guest00000000", "long gone");
        Tap("MainPage/OneKeyRegisterBtn");
        Until(() => Question is not null);
        Answer(yes: true);
        Tap("AccountLoginPage/LoginBtn");
        Until(() => Sees("SelectServerPage"));
    }

    [Fact]
    public void The_picture_of_a_new_account_lies_where_the_tip_says_for_its_owner_alone()
    {
        Tap("MainPage/OneKeyRegisterBtn");
        Until(() => Sees("Keepsake"));
        string path = Skin.Need<Text>("Keepsake/Path").Content;
        Assert.Equal(ScreenshotJpeg(), File.ReadAllBytes(path));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
        Tap("AccountLoginPage/LoginBtn");
        Until(() => !Sees("Keepsake"));
    }

    [Fact]
    public void The_code_for_a_new_account_is_told_on_the_screen()
    {
        Tap("MainPage/RegisterBtn");
        Type("AccountRegisterPage/InputAccount", "yunzhou_lord");
        Type("AccountRegisterPage/InputPassword", "open sesame");
        Type("AccountRegisterPage/InputPhone", "13800000000");
        Tap("AccountRegisterPage/GetYZMBtn");
        Until(() => Question is not null);
        string code = Question![^6..];
        Answer(yes: true);
        Type("AccountRegisterPage/InpuYZM", code);
        Tap("AccountRegisterPage/RegisterBtn");
        Until(() => Question?.Contains("yunzhou_lord") == true);
    }

    [Fact]
    public void A_page_that_is_opened_before_the_server_has_answered_stays()
    {
        Skin.Need<Button>("RightPage/FindAccountBtn").OnClick(stage.Mouse);
        Until(() => NetMgr.srvConn.isConn);
        NetMgr.srvConn.msgDist.DispatchMsgEvent(Welcome());
        Assert.True(Sees("FindAccountPage"));

        static ProtocolBytes Welcome()
        {
            var welcome = new ProtocolBytes("SendMyVersionBack");
            welcome.AddInt(0);
            return welcome;
        }
    }

    [Fact]
    public void A_found_account_stays_on_the_screen_until_it_is_read()
    {
        server.Game.Do(game => game.Accounts.Add("yunzhou_lord", Server.Password.Of("open sesame"), "13800000000"));
        Until(() => Sees("MainPage"));
        Tap("RightPage/FindAccountBtn");
        Type("FindAccountPage/InputPhone", "13800000000");
        Tap("FindAccountPage/GetYZMBtn");
        Until(() => Question is not null);
        string code = Question![^6..];
        Answer(yes: true);
        Type("FindAccountPage/InpuYZM", code);
        Tap("FindAccountPage/FindBtn");
        Until(() => Question?.Contains("yunzhou_lord") == true);
    }

    [Fact]
    public void A_stored_language_that_does_not_exist_gives_way_to_that_of_the_device()
    {
        Settings.Set("LanguageNum", 9);
        GameMgr.Instance.ResetLoadGame();
        Until(() => Sees("MainPage"));
        stage.Advance();
        Assert.Equal("Password", Skin.Need<Text>("AccountLoginPage/Lable2").Content);
    }
}
