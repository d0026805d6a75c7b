/*
 * Plays a newcomer through the pages of the recharge shop: rubies, gifts, month card, fund, pass
 * and the gifts for a new hall level. Most tests open a page with Visit and buy or collect with
 * Take, whose result is the change in the client's rubies, while Refused sends a request past the
 * buttons to see that the server says no. RaiseHall gives the hall level that some offers depend
 * on. Skip moves the server's days on, and Wait lets the client's clock run.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A newcomer in the recharge shop.</summary>
public sealed class RechargeTests : FacilityRun
{
    const int Day = 86_400;
    const string Tracks = "CZDMXPage/CZDMXRewardPage";

    static Node Shop => Shop_MoneyPanel.instance!.skin;
    static bool Usable(string button) => Shop.Need<Button>(button).Interactable;

    /// <summary>
    /// Closes a shop that is still open first, so that each visit starts from a newly opened panel.
    /// </summary>
    void Visit(int page)
    {
        Shop_MoneyPanel.instance?.Close();
        Open<Shop_MoneyPanel>(page);
        Shop_MoneyPanel.instance!.BtnChangeBtn(page);
    }

    /// <summary>Presses a button, pays if that is asked for, and returns the rubies that it brought.</summary>
    int Take(string button, Node? skin = null)
    {
        // Stays until the method returns, so it is there for the whole payment, answer included.
        using var phone = new StandIn();
        int before = Me.Rubine;
        Wait(0.6f);
        Press(skin ?? Shop, button);
        // Only what costs money asks how to pay. Free rewards and purchases in rubies pass this
        // by.
        if (SelectPayPanel.instance is { } choice)
            Press(choice.skin, "AliPay");
        GetPropPanel.instance?.Close();
        RoundTrip();
        // Negative when the button costs rubies: a level of the pass gives -150.
        return Me.Rubine - before;
    }

    /// <summary>
    /// Sets the level on the server without cost or building time, and tells the client, which
    /// wouldn't learn of it otherwise.
    /// </summary>
    void RaiseHall(int level)
    {
        server.Game.Do(game =>
        {
            var hall = lord.Buildings.Find(building => building.Type == Server.Buildings.Hall)!;
            hall.Level = level;
            game.Buildings.SendState(lord, hall);
        });
        Pass(2);
    }

    [Fact]
    public void Paying_brings_the_bonus_the_first_reward_and_the_tiers()
    {
        Open<Shop_MoneyPanel>(7);
        Assert.True(Shop.Need("SCLBPage/Speech").Visible);
        Assert.NotNull(Shop.Find("SCLBPage/Shelf/Goods/Content/1411"));
        Refused("{未达成}", "CSLogic_RecvFirstCharge");
        Visit(1);
        // The same goods twice, pressed from left to right: the first purchase brings an extra
        // that the second doesn't, 120 against 78 rubies.
        Assert.Equal((120, 78), (Take("SJSCPage/Content/1/BuyBtn"), Take("SJSCPage/Content/1/BuyBtn")));
        Press(Shop, "Tabs/SCLBBtn");
        // The first reward, refused above, can be fetched once something has been paid. The shop
        // then turns to the page of the tiers by itself.
        Assert.Equal(60, Take("SCLBPage/GetBtn"));
        Assert.True(Shop.Need("ActivePage").Active);
        Assert.Contains(">180<", Shown(Shop, "ActivePage/Line"));
        // Two small purchases don't reach the lowest tier yet. The larger one below does, and its
        // reward is two pieces of 1411.
        Refused("{未达成}", "CSLogic_GetLCActiveAward");

        Press(Shop, "Tabs/SJSCBtn");
        Take("SJSCPage/Content/2/BuyBtn");
        int orders = Me.CountOf(1411);
        Take("ActivePage/GetBtn");
        Assert.Equal(orders + 2, Me.CountOf(1411));
        Assert.Equal($"{lord.Rubine:N0}", Shown(Shop, "Rubies/Text"));

        Press(Shop, "Tabs/SJSCBtn");
        Take("SJSCPage/Content/4/BuyBtn");
        Assert.True(Shop.Need("ActivePage").Active);
        Assert.True(Usable("ActivePage/GetBtn") && Shop.Need("Tabs/ActiveBtn/RedTip").Active);
    }

    [Fact]
    public void Gifts_sell_out_and_come_again_while_the_shop_is_open()
    {
        Visit(5);
        Take("DayGiftPage/FreeBox/GetBtn");
        Press(Shop, "Tabs/GiftBtn");    // in the middle of its opening
        // The reward comes up only after Take has looked for it, so it has to be tapped away here
        // before the next purchase.
        Wait(1);
        Press(GetPropPanel.instance!.skin);
        Take("GiftPage/List/Content/5_1_1/BuyBtn");
        // 500 and 30 from the free gift. With the box fetched as well, nothing free is left and
        // the dot goes out.
        Assert.Equal(530, Me.Rubine);
        Assert.False(Hud.ActiveBtn.Need("RedTip").Active);
        Refused("{已领取}", "CSLogic_GetFreeGift");
        Refused("{已领取}", "CSLogic_GetDayFreeBox");
        Visit(5);
        Assert.Equal(30, Take("DayGiftPage/DayGift2/BuyBtn"));
        Assert.False(Usable("DayGiftPage/DayGift2/BuyBtn"));

        // A week brings back the daily offers and the weekly one alike, and the shop isn't
        // reopened before its buttons are checked.
        Skip(7 * Day);
        Assert.All(["DayGiftPage/DayGift2/BuyBtn", "DayGiftPage/FreeBox/GetBtn", "GiftPage/List/Content/5_1_1/BuyBtn"], button => Assert.True(Usable(button)));
        Assert.True(Hud.ActiveBtn.Need("RedTip").Active);
    }

    [Fact]
    public void A_free_box_that_was_refused_still_waits()
    {
        // The server answers with a tip only and says nothing about the box. The button, locked by
        // the tap, must therefore become usable again after a while by itself, or the box would be
        // lost to the player.
        habits.Answer("CSLogic_GetDayFreeBox", (player, _) => player.Tip("{背包已满}"));
        Visit(5);
        Press(Shop, "DayGiftPage/FreeBox/GetBtn");
        Assert.False(Usable("DayGiftPage/FreeBox/GetBtn"));
        Wait(2);
        Assert.True(Usable("DayGiftPage/FreeBox/GetBtn"));
    }

    [Fact]
    public void A_weekly_pack_is_sold_up_to_its_limit_even_if_the_program_ends_before_the_answer()
    {
        const string Pack = "GiftPage/List/Content/5_1_2";
        Visit(7);
        Assert.Equal(60, Take(Pack + "/BuyBtn"));
        Press(Shop, "Tabs/GiftBtn");
        Press(Shop, Pack + "/BuyBtn");
        // From here on the client hears nothing. The server books the purchase, 560 + 60 = 620,
        // and the program ends before the answer is seen, so everything checked afterwards comes
        // from the new login.
        game.HoldsReplies = true;
        Tap(SelectPayPanel.instance!.skin.Need("AliPay"));
        Until(() => lord.Rubine == 620);
        Restart();

        Visit(7);
        Assert.Equal((620, 4), (Me.Rubine, Me.CountOf(1021)));
        Assert.EndsWith("(2 / 3)", Shown(Shop, Pack + "/Limit"));
        Take(Pack + "/BuyBtn");
        Assert.False(Usable(Pack + "/BuyBtn"));
        // The pack's name 5_1_2 returns as the last three numbers of the request.
        Refused("{已售罄}", "CSLogic_BuyGift", 1, 5, 1, 2);
    }

    [Fact]
    public void Replies_before_the_pass_change_only_its_header_and_dots()
    {
        // Another page is in view, so the messages about the pass arrive unasked, before its own
        // page has been visited.
        Visit(1);
        OnServer(_ =>
        {
            lord.Send("SCLogic_FeatRecvReward");
            lord.Send("SCLogic_FeatRecvTask", 99);
            lord.Send("SCLogic_FeatBuyExp", 4, 30, 100);
            lord.Send("SCLogic_AdventuresUpGrade");
        });
        // Taken from the last two numbers of SCLogic_FeatBuyExp.
        Assert.Equal("30/100", Shown(Shop, "CZDMXPage/Bar/CZDMXExp"));
        Assert.True(Shop.Need($"{Tracks}/CZDMXGetAllBtn/RedTip").Active);
    }

    /// <summary>
    /// Each row is turned down for a newcomer, and the tip has to name the right reason: not sold,
    /// withdrawn, too little prestige, or a town hall that is too low.
    /// </summary>
    [Theory]
    [InlineData(2, 1, "{该道具无法购买}")]
    [InlineData(5, 1, "{该道具无法购买}")]
    [InlineData(6, 5, "{该商品已下架}")]
    [InlineData(7, 1, "{声望等级不足}")]
    [InlineData(9, 1, "{需要} {市政厅} {等级}13")]
    public void What_is_not_for_sale_is_refused(int kind, int id, string tip) => Refused(tip, "CSLogic_BuyGift", 1, kind, 1, id);

    [Fact]
    public void A_month_card_pays_thirty_days_whether_the_lord_comes_or_not_and_one_more_thirty_more()
    {
        Visit(4);
        // 300 at once and 100 a day for thirty days.
        Assert.Contains("3,300", Shown(Shop, "CardPage/PTMonthCard/Total"));
        Assert.Equal(300, Take("CardPage/PTMonthCard/BuyBtn"));
        Skip(2 * Day);
        // 500 + 300 + 2 * 100, with 28 of the 30 days left.
        Assert.Equal((1000, "28"), (Me.Rubine, Shown(Shop, "CardPage/PTMonthCard/Days/Val")));
        Visit(4);
        Take("CardPage/PTMonthCard/BuyBtn");
        // The second card adds its thirty days to the 28 that remain instead of replacing them.
        Assert.Equal("58", Shown(Shop, "CardPage/PTMonthCard/Days/Val"));
        Restart();
        // Longer than the 58 days left. The total shows that each day was paid and that nothing
        // came after the last one: two cards at 3,300 on top of the first 500.
        Skip(80 * Day);
        Assert.Equal(500 + 2 * 3300, Me.Rubine);
    }

    [Fact]
    public void The_fund_pays_each_level_once_and_a_second_reply_doubles_nothing()
    {
        // Level 4 is enough for the first two rows of the fund, but not for the third. Without the
        // fund itself even the first row is refused.
        RaiseHall(4);
        Visit(2);
        Refused("{未达成}", "CSLogic_RecvGrowthFund", 1);
        // Asks for the shop's data a second time. A list that was added to instead of filled anew
        // would show more than nine rows.
        GameMgr.Ask("CSLogic_ShopMoneyInfo");
        RoundTrip();
        Press(Shop, "Tabs/CZJJBtn");
        Assert.Equal(9, Shop.Need("CZJJPage/List/Content").Children.Count(row => row.Active));
        Assert.Equal(980, Take("CZJJPage/BuyBtn"));
        Assert.True(Shop.Need("Tabs/CZJJBtn/RedTip").Active);
        Press(Shop, "Tabs/CZJJBtn");
        Assert.Equal(300, Take("CZJJPage/List/Content/2/GetBtn"));
        // The first row still waits, the second has been taken, and the third isn't reached.
        Assert.Equal([true, false, false], Enumerable.Range(1, 3).Select(row => Usable($"CZJJPage/List/Content/{row}/GetBtn")));
        Refused("{已领取}", "CSLogic_RecvGrowthFund", 2);
        Refused("{已售罄}", "CSLogic_BuyGift", 1, 4, 1, 1);
    }

    [Fact]
    public void The_pass_counts_deeds_pays_both_tracks_and_mails_what_was_left()
    {
        // One deed is done before the hall reaches 13 and one after it. Task 12 can be fetched
        // afterwards, while 14 is still refused.
        server.Game.Do(game => game.Tasks.Did(lord, "gather", 50));
        RaiseHall(13);
        server.Game.Do(game => game.Tasks.Did(lord, "train_1", 3000));
        Visit(8);
        Refused("{未达成}", "CSLogic_FeatRecvTask", 14);
        Press(Shop, "CZDMXPage/Views/CZDMXWeekBtn");
        Take("CZDMXPage/CZDMXMissionPage/List/Content/12/GetBtn");
        Assert.Null(Shop.Find("CZDMXPage/CZDMXMissionPage/List/Content/12"));
        Refused("{已领取}", "CSLogic_FeatRecvTask", 12);
        Press(Shop, "CZDMXPage/Views/CZDMXRewardBtn");
        // The normal track holds no rubies so far. Once the upper track is unlocked, the same
        // button brings 100.
        Assert.Equal(0, Take($"{Tracks}/CZDMXGetAllBtn"));
        Assert.True(Shop.Need($"{Tracks}/List/Content/2/Normal/Lock").Active);

        // Only opens the page on which the upper track is sold, so there is no amount to check.
        Take($"{Tracks}/Upper/UnlockBtn");
        Assert.Equal(680, Take("CZDMXBuyMXUpGradePage/CZDMXUpGradeBtn"));
        Assert.Equal(100, Take($"{Tracks}/CZDMXGetAllBtn"));
        // A level bought for 150 rubies. Its rewards are left lying on purpose, for the mail
        // below.
        Assert.Equal(-150, Take("CZDMXPage/CZDMXBuyLevelBtn"));
        Assert.True(Shop.Need($"{Tracks}/List/Content/3/Up/Show").Active);

        // The pass ends, and what wasn't fetched comes in a single mail. The unlock button is
        // back, as the upper track has to be bought anew for the next pass.
        Skip(30 * Day);
        Assert.Equal([1028, 6, 1418], lord.Mails.Single(mail => mail.Text == "{mail.pass}").Gift.Select(prop => prop.PropId));
        Assert.True(Shop.Need($"{Tracks}/Upper/UnlockBtn").Active);
    }

    [Fact]
    public void A_new_level_brings_a_gift_until_it_is_bought_or_its_time_is_up()
    {
        // The gift for level 2 lasts six hours and has five seconds left when the one for level 25
        // arrives. The main screen then counts down the newer one, 05:59, and not the five
        // seconds.
        RaiseHall(2);
        Skip(6 * 3600 - 5);
        RaiseHall(25);
        Assert.True(Hud.LimitGiftBtn.Need("RedTip").Visible);
        Assert.StartsWith("05:59", Shown(Hud.LimitGiftBtn, "TimeText"));
        var gifts = Open<LimitTimeGiftPanel>();
        // Both clocks pass the end of the older gift, the client's first and then the server's.
        // Its row must go while the newer one stays.
        Wait(5);
        Skip(5);
        Assert.Null(gifts.Find("List/Content/6_1_2"));
        Assert.Equal("47,280", Shown(gifts, "List/Content/6_1_25/Worth/Value"));
        Assert.Equal(1980, Take("List/Content/6_1_25/BuyBtn", gifts));
        Assert.False(gifts.Need<Button>("List/Content/6_1_25/BuyBtn").Interactable);
        // With one gift expired and the other bought there is nothing left to offer, so the button
        // leaves the main screen.
        Assert.False(Hud.LimitGiftBtn.Active);
    }
}
