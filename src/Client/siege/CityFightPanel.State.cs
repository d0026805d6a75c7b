/*
 * Applies the server's news to the state that the whole panel shares: `ascInfos`, the troops,
 * `defenders`, `occupyData` and the countdown. `OnReciveRoomInfo` takes the full snapshot, and the
 * other handlers take single changes. Those that touch defenders, soldiers or the occupation end
 * in `UpdateDoors`, because the gate plates are computed from these and don't follow them by
 * themselves.
 */
namespace Marrowgate.Client;

// What the server says about the siege as a whole: who is in it, how strong they are, and who holds the centre.
public sealed partial class CityFightPanel
{
    /// <summary>The countdown before the fight; that of the fight itself is <see cref="SiegeSnapshot.Fighting"/>.</summary>
    const int Preparing = 1;
    const int KeyBytes = 12;

    void ListenToState()
    {
        Listen("SCLogic_AllTroopsInMap", OnReciveRoomInfo);
        Listen("SCLogic_CFListTroopsInfo", OnReciveTroopsInfo);
        Listen("SCLogic_CloseCFPanel", OnReciveClose);
        ListenToTroop("SCPart_CityFightSoilderInfo", OnReciveSoliderInfo);
        Listen("SCPart_CFDefendTroop", OnReciveDefnedTroops);
        Listen("SCPart_CFAllDefendTroop", OnReciveAllDefnedTroops);
        Listen("SCPart_CityFightOccuInfo", OnReciveOccypyInfo);
        Listen("SCPart_CFSumInfo", OnReciveSumData);
        Listen("SCPart_CFPlayerQuit", OnRecivePlayerQuit);
        Listen("SCPart_CFFightBegin", OnReciveFightBegin);
    }

    void OnReciveClose(ProtocolBytes proto) => Close();
    void OnReciveSumData(ProtocolBytes proto) => ShowScores([SiegeScore.Read(proto)]);
    void OnReciveFightBegin(ProtocolBytes proto) => InitRemainTime(SiegeSnapshot.Fighting, proto.GetLong());

    void OnReciveRoomInfo(ProtocolBytes proto)
    {
        var room = SiegeSnapshot.Read(proto);
        // The sides go in before the troops, since `Prepare` and `Refresh` look up union names in
        // `ascInfos` while `AddTroops` runs. The plates come last, when the garrisons and their
        // first strengths are known.
        ascInfos.Clear();
        ascInfos.AddRange([room.First, room.Second]);
        (MaxBottomDoorSoilderCount, MaxUpDoorSoilderCount) = (room.BottomCapacity, room.UpCapacity);
        AddTroops(room.Troops);
        ShowScores(room.Scores);
        InitRemainTime(room.CountdownType, room.SecondsLeft);
        SnapshotShown();
        UpdateDoors();
    }

    /// <summary>
    /// Any type other than the two countdowns stops the one that is running.
    /// </summary>
    public void InitRemainTime(int type, long remainTime)
    {
        if (type is Preparing or SiegeSnapshot.Fighting)
            ShowRemainTime(remainTime);
        else
            StopRoutine(nameof(ShowRemainTime));
    }

    // ---- troops ----

    void OnReciveTroopsInfo(ProtocolBytes proto)
    {
        AddTroops(CityFightTroopsBaseData.ReadList(proto));
        UpdateDoors();
    }

    /// <summary>The player's own tell his side, whenever they come. Then, and only then, the view goes to his fortress.</summary>
    void AddTroops(List<CityFightTroopsBaseData> records)
    {
        // Must be read before the loop, which may set `MyAsc`. Tested afterwards, the side would
        // look known already and the view wouldn't move to the fortress.
        bool knewSide = MyAsc != default;
        foreach (var record in records)
            if (AddTroop(record) is { IsSelf: true } own)
                MyAsc = own.Ascription;
        if (!knewSide)
            MoveToHomeBuild();
    }

    void OnReciveSoliderInfo(CityFightTroops troop, ProtocolBytes proto)
    {
        // The soldiers stand before the heroes in the message, so they are read first, although
        // they are applied last.
        var soldiers = CityFightSoilderInfo.Read(proto);
        foreach (var hero in HeroDataBase.ReadList(proto, numberFirst: true))
        {
            // A hero in the message replaces the record with the same `heroId`; those not
            // mentioned stay.
            troop.heroDatas.RemoveAll(known => known.heroId == hero.heroId);
            troop.heroDatas.Add(hero);
        }
        troop.UpdateSoilderInf(soldiers);
        UpdateDoors();
    }

    void OnRecivePlayerQuit(ProtocolBytes proto)
    {
        ulong user = proto.GetULong();
        // The matches are copied into a list, so that the removals don't disturb the search
        // through `allTroops`. System troops stay, whatever their user id.
        foreach (var troop in allTroops.Values.Where(troop => troop.moveKey.UserId == user && troop.Ascription != CityFightAscription.System).ToList())
            RemoveTroops(troop);
        RemoveScore(user);
    }

    // ---- the centre ----

    void OnReciveOccypyInfo(ProtocolBytes proto)
    {
        var news = SiegeOccupation.Read(proto);
        bool isNobodys = news.Side == CityFightAscription.System;
        (occupyData.unionId, occupyData.unionSign, occupyData.maxOccTime) = (news.UnionId, news.Sign, news.SecondsNeeded);
        occupyData.occuName = isNobodys ? news.Name : Text.Literal(news.Name);
        occupyData.Reset(news.Seconds, news.State, news.Side);
        // The centre changes sides only when an occupation is complete and a player's side holds
        // it. While it is still in progress, `occupyData` moves on but `Centre.Ascription` keeps
        // its value.
        if (news.State == SiegeOccupation.Occupied && !isNobodys)
            Centre.Ascription = news.Side;
        // A checkpoint that is nobody's shows no plates; a city's are shown whoever holds it.
        gates.ForEach(gate => gate.Node.Active = !(isNobodys && IsCheckPoint));
        UpdateDoors();
    }

    /// <summary>
    /// 1 adds the troop and any other number removes it. Each key is kept once, as `Remove` takes
    /// out only the first match.
    /// </summary>
    void OnReciveDefnedTroops(ProtocolBytes proto)
    {
        var troop = TroopsMoveKey.Read(proto);
        if (proto.GetInt() != 1)
            defenders.Remove(troop);
        else if (!defenders.Contains(troop))
            defenders.Add(troop);
        UpdateDoors();
    }

    /// <summary>
    /// Replaces the whole list. `Distinct` keeps the rule of one entry per troop on which the
    /// single removals rely.
    /// </summary>
    void OnReciveAllDefnedTroops(ProtocolBytes proto)
    {
        defenders.Clear();
        defenders.AddRange(proto.GetList(KeyBytes, TroopsMoveKey.Read).Distinct());
        UpdateDoors();
    }
}
