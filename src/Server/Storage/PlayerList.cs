using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Marrowgate.Server;

/// <summary>
/// The lords that are stored; one who is only made up for an answer stays out of it. Whoever is looked up by id counts
/// as <see cref="Document.Changed"/>, so what a request does to a second lord is committed with what it does to the first.
/// </summary>
public sealed class PlayerList : IReadOnlyDictionary<ulong, Player>
{
    readonly Dictionary<ulong, Player> players = [];

    public int Count => players.Count;
    public IEnumerable<ulong> Keys => players.Keys;
    public IEnumerable<Player> Values => players.Values;
    public Player this[ulong id] => TryGetValue(id, out var player) ? player : throw new KeyNotFoundException($"there is no lord {id}");

    public void Add(Player player)
    {
        players.Add(player.Id, player);
        player.Changed = true;
    }

    public bool ContainsKey(ulong id) => players.ContainsKey(id);

    /// <summary>For reading only: the lord doesn't count as changed.</summary>
    public Player? Peek(ulong id) => players.GetValueOrDefault(id);

    public bool TryGetValue(ulong id, [MaybeNullWhen(false)] out Player player)
    {
        if (!players.TryGetValue(id, out player))
            return false;
        player.Changed = true;
        return true;
    }

    /// <summary>From memory only: their row stays in the store.</summary>
    public void Remove(Player player) => players.Remove(player.Id);

    public IEnumerator<KeyValuePair<ulong, Player>> GetEnumerator() => players.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
