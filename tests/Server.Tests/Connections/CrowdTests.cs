/*
 * Puts the server under strain from one client and checks that others can go on: guessed codes, a
 * stolen login, slow work, a peer that doesn't read, and floods of connections. Most tests use
 * TestClient, but those that need a misbehaving peer open a bare socket with Connect.
 * CSSendMyVersion often follows a request that may stay unanswered, because its reply shows that
 * the earlier one has been handled. Expect waits for a fault in the log, which the tests share
 * with the server through faults.
 */
using System.Net.Sockets;

namespace Marrowgate.Server.Tests;

/// <summary>What one client must not be able to do to the others.</summary>
public class CrowdTests : ServerTests
{
    const string Phone = "13800000000";

    string CodeFor(TestClient login, string request)
    {
        login.Send(request, Phone);
        // The code goes only to the server's notes, so the version's reply is awaited before they
        // are read. The last match is taken because older codes are there too, and the lock is
        // needed as the server writes from its own threads.
        login.Send("CSSendMyVersion");
        login.Hear("SendMyVersionBack");
        lock (notes)
            return notes.FindLast(line => line.Contains("the code"))![^6..];
    }

    Socket Connect()
    {
        // The small buffer makes a client that doesn't read fill up soon.
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { ReceiveBufferSize = 4096 };
        socket.Connect("127.0.0.1", server.Setup.GamePort);
        return socket;
    }

    /// <summary>
    /// Poll reports a socket as readable both when data has come and when the other side has closed
    /// it; only the latter leaves nothing available. Unread data therefore counts as open.
    /// </summary>
    static bool IsClosed(Socket socket) => socket.Poll(TestClient.LongestWait, SelectMode.SelectRead) && socket.Available == 0;

    void Expect(string fault)
    {
        faults.Provoke(fault);
        Until(() => faults.Lines.Any(line => line.Contains(fault)), fault);
    }

    [Fact]
    public void Wrong_guesses_count_for_the_number_across_new_codes()
    {
        server.Game.Do(game => game.Accounts.Add("gatekeeper", "open-sesame", Phone));
        using var login = ToLogin();
        int Try(bool right)
        {
            var code = CodeFor(login, "CSFindAccountVerificationNum");
            login.Send("CSFindAccount", Phone, right ? code : "wrong");
            return login.Hear("SCFindAccountBack").GetInt();
        }
        for (var guess = 0; guess < 4; guess++)
            Try(right: false);
        Assert.Equal(1, Try(right: true));
        Try(right: false);
        // The success in between doesn't clear the count: 4 wrong guesses and 1 more make 5, and
        // then even a right code is turned down. The wait of 11 minutes ends that.
        Assert.Equal(-1, Try(right: true));
        server.Game.Skip(TimeSpan.FromMinutes(11));
        Assert.Equal(1, Try(right: true));
    }

    [Fact]
    public void A_changed_password_voids_the_ticket_and_the_way_to_the_next()
    {
        server.Game.Do(game => game.Accounts.Add("gatekeeper", "open-sesame", Phone));
        using var thief = ToLogin();
        // This connection proves the old password and stays open, so that its standing can be
        // tried again after the change.
        thief.Send("CSLogin", "gatekeeper", "open-sesame", (byte)3);
        thief.Hear("SCRecentServerBack");
        var (account, ticket) = LogIn("gatekeeper", "open-sesame");

        using var owner = ToLogin();
        // The arguments are worked out before Send runs, so the code is requested and read first,
        // on the same connection.
        owner.Send("CSChangePassWord", "gatekeeper", "shut-sesame", Phone, CodeFor(owner, "CSChangePassWordVerificationNum"));
        Assert.Equal(1, owner.Hear("SCChangePassWordBack").GetInt());
        using var game = ToGame();
        game.Send("CSCreatRoleInfo", (short)1, account, "Eve", (byte)2, "", ticket, "");
        Assert.Equal(0ul, game.Hear("SCLogic_CreatePlayer").GetULong());

        LogIn("gatekeeper", "shut-sesame");
        thief.Send("CSGetAccountInfo");
        thief.Send("CSSendMyVersion");
        // Only the version is answered: the open login has lost its right to the account, and so
        // to a fresh ticket.
        Assert.Equal(["SendMyVersionBack"], thief.HearUntil("SendMyVersionBack"));
    }

    [Fact]
    public void Slow_work_for_one_keeps_nobody_from_playing()
    {
        using var ada = Play();
        var (begun, done) = (new ManualResetEventSlim(), new ManualResetEventSlim());       // not disposed: the work may outlast the test by a moment
        using var socket = Connect();
        server.Game.Do(game => game.Aside(new Session(socket, game.Outbox), weight: 0, Work, _ => { }, refuse: () => { }));
        // Waiting until the work has begun makes sure that it is really in the way when the others
        // send their requests.
        Assert.True(begun.Wait(TestClient.LongestWait));
        using var login = ToLogin();
        login.Send("CSLogin", server.Game.Accounts.All[0].Name, "wrong", (byte)3);
        login.Send("CSSendMyVersion");
        ada.Send("CSLogic_GetCityInfo", 0ul);
        ada.Hear("SCLogic_CityCountDownInfo");
        done.Set();
        // The version was asked for after the login and is answered after it, so one connection
        // keeps its order even when its password is checked aside.
        Assert.Equal(["SCLogin", "SCLogic_ErrorTip", "SendMyVersionBack"], login.HearUntil("SendMyVersionBack"));

        bool Work()
        {
            begun.Set();
            // The wait has an end, so a test that fails before it sets done doesn't leave the work
            // hanging.
            return done.Wait(2 * TestClient.LongestWait);
        }
    }

    [Fact]
    public void A_client_that_never_reads_is_given_up()
    {
        using var ada = Play();
        var ticket = server.Game.Accounts.All[0].Ticket;
        using var deaf = Connect();
        deaf.Send(Frame.Write(TestClient.Message("CSAuthenticationKey", server.Setup.GameHandshakeKey), ""));
        deaf.Send(Frame.Write(TestClient.Message("CSCreatRoleInfo", (short)1, Player().AccountId, "Bo", (byte)2, "", ticket, ""), ""));
        var enter = Frame.Write(TestClient.Message("CSLogic_GetUserInfo", 0ul, (short)1), "");
        // A thousand requests to enter go out at once, and none of the replies is read.
        deaf.Send([.. Enumerable.Repeat(enter, 1000).SelectMany(frame => frame)]);
        // The session can be taken only after Bo has been saved and has entered.
        Until(() => Sql("SELECT id FROM documents WHERE name = 'Bo'") != null && Player("Bo").Session != null);

        // Its own requests wait. What others send can't.
        var session = Player("Bo").Session!;
        // These tips come from the server's side and don't depend on Bo's requests. Twelve of
        // 100,000 characters make 1.2 million, which must bring the connection to its end.
        for (var sent = 0; sent < 12; sent++)
            server.Game.Do(_ => session.Tip(new string('x', 100_000)));
        Expect("doesn't take its messages");
        ada.Send("CSLogic_GetCityInfo", 0ul);
        ada.Hear("SCLogic_CityCountDownInfo");
    }

    [Fact]
    public void Strangers_get_little_room()
    {
        using var boaster = Connect();
        // Four bytes announce a length of 100,000 and only one byte follows, so the server has to
        // judge by the length and not wait for the rest.
        boaster.Send([.. BitConverter.GetBytes(100_000), 1]);
        Assert.True(IsClosed(boaster));
        Expect("too long");

        var silent = Enumerable.Range(0, 60).Select(_ => Connect()).ToList();
        // Sixty idle connections cost the oldest its place, and a real player still gets in
        // afterwards.
        Assert.True(IsClosed(silent[0]));
        Play().Dispose();
        silent.ForEach(socket => socket.Dispose());
    }

    [Fact]
    public void A_name_is_cut_and_escaped_in_the_log()
    {
        using var login = ToLogin();
        login.Send("Juggle\n\u001b[2J" + new string('x', 50_000));
        login.Send("CSSendMyVersion");
        login.Hear("SendMyVersionBack");
        faults.Provoke("Juggle");
        // The line break, the escape character and the 50,000 letters must end up as one line of
        // at most 150 printable ASCII characters.
        Assert.Matches(@"^[ -~]{1,150}$", Assert.Single(faults.Lines, line => line.Contains("Juggle")));
    }

    [Fact]
    public void A_second_connection_does_nothing_before_it_has_entered()
    {
        using var first = Play();
        Play("Bo").Dispose();
        using var second = Return(Player().AccountId, Player().Id, enters: false);
        second.Hear("SCRoleKey");
        // This connection is logged in but hasn't entered, so its letter must vanish and not be
        // kept for later.
        second.Send("CSLogic_SendMail", 0ul, Player("Bo").Id, "too early");
        second.Send("CSLogic_GetUserInfo", 0ul, (short)1);
        second.Send("CSLogic_SendMail", 0ul, Player("Bo").Id, "in time");
        second.Hear("SCLogic_NewPrivateLetter");
        Assert.Equal("in time", Assert.Single(Player("Bo").Letters).Text);
        // Entering on the second connection is what closes the first.
        Assert.True(first.IsClosedByServer);
    }
}
