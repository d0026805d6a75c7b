using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The game's scene and managers with the real skins, ready to open screens. Nothing is connected.</summary>
public abstract class ScreenRun : ClientRun
{
    protected ScreenRun()
    {
        Skins.AddComponents(typeof(PanelMgr).Assembly);
        LoadScene();
    }

    protected override void OpenBundles() => Resources.OpenBuiltIn(Assets, everything: true);

    protected void LoadScene()
    {
        Root.instance = new Root();
        stage.Load(scene =>
        {
            var canvas = Skins.Create("Canvas", scene)!;
            canvas.Name = "Canvas";
            canvas.Add<ActionMgr>();
            new Node("Managers", scene).Add<PanelMgr>();
        });
    }

    protected static PanelMgr Panels => PanelMgr.instance;
    protected static Node Layer(PanelLayer layer) => Stage.Find($"Canvas/{layer}")!;

    /// <summary>Skins for panels that only a test has.</summary>
    protected void AddSkins(params (string Path, string Xml)[] skins)
    {
        string file = Path.Combine(folder, $"skins{Guid.NewGuid():N}");
        MakeBundle(file, skins.ToDictionary(skin => skin.Path, skin => skin.Xml));
        Resources.AddBuiltIn(file);
    }

    protected static List<Node> ActiveIn(Node list) => [.. list.Children.Where(row => row.Active)];
    protected static string Shown(Node node, string path = "") => node.Need<Text>(path).Content;
    /// <summary>What says so on the screen, as players find it: a path finds a button whose words are wrong, too.</summary>
    protected static Node Saying(Node screen, string words)
    {
        var texts = screen.GetAll<Text>().Where(text => text.Node.Visible && text.Content != "").ToList();
        var found = texts.FindAll(text => text.Content == words);
        if (found.Count != 1)
            Assert.Fail($"\"{words}\" stands {found.Count} times on {screen.Name}: {string.Join(" | ", texts.Select(text => text.Content))}");
        return found[0].Node;
    }

    protected IEnumerable<string> Tips => Layer(PanelLayer.Tips).Children.Where(c => c.Name == "TipPref(Clone)").Select(c => Shown(c, "Text"));
}
