namespace Marrowgate.Client;

/// <summary>What a siege brings.</summary>
public sealed class CityFightRewardPanel : PanelBase<CityFightRewardPanel>;
