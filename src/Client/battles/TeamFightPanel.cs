namespace Marrowgate.Client;

/// <summary>The map of a team dungeon.</summary>
public sealed class TeamFightPanel : PanelBase<TeamFightPanel>
{
    /// <summary>The main screen keeps its red dot in step.</summary>
    public Node? MailBtn;
}
