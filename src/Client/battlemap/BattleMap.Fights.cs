namespace Marrowgate.Client;

// Fights, which a troop shows one after the other; and battles, in which troops wait out of sight at a fight spot.
public abstract partial class BattleMap
{
    /// <summary>So many seconds a fight waits for its troops to hurry to their places.</summary>
    protected const float LongestWait = 3;

    /// <summary>By fight id: all that play or wait, in the order they came, and those that play.</summary>
    public readonly OrderedDictionary<int, PFFightInfo> fightInfosDic = [];
    public readonly Dictionary<int, PFFightInfo> playIngFightInfosDic = [];
    public readonly List<FightBattlePosDeatil> fightBattlePosS = [];

    // ---- fights ----

    public virtual void AddOneFightData(PFFightInfo fight)
    {
        if (fightInfosDic.TryAdd(fight.FightId, fight))
            PlayNextFights();
    }

    /// <summary>The server hears of each fight once, whether it was played to its end or not.</summary>
    public void RemoveOneFightData(int fightId)
    {
        playIngFightInfosDic.Remove(fightId);
        if (!fightInfosDic.Remove(fightId))
            return;
        if (fightInfosDic.Count == 0)
            MusicMgr.Instance.FightSound(false);
        SendFightId(fightId);
        PlayNextFights();
    }

    /// <summary>The troop's fight that plays, or comes next.</summary>
    public PFFightInfo? GetFightInfo(TroopsMoveKey key) => fightInfosDic.Values.FirstOrDefault(fight => fight.Involves(key));
    public bool IsInFight(TroopsMoveKey key) => GetFightInfo(key) is not null;

    void PlayNextFights()
    {
        while (fightInfosDic.Values.FirstOrDefault(IsDue) is { } fight)
        {
            playIngFightInfosDic[fight.FightId] = fight;
            Run(Play(fight));
        }

        bool IsDue(PFFightInfo fight) =>
            !playIngFightInfosDic.ContainsKey(fight.FightId) && GetFightInfo(fight.Attacker) == fight && GetFightInfo(fight.Other) == fight;
    }

    IEnumerator<Wait> Play(PFFightInfo fight)
    {
        if (TroopOf(fight.Attacker) is { } attacker && TroopOf(fight.Other) is { } other)
            yield return Wait.For(FightItor(fight, attacker, other));
        RemoveOneFightData(fight.FightId);
    }

    // ---- fight spots ----

    public bool TroopsIsInFightBattel(TroopsMoveKey key) => fightBattlePosS.Exists(spot => spot.ContainsTroops(key));

    /// <summary>One that is known already only gets its new time.</summary>
    public void AddFightBattle(FightBattleMsg battle)
    {
        if (SpotOf(battle.FightId) is { } known)
            known.SetTime(battle.FightId, battle.TickTime);
        else
        {
            battle.AttackTroops = Engage(battle.Attacker, battle.AttackPos);
            battle.OtherTroops = Engage(battle.Other, battle.OtherPos);
            if (fightBattlePosS.Find(spot => spot.IsEqualPosFightBattle(battle)) is { } shared)
                shared.AddOneEqualPosBattelMsg(battle);
            else
                fightBattlePosS.Add(new(this, Skins.Create(NewFieldBuildPanel.FightEqualEffect, EffectSlib)!, battle));
        }
        CityFightEqualPanel.instance?.UpdateShow();
    }

    /// <summary>A server may tell of a battle before it tells who is there.</summary>
    protected virtual void JoinBattles(CityFightTroops troop)
    {
        foreach (var battle in fightBattlePosS.SelectMany(spot => spot.battleMsgs).Where(battle => battle.Involves(troop.moveKey)))
            if (battle.Attacker == troop.moveKey)
                battle.AttackTroops = Engage(troop.moveKey, battle.AttackPos);
            else
                battle.OtherTroops = Engage(troop.moveKey, battle.OtherPos);
    }

    CityFightTroops? Engage(TroopsMoveKey key, Vector2Int cell)
    {
        if (TroopOf(key) is not { } troop)
            return null;
        if (IsPicked(troop))
            SetFocusTroops(NoTroop);
        PlaceTroop(troop, MapGrid.CentreOf(cell), TroopState.Stalemate);
        return troop;
    }

    protected void OnReciveFightBattleOver(ProtocolBytes proto) => RemoveFightBattle(proto.GetInt());

    public virtual void RemoveFightBattle(int fightId)
    {
        if (SpotOf(fightId) is not { } spot || !spot.TryOverOneFightBattelMsg(fightId, out var battle))
            return;
        Release(battle.Attacker);
        Release(battle.Other);
        if (spot.battleMsgs.Count == 0)
        {
            fightBattlePosS.Remove(spot);
            spot.FightBattleTrans.Destroy();
        }
        CityFightEqualPanel.instance?.UpdateShow();
    }

    /// <summary>A troop that the server has sent on meanwhile keeps marching.</summary>
    void Release(TroopsMoveKey key)
    {
        if (TroopOf(key) is { TroopState: not (TroopState.Marching or TroopState.Fleeing) } troop)
            troop.TroopState = TroopsIsInFightBattel(key) ? TroopState.Stalemate : StateAfterBattle(troop);
    }

    FightBattlePosDeatil? SpotOf(int fightId) => fightBattlePosS.Find(spot => spot.ContainsFightId(fightId));

    IEnumerator<Wait> FightBattelItor()
    {
        while (true)
        {
            yield return Wait.Frame;
            for (int at = fightBattlePosS.Count - 1; at >= 0; at--)     // backwards: one may end
                fightBattlePosS[at].Next();
        }
    }
}
