namespace Marrowgate.Client;

/// <summary>Donations to the union.</summary>
public sealed class UnionDonatePanel : PanelBase<UnionDonatePanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
