/*
 * Adds only CloseUnionPanel to PanelBase, which lets a holder of ICloseUnionPanel close it.
 */
namespace Marrowgate.Client;

/// <summary>The members.</summary>
public sealed class UnionMebPanel : PanelBase<UnionMebPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
