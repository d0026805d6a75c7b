/*
 * Hands written-out answers to the union's panels and checks the texts they show or the data they
 * keep. Neighbouring fields mostly carry different values, so that a misread position shows up as
 * a wrong text. Some answers only update what an earlier one or an opening argument has set up,
 * which is why the checks run in the order given.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What the game servers answer to the union's screens: each answer's fields, in their order.</summary>
public sealed class UnionAnswerTests : AnswerRun
{
    const int Food = 1019, Wood = 1026;

    /// <summary>
    /// The warehouse answer lists four stocks, then the points, then four limits: food takes the
    /// first and the sixth field and reads "1,111/11,111". The shop's later answers change the row
    /// of Food that GetUnionStoreInfoBack made, first to 11 and then to 21.
    /// </summary>
    [Fact]
    public void Hall_and_stores() => Each(
        Shows<UnionMainPanel>("GetUnionInfoBack", [1, 2, 3, "Oath", 5555L, "Ada", 6, "7/60", 0, "Welcome", 9, 10, 11, 12, 0],
            "UnionSignBodyImg: Body/2", "UnionNameText: Oath", "UnionFightNumText: 5,555", "UnionManorText: 6", "UnionMebCountText: 7/60", "UnionPublicMsgsText: Welcome"),
        Shows<UnionMainPanel>("SetUnionInfoBack", [UnionSetting.Sign, 5, 4], "UnionSignBodyImg: Body/5"),
        Shows<UnionWarehousePanel>("UnionSourcesMsgBack", [1111L, 2222L, 3333L, 4444L, 555L, 11_111L, 22_222L, 33_333L, 44_444L, 7],
            "UnionFood/SaveCountText: 1,111/11,111", "UnionWood/SaveCountText: 2,222/22,222", "UnionStone/SaveCountText: 3,333/33,333", "UnionIron/SaveCountText: 4,444/44,444",
            "UnionIntegralText: 555", "UnionFood/Send/Count: 7"),

        Shows<UnionShopPanel>("GetUnionStoreInfoBack", [1111L, 2222L, UnionRanks.Master, 1, Food, 12, 34, 1, Wood, 13, 45],
            "UnionUserDollerCountText: 1,111", "Content/1019/Count: 12", "CostDollerCountText: 34"),
        Shows<UnionShopPanel>("UnionStoreBuyPropBack", [1000L, Food, 11], "UnionUserDollerCountText: 1,000", "Content/1019/Count: 11"),
        Shows<UnionShopPanel>("AddUnionStorePropBack", [2000L, Food, 21, 35], "Content/1019/Count: 21"),

        Shows<UnionMinorPanel>("UnionMinorInfo", [1, 3, UnionMinorDefInfo.Besieged, "Foe", 12, 34, 3600L, 0], "EnmyUnionTroopText: 12", "MyUnionTroopText: 34"),

        Shows<UnionGiftPanel>("GetUnionGiftPanelInfo", [1, 71, GiftData.Normal, "1", "Box", "Words", 3600L, GiftData.Unclaimed, 0, 0], "71/TitleText: Words"),
        Shows<UnionGiftPanel>("UnionGiftReceive", [1, 71, GiftData.Claimed, Food, 5], "71/Prop/1019/Count: 5"));

    [Fact]
    public void Members_and_sciences()
    {
        var science = Data.Instance.unionScienceInfos[0];
        // One object is handed to the panel both alone and inside the list; the test keeps its own
        // reference and so sees the experience of 700 that the answer writes into it.
        var state = new ServerUnionSienceInfo { SienceId = science.Id };
        // Reads the member list at each call and gives null when user 77 isn't in it, so a missing
        // member fails the check instead of throwing.
        static object? RankOfBo() => UnionMebPanel.instance!.unionMebDatas.Find(member => member.userId == 77)?.unionLv;
        // The rank panel is opened with a separate UnionMebData for user 77, yet the change from 4
        // to 3 must reach the entry in the member panel's list. The second DonateScienceBack
        // lowers the fourth field from 6 to 5, which is the count of donations the panel must
        // show.
        Each(
            Opens<UnionMebPanel>(),
            Knows("GetUnionMebInfoBack", [1, 77ul, 4, (short)1, (short)6000, "Bo", 1L, 2L, 3L, 1], RankOfBo, 4),
            () => Open<UnionMebLvSetPanel>(new UnionMebData { userId = 77, unionLv = 4 }),
            Knows("ChangeMebLvBack", [77ul, 3, 4], RankOfBo, 3),

            Opens<UnionDonatePanel>(state, science, new List<ServerUnionSienceInfo> { state }, UnionRanks.Master, science.Id),
            Shows<UnionDonatePanel>("DonateCountBack", [7, 1111L, 2222L, 3333L, 4444L, 5555L], "DonateCountText: 7"),
            Knows("DonateScienceBack", [(int)DonationKind.Resources, science.Id, 700, 6, 1, 100], () => state.SienceExp, 700),
            Shows<UnionDonatePanel>("DonateScienceBack", [(int)DonationKind.Resources, science.Id, 700, 5, 1, 100], "DonateCountText: 5"));
    }
}
