/*
 * Follows a player from registering through the login to the main screen, and checks who is turned
 * away on the road. The tests speak to a running server as a client would, first on a login
 * connection, which yields an account and a ticket, then on a game connection, which takes both.
 * Each message is read field by field in its order, so fields before the wanted one are read and
 * dropped.
 */
namespace Marrowgate.Server.Tests;

public class LoginTests : ServerTests
{
    [Fact]
    public void A_registered_account_needs_the_code_and_keeps_no_password()
    {
        using var login = ToLogin();
        // No code has been asked for yet, so none can match. The refusal comes as a result of -1
        // and a tip after it.
        login.Send("CSRegister", "gatekeeper", "open-sesame", "13800000000", "000000", (byte)3, "");
        Assert.Equal(-1, login.Hear("SCRegister").GetInt());
        login.Hear("SCLogic_ErrorTip");

        login.Send("CSGetVerificationNum", "13800000000");
        login.Send("HeatBeat");
        login.Send("CSRegister", "gatekeeper", "open-sesame", "13800000000", Code(), (byte)3, "");
        Assert.Equal(0, login.Hear("SCRegister").GetInt());

        login.Send("CSLogin", "gatekeeper", "open-says-me", (byte)3);
        Assert.Equal(-1, login.Hear("SCLogin").GetInt());
        var (_, ticket) = LogIn("gatekeeper", "open-sesame");

        var stored = Sql("SELECT json FROM documents WHERE name = 'gatekeeper'");
        Assert.Contains("13800000000", stored);
        Assert.DoesNotContain("open-sesame", stored);
        Assert.DoesNotContain("open-sesame", ticket);
        // The wrong password begins like the right one, so this one search covers both: neither
        // may turn up in the notes.
        Assert.DoesNotContain(notes, line => line.Contains("open-s"));
    }

    [Fact]
    public void A_code_changes_the_password_once()
    {
        const string phone = "13800000000";
        server.Game.Do(game => game.Accounts.Add("gatekeeper", "open-sesame", phone));
        using var login = ToLogin();
        login.Send("CSChangePassWordVerificationNum", phone);
        // Reading the code before the clock moves makes sure that it is nine minutes old when it
        // is used.
        Code();
        server.Game.Skip(TimeSpan.FromMinutes(9));
        int Change(string password)
        {
            login.Send("CSChangePassWord", "gatekeeper", password, phone, Code());
            return login.Hear("SCChangePassWordBack").GetInt();
        }
        // The changes run from left to right and no new code is asked for between them. The first
        // uses the code up, so the second fails, and the login below shows that the first password
        // holds.
        Assert.Equal((1, -1), (Change("shut-sesame"), Change("stolen-sesame")));
        LogIn("gatekeeper", "shut-sesame");
    }

    [Fact]
    public void The_lists_come_first_and_the_main_screen_last()
    {
        var (account, ticket) = LogIn();
        using var game = ToGame();
        game.Send("CSCreatRoleInfo", (short)1, account, "Ada", (byte)2, "", ticket, "");
        var heard = game.HearUntil("SCLogic_OpenMainPanel");
        Assert.Equal(["SCLogic_CreatePlayer", "SCRoleKey", "SCLogic_GetUserInfoBack"], heard[..3]);
        Assert.Contains("SCLogic_BuildDateBack", heard);
    }

    [Fact]
    public void Nobody_plays_another_ones_role()
    {
        using var ada = Play();
        var (account, ticket) = LogIn();
        using var thief = ToGame();
        // First she is asked for under the thief's own account, then under her owner's account
        // with the thief's ticket. Both must fail.
        thief.Send("CSRoleLogin", (short)1, account, Player().Id, "", ticket, "");
        Assert.Equal(-1, thief.Hear("SCRoleLogin").GetInt());
        thief.Send("CSRoleLogin", (short)1, Player().AccountId, Player().Id, "", ticket, "");
        Assert.Equal(-1, thief.Hear("SCRoleLogin").GetInt());
        thief.Send("CSLogic_GetUserInfo", Player().Id, (short)1);
        thief.Send("CSRoleLogin", (short)1, account, 0ul, "", ticket, "");
        // The request for Ada's data has to stay unanswered. Silence can't be waited for, so
        // another login follows it, and its answer must be the only message heard.
        Assert.Equal(["SCRoleLogin"], thief.HearUntil("SCRoleLogin"));
    }

    /// <summary>
    /// Ada plays already, so a name that differs from hers in case or by an invisible letter counts
    /// as taken with -3. Names made of blanks or signs that show nothing give -1.
    /// </summary>
    [Theory]
    [InlineData("ada", 2, -3)]
    [InlineData("  ", 2, -1)]
    [InlineData("1234", 2, -6)]
    [InlineData("A\u200Bda", 2, -3)]       // looks the same
    [InlineData("\u3164\uFFFC", 2, -1)]
    [InlineData("{name}", 2, -4)]
    [InlineData("Eve", 7, -7)]
    public void A_name_that_will_not_do(string name, byte region, int result)
    {
        using var ada = Play();
        var (account, ticket) = LogIn();
        using var game = ToGame();
        game.Send("CSCreatRoleInfo", (short)1, account, name, region, "", ticket, "");
        var reply = game.HearLogic("SCLogic_CreatePlayer");
        reply.GetString();
        reply.GetShort();
        Assert.Equal(result, reply.GetInt());
    }
}
