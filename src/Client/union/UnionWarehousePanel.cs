namespace Marrowgate.Client;

/// <summary>The warehouse of the union.</summary>
public sealed class UnionWarehousePanel : PanelBase<UnionWarehousePanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
