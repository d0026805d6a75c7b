namespace Marrowgate.Client;

/// <summary>Expeditions into the wastes.</summary>
public sealed class ExpeditionPanel : PanelBase<ExpeditionPanel>;
