using Marrowgate.Client;
using Marrowgate.Engine;
using LocalServer = Marrowgate.Server.LocalServer;
using RichPlayer = Marrowgate.Server.RichPlayer;

namespace Marrowgate.Tests;

/// <summary>The way into the game for tests and gallery: a lord on a real server in this program, in their city under the HUD.</summary>
public sealed class SampleGame : Component
{
    /// <summary>Named as a broadcast, so that the client takes it for no answer to a click.</summary>
    public const string Echo = "SCBroad_Echo";

    /// <summary>Each has a number, by which a test knows it at the server.</summary>
    static int lastAsked, lastAnswered;

    static readonly System.Runtime.CompilerServices.ConditionalWeakTable<LocalServer, object> Echoing = [];

    /// <summary>Nobody types it. A real one takes time to make.</summary>
    static readonly Server.Password nobodys = new([], []);

    int echoesAsked, echoesHeard;

    /// <summary>The city stands, and what HUD and city asked on opening has been answered.</summary>
    public bool IsIn { get; private set; }

    /// <summary>The last request that the server heard between the last two round trips; empty when there was none.</summary>
    public string AskedMeanwhile { get; private set; } = "";

    /// <summary>A round trip has begun and not ended.</summary>
    public bool AwaitsEcho => echoesHeard < echoesAsked;

    /// <summary>The end of a round trip has come, and waits for a frame to handle it.</summary>
    public static bool IsEchoWaiting => NetMgr.srvConn.msgDist.IsWaiting(Echo);

    /// <summary>While this is on, what the server sends waits, as on a slow connection.</summary>
    public bool HoldsReplies { get; set; }

    /// <summary>So many messages come in at once, with so many seconds between them.</summary>
    public (int Messages, float Seconds) Flow { get; set; } = (new MsgDistribution().num, 0);
    double nextAt;

    /// <summary>rich: they have some of everything.</summary>
    public static Server.Player NewLord(LocalServer server, string name, bool rich)
    {
        Server.Player lord = null!;
        server.Game.Do(game =>
        {
            lord = game.Roles.Add(game.Accounts.Add($"lord{game.Accounts.All.Count}", nobodys).Id, name, 1);
            lord.TutorialChapter = Server.Tutorial.Over;
            if (rich)
                RichPlayer.Fill(game, lord);
        });
        return lord;
    }

    /// <summary>Begins a siege anew, and puts three troops of a rich lord into one of its fortresses. The map is the caller's to open.</summary>
    public static void Besiege(LocalServer server, Server.Player lord, int place, CityFightAscription side = CityFightAscription.PlayerBottom) => server.Game.Do(game =>
    {
        var own = game.Unions.Of(lord)!;
        int other = game.Unions.All.First(other => other != own).Id;
        var (bottom, up) = side == CityFightAscription.PlayerBottom ? (own.Id, other) : (other, own.Id);
        BeginSiege(game, place, bottom, up, Server.Sieges.Duration);
        game.Sieges.At(place)!.Enter(lord, own.Id, [1, 2, 3]);
    });

    /// <summary>In place of the one that a scene has left there when it was shown before.</summary>
    public static void BeginSiege(Server.Game game, int place, int attacker, int defender, TimeSpan time)
    {
        game.Sieges.At(place)?.Siege.End = game.Clock.Now;
        game.Sieges.SettleWorld();
        game.Sieges.Begin(place, attacker, defender, game.Clock.Now + time);
    }

    /// <summary>The lord goes into a ruin with these troops, and invented lords take the other seats. Returns the team's number.</summary>
    public static int Explore(LocalServer server, Server.Player lord, TeamMapKey key, params int[] troops)
    {
        const int team = 7;
        server.Game.Do(game =>
        {
            var room = new Server.Room(team, game.Rooms.Ruins[key], "", "");
            room.Members.Add(new(lord, game.Clock.Now) { Troops = [.. troops] });
            room.Members.AddRange(game.InventedLords.All.Zip(room.Ruin.Company.Skip(1), (invented, row) => new Server.RoomMember(invented, game.Clock.Now, row)));
            game.Dungeons.Begin(room);
        });
        return team;
    }

    /// <summary>Starts a fight on the small map against the groups of a fortress of the field. A victory pays a thousand of the first resource.</summary>
    public static void Challenge(LocalServer server, Server.Player lord, SmallMapKind kind, int number, int fortress, params int[] troops) => server.Game.Do(game =>
        game.SmallMaps.Start(lord, kind, number, [.. troops], game.Enemies.TroopsOf(new() { Kind = EnemyKind.Fortress, Level = fortress }),
            end => game.Props.GiveForFight(lord, end.IsVictory, end.Stars, end.IsVictory ? [new(1, 1000)] : [])));

    /// <summary>Sends those troops into a city's lower gate, and lets the battle run until one of them has stood there for a while.</summary>
    public static void StormGate(LocalServer server, Server.Player lord, int place)
    {
        const int longest = 200, standing = 15;
        var map = server.Game.Sieges.At(place)!;
        server.Game.Do(_ => Enumerable.Range(1, 3).ToList().ForEach(troop => map.OrderMarch(lord, troop, new(0, 0))));
        for (int second = 0; second < longest && !map.Troops.Any(troop => troop.Lord == lord && !troop.IsMarching && troop.Cell == new Vector2Int(3, 0)); second++)
            server.Game.Skip(TimeSpan.FromSeconds(1));
        server.Game.Skip(TimeSpan.FromSeconds(standing));
    }

    public void Enter(LocalServer server, Server.Player lord)
    {
        server.Game.Do(game =>
        {
            var account = game.Accounts.Find(lord.AccountId)!;
            account.NewTicket();
            Player.Instance = new() { AccountsID = account.Id, PassWord = account.Ticket, UserId = lord.Id, ZoneId = 1 };
            if (Echoing.TryAdd(server, this))
                AnswerEchoes(game.Requests);
        });

        Ip_address.Setup = server.Setup;
        var connection = NetMgr.srvConn = new Connection();
        connection.msgDist.AddListener(Echo, OnEcho);
        connection.msgDist.AddListener("SCLogic_OpenMainPanel", _ => Run(OpenCity(lord)));
        connection.Connection_fun += LoginPanel.SendRoleLogin;
        connection.Connect(server.Setup.IpAddress, server.Setup.GamePort, 1);
    }

    static void AnswerEchoes(Server.Requests requests)
    {
        string heard = "";
        requests.Heard += name => heard = name == Echo ? heard : name;
        requests.OnSession(Echo, (session, request) =>
        {
            var echo = new Shared.ProtocolBytes(Echo);
            echo.AddString(heard);
            heard = "";
            session.Send(echo);
            Volatile.Write(ref lastAnswered, request.GetInt());
        });
    }

    void OnEcho(Shared.ProtocolBytes echo)
    {
        echoesHeard++;
        echo.GetString();
        AskedMeanwhile = echo.GetString();
    }

    IEnumerator<Wait> OpenCity(Server.Player lord)
    {
        PanelMgr.instance.OpenPanel<MainPanel>();
        PanelMgr.instance.OpenPanel<CityPanel>();
        PanelMgr.instance.LowerGround();
        while (CityPanel.instance is not { IsDrawn: true })
            yield return Wait.Frame;
        // As in the game: the room or battle that the lord comes back to opens when the city stands.
        LoadPanel.instance?.ClosePanel();
        if (lord.TutorialChapter < Server.Tutorial.Over)
            CallGuide();
        for (var isBack = StartRoundTrip(); !isBack();)
            yield return Wait.Frame;
        IsIn = true;
    }

    /// <summary>The tutorial begins at the lord's chapter. The game's own scene has it from the start.</summary>
    public static void CallGuide() =>
        Skins.Create(nameof(NewGuidanceManager), Stage.Find("Canvas")!)!.Need<NewGuidanceManager>("").SendGetNewPlayerGuidanceNum();

    /// <summary>What it returns turns true when everything that was asked so far has been answered, and the answers handled.</summary>
    public Func<bool> StartRoundTrip()
    {
        int mine = ++echoesAsked;
        AskForEcho();
        return () => echoesHeard >= mine;
    }

    static void AskForEcho()
    {
        var request = new Shared.ProtocolBytes(Echo);
        request.AddInt(++lastAsked);
        NetMgr.srvConn.Send(request);
    }

    /// <summary>Waits until the server has answered all that was asked so far. The client need not take the answers.</summary>
    public void AwaitServer()
    {
        echoesAsked++;
        AskForEcho();
        SpinWait.SpinUntil(() => Volatile.Read(ref lastAnswered) >= lastAsked, TimeSpan.FromSeconds(30));
    }

    protected override void Step()
    {
        bool isTime = !HoldsReplies && Clock.Now >= nextAt;
        if (isTime)
            nextAt = Clock.Now + Flow.Seconds;
        Take(isTime ? Flow.Messages : 0);
    }

    static void Take(int messages)
    {
        NetMgr.srvConn.msgDist.num = messages;
        NetMgr.Update();
    }

    /// <summary>The next of the replies that are held. No time passes for the line.</summary>
    public static void LetOneCome()
    {
        NetMgr.srvConn.msgDist.num = 1;
        NetMgr.srvConn.msgDist.Update();
    }

    protected override void Destroyed() => NetMgr.srvConn.AppClose();
}
