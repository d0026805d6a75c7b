namespace Marrowgate.Client;

/// <summary>The field around the city.</summary>
public sealed class NewFieldBuildPanel : PanelBase<NewFieldBuildPanel>
{
    /// <summary>The map shows the chief of the rebels as soon as it has loaded.</summary>
    public bool isNeedToSuperRebels;
    /// <summary>The view glides to the troop that gets the focus.</summary>
    public bool isMoveCamera;
    public void FocusOnTarget(int type) { }
    public void ResetTouchArgs() => isMoveCamera = true;
    public void FocusTroops(int TroopNum) { }
    public void TryShowTroopCollectSourceInfo(Troops? troop) { }
    public bool TroopsIsInFightingAction(int TroopNum) => false;
    public void JumpToSuperRebel() { }
    public void DoOneFight(FightActionInfo infA, FightActionInfo infB, Vector2Int FightPos) { }
    public void ReLoadTroopsObj() { }
    public void UpdateTroopsUI(int TroopNum) { }
    public void UpdateTroopsData(int TroopNum) { }
}
