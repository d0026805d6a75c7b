namespace Marrowgate.Client;

/// <summary>What a building does at each level.</summary>
public sealed class CityInfoPanel : PanelBase<CityInfoPanel>;
