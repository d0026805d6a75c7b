namespace Marrowgate.Client;

/// <summary>Speeds up what takes time.</summary>
public sealed class AddSpeedPanel : PanelBase<AddSpeedPanel>
{
    public void UpdateInfo() { }
}
