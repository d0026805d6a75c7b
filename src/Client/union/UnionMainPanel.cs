namespace Marrowgate.Client;

/// <summary>The hall of the union.</summary>
public sealed class UnionMainPanel : PanelBase<UnionMainPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
