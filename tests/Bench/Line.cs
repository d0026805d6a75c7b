/*
 * Speaks the game's protocol over a blocking socket: the constructor connects and sends the
 * handshake, and Ask sends a request and reads until the named reply comes.
 */
using System.Net;
using System.Net.Sockets;
using Marrowgate.Shared;

namespace Marrowgate.Bench;

/// <summary>A client that waits for each answer.</summary>
sealed class Line : IDisposable
{
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, ReceiveTimeout = 30_000 };
    readonly DynamicBufferManager buffer = new(16384);
    readonly byte[] bytes = new byte[16384];

    /// <param name="from">Any address that begins with 127 is this machine.</param>
    public Line(int port, string handshakeKey, string from = "127.0.0.1")
    {
        // Port 0 lets the system choose; the address is the one the server sees.
        socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        socket.Connect("127.0.0.1", port);
        var handshake = new ProtocolBytes("CSAuthenticationKey");
        handshake.AddString(handshakeKey);
        socket.Send(Frame.Write(handshake, ""));
    }

    public string Key { get; set; } = "";

    public ProtocolBytes Ask(ProtocolBytes request, string reply)
    {
        socket.Send(Frame.Write(request, Key));
        while (true)
        {
            // Messages with another name are dropped on the way. Half a frame stays in the buffer
            // until more bytes arrive.
            while (Frame.Read(buffer, Key, out var message) == FrameState.Complete)
                if (message!.GetString() == reply)
                    return message;
            // No bytes means that the server has closed the line; 30 s of silence throws too.
            var count = socket.Receive(bytes);
            buffer.WriteBuffer(bytes, 0, count > 0 ? count : throw new IOException($"closed before {reply}"));
        }
    }

    public void Dispose() => socket.Dispose();
}
