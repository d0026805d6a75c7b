using System.Net.Sockets;
using System.Threading.Channels;

namespace Marrowgate.Shared;

/// <summary>
/// A connected socket that speaks frames, for either end. Frames go out whole and in order, and sending never waits:
/// a slow peer has its own queue.
/// </summary>
public sealed class FrameSocket
{
    const int ReceiveSize = 16384;

    readonly Socket socket;
    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    long unsent;

    /// <summary>A peer that was cut off says nothing any more. Only by asking is it ever found out, and its connection ended.</summary>
    public FrameSocket(Socket socket)
    {
        this.socket = socket;
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, 60);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, 10);
    }

    public bool Connected => socket.Connected;

    /// <summary>Whether the peer has closed, and all that it said before is read.</summary>
    public bool HasHungUp
    {
        get
        {
            try
            {
                return socket.Poll(0, SelectMode.SelectRead) && socket.Available == 0;
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException)
            {
                return true;
            }
        }
    }

    /// <summary>The bytes that wait in the queue.</summary>
    public long Unsent => Interlocked.Read(ref unsent);

    public void Send(byte[] frame)
    {
        if (outgoing.Writer.TryWrite(frame))
            Interlocked.Add(ref unsent, frame.Length);
    }

    /// <summary>Ends the connection once everything is sent.</summary>
    public void Close() => outgoing.Writer.TryComplete();

    /// <summary>Ends it at once.</summary>
    public void Abort()
    {
        Close();
        socket.Dispose();
    }

    /// <summary>Sends what is queued until the connection ends.</summary>
    public async Task SendAll()
    {
        try
        {
            await foreach (var frame in outgoing.Reader.ReadAllAsync().ConfigureAwait(false))
            {
                for (var sent = 0; sent < frame.Length;)
                    sent += await socket.SendAsync(frame.AsMemory(sent)).ConfigureAwait(false);
                Interlocked.Add(ref unsent, -frame.Length);
            }
            socket.Shutdown(SocketShutdown.Both);
        }
        finally
        {
            Abort();
        }
    }

    /// <summary>Lets <paramref name="read"/> take frames off the buffer whenever bytes have come, until it says no or the peer closes.</summary>
    public async Task ReceiveAll(Func<DynamicBufferManager, ValueTask<bool>> read)
    {
        var buffer = new DynamicBufferManager(ReceiveSize);
        var bytes = new byte[ReceiveSize];
        while (await socket.ReceiveAsync(bytes).ConfigureAwait(false) is > 0 and var count)
        {
            buffer.WriteBuffer(bytes, 0, count);
            if (!await read(buffer).ConfigureAwait(false))
                return;
        }
    }
}
