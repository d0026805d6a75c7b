namespace Marrowgate.Client;

/// <summary>Ways to pay.</summary>
public sealed class SelectPayPanel : PanelBase<SelectPayPanel>;
