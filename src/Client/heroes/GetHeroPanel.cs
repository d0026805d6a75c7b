namespace Marrowgate.Client;

/// <summary>Shows the heroes that have just joined.</summary>
public sealed class GetHeroPanel : PanelBase<GetHeroPanel>;
