namespace Marrowgate.Client;

// Fights are played one after the other at each cell; after an undecided one the troop waits there.
public sealed partial class NewFieldBuildPanel
{
    public void DoOneFight(FightActionInfo infA, FightActionInfo infB, Vector2Int FightPos) { }
    public void FightActionOver(ulong fightId) => GameMgr.Instance.FightActionOver(fightId);
    public int GetFightPosCount(Vector2Int pos) => fightMsgsDic.Values.Count(fight => fight.FightPos == pos);
    public bool PosIsFighReadytting(Vector2Int pos) => GetFightPosCount(pos) > 0;

    IEnumerator<Wait> FightEqualTimeTickItorAll()
    {
        yield break;
    }

    void OnReciveFightBattleInfoBack(ProtocolBytes proto) => ReSetTroopShowHidden();
    void OnReciveOneFightBattleInfoBack(ProtocolBytes proto) { }
    void OnRecivePosFightBattleInfoBack(ProtocolBytes proto) { }
}
