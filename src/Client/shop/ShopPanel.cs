namespace Marrowgate.Client;

/// <summary>The shop.</summary>
public sealed class ShopPanel : PanelBase<ShopPanel>;
