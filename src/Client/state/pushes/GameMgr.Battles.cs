/*
 * Turns server messages about sieges, team battles, challenges and rooms into open panels. The
 * go-ahead and room handlers read their numbers first and then look at LoadPanel: while it is open
 * they only leave a flag and those numbers on it. Otherwise a go-ahead passes through WhenInCity,
 * which polls until the main screen and the city or world are up, and then opens the battle.
 * EnterSiege and OnRecivePFBack open theirs at once. Hero details reach the same BattelHeroInfo
 * panel in two ways, by a request and its answer or straight from the tables.
 */
namespace Marrowgate.Client;

// Ways into battles and rooms. They may come at any time, also while the loading screen is up, which then goes on with them.
public sealed partial class GameMgr
{
    Push[] BattlePushes =>
    [
        new("SCLogic_TakeInCityFight", OnReciveJoinCityFight),
        new("SCLogic_GoAheadInCityFight", OnReciveGoAheadCityFight),
        new("SCLogic_TFGoAhead", OnReciveTeamFightGoAhead),
        new("SCLogic_LordPFGoAhead", LordPFGoAhead),
        new("SCLogic_PFPanelBack", OnRecivePFBack),
        new("SCLogic_RoomInfoBack", RoomInfoBack),
        new("SCLogic_GetBattelHeroInfoBack", OnReciveBattelHeroInfoBack),
    ];

    // ---- sieges ----

    void OnReciveJoinCityFight(ProtocolBytes proto) => EnterSiege(proto.GetInt());

    /// <summary>
    /// Close goes through Tell, so a screen that isn't open is passed over, and one that fails
    /// while closing doesn't keep the next from being closed.
    /// </summary>
    internal void EnterSiege(int city)
    {
        Open<CityFightPanel>(city);
        Open<FBLoadPanel>();
        Close<CityFightJoinPanel>();
        Close<WorldSpacePanel>();
        CloseAllUnionPanel();
        Close<CityPanel>();
    }

    /// <summary>
    /// Three cases: a loading screen takes the city along, a siege map that is open already needs
    /// nothing, and otherwise the map opens once the city or world is there.
    /// </summary>
    void OnReciveGoAheadCityFight(ProtocolBytes proto)
    {
        int city = proto.GetInt();
        if (LoadPanel.instance is { } loading)
            (loading.OpenCityFight, loading.cityNum) = (true, city);
        else if (!IsThere<CityFightPanel>())
            WhenInCity(() =>
        {
            Open<CityFightPanel>(city);
            Open<FBLoadPanel>();
        });
    }

    // ---- dungeons, challenges, expeditions ----

    void OnReciveTeamFightGoAhead(ProtocolBytes proto)
    {
        int team = proto.GetInt();
        if (LoadPanel.instance is { } loading)
            (loading.OpenFB, loading.teamId) = (true, team);
        else if (!IsThere<TeamFightPanel>())
            WhenInCity(() =>
        {
            Open<TeamFightPanel>(team);
            Open<FBLoadPanel>();
        });
    }

    /// <summary>
    /// The message holds the city first and the type second. Unlike the siege and team handlers,
    /// this one doesn't ask whether its battle is open already.
    /// </summary>
    void LordPFGoAhead(ProtocolBytes proto)
    {
        int city = proto.GetInt();
        int type = proto.GetInt();
        if (LoadPanel.instance is { } loading)
            (loading.OpenLord, loading.cityNum, loading.PFtype) = (true, city, type);
        else
            WhenInCity(() =>
        {
            Open<ChallengeFLPanel>();
            Open<PFightPanel>(city, type);
        });
    }

    /// <summary>
    /// The fight panel opens for any type. Type 2 also hides the info page of an open challenge
    /// screen, and type 1 closes the expedition's star panel.
    /// </summary>
    void OnRecivePFBack(ProtocolBytes proto)
    {
        int map = proto.GetInt();
        int type = proto.GetInt();
        Open<PFightPanel>(map, type);
        if (type == 2)
            Tell<ChallengeFLPanel>(challenge => challenge.HideInfoPage());
        if (type == 1)
            Close<ExpeditionStarPanel>();
    }

    /// <summary>They are told of a battle that they are looking at: to open it after its end would be of no use.</summary>
    static bool IsThere<T>() where T : BattleMap => BattleMap.Opened<T>() is not null;

    /// <summary>
    /// Returns at once: open runs later, from a routine, so it may only use what it has captured
    /// and not the message's read position.
    /// </summary>
    void WhenInCity(Action open) => Run(WaitForCity(open));

    static IEnumerator<Wait> WaitForCity(Action open)
    {
        // The wait comes before the first test, so even with all screens ready open runs 0.1
        // seconds later at the earliest. && binds tighter than ||: with the main screen and the
        // world open, the city closed and no loading screen, each part is false and the loop ends.
        do
            yield return Wait.Seconds(0.1f);
        while (!IsOpen<MainPanel>() || !IsOpen<CityPanel>() && !IsOpen<WorldSpacePanel>() || IsOpen<LoadPanel>());
        open();
    }

    // ---- rooms ----

    void RoomInfoBack(ProtocolBytes proto)
    {
        // Read whole before any branch, because the loading screen, an open room panel and a new
        // one all take the finished record.
        var room = RoomInfo.Read(proto);
        if (LoadPanel.instance is { } loading)
        {
            (loading.OpenRoomPanel, loading.roomInfo) = (true, room);
            return;
        }
        Close<FBTeamPanel>();
        if (RoomInfoPanel.instance is { } open)
        {
            // The refresh is given no room, so the new record must be in place before it runs.
            open.info = room;
            Tell<RoomInfoPanel>(panel => panel.RefreshPanelInfo());
            return;
        }
        // With no battle map open, the world is opened first and the room panel after it.
        if (!BattleMap.IsAnyOpen)
            Open<WorldSpacePanel>();
        Open<RoomInfoPanel>(room);
    }

    // ---- heroes in battles ----

    public void RequestBattleHeroInfo(int type, ulong battelID, int ver, int heroNum)
    {
        // Built by hand because Ask only takes ints, and the battle id is a ulong that stands
        // between them.
        var request = Request("CSLogic_GetBattelHeroInfo");
        request.AddInt(type);
        request.AddULong(battelID);
        request.AddInt(ver);
        request.AddInt(heroNum);
        NetMgr.srvConn.Send(request);
    }

    void OnReciveBattelHeroInfoBack(ProtocolBytes proto)
    {
        // Initializers run in the order they are written, so this order is that of the message:
        // moving a member would shift each value after it. The 16 is the smallest size of a skill
        // entry, four ints of 4 bytes.
        Open<BattelHeroInfo>(new BTHeroInfo
        {
            HeroNum = proto.GetInt(), AttackCount = proto.GetInt(), DefenseCount = proto.GetInt(), DamgeCount = proto.GetInt(), SpeedCount = proto.GetInt(),
            AddAttackCount = proto.GetInt(), AddDefenseCount = proto.GetInt(), AddDamgeCount = proto.GetInt(), AddSpeedCount = proto.GetInt(),
            bTSkillInfos = proto.GetList(16, p => new BTSkillInfo
            {
                skillType = p.GetInt(), skillNum = p.GetInt(), skillLv = p.GetInt(), skillLock = p.GetInt(),
            }),
            equipIds = proto.GetIds(),
        });
    }

    /// <summary>A hero of an opponent that the tables describe.</summary>
    public void RequestAIHeroDetail(int type, int diff, int id, int heroNum)
    {
        var data = Data.Instance;
        // Nothing is sent here. If the tables lack the lineup, or the lineup lacks this hero, no
        // panel opens.
        if (!data.btAiInfosDic.TryGetValue(new() { type = type, diffcult = diff, id = id }, out var lineup))
            return;
        if (lineup.bTAiHeroInfos.Find(h => h.heroNum == heroNum) is not { } hero)
            return;
        var info = Function.Instance.GetHeroInfo(heroNum);
        // Growth is cut to a whole number before it is added: a start of 80 with a growth of 1.5
        // at level 11 gives 80 + 16 = 96. The index picks the growth of attack, defence, damage or
        // speed, 0 to 3.
        int Grown(int start, int value) => start + (int)(info.grow[value] * lineup.heroLv);

        // The four Add values aren't set and keep their defaults. A hero whose equipment isn't in
        // the tables is still shown, with an empty list.
        Open<BattelHeroInfo>(new BTHeroInfo
        {
            HeroNum = heroNum,
            AttackCount = Grown(info.AttakeCount, 0), DefenseCount = Grown(info.DefendCount, 1),
            DamgeCount = Grown(info.DestroyCount, 2), SpeedCount = Grown(info.SpeedCount, 3),
            bTSkillInfos = hero.skillKeys.ConvertAll(key => new BTSkillInfo
            {
                skillType = key.skillType, skillNum = key.skillNum, skillLv = lineup.skillLv, skillLock = 1,
            }),
            equipIds = data.aiEquipInfoDic.TryGetValue(hero.equipNum, out var equipment) ? [.. equipment.equipIds] : [],
        });
    }
}
