namespace Marrowgate.Client;

/// <summary>Drinks that give stamina.</summary>
public sealed class VitPropUsingPanel : PanelBase<VitPropUsingPanel>
{
    public void UpdateProp(Prop prop) { }
}
