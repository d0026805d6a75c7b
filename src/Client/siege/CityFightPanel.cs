namespace Marrowgate.Client;

/// <summary>The map of a siege.</summary>
public sealed class CityFightPanel : PanelBase<CityFightPanel>
{
    /// <summary>The main screen keeps its red dot in step.</summary>
    public Node? MailBtn;
}
