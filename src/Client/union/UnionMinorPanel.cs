namespace Marrowgate.Client;

/// <summary>The land of the union.</summary>
public sealed class UnionMinorPanel : PanelBase<UnionMinorPanel>;
