namespace Marrowgate.Client;

/// <summary>An enemy on a map: its troops, and what may be won.</summary>
public sealed class NewFieldAiInfoPanel : PanelBase<NewFieldAiInfoPanel>;
