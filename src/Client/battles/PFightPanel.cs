namespace Marrowgate.Client;

/// <summary>The map of an expedition or a challenge.</summary>
public sealed class PFightPanel : PanelBase<PFightPanel>
{
    public int PMapNum;
    /// <summary>The main screen keeps its red dot in step.</summary>
    public Node? MailBtn;

    public void TrackEnmyChooseTroops(int TrackTroopsNum, Vector2Int targetPos, int choosType) { }
}
