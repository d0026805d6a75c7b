namespace Marrowgate.Client;

/// <summary>The daily affairs of the city.</summary>
public sealed class AffairsPanel : PanelBase<AffairsPanel>;
