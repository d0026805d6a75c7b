using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>
/// The game's world: its players, its rules, its time. One request is handled after another, so no feature needs a lock.
/// </summary>
public sealed partial class Game
{
    readonly Lock gate = new();
    readonly Feature[] features;
    readonly Dictionary<(int Type, int Level, BuildingEffect), double> effects;
    readonly Requests loginRequests;
    readonly Requests gameRequests;

    public Game(Setup setup, Tables tables, JsonFiles files, Action<string> log)
    {
        (Setup, Tables, Files, Log) = (setup, tables, files, log);
        Ground = new CityGround(tables);
        effects = ReadEffects(tables);
        Accounts = new AccountList(files.Read<List<Account>>(AccountFile) ?? []);
        loginRequests = new Requests(log);
        gameRequests = new Requests(log);
        _ = new LoginRequests(this, loginRequests);
        LoadPlayers();

        features =
        [
            new Roles(this),
            Treasury = new Treasury(this),
            Lord = new Lord(this),
            Props = new Props(this),
            Buildings = new Buildings(this),
            Decorations = new Decorations(this),
            new CitySkins(this),
            Heroes = new Heroes(this),
            new Tavern(this),
            new Troops(this),
            Army = new Army(this),
            Barracks = new Barracks(this),
            Hospital = new Hospital(this),
            Academy = new Academy(this),
            CityWorks = new CityWorks(this),
            new BuildingSpeedUps(this),
            Tasks = new Tasks(this),
            Mails = new Mails(this),
            Reports = new Reports(this),
            Chat = new Chat(this),
            Letters = new Letters(this),
            new Sharing(this),
            Questions = new Questions(this),
            new Notices(this),
            Fame = new Fame(this),
            new MainScreen(this),
            new Neighbours(this),
        ];
        foreach (var feature in features)
            feature.Register(gameRequests);
    }

    public Setup Setup { get; set; }
    public Tables Tables { get; }
    public JsonFiles Files { get; }
    public Action<string> Log { get; }
    public ServerClock Clock { get; } = new();
    public AccountList Accounts { get; }
    public Dictionary<ulong, Player> Players { get; } = [];
    public CityGround Ground { get; }
    public Treasury Treasury { get; }
    public Lord Lord { get; }
    public Props Props { get; }
    public Buildings Buildings { get; }
    public Decorations Decorations { get; }
    public Heroes Heroes { get; }
    public Army Army { get; }
    public Barracks Barracks { get; }
    public Hospital Hospital { get; }
    public Academy Academy { get; }
    public CityWorks CityWorks { get; }
    public Tasks Tasks { get; }
    public Mails Mails { get; }
    public Reports Reports { get; }
    public Chat Chat { get; }
    public Letters Letters { get; }
    public Questions Questions { get; }
    public Fame Fame { get; }

    /// <summary>What a building does at its level; 0 when it does no such thing.</summary>
    public double Effect(Building building, BuildingEffect effect) => effects.GetValueOrDefault((building.Type, building.Level, effect));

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

    /// <summary>By how much a building shortens its work: its effect is a percentage.</summary>
    public float TimeFactor(Player player, int building, BuildingEffect speed) =>
        1 - (float)player.Buildings.Where(other => other.Type == building).Select(other => Effect(other, speed)).DefaultIfEmpty().Max() / 100;

    static Dictionary<(int, int, BuildingEffect), double> ReadEffects(Tables tables)
    {
        var effects = new Dictionary<(int, int, BuildingEffect), double>();
        foreach (var row in tables.BuildInfoDic)
            foreach (var (effect, value) in ListCell.Pairs(row.effect))
                effects[(row.Type, row.Lv, (BuildingEffect)Lenient.Int(effect))] = Lenient.Float(value);
        return effects;
    }

    // ---- players ----

    public Player AddPlayer(ulong account, string name, byte region)
    {
        var player = new Player { Id = nextPlayer++, AccountId = account, Name = name, Region = region, Changed = true };
        foreach (var feature in features)
            feature.Create(player);
        Players.Add(player.Id, player);
        if (Setup.RichPlayers && account != 0)
            RichPlayer.Fill(this, player);
        return player;
    }

    /// <summary>Sends a player all they have. From now on pushes reach them.</summary>
    public void Enter(Player player, Session session)
    {
        if (player.Session is { } elsewhere && elsewhere != session)
        {
            Questions.SendAway(player);
            elsewhere.Close();
        }
        player.Session = session;
        Each(feature => feature.Enter(player));
        player.Send("SCLogic_OpenMainPanel");
    }

    void Settle(Player player) => Each(feature => feature.Settle(player));

    /// <summary>One feature that fails doesn't keep the others from their part.</summary>
    void Each(Action<Feature> step)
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
