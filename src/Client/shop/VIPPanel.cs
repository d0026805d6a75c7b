namespace Marrowgate.Client;

/// <summary>The VIP levels.</summary>
public sealed class VIPPanel : PanelBase<VIPPanel>
{
    public void InitPanel() { }
}
