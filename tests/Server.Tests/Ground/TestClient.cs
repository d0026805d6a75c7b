using System.Collections.Concurrent;
using System.Net.Sockets;
using Marrowgate.Shared;

namespace Marrowgate.Server.Tests;

/// <summary>A client that says and hears what a test wants.</summary>
public sealed class TestClient : IDisposable
{
    readonly FrameSocket socket;
    readonly BlockingCollection<ProtocolBytes> heard = [];
    string key = "";

    public TestClient(int port, string handshakeKey)
    {
        var connected = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        connected.Connect("127.0.0.1", port);
        socket = new FrameSocket(connected);
        _ = socket.SendAll();
        _ = socket.ReceiveAll(Read).ContinueWith(_ => heard.CompleteAdding());
        Send("CSAuthenticationKey", handshakeKey);
    }

    /// <summary>Whether it goes into the game as soon as it has its key.</summary>
    public bool Enters { get; set; } = true;

    ValueTask<bool> Read(DynamicBufferManager buffer)
    {
        while (Frame.Read(buffer, key, out var message) == FrameState.Complete)
        {
            if (message!.GetName() == "SCRoleKey")
            {
                message.GetString();
                key = message.GetString();
                if (Enters)
                    Send("CSLogic_GetUserInfo", 0ul, (short)1);
            }
            heard.Add(message);
        }
        return new(true);
    }

    public void Send(string name, params object[] fields) => SendRaw(Frame.Write(Message(name, fields), key));

    public static ProtocolBytes Message(string name, params object[] fields)
    {
        var message = new ProtocolBytes(name);
        foreach (var field in fields)
        {
            if (field is string text)
                message.AddString(text);
            if (field is byte one)
                message.AddByte(one);
            if (field is short two)
                message.AddShort(two);
            if (field is int four)
                message.AddInt(four);
            if (field is ulong eight)
                message.AddULong(eight);
        }
        return message;
    }

    public void SendRaw(byte[] bytes) => socket.Send(bytes);

    /// <summary>The next message of this name, read up to behind it; what comes before is dropped.</summary>
    public ProtocolBytes Hear(string name)
    {
        while (heard.TryTake(out var message, TimeSpan.FromSeconds(10)))
        {
            message.ResetOffset();
            if (message.GetString() == name)
                return message;
        }
        throw new TimeoutException($"{name} did not come");
    }

    /// <summary>The same for one that carries the player's id.</summary>
    public ProtocolBytes HearLogic(string name)
    {
        var message = Hear(name);
        message.GetULong();
        return message;
    }

    /// <summary>All messages up to this one.</summary>
    public List<ProtocolBytes> HearAll(string until)
    {
        var messages = new List<ProtocolBytes>();
        while ((messages.Count == 0 || messages[^1].GetName() != until) && heard.TryTake(out var message, TimeSpan.FromSeconds(10)))
            messages.Add(message);
        return messages;
    }

    public List<string> HearUntil(string name) => HearAll(name).ConvertAll(message => message.GetName());

    public bool IsClosedByServer => SpinWait.SpinUntil(() => heard.IsCompleted || (heard.TryTake(out _) && heard.IsCompleted), 10_000);

    public void Dispose() => socket.Abort();
}
