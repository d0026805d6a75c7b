namespace Marrowgate.Client;

/// <summary>What one item is.</summary>
public sealed class PropInfoPanel : PanelBase<PropInfoPanel>;
