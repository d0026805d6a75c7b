namespace Marrowgate.Client;

/// <summary>Who defends a gate of a siege's centre.</summary>
public sealed class CityFightDoorPanel : PanelBase<CityFightDoorPanel>;
