namespace Marrowgate.Client;

// The heads of the player's troops, and how they are sent to a place in the field. To come.
public sealed partial class MainPanel
{
    public void UpdateTroopsShow() { }
    public void FocusTroops(int TroopNum) { }
    public void ShowFightState(int FightState, int TroopNum) { }

    public void SetChoosingTroops(Vector2Int endV2) { }
    public void TryMoveTroops(Vector2Int targetPos) { }
    public void CloseChoossIngTroop() { }
    public void OverChoosingTroops() { }

    void OnUpdateTimeTick(ProtocolBytes proto) { }
}
