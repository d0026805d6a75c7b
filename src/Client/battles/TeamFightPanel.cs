namespace Marrowgate.Client;

/// <summary>The map of a team dungeon.</summary>
public sealed class TeamFightPanel : PanelBase<TeamFightPanel>
{
    public int TeamId { get; set; }
    /// <summary>The main screen keeps its red dot in step.</summary>
    public Node? MailBtn;

    public void TrackEnmyChooseTroops(int TrackTroopsNum, Vector2Int targetPos, int choosType) { }
}
