namespace Marrowgate.Server;

/// <summary>How often something has happened of late, and when it last did. After so long without it all is forgotten.</summary>
public sealed class Tally(ServerClock clock, TimeSpan memory)
{
    /// <summary>Strangers may send a long one.</summary>
    const int LongestKey = 64;

    readonly Dictionary<string, (int Count, DateTime Last)> known = [];
    DateTime sweptAt;

    public (int Count, DateTime Last) this[string key] =>
        known.TryGetValue(Short(key), out var entry) && IsRecent(entry.Last) ? entry : default;

    /// <summary>What a clock that was ahead has counted isn't kept for longer.</summary>
    bool IsRecent(DateTime time) => (clock.Now - time).Duration() < memory;

    public void Add(string key)
    {
        Sweep();
        known[Short(key)] = (this[key].Count + 1, clock.Now);
    }

    public void TakeBack(string key)
    {
        if (this[key] is { Count: > 0 } entry)
            known[Short(key)] = entry with { Count = entry.Count - 1 };
    }

    static string Short(string key) => key.Length > LongestKey ? key[..LongestKey] : key;

    void Sweep()
    {
        if (IsRecent(sweptAt))
            return;
        sweptAt = clock.Now;
        foreach (var (key, _) in known.Where(pair => !IsRecent(pair.Value.Last)))
            known.Remove(key);
    }
}
