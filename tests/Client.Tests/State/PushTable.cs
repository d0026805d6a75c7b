/*
 * Holds the server's pushes as rows of data: a message, what must be there before it, and what the
 * client must know after it. PushTests builds the table once, then for each row runs Before, sends
 * the message, calls Known and compares the result with Expected. The rows share the client's
 * singletons and build on one another, so a row that is moved, added or dropped can change the
 * counts and places that later rows expect. The names must together be exactly those that GameMgr
 * has in Pushes, so a new push there needs a row here.
 */
using Marrowgate.Engine;
using static Marrowgate.Client.Tests.RecordText;

namespace Marrowgate.Client.Tests;

/// <summary>What the server sends, and what the client then knows. One follows the other, as in the life of a lord.</summary>
public sealed record Push(string Name, object[] Fields, Func<object?> Known, object? Expected)
{
    /// <summary>What has to be there before.</summary>
    public Action Before { get; init; } = () => { };
}

/// <summary>
/// The soldiers show how rows lean on each other. The list leaves three kinds; GetStoreSoldier adds
/// 50 to the 300 of kind 1, 1, 1 and appends 2, 3, 4 as a fourth. CostStoreSoldier passes over the
/// unknown 9, 9, 9 and takes all 350, so that record goes and the later ones move up: place 1 is
/// now 1, 1, 2 and place 2 is 2, 3, 4. The rows on ReMainTime count on these places. Recruiting
/// sets place 1 to 30; curing sets place 2 to 7 and leaves the 30 alone.
/// </summary>
static class PushTable
{
    /// <summary>
    /// Asked anew at each use, so Known sees the player of its own moment. In PropList 1019 starts
    /// at 5 and gains 2, 1200 comes new with 4, and prop 1 gets no stack, which makes three stacks.
    /// A fight adds one more 1200. CostProp skips the unknown 9999, removes 1200 because 9 is more
    /// than the 5 there are, and leaves 1019 at 4. Tasks of type 1 and 3 lie in two dictionaries;
    /// DayTaskActiveValue replaces the daily one and leaves out the task of type 1 that it is sent.
    /// </summary>
    static Player Me => Player.Instance;
    /// <summary>
    /// linkmanList grows in the order in which people turn up: 51 from the contact list, 53 by
    /// writing to the lord, and 54 only with NewChatPerson, since the lord's own letter to 54
    /// leaves the count at 2. The rows read it by place, 0 for 51 and 2 for 54.
    /// </summary>
    static Data Store => Data.Instance;
    /// <summary>
    /// Chat_Worlds takes the lines of SCBroad_WorldChat and SCPart_PublicChat alike, the newest
    /// last. Of the two lines in ChatRecordBack one is from the blocked 66, so the count is 1; two
    /// live lines make it 3, and another from 66 leaves it at 3.
    /// </summary>
    static ChatManange Chat => ChatManange.Instance;
    /// <summary>
    /// RedTipType holds several tips in one number, so the four rows on it must keep their order: 1
    /// is set, 4 joins it for 5, a list with two sciences brings 8 more for 13, and an empty list
    /// takes these 8 away again and leaves 5.
    /// </summary>
    static GameMgr Game => GameMgr.Instance;

    /// <summary>So many whole numbers from one on: each field of a record gets another one.</summary>
    static int[] From(int first, int count) => [.. Enumerable.Range(first, count)];

    /// <summary>
    /// Looks at what a panel was opened with, which shows how the client read the push. A panel
    /// that is not on the canvas, or that got fewer arguments, gives null, and the row then fails
    /// on its value instead of throwing; the canvas itself has to be there. For PFPanelBack with 7
    /// and 3, place 0 is 7 and place 1 is 3. GetShareBattleInfo has the battle at place 0, though
    /// it comes last in the message.
    /// </summary>
    static object? Argument<T>(int at = 0) where T : PanelBase => Engine.Stage.Find("Canvas")!.Get<T>()?.args.ElementAtOrDefault(at);
    /// <summary>
    /// Puts the fields in the order in which a live line sends them, so 1 and Words(51, "hello")
    /// read back as "1 51 Bo 4 5 hello 1 Elm". In ChatRecordBack the type follows the words
    /// instead: the 3 behind the old line comes out in front.
    /// </summary>
    static string Line(Chat_World line) => $"{line.Type} {line.SpeakId} {line.SpeakName} {line.Head_Img} {line.Head_Box} {line.Content} {line.ContentType} {line.UnionName}";
    /// <summary>
    /// Gives null for a hero who is not there, so the rows about hero 201 must stand between
    /// GetNewHero and CostHero. UpdateHeroDate sends 22 numbers after each id but no HeroNum, which
    /// therefore stays 9. The 22 behind the unknown 999 have to be read too, or the reader would
    /// not be at 201 when its turn comes. CostHero leaves two of three heroes, as 999 is nobody.
    /// </summary>
    static Hero HeroOf(int id) => Me.HeroList.Find(hero => hero.HeroId == id)!;
    /// <summary>
    /// The GoAhead rows look at fields of the open LoadPanel. PushTests calls CloseOtherPanel after
    /// each row, so each of them opens its own.
    /// </summary>
    static void WhileLoading() => PanelMgr.instance.OpenPanel<LoadPanel>();

    /// <summary>
    /// Adds the prefix by which PushTests chooses the first field: the lord's id for SCLogic_, 0
    /// for other names. Fields therefore start behind it. Known and Expected are compared as boxed
    /// objects, so types count as well as values: a long needs 41L, a short its cast, and a tuple
    /// the same types at each place, hence the casts to object beside Argument. Where Known is just
    /// null, nothing is compared; the row only sends its message and has its name counted.
    /// </summary>
    static Push Logic(string name, object[] fields, Func<object?> known, object? expected) => new("SCLogic_" + name, fields, known, expected);

    /// <summary>
    /// The order matters: Lists replaces what the login brought, and Records then changes those
    /// records by id or place. The spreads build all sections at once, before the first push is
    /// sent, so the PassWord in an expected text is fixed then, while Known and Before run only
    /// when their row's turn comes. In the expected texts a field that is zero or empty is left
    /// out: building 1001 ends with 0L and shows no UpReMainTime. Lists in a message have their
    /// length in front, like the 2 before the heroes.
    /// </summary>
    public static IEnumerable<Push> All(ulong id) => [.. Lists(id), .. Values(), .. Records(), .. Post(id), .. Talk(id), .. Tasks(), .. Screens()];

    // ---- whole lists ----

    static IEnumerable<Push> Lists(ulong id) =>
    [
        Logic("GetUserInfoBack", [7ul, "Ada", (byte)3, (short)4, (short)6001, (short)2, 8, "Oak", 1, 10, 11L, 12L, 13L, 14L, 15L, 16L, 17L, From(18, 12)], () => Whole(Me, lists: false),
            $"UserId={id} AccountsID=7 PlayerName=Ada Regional=3 HeadImgNum=4 HeadBoxNum=6001 ZoneId=2 UnionId=8 UnionName=Oak MainCityFacade=1 CityWallFacade=10 "
            + "FoodCount=11 WoodCount=12 StoneCount=13 IronCount=14 BoomValue=15 TroopPower=16 CultureValue=17 HasIdlePatrol=18 HasIdleMake=19 HasIdlePos=20 Gold=21 "
            + $"Rubine=22 VIPExp=23 VIPUpExp=24 VIPLv=25 Vit=27 MaxVit=28 SkillExp=29 MaxHeroCount=26 PassWord={Me.PassWord}"),
        Logic("HeroDateBack", [2, From(1, 24), 1, From(25, 4), 2, 501, 502, 101, 0, 5, From(104, 21), 0, 0], () => Whole(Me.HeroList.OrderBy(h => h.HeroId)),
            "[HeroId=1 Lock=2 HeroNum=3 HeroLv=4 AdvLv=5 CurrentExp=6 UpExp=7 SoldierT=8 SoldierLv=9 SoldierCount=10 MinorWoundCount=11 AD=12 DEF=13 DMG=14 SP=15 "
            + "AddPointAD=16 AddPointDEF=17 AddPointDmg=18 AddPointSp=19 ReMainPoint=20 TroopsNum=21 FightPOSNum=22 IsJJC=23 IsStudy=24 HeroSkillList=[Lock=25 ST=26 "
            + "SNum=27 SLv=28] HeroEquipList=[501, 502], HeroId=101 HeroNum=5 HeroLv=104 AdvLv=105 CurrentExp=106 UpExp=107 SoldierT=108 SoldierLv=109 "
            + "SoldierCount=110 MinorWoundCount=111 AD=112 DEF=113 DMG=114 SP=115 AddPointAD=116 AddPointDEF=117 AddPointDmg=118 AddPointSp=119 ReMainPoint=120 "
            + "TroopsNum=121 FightPOSNum=122 IsJJC=123 IsStudy=124]"),
        Logic("TroopsDateBack", [1, 1, 2.5f, 3.5f, 2, 40, 90, 1, 4, 35], () => Whole(Me.TroopsList),
            "[TroopsNum=1 Post=(X=2.5 Y=3.5) TroopsState=2 Weight=40 MaxWeight=90 CarryObjList=[ObjType=4 ObjCount=35]]"),
        Logic("ScienceDateBack", [1, 1011, 2, 60L], () => Whole(Me.ScienceList),
            "[Num=1011 Lv=2 UpReMainTime=60]"),
        Logic("PropDateBack", [2, 1019, 5, 1411, 1], () => Whole(Me.PropList),
            "[PropId=1019 PropCount=5, PropId=1411 PropCount=1]"),
        Logic("BuildDateBack", [2, 1001, 1, 4, 0, 30, 31, 0L, 1002, 13, 2, 1, 40, 41, 60L], () => Whole(Me.BuildList),
            "[BulidId=1001 BulidType=ShiZhengTing BulidLv=4 Post=(X=30 Y=31), BulidId=1002 BulidType=BuBingYing BulidLv=2 CanHelp=1 Post=(X=40 Y=41) "
            + "UpReMainTime=60]"),
        Logic("DecBuildInfoBack", [1, 701, 3, 2, 5, 6, 7, 8], () => Whole(Me.DecBuildList),
            "[DecType=701 BuyCount=3 POSList=[X=5 Y=6, X=7 Y=8]]"),
        Logic("StoreSkillDateBack", [1, From(1, 5)], () => Whole(Me.StoreSkillList),
            "[ST=1 SNum=2 ResearchPro=3 UseCount=4 MaxUseCount=5]"),
        Logic("StoreSoldierDateBack", [3, 3, 4, 2, 10, 1, 1, 1, 300, 1, 1, 2, 20], () => Whole(Me.StoreSoldierList),
            "[SoldierT=3 SoldierLv=4 SoldierState=2 SoldierCount=10, SoldierT=1 SoldierLv=1 SoldierState=1 SoldierCount=300, SoldierT=1 SoldierLv=1 SoldierState=2 "
            + "SoldierCount=20]"),
    ];

    // ---- single values ----

    static IEnumerable<Push> Values() =>
    [
        Logic("UpdatePlayerDate", [8, 100L, 200L, 300L, 400L], () => (Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount), (100L, 200L, 300L, 400L)),
        Logic("UpdatePlayerDate", [10, 31L, 32L, 33L], () => (Me.BoomValue, Me.TroopPower, Me.CultureValue), (31L, 32L, 33L)),
        Logic("UpdatePlayerDate", [1, 2], () => Me.MainCityFacade, 2),
        Logic("UpdatePlayerDate", [2, 11], () => Me.CityWallFacade, 11),
        Logic("UpdatePlayerDate", [4, 41L], () => Me.FoodCount, 41L),
        Logic("UpdatePlayerDate", [5, 42L], () => Me.WoodCount, 42L),
        Logic("UpdatePlayerDate", [6, 43L], () => Me.StoneCount, 43L),
        Logic("UpdatePlayerDate", [7, 44L], () => Me.IronCount, 44L),
        Logic("UpdatePlayerDate", [9, 45], () => Me.HasIdlePatrol, 45),
        Logic("UpdatePlayerDate", [11, 46], () => Me.HasIdleMake, 46),
        Logic("UpdatePlayerDate", [12, 47], () => Me.HasIdlePos, 47),
        Logic("UpdatePlayerDate", [13, 48], () => Me.Gold, 48),
        Logic("UpdatePlayerDate", [16, 49], () => Me.Vit, 49),
        Logic("UpdatePlayerDate", [17, 50], () => Me.SkillExp, 50),
        Logic("UpdatePlayerDate", [15, 1, 2, 3, 4, 5], () => (Me.VIPExp, Me.VIPUpExp, Me.VIPLv, Me.MaxVit, Me.MaxHeroCount), (1, 2, 3, 4, 5)),
        Logic("UpdatePlayerDate", [14, 77], () => Me.Rubine, 77),
        Logic("UnionIdChange", [5, "Elm"], () => (Me.UnionId, Me.UnionName), (5, "Elm")),
        Logic("ChangeHeadImgBack", [(short)12, (short)6002], () => (Me.HeadImgNum, Me.HeadBoxNum), ((short)12, (short)6002)),
        Logic("ChangePlayerNameBack", ["Berit"], () => Me.PlayerName, "Berit"),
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
        Logic("GetNewHero", [1, 201, 202, 9, From(204, 19), 1, From(223, 4)], () => Whole(HeroOf(201)),
            "HeroId=201 Lock=202 HeroNum=9 HeroLv=204 AdvLv=205 CurrentExp=206 UpExp=207 SoldierT=208 SoldierLv=209 SoldierCount=210 MinorWoundCount=211 AD=212 "
            + "DEF=213 DMG=214 SP=215 AddPointAD=216 AddPointDEF=217 AddPointDmg=218 AddPointSp=219 ReMainPoint=220 TroopsNum=221 FightPOSNum=222 "
            + "HeroSkillList=[Lock=223 ST=224 SNum=225 SLv=226]"),
        Logic("UpdateHeroDate", [2, 999, From(0, 22), 201, From(31, 22)], () => Whole(HeroOf(201)),
            "HeroId=201 Lock=31 HeroNum=9 HeroLv=32 AdvLv=33 CurrentExp=34 UpExp=35 SoldierT=36 SoldierLv=37 SoldierCount=38 MinorWoundCount=39 AD=40 DEF=41 DMG=42"
            + " SP=43 AddPointAD=44 AddPointDEF=45 AddPointDmg=46 AddPointSp=47 ReMainPoint=48 TroopsNum=49 FightPOSNum=50 IsJJC=51 IsStudy=52 "
            + "HeroSkillList=[Lock=223 ST=224 SNum=225 SLv=226]"),
        Logic("UpdateHeroSkill", [201, 0, 1, 2, 3, 4], () => Whole(HeroOf(201).HeroSkillList),
            "[Lock=1 ST=2 SNum=3 SLv=4]"),
        Logic("UpdateHeroEquip", [201, 1, 55], () => Me.HeroList.Find(h => h.HeroId == 201)?.HeroEquipList.Single(), 55),
        Logic("CostHero", [2, 201, 999], () => Me.HeroList.Count, 2),
        Logic("GetNewTroops", [2, 1], () => Whole(Me.TroopsList[1]),
            "TroopsNum=2 TroopsState=1"),
        Logic("UpdateTroops", [2, 1, 8f, 9f, 3], () => Whole(Me.TroopsList[1]),
            "TroopsNum=2 Post=(X=8 Y=9) TroopsState=3"),
        Logic("UpdateTroops", [1, 2, 0], () => Me.TroopsList[0].CarryObjList.Count, 0),

        Logic("GetStoreSoldier", [2, 1, 1, 1, 50, 2, 3, 4, 5], () => Whole(Me.StoreSoldierList),
            "[SoldierT=3 SoldierLv=4 SoldierState=2 SoldierCount=10, SoldierT=1 SoldierLv=1 SoldierState=1 SoldierCount=350, SoldierT=1 SoldierLv=1 SoldierState=2 "
            + "SoldierCount=20, SoldierT=2 SoldierLv=3 SoldierState=4 SoldierCount=5]"),
        Logic("CostStoreSoldier", [2, 9, 9, 9, 9, 1, 1, 1, 350], () => Me.StoreSoldierList.Count, 3),
        Logic("UpdateStoreSoldier", [1, 1, 1, 2, 90L], () => Me.StoreSoldierList[1].ReMainTime, 90L),
        Logic("RecruitSoldierIsOkBack", [1, 30L], () => (Me.StoreSoldierList[0].ReMainTime, Me.StoreSoldierList[1].ReMainTime), (0L, 30L)),      // not the first in training, but the one of this kind
        Logic("CureSoldierIsOkBack", [7L], () => (Me.StoreSoldierList[1].ReMainTime, Me.StoreSoldierList[2].ReMainTime), (30L, 7L)),
        Logic("GetNewStoreSkill", [From(6, 5)], () => Whole(Me.StoreSkillList[1]),
            "ST=6 SNum=7 ResearchPro=8 UseCount=9 MaxUseCount=10"),
        Logic("UpdateStoreSkill", [6, 7, 80, 2], () => Whole(Me.StoreSkillList[1]),
            "ST=6 SNum=7 ResearchPro=80 UseCount=2 MaxUseCount=10"),
        Logic("GetNewScience", [1012, 0, 60L, 1, 100], () => Whole(Me.ScienceList[1]),
            "Num=1012 CanHelp=1 AllTime=100 UpReMainTime=60"),
        Logic("UpdateScience", [1012, 2, 30L, 3, 70], () => Whole(Me.ScienceList[1]),
            "Num=1012 Lv=2 CanHelp=3 AllTime=70 UpReMainTime=30"),
        Logic("StudyScienceIsOkBack", [1011, 5L], () => Me.ScienceList[0].UpReMainTime, 5L),

        Logic("GetNewProp", [3, 1, 1000, 1019, 2, 1200, 4], () => (Me.PropList[0].PropCount, Me.PropList.Count), (7, 3)),
        Logic("FightGetNewProp", [1, 1, 1, "A star", 1, 1200, 1], () => Me.PropList[2].PropCount, 5),
        Logic("CostProp", [3, 9999, 1, 1200, 9, 1019, 3], () => (Me.PropList.Count, Me.PropList[0].PropCount), (2, 4)),
        Logic("GetNewBuild", [1003, 22, 0, 60L, 1, 50, 51, 90], () => Whole(Me.BuildList[2]),
            "BulidId=1003 BulidType=TieJiangPu CanHelp=1 Post=(X=50 Y=51) AllTime=90 UpReMainTime=60"),
        Logic("UpdateBuild", [1003, 1, 20L, 2, 70], () => Whole(Me.BuildList[2]),
            "BulidId=1003 BulidType=TieJiangPu BulidLv=1 CanHelp=2 Post=(X=50 Y=51) AllTime=70 UpReMainTime=20"),
        Logic("BuildIsOkBack", [1002, 3L], () => Me.BuildList[1].UpReMainTime, 3L),
        Logic("UpdateBuildPos", [1003, 52, 53], () => Me.BuildList[2].Post, new Vector2Int(52, 53)),
        Logic("GetNewDecBuild", [702, 3, 1, 20, 21], () => Whole(Me.DecBuildList[1]),
            "DecType=702 BuyCount=3 POSList=[X=20 Y=21]"),
        Logic("UpdateDecBuild", [701, 1, 9, 9], () => Me.DecBuildList[0].POSList.Single(), new Vector2Int(9, 9)),
    ];

    // ---- mails and reports ----

    static object[] Battle(ulong number, ulong attacker, int read) =>
    [
        1, 2, 3, "Oak", "Ada", 4, 5, 6, "Elm", "Bo", number, 7, 8, "noon", attacker, 9ul, 3, read, 1, From(11, 14), 2, From(31, 14), From(51, 14),
    ];

    /// <summary>
    /// Mail 32 comes without a receiver, unlike the mail in the list, and must still get the lord's
    /// id. UpdateMailInfo passes over the unknown 99. isAtk is not sent but follows from the
    /// attacker: battle 41 with the lord's id gives 1, battle 42 with 9 gives 0. In Battle a count
    /// stands before the fighters of each side, who have 14 numbers each: 1 with From(11, 14), then
    /// 2 with From(31, 14) and From(51, 14). FightGrandInfo has the number of battles in front;
    /// NewFightGrand brings one battle and no number.
    /// </summary>
    static IEnumerable<Push> Post(ulong id) =>
    [
        Logic("MailDateBack", [1, 31ul, id, "Theme", "Words", 3, 4, "noon", 1, 1019, 2], () => Whole(Me.MyMailList),
            $"[MailId=31 ReceiverUserId={id} MailTheme=Theme MailContent=Words MailState=3 MailGetState=4 MailSendTime=noon MailPropList=[PropId=1019 PropCount=2]]"),
        Logic("GetNewMail", [32ul, "Next", "More", 5, 6, "night", 1, 1026, 7], () => Whole(Me.MyMailList[1]),
            $"MailId=32 ReceiverUserId={id} MailTheme=Next MailContent=More MailState=5 MailGetState=6 MailSendTime=night MailPropList=[PropId=1026 PropCount=7]"),
        Logic("UpdateMailInfo", [2, 99ul, 1, 1, 32ul, 1, 2], () => Whole(Me.MyMailList[1]),
            $"MailId=32 ReceiverUserId={id} MailTheme=Next MailContent=More MailState=1 MailGetState=2 MailSendTime=night MailPropList=[PropId=1026 PropCount=7]"),
        Logic("DeleteMail", [1, 31ul], () => Me.MyMailList.Single().MailId, 32ul),
        Logic("GetGatherInfoBack", [1, 0, "noon", 2, 3, 4, 1, 1, 500, 6, "Mine"], () => Whole(Me.PlayerGatherInfoList),
            "[heroNumList=[3, 4] propList=[PropId=1 PropCount=500] Time=noon name=Mine type=6]"),
        Logic("FightGrandInfo", [1, .. Battle(41, id, 1)], () => Whole(Me.BattleLogList),
            "[isAtk=1 headImageFrame_A=1 headImageNum_A=2 unionId_A=3 unionName_A=Oak roleName_A=Ada headImageFrame_D=4 headImageNum_D=5 unionId_D=6 "
            + $"unionName_D=Elm roleName_D=Bo grandId=41 x=7 y=8 fightTime=noon attackUserId={id} defUserId=9 fightEndResult=3 isHaveRead=1 StatisticalsA_Count=1 "
            + "StatisticalsD_Count=2 StatisticalsA=[Pos=11 HeroNum=12 HeroLv=13 AdvLv=14 InitSoilders=15 ST=16 SLv=17 EXP=18 KillNumber=19 CureCount=20 "
            + "SlightlyInjuredSoldier=21 SeriouslyInjuredSoldier=22 DieCount=23 RemainSoldierCount=24] StatisticalsD=[Pos=31 HeroNum=32 HeroLv=33 AdvLv=34 "
            + "InitSoilders=35 ST=36 SLv=37 EXP=38 KillNumber=39 CureCount=40 SlightlyInjuredSoldier=41 SeriouslyInjuredSoldier=42 DieCount=43 RemainSoldierCount=44,"
            + " Pos=51 HeroNum=52 HeroLv=53 AdvLv=54 InitSoilders=55 ST=56 SLv=57 EXP=58 KillNumber=59 CureCount=60 SlightlyInjuredSoldier=61 "
            + "SeriouslyInjuredSoldier=62 DieCount=63 RemainSoldierCount=64]]"),
        Logic("NewFightGrand", Battle(42, 9, 0), () => (Me.BattleLogList[1].isAtk, Me.BattleLogList[1].StatisticalsA[0].KillNumber), (0, 19)),
        Logic("ReadFightGrand", [2, 99ul, 1, 42ul, 1], () => Me.BattleLogList[1].isHaveRead, 1),
        Logic("DeleteReadFightGrand", [1, 41ul], () => Me.BattleLogList.Single().grandId, 42ul),
    ];

    // ---- chat ----

    static object[] Words(ulong speaker, string words) => [speaker, "Bo", 4, 5, words, 1, "Elm"];
    /// <summary>
    /// The fields of one letter as they are sent: 4 and 5 become Head_Img and Head_Box, news
    /// becomes IsRead and the last 2 becomes ChatType. One of from and to is the lord, and the
    /// other is the key in Chat_Private_Dic: a letter from 53 lies under 53, the lord's letter to
    /// 54 under 54.
    /// </summary>
    static object[] Letter(ulong from, ulong to, string words, int news) => [from, to, 4, 5, "Elm", "Bo", words, "noon", news, 2];

    /// <summary>
    /// Only the first row calls Forget and the others count on from there, so it has to stay first.
    /// UpdateLinkInfo reaches back as well: it renames 51 among the contacts and puts 7 and 8 into
    /// the letter that OldPrivateLetter brought with 4 and 5. NewChatPerson must keep the letter to
    /// 54 that was there before the person.
    /// </summary>
    static IEnumerable<Push> Talk(ulong id) =>
    [
        Logic("ChatRecordBack", [2, .. Words(51, "old"), 3, .. Words(66, "blocked"), 1], () => (Chat.Chat_Worlds.Count, Line(Chat.Chat_Worlds[^1])), (1, "3 51 Bo 4 5 old 1 Elm")) with { Before = () => Forget(66) },
        new("SCBroad_WorldChat", [1, .. Words(51, "hello")], () => Line(Chat.Chat_Worlds[^1]), "1 51 Bo 4 5 hello 1 Elm"),
        new("SCPart_PublicChat", [2, .. Words(52, "here")], () => Line(Chat.Chat_Worlds[^1]), "2 52 Bo 4 5 here 1 Elm"),
        new("SCBroad_WorldChat", [1, .. Words(66, "blocked")], () => Chat.Chat_Worlds.Count, 3),
        new("SCBroad_SystemBroad", ["News"], () => Store.SystemBroadList.Contains("News"), true),
        Logic("ChatContactPerson", [1, 51ul, "Bo", 2], () => (Whole(Store.linkmanList), Chat.Chat_Private_Dic.Count), ("[id=51 name=Bo IsRead=2]", 1)),
        Logic("NewPrivateLetter", Letter(53, id, "Who am I?", 1), () => Whole(Chat.Chat_Private_Dic[53]),
            $"[SpeakId=53 RecvId={id} Head_Img=4 Head_Box=5 UnionName=Elm SpeakName=Bo Content=Who am I? Time=noon IsRead=1 ChatType=2]"),
        Logic("NewPrivateLetter", Letter(id, 54, "Hello", 0), () => (Store.linkmanList.Count, Chat.Chat_Private_Dic[54].Count), (2, 1)),
        Logic("NewChatPerson", [54ul, "Cy", 3], () => (Whole(Store.linkmanList[2]), Chat.Chat_Private_Dic[54].Count), ("id=54 name=Cy IsRead=3", 1)),
        Logic("OldPrivateLetter", [1, .. Letter(51, id, "Long ago", 3)], () => Whole(Chat.Chat_Private_Dic[51]),
            $"[SpeakId=51 RecvId={id} Head_Img=4 Head_Box=5 UnionName=Elm SpeakName=Bo Content=Long ago Time=noon IsRead=3 ChatType=2]"),
        Logic("UpdateLinkInfo", [51ul, "Bob", 7, 8], () => (Store.linkmanList[0].name, Chat.Chat_Private_Dic[51][0].Head_Img, Chat.Chat_Private_Dic[51][0].Head_Box), ("Bob", 7, 8)),
        new("SCBroad_GameNotice", ["Title", "Words", 12], () => (Game.MyNotice.Title, Game.MyNotice.Content, Game.MyNotice.Id, Game.MyNotice.NeedHightLight), ("Title", "Words", 12, true)),
        new("SCBroad_CancelGameNotice", [], () => (Game.MyNotice.Title, Game.MyNotice.NeedHightLight), ("", false)),
    ];

    /// <summary>The player has blocked someone, and knows nobody yet.</summary>
    static void Forget(ulong blocked)
    {
        // Lines left from before would spoil the counts 1 and 3 that the rows on world chat
        // expect.
        Chat.Chat_Worlds.Clear();
        // ChatContactPerson expects a single entry after it, so the letters start empty.
        Chat.Chat_Private_Dic.Clear();
        // Cleared too, because the rows find contacts by place.
        Store.linkmanList.Clear();
        // Runs when the first chat row has its turn, just before ChatRecordBack is sent, since the
        // client already has to leave out 66 while reading that message. It also holds for the
        // later line from 66.
        Store.ShieldList = [blocked];
    }

    // ---- tasks ----

    static IEnumerable<Push> Tasks() =>
    [
        Logic("ReturnShowTask", [2, 1, 7, 8, 9, "(0/1)", 2, 3, 17, 18, 19, "(4/5)", 6], () => (Whole(Me.PlayerTaskList[new(1, 7, 8, 9)]), Whole(Me.PlayerDailyTaskList[new(3, 17, 18, 19)])),
            ("type=1 smalltype=7 id=8 num=9 Progress=(0/1) State=2", "type=3 smalltype=17 id=18 num=19 Progress=(4/5) State=6")),
        Logic("NextShowTask", [3, 7, 8, 9, "(0/4)", 2, 20], () => Whole(Me.PlayerDailyTaskList[new(3, 7, 8, 9)]),
            "type=3 smalltype=7 id=8 num=9 Progress=(0/4) State=2 ActiveValue=20"),
        Logic("UpdateActiveTask", [1, 7, 8, 9, 3, "(1/1)"], () => Whole(Me.PlayerTaskList[new(1, 7, 8, 9)]),
            "type=1 smalltype=7 id=8 num=9 Progress=(1/1) State=3"),
        Logic("GetTaskAward", [1, 7, 8, 9], () => Me.PlayerTaskList.ContainsKey(new(1, 7, 8, 9)), false),
        Logic("DayTaskActiveValue", [40, 2, 3, 7, 8, 9, "(0/4)", 2, 10, 1, 17, 18, 19, "", 2, 10], () => (Me.ActiveValue, Whole(Me.PlayerDailyTaskList.Values)),
            (40, "[type=3 smalltype=7 id=8 num=9 Progress=(0/4) State=2 ActiveValue=10]")),
        Logic("UpdateDayilyTaskActiveValue", [60], () => Me.ActiveValue, 60),
    ];

    // ---- screens that the server opens and closes ----

    static IEnumerable<Push> Screens() =>
    [
        Logic("CloseWaitPanel", [], () => WaitPanel.instance, null) with { Before = () => PanelMgr.instance.OpenPanel<WaitPanel>() },
        Logic("GetBuffInfo", [1, 1510, 60L, 60L], () => AffairsPanel.instance!.skin.Find("BuffPage/List/Mask/Content/1510") is not null, true) with { Before = () => PanelMgr.instance.OpenPanel<AffairsPanel>() },
        Logic("OpenSpecifiesPanel", ["WaitPanel"], () => WaitPanel.instance is not null, true),
        Logic("ErrorTip", [2, "Not now"], () => TipssPanel.instance?.skin.Need<Text>("Content").Content, "Not now"),
        Logic("BehaviorAffirm", ["Really?", 5, 1, 3, (byte)1, "abc", (byte)5, 7, (byte)0], () => TipssPanel.instance?.skin.Need<Text>("Content").Content, "Really?"),
        Logic("NeedAddRes", [From(1, 6)], () => Whole(UseResTipPanel.instance?.args), "[1, 2, 3, 4, 5, 6]"),
        Logic("GetOtherPersonalInfoBack", ["Bo", 9ul, 1L, 2L, 3L, 4, "Elm", "Here", 5, 6], () => Whole(Argument<OtherPersonalInfoPanel>()),
            "OtherId=9 OtherName=Bo BoomValue=1 TroopPower=2 CultureValue=3 UnionID=4 UnionName=Elm AreaName=Here HeadIconNum=5 HeadFrameNum=6"),
        Logic("GetOtherAllBuildInfo", [9ul, "Bo", 3, 1, 2, 11, 1, 1001, 4, 5, 30, 31, 1, 701, 2, 6, 7, 8, 10], () => Whole(Argument<OtherPlayerCityPanel>()),
            "otherBuilds=[BulidId=1001 BulidType=NongChang BulidLv=5 Post=(X=30 Y=31)] otherDecBuilds=[DecType=701 POSList=[X=6 Y=7, X=8 Y=10]] OtherPlayerId=9 "
            + "MainCityFacade=3 CityWallFacade=11 otherName=Bo isCanActive=True activeCount=2"),
        Logic("UpdateActiveCount", [9ul, 3], () => null, null),
        Logic("GetShareTroopsInfo", [9ul, 2, From(1, 7), 1, From(21, 4), From(11, 7), 0], () => Whole(Argument<ShareTroopsPanel>()),
            "[HeroNum=1 HeroLv=4 AdvLv=3 SoldierT=5 SoldierLv=6 SoldierCount=7 FightPOSNum=2 HeroSkillList=[Lock=21 ST=22 SNum=23 SLv=24], HeroNum=11 HeroLv=14 "
            + "AdvLv=13 SoldierT=15 SoldierLv=16 SoldierCount=17 FightPOSNum=12]"),
        Logic("GetShareBattleInfo", [2, 9ul, .. Battle(43, 9, 0)], () => (Argument<ShareBattlePanel>() is Battlelog b ? b.grandId : 0, Argument<ShareBattlePanel>(1), Argument<ShareBattlePanel>(2)), (43ul, (object)9ul, (object)2)),
        Logic("GetBattelHeroInfoBack", [From(1, 9), 1, From(11, 4), 1, 55], () => Whole(Argument<BattelHeroInfo>()),
            "HeroNum=1 AttackCount=2 DefenseCount=3 DamgeCount=4 SpeedCount=5 AddAttackCount=6 AddDefenseCount=7 AddDamgeCount=8 AddSpeedCount=9 "
            + "bTSkillInfos=[skillType=11 skillNum=12 skillLv=13 skillLock=14] equipIds=[55]"),
        Logic("FightRoundDate", [9ul, 0, 1, 2, 9ul, 1, "Bo", 1, 1, 500, 20, 1, 1, From(1, 5), 8ul, 1, "Cy", 1, 1, 500, 20, -1, 0], () => null, null),
        Logic("PlayOneSoundEffect", ["builddown"], () => null, null),
        Logic("Alipay", ["order"], () => null, null),
        Logic("WechatPay", [1, "key", "value"], () => null, null),
        Logic("JoinQQAndroid", ["key"], () => null, null),
        Logic("JoinQQIos", ["group", "key"], () => null, null),

        Logic("RoomInfoBack", [1, 2, 3, "Room", "77", "Ruins", 7, 8, 1, 10, 9ul, "Bo", "Elm", 4, 5, 6L, 11, 2, 71, 72], () => Whole(Argument<RoomInfoPanel>()),
            "FBID=1 hardLevel=2 id=3 name=Room passworld=77 fbName=Ruins nowPlayer=7 maxPlayer=8 fBPlayers=[isMaster=10 playerID=9 playerName=Bo unionName=Elm "
            + "headID=4 frameID=5 power=6 onLine=11 herosID=[71, 72]]"),
        Logic("PFPanelBack", [7, 3], () => (Argument<PFightPanel>(), Argument<PFightPanel>(1)), ((object)7, (object)3)),
        Logic("TakeInCityFight", [7], () => Argument<CityFightPanel>(), 7),
        Logic("GoAheadInCityFight", [7], () => LoadPanel.instance?.cityNum, 7) with { Before = WhileLoading },
        Logic("TFGoAhead", [7], () => LoadPanel.instance?.teamId, 7) with { Before = WhileLoading },
        Logic("LordPFGoAhead", [7, 2], () => LoadPanel.instance?.PFtype, 2) with { Before = WhileLoading },
        Logic("CloseAllUnionPanel", [], () => UnionMainPanel.instance, null) with { Before = () => PanelMgr.instance.OpenPanel<UnionMainPanel>() },
        new("SCPart_UnionIsDissolved", [], () => JoinUnionPanel.instance, null) { Before = () => PanelMgr.instance.OpenPanel<JoinUnionPanel>() },
    ];
}
