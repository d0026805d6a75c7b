using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A battle map on which players fight the computer's troops, and each fight is played blow by blow: the team dungeon and the small map.</summary>
public abstract class RoundsMap : BattleMap
{
    const int AttackerWon = 1, OtherWon = 2, Draw = 3;

    // ---- troops ----

    public List<CityFightTroops> aiTroopsList => [.. allTroops.Values.Where(troop => troop.Ascription == CityFightAscription.System)];

    /// <summary>The players come from the lower left, and the computer's troops face them.</summary>
    protected override void Prepare(CityFightTroops troop) =>
        troop.NowDir = troop.Ascription == CityFightAscription.System ? ArmyMoveBaseWayInfo.LeftBottom : ArmyMoveBaseWayInfo.RightUp;

    /// <summary>A snapshot may come at any time: nobody loses the player's hand, a fight that plays or a fight spot by it.</summary>
    protected override void Refresh(CityFightTroops known, CityFightTroopsBaseData data)
    {
        if (playIngFightInfosDic.Values.Any(fight => fight.Involves(known.moveKey)))
            return;     // its end tells
        (known.Ascription, known.relationShip, known.moveSpeed) = ((CityFightAscription)data.asc, data.relation, data.speed);
        known.heroDatas.Clear();
        known.heroDatas.AddRange(data.heroDatas);
        known.UpdateSoilderInf(data.soilderInfo);
        PlaceTroop(known, data.serverPos, data.troopState);
    }

    protected override void TroopArriveCallBack(CityFightTroops troop)
    {
        base.TroopArriveCallBack(troop);
        if (troop.Ascription == CityFightAscription.System && Vector2.Distance(troop.Pos, troop.StartPos) < 1)
            troop.SetDirAndState(ArmyMoveBaseWayInfo.LeftBottom, troop.MoveState);
    }

    public override void UpdateMove(CityFightTroops troop, BattleMarch march, bool withFlag = true)
    {
        if (march.Ways.Count > 0)
            CutShort(troop);
        base.UpdateMove(troop, march, withFlag);
    }

    protected void OnReciveTroopsStopMove(CityFightTroops troop, ProtocolBytes proto) => StopMove(troop, proto.GetPoint(), proto.GetInt());
    protected static void OnReciveTroopsSoilderInfo(CityFightTroops troop, ProtocolBytes proto) => troop.UpdateSoilderInf(CityFightSoilderInfo.Read(proto));
    protected void OnReciveStartTrack(CityFightTroops troop, ProtocolBytes proto) => troop.TracketTarget = TroopOf(TroopsMoveKey.Read(proto)) ?? troop.TracketTarget;
    protected static void OnReciveOverTrack(CityFightTroops troop, ProtocolBytes proto) => troop.TracketTarget = null;

    /// <summary>The server pushes a troop to a place, facing a way.</summary>
    protected void OnReciveFightSmooth(CityFightTroops troop, ProtocolBytes proto)
    {
        StopMove(troop, proto.GetPoint(), TroopState.Standing);
        int direction = proto.GetInt();
        troop.ways.FirstOrDefault()?.IntDir = direction;
        troop.SetDirAndState(direction, troop.MoveState);       // one that stood is there at once, and has no way
    }

    /// <summary>Its fights go last: those that waited for them must find it gone, and the one that played must be ending.</summary>
    public override void RemoveTroops(CityFightTroops troop)
    {
        base.RemoveTroops(troop);
        CutShort(troop);
        foreach (var fight in fightInfosDic.Values.Where(fight => fight.Involves(troop.moveKey)).ToList())
            RemoveOneFightData(fight.FightId);
    }

    /// <summary>The player picks the troops that attack one of the computer's, or march to a cell.</summary>
    public void TrackEnmyChooseTroops(int TrackTroopsNum, Vector2Int targetPos, int choosType)
    {
        var enemy = aiTroopsList.Find(troop => troop.TroopNum == TrackTroopsNum);
        ChooseTroops(choosType, enemy?.moveKey ?? new(0, TrackTroopsNum), targetPos);
    }

    // ---- fights ----

    protected void OnReciveFightActionInfo(ProtocolBytes proto) => AddOneFightData(PFFightInfo.Read(proto));
    protected void OnReciveFightBattle(ProtocolBytes proto) => AddOneFightBattle(FightBattleMsg.Read(proto));
    protected void OnReciveAllFightBattles(ProtocolBytes proto) => proto.GetList(FightBattleMsg.Bytes, FightBattleMsg.Read).ForEach(AddOneFightBattle);

    /// <summary>Battles of troops that aren't on the map, or not yet. They would only hide the others.</summary>
    readonly List<FightBattleMsg> earlyBattles = [];

    void AddOneFightBattle(FightBattleMsg battle)
    {
        if (TroopOf(battle.Attacker) is null || TroopOf(battle.Other) is null)
            earlyBattles.Add(battle);
        else
            AddFightBattle(battle);
    }

    protected override void JoinBattles(CityFightTroops troop)
    {
        base.JoinBattles(troop);
        earlyBattles.RemoveAll(battle => battle.TickTime < 1);
        foreach (var battle in earlyBattles.FindAll(battle => battle.Involves(troop.moveKey)))
        {
            earlyBattles.Remove(battle);
            AddOneFightBattle(battle);
        }
    }

    public override void RemoveFightBattle(int fightId)
    {
        earlyBattles.RemoveAll(battle => battle.FightId == fightId);
        base.RemoveFightBattle(fightId);
    }

    public override void AddOneFightData(PFFightInfo fight)
    {
        MusicMgr.Instance.FightSound(true);     // first: a fight that can't be played ends, with its sound, at once
        base.AddOneFightData(fight);
    }

    void CutShort(CityFightTroops troop)
    {
        foreach (var fight in playIngFightInfosDic.Values.Where(fight => fight.Involves(troop.moveKey)))
            fight.isTryEnded = true;
    }

    /// <summary>One of its troops is wanted at a fight spot, or is attacked by another.</summary>
    public bool TryEndNowFightAction(PFFightInfo fight) =>
        TroopsIsInFightBattel(fight.Attacker) || TroopsIsInFightBattel(fight.Other)
        || fightInfosDic.Values.Any(next => next.FightId != fight.FightId && fight.Involves(next.Other));

    protected override IEnumerator<Wait> FightItor(PFFightInfo fight, CityFightTroops attacker, CityFightTroops other)
    {
        double latest = Clock.Now + LongestWait;
        do
            yield return Wait.Frame;
        while (!(attacker.ReadyOver && other.ReadyOver) && !fight.isTryEnded && Clock.Now < latest);

        int direction = FieldV2Dirtion.GetNearDirInt(other.Pos - attacker.Pos);
        yield return Wait.For(Duellist.Play(
            Face(attacker, direction, fight.AttackerInfos),
            Face(other, FieldV2Dirtion.GetNeagtiveDir(direction), fight.OtherInfos),
            mustHurry: () => fight.isTryEnded || TryEndNowFightAction(fight)));
        EndFight(fight, attacker, AttackerWon);
        EndFight(fight, other, OtherWon);
    }

    Duellist Face(CityFightTroops troop, int direction, List<FightRoundInfo> rounds)
    {
        if (IsPicked(troop))
            SetFocusTroops(NoTroop);
        troop.ReadyFightAction(direction);
        if (!troop.TryDestroy)
            troop.Side?.MakeRoom(direction);
        return new(rounds, troop.PlayFightAnimation, round => troop.PlayFightWordAction(round, ArtwordTrans));
    }

    /// <param name="victory">The result with which this troop has won.</param>
    void EndFight(PFFightInfo fight, CityFightTroops troop, int victory)
    {
        bool isInNextFight = playIngFightInfosDic.Values.Any(next => next != fight && next.Involves(troop.moveKey));
        if (troop.TryDestroy || isInNextFight)
            return;
        troop.Side?.ComeBack();
        troop.EndFightAction(fight.FightResult == Draw ? 0 : fight.FightResult == victory ? FightActionInfo.Won : FightActionInfo.Lost);
        if (TroopsIsInFightBattel(troop.moveKey))
            troop.TroopState = TroopState.Stalemate;
        else if (troop.ways.Count > 0)
            troop.TroopState = TroopState.Marching;
        CheckTroopsShow(troop);
    }
}
