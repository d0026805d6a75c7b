/*
 * Turns the server's news of battles and fights into what the map shows, and reports each fight
 * back. A fight goes from `OnReciveFightInfo` to `AddFightInfo`, which halts both troops at their
 * cells and hands it on with `AddOneFightData`. `FightItor` is the wait while they get there, and
 * `SendFightId` tells the server that a fight is over.
 */
namespace Marrowgate.Client;

// A siege shows no blows: the two troops of a fight hurry to their cells, and the server goes on from there.
public sealed partial class CityFightPanel
{
    void ListenToFights()
    {
        Listen("SCPart_CFFightInfo", OnReciveFightInfo);
        Listen("SCPart_CFFightBattelInfo", OnReciveFightBattelInfo);
        Listen("SCPart_CFFightBattelOver", OnReciveFightBattleOver);
    }

    // ---- battles ----

    void OnReciveFightBattelInfo(ProtocolBytes proto)
    {
        var battle = new FightBattleMsg { FightId = proto.GetInt(), fightType = proto.GetInt(), TickTime = proto.GetLong() };
        (battle.Attacker, battle.AttackPos, battle.Other, battle.OtherPos) = SiegeMeeting.Read(proto);
        AddFightBattle(battle);
    }

    protected override int StateAfterBattle(CityFightTroops troop) => TroopsIsInDedfendBuild(troop) ? TroopState.Sheltered : TroopState.Afield;

    // ---- fights ----

    void OnReciveFightInfo(ProtocolBytes proto)
    {
        // The type comes before the number here, but after it in `OnReciveFightBattelInfo`. The
        // initialisers read the bytes in the order they are written, so they can't be swapped.
        var fight = new PFFightInfo { fightType = proto.GetInt(), FightId = proto.GetInt() };
        (fight.Attacker, fight.AttackPos, fight.Other, fight.OtherPos) = SiegeMeeting.Read(proto);
        fight.FightResult = proto.GetInt();
        fight.AttackerInfos = FightRoundInfo.ReadList(proto);
        fight.OtherInfos = FightRoundInfo.ReadList(proto);
        AddFightInfo(fight);
    }

    public void AddFightInfo(PFFightInfo fight)
    {
        if (fightInfosDic.ContainsKey(fight.FightId))
            return;
        // A fight needs both troops on the map. If one is unknown, the server gets its answer at
        // once and nothing is shown.
        if (TroopOf(fight.Attacker) is not { } attacker || TroopOf(fight.Other) is not { } other)
        {
            SendFightId(fight.FightId);
            return;
        }
        StopMove(attacker, MapGrid.CentreOf(fight.AttackPos), TroopState.Fighting);
        // Who defends from within the centre stays where he is; only a troop outside it is brought
        // to its cell.
        if (!TroopsIsInCenterBuild(other))
            StopMove(other, MapGrid.CentreOf(fight.OtherPos), TroopState.Fighting);
        AddOneFightData(fight);
    }

    protected override IEnumerator<Wait> FightItor(PFFightInfo fight, CityFightTroops attacker, CityFightTroops other)
    {
        double latest = Clock.Now + LongestWait;
        // Waits at least one frame, and ends as soon as either troop is ready or `LongestWait` has
        // passed, so a march that never ends can't hold up the fight.
        do
            yield return Wait.Frame;
        while (!attacker.ReadyOver && !other.ReadyOver && Clock.Now < latest);
    }

    protected override void SendFightId(int fightId) => GameMgr.Ask("CSLogic_CFFightOver", CityNum, fightId);
}
