using System.Net.Sockets;

namespace Marrowgate.Client;

/// <summary>
/// The way to the servers: first a socket to the login server, then one to a game server. Everything goes out on the
/// current one. Sockets work on threads of their own; what they receive waits in the dispatcher, and how they fare in two
/// flags that <see cref="Update"/> reads.
/// </summary>
public sealed partial class Connection
{
    readonly Lock gate = new();
    Link? socket;
    Link? socketgame;
    /// <summary>0: the login socket is the current one, 1: the game socket.</summary>
    volatile int socketnum;
    internal volatile bool isConn;
    NetHandleEvent isSocketConnect;
    NetHandleEvent isSocketGameConnect;

    public readonly MsgDistribution msgDist = new();

    /// <summary>Raised on a socket thread once the game socket is connected and the server has been shown the key.</summary>
    public event Action? Connection_fun;

    Link? Current => socketnum == 0 ? socket : socketgame;

    /// <summary>The server has ended the connection, and that is no loss so far.</summary>
    public bool HasHungUp => Current is { HasHungUp: true };

    /// <summary>A port that swallows the call would else keep the player waiting for minutes.</summary>
    static readonly TimeSpan LongestConnect = TimeSpan.FromSeconds(15);

    /// <summary>Starts to connect the login socket (0) or the game socket, in place of an earlier one.</summary>
    public void Connect(string host, int port, int num)
    {
        Close(num);
        var link = new Link(num != 0);
        lock (gate)
        {
            if (link.IsGame)
                socketgame = link;
            else
                socket = link;
        }
        _ = Task.Run(() => Connect(link, host, port));
    }

    async Task Connect(Link link, string host, int port)
    {
        var connected = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        LimitSilence(connected);
        try
        {
            using var limit = new CancellationTokenSource(LongestConnect);
            await connected.ConnectAsync(host, port, limit.Token);
            if (!Connected(link, connected))
                return;
            if (link.IsGame)
                ConnectSuccess_Game(link);
            else
                ConnectSuccess_Login(link);
        }
        catch (Exception error)
        {
            connected.Dispose();
            Log.Error("发起连接异常" + error.Message);
            Fail(link, connecting: true);
        }
    }

    /// <summary>False when the client has changed its mind meanwhile.</summary>
    bool Connected(Link link, Socket connected)
    {
        lock (gate)
        {
            if (link.Closed)
            {
                connected.Dispose();
                return false;
            }
            link.Socket = new FrameSocket(connected);
            socketnum = link.IsGame ? 1 : 0;
            isSocketConnect = NetHandleEvent.ConnectSuccess;
            isConn = true;
        }
        _ = Watch(link, link.Socket.SendAll(), "SendCb发送消息异常：");
        _ = Watch(link, link.Socket.ReceiveAll(buffer => Receive(link, buffer)), link.IsGame ? "ReceiveCbgame异常消息:" : "ReceiveCb异常消息:");
        return true;
    }

    static void ConnectSuccess_Login(Link link)
    {
        link.Send(Message("CSAuthenticationKey", Ip_address.Setup.LoginHandshakeKey));
        link.Send(Message("CSSendMyVersion", Ip_address.Setup.Version));
    }

    void ConnectSuccess_Game(Link link)
    {
        link.Send(Message("CSAuthenticationKey", Ip_address.Setup.GameHandshakeKey));
        if (!link.Closed)
            Connection_fun?.Invoke();
    }

    static ProtocolBytes Message(string name, string text)
    {
        var message = new ProtocolBytes(name);
        message.AddString(text);
        return message;
    }

    /// <summary>Closes the login socket (0) or the game socket. What it has delivered and nobody has handled yet is dropped.</summary>
    public bool Close(int socketnum)
    {
        lock (gate)
        {
            ref var link = ref socketnum == 0 ? ref socket : ref socketgame;
            if (link != null)
            {
                link.Close();
                link = null;
                msgDist.Clear();
            }
            isConn = false;
            isSocketConnect = NetHandleEvent.None;
            if (socketnum != 0)
                isSocketGameConnect = NetHandleEvent.None;
            NetHandleListener.Instance.LoginConnectFail -= ConnectFail;
            NetHandleListener.Instance.GateWayConnectFail -= ConnectFail;
        }
        return true;
    }

    public void AppClose()
    {
        Close(0);
        Close(1);
    }

    public void Send(ProtocolBase protocol)
    {
        if (Current is { Socket.Connected: true, HasHungUp: false } current)
        {
            current.Send(protocol);
            msgDist.Sent(protocol);
            ExpectAnswer();
            if (protocol is ProtocolBytes request && !ReadingRequests.Contain(request))
                Stage.Current.Ordered();
        }
        else
            Fail(null, connecting: false);
    }

    // ---- on socket threads ----

    async Task Watch(Link link, Task work, string fault)
    {
        try
        {
            await work;
        }
        catch (Exception error)
        {
            if (!link.Closed)
                Log.Error(fault + error.Message);
        }
        link.HasHungUp = true;
        lock (gate)
            if (!link.Closed)
                isConn = false;
    }

    /// <summary>Takes what frames there are. False ends the connection.</summary>
    async ValueTask<bool> Receive(Link link, DynamicBufferManager buffer)
    {
        while (!link.Closed)
        {
            var key = Data.Instance.ProtocolKey;
            var state = Frame.Read(buffer, key, out var message);
            link.Unread = state == FrameState.Incomplete ? buffer.DataCount : 0;
            if (state == FrameState.Incomplete)
                return true;
            if (state == FrameState.Complete)
                Deliver(link, message!);
            // A frame that can't be read may only be ahead of its key, which waits for the main thread.
            else if (msgDist.IsWaiting("SCRoleKey"))
                await Task.Delay(5);
            else if (key == Data.Instance.ProtocolKey)
            {
                Log.Error("解密出错");
                return false;
            }
        }
        return false;
    }

    void Deliver(Link link, ProtocolBytes message)
    {
        link.Frames++;
        lock (gate)
            if (!link.Closed)
                msgDist.Add(message);
    }

    /// <summary>Tells the main thread that a connection is lost, unless the client has closed it itself.</summary>
    void Fail(Link? link, bool connecting)
    {
        lock (gate)
        {
            if (link is { Closed: true })
                return;
            var isGame = link?.IsGame ?? socketnum != 0;
            link?.Close();
            isConn = false;
            if (isGame)
                isSocketGameConnect = NetHandleEvent.ConnectFail;
            else
                isSocketConnect = NetHandleEvent.ConnectFail;
            if (!connecting)
                return;
            if (isGame)
                NetHandleListener.Instance.GateWayConnectFail += ConnectFail;
            else
                NetHandleListener.Instance.LoginConnectFail += ConnectFail;
        }
    }

    /// <summary>One socket from its connect on. Each has its own buffers.</summary>
    sealed class Link(bool isGame)
    {
        public readonly bool IsGame = isGame;
        public volatile FrameSocket? Socket;
        public volatile bool Closed, HasHungUp;
        /// <summary>How many whole frames have come, and how many bytes of the next.</summary>
        public volatile int Frames, Unread;

        public void Send(ProtocolBase protocol) => Socket?.Send(Frame.Write(protocol, Data.Instance.ProtocolKey));

        public void Close()
        {
            Closed = true;
            Socket?.Close();
        }
    }
}
