namespace Marrowgate.Client;

/// <summary>The map of the world.</summary>
public sealed class WorldSpacePanel : PanelBase<WorldSpacePanel>
{
    public static WorldSpacePanel? Instance => instance;
    public Node? TanSuoBtn, JingJiChangBtn, GrupRuinsBtn, ChanllegeBtn;
    /// <summary>Gold flies to it while the map is open.</summary>
    public Node? GoldIcon;
    public void UpdateGoldNum() { }
    public void ClosePanle() => ClosePanel();
}
