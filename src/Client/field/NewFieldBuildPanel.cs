namespace Marrowgate.Client;

/// <summary>The field around the city.</summary>
public sealed class NewFieldBuildPanel : PanelBase<NewFieldBuildPanel>
{
    public void DoOneFight(FightActionInfo infA, FightActionInfo infB, Vector2Int FightPos) { }
    public void ReLoadTroopsObj() { }
    public void UpdateTroopsUI(int TroopNum) { }
}
