/*
 * Takes news of changed, added and removed items without acting on it.
 */
namespace Marrowgate.Client;

/// <summary>The bag.</summary>
public sealed class PackPanel : PanelBase<PackPanel>
{
    public void UpdatePropCount(Prop p) { }
    public void NewAddProp(Prop p) { }
    public void RemoveProp(int PropId) { }
}
