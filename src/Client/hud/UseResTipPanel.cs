namespace Marrowgate.Client;

/// <summary>Says which resources are missing for something.</summary>
public sealed class UseResTipPanel : PanelBase<UseResTipPanel>;
