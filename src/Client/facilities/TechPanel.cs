namespace Marrowgate.Client;

/// <summary>The sciences of the academy.</summary>
public sealed class TechPanel : PanelBase<TechPanel>;
