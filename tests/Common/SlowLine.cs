using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Marrowgate.Client;
using Marrowgate.Server;
using Marrowgate.Shared;

namespace Marrowgate.Tests;

/// <summary>Stands between the client and one port of the server. It slows the messages down, or falls silent on cue with all connections open.</summary>
sealed class SlowLine : IDisposable
{
    readonly TcpListener listener;
    readonly CancellationTokenSource ended = new();

    /// <summary>The message from which on nothing gets through, and so many of its bytes still do.</summary>
    public (string Name, int Bytes)? Cue { get; set; }
    /// <summary>Each message waits for this.</summary>
    public Func<Task>? Pace { get; set; }
    public int Passed { get; private set; }
    public bool IsSilent { get; private set; }
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>Without a port nothing is ever answered.</summary>
    public SlowLine(int? port, int at = 0)
    {
        var address = new IPEndPoint(IPAddress.Loopback, at);
        listener = new(address);
        Service.Bind(address, listener.Start);
        if (port is { } behind)
            _ = Task.Run(() => Accept(behind));
    }

    public void Dispose()
    {
        ended.Cancel();
        listener.Stop();
    }

    async Task Accept(int port)
    {
        while (true)
            _ = Carry(await listener.AcceptTcpClientAsync(ended.Token), port);
    }

    async Task Carry(TcpClient client, int port)
    {
        using var near = client;
        using var far = new TcpClient("127.0.0.1", port);
        await Task.WhenAny(near.GetStream().CopyToAsync(far.GetStream(), ended.Token), CarryFrames(far.GetStream(), near.GetStream()));
    }

    async Task CarryFrames(Stream from, Stream to)
    {
        while (true)
        {
            var frame = new byte[4];
            await from.ReadExactlyAsync(frame, ended.Token);
            Array.Resize(ref frame, 4 + BinaryPrimitives.ReadInt32LittleEndian(frame));
            await from.ReadExactlyAsync(frame.AsMemory(4), ended.Token);
            if (Cue is var (name, bytes) && await NameOf(frame) == name)
            {
                await to.WriteAsync(frame.AsMemory(0, bytes));
                IsSilent = true;
                await Task.Delay(Timeout.Infinite, ended.Token);
            }
            if (Pace is { } pace)
                await pace();
            await to.WriteAsync(frame);
            Passed++;
        }
    }

    /// <summary>Read with the client's key, which may still be on its way there.</summary>
    async Task<string> NameOf(byte[] frame)
    {
        while (true)
        {
            var buffer = new DynamicBufferManager(frame.Length);
            buffer.WriteBuffer(frame);
            if (Frame.Read(buffer, Data.Instance.ProtocolKey, out var message) == FrameState.Complete)
                return message!.GetName();
            await Task.Delay(5, ended.Token);
        }
    }
}
