using System.Net.Sockets;
using System.Threading.Channels;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>One client's connection. Sending never waits: a slow client has its own queue.</summary>
public sealed class Session(Socket socket)
{
    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    readonly DynamicBufferManager received = new(16384);
    string key = "";
    string? oldKey;
    volatile bool aborted;

    /// <summary>Whether the client has shown the handshake key.</summary>
    public bool Accepted { get; set; }
    public Account? Account { get; set; }
    public Player? Player { get; set; }

    public void Send(ProtocolBytes message) => outgoing.Writer.TryWrite(Frame.Write(message, key));

    /// <summary>Gives the client its own key. What it sent before it read that still comes under the old one.</summary>
    public void SendKey(string newKey)
    {
        var message = new ProtocolBytes("SCRoleKey");
        message.AddString(newKey);
        Send(message);
        (key, oldKey) = (newKey, key);
    }

    /// <summary>Ends the connection once everything is sent.</summary>
    public void Close() => outgoing.Writer.TryComplete();

    public void Abort()
    {
        aborted = true;
        Close();
        socket.Dispose();
    }

    /// <summary>Runs until either side closes. Returns why a client had to be thrown out, or null.</summary>
    public async Task<string?> Run(Action<Session, ProtocolBytes> receive)
    {
        var sending = SendQueue();
        try
        {
            return await ReceiveAll(receive);
        }
        catch (InvalidDataException)
        {
            return "sent a message without a name";
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            return null;
        }
        finally
        {
            Abort();
            await sending;
        }
    }

    async Task<string?> ReceiveAll(Action<Session, ProtocolBytes> receive)
    {
        var bytes = new byte[16384];
        while (await socket.ReceiveAsync(bytes) is > 0 and var count)
        {
            received.WriteBuffer(bytes, 0, count);
            var state = FrameState.Complete;
            while (!aborted && (state = Read(out var message)) == FrameState.Complete)
                receive(this, message!);
            if (state == FrameState.Broken)
                return "sent a frame that can't be read";
        }
        return null;
    }

    FrameState Read(out ProtocolBytes? message)
    {
        var state = Frame.Read(received, key, out message);
        if (state == FrameState.Complete)
            oldKey = null;
        return state == FrameState.Broken && oldKey != null ? Frame.Read(received, oldKey, out message) : state;
    }

    async Task SendQueue()
    {
        try
        {
            await foreach (var frame in outgoing.Reader.ReadAllAsync())
                for (var sent = 0; sent < frame.Length;)
                    sent += await socket.SendAsync(frame.AsMemory(sent));
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            socket.Dispose();
        }
    }
}
