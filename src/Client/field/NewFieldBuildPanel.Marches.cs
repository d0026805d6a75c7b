/*
 * Receives orders for the player's troops and the server's messages about their marches; nothing
 * in these methods changes the panel's state.
 */
namespace Marrowgate.Client;

// The player's troops: their orders, their ways, and when their figures are shown.
public sealed partial class NewFieldBuildPanel
{
    public void RequestTroopMove(int troopNum, Vector2Int targetPos) { }
    /// <summary>
    /// False for whatever number is passed, so a caller that branches on it takes the path of a
    /// troop that isn't fighting.
    /// </summary>
    public bool TroopsIsInFightingAction(int TroopNum) => false;
    public bool TroopIsInFightBattle(int TroopNum) => false;
    public void ReSetTroopShowHidden() { }
    public void ReLoadTroopsObj() { }
    public void UpdateTroopsUI(int TroopNum) { }
    public void UpdateTroopsData(int TroopNum) { }

    void OnReciveTroopsCreateMove(ProtocolBytes proto) { }
    void OnReciveMoveTroopsInfoBack(ProtocolBytes proto) { }
    void OnReciveTroopsMoveSynce(ProtocolBytes proto) { }
    void OnCloseMove(ProtocolBytes proto) { }
    void OnReciveTroopsNeedResetHidden(ProtocolBytes proto) { }
}
