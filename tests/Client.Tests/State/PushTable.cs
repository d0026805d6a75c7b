using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What the server sends, and what the client then knows. One follows the other, as in the life of a lord.</summary>
public sealed record Push(string Name, object[] Fields, Func<object?> Known, object? Expected)
{
    /// <summary>What has to be there before.</summary>
    public Action Before { get; init; } = () => { };
}

static class PushTable
{
    static Player Me => Player.Instance;
    static Data Store => Data.Instance;
    static ChatManange Chat => ChatManange.Instance;
    static GameMgr Game => GameMgr.Instance;

    /// <summary>So many whole numbers from one on: each field of a record gets another one.</summary>
    static int[] From(int first, int count) => [.. Enumerable.Range(first, count)];

    static object? Argument<T>(int at = 0) where T : PanelBase<T> => PanelBase<T>.instance?.args.ElementAtOrDefault(at);
    static string Line(Chat_World line) => $"{line.Type} {line.SpeakId} {line.SpeakName} {line.Head_Img} {line.Head_Box} {line.Content} {line.ContentType} {line.UnionName}";
    static void WhileLoading() => PanelMgr.instance.OpenPanel<LoadPanel>();

    static Push Logic(string name, object[] fields, Func<object?> known, object? expected) => new("SCLogic_" + name, fields, known, expected);

    public static IEnumerable<Push> All(ulong id) => [.. Lists(id), .. Values(), .. Records(), .. Post(id), .. Talk(id), .. Tasks(), .. Screens()];

    // ---- whole lists ----

    static IEnumerable<Push> Lists(ulong id) =>
    [
        Logic("GetUserInfoBack", [7ul, "Ada", (byte)3, (short)4, (short)5, (short)1, 8, "Oak", 9, 10, 11L, 12L, 13L, 14L, 15L, 16L, 17L, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29],
            () => (Me.UserId, Me.PlayerName, Me.HeadBoxNum, Me.UnionName, Me.IronCount, Me.CultureValue, Me.HasIdlePos, Me.VIPLv, Me.MaxHeroCount, Me.Vit, Me.MaxVit, Me.SkillExp),
            (id, "Ada", (short)5, "Oak", 14L, 17L, 20, 25, 26, 27, 28, 29)),
        Logic("HeroDateBack", [2, From(1, 24), 1, 1, 2, 3, 4, 2, 501, 502, From(101, 24), 0, 0],
            () => Me.HeroList.Find(h => h.HeroId == 1) is { } h ? (h.HeroNum, h.SP, h.FightPOSNum, h.IsStudy, h.HeroSkillList[0].SLv, h.HeroEquipList[1], Me.HeroList.Count) : null, (3, 15, 22, 24, 4, 502, 2)),
        Logic("TroopsDateBack", [1, 1, 2.5f, 3.5f, 2, 40, 90, 1, 4, 40],
            () => (Me.TroopsList.Single().Post.Y, Me.TroopsList[0].TroopsState, Me.TroopsList[0].MaxWeight, Me.TroopsList[0].CarryObjList[0].ObjCount), (3.5f, 2, 90, 40)),
        Logic("ScienceDateBack", [1, 1011, 2, 60L], () => (Me.ScienceList.Single().Lv, Me.ScienceList[0].UpReMainTime), (2, 60L)),
        Logic("PropDateBack", [2, 1019, 5, 1411, 1], () => (Me.PropList.Count, Me.PropList[0].PropCount), (2, 5)),
        Logic("BuildDateBack", [2, 1001, 1, 4, 0, 30, 31, 0L, 1002, 13, 1, 1, 40, 41, 60L],
            () => (Me.PlayerLv(), Me.BuildList[1].BulidType, Me.BuildList[1].CanHelp, Me.BuildList[1].Post, Me.BuildList[1].UpReMainTime), (4, BuildTypeEnum.BuBingYing, 1, new Vector2Int(40, 41), 60L)),
        Logic("DecBuildInfoBack", [1, 701, 3, 2, 5, 6, 7, 8], () => (Me.DecBuildList.Single().BuyCount, Me.DecBuildList[0].POSList[1]), (3, new Vector2Int(7, 8))),
        Logic("StoreSkillDateBack", [1, From(1, 5)], () => (Me.StoreSkillList.Single().ST, Me.StoreSkillList[0].MaxUseCount), (1, 5)),
        Logic("StoreSoldierDateBack", [3, 3, 1, 2, 10, 1, 1, 1, 300, 1, 1, 2, 20], () => (Me.StoreSoldierList.Count, Me.StoreSoldierList[1].SoldierCount), (3, 300)),
    ];

    // ---- single values ----

    static IEnumerable<Push> Values() =>
    [
        Logic("UpdatePlayerDate", [8, 100L, 200L, 300L, 400L], () => (Me.FoodCount, Me.IronCount), (100L, 400L)),
        Logic("UpdatePlayerDate", [15, 1, 2, 3, 4, 5], () => (Me.VIPExp, Me.VIPUpExp, Me.VIPLv, Me.MaxVit, Me.MaxHeroCount), (1, 2, 3, 4, 5)),
        Logic("UpdatePlayerDate", [14, 77], () => Me.Rubine, 77),
        Logic("UnionIdChange", [5, "Elm"], () => (Me.UnionId, Me.UnionName), (5, "Elm")),
        Logic("UnionRedTipInfo", [1], () => Game.RedTipType, 1),
        new("SCPart_UnionRedTipInfo", [4], () => Game.RedTipType, 5),
        Logic("UnionSienceLvListBack", [2, 11, 12], () => (Game.RedTipType, Game.NeedUpLvUnionSiences.Count), (13, 2)),
        new("SCPart_UnionSienceLvListBack", [0], () => (Game.RedTipType, Game.NeedUpLvUnionSiences.Count), (5, 0)),
        Logic("UpdateStagecoach", [1], () => Game.IsShowStage, true),
        Logic("FeatRedPoint", [1], () => MainPanel.instance!.ActiveBtn.Need("RedTip").Active, true),
    ];

    // ---- records that come, change and go ----

    static IEnumerable<Push> Records() =>
    [
        Logic("GetNewHero", [1, From(201, 22), 1, 1, 0, 0, 0], () => Me.HeroList.Find(h => h.HeroId == 201)?.FightPOSNum, 222),
        Logic("UpdateHeroDate", [2, 999, From(0, 22), 201, 1, From(2, 21)], () => Me.HeroList.Find(h => h.HeroId == 201) is { } h ? (h.Lock, h.HeroLv, h.IsStudy, h.HeroNum) : null, (1, 2, 22, 203)),
        Logic("UpdateHeroSkill", [201, 0, 1, 2, 3, 4], () => Me.HeroList.Find(h => h.HeroId == 201)?.HeroSkillList[0].SNum, 3),
        Logic("UpdateHeroEquip", [201, 1, 55], () => Me.HeroList.Find(h => h.HeroId == 201)?.HeroEquipList.Single(), 55),
        Logic("CostHero", [2, 201, 999], () => Me.HeroList.Count, 2),
        Logic("GetNewTroops", [2, 1], () => Me.TroopsList.Count, 2),
        Logic("UpdateTroops", [2, 1, 8f, 9f, 3], () => (Me.TroopsList[1].Post.X, Me.TroopsList[1].TroopsState), (8f, 3)),
        Logic("UpdateTroops", [1, 2, 0], () => Me.TroopsList[0].CarryObjList.Count, 0),

        Logic("GetStoreSoldier", [2, 1, 1, 1, 50, 4, 1, 4, 5], () => (Me.StoreSoldierList[1].SoldierCount, Me.StoreSoldierList.Count), (350, 4)),
        Logic("CostStoreSoldier", [2, 9, 9, 9, 9, 1, 1, 1, 350], () => Me.StoreSoldierList.Count, 3),
        Logic("UpdateStoreSoldier", [1, 1, 1, 2, 90L], () => Me.StoreSoldierList[1].ReMainTime, 90L),
        Logic("RecruitSoldierIsOkBack", [1, 30L], () => (Me.StoreSoldierList[0].ReMainTime, Me.StoreSoldierList[1].ReMainTime), (0L, 30L)),      // not the first in training, but the one of this kind
        Logic("CureSoldierIsOkBack", [7L], () => (Me.StoreSoldierList[1].ReMainTime, Me.StoreSoldierList[2].ReMainTime), (30L, 7L)),
        Logic("GetNewStoreSkill", [From(6, 5)], () => Me.StoreSkillList.Count, 2),
        Logic("UpdateStoreSkill", [6, 7, 80, 2], () => (Me.StoreSkillList[1].ResearchPro, Me.StoreSkillList[1].UseCount), (80, 2)),
        Logic("GetNewScience", [1012, 0, 60L, 1, 100], () => (Me.ScienceList[1].CanHelp, Me.ScienceList[1].AllTime), (1, 100)),
        Logic("UpdateScience", [1012, 1, 0L, 0, 0], () => (Me.ScienceList[1].Lv, Me.ScienceList[1].UpReMainTime), (1, 0L)),
        Logic("StudyScienceIsOkBack", [1011, 5L], () => Me.ScienceList[0].UpReMainTime, 5L),

        Logic("GetNewProp", [3, 1, 1000, 1019, 2, 1200, 4], () => (Me.PropList[0].PropCount, Me.PropList.Count), (7, 3)),
        Logic("FightGetNewProp", [1, 1, 1, "A star", 1, 1200, 1], () => Me.PropList[2].PropCount, 5),
        Logic("CostProp", [3, 9999, 1, 1200, 9, 1019, 3], () => (Me.PropList.Count, Me.PropList[0].PropCount), (2, 4)),
        Logic("GetNewBuild", [1003, 22, 0, 60L, 1, 50, 51, 90], () => (Me.BuildList[2].UpReMainTime, Me.BuildList[2].Post, Me.BuildList[2].AllTime), (60L, new Vector2Int(50, 51), 90)),
        Logic("UpdateBuild", [1003, 1, 0L, 0, 0], () => (Me.BuildList[2].BulidLv, Me.BuildList[2].UpReMainTime), (1, 0L)),
        Logic("BuildIsOkBack", [1002, 3L], () => Me.BuildList[1].UpReMainTime, 3L),
        Logic("UpdateBuildPos", [1003, 52, 53], () => Me.BuildList[2].Post, new Vector2Int(52, 53)),
        Logic("GetNewDecBuild", [702, 1, 0], () => Me.DecBuildList[1].BuyCount, 1),
        Logic("UpdateDecBuild", [701, 1, 9, 9], () => Me.DecBuildList[0].POSList.Single(), new Vector2Int(9, 9)),
    ];

    // ---- mails and reports ----

    static object[] Battle(ulong number, ulong attacker, int read) =>
    [
        1, 2, 3, "Oak", "Ada", 4, 5, 6, "", "Bo", number, 7, 8, "noon", attacker, 9ul, 1, read, 1, From(1, 14), 2, From(21, 14), From(41, 14),
    ];

    static IEnumerable<Push> Post(ulong id) =>
    [
        Logic("MailDateBack", [1, 31ul, id, "Theme", "Words", 0, 0, "noon", 1, 1019, 2], () => (Me.MyMailList.Single().MailTheme, Me.MyMailList[0].MailPropList[0].PropCount), ("Theme", 2)),
        Logic("GetNewMail", [32ul, "Next", "", 0, 1, "night", 0], () => (Me.MyMailList[1].MailId, Me.MyMailList[1].ReceiverUserId), (32ul, id)),
        Logic("UpdateMailInfo", [2, 99ul, 1, 1, 32ul, 1, 1], () => Me.MyMailList[1].MailState, 1),
        Logic("DeleteMail", [1, 31ul], () => Me.MyMailList.Single().MailId, 32ul),
        Logic("GetGatherInfoBack", [1, 0, "noon", 2, 3, 4, 1, 1, 500, 6, "Mine"], () => (Me.PlayerGatherInfoList.Single().heroNumList[1], Me.PlayerGatherInfoList[0].type, Me.PlayerGatherInfoList[0].name), (4, 6, "Mine")),
        Logic("FightGrandInfo", [1, .. Battle(41, id, 1)], () => (Me.BattleLogList.Single().isAtk, Me.BattleLogList[0].roleName_D, Me.BattleLogList[0].StatisticalsD[1].RemainSoldierCount), (1, "Bo", 54)),
        Logic("NewFightGrand", Battle(42, 9, 0), () => (Me.BattleLogList[1].isAtk, Me.BattleLogList[1].StatisticalsA[0].KillNumber), (0, 9)),
        Logic("ReadFightGrand", [2, 99ul, 1, 42ul, 1], () => Me.BattleLogList[1].isHaveRead, 1),
        Logic("DeleteReadFightGrand", [1, 41ul], () => Me.BattleLogList.Single().grandId, 42ul),
    ];

    // ---- chat ----

    static object[] Words(ulong speaker, string words) => [speaker, "Bo", 4, 5, words, 1, "Elm"];
    static object[] Letter(ulong from, ulong to, string words, int news) => [from, to, 4, 5, "", "Bo", words, "noon", news, 1];

    static IEnumerable<Push> Talk(ulong id) =>
    [
        Logic("ChatRecordBack", [2, .. Words(51, "old"), 3, .. Words(66, "blocked"), 1], () => (Chat.Chat_Worlds.Count, Line(Chat.Chat_Worlds[^1])), (1, "3 51 Bo 4 5 old 1 Elm")) with { Before = () => Forget(66) },
        new("SCBroad_WorldChat", [1, .. Words(51, "hello")], () => Line(Chat.Chat_Worlds[^1]), "1 51 Bo 4 5 hello 1 Elm"),
        new("SCPart_PublicChat", [2, .. Words(52, "here")], () => Line(Chat.Chat_Worlds[^1]), "2 52 Bo 4 5 here 1 Elm"),
        new("SCBroad_WorldChat", [1, .. Words(66, "blocked")], () => Chat.Chat_Worlds.Count, 3),
        new("SCBroad_SystemBroad", ["News"], () => Store.SystemBroadList.Contains("News"), true),
        Logic("ChatContactPerson", [1, 51ul, "Bo", 1], () => (Store.linkmanList.Single().IsRead, Chat.Chat_Private_Dic.Count), (1, 1)),
        Logic("NewPrivateLetter", Letter(53, id, "Who am I?", 1), () => (Store.linkmanList[1].name, Chat.Chat_Private_Dic[53].Single().Content), ("Bo", "Who am I?")),
        Logic("NewPrivateLetter", Letter(id, 54, "Hello", 0), () => (Store.linkmanList.Count, Chat.Chat_Private_Dic[54].Count), (2, 1)),
        Logic("NewChatPerson", [54ul, "Cy", 0], () => (Store.linkmanList.Count, Chat.Chat_Private_Dic[54].Count), (3, 1)),
        Logic("OldPrivateLetter", [1, .. Letter(51, id, "Long ago", 0)], () => Chat.Chat_Private_Dic[51].Count, 1),
        Logic("UpdateLinkInfo", [51ul, "Bob", 7, 8], () => (Store.linkmanList[0].name, Chat.Chat_Private_Dic[51][0].Head_Box), ("Bob", 8)),
        new("SCBroad_GameNotice", ["Title", "Words", 12], () => (Game.MyNotice.Title, Game.MyNotice.Id, Game.MyNotice.NeedHightLight), ("Title", 12, true)),
        new("SCBroad_CancelGameNotice", [], () => (Game.MyNotice.Title, Game.MyNotice.NeedHightLight), ("", false)),
    ];

    /// <summary>The player has blocked someone, and knows nobody yet.</summary>
    static void Forget(ulong blocked)
    {
        Chat.Chat_Worlds.Clear();
        Chat.Chat_Private_Dic.Clear();
        Store.linkmanList.Clear();
        Store.ShieldList = [blocked];
    }

    // ---- tasks ----

    static IEnumerable<Push> Tasks() =>
    [
        Logic("ReturnShowTask", [2, 1, 8, 8, 1, "(0/1)", 2, 3, 8, 8, 1, "", 2], () => (Me.PlayerTaskList.ContainsKey(new(1, 8, 8, 1)), Me.PlayerDailyTaskList.ContainsKey(new(3, 8, 8, 1))), (true, true)),
        Logic("NextShowTask", [3, 8, 9, 1, "", 2, 20], () => Me.PlayerDailyTaskList[new(3, 8, 9, 1)].ActiveValue, 20),
        Logic("UpdateActiveTask", [1, 8, 8, 1, 3, "(1/1)"], () => (Me.PlayerTaskList[new(1, 8, 8, 1)].State, Me.PlayerTaskList[new(1, 8, 8, 1)].Progress), (3, "(1/1)")),
        Logic("GetTaskAward", [1, 8, 8, 1], () => Me.PlayerTaskList.ContainsKey(new(1, 8, 8, 1)), false),
        Logic("DayTaskActiveValue", [40, 2, 3, 8, 8, 1, "", 2, 10, 1, 8, 8, 2, "", 2, 10], () => (Me.ActiveValue, Me.PlayerDailyTaskList.Count), (40, 1)),
        Logic("UpdateDayilyTaskActiveValue", [60], () => Me.ActiveValue, 60),
    ];

    // ---- screens that the server opens and closes ----

    static IEnumerable<Push> Screens() =>
    [
        Logic("CloseWaitPanel", [], () => WaitPanel.instance, null) with { Before = () => PanelMgr.instance.OpenPanel<WaitPanel>() },
        Logic("OpenSpecifiesPanel", ["WaitPanel"], () => WaitPanel.instance is not null, true),
        Logic("ErrorTip", [2, "Not now"], () => TipssPanel.instance?.skin.Need<Text>("Content").Content, "Not now"),
        Logic("BehaviorAffirm", ["Really?", 5, 1, 3, (byte)1, "abc", (byte)5, 7, (byte)0], () => TipssPanel.instance?.skin.Need<Text>("Content").Content, "Really?"),
        Logic("NeedAddRes", [From(1, 6)], () => Argument<UseResTipPanel>(5), 6),
        Logic("GetOtherPersonalInfoBack", ["Bo", 9ul, 1L, 2L, 3L, 4, "Elm", "Here", 5, 6], () => Argument<OtherPersonalInfoPanel>() is OtherPlayerInfo o ? (o.OtherId, o.CultureValue, o.HeadFrameNum) : null, (9ul, 3L, 6)),
        Logic("GetOtherAllBuildInfo", [9ul, "Bo", 1, 1, 2, 11, 1, 1001, 1, 5, 30, 31, 1, 701, 2, 1, 2, 3, 4],
            () => Argument<OtherPlayerCityPanel>() is OtherPlayerBuildsInfo o ? (o.isCanActive, o.CityWallFacade, o.otherBuilds[0].Post, o.otherDecBuilds[0].POSList[1]) : null, (true, 11, new Vector2Int(30, 31), new Vector2Int(3, 4))),
        Logic("UpdateActiveCount", [9ul, 3], () => null, null),
        Logic("GetShareTroopsInfo", [9ul, 2, From(1, 7), 1, 1, 2, 3, 4, From(11, 7), 0], () => Argument<ShareTroopsPanel>() is List<Hero> h ? (h[0].HeroSkillList[0].SLv, h[1].SoldierCount) : null, (4, 17)),
        Logic("GetShareBattleInfo", [2, 9ul, .. Battle(43, 9, 0)], () => (Argument<ShareBattlePanel>() is Battlelog b ? b.grandId : 0, Argument<ShareBattlePanel>(1), Argument<ShareBattlePanel>(2)), (43ul, (object)9ul, (object)2)),
        Logic("GetBattelHeroInfoBack", [From(1, 9), 1, 1, 2, 3, 4, 1, 55], () => Argument<BattelHeroInfo>() is BTHeroInfo h ? (h.AddSpeedCount, h.bTSkillInfos[0].skillLock, h.equipIds[0]) : null, (9, 4, 55)),
        Logic("FightRoundDate", [9ul, 0, 1, 2, 9ul, 1, "Bo", 1, 1, 500, 20, 1, 1, From(1, 5), 8ul, 1, "Cy", 1, 1, 500, 20, -1, 0], () => null, null),
        Logic("PlayOneSoundEffect", ["builddown"], () => null, null),
        Logic("Alipay", ["order"], () => null, null),
        Logic("WechatPay", [1, "key", "value"], () => null, null),
        Logic("JoinQQAndroid", ["key"], () => null, null),
        Logic("JoinQQIos", ["group", "key"], () => null, null),

        Logic("RoomInfoBack", [1, 2, 3, "Room", "", "Ruins", 1, 4, 1, 1, 9ul, "Bo", "", 4, 5, 6L, 1, 2, 71, 72], () => Argument<RoomInfoPanel>() is RoomInfo r ? (r.maxPlayer, r.fBPlayers[0].herosID[1]) : null, (4, 72)),
        Logic("PFPanelBack", [7, 3], () => (Argument<PFightPanel>(), Argument<PFightPanel>(1)), ((object)7, (object)3)),
        Logic("TakeInCityFight", [7], () => Argument<CityFightPanel>(), 7),
        Logic("GoAheadInCityFight", [7], () => LoadPanel.instance?.cityNum, 7) with { Before = WhileLoading },
        Logic("TFGoAhead", [7], () => LoadPanel.instance?.teamId, 7) with { Before = WhileLoading },
        Logic("LordPFGoAhead", [7, 2], () => LoadPanel.instance?.PFtype, 2) with { Before = WhileLoading },
        Logic("CloseAllUnionPanel", [], () => UnionMainPanel.instance, null) with { Before = () => PanelMgr.instance.OpenPanel<UnionMainPanel>() },
        new("SCPart_UnionIsDissolved", [], () => JoinUnionPanel.instance, null) { Before = () => PanelMgr.instance.OpenPanel<JoinUnionPanel>() },
    ];
}
