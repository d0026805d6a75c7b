using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>
/// Hands requests and the passing time to the features. One request is handled after another, so no feature needs a lock.
/// </summary>
public sealed partial class Game
{
    readonly Lock gate = new();
    readonly Feature[] features;
    readonly Dictionary<Type, Feature> featureOfType;
    readonly Requests loginRequests;
    readonly Requests gameRequests;

    public Game(Setup setup, Tables tables, JsonFiles files, Action<string> log)
    {
        (Setup, Tables, Files, Log) = (setup, tables, files, log);
        Accounts = new AccountList(files.Read<List<Account>>(AccountFile) ?? []);
        loginRequests = new Requests(log);
        gameRequests = new Requests(log);
        _ = new LoginRequests(this, loginRequests);
        LoadPlayers();

        // In this order they create a player, send their lists and settle.
        features =
        [
            new Roles(this),
            new Effects(this),
            new Bonuses(this),
            new CityGround(this),
            new Treasury(this),
            new Lord(this),
            new Props(this),
            new Buildings(this),
            new Decorations(this),
            new CitySkins(this),
            new Heroes(this),
            new Tavern(this),
            new Troops(this),
            new Army(this),
            new Barracks(this),
            new Hospital(this),
            new Academy(this),
            new CityWorks(this),
            new BuildingSpeedUps(this),
            new Tasks(this),
            new Mails(this),
            new Reports(this),
            new Chat(this),
            new Letters(this),
            new Sharing(this),
            new Questions(this),
            new Notices(this),
            new Fame(this),
            new MainScreen(this),
            new Neighbours(this),
        ];
        featureOfType = features.ToDictionary(feature => feature.GetType());
        foreach (var feature in features)
            feature.Register(gameRequests);
    }

    public Setup Setup { get; set; }
    public Tables Tables { get; }
    public JsonFiles Files { get; }
    /// <summary>Hears of what went wrong, and of nothing else: each line fails a test.</summary>
    public Action<string> Log { get; }
    /// <summary>Hears what whoever runs the server should know.</summary>
    public Action<string> Note { get; set; } = Console.WriteLine;
    /// <summary>Who answers which request of those who play.</summary>
    public Requests Requests => gameRequests;
    public ServerClock Clock { get; } = new();
    public AccountList Accounts { get; }
    public Dictionary<ulong, Player> Players { get; } = [];
    public IReadOnlyList<Feature> Features => features;

    /// <summary>A feature that others ask gives itself a name with this, in its own file.</summary>
    T The<T>() where T : Feature => (T)featureOfType[typeof(T)];

    // ---- what comes in ----

    public void ReceiveLogin(Session session, ProtocolBytes request)
    {
        lock (gate)
            loginRequests.Answer(session, request);
    }

    public void Receive(Session session, ProtocolBytes request)
    {
        lock (gate)
        {
            if (session.Player is { } player)
            {
                Settle(player);
                player.Changed = true;
            }
            Answer(session, request);
        }
    }

    /// <summary>The request that is being answered.</summary>
    public ProtocolBytes? Request { get; private set; }

    /// <summary>Also called when a player has agreed to what they asked for before.</summary>
    public void Answer(Session session, ProtocolBytes request)
    {
        Request = request;
        request.ResetOffset();
        gameRequests.Answer(session, request);
        Request = null;
    }

    public void Left(Session session)
    {
        lock (gate)
            if (session.Player is { } player && player.Session == session)
                player.Session = null;
    }

    void Settle(Player player) => Each(feature => feature.Settle(player));

    /// <summary>One feature that fails doesn't keep the others from their part.</summary>
    public void Each(Action<Feature> step)
    {
        foreach (var feature in features)
        {
            try
            {
                step(feature);
            }
            catch (Exception error)
            {
                Log($"{feature.GetType().Name} failed: {error}");
            }
        }
    }

    // ---- time ----

    /// <summary>Called once a second.</summary>
    public void Tick()
    {
        lock (gate)
            foreach (var player in Players.Values)
                if (player.Session != null)
                    Settle(player);
    }

    /// <summary>Lets time pass at once, for tests.</summary>
    public void Skip(TimeSpan time)
    {
        lock (gate)
            Clock.Skip(time);
        Tick();
    }

    /// <summary>Runs something between two requests, for tests.</summary>
    public void Do(Action<Game> action)
    {
        lock (gate)
            action(this);
    }
}
