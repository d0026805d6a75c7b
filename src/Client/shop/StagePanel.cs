namespace Marrowgate.Client;

/// <summary>The travelling merchant at the post station.</summary>
public sealed class StagePanel : PanelBase<StagePanel>;
