namespace Marrowgate.Client;

/// <summary>A hero as they stood in a battle.</summary>
public sealed class BattelHeroInfo : PanelBase<BattelHeroInfo>;
