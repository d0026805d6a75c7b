namespace Marrowgate.Client;

/// <summary>Opens and closes screens by class, one of each, on the layers of the canvas.</summary>
public sealed partial class PanelMgr : Component
{
    public static PanelMgr instance = null!;

    /// <summary>The city and the field lie under the main screen, and these three are never swept away.</summary>
    static readonly string[] Grounds = ["CityPanel", "NewFieldBuildPanel"];
    const string MainPanelName = "MainPanel";

    /// <summary>The open panels by class name.</summary>
    readonly Dictionary<string, PanelBase> dict = [];
    /// <summary>Panels that wait until one of their class is closed.</summary>
    readonly List<PanelBase> waiting = [];
    readonly Dictionary<PanelLayer, Node> layerDict = [];
    Node? canvas;
    Tables? words;

    protected override void Created()
    {
        instance = this;
        Stage.Translate = text => Function.Instance.TranslateText(text);
        canvas = Stage.Find("Canvas");
        if (canvas == null)
        {
            Log.Error("面板管理初始化层失败，画布为空");
            return;
        }
        foreach (var layer in Enum.GetValues<PanelLayer>())
            layerDict[layer] = canvas!.Need(layer.ToString());
    }

    /// <summary>Screens that are open before the tables have been read show their keys until then.</summary>
    protected override void Step()
    {
        if (canvas == null || ReferenceEquals(words, Data.Instance.Tables))
            return;
        words = Data.Instance.Tables;
        PanelBase.TranslateLanguage(canvas!);
    }

    // ---- opening ----

    /// <summary>For measuring: a panel is about to get these arguments, and its skin.</summary>
    public static event Action<PanelBase, object[]>? Opening;

    public void OpenPanel<T>(string skinPath = "", params object[] args) where T : PanelBase, new() =>
        Open(typeof(T).Name, () => new T(), skinPath, args);

    /// <summary>For screens that show before the bundles are up to date: their skins are in content/skins/builtin.</summary>
    public void OpenPanel_Res<T>(string skinPath = "", params object[] args) where T : PanelBase, new() => OpenPanel<T>(skinPath, args);

    void Open(string name, Func<PanelBase> create, string skinPath, object[] args)
    {
        if (canvas == null)
            return;
        dict.TryGetValue(name, out var open);
        if (open is { OthersWait: false })
            return;

        var panel = create();
        panel.skinPath = skinPath.Contains('/') ? skinPath : name;
        Opening?.Invoke(panel, args);
        bool ready = Try(panel, () =>
        {
            canvas!.Add(panel);
            panel.Enter();
            panel.Init(args);
        });
        if (!ready)
            return;
        if (open is null)
            Show(panel);
        else
            waiting.Add(panel);
    }

    void Show(PanelBase panel)
    {
        string name = panel.GetType().Name;
        dict[name] = panel;
        bool shown = Try(panel, () =>
        {
            panel.skin = Skins.Create(panel.skinPath, layerDict[panel.layer]) ?? throw new InvalidOperationException("It has no skin");
            panel.OnShowing();
            if (panel.Alive)
                panel.OnShowed();
        });
        if (!shown)
            return;
        ChangeMainPanelLayer(name);
        if (FillsScreen(panel))
            CloseBuried(panel);
    }

    /// <summary>A panel that fails goes at once, so that it can open again, and whoever opened it goes on.</summary>
    bool Try(PanelBase panel, Action step)
    {
        if (!Log.Guard(panel.GetType().Name, step))
            Discard(panel);
        return panel.Alive;
    }

    /// <summary>Keeps the main screen in front of the city and the field.</summary>
    public void ChangeMainPanelLayer(string name)
    {
        if (Grounds.Contains(name) && dict.TryGetValue(MainPanelName, out var main))
            main.skin.Index = int.MaxValue;
    }

    /// <summary>For a city that has opened unasked: a screen that it covered could be neither closed nor opened again.</summary>
    public void LowerGround()
    {
        foreach (var name in Grounds.Prepend(MainPanelName))
            dict.GetValueOrDefault(name)?.skin.Index = 0;
    }

    /// <summary>For looking into a running game: lists the open skins on the screen.</summary>
    public void DesPanelName() =>
        canvas!.Need<Text>("Text").Content = string.Concat(layerDict[PanelLayer.Panel].Children.Select(skin => skin.Name + "\n"));

    internal bool IsOpen(string name) => dict.ContainsKey(name);

    /// <summary>The player has something open above city or field.</summary>
    internal bool HasWindow => Windows.Any();
    /// <summary>And above the world map, too.</summary>
    internal bool HasWindowOverMap => Windows.Any(name => name != nameof(WorldSpacePanel));

    IEnumerable<string> Windows => from open in dict where open.Value.layer == PanelLayer.Panel && open.Key != MainPanelName && !Grounds.Contains(open.Key) select open.Key;

    /// <summary>The open one first, then those that wait.</summary>
    internal List<T> OfClass<T>() where T : PanelBase => [.. dict.Values.OfType<T>(), .. waiting.OfType<T>()];

    // ---- closing ----

    public void ClosePanel(string name)
    {
        if (dict.TryGetValue(name, out var panel))
            Close(panel);
    }

    public void CloseOtherPanel(PanelLayer? onlyOn = null)
    {
        foreach (var (name, panel) in dict.ToArray())
            if (name != MainPanelName && !Grounds.Contains(name) && (onlyOn is null || panel.layer == onlyOn))
                Close(panel);
    }

    internal void Close(PanelBase panel)
    {
        if (!panel.Alive || panel.IsClosing)
            return;
        panel.IsClosing = true;
        if (IsOpen(panel))
        {
            Log.Guard("A closing panel", panel.OnClosing);
            panel.Leave();
            dict.Remove(panel.GetType().Name);
            Log.Guard("A closing panel", panel.OnClosed);
        }
        Discard(panel);
    }

    bool IsOpen(PanelBase panel) => dict.TryGetValue(panel.GetType().Name, out var open) && ReferenceEquals(open, panel);

    void Discard(PanelBase panel)
    {
        string name = panel.GetType().Name;
        panel.Leave();
        if (IsOpen(panel))
            dict.Remove(name);
        waiting.Remove(panel);
        if (panel.skin != null)
            panel.skin.Destroy();
        panel.Remove();
        ShowNext(name);
    }

    void ShowNext(string name)
    {
        if (dict.TryGetValue(name, out var open))
        {
            open.Enter();
            return;
        }
        if (waiting.Find(p => p.GetType().Name == name) is not { } next)
            return;
        waiting.Remove(next);
        next.Enter();
        Show(next);
    }
}
