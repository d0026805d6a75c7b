using System.Net;
using System.Net.Sockets;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A port that speaks the game's frames. Clients must show its handshake key before anything else.</summary>
public sealed class Service
{
    /// <summary>Of those who haven't shown the key, so many may wait; the oldest makes room. A real client shows it at once.</summary>
    const int MostStrangers = 48;
    /// <summary>Left alone, the system would hold megabytes for a client that doesn't read.</summary>
    const int SendBuffer = 64 * 1024;

    readonly Socket listener = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    readonly List<Session> sessions = [];
    readonly string handshakeKey;
    readonly Action<Session, ProtocolBytes> receive;
    readonly Outbox outbox;
    readonly RequestQueue queue;
    readonly Action<string> log;
    volatile bool stopped;

    public Service(IPEndPoint address, string handshakeKey, Action<Session, ProtocolBytes> receive, Outbox outbox, RequestQueue queue, Action<string> log)
    {
        (this.handshakeKey, this.receive, this.outbox, this.queue, this.log) = (handshakeKey, receive, outbox, queue, log);
        Bind(address, () => listener.Bind(address));
        listener.Listen();
        _ = Accept();
    }

    /// <summary>The system's own words don't say which address it is that can't be had.</summary>
    public static void Bind(IPEndPoint address, Action bind)
    {
        try
        {
            bind();
        }
        catch (SocketException error)
        {
            throw new IOException($"{address}: {error.Message}", error);
        }
    }

    public int Port => ((IPEndPoint)listener.LocalEndPoint!).Port;
    public event Action<Session>? Closed;

    public void Stop()
    {
        stopped = true;
        listener.Dispose();
        lock (sessions)
            foreach (var session in sessions.ToList())
                session.Abort();
    }

    async Task Accept()
    {
        while (!stopped)
        {
            try
            {
                _ = Serve(await listener.AcceptAsync());
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException)
            {
                // Stopped, or a client that gave up while it was let in, or no room for another just now.
                await Task.Delay(100);
            }
        }
    }

    async Task Serve(Socket socket)
    {
        (socket.NoDelay, socket.SendBufferSize) = (true, SendBuffer);
        var session = new Session(socket, outbox);
        lock (sessions)
        {
            sessions.Add(session);
            if (sessions.FindAll(other => !other.Accepted && !other.HasEnded) is { Count: > MostStrangers } strangers)
                strangers[0].Abort();
        }
        var pace = new Pace();
        if (await session.Run(message => Receive(session, pace, message)) is { } reason)
            log($"a client {reason}");
        lock (sessions)
            sessions.Remove(session);
        Closed?.Invoke(session);
    }

    async Task Receive(Session session, Pace pace, ProtocolBytes message)
    {
        if (session.Accepted)
        {
            await queue.Wait(session.Address, pace, () => session.NeedsNoAnswer, () => receive(session, message));
            return;
        }
        session.Accepted = ShowsKey(message);
        if (session.Accepted)
            return;
        log("a client showed no valid handshake key");
        session.Abort();
    }

    bool ShowsKey(ProtocolBytes message)
    {
        try
        {
            return message.GetString() == "CSAuthenticationKey" && message.GetString() == handshakeKey;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }
}
