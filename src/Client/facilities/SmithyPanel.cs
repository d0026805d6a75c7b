namespace Marrowgate.Client;

/// <summary>The smithy.</summary>
public sealed class SmithyPanel : PanelBase<SmithyPanel>;
