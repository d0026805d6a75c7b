using System.Collections.Concurrent;
using System.Net.Sockets;
using Marrowgate.Shared;

namespace Marrowgate.Server.Tests;

/// <summary>A client that says and hears what a test wants.</summary>
public sealed class TestClient : IDisposable
{
    /// <summary>Only a test that fails waits so long.</summary>
    public static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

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
            Add(message, field);
        return message;
    }

    /// <summary>Fields in a row, numbers of a list one by one.</summary>
    static void Add(ProtocolBytes message, object field)
    {
        switch (field)
        {
            case string text:
                message.AddString(text);
                break;
            case byte number:
                message.AddByte(number);
                break;
            case short number:
                message.AddShort(number);
                break;
            case int number:
                message.AddInt(number);
                break;
            case long number:
                message.AddLong(number);
                break;
            case ulong number:
                message.AddULong(number);
                break;
            case float number:
                message.AddFloat(number);
                break;
            case int[] numbers:
                Array.ForEach(numbers, message.AddInt);
                break;
            case System.Numerics.Vector2 point:
                message.AddPoint(point);
                break;
            default:
                throw new ArgumentException($"No message holds a {field.GetType().Name}");
        }
    }

    public void SendRaw(byte[] bytes) => socket.Send(bytes);

    /// <summary>The next message of this name, read up to behind it; what comes before is dropped.</summary>
    public ProtocolBytes Hear(string name)
    {
        while (heard.TryTake(out var message, LongestWait))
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

    /// <summary>Says yes to the server's next question. Returns its words.</summary>
    /// <param name="before">While the server still waits for that.</param>
    public string Agree(Action? before = null)
    {
        var question = HearLogic("SCLogic_BehaviorAffirm");
        var words = question.GetString();
        before?.Invoke();
        Send("CSLogic_BehaviorAffirm", 0ul, question.GetInt(), 0);
        return words;
    }

    /// <summary>The words of the next tip.</summary>
    public string HearTip()
    {
        var tip = HearLogic("SCLogic_ErrorTip");
        tip.GetInt();
        return tip.GetString();
    }

    /// <summary>All messages up to this one, which must come: else whatever a test misses among them would prove nothing.</summary>
    public List<ProtocolBytes> HearAll(string until) =>
        HearWhileAlive(until) is [.., var last] messages && last.GetName() == until ? messages : throw new TimeoutException($"{until} did not come");

    /// <summary>From a server that may be killed: all messages up to this one, or to the end of the connection.</summary>
    public List<ProtocolBytes> HearWhileAlive(string? until = null)
    {
        var messages = new List<ProtocolBytes>();
        while ((messages.Count == 0 || messages[^1].GetName() != until) && heard.TryTake(out var message, LongestWait))
            messages.Add(message);
        return messages;
    }

    public List<string> HearUntil(string name) => HearAll(name).ConvertAll(message => message.GetName());

    public bool IsClosedByServer => SpinWait.SpinUntil(() => heard.IsCompleted || (heard.TryTake(out _) && heard.IsCompleted), LongestWait);

    public void Dispose() => socket.Abort();
}
