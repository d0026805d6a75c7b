namespace Marrowgate.Client;

/// <summary>The shop for VIPs.</summary>
public sealed class VIPShopPanel : PanelBase<VIPShopPanel>
{
    public void UpdateVipValue() { }
}
