namespace Marrowgate.Client;

/// <summary>The arena.</summary>
public sealed class JJCPanel : PanelBase<JJCPanel>;
