using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>The connections whose messages wait for the commit of the turn that has sent them.</summary>
public sealed class Outbox
{
    readonly HashSet<Session> waiting = [];

    /// <summary>Turns a message into those that leave in its place: none, one or several. For tests, as another server may tell the same in its own way.</summary>
    public Func<Session, ProtocolBytes, List<ProtocolBytes>>? Retelling { get; set; }

    /// <summary>Puts what one turn has told a client into another order. For tests, like the above.</summary>
    public Action<List<(string Name, byte[] Frame)>>? Reordering { get; set; }

    public void Add(Session session) => waiting.Add(session);

    public void Release()
    {
        foreach (var session in waiting)
            session.Release();
        waiting.Clear();
    }

    /// <summary>Tells them why nothing comes.</summary>
    public void Excuse(string text)
    {
        waiting.RemoveWhere(session => session.HasEnded);
        foreach (var session in waiting)
            session.Excuse(text);
    }
}
