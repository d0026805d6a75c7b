namespace Marrowgate.Client;

/// <summary>What can be built.</summary>
public sealed class CityBuildPanel : PanelBase<CityBuildPanel>
{
    public void UpdateDecInfo(DecBuild db) { }
}
