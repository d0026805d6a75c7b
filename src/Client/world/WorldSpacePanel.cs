namespace Marrowgate.Client;

/// <summary>The map of the world.</summary>
public sealed class WorldSpacePanel : PanelBase<WorldSpacePanel>
{
    public static WorldSpacePanel? Instance => instance;
    public Node? TanSuoBtn, JingJiChangBtn, GrupRuinsBtn, ChanllegeBtn;
    public void UpdateGoldNum() { }
}
