namespace Marrowgate.Client;

/// <summary>
/// A screen: this class and its skin. Init takes the arguments, before there is a skin; OnShowing finds the widgets and
/// wires them; OnClosing takes back what was registered. It lives only while it is open.
/// </summary>
public abstract class PanelBase : Component
{
    public string skinPath = "";
    /// <summary>Its copy of the skin; there from OnShowing on.</summary>
    public Node skin = null!;
    public PanelLayer layer = PanelLayer.Panel;
    public object[] args = [];

    public virtual void Init(params object[] args) => this.args = args;
    public virtual void OnShowing() { }
    public virtual void OnShowed() { }
    public virtual void OnClosing() { }
    public virtual void OnClosed() { }

    public virtual void Close() => PanelMgr.instance.ClosePanel(GetType().Name);
    public void ClosePanel() => Close();
}
