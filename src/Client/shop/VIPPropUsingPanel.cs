namespace Marrowgate.Client;

/// <summary>Items that give VIP experience.</summary>
public sealed class VIPPropUsingPanel : PanelBase<VIPPropUsingPanel>
{
    public void UpdateVipValue() { }
    public void UpdateProp(Prop prop) { }
}
