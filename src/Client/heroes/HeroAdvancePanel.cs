namespace Marrowgate.Client;

/// <summary>Spare cards light a hero's next star.</summary>
public sealed class HeroAdvancePanel : PanelBase<HeroAdvancePanel>;
