using System.Numerics;
using System.Runtime.CompilerServices;
using Marrowgate.Engine;
using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Client.Tests;

/// <summary>A lord in their city under the HUD, with the real server, tables and skins. The server's time passes only when it is skipped.</summary>
public abstract class CityRun : ScreenRun
{
    /// <summary>As the server knows them.</summary>
    protected Server.Player lord;
    protected SampleGame game = null!;
    /// <summary>The story writes to the client or to the server alone, so in the end they know different things.</summary>
    protected bool isOneSided;
    protected Habits habits = null!;
    /// <summary>By the habits that change them.</summary>
    static readonly Dictionary<Habit, Tables> tablesOf = new() { [Habit.None] = Made };

    /// <param name="rich">They have some of everything; else they are new.</param>
    protected CityRun(bool rich = false)
    {
        Connection.Patience = 1_000_000;     // here minutes pass while the server answers
        Serve();
        lord = SampleGame.NewLord(server, "Ada", rich);
        Enter();
        LastWords = () =>
        {
            if (!game.Alive || !NetMgr.srvConn.isConn)
                return;
            RoundTrip();
            if (!isOneSided && !habits.Taken.HasFlag(Habit.NewThings))
                AssertAlike();
        };
    }

    /// <summary>What the client knows and shows is what the server keeps. Every story ends with this.</summary>
    protected void AssertAlike()
    {
        server.Game.Tick();
        if (habits.Taken.HasFlag(Habit.IsOverdue))
            server.Game.Do(game => game.Buildings.Enter(lord));     // nobody need have asked yet for what has only just risen
        RoundTrip();
        List<string> unlike = [];
        server.Game.Do(game => unlike = Mirror.Differences(game, lord));
        if (habits.Taken.HasFlag(Habit.HasNoLimits))
            unlike.RemoveAll(line => line.StartsWith(Mirror.Limits));
        Assert.True(unlike.Count == 0, string.Join('\n', unlike));
    }

    void Serve(DateTime? at = null)
    {
        server = new LocalServer(AnyPorts, Made, Path.Combine(folder, "city"), Assets, Log.Warning, Server.ServerClock.Stopped(at), new Random(1));
        server.Game.Do(prices.Watch);
        habits = new(server, habits?.Taken ?? Habits.OfTheRun);
    }

    void Enter()
    {
        LoadScene();
        var changed = habits.Taken & (Habit.OtherTables | Habit.NamesAnyScreen);
        if (!tablesOf.TryGetValue(changed, out var tables))
            tablesOf[changed] = tables = Habits.Read(Path.Combine(Assets, "Xml"), changed);
        Data.Instance = new Data { Tables = tables };
        ChatManange.Instance = new ChatManange();
        var managers = Stage.Find("Managers")!;
        managers.Add<MusicMgr>();
        managers.Add<GameMgr>();
        managers.Add<CloneObj>();
        managers.Add<FieldBuildMapMgr>();
        managers.Add<FieldArmyMgr>();
        CityFightMapData.Instance.LoadBuildsData();
        CityFightMapData.Instance.ReadTeamFightMap();
        game = managers.Add<SampleGame>();
        game.Enter(server, lord);
        AtOnce(() => MainPanel.instance is not null);
        game.Flow = Habits.FlowOf(Habits.OfTheRun);
        Until(() => game.IsIn);
    }

    /// <summary>Goes on as another lord of the same server.</summary>
    protected void EnterAs(string name, bool rich)
    {
        lord = SampleGame.NewLord(server, name, rich);
        Enter();
    }

    /// <summary>Ends the client alone, and comes back in.</summary>
    protected void Reconnect() => Enter();

    /// <summary>Ends client and server, and comes back in with what was saved. No time passes meanwhile.</summary>
    protected void Restart()
    {
        LoadScene();
        server.Dispose();
        Serve(server.Game.Clock.Now);
        server.Game.Do(game => lord = game.Players[lord.Id]);
        Enter();
    }

    /// <summary>Waits until everything that was asked so far has been answered and handled, and so has what the answers made the client ask.</summary>
    protected void RoundTrip()
    {
        const int longestChain = 20;
        game.HoldsReplies = false;
        Until(game.StartRoundTrip());
        for (int round = 0; round == 0 || game.AskedMeanwhile != ""; round++)
        {
            Assert.True(round < longestChain, $"The client never stops asking: {game.AskedMeanwhile}");
            Until(game.StartRoundTrip());
        }
        if (!habits.Taken.HasFlag(Habit.AsksFirst))
            prices.Compare();
    }

    /// <summary>
    /// Each frame of a wait begins when the server has answered all that was asked before it, so a story takes the same frames
    /// on a slow machine as on a fast one.
    /// </summary>
    protected override bool AwaitAnswers()
    {
        if (game is not { Alive: true, HoldsReplies: false } || !NetMgr.srvConn.isConn)
            return false;
        if (!game.AwaitsEcho)
            game.StartRoundTrip();
        StandStillUntil(() => SampleGame.IsEchoWaiting || !NetMgr.srvConn.isConn);
        return true;
    }

    // ---- steps that end when all is answered ----

    protected virtual void Press(Node node)
    {
        Tap(node);
        RoundTrip();
    }

    protected void Press(Node screen, string path) => Press(screen.Need(path));

    protected Node Open<T>(params object[] args) where T : PanelBase<T>, new()
    {
        Panels.OpenPanel<T>("", args);
        RoundTrip();
        return PanelBase<T>.instance!.skin;
    }

    protected void Ask(string request, params int[] numbers)
    {
        GameMgr.Ask(request, numbers);
        RoundTrip();
    }

    protected void OnServer(Action<Server.Game> action)
    {
        server.Game.Do(action);
        RoundTrip();
    }

    /// <summary>Sets only the server's clock ahead.</summary>
    protected void Skip(TimeSpan time)
    {
        server.Game.Skip(time);
        RoundTrip();
    }

    protected void Skip(double seconds) => Skip(TimeSpan.FromSeconds(seconds));

    // ---- the city ----

    protected static CityPanel City => CityPanel.instance!;
    protected static Node Objects => City.Di.Need("BulidObj");
    protected static Build Building(BuildTypeEnum type) => Player.Instance.BuildList.Find(b => b.BulidType == type)!;
    protected static Node ObjectOf(BuildTypeEnum type) => Objects.Need($"{Building(type).BulidId}");

    /// <summary>Taps what stands in the city, on its picture.</summary>
    protected void TapObject(Node obj) => Tap(obj.Need("Img"));

    /// <summary>Drags an object by so many cells. Returns where it was when it was let go.</summary>
    protected Vector2 Drag(Node obj, int x, int y)
    {
        var from = obj.Need("Img").ToScreen(new(0, obj.Need("Img").Height / 2));
        var way = MeshInfo.Instance.Way(new(x, y)) * City.Di.Scale * stage.PixelsPerUnit;
        stage.Press(from);
        stage.Move(from + way / 2);
        stage.Move(from + way);
        stage.Advance();
        var there = obj.Position;
        stage.Release();
        stage.Advance();
        return there;
    }

    /// <summary>How many cells it is to the nearest place where an object fits.</summary>
    protected static (int X, int Y) WayToRoom(Node obj)
    {
        var plot = obj.Need<Drag_Map>("").mapBulid;
        var (x, y) = (plot.Cell.X, plot.Cell.Y);
        var rooms = from dx in Enumerable.Range(-20, 41) from dy in Enumerable.Range(-20, 41)
                    let there = new MapBulid(plot, new Vector2Int(x + dx, y + dy))
                    where MeshInfo.Instance.BulidIsCanDown(there)
                    orderby dx * dx + dy * dy
                    select (dx, dy);
        return rooms.First();
    }

    // ---- time ----

    /// <summary>Lets both clocks run.</summary>
    protected void Pass(int seconds)
    {
        server.Game.Skip(TimeSpan.FromSeconds(seconds));
        Wait(seconds, framesASecond: 4);
    }

    /// <summary>Lets both clocks run, second by second.</summary>
    protected void PlayUntil(Func<bool> done, Action? eachSecond = null, [CallerArgumentExpression(nameof(done))] string condition = "")
    {
        const int longest = 900;
        for (int second = 0; !done(); second++)
        {
            Assert.True(second < longest, $"It never came to that: {condition}");
            eachSecond?.Invoke();
            Pass(1);
            RoundTrip();
        }
    }
}
