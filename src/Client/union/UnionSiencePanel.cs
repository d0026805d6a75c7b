/*
 * Gives callers the current instance, which may be null, and a way to close it.
 */
namespace Marrowgate.Client;

/// <summary>Sciences of the union.</summary>
public sealed class UnionSiencePanel : PanelBase<UnionSiencePanel>, ICloseUnionPanel
{
    public static UnionSiencePanel? Instance => instance;
    public void CloseUnionPanel() => ClosePanel();
    public void UpdateRedTip() { }
}
