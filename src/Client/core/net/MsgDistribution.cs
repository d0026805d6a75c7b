namespace Marrowgate.Client;

/// <summary>Hands each received message to the one handler of its name, on the main thread, a few in each frame.</summary>
public sealed partial class MsgDistribution
{
    public delegate void Delegate(ProtocolBytes proto);

    /// <summary>The most messages in one frame.</summary>
    public int num = 15;

    readonly Lock locker = new();
    readonly Queue<ProtocolBase> msgList = [];
    readonly Dictionary<string, Delegate> eventDict = [];
    /// <summary>Names that must always be heard, and those of them whose handler was removed since the last frame.</summary>
    readonly HashSet<string> lasting = [], removed = [];
    ProtocolBase? current;

    /// <summary>The messages that somebody listens to just now.</summary>
    public IEnumerable<string> Names => eventDict.Keys;

    /// <summary>Replaces the handler that the name had.</summary>
    public void AddListener(string protoName, Delegate cb) => eventDict[protoName] = cb;

    /// <summary>For what is heard whichever screen is open.</summary>
    public void AddLastingListener(string protoName, Delegate cb)
    {
        AddListener(protoName, cb);
        lasting.Add(protoName);
    }

    /// <summary>Removes the name's handler, whoever registered it.</summary>
    public void DelListener(string protoName, Delegate cb)
    {
        if (eventDict.Remove(protoName) && lasting.Contains(protoName))
            removed.Add(protoName);
    }

    /// <summary>A screen may borrow a lasting name, if it hands it back as it closes.</summary>
    void WarnOfLostNames()
    {
        foreach (string name in removed)
            if (!eventDict.ContainsKey(name))
                Log.Warning($"A screen took {name} from the game manager, and now nobody hears it");
        removed.Clear();
    }

    public void Update()
    {
        WarnOfLostNames();
        for (var i = 0; i < num; i++)
        {
            lock (locker)
                if (!msgList.TryDequeue(out current))
                    return;
            DispatchMsgEvent(current);
        }
        lock (locker)
            current = null;
    }

    public void DispatchMsgEvent(ProtocolBase? protocol)
    {
        if (protocol is not ProtocolBytes message)
            return;
        var name = "";
        try
        {
            name = message.GetName();
            EndWaits(name);
            if (!News.Contain(name))
                Stage.Current.Answered();
            if (eventDict.TryGetValue(name, out var handler))
                handler(message);
            else if (name == "")
                throw new InvalidDataException("its name can't be read");
            if (message.WasReadPastEnd)
                Log.Warning($"{name} was read past its end");
        }
        catch (Exception error)
        {
            Log.Error($"{(name == "" ? "A message without a name" : name)}", error);
        }
    }

    // ---- called on socket threads, too ----

    public void Add(ProtocolBase message)
    {
        lock (locker)
            msgList.Enqueue(message);
    }

    /// <summary>Drops what nobody has handled yet.</summary>
    public void Clear()
    {
        lock (locker)
            msgList.Clear();
    }

    /// <summary>Whether every message that has come has also been handled.</summary>
    public bool IsEmpty
    {
        get { lock (locker) return msgList.Count == 0 && current is null; }
    }

    /// <summary>Whether a message of this name has come whose handler hasn't finished yet.</summary>
    public bool IsWaiting(string name)
    {
        lock (locker)
            return msgList.Any(message => Is(message, name)) || (current is not null && Is(current, name));
    }

    static bool Is(ProtocolBase message, string name)
    {
        // Not GetName: that would move the place at which a handler is reading.
        try
        {
            return ((ProtocolBytes)message).GetString(0) == name;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }
}
