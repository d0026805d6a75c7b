/*
 * Feeds hand-written server answers to the shop, VIP and recharge screens and compares named
 * nodes, or the calls made to the phone, with what the fields should give. Each check names an
 * answer, its fields in order and the expected result. The checks in one list share their panels,
 * so a later answer may add to what an earlier one left there, and their order matters.
 * Expectations that depend on a live panel or a recorded call are passed as functions.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What the game servers answer to the shops: each answer's fields, in their order.</summary>
public sealed class ShopAnswerTests : AnswerRun
{
    /// <summary>
    /// Both ids stand as fields in the answers and again, spelled out, in node paths such as
    /// "1019/Line". Changing a constant means changing those strings as well.
    /// </summary>
    const int Food = 1019, Wood = 1026;

    /// <summary>
    /// A purchase answer brings only what changed: after 12/34 for Food, BuyFriendStorePropBack
    /// sends 11 and the line must read 11/34, so the 34 has to survive from the answer before.
    /// Times arrive as seconds: 100 becomes 00:01:40 and 7 becomes 00:00:07.
    /// </summary>
    [Fact]
    public void Stores() => Each(
        Shows<FriendShopPanel>("GetFriendStorePropBack", [7777, 3600L, 1, Food, 12, 34, 56], "FriendCountText: 7,777", "1019/Line: 12/34", "1019/BuyBtn/Price/Cost: 56"),
        Shows<FriendShopPanel>("BuyFriendStorePropBack", [Food, 11, 6666], "1019/Line: 11/34", "FriendCountText: 6,666"),

        Shows<ShopPanel>("GetStoreInfoBack", [(int)StoreKind.Props, 1, Food, 34], "Detail/Title: 粮食", "Detail/BuyBtn/Price/Cost: 34"),
        Shows<VIPShopPanel>("GetStoreInfoBack", [(int)StoreKind.Vip, 3600L, 1, Wood, 12, 34, 6, "5"], "1026/Left: 12", "1026/BuyBtn/Price/Cost: 34", "1026/Level: 6", "1026/Tag/Text: 5"),
        Shows<VIPShopPanel>("BuyVipStorePropBack", [Wood, 11], "1026/Left: 11"),

        Shows<StagePanel>("GetStageInfo", [100L, 77, "again", StoreRules.FreeRefresh, 1, 2, 1, 101, Food, 13, PropIds.Rubies, 15, "sale", 0],
            "TimeText: 00:01:40", "FlushBtn/Price/Cost: 77", "FlushNum: again", "FlushBtn/Text: 免费", "Lines/2/Offers/Content/101/BuyBtn/Price/Cost: 15"),

        Shows<VIPPanel>("ContinuousSign", [1001, 2002, 3, 44, 55, 0, 7], "VIPExpText: 1,001/2,002", "Sign/Days: 3", "Sign/Today: 44", "Sign/SignBtn/Time: 00:00:07"),
        Knows("ContinuousSign", [1001, 2002, 3, 44, 55, 1, 7], () => VIPPanel.instance!.skin.Need("Sign/SignBtn/Time").Active, true),
        Shows<VIPPanel>("GetVipDataInfo", [(int)VipBoxState.Open, (int)VipBoxState.Taken, 7, 1, 1], "Free/GetBtn/Text: 领取", "Gift/BuyBtn/Text: 已售罄"),
        Knows("ReceiveVipDataInfo", [Player.Instance.VIPLv, (int)VipBoxState.Taken], () => VIPPanel.instance!.skin.Need("Free/GetBtn/Time").Active, true));

    /// <summary>
    /// DayGiftBack comes twice with different flags, to tie each flag to its own box: 1, 1, 0, 0
    /// marks the free box and the first gift, while 0, 0, 1, 0 must free both again and mark the
    /// second gift alone. In the same way RecvGrowthFund turns row 3, which GrowthFund has just
    /// left unreached, into a claimed one.
    /// </summary>
    [Fact]
    public void Recharge()
    {
        // A function and not a node, because the panel need not exist while the list of checks is
        // being built; Opens, the first check, has to run before it is called.
        static Node Shop() => Shop_MoneyPanel.instance!.skin;
        Each(
            Opens<Shop_MoneyPanel>(1),
            Lights(Shop, "RedTipInfoBack", [], "GiftBtn/RedTip", "DayGift/RedTip", "CZJJBtn/RedTip", "CZDMXBtn/RedTip"),
            Shows<Shop_MoneyPanel>("RubineInfo", [1, 3, 1, 2, 1], "SJSCPage/Content/2/Title: 300", "SJSCPage/Content/2/Tag/Text: +100%"),
            Shows<Shop_MoneyPanel>("GiftInfoBack", [3600L, 1, 5, 1, 2, 1], "GiftPage/Time: 01:00:00", "5_1_2/Limit: (1 / 3)"),
            Shows<Shop_MoneyPanel>("CardInfoBack", [1, 20, 300, 4, 50, 600],
                "PTMonthCard/Days/Val: 1", "PTMonthCard/Tip1: 20", "PTMonthCard/Tip2: 300", "HHMonthCard/Days/Val: 4", "HHMonthCard/Tip1: 50", "HHMonthCard/Tip2: 600"),
            Shows<Shop_MoneyPanel>("DayGiftBack", [1, 1, 0, 0],
                "FreeBox/GetBtn/Text: 已领取", "DayGift1/BuyBtn/Text: 已售罄", "DayGift2/BuyBtn/Text: 购买", "DayGift3/BuyBtn/Text: 购买"),
            Shows<Shop_MoneyPanel>("DayGiftBack", [0, 0, 1, 0],
                "FreeBox/GetBtn/Text: {领取}", "DayGift1/BuyBtn/Text: 购买", "DayGift2/BuyBtn/Text: 已售罄", "DayGift3/BuyBtn/Text: 购买"),

            Shows<Shop_MoneyPanel>("GrowthFund", [4, 1, 1, 77, 0, 1, 3, "need", "reward", 2], "CZJJPage/BuyBtn/Text: 77", "3/Des: need", "3/Reward: reward", "3/GetBtn/Text: 未达成"),
            Shows<Shop_MoneyPanel>("RecvGrowthFund", [1, 3, 1], "3/GetBtn/Text: 已领取"),

            Shows<Shop_MoneyPanel>("GetFirstchargeInfo", [1, 2, 1, 1, 1, 222, 333, 1, Food, 5], "ActivePage/Line: 222", "ActivePage/Worth: 333", "Goods/Content/1019/Count: 5"),
            Shows<Shop_MoneyPanel>("RecvFirstChargeReward", [1, 2, 444, 555, 1, Food, 5], "ActivePage/Line: 444", "ActivePage/Worth: 555"),
            Shows<Shop_MoneyPanel>("GetLCActiveAwardBack", [1, 666, 777, 1, Food, 5], "ActivePage/Line: 666", "ActivePage/Worth: 777"),

            Shows<Shop_MoneyPanel>("GetFeatInfo", [3600L, 7, 80, 9, 100, 0, "", 1, 1, 0, 1, 1, Food, 5, 1, Wood, 6, 1, 99, 3, "Hunt", 11, 12, 13, 1, 0],
                "CZDMXLv: 7", "CZDMXExp: 80/100", "1/Normal/Prop/Content/1019/Count: 5", "1/Up/Prop/Content/1026/Count: 6"),
            Shows<Shop_MoneyPanel>("FeatBuyExp", [8, 81, 101], "CZDMXLv: 8", "CZDMXExp: 81/101"),
            Shows<Shop_MoneyPanel>("FeatUpGrade", [11, 1, Food, 5, 4, 1, 1, 98], "Goods/Content/6/Count: 11", "Goods/Content/1019/Count: 5", "CZDMXUpGradeBtn/Text: 98"));
    }

    /// <summary>An order comes before its offer, but the stores want the offer first.</summary>
    [Fact]
    public void Payments()
    {
        // Records what the client asks of the phone; Told reads its Calls, so it has to be in
        // place before the first payment answer.
        using var phone = new StandIn { IsSilent = true };
        var managers = Stage.Find("Managers")!;
        managers.Add<ThirdPartyMgr>();
        managers.Add<ZoqSdkMgr>();
        stage.Advance();
        // Looks at the latest call only and keeps its strings and ints, so arguments of other
        // types don't count. For "order", "offer", "more" it gives "offer order" where the third
        // field isn't passed on.
        object Told() => string.Join(' ', phone.Calls[^1].Arguments.Where(argument => argument is string or int));
        // The swap isn't general: HuaweiPayConsume passes its fields on as they come, while
        // ZoqConsume turns its two round.
        Each(
            Knows("GooglePay", ["order", "offer", "more"], Told, "offer order"),
            Knows("HuaWeiPay", ["order", "offer", "more"], Told, "offer order"),
            Knows("SanXingPay", ["order", "offer", "more"], Told, "offer order"),
            Knows("ZoqPay", ["order", "offer", "more"], Told, "offer order more"),
            Knows("HuaweiPayConsume", ["token", "offer", 7], Told, "token offer 7"),
            Knows("ZoqConsume", ["token", "purchase"], Told, "purchase token"));
    }
}
