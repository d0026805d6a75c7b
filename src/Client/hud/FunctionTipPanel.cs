namespace Marrowgate.Client;

/// <summary>Says that a function has opened.</summary>
public sealed class FunctionTipPanel : PanelBase<FunctionTipPanel>;
