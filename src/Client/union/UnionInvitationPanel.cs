/*
 * Adds only CloseUnionPanel to PanelBase, so code that knows just ICloseUnionPanel can close it.
 */
namespace Marrowgate.Client;

/// <summary>Who could be invited.</summary>
public sealed class UnionInvitationPanel : PanelBase<UnionInvitationPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
