namespace Marrowgate.Client;

/// <summary>Opens packs of resources.</summary>
public sealed class UseResPanel : PanelBase<UseResPanel>
{
    public void UpdateResSlider(bool PlayMusic) { }
    public void UpdatePropCount(Prop p) { }
}
