/*
 * Plays the client's connection against a bare TcpListener, so that each test decides byte for
 * byte what the peer says. Accept opens a connection and hands back the peer's end of it, and
 * Names decodes the frames that the client has sent there. In the other direction, Hear notes the
 * messages that get dispatched, and Handled pumps NetMgr.Update before it looks, so that waiting
 * for it keeps the queue moving.
 */
using System.Net.Sockets;

namespace Marrowgate.Client.Tests;

/// <summary>The connection against a server that does what the test says.</summary>
public sealed class ConnectionTests : ClientRun
{
    /// <summary>
    /// Port 0 lets the system choose a free port. Port can tell which one only after Start.
    /// </summary>
    readonly TcpListener listener = new(System.Net.IPAddress.Loopback, 0);
    readonly List<string> handled = [];

    public ConnectionTests()
    {
        Provokes("ReceiveCb");      // the peers here hang up without reading to the end
        listener.Start();
    }

    public override void Dispose()
    {
        listener.Stop();
        base.Dispose();
    }

    Connection Connection => NetMgr.srvConn;
    int Port => ((System.Net.IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>
    /// The listener has started already, so the client's attempt waits in its queue until
    /// AcceptSocket takes it.
    /// </summary>
    Socket Accept(int num)
    {
        Connection.Connect("127.0.0.1", Port, num);
        return listener.AcceptSocket();
    }

    /// <summary>
    /// One receive may bring several frames or a piece of one, so the bytes pile up in the buffer
    /// and the inner loop takes out what is complete. The list can grow longer than count, and then
    /// the comparison with the expected names fails.
    /// </summary>
    static List<string> Names(Socket socket, int count)
    {
        var buffer = new DynamicBufferManager(1024);
        var names = new List<string>();
        var bytes = new byte[1024];
        socket.ReceiveTimeout = (int)LongestWait.TotalMilliseconds;
        while (names.Count < count)
        {
            int received = socket.Receive(bytes);
            Assert.True(received > 0, "The client has hung up");
            buffer.WriteBuffer(bytes, 0, received);
            while (Frame.Read(buffer, "", out var message) == FrameState.Complete)
                names.Add(message!.GetName());
        }
        return names;
    }

    bool Handled()
    {
        NetMgr.Update();
        return handled.Count > 0;
    }

    void Hear(string name) => Connection.msgDist.AddListener(name, _ => handled.Add(name));

    [Fact]
    public void Each_socket_shows_its_key_first()
    {
        using var login = Accept(0);
        Assert.Equal(["CSAuthenticationKey", "CSSendMyVersion"], Names(login, 2));

        // Set before the second socket connects. The role login must still come after that
        // socket's key.
        Connection.Connection_fun += () => Connection.Send(new ProtocolBytes("CSRoleLogin"));
        Connection.Close(0);
        using var game = Accept(1);
        Assert.Equal(["CSAuthenticationKey", "CSRoleLogin"], Names(game, 2));
    }

    [Fact]
    public void The_heartbeat_goes_out_every_thirty_seconds()
    {
        using var login = Accept(0);
        Names(login, 2);
        stage.Update(0);
        NetMgr.Update();
        // Each turn is one second of the client's clock. The markers fence in the heartbeats: the
        // first must fall between 29 and 33, the second between 59 and 65.
        for (var second = 1; second <= 65; second++)
        {
            stage.Update(1);
            NetMgr.Update();
            if (second is 29 or 33 or 59 or 65)
                Connection.Send(new ProtocolBytes($"At{second}"));
        }
        Assert.Equal(["At29", "HeatBeat", "At33", "At59", "HeatBeat", "At65"], Names(login, 6));
    }

    [Fact]
    public void What_follows_a_new_key_waits_until_the_key_is_taken()
    {
        Connection.msgDist.AddListener("SCRoleKey", proto =>
        {
            // The pause gives a reader that doesn't wait the time to decode SCNext with the old
            // key, and then it would not be handled.
            Thread.Sleep(50);
            proto.GetString();
            Data.Instance.ProtocolKey = proto.GetString();
        });
        Hear("SCNext");
        using var game = Accept(1);
        var key = new ProtocolBytes("SCRoleKey");
        key.AddString("a new key");
        game.Send(ProtocolBytes.ConcatBytes(Frame.Write(key, ""), Frame.Write(new ProtocolBytes("SCNext"), "a new key")));
        Until(Handled);
    }

    [Fact]
    public void What_an_older_socket_still_delivers_is_dropped()
    {
        Hear("SCOld");
        Hear("SCNew");
        using var old = Accept(0);
        // One whole frame and ten bytes of another, so that the change of sockets finds both a
        // waiting message and a half-read one.
        old.Send(ProtocolBytes.ConcatBytes(Frame.Write(new ProtocolBytes("SCOld"), ""), Frame.Write(new ProtocolBytes("SCOld"), "")[..10]));
        // Not Handled, which would dispatch the message that has to be dropped.
        Until(() => !Connection.msgDist.IsEmpty);
        using var current = Accept(0);
        try
        {
            // The client may have closed this socket by now, so a refused send is as good as one
            // that is ignored.
            old.Send(Frame.Write(new ProtocolBytes("SCOld"), "")[10..]);
        }
        catch (SocketException) { }
        current.Send(Frame.Write(new ProtocolBytes("SCNew"), ""));
        Until(Handled);
        Assert.Equal(["SCNew"], handled);
    }

    [Fact]
    public void Garbage_ends_the_connection_with_one_question_and_nothing_worse()
    {
        Provokes("解密出错", " is missing");      // the restart finds no pictures here
        GameScene.Load();
        stage.Advance();
        using var login = Accept(0);
        var random = new Random(7);
        var body = new byte[40];
        for (var i = 0; i < 10_000; i++)
        {
            // Half of them have a name that someone listens to.
            var message = new ProtocolBytes(i % 2 == 0 ? "SCLogic_CloseWaitPanel" : "SCNobody");
            random.NextBytes(body);
            message.AddString(Convert.ToHexString(body[..random.Next(40)]));
            login.Send(Frame.Write(message, ""));
        }
        random.NextBytes(body);
        // Forty raw bytes without a frame around them, unlike the messages before.
        login.Send(body);
        Until(() => Question != null);
        stage.Advance();
        Answer(yes: false);
        Assert.True(hasQuit);
        Assert.Null(Question);
    }
}
