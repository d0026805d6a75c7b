namespace Marrowgate.Client;

/// <summary>Moves heroes between troops.</summary>
public sealed class ExchangeHeroPanel : PanelBase<ExchangeHeroPanel>
{
    public void UpdatePos() { }
}
