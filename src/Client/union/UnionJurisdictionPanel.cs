namespace Marrowgate.Client;

/// <summary>Who may do what.</summary>
public sealed class UnionJurisdictionPanel : PanelBase<UnionJurisdictionPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
