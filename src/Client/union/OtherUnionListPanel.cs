/*
 * Closes itself when asked to through ICloseUnionPanel, by way of ClosePanel.
 */
namespace Marrowgate.Client;

/// <summary>All unions.</summary>
public sealed class OtherUnionListPanel : PanelBase<OtherUnionListPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
