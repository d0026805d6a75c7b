using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Gallery;

/// <summary>The scenes of one theme. The gallery finds every such class by itself.</summary>
abstract class Scenes
{
    static readonly Lazy<Tables> Tables = new(() => Shared.Tables.ReadFolder(Path.Combine(Folders.Program, "Xml")));

    static readonly Lazy<LocalServer> server = new(() =>
    {
        var folder = Directory.CreateTempSubdirectory("marrowgate-sample");
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            if (server!.IsValueCreated)     // it may have failed to start
                Server.Dispose();
            folder.Delete(true);
        };
        var inside = LocalServer.Inside(Folders.Program, folder.FullName, Log.Warning, Client.Function.Instance.GoogleTranslateCode);
        inside.Game.Tutorial.FirstChapter = Marrowgate.Server.Tutorial.Over;
        return inside;
    });

    /// <summary>The server of the scenes in the game, and its side of the lord on show. Change them inside Server.Game.Do.</summary>
    public static LocalServer Server => server.Value;
    public static Server.Player Lord { get; private set; } = null!;
    /// <summary>Theirs, if they are rich, whoever leads it by now.</summary>
    static Server.Union? union;
    /// <summary>What the scene on show has still to do.</summary>
    static int underWay;

    /// <summary>The game that the scene on show has entered, if it needs one.</summary>
    public static SampleGame? Game => Stage.Find("Managers")?.Get<SampleGame>();

    public abstract IEnumerable<GalleryScene> All { get; }

    /// <summary>A lord in their city, on a real server. rich: they have some of everything.</summary>
    public static GalleryScene InGame(string name, Action open, float seconds = 0.5f, bool rich = false)
    {
        bool ready = false;
        return new(name, root =>
        {
            (ready, underWay) = (false, 0);
            var game = Prepare(root).Add<SampleGame>();
            Server.Game.Do(ForgetFormerLords);
            Lord = SampleGame.NewLord(Server, "Ada", rich);
            Server.Game.Do(game => union = game.Unions.Of(Lord));
            game.Enter(Server, Lord);
            game.Run(Begin(game));
        }, seconds)
        { IsReady = () => ready, IsRich = rich };

        IEnumerator<Wait> Begin(SampleGame game)
        {
            while (!game.IsIn)
                yield return Wait.Frame;
            open();
            // An answer may open a screen that asks in its turn.
            for (int trips = 0; trips < 3; trips = underWay > 0 ? 0 : trips + 1)
            {
                for (var isBack = game.StartRoundTrip(); !isBack();)
                    yield return Wait.Frame;
                yield return Wait.Frame;        // the only one that takes time: see Offscreen.Play
            }
            ready = true;
        }
    }

    protected static void Show<T>(params object[] args) where T : PanelBase, new() => PanelMgr.instance.OpenPanel<T>("", args);

    /// <summary>The button at this path, or the object's own.</summary>
    protected static void Press(Node node, string path = "") => node.Need<Button>(path).OnClick(Stage.Current.Mouse);

    /// <summary>Steps that wait for something. The picture waits for the last of them.</summary>
    protected static void Play(Component screen, IEnumerator<Wait> steps)
    {
        underWay++;
        screen.Run(Counted());

        IEnumerator<Wait> Counted()
        {
            yield return Wait.For(steps);
            underWay--;
        }
    }

    protected static IEnumerator<Wait> When(Func<bool> happened, Action then)
    {
        while (!happened())
            yield return Wait.Frame;
        then();
    }

    /// <summary>Waits until the server has answered all that was asked so far.</summary>
    protected static IEnumerator<Wait> WhenAnswered(Action then)
    {
        for (var isBack = Game!.StartRoundTrip(); !isBack();)
            yield return Wait.Frame;
        then();
    }

    /// <summary>
    /// Whoever stays is saved with every step of a later scene. Each rich lord leads a union of fifty, and there are only enough
    /// invented lords for two of those.
    /// </summary>
    static void ForgetFormerLords(Server.Game game)
    {
        if (union is not null && game.Unions.All.Contains(union))
            game.Unions.Dissolve(union);
        // A ruin needs its lords to its end.
        game.Players.Values.Where(lord => !lord.IsInvented && game.Dungeons.Of(lord) is null).ToList().ForEach(game.Players.Remove);
    }

    /// <summary>A screen that needs no server, over a picture.</summary>
    public static GalleryScene Screen(string name, Action open, float seconds = 0.5f) => new(name, root =>
    {
        Prepare(root);
        open();
    }, seconds);

    /// <summary>The layers of the canvas, the tables, and the managers that screens need, on the object that is returned.</summary>
    static Node Prepare(Node root)
    {
        Skins.AddComponents(typeof(PanelMgr).Assembly);
        Data.Instance = new Data { Tables = Tables.Value };
        ChatManange.Instance = new ChatManange();
        Root.instance = new Root();
        Root.instance.ChooseLanguage(Stage.Current.Host.Language);

        var canvas = Skins.Create("Canvas", root)!;
        canvas.Name = "Canvas";
        canvas.Add<ActionMgr>();
        var city = new Node("City", canvas) { Index = 0 };
        city.Add<Image>().Sprite = "title/dusk";
        city.Add<CoverPicture>();
        var managers = new Node("Managers", root);
        managers.Add<PanelMgr>();
        managers.Add<CloneObj>();
        managers.Add<FieldBuildMapMgr>();
        managers.Add<FieldArmyMgr>();
        CityFightMapData.Instance.LoadBuildsData();
        CityFightMapData.Instance.ReadTeamFightMap();
        GameMgr.Instance = managers.Add<GameMgr>();
        return managers;
    }
}
