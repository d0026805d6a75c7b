/*
 * Feeds made-up answers to the client and checks what its screens show or what it knows
 * afterwards. Rows are actions that Each runs in order, gathering the faults of all instead of
 * stopping at the first. Order matters: Opens puts up a panel that needs arguments, and the Shows
 * and Knows rows behind it work on the panel that is then open. In the fields, a list is preceded
 * by the number of its entries.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What the game servers answer to the arena, the trials and around the battles: each answer's fields, in their order.</summary>
public sealed class BattleAnswerTests : AnswerRun
{
    /// <summary>
    /// Ids of props, which come back as names of nodes in paths such as WContent/1019/Count.
    /// </summary>
    const int Food = 1019, Wood = 1026;

    /// <summary>
    /// Numbers differ within an answer so that swapped fields show up. The order isn't the same
    /// everywhere: the value comes before the power in GetJJCInfoBack, but behind it in
    /// GetJJCOtherInfoBack and before it nowhere else here. Texts are compared by containing, so
    /// "/3" is enough for a picture.
    /// </summary>
    [Fact]
    public void Arena() => Each(
        Shows<JJCPanel>("GetJJCInfoBack", [3, 15, 0, 222, 3333, 4444, 1, Food, 5], "CountText: 3/15", "MySelf/RankText: 222", "MySelf/ValueText: 3,333", "MySelf/HeroPower: 4,444"),
        Shows<JJCPanel>("GetJJCOtherInfoBack", [1, 77ul, 3, 6002, "Bo", 222, 3333, 4444],
            "Other1/Head/Img: /3", "Other1/Head/HeadBox: 6002", "Other1/RankText: 222", "Other1/HeroPower: 3,333", "Other1/ValueText: 4,444"),
        Shows<JJCPanel>("FindJJCAwardInfoBack", ["Season", 1, "1 - 3", 1, Food, 5], "HeadTitle/Award: Season", "Rank: 1 - 3"),
        Shows<JJCPanel>("FindJJCLogBack", [1, 78ul, "noon", 3, 6002, "Bo", "Elm", 4444, "+5", 1, 99ul], "78/TimeText: noon", "78/PlayerName: Bo", "78/UnionName: Elm", "78/ValueText: +5"),
        Shows<JJCPanel>("FindJJCRankBack", [1, 79ul, 22, 3, 6002, "Bo", "Elm", 4444, 3333],
            "79/RankText: 22", "79/Head/Img: /3", "79/Head/HeadBox: 6002", "79/PlayerName: Bo", "79/UnionName: Elm", "79/HeroPower: 4,444", "79/ValueText: 3,333"),
        Shows<JJCPanel>("FindJJCTroopInfoBack", [79ul, 1, 5, 17, 2, 3, 4, 1234], "POS1/0: Card_2/5", "POS1/0/Lv/Text: 17", "POS1/0/Number/Img: 3_4", "POS1/0/Number/Text: 1,234"));

    /// <summary>
    /// Some rows build on the one before. GetEBuyPropBack lowers the stock of Wood from the 13 that
    /// GetEShopInfoBack set to 7, and UpdateChallengelord finds city 11 from GetLordInfo and turns
    /// its IsKill from 0 to 1.
    /// </summary>
    [Fact]
    public void Trials() => Each(
        Shows<ExpeditionShopPanel>("GetEShopInfoBack", [1, "once", 1, 1, Food, 12, 345, 1, 2, Wood, 13, 456], "ReFreshCountText: once",
            "Right/Content/1/PropNameText: 粮食", "Right/Content/1/Stock: 12", "Right/Content/1/BuyBtn/Price: 345", "Left/Props/1/Stock: 13", "Left/Props/1/BuyBtn/Price: 456"),
        Shows<ExpeditionShopPanel>("GetEBuyPropBack", [2, Wood, 7], "Left/Props/1/Stock: 7"),
        Opens<ExpeditionStarPanel>(1, 0, true),
        Shows<ExpeditionStarPanel>("GetLevelsInfo", ["one", "two", "three", 1, Food, 5, 1, Wood, 6, 1, 1, 1, 1, 5000, 1, 5, 1, 17, 2, 1234, 3],
            "Task1: one", "Task2: two", "Task3: three", "FirstAward/Prop/Scroll View/Viewport/Content/1019/Count: 5", "SweepAward/Prop/Scroll View/Viewport/Content/1026/Count: 6",
            "Title/Text: 5,000", "Group/0/Lv/Text: 17", "Group/0/Number/Img: 2_3", "Group/0/Number/Text: 1,234"),
        Opens<ExpeditionPanel>(),
        Knows("GetAllLevelsStatus", [0, 2, 1, 3, 2, 2], () => (ExpeditionPanel.instance!.levelList[0].star, ExpeditionPanel.instance.levelList[1].star), (3, 2)),
        Opens<ChallengeFLPanel>(),
        Knows("GetLordInfo", [1, 11, 3, 2, 0, 5],
            () => ChallengeFLPanel.instance!.lordInfos[0] is var lord ? (lord.CityNum, lord.CityType, lord.CityArea, lord.IsKill, lord.HeroNum) : default, (11, 3, 2, 0, 5)),
        Knows("UpdateChallengelord", [11, 1], () => ChallengeFLPanel.instance!.lordInfos[0].IsKill, 1));

    [Fact]
    public void Sieges_and_reports()
    {
        // Read before the rows run, because the report panel opens with it as an argument. The
        // list must hold an entry by then, or the index throws.
        var log = Player.Instance.BattleLogList[0];
        // Fields travel as objects, so the suffixes matter: 55ul, 333L and 12 are three different
        // types. In DetailsGrand each side is a count, then a name with three numbers, the
        // attackers first.
        Each(
            Opens<CityFightRewardPanel>(3),
            Shows<CityFightRewardPanel>("CityFightRewardInfo", [500, 1, "first", 1, Food, 5, 1, Wood, 6],
                "NoticeText: 500", "WContent/1019/Count: 5", "DContent/1026/Count: 6"),
            Opens<CityFightJoinPanel>(3),
            Shows<CityFightJoinPanel>("CityFightRoomInfo", [7, "Foe", 111L, 12, 3, 8, "Us", 222L, 13, 4, 1, Food, 1, 55ul, 3, 6002, "Bo", 333L],
                "EnmyUnion/UnionNameItem/NameItemText: Foe", "MyUnion/UnionNameItem/NameItemText: Us", "PropContent/1019/PropImg: 1019", "TroopsScoreText: 333"),
            Opens<BattelLogPanel>(log, log.attackUserId, 1),
            Shows<BattelLogPanel>("DetailsGrand", [1ul, 1, "line", 1, "Bo", 11, 12, 13, 1, "Cy", 21, 22, 23],
                "Attack/HN1: Bo", "Attack/HN1P: 11", "Attack/HN1J: 12", "Attack/HN1JC: 13", "Guard/HN1: Cy", "Guard/HN1P: 21"));
    }
}
