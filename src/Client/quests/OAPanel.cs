namespace Marrowgate.Client;

/// <summary>What is going on for a limited time.</summary>
public sealed class OAPanel : PanelBase<OAPanel>;
