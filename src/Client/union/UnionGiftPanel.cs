namespace Marrowgate.Client;

/// <summary>Gifts of the union.</summary>
public sealed class UnionGiftPanel : PanelBase<UnionGiftPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
