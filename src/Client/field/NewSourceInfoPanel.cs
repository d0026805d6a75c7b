namespace Marrowgate.Client;

/// <summary>A resource point: what it holds, and who gathers there.</summary>
public sealed class NewSourceInfoPanel : PanelBase<NewSourceInfoPanel>;
