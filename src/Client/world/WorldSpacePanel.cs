namespace Marrowgate.Client;

/// <summary>The map of the world.</summary>
public sealed class WorldSpacePanel : PanelBase<WorldSpacePanel>
{
    public static WorldSpacePanel? Instance => instance;
    /// <summary>The ally to whom goods are to be sent as soon as the map is there; 0 for none.</summary>
    public static ulong OpenTransUserId;
    public Node? TanSuoBtn, JingJiChangBtn, GrupRuinsBtn, ChanllegeBtn;
    /// <summary>Gold flies to it while the map is open.</summary>
    public Node? GoldIcon;
    public void UpdateGoldNum() { }
    public void ClosePanle() => ClosePanel();
}
