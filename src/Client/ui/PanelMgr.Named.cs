namespace Marrowgate.Client;

// Messages and tables name screens. Only these can be opened that way; a new screen that they may name adds its line.
public sealed partial class PanelMgr
{
    /// <summary>How many arguments a screen can't do without.</summary>
    sealed record NamedPanel(Func<PanelBase> Create, int Arguments);

    static readonly Dictionary<string, NamedPanel> Named = new()
    {
        ["WaitPanel"] = new(() => new WaitPanel(), 0),
        ["CurrencyIntroducePanel"] = new(() => new CurrencyIntroducePanel(), 1),
    };

    /// <summary>A name that isn't on the list opens nothing, nor does a screen without the arguments it needs.</summary>
    public void OpenPanel(string panelName, string skinPath, params object[] args)
    {
        if (Named.TryGetValue(panelName, out var panel) && args.Length >= panel.Arguments)
            Open(panelName, panel.Create, skinPath, args);
    }
}
