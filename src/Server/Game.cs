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
    readonly HashSet<Player> settling = [];
    readonly SlowWork slowWork = new();

    public Game(Setup setup, Tables tables, Store store, Action<string> log, ServerClock clock, Random luck)
    {
        (Setup, Tables, this.store, Log, Clock, Luck) = (setup, tables, store, log, clock, luck);
        loginRequests = new Requests(log);
        gameRequests = new Requests(log);
        _ = new LoginRequests(this, loginRequests);

        // In this order they create a player, send their lists and settle. It matters where a line says so; a new feature
        // stands beside those of its theme.
        features =
        [
            new Days(this),                    // first: it sets the days right that the others look at
            new Roles(this),                   // before all lists: it tells the client who the player is
            new Lords(this),
            new Speech(this),
            new InventedLords(this),
            new Unions(this),
            new InventedUnions(this),
            new UnionLists(this),
            new UnionEntry(this),
            new UnionOffices(this),
            new UnionRanking(this),
            new UnionSciences(this),
            new UnionDonations(this),
            new UnionGifts(this),
            new UnionShop(this),
            new InventedDonors(this),
            new Effects(this),
            new Bonuses(this),
            new CityGround(this),
            new Treasury(this),
            new Produce(this),
            new Levies(this),
            new Lord(this),
            new Props(this),
            new Charms(this),
            new Vouchers(this),
            new Buildings(this),
            new Decorations(this),
            new CitySkins(this),
            new Highlights(this),
            new Heroes(this),
            new Skills(this),
            new Equipment(this),
            new Smithy(this),
            new SpareCards(this),
            new Levels(this),
            new HeroGrowth(this),
            new Tavern(this),
            new Troops(this),
            new Conscription(this),
            new ArenaTroops(this),
            new ArenaLadder(this),
            new Arena(this),
            new Army(this),
            new Barracks(this),
            new Hospital(this),
            new Scouts(this),
            new Library(this),
            new Academy(this),
            new CityWorks(this),
            new Helps(this),
            new SpeedUpProps(this),
            new Affairs(this),
            new Field(this),
            new Marches(this),
            new ResourcePoints(this),          // after Marches, which catches up with the time
            new Attacks(this),
            new Enemies(this),                 // after Marches, too
            new Realm(this),                   // after InventedUnions, which get their first places
            new Homesteads(this),
            new Markets(this),
            new Caravans(this),
            new Transports(this),
            new WorldMap(this),
            new SignUps(this),
            new Campaigns(this),
            new Sieges(this),
            new SmallMaps(this),
            new Expedition(this),
            new ExpeditionShop(this),
            new Warlords(this),
            new Rooms(this),
            new Dungeons(this),
            new Tickets(this),
            new Tasks(this),
            new Tutorial(this),
            new Losses(this),
            new Mails(this),
            new Reports(this),
            new Events(this),
            new EventStores(this),
            new EventRankings(this),
            new Annals(this),
            new Chat(this),
            new Letters(this),
            new Replies(this),
            new Sharing(this),
            new SmallTalk(this),
            new Offers(this),
            new Payments(this),
            new Purchases(this),
            new RubyPacks(this),               // after Purchases, whose counts it shows
            new GrowthFund(this),
            new MonthCards(this),
            new Gifts(this),                   // after Purchases, too
            new LimitedGifts(this),
            new AdventurePass(this),
            new ChargeRewards(this),
            new RechargeShop(this),            // after MonthCards, whose days it shows
            new Prestige(this),
            new Stores(this),
            new Friendship(this),
            new Merchant(this),
            new Identities(this),
            new Questions(this),
            new Notices(this),
            new Fame(this),
            new MainScreen(this),
            new Neighbours(this),
            new Profiles(this),
            new Portraits(this),
            new Rankings(this),
        ];
        featureOfType = features.ToDictionary(feature => feature.GetType());
        Load(() => Array.ForEach(features, feature => feature.Register(gameRequests)));
    }

    public Setup Setup { get; set; }
    public Tables Tables { get; }
    /// <summary>Hears of what went wrong, and of nothing else: each line fails a test.</summary>
    public Action<string> Log { get; }
    /// <summary>Hears what whoever runs the server should know.</summary>
    public Action<string> Note { get; set; } = Console.WriteLine;
    /// <summary>Who answers which request of those who play.</summary>
    public Requests Requests => gameRequests;
    public Requests RequestsAtLogin => loginRequests;
    public ServerClock Clock { get; }
    /// <summary>All that the rules leave to chance. Tests give it a seed, so that each run draws the same.</summary>
    public Random Luck { get; set; }
    public AccountList Accounts { get; } = new();
    public PlayerList Players { get; } = new();
    public IReadOnlyList<Feature> Features => features;

    /// <summary>A feature that others ask gives itself a name with this, in its own file.</summary>
    T The<T>() where T : Feature => (T)featureOfType[typeof(T)];

    // ---- what comes in ----

    public void ReceiveLogin(Session session, ProtocolBytes request) => Turn(() => loginRequests.Answer(session, request));

    public void Receive(Session session, ProtocolBytes request) => Turn(() =>
    {
        if (session.Player is { } player)
        {
            SettleWorld();
            Settle(player);
        }
        if (ReadingRequests.Contain(request))
            Look(() => Answer(session, request));
        else
        {
            session.Player?.Changed = true;
            Answer(session, request);
        }
    });

    /// <summary>
    /// Does something slow for a request while the game goes on, then the rest in a turn of its own. The slow part must
    /// leave the game alone, and the rest must reckon with what others have done meanwhile.
    /// </summary>
    /// <param name="weight">See <see cref="SlowWork"/>.</param>
    /// <param name="refuse">Comes instead when too much waits already.</param>
    public void Aside<T>(Session session, int weight, Func<T> slow, Action<T> rest, Action refuse) => session.Work = Task.Run(async () =>
    {
        try
        {
            if (!await slowWork.Begin(session.Address, weight))
            {
                Turn(refuse);
                return;
            }
            T result;
            try
            {
                result = slow();
            }
            finally
            {
                slowWork.End(session.Address);
            }
            Turn(() => rest(result));
        }
        catch (Exception error)
        {
            Log($"a request failed: {error}");
        }
    });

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

    public void Left(Session session) => Turn(() =>
    {
        if (session.Player is { } player)
            Lords.See(player);
        Roles.Leave(session);
    });

    /// <summary>A player who is reached while being settled is left to that.</summary>
    public void Settle(Player player)
    {
        if (!settling.Add(player))
            return;
        Each(feature => feature.Settle(player));
        settling.Remove(player);
    }

    public void SettleWorld() => Each(feature => feature.SettleWorld());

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
    public void Tick() => Turn(() =>
    {
        SettleWorld();
        foreach (var player in Players.Values)
            if (player.Session != null)
                Settle(player);
        Sweep();
    });

    /// <summary>Lets time pass at once, for tests.</summary>
    public void Skip(TimeSpan time)
    {
        lock (gate)
            Clock.Skip(time);
        Tick();
    }

    /// <summary>Runs something between two requests, for tests.</summary>
    public void Do(Action<Game> action) => Turn(() =>
    {
        action(this);
        TouchAll();
    });
}
