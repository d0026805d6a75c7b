namespace Marrowgate.Client;

/// <summary>What the next level of a building takes and gives.</summary>
public sealed class CityUpLvPanel : PanelBase<CityUpLvPanel>
{
    public void ShowDesInfo() { }
    public void ShowPageStateInfo() { }
}
