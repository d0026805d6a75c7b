namespace Marrowgate.Client;

/// <summary>The members by what they did.</summary>
public sealed class UnionMebRankPanel : PanelBase<UnionMebRankPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
