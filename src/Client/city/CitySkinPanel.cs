namespace Marrowgate.Client;

/// <summary>Looks of the city hall and the wall.</summary>
public sealed class CitySkinPanel : PanelBase<CitySkinPanel>;
