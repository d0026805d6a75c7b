namespace Marrowgate.Client;

/// <summary>Gives soldiers to the heroes of a troop.</summary>
public sealed class ConscriptPanel : PanelBase<ConscriptPanel>
{
    public void MaxBtnOnClick() { }
}
