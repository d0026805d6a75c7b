namespace Marrowgate.Client;

/// <summary>Ranks of the members.</summary>
public sealed class UnionMebLvSetPanel : PanelBase<UnionMebLvSetPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
