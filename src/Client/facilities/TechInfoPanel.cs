namespace Marrowgate.Client;

/// <summary>One science.</summary>
public sealed class TechInfoPanel : PanelBase<TechInfoPanel>;
