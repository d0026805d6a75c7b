using System.Numerics;

namespace Marrowgate.Engine;

/// <summary>
/// What clicks have ordered of a server, each until the player could have seen an answer. Till then a further click on that button, or on
/// that spot, means the same order.
/// </summary>
sealed class Orders
{
    /// <summary>A server that has said nothing by then has nothing to say.</summary>
    const float Patience = 3;

    sealed record Order(Node On, Likeness Face, Vector2 At)
    {
        public double Until { get; set; }
    }

    readonly List<Order> open = [];

    /// <summary>isShown: the scene shows already what will come of it, and waits for no answer.</summary>
    public void Add(Node on, Likeness face, Vector2 at, bool isShown) =>
        open.Add(new(on, face, at) { Until = Clock.Now + (isShown ? Sight.Pause : Patience) });

    /// <summary>Nobody can tell which order a message answers, so it answers all.</summary>
    public void Answer()
    {
        foreach (var order in open)
            order.Until = Math.Min(order.Until, Clock.Now + Sight.Reading);
    }

    /// <summary>Who clicks elsewhere in between comes back on purpose.</summary>
    public void Leave(Node? taker, Vector2 at) => open.RemoveAll(order => !ReferenceEquals(order.On, taker) && Sight.IsFar(at, order.At));

    public void Clear() => open.Clear();

    /// <summary>Whether a click by then would only repeat one. goesOn: it may mean what has come in the place of the button since.</summary>
    public bool Cover(Node taker, Likeness face, Vector2 at, double now, bool goesOn)
    {
        open.RemoveAll(order => now >= order.Until);
        return open.Exists(order => (ReferenceEquals(order.On, taker) || !Sight.IsFar(at, order.At)) && !(goesOn && !face.IsStill(order.Face)));
    }
}

public sealed partial class Stage
{
    readonly Orders orders = new();
    Pointer? clicking;

    /// <summary>What is being clicked orders something of a server.</summary>
    public void Ordered() => clicking?.Sight.Ordered();

    /// <summary>A server has said something that may be an answer.</summary>
    public void Answered() => orders.Answer();
}
