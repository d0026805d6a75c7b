namespace Marrowgate.Client;

/// <summary>One science: what its next level brings and takes.</summary>
public sealed class TechInfoPanel : PanelBase<TechInfoPanel>;
