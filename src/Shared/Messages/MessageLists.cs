/*
 * Extends ProtocolBytes with cells, runs of ints and counted lists. Fields carry no tags, so a
 * reader must take entries in the order and sizes its writer used. GetList builds the whole list
 * before returning, which leaves the reading place behind the last entry.
 */
namespace Marrowgate.Shared;

/// <summary>Numbers in a row, and lists that begin with their count.</summary>
public static class MessageLists
{
    public static void AddInts(this ProtocolBytes message, params ReadOnlySpan<int> numbers)
    {
        foreach (var number in numbers)
            message.AddInt(number);
    }

    public static Vector2Int GetCell(this ProtocolBytes message) => new(message.GetInt(), message.GetInt());
    public static void AddCell(this ProtocolBytes message, Vector2Int cell) => message.AddInts(cell.X, cell.Y);

    /// <summary>An entry takes at least so many bytes, which tells a count that can't be true.</summary>
    public static List<T> GetList<T>(this ProtocolBytes message, int smallestEntry, Func<T> read) =>
        [.. Enumerable.Range(0, message.GetCount(smallestEntry)).Select(_ => read())];

    public static List<T> GetList<T>(this ProtocolBytes message, int smallestEntry, Func<ProtocolBytes, T> read) =>
        message.GetList(smallestEntry, () => read(message));

    public static void AddList<T>(this ProtocolBytes message, IReadOnlyCollection<T> entries, Action<T> write)
    {
        message.AddInt(entries.Count);
        foreach (var entry in entries)
            write(entry);
    }

    public static List<int> GetIds(this ProtocolBytes message) => message.GetList(4, message.GetInt);
    /// <summary>
    /// Sends the same layout as AddList, count first, in one run.
    /// </summary>
    public static void AddIds(this ProtocolBytes message, IReadOnlyCollection<int> ids) => message.AddInts([ids.Count, .. ids]);

    /// <summary>
    /// Eight bytes are two ints. With 20 bytes left and a count of 100, the cap is 3, and the third
    /// prop gets a PropCount of 0, unless MustBeWhole makes the count throw.
    /// </summary>
    public static List<Prop> GetProps(this ProtocolBytes message) => message.GetList(8, () => new Prop(message.GetInt(), message.GetInt()));

    public static void AddProps(this ProtocolBytes message, IReadOnlyCollection<Prop> props) =>
        message.AddList(props, prop => message.AddInts(prop.PropId, prop.PropCount));
}
