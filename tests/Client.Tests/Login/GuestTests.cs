/*
 * Tests guest accounts and the account pages on a server that is marked as inside the program.
 * ComeHome is the heart of it: it ends connection and server, serves again from the same folder
 * and restarts the client, so what either side has stored must carry over. BecomeGuest goes as far
 * as the choice of servers. Some tests hand the client messages made by hand, to fix the moment at
 * which an answer arrives.
 */
using Marrowgate.Engine;
using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Client.Tests;

/// <summary>On the server inside the program, where nobody sees a console and a guest has all to lose.</summary>
public sealed class GuestTests : LoginRun
{
    /// <summary>
    /// The base class has already started a server that is not marked as inside; this replaces it
    /// before a test begins.
    /// </summary>
    public GuestTests() => ComeHome();

    /// <summary>A new start of the program, on other ports.</summary>
    void ComeHome()
    {
        // The order matters: the old server has to let go of its folder before the new one opens
        // the same one, and the client restarts last, when there is something to connect to.
        NetMgr.srvConn.AppClose();
        server.Dispose();
        Serve(AnyPorts with { IsInside = true });
        StartOn(server);
    }

    static void StartOn(LocalServer chosen)
    {
        // Set before the restart, as the login that follows reads from here where to connect.
        Ip_address.Setup = chosen.Setup;
        GameMgr.Instance.ResetLoadGame();
    }

    void BecomeGuest()
    {
        // This button fills in a name and password for the guest, so the login needs no typing.
        Tap("MainPage/OneKeyRegisterBtn");
        Tap("AccountLoginPage/LoginBtn");
        Until(() => Sees("SelectServerPage"));
    }

    [Theory]
    [InlineData("MainPage/OneKeyRegisterBtn")]
    [InlineData("MainPage/LoginBtn", "AccountLoginPage/LoginBtn")]      // nothing need be typed again
    public void Who_switches_accounts_is_asked_for_one_and_can_return(params string[] way)
    {
        BecomeGuest();
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        UntilInCity();
        SwitchAccount();
        // Switching has to forget the account in memory, while the guest's name and password stay
        // stored; otherwise the way back would not lead to the old role.
        Assert.Equal(0ul, Player.Instance.AccountsID);
        foreach (string button in way)
            Tap(button);
        Until(() => Sees(FirstRole));
    }

    [Fact]
    public void A_key_erases_nothing_that_a_new_guest_is_to_note_down()
    {
        const string account = "AccountLoginPage/InputAccount";
        Tap("MainPage/OneKeyRegisterBtn");
        // The test is about a focused field, so it has to wait for the focus as well as the page.
        Until(() => Sees("AccountLoginPage") && Skin.Need<Input>(account).Focused);
        string name = Typed(account);
        // Typed straight into the stage, because the helper Type selects everything first and
        // would hide the very loss this test looks for.
        stage.Type("x");
        stage.Advance();
        Assert.Equal(name + "x", Typed(account));
    }

    [Fact]
    public void A_guest_finds_the_old_city_after_another_server_and_another_account()
    {
        BecomeGuest();
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        Until(() => LoginPanel.instance is null);
        ulong ada = Player.Instance.UserId;

        // A second server with a folder of its own. The field server still means the first one, so
        // ComeHome below ends that and leaves this one running until the test is over.
        using var abroad = new LocalServer(AnyPorts, Made, Path.Combine(folder, "abroad"), Assets, Log.Warning);
        StartOn(abroad);
        Until(() => Sees("MainPage"));
        Assert.Equal("", Typed("AccountLoginPage/InputPassword"));      // nothing was tried there
        BecomeGuest();

        ComeHome();
        // No button is pressed after the restart: the stored guest of this server is logged in by
        // itself.
        Until(() => Sees(FirstRole));
        server.Game.Do(game => game.Accounts.Add("yunzhou", "open sesame"));
        Tap("SelectServerPage/ClosetBtn");
        LogIn("yunzhou", "open sesame");
        // Logging in with a named account in between must not overwrite the stored guest, who is
        // asked for right after.
        Tap("SelectServerPage/ClosetBtn");
        Tap("MainPage/OneKeyRegisterBtn");
        Tap(FirstRole);
        Until(() => LoginPanel.instance is null);
        Assert.Equal(ada, Player.Instance.UserId);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_guest_whom_the_server_has_forgotten_may_start_afresh(bool hearsOtherNews)
    {
        BecomeGuest();
        if (hearsOtherNews)
            server.Game.Do(game =>
            {
                // Takes out the server's handler for the login and puts one in its place that
                // sends a tip before the real answer. The client must not take the tip for the
                // verdict on the guest.
                var answer = game.RequestsAtLogin.Forget("CSLogin")!;
                game.RequestsAtLogin.OnSession("CSLogin", (session, request) =>
                {
                    session.Tip("{维护}");
                    answer(session, request);
                });
            });
        Tap("SelectServerPage/ClosetBtn");
        // Swaps the stored guest for one that this server doesn't know. The login then fails, and
        // the client has to offer a new guest instead of trying the old one again.
        StoredAccount.Guest.Store("guest00000000", "long gone");
        Tap("MainPage/OneKeyRegisterBtn");
        Until(() => Question is not null);
        Answer(yes: true);
        Tap("AccountLoginPage/LoginBtn");
        Until(() => Sees("SelectServerPage"));
    }

    [Fact]
    public void The_picture_of_an_account_can_only_be_read_by_the_game()
    {
        const string old = "Marrowgate_20260102030405.jpg";
        string shown = Path.Combine(DataFolder, "accounts", old), hidden = Path.Combine(DataFolder, "protected");
        // Leaves a picture in the open folder as an earlier run would, so that the next start has
        // something to move.
        WholeFile.Write(shown, [1, 2, 3]);
        ComeHome();
        Tap("MainPage/OneKeyRegisterBtn");
        Until(() => Sees("AccountLoginPage"));
        stage.Advance();

        // The open folder has to go altogether, while its picture can still be read under the old
        // name through Secrets.
        Assert.False(Directory.Exists(Path.GetDirectoryName(shown)));
        Assert.Equal([1, 2, 3], Secrets.Read(old)!);
        // Besides the moved picture there must be exactly one more, that of the new guest. Its
        // name isn't known beforehand, so it is found by leaving out the old one.
        string name = Path.GetFileName(Assert.Single(Directory.GetFiles(hidden, "*.jpg"), path => !path.EndsWith(old)));
        Assert.Equal(ScreenshotJpeg(), Secrets.Read(name)!);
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
        // The code is the last six characters of the question, so its wording may change as long
        // as it ends with the code.
        string code = Question![^6..];
        Answer(yes: true);
        Type("AccountRegisterPage/InpuYZM", code);
        Tap("AccountRegisterPage/RegisterBtn");
        Until(() => Question?.Contains("yunzhou_lord") == true);
    }

    [Fact]
    public void A_page_that_is_opened_before_the_server_has_answered_stays()
    {
        // Calls the button directly, since Tap would first wait until it is visible and so miss
        // the time before the server's answer.
        Skin.Need<Button>("RightPage/FindAccountBtn").OnClick(stage.Mouse);
        Until(() => NetMgr.srvConn.isConn);
        // Plays the server's answer to the version by hand once the connection stands. It would
        // normally bring up a page, but must not push aside the one just opened.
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
    public void A_late_answer_for_the_guest_leaves_the_words_for_another_account_alone()
    {
        Tap("MainPage/RegisterBtn");
        Type("AccountRegisterPage/InputAccount", "yun");
        // An answer to a guest's registration that comes while another name is half typed. The
        // rest of the name must still reach the same field, so both text and focus have to
        // survive.
        var late = new ProtocolBytes("SCAKeyRegister");
        late.AddByte(1);
        late.AddString("guest00000000");
        late.AddString("made up");
        NetMgr.srvConn.msgDist.DispatchMsgEvent(late);
        stage.Advance();
        stage.Type("zhou");
        stage.Advance();
        Assert.Equal(("yunzhou", ""), (Typed("AccountRegisterPage/InputAccount"), Typed("AccountLoginPage/InputAccount")));
    }

    [Fact]
    public void Found_accounts_stay_on_the_screen_until_they_are_read()
    {
        server.Game.Do(game =>
        {
            game.Accounts.Add("yunzhou_lord", "open sesame", "13800000000");
            // Both accounts have the same phone number, and one message must name them both.
            game.Accounts.Add("yunzhou_lady", "open sesame", "13800000000");
        });
        Until(() => Sees("MainPage"));
        Tap("RightPage/FindAccountBtn");
        Find("13911111111");
        Until(() => IsTold("没有账号"));

        stage.Advance(Connection.Patience * 4);       // the button gives a new code only after a minute
        Find("13800000000");
        Until(() => Question?.Contains("yunzhou_lord") == true && Question.Contains("yunzhou_lady"));

        void Find(string phone)
        {
            // No question may be open when this begins, or the wait ends at once and the end of
            // the old text is taken for the code.
            Type("FindAccountPage/InputPhone", phone);
            Tap("FindAccountPage/GetYZMBtn");
            Until(() => Question is not null);
            string code = Question![^6..];
            Answer(yes: true);
            Type("FindAccountPage/InpuYZM", code);
            Tap("FindAccountPage/FindBtn");
        }
    }

    [Fact]
    public void A_stored_language_that_does_not_exist_gives_way_to_that_of_the_device()
    {
        Settings.Set("LanguageNum", 9);
        // The language is read again at a restart, so the setting has to be in place before it.
        GameMgr.Instance.ResetLoadGame();
        Until(() => Sees("MainPage"));
        stage.Advance();
        // The expected word is English, so the result rests on the language that the device
        // reports.
        Assert.Equal("Password", Skin.Need<Text>("AccountLoginPage/Lable2").Content);
    }
}
