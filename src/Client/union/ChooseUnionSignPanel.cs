namespace Marrowgate.Client;

/// <summary>Signs for a union.</summary>
public sealed class ChooseUnionSignPanel : PanelBase<ChooseUnionSignPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
