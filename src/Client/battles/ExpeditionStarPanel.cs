namespace Marrowgate.Client;

/// <summary>One level of an expedition.</summary>
public sealed class ExpeditionStarPanel : PanelBase<ExpeditionStarPanel>;
