namespace Marrowgate.Client;

/// <summary>Covers the screen while a battle map opens.</summary>
public sealed class FBLoadPanel : PanelBase<FBLoadPanel>;
