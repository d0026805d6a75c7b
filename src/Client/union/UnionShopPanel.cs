namespace Marrowgate.Client;

/// <summary>The shop of the union.</summary>
public sealed class UnionShopPanel : PanelBase<UnionShopPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
