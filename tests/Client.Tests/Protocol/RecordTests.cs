/*
 * Pins the field order of the records that game servers send. Each line gives Holds a list of
 * names, a reader and mostly a writer; FieldOrder.Check makes a message from the names, reads it,
 * compares each named field and, given a writer, requires the same bytes back. Records whose
 * fields depend on a value have a line for each form tested, with that value fixed by "=".
 * Troops_of_an_enemy builds its message by hand, as its layout doesn't fit that notation.
 */
using Marrowgate.Server.Tests;
using static Marrowgate.Client.Tests.AnswerRun;
using static Marrowgate.Client.Tests.RecordText;

namespace Marrowgate.Client.Tests;

/// <summary>
/// What lies in a row in the messages: the records of the game servers, field by field. Those servers aren't ours, so an order
/// stays even if both our ends would agree on another. What a screen reads itself stands in the tests of answers, and the pushes in PushTable.
/// </summary>
public sealed class RecordTests
{
    /// <summary>
    /// Fields get rising numbers: "Gold State" sends 1 and 2, so a reader that swaps them finds
    /// Gold to be 2 and fails. Without a writer only the reading is checked.
    /// </summary>
    static Action Holds<T>(string fields, Func<ProtocolBytes, T> read, Action<T, ProtocolBytes>? write = null) where T : notnull =>
        () => FieldOrder.Check(fields, read, write);

    /// <summary>
    /// A member's state decides the length: with onlineState 1 the record ends there, with 0
    /// offLineTime follows. UnionData names unionMaster twice because the master's name and
    /// pictures lie apart, with the union's own fields between them.
    /// </summary>
    [Fact]
    public void Lords_and_unions() => Each(
        Holds("BoxNum ImgNum rankLv BoomValue CultureValue Populace Name MasterName isSelf otherId UnionId", RankInfo.Read, (it, m) => it.Write(m)),
        Holds("otherId PlayerName unionId unionName acriveCount propId rankNum headNum headFrameNum", PlayerActiveRankInfo.Read, (it, m) => it.Write(m)),
        Holds("ID UnLockDes myState Price", HeadFrameObj.Read, (it, m) => it.Write(m)),

        Holds("unionid signNum mapColor unionName unionPower unionMaster(roleName) unionManorCount unionMebCount unionJoinCondition unionPublicMsg "
            + "unionMaster(userId headBodyNum headBoderNum)", UnionData.Read, (it, m) => it.Write(m)),
        Holds("userId unionLv headBodyNum headBoderNum roleName BoomValue Populace CultureValue onlineState=1", UnionMebData.ReadMember, (it, m) => it.WriteMember(m)),
        Holds("userId unionLv headBodyNum headBoderNum roleName BoomValue Populace CultureValue onlineState=0 offLineTime", UnionMebData.ReadMember, (it, m) => it.WriteMember(m)),
        Holds("userId headBodyNum headBoderNum roleName BoomValue Populace CultureValue", UnionMebData.ReadApplicant, (it, m) => it.WriteApplicant(m)),
        Holds("userId headBodyNum headBoderNum roleName PlayerLv MainCityFacade BoomValue Populace CultureValue", UnionMebData.ReadCandidate, (it, m) => it.WriteCandidate(m)),
        Holds("CityNum state=1 EnmyUnionName EnmyTroopsCount MyTroopsCount RemainTime joinRewards", UnionMinorDefInfo.Read),
        Holds("SienceId SienceLv SienceExp ReMainTime", ServerUnionSienceInfo.Read),
        Holds("GiftId GiftType GiftIcon GiftBoxName GiftContent GiftTickTime GiftState GetPropId GetPropCount", GiftData.Read, (it, m) => it.Write(m)));

    /// <summary>
    /// StageInfo takes its group from the caller and not from the message, so the group isn't among
    /// the names.
    /// </summary>
    [Fact]
    public void City_and_shops() => Each(
        Holds("Gold State CanForce Seconds Left ADay ForcedLeft ForcedADay HurryPrice ForcePrice", Taxation.Read, (it, m) => it.Write(m)),
        Holds("Level Intel BoxAt Experience NextLevelAt Price BaseMinutes Efficiency Seconds SecondsLeft", StationState.Read, (it, m) => it.AddTo(m)),
        Holds("Status IsLock ID IconNum Name BackStory MissDes Rewards", AnnalsMission.Read, (it, m) => it.Write(m)),

        Holds("GiftType Type Id", OfferKey.Read, (it, m) => it.Write(m)),
        Holds("PropId PropCount MaxBuyCount buyPrice", FriendProp.Read, (it, m) => it.Write(m)),
        Holds("propId propCount propPrice", ShowPropMsg.Read, (it, m) => it.Write(m)),
        Holds("Id PropId PropNum Type_ BuyPrice val IsBuy", m => StageInfo.Read(m, group: 1), (it, m) => it.Write(m)),
        Holds("ID Status Name NowProgress MaxProgress Exp Type", AdventuresMission.Read));

    // ---- the world ----

    const string Rewards = "RemainTime rewardData(firstOccu join sources) isCanFight";

    /// <summary>
    /// WorldMapPlaceInfo.Read picks the class from the message, and the cast throws if it made
    /// another kind of place than the line expects.
    /// </summary>
    static T Place<T>(ProtocolBytes message) where T : WorldMapPlaceInfo => (T)WorldMapPlaceInfo.Read(message)!;

    /// <summary>
    /// The fourth field is 1 or 2 for a city and 4 for a checkpoint. City type 2 has three more
    /// fields before the rewards, and a checkpoint with UnionId 0 leaves out flagNum and mapColor.
    /// Left to the rising numbers, these fields would pick a form by chance.
    /// </summary>
    [Fact]
    public void World() => Each(
        Holds($"CityNum CityName unionName CityType=1 unionId {Rewards}", Place<WorldMapCityInfo>, (it, m) => it.Write(m)),
        Holds($"CityNum CityName unionName CityType=2 unionId Msg SPPropId SellProps {Rewards}", Place<WorldMapCityInfo>, (it, m) => it.Write(m)),
        Holds($"CheckNum CheckName unionName 4 UnionId flagNum mapColor taxValue allTax CanSetTaxe {Rewards}", Place<WorldMapCheckPointInfo>, (it, m) => it.Write(m)),
        Holds($"CheckNum CheckName unionName 4 UnionId=0 taxValue allTax CanSetTaxe {Rewards}", Place<WorldMapCheckPointInfo>, (it, m) => it.Write(m)),
        Holds("userId MainCityFacade PlayerName HeadNum HeadBorder RegionId p(Index) AcceptCount TransedCount", WorldMapPlayerInfo.Read),
        Holds("TranserNum OtherId OtherName OtherUnionName OtherHeadNum OtherBorderNum OtherRegionName State StartPos EndPos goedTime needTime moveSpeed takeProps", m =>
        {
            // Read starts behind the number, so the caller has to take it out first. Write does
            // put it in front, or the bytes wouldn't match.
            var transport = new TransportInfo { TranserNum = m.GetInt() };
            transport.Read(m);
            return transport;
        }, (it, m) => it.Write(m)),
        Holds("tradeNum state moveSpeed startTime neadTime nowTime startPos endPos v2NodesList", m =>
        {
            // As with a transport, ReadRoute expects the number to be gone from the message
            // already, while Write includes it.
            var route = new TradeRoute { tradeNum = m.GetInt() };
            route.ReadRoute(m);
            return route;
        }, (it, m) => it.Write(m)),
        Holds("DayLimit SoldToday Caravan City Special(SPPropId type buff) Goods(propId sellPrice BuyPrice)", TradePrices.Read, (it, m) => it.Write(m)),
        Holds("CityNum IsCanJoin endTime unionJoinDatas(unionId mapColor flagNum unionName unionAddIntergral) unionIntergral", CityFightJoinInfo.Read, (it, m) => it.Write(m)));

    // ---- what all battle maps are made of ----

    const string Troop = "(UserId TroopNum)";
    /// <summary>
    /// The brackets belong to the constant, so it goes right behind a member's name:
    /// soilderInfo{Soldiers} reads as soilderInfo(SoilderCount ...).
    /// </summary>
    const string Soldiers = "(SoilderCount MinorWoundCount MaxTroopSoilderCount MasterHeroNum MasterSoilderType MasterSoilderLv)";
    const string Heroes = "(heroId heroNum PosNum SoilderT SoilderLv SoilderCount AdvLv)";
    /// <summary>
    /// Unlike its neighbours this includes the member's name, so it stands in a list of fields by
    /// itself.
    /// </summary>
    const string Ways = "Ways(StartPos EndPos)";
    /// <summary>
    /// Without brackets, as it serves both as a whole EnemyInfo and, put in brackets, as the
    /// Garrison of LordDetail.
    /// </summary>
    const string Enemies = "AIType AIDiff AIID TroopsNum Heros(HeroNum HeroLv SoldierCount SoldierT SoldierLv FightPOSNum)";
    const string Rounds = "(RoundNum CureCount DmgCount NowSoilderCount NowMinorInJuries)";

    /// <summary>
    /// The snapshot is checked twice because troops come in two forms: with asc 1 soilderInfo
    /// follows troopState directly, with asc 3 an aiKey of three fields lies between them.
    /// </summary>
    [Fact]
    public void Sieges()
    {
        // march and union bring their brackets along, while score gets them where it is used.
        const string march = $"march(MoveTime Pos {Ways})", union = "(asc unionId unionName unionFlag)", score = "UserId Name Head Frame Kills Defence";
        const string side = $"userid troopNum asc=1 troopState soilderInfo{Soldiers} heroDatas{Heroes} troopsName relation speed {march}";
        const string garrison = $"userid troopNum asc=3 troopState aiKey(id type diffcult) soilderInfo{Soldiers} heroDatas{Heroes} troopsName relation speed {march}";
        Each(
            Holds($"CityNum CountdownType SecondsLeft First{union} Second{union} BottomCapacity UpCapacity Troops({side}) Scores({score})", SiegeSnapshot.Read, (it, m) => it.Write(m)),
            Holds($"CityNum CountdownType SecondsLeft First{union} Second{union} BottomCapacity UpCapacity Troops({garrison}) Scores({score})", SiegeSnapshot.Read, (it, m) => it.Write(m)),
            Holds($"MoveTime Pos {Ways}", BattleMarch.Read, (it, m) => it.Write(m)),
            Holds("Side UnionId Name Sign Seconds State SecondsNeeded", SiegeOccupation.Read, (it, m) => it.Write(m)),
            Holds($"Attacker{Troop} AttackPos Other{Troop} OtherPos", SiegeMeeting.Read, (it, m) => it.Write(m)),
            Holds("unionId unionName active troopsCount UnionSign", JoinCityFightUnionInfo.Read, (it, m) => it.Write(m)),
            Holds("userId headNum headFrameNum userName troopsScore", JoinCityFightPlayerInfo.Read, (it, m) => it.Write(m)));
    }

    /// <summary>
    /// Data and March come up several times in one line because their fields are scattered: in a
    /// dungeon's troop, a 0, the flag and UnionName lie between the parts of Data. The flag is
    /// inverted, so 0 is sent for true. DungeonMarch has it before the ways, SmallMapMarch after
    /// them.
    /// </summary>
    [Fact]
    public void Dungeons_and_the_small_map() => Each(
        Holds("PlayerName UnionName Head Frame Power TeamId Cost RoomName Lock MapName Members Seats", RoomLine.Read, (it, m) => it.Write(m)),
        Holds(Enemies, EnemyInfo.Read, (it, m) => it.Write(m)),

        Holds($"Key(mapNum diffcult) SecondsLeft Troops(Data(userid troopNum asc troopState march(Pos) speed) 0 Data(soilderInfo{Soldiers}) !HasFlag "
            + $"Data(march(MoveTime {Ways}) troopsName) UnionName Data(heroDatas{Heroes}))", DungeonSnapshot.Read, (it, m) => it.Write(m)),
        Holds($"Side State Speed March(MoveTime Pos) !HasFlag March({Ways})", DungeonMarch.Read, (it, m) => it.Write(m)),
        Holds("UserId Name UnionName Head Frame Score", DungeonScore.Read, (it, m) => it.Write(m)),

        Holds($"Troops(userid troopNum asc troopState march(Pos) soilderInfo{Soldiers} speed troopsName heroDatas{Heroes}) SecondsLeft", SmallMapSnapshot.Read, (it, m) => it.Write(m)),
        Holds($"Side State Speed March(MoveTime Pos {Ways}) !HasFlag", SmallMapMarch.Read, (it, m) => it.Write(m)),

        Holds($"FightId TickTime Attacker{Troop} Other{Troop} AttackPos OtherPos", FightBattleMsg.Read),
        Holds($"FightId FightResult Attacker{Troop} Other{Troop} AttackerInfos{Rounds} OtherInfos{Rounds}", PFFightInfo.Read));

    [Fact]
    public void Trials() => Each(
        Holds("Head Frame Stages Union Name IsOwn Rank UserId Stars", StageRank.Read, (it, m) => it.Write(m)),
        Holds($"State Union Guard City Boss Reward Garrison({Enemies})", LordDetail.Read, (it, m) => it.Write(m)));

    // ---- heroes ----

    const string Soldiered = "SoldierT SoldierLv SoldierCount", Skills = "HeroSkillList(Lock ST SNum SLv)";

    /// <summary>
    /// The level changes its place: HeroLv comes before AdvLv in a hero's values and for a rival,
    /// but behind it in a shared hero.
    /// </summary>
    [Fact]
    public void Heroes_in_their_lists() => Each(
        Holds($"HeroLv AdvLv CurrentExp UpExp {Soldiered} MinorWoundCount AD DEF DMG SP AddPointAD AddPointDEF AddPointDmg AddPointSp ReMainPoint TroopsNum FightPOSNum", m =>
        {
            // ReadValues fills a hero that exists already and reads no hero number, so whoever
            // calls it must know which hero is meant.
            var hero = new Hero();
            hero.ReadValues(m);
            return hero;
        }, (it, m) => it.WriteValues(m)),
        Holds($"HeroNum HeroLv AdvLv {Soldiered}", m => Hero.ReadRival(m)!, (it, m) => it.WriteRival(m)),
        Holds($"HeroNum FightPOSNum AdvLv HeroLv {Soldiered} {Skills}", Hero.ReadShared, (it, m) => it.WriteShared(m)));

    // ---- the field ----

    [Fact]
    public void Enemies_and_fights() => Each(
        Holds("rebelId rebelNum diffculty pos masterNum maxSoilderCount soilderType soilderLv 0 rebelName", m => RebelInfo.Read(m, out _), (it, m) => it.Write(m, last: 0)),
        Holds("TroopNum TroopUserName TroopHero1Num TroopHero2Num TroopHero3Num MaxSoilderCount HealthSoilderCount LittleDmgSoilderCount relation NowNeadFightEqaulTime",
            FightEqualTroopInfo.Read, (it, m) => it.Write(m)),
        Holds($"UserId TroopsNun UserName MaseterHeroNum SoilderType MaxSoilderCount InJuredCount FightResult roundInfos{Rounds}", FightActionInfo.Read, (it, m) => it.Write(m)));

    /// <summary>Their three heroes have no count before them.</summary>
    [Fact]
    public void Troops_of_an_enemy()
    {
        // FieldOrder would put a count before the list, so the fields are simply 1 to 20: three
        // for the kind of enemy, five for each of three heroes (4 to 18), then TroopNum 19 and
        // TroopState 20.
        var message = TestClient.Message("", Enumerable.Range(1, 20).ToArray());
        // Every message starts with its name, here an empty one; it has to be taken out before the
        // first field can be read.
        message.GetString();
        var troop = AiTroopInfo.Read(message);
        Assert.Equal("aiInfos=[HeroNum=4 HeroLv=5 SoilderCount=6 SoilderType=7 SoilderLv=8, HeroNum=9 HeroLv=10 SoilderCount=11 SoilderType=12 SoilderLv=13, "
            + "HeroNum=14 HeroLv=15 SoilderCount=16 SoilderType=17 SoilderLv=18] TroopNum=19 TroopState=20 AIInfoType=1 Diffcult=2 AIId=3", Whole(troop));
        // Starts with the same empty name, so that the whole encoded messages can be compared.
        var again = new ProtocolBytes("");
        troop.Write(again);
        Assert.Equal(message.Encode(), again.Encode());
    }
}
