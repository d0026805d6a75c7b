/*
 * Closes itself when asked to through ICloseUnionPanel, by way of ClosePanel.
 */
namespace Marrowgate.Client;

/// <summary>Founding a union.</summary>
public sealed class CreateUnionPanel : PanelBase<CreateUnionPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
