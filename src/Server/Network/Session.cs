using System.Net.Sockets;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>One client's connection.</summary>
public sealed class Session(Socket connected)
{
    readonly FrameSocket socket = new(connected);
    string key = "";
    string? oldKey;
    volatile bool ended;

    /// <summary>Whether the client has shown the handshake key.</summary>
    public bool Accepted { get; set; }
    public Account? Account { get; set; }
    public Player? Player { get; set; }

    public void Send(ProtocolBytes message) => socket.Send(Frame.Write(message, key));

    /// <summary>Gives the client its own key. What it sent before it read that still comes under the old one.</summary>
    public void SendKey(string newKey)
    {
        var message = new ProtocolBytes("SCRoleKey");
        message.AddString(newKey);
        Send(message);
        (key, oldKey) = (newKey, key);
    }

    /// <summary>Ends the connection once everything is sent.</summary>
    public void Close() => socket.Close();

    public void Abort()
    {
        ended = true;
        socket.Abort();
    }

    /// <summary>Runs until either side closes. Returns why a client had to be thrown out, or null.</summary>
    public async Task<string?> Run(Action<Session, ProtocolBytes> receive)
    {
        string? fault = null;
        var sending = socket.SendAll();
        try
        {
            await socket.ReceiveAll(buffer => new((fault = ReadAll(buffer, receive)) == null && !ended));
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The client is gone.
        }
        Abort();
        await sending.ContinueWith(task => task.Exception, TaskScheduler.Default);
        return fault;
    }

    string? ReadAll(DynamicBufferManager buffer, Action<Session, ProtocolBytes> receive)
    {
        while (!ended)
        {
            var state = Frame.Read(buffer, key, out var message);
            if (state == FrameState.Complete)
                oldKey = null;
            else if (state == FrameState.Broken && oldKey != null)
                state = Frame.Read(buffer, oldKey, out message);

            if (state == FrameState.Incomplete)
                return null;
            if (state == FrameState.Broken)
                return "sent a frame that can't be read";
            receive(this, message!);
        }
        return null;
    }
}
