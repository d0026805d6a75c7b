namespace Marrowgate.Client;

/// <summary>Who wants to join.</summary>
public sealed class UnionExamineMebPanel : PanelBase<UnionExamineMebPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
