namespace Marrowgate.Client;

/// <summary>What has happened in the union.</summary>
public sealed class UnionLogsPanel : PanelBase<UnionLogsPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
