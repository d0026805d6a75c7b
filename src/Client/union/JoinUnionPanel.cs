namespace Marrowgate.Client;

/// <summary>Unions that can be joined.</summary>
public sealed class JoinUnionPanel : PanelBase<JoinUnionPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => ClosePanel();
}
