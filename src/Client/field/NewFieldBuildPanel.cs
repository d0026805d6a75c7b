namespace Marrowgate.Client;

/// <summary>The field around the city.</summary>
public sealed class NewFieldBuildPanel : PanelBase<NewFieldBuildPanel>
{
    /// <summary>The map shows the chief of the rebels as soon as it has loaded.</summary>
    public bool isNeedToSuperRebels;
    public void JumpToSuperRebel() { }
    public void DoOneFight(FightActionInfo infA, FightActionInfo infB, Vector2Int FightPos) { }
    public void ReLoadTroopsObj() { }
    public void UpdateTroopsUI(int TroopNum) { }
}
