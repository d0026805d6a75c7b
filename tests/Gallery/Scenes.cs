namespace Marrowgate.Gallery;

/// <summary>The scenes of one theme. The gallery finds every such class by itself.</summary>
abstract class Scenes
{
    static readonly Lazy<Tables> Tables = new(() => Shared.Tables.Read(name => File.OpenRead(Path.Combine(Folders.Program, "Xml", name + ".xml"))));

    public abstract IEnumerable<GalleryScene> All { get; }

    /// <summary>A lord in their city, on a real server. rich: they have some of everything.</summary>
    protected static GalleryScene InGame(string name, Action open, float seconds = 0.5f, bool rich = false) =>
        new(name, root => Prepare(root).Add<SampleGame>().Enter(open, rich), seconds) { IsReady = () => SampleGame.IsReady };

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
        Root.instance = new Root { LanguageNum = Settings.Get("LanguageNum", 1) };

        var canvas = Skins.Create("Canvas", root)!;
        canvas.Name = "Canvas";
        canvas.Add<ActionMgr>();
        var city = new Node("City", canvas) { Index = 0 };
        city.Add<Image>().Sprite = "title/dusk";
        city.Add<CoverPicture>();
        var managers = new Node("Managers", root);
        managers.Add<PanelMgr>();
        GameMgr.Instance = managers.Add<GameMgr>();
        return managers;
    }
}
