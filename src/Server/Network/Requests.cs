using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Who answers which message.</summary>
public sealed class Requests(Action<string> log)
{
    public const string Senseless = "{无效的请求}";
    const int LongestShown = 64;

    readonly Dictionary<string, Action<Session, ProtocolBytes>> handlers = [];

    /// <summary>The name of each request, before it is answered.</summary>
    public event Action<string>? Heard;

    public IEnumerable<string> Names => handlers.Keys;

    /// <summary>A request that also comes from those who aren't in the game. The handler reads on behind the name.</summary>
    public void OnSession(string name, Action<Session, ProtocolBytes> handler) => handlers.Add(name, handler);

    /// <summary>
    /// A request of a player in the game. The handler reads on behind the name and the user id, which is skipped: what
    /// counts is whose connection it came on.
    /// </summary>
    public void On(string name, Action<Player, ProtocolBytes> handler) => OnSession(name, (session, request) =>
    {
        if (session.Player is not { } player)
            return;
        request.GetULong();
        handler(player, request);
    });

    /// <summary>Makes room for another handler, which may use the one it replaces.</summary>
    public Action<Session, ProtocolBytes>? Forget(string name) => handlers.Remove(name, out var handler) ? handler : null;

    /// <summary>A request that is cut short ends at the field that it lacks, so a handler reads all before it changes anything.</summary>
    public void Answer(Session session, ProtocolBytes request)
    {
        var name = "";
        request.MustBeWhole = true;
        try
        {
            name = request.GetString();
            Heard?.Invoke(name);
            if (handlers.TryGetValue(name, out var handler))
                handler(session, request);
            else
                log($"nobody answers {Shown(name)}");
        }
        catch (InvalidDataException damage)
        {
            log($"{Shown(name)} is damaged: {damage.Message}");
            session.Tip(Senseless);
        }
        catch (Exception error)
        {
            log($"{Shown(name)} failed: {error}");
        }
    }

    /// <summary>A name is whatever a client has sent: it must not flood the log, forge its lines or steer a terminal.</summary>
    static string Shown(string name) =>
        string.Concat(name.Take(LongestShown).Select(c => c is >= ' ' and <= '~' ? $"{c}" : $"\\u{(int)c:x4}")) + (name.Length > LongestShown ? "..." : "");
}
