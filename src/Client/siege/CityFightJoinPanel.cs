namespace Marrowgate.Client;

/// <summary>Where troops join a siege.</summary>
public sealed class CityFightJoinPanel : PanelBase<CityFightJoinPanel>;
