namespace Marrowgate.Client;

/// <summary>The troops that wait at a cell after an undecided fight.</summary>
public sealed class FightEqualPanel : PanelBase<FightEqualPanel>;
