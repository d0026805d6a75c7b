/*
 * Checks the limits that hold back a stranger, and what they leave to the owner of an account and
 * to other addresses. The tests of login, registering and codes talk to a running server through
 * test clients, use up an allowance, see the next request refused, and then move the server's
 * clock to see it granted again. SlowWork, Pace and RequestQueue are driven directly, without a
 * server. The rest check the number of lords for an account, the address told to players, the
 * answers about somebody else's account and the ceiling on gold and rubies.
 */
namespace Marrowgate.Server.Tests;

/// <summary>What strangers can try at the login, and how little it bothers anybody else.</summary>
public class GuessingTests : ServerTests
{
    const string Right = "open-sesame", Phone = "13800000000", TooMany = "{尝试次数过多，请稍后再试}", WrongPassword = "{账号或密码错误}";

    /// <summary>On a connection of its own. Empty when it was let in.</summary>
    string Try(string password, string account = "gatekeeper")
    {
        // Each guess closes its connection again, so a limit that holds from one guess to the next
        // can't hang on the connection.
        using var login = ToLogin();
        login.Send("CSLogin", account, password, (byte)3);
        // A tip is waited for after a refusal alone, since a login that succeeds has result 0 and
        // is reported as an empty text.
        return login.Hear("SCLogin").GetInt() == 0 ? "" : login.HearTip();
    }

    [Fact]
    public void An_account_takes_few_guesses_from_strangers_and_its_owner_still_gets_in_at_home()
    {
        Account owner = null!;
        server.Game.Do(game => (owner = game.Accounts.Add("gatekeeper", Right)).Homes = ["203.0.113.7"]);
        for (var guess = 0; guess < 5; guess++)
            Assert.Equal(WrongPassword, Try("a guess"));
        // The right password gets the same refusal as a sixth wrong one, so the answer doesn't
        // tell a guesser that he has found it.
        Assert.Equal(TooMany, Try(Right));
        server.Game.Do(_ => owner.Homes.Add("127.0.0.1"));
        Assert.Equal("", Try(Right));
        // Getting in from home hasn't wiped out the count for strangers: as soon as the address is
        // no home, the right password is refused again.
        server.Game.Do(_ => owner.Homes.Remove("127.0.0.1"));
        Assert.Equal(TooMany, Try(Right));
        server.Game.Skip(TimeSpan.FromMinutes(5));
        Assert.Equal("", Try(Right));
        Assert.Equal(["203.0.113.7", "127.0.0.1"], owner.Homes);
    }

    [Fact]
    public async Task Slow_work_goes_from_address_to_address_and_the_lightest_first()
    {
        var work = new SlowWork();
        Assert.True(await work.Begin("crowd", 0));
        var guesses = Enumerable.Range(0, 40).Select(_ => work.Begin("crowd", 5)).ToList();
        var (light, other) = (work.Begin("crowd", 1), work.Begin("elsewhere", 5));
        // Of 40 guesses 25 have been turned away with false, and the other 15 still wait.
        // IsCompleted is asked first because Result would block on a guess that waits. The count
        // comes after the light work has joined, so a guess that gave way to it is included.
        Assert.Equal(25, guesses.Count(guess => guess.IsCompleted && !guess.Result));

        work.End("crowd");
        // The address counts before the weight: elsewhere has its turn with 5 although the crowd
        // has work of weight 1 waiting.
        Assert.True(other.IsCompleted && !light.IsCompleted);
        work.End("elsewhere");
        // Back at the crowd, weight 1 goes ahead of the guesses of weight 5 that came before it,
        // and all 15 of those are still waiting.
        Assert.True(light.IsCompleted);
        Assert.Equal(15, guesses.Count(guess => !guess.IsCompleted));
    }

    [Fact]
    public void A_burst_passes_at_once_and_a_flood_has_to_wait()
    {
        var pace = new Pace();
        Assert.All(Enumerable.Range(0, 200), _ => Assert.Equal(TimeSpan.Zero, pace.Next()));
        // This goes on with the pace that the 200 calls have used up. Next returns the time to
        // wait, and the longest wait among 400 more calls must lie between 5 and 15 seconds.
        Assert.InRange(Enumerable.Range(0, 400).Max(_ => pace.Next().TotalSeconds), 5, 15);
    }

    [Fact]
    public void One_address_makes_a_hundred_accounts_an_hour()
    {
        using var login = ToLogin();
        byte Register()
        {
            login.Send("CSAKeyRegister", (byte)3, "");
            return login.Hear("SCAKeyRegister").GetByte();
        }
        // Byte 1 means that an account was made and 0 that it was refused, so the 101st within the
        // hour is the first to fail.
        Assert.All(Enumerable.Range(0, 100), _ => Assert.Equal(1, Register()));
        Assert.Equal(0, Register());
        server.Game.Skip(TimeSpan.FromHours(1));
        Assert.Equal(1, Register());
    }

    [Fact]
    public void One_address_gets_twenty_codes_for_phones()
    {
        using var login = ToLogin();
        string Ask(int count)
        {
            // Each number in a round is another phone, from 13800000000 to 13800000019, so it is
            // the asking address that runs into the limit and not a single phone.
            for (var number = 0; number < count; number++)
                login.Send("CSGetVerificationNum", $"138000000{number:00}");
            // A code that is granted brings no message to wait for, so the version is asked for
            // last. If its answer is the sole message heard, nothing was refused.
            login.Send("CSSendMyVersion");
            return login.HearAll("SendMyVersionBack").Count == 1 ? "" : TooMany;
        }
        foreach (var pause in new[] { TimeSpan.FromMinutes(10), TimeSpan.FromDays(-1) })      // the clock may have been ahead
        {
            Assert.Equal("", Ask(20));
            Assert.Equal(TooMany, Ask(1));
            server.Game.Skip(pause);
        }
        // The loop ends with a pause, so this request shows what the second one did: with the
        // clock set back by a day the address may ask again at once.
        Assert.Equal("", Ask(1));
    }

    [Fact]
    public async Task A_stranger_with_many_connections_fills_no_turn_and_those_who_have_hung_up_take_none()
    {
        var (turns, free) = (new List<int>(), new ManualResetEventSlim());
        var (inTurn, turnOfFriend, turnOfNeighbour, looks) = (0, -1, -1, 0);
        // The queue hands its work for a turn to this function. While a turn runs, turns.Count is
        // the number of turns finished before it, which gives the answers below the number of
        // their own turn, counted from 0.
        var queue = new RequestQueue(work =>
        {
            // Holds the first turn until everybody has queued up. The event stays set afterwards,
            // so later turns pass straight through.
            free.Wait();
            inTurn = 0;
            work();
            turns.Add(inTurn);
        }, keepsPace: false);
        System.Threading.Tasks.Task Ask(string address, Action? answer = null, bool hasHungUp = false) => queue.Wait(address, new Pace(), () =>
        {
            looks++;
            return hasHungUp;
        }, answer ?? (() => inTurn++));

        var first = Ask("stranger");        // the turn that goes on while the others come
        var gone = Enumerable.Range(0, 1000).Select(_ => Ask("stranger", () => Assert.Fail("Nobody hears this"), hasHungUp: true)).ToList();
        // The neighbour shares the stranger's address and stands behind 1000 requests that have
        // hung up. He can be answered in turn 0 or 1 only if those use up none of the places.
        var neighbour = Ask("stranger", () => turnOfNeighbour = turns.Count);
        var all = Enumerable.Range(0, 100).Select(_ => Ask("stranger")).ToList();
        var friend = Ask("friend", () => turnOfFriend = turns.Count);
        free.Set();
        await System.Threading.Tasks.Task.WhenAll([first, neighbour, friend, .. gone, .. all]);
        // The friend came last, behind 1102 requests from the other address. The starting value -1
        // lies outside the range, so an answer that never came would fail too.
        Assert.InRange(turnOfFriend, 0, 1);
        Assert.InRange(turnOfNeighbour, 0, 1);
        // The first request and the 100 later ones count themselves in inTurn. With at most 10 of
        // these 101 in a turn, they are spread over at least 11 turns.
        Assert.InRange(turns.Max(), 1, 10);
        Assert.Equal(1 + gone.Count + 1 + all.Count + 1, looks);        // however many wait, a turn looks only at those whose turn it is
    }

    [Fact]
    public void One_account_has_eight_lords()
    {
        var (account, ticket) = LogIn();
        string Create(int number)
        {
            using var game = ToGame();
            game.Send("CSCreatRoleInfo", (short)1, account, $"Lord {number}", (byte)2, "", ticket, "");
            var reply = game.HearLogic("SCLogic_CreatePlayer");
            (_, _, var result) = (reply.GetString(), reply.GetShort(), reply.GetInt());
            // With RoleRefusals.InWords a text follows the number, and it has to be read after the
            // three fields before it.
            return result == RoleRefusals.InWords ? reply.GetString() : "";
        }
        Assert.All(Enumerable.Range(0, 8), number => Assert.Equal("", Create(number)));
        Assert.Equal("{该账号的城主数量已达上限}", Create(8));
    }

    [Fact]
    public void Players_are_told_the_address_at_which_they_have_arrived()
    {
        var setup = new Setup { IpAddress = "0.0.0.0", Port = 0, GamePort = 0, WebPort = 0 };
        using var open = new LocalServer(setup, tables, Path.Combine(folder, "open"), folder, faults.Add, ServerClock.Stopped());
        open.Game.Do(game => game.Accounts.Add("gatekeeper", Right));
        Assert.Equal("127.0.0.1", Told());
        open.Game.Setup = open.Setup with { PublicAddress = "castle.example" };
        Assert.Equal("castle.example", Told());
        // Built on the setup now in force, so PublicAddress is still set and IsInside has to win
        // over it.
        open.Game.Setup = open.Game.Setup with { IsInside = true };
        Assert.Equal("127.0.0.1", Told());      // who has set up a server for others also plays alone

        string Told()
        {
            using var login = new TestClient(open.Setup.Port, open.Setup.LoginHandshakeKey);
            login.Send("CSLogin", "gatekeeper", Right, (byte)3);
            var reply = login.Hear("SCRecentServerBack");
            _ = (reply.GetInt(), reply.GetString(), reply.GetString(), reply.GetString(), reply.GetShort(), reply.GetString());
            return reply.GetString();
        }
    }

    [Theory]
    [InlineData("gatekeeper"), InlineData("nobody_here")]
    public void Whose_account_it_is_is_told_to_nobody_else(string account)
    {
        server.Game.Do(game => game.Accounts.Add("gatekeeper", Right, "13911111111"));
        using var stranger = ToLogin();
        stranger.Send("CSChangePassWordVerificationNum", Phone);
        // The stranger holds a valid code for his own phone, while the account is bound to
        // another. Both accounts of the theory, the real one and the invented one, must get the
        // same two answers, or the difference would tell which exists.
        foreach (var (typed, answer) in new[] { ("000000", "{验证码错误}"), (Code(), "{该手机号没有绑定此账号}") })
        {
            stranger.Send("CSChangePassWord", account, "shut-sesame", Phone, typed);
            Assert.Equal(answer, stranger.HearTip());
        }
    }

    [Fact]
    public void Rubies_and_gold_stop_at_the_highest_number()
    {
        using var ada = Play();
        server.Game.Do(game =>
        {
            // Rubies are gained twice because the sum then leaves the range of an int:
            // int.MaxValue + int.MaxValue would wrap round to -2.
            foreach (var kind in new[] { PropIds.Gold, PropIds.Rubies, PropIds.Rubies })
                game.Treasury.Gain(Player(), kind, int.MaxValue);
            Assert.Equal((int.MaxValue, int.MaxValue), (Player().Gold, Player().Rubine));
        });
    }
}
