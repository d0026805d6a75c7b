using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>One client's connection. What is sent to it waits in the <see cref="Outbox"/> until the turn is committed.</summary>
public sealed class Session(Socket connected, Outbox outbox)
{
    // What a client can make us hold, in bytes.
    const int LongestHandshake = 4 * 1024, LongestRequest = 128 * 1024;
    /// <summary>With so much unsent its next request has to wait.</summary>
    const int Behind = 64 * 1024;
    /// <summary>With so much it is given up: what others say doesn't wait for it.</summary>
    const int Hopeless = 768 * 1024;
    const int Floating = 1, InDialog = 2;
    const string DoesNotRead = "doesn't take its messages";
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30), excusePause = TimeSpan.FromSeconds(5);

    readonly FrameSocket socket = new(connected);
    readonly List<(string Name, byte[] Frame)> held = [];
    int heldBytes;
    bool closesAfterHeld;
    DateTime excusedAt;
    string key = "";
    /// <summary>The last key that has really gone out.</summary>
    string releasedKey = "";
    string? oldKey;
    string? fault;
    Password? provedWith;
    volatile bool ended;

    /// <summary>Where the client is.</summary>
    public string Address { get; } = AddressOf(connected.RemoteEndPoint);
    /// <summary>The address of ours that it has found.</summary>
    public string ArrivedAt { get; } = AddressOf(connected.LocalEndPoint);
    /// <summary>Whether the client has shown the handshake key.</summary>
    public bool Accepted { get; set; }
    public bool HasEnded => ended;
    /// <summary>A stranger has hung up. What players have asked for counts, even if they have left since.</summary>
    public bool NeedsNoAnswer => Account is null && socket.HasHungUp;
    /// <summary>Who has proved to be at the other end. A changed password ends that.</summary>
    public Account? Account
    {
        get => field?.Password == provedWith ? field : null;
        set => (field, provedWith) = (value, value?.Password);
    }
    /// <summary>The account whose identity may be shown here: the last one that was proved, also after it has logged out.</summary>
    public ulong LastProved { get; set; }
    /// <summary>The lord whom this connection may enter with.</summary>
    public Player? Chosen { get; set; }
    /// <summary>The lord who is played here: none before they have entered, or after they have entered elsewhere.</summary>
    public Player? Player { get; set; }
    /// <summary>What goes on for its last request outside the turns. The next one waits for it.</summary>
    public Task Work { get; set; } = Task.CompletedTask;
    public int WrongGuesses { get; set; }
    /// <summary>So long its next request has to wait.</summary>
    public TimeSpan Rest { get; set; }

    long Unsent => socket.Unsent + heldBytes;

    static string AddressOf(EndPoint? end) => (end as IPEndPoint)?.Address.ToString() ?? "";

    // ---- sending ----

    /// <summary>Each message for this client, at once.</summary>
    public event Action<ProtocolBytes>? Told;

    public void Send(ProtocolBytes message)
    {
        if (outbox.Retelling is { } retell)
            retell(this, message).ForEach(Hold);
        else
            Hold(message);
    }

    void Hold(ProtocolBytes message)
    {
        Told?.Invoke(message);
        if (Unsent > Hopeless)
            ThrowOut(DoesNotRead);
        if (ended)
            return;
        byte[] frame = Frame.Write(message, key);
        held.Add((message.GetString(0), frame));
        heldBytes += frame.Length;
        outbox.Add(this);
    }

    /// <summary>Says something in one line, also to those who aren't in the game.</summary>
    public void Tip(string text) => Send(TipOf(text, Floating));

    /// <summary>Says something in a dialog, which stays until it has been read.</summary>
    public void Tell(string text) => Send(TipOf(text, InDialog));

    /// <summary>Gives the client its own key. What it sent before it read that still comes under the old one.</summary>
    public void SendKey(string newKey)
    {
        var message = new ProtocolBytes("SCRoleKey");
        message.AddString(newKey);
        Send(message);
        (key, oldKey) = (newKey, key);
    }

    /// <summary>Ends the connection once everything is sent.</summary>
    public void Close()
    {
        closesAfterHeld = true;
        outbox.Add(this);
    }

    public void Abort()
    {
        ended = true;
        socket.Abort();
    }

    internal void Release()
    {
        outbox.Reordering?.Invoke(held);
        held.ForEach(message => socket.Send(message.Frame));
        held.Clear();
        (heldBytes, releasedKey) = (0, key);
        if (closesAfterHeld)
            socket.Close();
    }

    /// <summary>A tip that overtakes what is held.</summary>
    internal void Excuse(string text)
    {
        if ((DateTime.UtcNow - excusedAt).Duration() < excusePause)
            return;
        excusedAt = DateTime.UtcNow;
        socket.Send(Frame.Write(TipOf(text, Floating), releasedKey));
    }

    static ProtocolBytes TipOf(string text, int kind)
    {
        var tip = new ProtocolBytes("SCLogic_ErrorTip");
        tip.AddULong(0);
        tip.AddInt(kind);
        tip.AddString(text);
        return tip;
    }

    // ---- receiving ----

    /// <summary>Runs until either side closes. Returns why a client had to be thrown out, or null.</summary>
    public async Task<string?> Run(Func<ProtocolBytes, Task> receive)
    {
        var sending = socket.SendAll();
        try
        {
            await socket.ReceiveAll(buffer => ReadAll(buffer, receive));
        }
        catch (Exception error)
        {
            // Else the client is just gone.
            if (error is not (SocketException or ObjectDisposedException))
                fault ??= $"made its connection fail: {error}";
        }
        Abort();
        await sending.ContinueWith(task => task.Exception, TaskScheduler.Default);
        return fault;
    }

    async ValueTask<bool> ReadAll(DynamicBufferManager buffer, Func<ProtocolBytes, Task> receive)
    {
        while (!ended && Next(buffer) is { } message)
        {
            await receive(message);
            await Work;
            await Task.Delay(Rest);
            Rest = TimeSpan.Zero;
            await CatchUp();
        }
        return !ended;
    }

    ProtocolBytes? Next(DynamicBufferManager buffer)
    {
        // Reading would make room for whatever length a frame claims.
        if (buffer.DataCount >= sizeof(int) && BinaryPrimitives.ReadInt32LittleEndian(buffer.Buffer) > (Accepted ? LongestRequest : LongestHandshake))
        {
            ThrowOut("sent a frame that is too long");
            return null;
        }
        var state = Frame.Read(buffer, key, out var message);
        if (state == FrameState.Complete)
            oldKey = null;
        else if (state == FrameState.Broken && oldKey != null)
            state = Frame.Read(buffer, oldKey, out message);
        if (state == FrameState.Broken)
            ThrowOut("sent a frame that can't be read");
        return message;
    }

    async ValueTask CatchUp()
    {
        var step = TimeSpan.FromMilliseconds(20);
        for (var waited = TimeSpan.Zero; Unsent > Behind && !ended; waited += step)
        {
            if (waited > patience)
                ThrowOut(DoesNotRead);
            await Task.Delay(step);
        }
    }

    void ThrowOut(string reason)
    {
        fault ??= reason;
        Abort();
    }
}
