/*
 * Tests a server that asks for name and identity number, either at the login or on entering the
 * city. LogInWhereAsked sets the place of the check, adds the account and logs in; from there a
 * test tries to get round the check, fails it and passes it. Both end by searching logs and files
 * for what was typed.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A server that wants to know who its players are.</summary>
public sealed class IdentityTests : LoginRun
{
    const string Number = "11010519491231002X", Name = "Ada Lovelace", Password = "open sesame";

    void LogInWhereAsked(IdentityCheck where)
    {
        server.Game.Do(game =>
        {
            // Copies the setup with one value changed, before the login begins, as that is when it
            // has to count.
            game.Setup = game.Setup with { AsksIdentity = where };
            game.Accounts.Add("yunzhou", Password);
        });
        LogIn("yunzhou", Password);
    }

    [Fact]
    public void At_the_login_there_is_no_way_past_the_check()
    {
        LogInWhereAsked(IdentityCheck.AtLogin);
        Tap("AuthenticationPage/CloseBtn");
        // Looks at the server and not the screen: closing the page must not leave the account
        // logged in.
        Assert.Equal("", server.Game.Accounts.Find("yunzhou")!.Ticket);

        Tap("AccountLoginPage/CloseBtn");
        Tap("RightPage/CertificationBtn");      // logs out
        Type("AuthenticationPage/InputName", Name);
        Type("AuthenticationPage/InputNumber", Number);
        Tap("AuthenticationPage/AuthenticationBtn");
        Until(() => IsTold("身份验证成功"));
        // The check was passed while logged out, and the login that follows must now go through
        // without asking again.
        LogIn("yunzhou", Password);
        Until(() => Sees("SelectServerPage"));
        AssertKeptNowhere(Name, Number);
    }

    [Fact]
    public void In_the_game_the_check_comes_at_every_entry_until_it_is_passed()
    {
        LogInWhereAsked(IdentityCheck.InGame);
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        UntilInCity();
        // The first two tries are answered without a wait, the name before the number. The third
        // gets past these checks and is refused by the server, hence the Until.
        Say("", "1");
        Assert.True(IsTold("请输入名称"));
        Say(Name, "1");
        Assert.True(IsTold("请输入正确的身份证号码"));
        Say(" ", Number);
        Until(() => IsTold("身份验证失败"));
        Assert.False(AuthenticationPanel.instance!.skin.Need<Button>("AuthenticationBtn").Interactable);

        // A refusal locks the button, so the next try needs a new entry; after one success the
        // following entry asks nothing.
        ComeBack();
        Say(Name, Number);
        Until(() => AuthenticationPanel.instance is null);
        ComeBack();
        Assert.Null(AuthenticationPanel.instance);
        AssertKeptNowhere(Name, Number);
    }

    void ComeBack()
    {
        GameMgr.Instance.ResetLoadGame();
        // No password is typed: the restart logs in by itself, and Tap waits until the last role
        // is shown.
        Tap(LastPlayedRole);
        UntilInCity();
    }

    /// <summary>With the pointer, so that it fails if the city lies over the window.</summary>
    void Say(string name, string number)
    {
        var window = AuthenticationPanel.instance!.skin;
        (window.Need<Input>("InputName").Content, window.Need<Input>("InputNumber").Content) = (name, number);
        // One frame lets the window take its place before the middle of the button is measured.
        stage.Advance();
        TapAt(MiddleOf(window.Need("AuthenticationBtn")));
    }
}
