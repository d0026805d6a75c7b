namespace Marrowgate.Client;

/// <summary>How a fight ended.</summary>
public sealed class FightRetPanel : PanelBase<FightRetPanel>;
