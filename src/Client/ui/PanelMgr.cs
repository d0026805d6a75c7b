namespace Marrowgate.Client;

/// <summary>Opens and closes screens by class, one of each, on the layers of the canvas.</summary>
public sealed partial class PanelMgr : Component
{
    public static PanelMgr instance = null!;

    /// <summary>The open screens by class name.</summary>
    readonly Dictionary<string, PanelBase> dict = [];
    Node canvas = null!;

    protected override void Created()
    {
        instance = this;
        canvas = Stage.Find("Canvas") ?? throw new MissingPartException("面板管理初始化层失败，画布为空");
    }

    /// <summary>With its skin from the bundles.</summary>
    public void OpenPanel<T>(string skinPath = "", params object[] args) where T : PanelBase, new() => Open(new T(), "Panel/", args);

    /// <summary>With a skin that came with the program, for screens that show before the bundles are up to date.</summary>
    public void OpenPanel_Res<T>(string skinPath = "", params object[] args) where T : PanelBase, new() => Open(new T(), "Panel/", args);

    void Open(PanelBase panel, string folder, object[] args)
    {
        string name = panel.GetType().Name;
        if (dict.ContainsKey(name)) return;
        canvas.Add(panel);
        panel.Init(args);
        dict[name] = panel;
        panel.skin = Skins.Create(folder + name, canvas.Need(panel.layer.ToString()))!;
        panel.OnShowing();
        panel.OnShowed();
    }

    public void ClosePanel(string name)
    {
        if (!dict.TryGetValue(name, out var panel) || panel == null) return;
        panel.OnClosing();
        dict.Remove(name);
        panel.OnClosed();
        panel.skin.Destroy();
        panel.Remove();
    }
}
