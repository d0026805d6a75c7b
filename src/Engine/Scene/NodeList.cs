/*
 * An immutable list of nodes whose changes return another list, which the owner must store in
 * place of the old one. Appending usually costs no copy, because lists may share one array and
 * each reads only its first Count slots. Removing and moving build a new array.
 */
using System.Collections;

namespace Marrowgate.Engine;

/// <summary>
/// The children of an object at one moment. It never changes, so a loop over it is not disturbed when objects come and go.
/// </summary>
public sealed class NodeList : IReadOnlyList<Node>
{
    public static readonly NodeList Empty = new([], 0);

    readonly Node?[] nodes;     // longer lists grown from this one share it

    NodeList(Node?[] nodes, int count) => (this.nodes, Count) = (nodes, count);

    /// <summary>
    /// Takes the array over without copying, so the caller must not write to it afterwards.
    /// </summary>
    internal static NodeList Of(Node[] nodes) => nodes.Length == 0 ? Empty : new(nodes, nodes.Length);

    public int Count { get; }
    public Node this[int index] => index < Count ? nodes[index]! : throw new ArgumentOutOfRangeException(nameof(index));
    /// <summary>
    /// Stops at Count, since slots beyond it may hold nodes of a longer list.
    /// </summary>
    public int IndexOf(Node node) => Array.IndexOf(nodes, node, 0, Count);

    internal NodeList With(Node added)
    {
        var room = nodes;
        // A filled slot means another list has already grown from this one, so this one needs its
        // own array. With 4 nodes in 4 slots the new array has 8, and the next three appends to
        // the newest list reuse it.
        if (Count == room.Length || room[Count] is not null)
        {
            room = new Node?[Math.Max(4, Count * 2)];
            Array.Copy(nodes, room, Count);
        }
        room[Count] = added;
        return new(room, Count + 1);
    }

    internal NodeList Without(Node gone)
    {
        int at = IndexOf(gone);
        if (at < 0)
            return this;
        if (Count == 1)
            return Empty;
        var left = new Node?[Count - 1];
        Array.Copy(nodes, left, at);
        Array.Copy(nodes, at + 1, left, at, Count - 1 - at);
        return new(left, Count - 1);
    }

    internal NodeList Moved(int from, int to)
    {
        var moved = new Node?[Count];
        Array.Copy(nodes, moved, Count);
        // Shifts the nodes between the two places by one: moving 0 to 2 in A B C D first gives B C
        // C D, then B C A D.
        if (from < to)
            Array.Copy(nodes, from + 1, moved, from, to - from);
        else
            Array.Copy(nodes, to, moved, to + 1, from - to);
        moved[to] = nodes[from];
        return new(moved, Count);
    }

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<Node> IEnumerable<Node>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(NodeList list) : IEnumerator<Node>
    {
        int at = -1;
        public readonly Node Current => list.nodes[at]!;
        readonly object IEnumerator.Current => Current;
        public bool MoveNext() => ++at < list.Count;
        public void Reset() => at = -1;
        public readonly void Dispose() { }
    }
}
