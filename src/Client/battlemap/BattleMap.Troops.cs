using System.Numerics;

namespace Marrowgate.Client;

// The troops on the map: they come, march, stop and go as the server says.
public abstract partial class BattleMap
{
    /// <summary>Of a troop that has left the map, in a second.</summary>
    const float Fading = 0.4f;

    public readonly Dictionary<TroopsMoveKey, CityFightTroops> allTroops = [];
    /// <summary>The flags at the ends of the marches.</summary>
    public readonly Dictionary<TroopsMoveKey, Node> allMoveFlags = [];

    /// <summary>By their numbers.</summary>
    public List<CityFightTroops> myTroops => [.. allTroops.Values.Where(troop => troop.IsSelf).OrderBy(troop => troop.TroopNum)];

    /// <summary>Those that are seen.</summary>
    public IEnumerable<CityFightTroops> activeTroops => allTroops.Values.Where(troop => troop.Node.Active);

    public CityFightTroops? TroopOf(TroopsMoveKey key) => allTroops.GetValueOrDefault(key);
    public CityFightTroops? MyTroop(int troopNum) => TroopOf(new(Player.Instance.UserId, troopNum));

    // ---- coming and going ----

    /// <summary>Puts a troop on the map and on its way. One that is there already keeps its object.</summary>
    public CityFightTroops AddTroop(CityFightTroopsBaseData data, bool withFlag = true)
    {
        if (TroopOf(data.moveKey) is { } known)
        {
            Refresh(known, data);
            UpdateMove(known, data.march, withFlag);
            return known;
        }
        var troop = allTroops[data.moveKey] = CreateOneTroops(data);
        UpdateMove(troop, data.march, withFlag);
        if (troop.IsSelf)
            UpdateMyListUI();
        JoinBattles(troop);
        return troop;
    }

    CityFightTroops CreateOneTroops(CityFightTroopsBaseData data)
    {
        var troop = TroopSlib.Need("CityFightTroops").Row($"Troop_{data.userid}_{data.troopNum}").Add<CityFightTroops>();
        (troop.Map, troop.moveKey, troop.aiKey) = (this, data.moveKey, data.aiKey);
        (troop.Ascription, troop.relationShip) = ((CityFightAscription)data.asc, data.relation);
        troop.PlayerName = data.userid == 0 ? data.troopsName : Text.Literal(data.troopsName);
        (troop.TroopState, troop.moveSpeed) = (data.troopState, data.speed);
        troop.StartPos = troop.Pos = data.serverPos;
        troop.heroDatas.AddRange(data.heroDatas);
        troop.ArriveCallBack = TroopArriveCallBack;
        troop.OpenSmooth(TroopStartSmoothCallBack, null, SmoothScale);
        Prepare(troop);
        troop.UpdateSoilderInf(data.soilderInfo);
        CheckTroopsShow(troop);
        return troop;
    }

    /// <summary>The server has told a troop again that is on the map.</summary>
    protected virtual void Refresh(CityFightTroops known, CityFightTroopsBaseData data) { }

    protected void OnReciveRemoveTroops(CityFightTroops troop, ProtocolBytes proto) => RemoveTroops(troop);

    public virtual void RemoveTroops(CityFightTroops troop)
    {
        if (TroopOf(troop.moveKey) != troop)
            return;
        if (IsPicked(troop))
            SetFocusTroops(NoTroop);
        allTroops.Remove(troop.moveKey);
        Halt(troop, troop.Pos);
        troop.ShowButtons(false);
        if (troop.IsSelf)
            UpdateMyListUI();
        Run(DestroyTroops(troop));
    }

    IEnumerator<Wait> DestroyTroops(CityFightTroops troop)
    {
        FieldArmyMgr.Instance.GetKillAction(EffectSlib, troop.Pos + new Vector2(0, 30));
        troop.TryDestroy = true;
        for (float alpha = 1; alpha > 0; alpha -= Fading * Clock.Frame)
        {
            troop.Node.Alpha = alpha;
            yield return Wait.Frame;
        }
        troop.Node.Destroy();
    }

    // ---- in every frame ----

    void StepTroops()
    {
        foreach (var troop in allTroops.Values)
        {
            troop.Next(Clock.Passed);
            CheckTroopsShow(troop);
        }
    }

    public void CheckTroopsShow(CityFightTroops troop)
    {
        if (!troop.Alive)
            return;
        troop.Node.Active = IsShown(troop);
        if (ReferenceEquals(troop, tempAttack) && !troop.Node.Active)
            OfferAttack(null);
    }

    public bool IsPicked(CityFightTroops troop) => troop.TroopNum == FocusTroopNum && troop.IsSelf;

    IEnumerator<Wait> SortLibItor()
    {
        var beat = Wait.Every(0.1f);
        while (true)
        {
            yield return beat;
            Function.Instance.SortSblibe(TroopSlib);
        }
    }

    // ---- marches ----

    /// <summary>Without a way nothing changes.</summary>
    public virtual void UpdateMove(CityFightTroops troop, BattleMarch march, bool withFlag = true)
    {
        if (!troop.Alive || march.Ways is not [.., var last])
            return;
        AnswerIfOwn(troop);
        troop.UpdateMove(march.Ways, march.MoveTime, march.Pos);
        CheckTroopsShow(troop);
        if (withFlag)
            CreateEndFlag(troop.moveKey, last.EndPos);
    }

    /// <summary>The player's own troops march and stop as he orders.</summary>
    static void AnswerIfOwn(CityFightTroops troop)
    {
        if (troop.IsSelf)
            Stage.Current.Answered();
    }

    /// <summary>For the server the march has ended there: the troop hurries to the place, and then takes the state.</summary>
    public void StopMove(CityFightTroops troop, Vector2 end, int endState)
    {
        AnswerIfOwn(troop);
        RemoveEndFlag(troop.moveKey);
        if (troop.Pos == end)
        {
            troop.Halt(end);
            troop.TroopState = endState;
        }
        else
            TroopsSmoothTo(troop, end, endState);
    }

    static void TroopsSmoothTo(CityFightTroops troop, Vector2 end, int endState)
    {
        var way = new ArmyMoveBaseWayInfo { StartPos = troop.Pos, EndPos = end, IntDir = FieldV2Dirtion.GetNearDirInt(end - troop.Pos) };
        troop.UpdateMove([way], 0, troop.Pos);
        troop.UpdateSmoothInfo(end, endState);
    }

    /// <summary>The troop is there at once. Only one that is still said to march keeps its way.</summary>
    public void PlaceTroop(CityFightTroops troop, Vector2 pos, int state)
    {
        if (state is TroopState.Marching or TroopState.Fleeing)
            troop.Correct(pos);
        else
            Halt(troop, pos);
        troop.TroopState = state;
        CheckTroopsShow(troop);
    }

    void Halt(CityFightTroops troop, Vector2 pos)
    {
        troop.Halt(pos);
        RemoveEndFlag(troop.moveKey);
    }

    protected virtual void TroopArriveCallBack(CityFightTroops troop) => RemoveEndFlag(troop.moveKey);

    /// <summary>A troop that hurries can't be picked on every map.</summary>
    void TroopStartSmoothCallBack(int endState, Vector2 end, TroopsMoveKey key)
    {
        if (MyTroop(FocusTroopNum) is { } focused && focused.moveKey == key && !MayPick(focused))
            SetFocusTroops(NoTroop);
    }

    Node CreateEndFlag(TroopsMoveKey key, Vector2 position)
    {
        if (!allMoveFlags.TryGetValue(key, out var flag))
        {
            flag = allMoveFlags[key] = WaysSlib.Need("Flags/EndFlag").Row();
            flag.Need<Image>("Flag/Banner").Sprite = TroopOf(key)?.Side?.Banner;
        }
        flag.Position = position;
        return flag;
    }

    void RemoveEndFlag(TroopsMoveKey key)
    {
        if (allMoveFlags.Remove(key, out var flag))
            flag.Destroy();
    }
}
