namespace Marrowgate.Client;

/// <summary>Who another player is.</summary>
public sealed class OtherPersonalInfoPanel : PanelBase<OtherPersonalInfoPanel>;
