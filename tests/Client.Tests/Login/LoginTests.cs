/*
 * Plays whole sessions of the client against a running server, by tapping and typing on skin nodes
 * that are named by their paths and waiting with Until for what the screen or the connection
 * should show next. Most tests prepare accounts or roles inside server.Game.Do, log in, provoke
 * one disturbance and then check that the player is told and can go on. Habits alter how the
 * server behaves, so one course is run both with a connection that stays open and with one that is
 * hung up. Question holds the dialog that waits for an answer, and IsTold looks for a passing
 * notice.
 */
using Marrowgate.Engine;
using TestClient = Marrowgate.Server.Tests.TestClient;

namespace Marrowgate.Client.Tests;

/// <summary>From the title screen into the game, and what can go wrong on the way.</summary>
public sealed class LoginTests : LoginRun
{
    /// <summary>
    /// The right password of each account made by AddAccount; "open barley" serves as the wrong
    /// one, or as the new one after a reset.
    /// </summary>
    const string Password = "open sesame";

    /// <summary>
    /// The phone may stay empty, because only the test of the forgotten password has to match it.
    /// </summary>
    void AddAccount(string name, string phone = "") => server.Game.Do(game => game.Accounts.Add(name, Password, phone));

    /// <summary>
    /// The restart is played within one process: ResetLoadGame leads back to the login, where the
    /// role just made must be offered as the last played one.
    /// </summary>
    [Fact]
    public void A_guest_founds_a_city_and_finds_it_again_after_a_restart()
    {
        Tap("MainPage/OneKeyRegisterBtn");
        Until(() => Sees("AccountLoginPage"));
        var shown = Skin.Need<Text>("AccountLoginPage/InputPassword/Text");
        // A proposed password is shown as plain text, so that a guest can note it down: what is
        // displayed equals what the field holds, not a row of dots.
        Assert.Equal(Typed("AccountLoginPage/InputPassword"), shown.Content);
        Assert.True(Sees("AccountLoginPage/GuestHint"));
        Assert.Equal(1, shown.Node.Shade.Alpha);        // it is photographed in this very frame
        Tap("AccountLoginPage/LoginBtn");
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        // Both halves matter: the loading screen has come up and the login has gone, so the one
        // has really taken over from the other.
        Until(() => LoadPanel.instance is not null && LoginPanel.instance is null);
        Assert.Equal("Ada", Player.Instance.PlayerName);

        GameMgr.Instance.ResetLoadGame();
        Tap(LastPlayedRole);
        Until(() => LoadPanel.instance is not null && LoginPanel.instance is null);
    }

    /// <summary>
    /// The draft lies in the chat's input field and is not sent, so it has to survive on the client
    /// while the game is loaded anew.
    /// </summary>
    [Fact]
    public void Words_under_way_outlast_a_lost_connection()
    {
        Tap("MainPage/OneKeyRegisterBtn");
        Tap("AccountLoginPage/LoginBtn");
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        UntilInCity();
        ChatPanel.Opened();
        stage.Type("Wait, ");
        stage.Advance();
        GameMgr.Instance.ResetLoadGame();
        Tap(LastPlayedRole);
        UntilInCity();
        Assert.Equal("Wait, ", ChatPanel.Opened()!.inputField.Content);
    }

    /// <summary>
    /// Six dots for six letters also show that nothing of the proposed password is left in the
    /// field.
    /// </summary>
    [Fact]
    public void A_password_that_others_have_seen_is_hidden_once_it_is_edited()
    {
        Tap("MainPage/OneKeyRegisterBtn");
        Type("AccountLoginPage/InputPassword", "secret");
        Assert.Equal("●●●●●●", Skin.Need<Text>("AccountLoginPage/InputPassword/Text").Content);
    }

    /// <summary>
    /// Registers twice, first with a false code and then with the real one, so that a refusal must
    /// leave the form usable. The confirming question has to name the account but not its password.
    /// </summary>
    [Fact]
    public void An_account_needs_the_code_from_the_phone_and_its_password_is_nowhere_to_be_read()
    {
        Tap("MainPage/RegisterBtn");
        Type("AccountRegisterPage/InputAccount", "yunzhou_lord");
        Type("AccountRegisterPage/InputPassword", Password);
        Type("AccountRegisterPage/InputPhone", "13800000000");
        // This is no valid code. It is typed before a code is requested, and the first attempt
        // must fail on it.
        Type("AccountRegisterPage/InpuYZM", "none");
        Tap("AccountRegisterPage/GetYZMBtn");
        Tap("AccountRegisterPage/RegisterBtn");
        Until(() => IsTold("验证码错误"));
        Assert.Null(Question);      // a server that others can reach tells the code to nobody

        // Now the code that the server really issued; the other fields keep what was typed before
        // the refusal.
        Type("AccountRegisterPage/InpuYZM", Code);
        Tap("AccountRegisterPage/RegisterBtn");
        Until(() => Question != null);
        Assert.Contains("yunzhou_lord", Question);
        Assert.DoesNotContain(Password, Question);
        Answer(yes: true);
        Until(() => Sees("SelectServerPage"));

        AssertKeptNowhere(Password);
    }

    /// <summary>
    /// The first case silences nothing, since InlineData() gives an empty array. In the second the
    /// server's error tip does not arrive, and the player must still be told that the login failed.
    /// </summary>
    [Theory]
    [InlineData()]
    [InlineData("SCLogic_ErrorTip")]
    public void A_wrong_password_is_told_and_the_right_one_gets_in(params string[] neverSent)
    {
        new Habits(server, Habit.None).Silence(neverSent);
        AddAccount("yunzhou");
        LogIn("yunzhou", "open barley");
        stage.Press(Key.Enter);     // impatience costs nothing
        // Waiting for the button as well as the words makes sure that the first attempt is over
        // before the second begins.
        Until(() => IsTold("账号或密码错误") && Skin.Need<Button>("AccountLoginPage/LoginBtn").Interactable);
        // No field is tapped first, so this relies on the password field having the focus and on
        // its old text being replaced. If the text were appended, "open barleyopen sesame" would
        // be sent and refused.
        stage.Type(Password);
        stage.Press(Key.Enter);
        Until(() => Sees("SelectServerPage"));
    }

    /// <summary>
    /// The account gets its phone number beforehand, as the reset names the same one. Success leads
    /// straight to the choice of a server, without another login.
    /// </summary>
    [Fact]
    public void A_forgotten_password_is_replaced_with_a_code()
    {
        AddAccount("yunzhou", "13800000000");
        Until(() => Sees("MainPage"));
        Tap("RightPage/ResetPWDBtn");
        Type("ResetPWDPage/InputAccount", "yunzhou");
        Type("ResetPWDPage/InputPassword", "open barley");
        Type("ResetPWDPage/InputPhone", "13800000000");
        Tap("ResetPWDPage/GetYZMBtn");
        // The code comes with a delay; typing at once would enter an empty text.
        Until(() => Code != "");
        Type("ResetPWDPage/InpuYZM", Code);
        Tap("ResetPWDPage/ChangeBtn");
        Until(() => Sees("SelectServerPage"));
    }

    [Fact]
    public void Without_agreement_nothing_is_sent()
    {
        Until(() => Sees("MainPage"));
        // The agreement is ticked at the start, as the other tests get in without touching it, so
        // this tap takes it away.
        Tap("BottomPage/Select");
        Tap("MainPage/OneKeyRegisterBtn");
        // Checked without Until: the notice must be there at once, as no answer from the server is
        // involved.
        Assert.True(IsTold("用户协议"));
        Assert.True(Skin.Need<Button>("MainPage/OneKeyRegisterBtn").Interactable);
    }

    /// <summary>
    /// Two accounts compete for the name "Ada". After the refusal the player leaves for the
    /// neighbour's account, comes back, is refused again and gets in as "Bo". With HangsUp each new
    /// step must also cope with a connection that the server has closed.
    /// </summary>
    [Theory]
    [InlineData(Habit.None)]
    [InlineData(Habit.HangsUp)]
    public void A_name_that_is_taken_can_be_changed_and_who_gives_up_chooses_another_account(Habit habit)
    {
        // The object is not needed afterwards; constructing it is what gives the server its habit.
        _ = new Habits(server, habit);
        bool hangsUp = habit == Habit.HangsUp;
        server.Game.Do(game => game.Roles.Add(game.Accounts.Add("neighbour", Password).Id, "Ada", 1));
        AddAccount("yunzhou");
        LogIn("yunzhou", Password);
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        Until(() => IsTold("该角色名已存在"));
        // Holds in both cases: the connection must be closed when the server hangs up, and still
        // be open when it does not.
        Until(() => NetMgr.srvConn.HasHungUp == hangsUp);
        // Sixty seconds in coarse frames, 240 of them, give a late complaint about the lost
        // connection time to appear. None may.
        Wait(60, framesASecond: 4);
        Assert.Equal((null, "Ada", true), (Question, Typed("SelectCountryPage/UserName/InPutName"), Sees("SelectCountryPage")));

        Tap("SelectCountryPage/BreakBtn");
        Tap("SelectServerPage/ClosetBtn");
        LogIn("neighbour", Password);
        Until(() => Sees("SelectServerPage/HaveRolePage") && NetMgr.srvConn.HasHungUp == hangsUp);
        Tap("SelectServerPage/ClosetBtn");

        LogIn("yunzhou", Password);
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        // The second refusal has arrived once the button can be pressed again; another name sent
        // earlier would meet a request still under way.
        Until(() => Skin.Need<Button>("SelectCountryPage/JioinBtn").Interactable);
        Create("Bo");
        Until(() => LoginPanel.instance is null);
        Assert.Equal("Bo", Player.Instance.PlayerName);
    }

    /// <summary>
    /// The proposed name starts out selected, so typing replaces it, and one click leaves that so.
    /// The second click sets a caret, and "Bo" then lands beside the proposal instead of replacing
    /// it.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void A_proposed_name_is_typed_over_unless_the_player_clicks_twice_to_edit_it(int clicks, bool isReplaced)
    {
        const string field = "SelectCountryPage/UserName/InPutName";
        AddAccount("yunzhou");
        LogIn("yunzhou", Password);
        Tap(FirstServer + "/AddRoleBtn");
        Until(() => Skin.Need<Input>(field).Focused);
        for (int i = 0; i < clicks; i++)
        {
            Tap(field);
            Wait(1);        // or it would be a double click, which selects a word
        }
        stage.Type("Bo");
        stage.Advance();
        // With two clicks the content may be anything but exactly "Bo", as the proposal is random.
        Assert.Equal(isReplaced, Skin.Need<Input>(field).Content == "Bo");
    }

    [Theory]
    [InlineData(Habit.None)]
    [InlineData(Habit.HangsUp)]
    public void A_role_that_was_refused_can_be_chosen_again(Habit habit)
    {
        _ = new Habits(server, habit);
        AddAccount("yunzhou");
        server.Game.Do(game => game.Roles.Add(game.Accounts.Find("yunzhou")!.Id, "Ada", 1));
        LogIn("yunzhou", Password);
        Until(() => Sees(FirstRole));
        // Comes after the roles are shown, so the client holds a ticket that has just become stale
        // and the choice of the role must be refused.
        server.Game.Do(game => game.Accounts.Find("yunzhou")!.NewTicket());      // logged in elsewhere meanwhile
        Tap(FirstRole);
        Until(() => IsTold("角色登录失败"));
        Assert.True(Skin.Need<Button>(FirstRole).Interactable);
        // The second refusal must release the card just like the first, and no dialog may take the
        // player away from the list.
        Tap(FirstRole);
        Until(() => Skin.Need<Button>(FirstRole).Interactable);
        Assert.Null(Question);
    }

    /// <summary>
    /// The first answer is 1, a refusal, followed by the address of another server, which here is
    /// the same one. The second answer is 0. Asking exactly twice without a question shows that the
    /// refusal was dropped after the move.
    /// </summary>
    [Fact]
    public void A_refused_version_is_forgotten_where_another_server_takes_it()
    {
        int asked = 0;
        server.Game.Do(game =>
        {
            // The usual handler goes first, so that the one below is the one to answer this
            // request.
            game.RequestsAtLogin.Forget("CSSendMyVersion");
            game.RequestsAtLogin.OnSession("CSSendMyVersion", (session, _) =>
            {
                // Reads the counter before the next statement raises it, so the first request sees
                // 0 and is refused.
                session.Send(TestClient.Message("SendMyVersionBack", asked == 0 ? 1 : 0));
                if (asked++ == 0)
                    session.Send(TestClient.Message("SCReviewTest", "127.0.0.1", server.Setup.Port));
            });
        });
        Until(() => Sees("MainPage"));
        Assert.Equal((2, null), (asked, Question));
    }

    /// <summary>
    /// The reason and the hang-up come right after each other. The client has to show the reason
    /// first and report the loss only when that notice has been confirmed.
    /// </summary>
    [Fact]
    public void A_server_that_says_why_it_hangs_up_is_read_to_the_end()
    {
        AddAccount("yunzhou");
        server.Game.Do(game => game.Roles.Add(game.Accounts.Find("yunzhou")!.Id, "Ada", 1));
        LogIn("yunzhou", Password);
        Tap(FirstRole);
        UntilInCity();
        server.Game.Do(game =>
        {
            var session = game.Players[Player.Instance.UserId].Session!;
            session.Tell("{维护}");
            session.Close();
        });
        Until(() => TipssPanel.instance is { skin: null });     // the loss waits behind it
        var notice = Stage.Find("Canvas/Tips")!.Need("TipssPanel(Clone)");
        Assert.Contains("维护", notice.Need<Text>("Content").Content);
        Tap(notice.Need("YesBtn"));
        Assert.Contains("请重新登录", Question);
    }

    /// <summary>
    /// Sixty quiet seconds after the hang-up must raise no question, since nothing was being asked.
    /// The next login then has to open a connection of its own.
    /// </summary>
    [Fact]
    public void A_login_server_that_hangs_up_after_the_roles_is_only_missed_when_it_is_asked_again()
    {
        AddAccount("yunzhou");
        _ = new Habits(server, Habit.HangsUp);
        LogIn("yunzhou", Password);
        Until(() => Sees(FirstServer) && NetMgr.srvConn.HasHungUp);
        Wait(60, framesASecond: 4);
        Assert.Null(Question);
        Tap("SelectServerPage/ClosetBtn");
        LogIn("yunzhou", Password);
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        UntilInCity();
    }

    [Fact]
    public void A_server_that_never_answers_is_told()
    {
        Until(() => Sees("MainPage/OneKeyRegisterBtn"));
        using var freed = new ManualResetEventSlim();
        var isStuck = false;
        // Occupies the game from another thread, so that later requests find nobody to answer them
        // while the connection itself stays open.
        _ = Task.Run(() => server.Game.Do(_ =>
        {
            isStuck = true;
            freed.Wait(2 * LongestWait);        // a test that fails must still be able to end its server
        }));
        // Without this wait the tap could be served before the game is blocked, and no silence
        // would follow.
        Until(() => isStuck);
        Tap("MainPage/OneKeyRegisterBtn");
        Wait(Connection.Patience, framesASecond: 4);
        Until(() => Question != null);
        // Must come before the answer, as the way back to the title screen needs a server that
        // responds.
        freed.Set();
        Answer(yes: true);
        Until(() => Sees("MainPage"));
    }

    [Fact]
    public void A_server_that_goes_down_while_a_lord_is_created_is_told_and_found_again()
    {
        Provokes("ReceiveCb", "发起连接异常");
        AddAccount("yunzhou");
        LogIn("yunzhou", Password);
        Tap(FirstServer + "/AddRoleBtn");
        // The server goes down while the form is open, so it is the request to create the lord
        // that meets the dead connection.
        server.Dispose();
        Create("Ada");
        Until(() => Question != null);
        // The same setup, ports included, brings the server back where the client will look for
        // it, before the answer makes it look.
        Serve(server.Setup);
        Answer(yes: true);
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        Until(() => LoginPanel.instance is null);
    }

    [Fact]
    public void A_server_that_goes_down_under_the_mask_of_the_tutorial_is_told_and_the_chapter_goes_on()
    {
        const int atTheHall = 4;
        Provokes("ReceiveCb");
        // Turns the tutorial on for the new lord, beginning with its first chapter.
        server.Game.Tutorial.FirstChapter = 0;
        AddAccount("yunzhou");
        LogIn("yunzhou", Password);
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        foreach (int line in Enumerable.Range(1, atTheHall))
            Until(() => NewGuidanceManager.instance!.Line == line);

        server.Dispose();
        Until(() => Question != null);
        Serve(server.Setup);
        // Taps a point on the screen instead of the node, so the test fails if the tutorial's mask
        // lies over the button and catches the tap.
        TapAt(MiddleOf(TipssPanel.instance!.skin.Need("YesBtn")));
        Tap(LastPlayedRole);
        Until(() => NewGuidanceManager.instance!.Line != 0);
        Assert.Equal((1, 2), (NewGuidanceManager.instance!.NPN, NewGuidanceManager.instance.Line));
    }
}
