namespace Marrowgate.Client;

/// <summary>The map of a siege.</summary>
public sealed class CityFightPanel : PanelBase<CityFightPanel>;
