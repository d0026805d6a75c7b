namespace Marrowgate.Client;

/// <summary>Keeps the player's state up to date from the servers' messages, and serves every screen; one file for each theme.</summary>
public sealed partial class GameMgr : SingleKeldFile<GameMgr>
{
    /// <summary>The highest type of a building with a function; those above it are decorations.</summary>
    public const int MaxFunBuildBT = 23;

    public Notice MyNotice = new();
    /// <summary>Whether the post station shows its coach.</summary>
    public bool IsShowStage;
    /// <summary>The level that the training screen chooses when it opens again.</summary>
    public int UpSoldierLv;

    static Player Me => Player.Instance;

    /// <summary>Tells a screen that something it shows has changed, if it is open. What fails there ends there: the records go on.</summary>
    static void Tell<T>(Action<T> refresh) where T : PanelBase<T>
    {
        if (PanelBase<T>.instance is { } open)
            Log.Guard(typeof(T).Name, () => refresh(open));
    }

    /// <summary>
    /// The lord's bonuses may have changed: by a science, a building's level, his rank, a skin, a charm or his union. Only the server adds
    /// them up, so screens that reckon with them ask it again.
    /// </summary>
    static void TellBonuses() => Log.Guard("Bonus_Event", () => Event_Manage.Instance.DispatchListener("Bonus_Event", []));

    static bool IsOpen<T>() where T : PanelBase<T> => PanelBase<T>.instance is not null;
    static void Close<T>() where T : PanelBase<T> => Tell<T>(open => open.ClosePanel());
    static void Open<T>(params object[] args) where T : PanelBase, new() => PanelMgr.instance.OpenPanel<T>("", args);

    /// <summary>The start of a request to the game server.</summary>
    internal static ProtocolBytes Request(string name)
    {
        var request = new ProtocolBytes(name);
        request.AddULong(Me.UserId);
        return request;
    }

    /// <summary>Sends the usual request: whole numbers behind the user id.</summary>
    internal static void Ask(string name, params ReadOnlySpan<int> numbers)
    {
        var request = Request(name);
        foreach (int number in numbers)
            request.AddInt(number);
        NetMgr.srvConn.Send(request);
    }

    /// <summary>Sends a request that is one text behind the user id.</summary>
    internal static void Ask(string name, string text)
    {
        var request = Request(name);
        request.AddString(text);
        NetMgr.srvConn.Send(request);
    }

    static Vector2Int ReadCell(ProtocolBytes proto) => new(proto.GetInt(), proto.GetInt());

    /// <summary>
    /// A list may come again at any time. What is known already keeps its record, which open screens hold: so read looks for that one, and
    /// fills it. Each is found once: of two stacks of one item both stay.
    /// </summary>
    static void Refill<T>(List<T> list, ProtocolBytes proto, int smallestEntry, Func<ProtocolBytes, Func<Predicate<T>, T?>, T> read) where T : class
    {
        var known = list.ToList();
        var entries = proto.GetList(smallestEntry, p => read(p, Take));       // first, so that a list that can't be read leaves the old one
        list.Clear();
        list.AddRange(entries);

        T? Take(Predicate<T> isMeant)
        {
            int at = known.FindIndex(isMeant);
            if (at < 0)
                return null;
            var found = known[at];
            known.RemoveAt(at);
            return found;
        }
    }
}
