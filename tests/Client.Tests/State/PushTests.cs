/*
 * Sends messages to a client and looks at the records they leave. The first test walks through
 * PushTable: each push goes out with an SCHandled message behind it, and the listener for that
 * takes the row's value, which the loop then compares. The other two hand damaged messages
 * straight to the client's dispatcher, where a bad message must not destroy what was known or stop
 * the good ones that follow.
 */
using Marrowgate.Server.Tests;
using Xunit.Abstractions;
using RichPlayer = Marrowgate.Server.RichPlayer;

namespace Marrowgate.Client.Tests;

/// <summary>The server's pushes, through a real connection.</summary>
public sealed class PushTests : CityRun
{
    readonly ITestOutputHelper notes;

    /// <summary>
    /// One-sided, since the pushes tell the client things that the server's own game does not hold.
    /// </summary>
    public PushTests(ITestOutputHelper notes) => (this.notes, isOneSided) = (notes, true);

    ProtocolBytes Write(Push push)
    {
        const int everybody = 0;
        return TestClient.Message(push.Name, [push.Name.StartsWith("SCLogic_") ? (object)lord.Id : everybody, .. push.Fields]);
    }

    [Fact]
    public void Every_push_reaches_the_records()
    {
        City.ClosePanel();

        // Looked at right behind the push: a map that it opens is closed again by the server, which knows of no such battle.
        (Func<object?> look, object? known, bool isHandled) = (() => null, null, false);
        NetMgr.srvConn.msgDist.AddListener("SCHandled", _ => (known, isHandled) = (KnownAfter(look), true));
        var (sent, faults) = (new HashSet<string> { "SCRoleKey" }, new List<string>());     // without that one nobody would be here
        foreach (var push in PushTable.All(lord.Id))
        {
            push.Before();
            (look, isHandled) = (push.Known, false);
            server.Game.Do(_ =>
            {
                lord.Send(Write(push));
                // Sent in the same step and on the same connection, so it is read after the push.
                lord.Send(new ProtocolBytes("SCHandled"));
            });
            Until(() => isHandled);
            // A set, as several rows share a name, such as SCLogic_UpdatePlayerDate.
            sent.Add(push.Name);
            if (!Equals(known, push.Expected))
                faults.Add($"{push.Name}: {known} instead of {push.Expected}");
            while (TipssPanel.instance is { } question)
                question.ClosePanel();
            Panels.CloseOtherPanel();
            Panels.CloseOtherPanel();       // battles open when the loading screen closes
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        Assert.Equal(GameMgr.Instance.Pushes.Select(push => push.Name).Order(), sent.Order());
    }

    /// <summary>
    /// An exception becomes its message, so the row turns up among the faults and the others still
    /// run.
    /// </summary>
    static object? KnownAfter(Func<object?> look)
    {
        try
        {
            return look();
        }
        catch (Exception error)
        {
            return error.Message;
        }
    }

    // ---- what a lord with full lists is sent on coming in ----

    List<ProtocolBytes> RichLogin()
    {
        var (account, ticket, role) = (0ul, "", 0ul);
        server.Game.Do(game =>
        {
            var own = game.Accounts.Add("rich", "");
            // The login below needs a ticket, so it is made before own.Ticket is read.
            own.NewTicket();
            var player = game.Roles.Add(own.Id, "Rich", 1);
            RichPlayer.Fill(game, player);
            (account, ticket, role) = (own.Id, own.Ticket, player.Id);
        });
        using var client = new TestClient(server.Setup.GamePort, server.Setup.GameHandshakeKey);
        client.Send("CSRoleLogin", (short)1, account, role, "", ticket);
        return [.. client.HearAll("SCLogic_OpenMainPanel").Where(message => message.GetName() is not ("SCRoleKey" or "SCLogic_OpenMainPanel"))];
    }

    [Fact]
    public void A_list_that_cannot_be_read_leaves_the_old_one()
    {
        Provokes("SCLogic_MailDateBack");
        Player.Instance.MyMailList.Add(new() { MailId = 7 });
        var damaged = new ProtocolBytes("SCLogic_MailDateBack");
        // Two zeros fill the lord's id, 1 announces one mail, and the -1s stand for its ids and
        // the lengths of its texts.
        damaged.AddInts([0, 0, 1, .. Enumerable.Repeat(-1, 12)]);
        NetMgr.srvConn.msgDist.DispatchMsgEvent(damaged);
        Assert.Contains(Player.Instance.MyMailList, mail => mail.MailId == 7);
    }

    [Fact]
    public void Damaged_messages_harm_nobody()
    {
        var login = RichLogin();
        City.ClosePanel();
        var messages = NetMgr.srvConn.msgDist;
        var watch = System.Diagnostics.Stopwatch.StartNew();
        login.ForEach(messages.DispatchMsgEvent);
        notes.WriteLine($"The login of a rich player takes {watch.Elapsed.TotalMilliseconds:0.0} ms in {login.Count} messages");
        Assert.Empty(errors);
        Assert.True(Player.Instance is { HeroList.Count: > 40, PropList.Count: > 100, MyMailList.Count: > 10, BattleLogList.Count: > 5, StoreSoldierList.Count: > 20, ScienceList.Count: > 20 });

        Provokes("");       // whatever they make of it
        // A fixed seed, so that a failure can be repeated.
        var luck = new Random(1);
        foreach (var message in login)
            for (int round = 0; round < 30; round++)
            {
                var bytes = message.Encode()!.ToArray();
                // Four bytes of length, then the name; both stay whole so that the message still
                // finds its handler.
                int afterName = 4 + message.GetName().Length;
                for (int i = luck.Next(1, 20); i > 0 && bytes.Length > afterName; i--)
                    bytes[luck.Next(afterName, bytes.Length)] = (byte)luck.Next(256);
                // Also cut at a random length, from nothing behind the name up to the full
                // message.
                messages.DispatchMsgEvent(new ProtocolBytes().Decode(bytes, 0, luck.Next(afterName, bytes.Length + 1)));
            }
        // The whole login once more: good messages must still be read after the damaged ones.
        login.ForEach(messages.DispatchMsgEvent);
        Assert.Equal("Rich", Player.Instance.PlayerName);
    }
}
