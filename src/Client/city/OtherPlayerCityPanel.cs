namespace Marrowgate.Client;

/// <summary>A look at the city of another player.</summary>
public sealed class OtherPlayerCityPanel : PanelBase<OtherPlayerCityPanel>
{
    public void UpdateActiveCount(ulong otherId, int nowCount) { }
}
