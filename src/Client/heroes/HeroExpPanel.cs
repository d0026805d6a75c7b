namespace Marrowgate.Client;

/// <summary>Gives experience to a hero.</summary>
public sealed class HeroExpPanel : PanelBase<HeroExpPanel>
{
    public void UpdateProp(Prop prop) { }
}
