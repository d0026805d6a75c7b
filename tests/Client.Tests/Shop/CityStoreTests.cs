/*
 * Plays a newcomer through the prestige panel, the two city stores, the friendship shop and the
 * merchant, with the client's panels tapped against a game server that runs beside them. A test
 * presses buttons or sends a request directly, then compares what the client holds in Me and shows
 * on its panels with what the server holds in lord. Skip moves the server's clock and Wait lets
 * the client's run, so tests about countdowns need both, in the order given. Amounts build on one
 * another within a test, from the 500 rubies a newcomer starts with.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A newcomer's prestige, the stores of the city and the merchant.</summary>
public sealed class CityStoreTests : FacilityRun
{
    const int Day = 86_400;

    static bool Usable(Node skin, string button) => skin.Need<Button>(button).Interactable;

    /// <summary>
    /// The dot stands for two things to fetch, the sign-in and the free box, so it has to outlast
    /// the first of them. Signing in pays 20 points on the first day and 40 on the second in a row.
    /// </summary>
    [Fact]
    public void Signing_in_and_the_box_put_the_dot_out_until_the_next_day()
    {
        RoundTrip();
        var dot = Hud.VipBtn.Need("RedTip");
        var vip = Open<VIPPanel>();
        Assert.True(dot.Active);
        Press(vip, "Sign/SignBtn");
        Press(vip, "RewardInfo");
        Press(vip, "CloseBtn");
        Assert.True(dot.Active);

        vip = Open<VIPPanel>();
        Press(vip, "Free/GetBtn");
        GetPropPanel.instance!.Close();
        Assert.Equal((20, 7), (Me.VIPExp, Me.CountOf(1019)));
        Press(vip, "CloseBtn");
        Assert.False(dot.Active);
        // Asked past the panel, whose buttons no longer offer it: the server has to refuse a
        // second helping by itself.
        Refused("{已领取}", "CSLogic_ContinuousSign");
        Refused("{已领取}", "CSLogic_ReceiveVipDataInfo");

        // The panel is open before the day turns, so the dot and the box button must come back
        // without reopening it.
        vip = Open<VIPPanel>();
        Skip(Day);
        Assert.True(dot.Active && Usable(vip, "Free/GetBtn"));
        Press(vip, "Sign/SignBtn");
        Press(vip, "RewardInfo");
        Skip(2 * Day);      // a day missed begins the row anew
        Press(vip, "Sign/SignBtn");
        // Day one brings 20 and day two 40. After the missed day the row starts over with 20,
        // which makes 80 and not 120.
        Assert.Equal(20 + 40 + 20, Me.VIPExp);
    }

    [Fact]
    public void Tokens_raise_the_level_which_brings_its_bonus_and_its_gift()
    {
        // Three tokens are used up by two presses, one for a single token and one for the rest.
        // NoProps shows that none is left over.
        server.Game.Do(game => game.Stores.HandOver(lord, 1002, 3));
        var vip = Open<VIPPanel>();
        Press(vip, "Bar/AddBtn");
        var tokens = VIPPropUsingPanel.instance!.skin;
        Press(tokens, "List/Content/1002/UseBtn");
        Press(tokens, "List/Content/1002/MuiltUse/Button");
        Assert.True(tokens.Need("NoProps").Active);
        Press(tokens, "CloseBtn");
        Assert.Equal((1, 2), (Me.VIPLv, server.Game.Bonuses.Percent(lord, BuildingEffect.BuildingSpeed)));

        // One page beyond the reached level can be looked at, but not further, and neither its box
        // nor its gift can be had yet.
        Press(vip, "NextBtn");
        Assert.False(vip.Need("NextBtn").Active || Usable(vip, "Free/GetBtn") || Usable(vip, "Gift/BuyBtn"));
        // Two bonuses are listed for the next level, and only the first is marked as new there.
        Assert.Equal([true, false], vip.Need("Buffs/Content").Children.Where(row => row.Active).Select(row => row.Need("New").Active));
        // Back to the page of level 1, as a gift is sold only on the page of a level that has been
        // reached. It brings 60 rubies, 500 to 560, and can be bought once.
        Press(vip, "LastBtn");
        using var phone = new StandIn();
        Press(vip, "Gift/BuyBtn");
        Press(SelectPayPanel.instance!.skin, "AliPay");
        Assert.Equal((560, false), (Me.Rubine, Usable(vip, "Gift/BuyBtn")));
    }

    /// <summary>Some servers tell the points with each answer.</summary>
    [Fact]
    public void News_of_prestige_leave_the_page_in_view_and_are_no_reason_to_ask()
    {
        isOneSided = true;
        int asked = 0;
        // Replaces the server's answer with one that sends the points along each time. The count
        // of requests serves as the points, so the bar tells which answer was shown last. If the
        // client asked again at news of points, each answer would cause the next request.
        habits.Answer("CSLogic_GetVipDataInfo", (player, _) =>
        {
            asked++;
            player.Send("SCLogic_UpdatePlayerDate", (int)PlayerValue.Vip, asked, 3600, player.VipLevel, 100, 50);
            player.Send("SCLogic_GetVipDataInfo", 0, 0, 4, 1, player.VipLevel);
        });
        var vip = Open<VIPPanel>();
        Press(vip, "NextBtn");
        // One request for opening and one for turning the page. LastBtn is still there, so the
        // news hasn't thrown the view back to the lord's own level.
        Assert.Equal((2, true), (asked, vip.Need("LastBtn").Active));
        Assert.StartsWith("2/", Shown(vip, "Bar/Slider/VIPExpText"));
    }

    [Fact]
    public void Only_a_token_is_bought_as_experience()
    {
        // 1019 is a real item that the client knows, but it isn't a token, so this request must
        // not sell it as experience.
        Refused("{该道具无法购买}", "CSLogic_BuyExp", 1019);
        GameMgr.Ask("CSLogic_BuyExp", 1001);
        RoundTrip();
        // The count stays 0 because a token bought this way is used at once instead of going into
        // the bag.
        Assert.Equal((500 - Function.Instance.GetPropInfo(1001)!.price, 0), (Me.Rubine, Me.CountOf(1001)));
        Assert.True(Me.VIPExp > 0);

        int rubies = lord.Rubine;
        OnServer(game =>
        {
            // The tokens are put into the bag directly, to have something to refuse. Each round
            // then gives exactly the points missing for the next level, until there is no higher
            // one.
            lord.Props = [new(1001, 3)];
            game.Props.Enter(lord);
            while (!game.Lord.HasHighestVip(lord))
                game.Lord.GainVip(lord, Server.Lord.VipNeed(lord) - lord.VipExperience);
        });
        Assert.Equal(Me.VIPUpExp, Me.VIPExp);       // the bar is full
        Refused("{声望已达最高等级}", "CSLogic_BuyExp", 1001);
        Refused("{声望已达最高等级}", "CSLogic_UseProp", 1001, 3);
        // A refusal must take nothing: neither the rubies for the purchase nor the three tokens.
        Assert.Equal((rubies, 3), (lord.Rubine, lord.CountOf(1001)));
    }

    /// <summary>
    /// Both stores answer with the same message, and here both carry the same number, be it 0 or 1.
    /// So the number can't tell them apart, and each list must still land in its own panel.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_server_may_leave_out_which_store_it_answers(int number)
    {
        // Hands the message straight to the client's dispatcher, so no server has a say in its
        // fields.
        static void Answer(params object[] fields) =>
            NetMgr.srvConn.msgDist.DispatchMsgEvent(Server.Tests.TestClient.Message("SCLogic_GetStoreInfoBack", [0ul, .. fields]));

        Panels.OpenPanel<ShopPanel>();
        Answer(number, 1, 1019, 5);
        Assert.Equal(["1019"], ActiveIn(ShopPanel.instance!.skin.Need("ResPropList/Mask/Content")).Select(item => item.Name));
        Panels.OpenPanel<VIPShopPanel>();
        Answer(number, 60L, 1, 1020, 3, 10, 0, "40%");
        Assert.Equal(["1020"], ActiveIn(VIPShopPanel.instance!.skin.Need("Shelf/List/Content")).Select(row => row.Name));
    }

    [Fact]
    public void Both_stores_stay_right_while_both_are_open()
    {
        Panels.OpenPanel<ShopPanel>();
        var vip = Open<VIPShopPanel>();
        const string Row = "Shelf/List/Content/1020";
        Assert.Equal(25, Function.Instance.GetPropInfo(1020)!.price);
        // The first press buys one piece at 15, which is 25 less 40 percent. The button then
        // offers the other 19 of the 20 for 19 * 15 = 285, and 500 - 20 * 15 leaves 200 rubies.
        Press(vip, Row + "/BuyBtn");
        Assert.Equal("285", Shown(vip, "MoreBuyBtnList/MoreBtn2/Cost"));
        Press(vip, "MoreBuyBtnList/MoreBtn2");
        Assert.Equal((20, 200, false), (Me.CountOf(1020), Me.Rubine, Usable(vip, Row + "/BuyBtn")));
        Refused("{已售罄}", "CSLogic_BuyVipStoreProp", 1020, 1);
        Refused("{声望等级不足}", "CSLogic_BuyVipStoreProp", 1201, 1);
        // Neither a negative count nor a huge one may get through: the first could pay the buyer,
        // the second overflow the price.
        Refused("{该道具无法购买}", "CSLogic_BuyVipStoreProp", 1027, -1);
        Refused("{超出可购买数量}", "CSLogic_BuyStoreProp", 1019, int.MaxValue);
        Refused("{该道具无法购买}", "CSLogic_BuyStoreProp", 1010, 1);

        Assert.Contains("color", Shown(vip, "Shelf/List/Content/1201/Level"));      // red until the level is reached
        OnServer(game => game.Lord.GainVip(lord, Server.Lord.VipNeed(lord)));
        Assert.DoesNotContain("color", Shown(vip, "Shelf/List/Content/1201/Level"));

        // The store is asked for two seconds before midnight, so that its countdown is short.
        // After Skip(2) the server has the new day while the panel still shows 0, and only the
        // panel's own request at the end of its countdown brings the 20.
        ShopPanel.instance!.Close();
        Skip(server.Game.Clock.SecondsLeftToday - 2);
        GameMgr.Ask("CSLogic_GetStoreInfo", 2);
        RoundTrip();
        Skip(2);
        Assert.Equal("0", Shown(vip, Row + "/Left"));
        Wait(3);    // its clock runs out, and it asks by itself
        RoundTrip();
        Assert.Equal("20", Shown(vip, Row + "/Left"));

        // The amount is raised on one page and the purchase made on another, for 6 rubies in all.
        var store = Open<ShopPanel>();
        Press(store, "Detail/PlusBtn");
        Press(store, "Pages/SpeedButton");
        Press(store, "Detail/BuyBtn");
        Assert.Equal((22, 194), (Me.CountOf(1200), Me.Rubine));
        Assert.EndsWith("22", Shown(store, "Detail/CountText"));
    }

    [Fact]
    public void A_like_a_day_pays_for_friendship_goods()
    {
        Have(BuildTypeEnum.ShangDian, 3);
        var neighbour = server.Game.Players.Values.First(other => other.IsInvented);
        // The second like falls on the same day as the first and earns nothing, so three requests
        // make two praises of 10 points each.
        foreach (int wait in (int[])[0, 0, Day])
        {
            Skip(wait);
            GameMgr.AskAbout("CSLogic_AddActive", neighbour.Id);
            RoundTrip();
        }
        Assert.Equal((20, 2), (lord.FriendshipPoints, server.Game.Neighbours.PraisesOf(neighbour).Count));

        var shop = Open<FriendShopPanel>();
        Assert.Equal(7, shop.Need("PropList/Content").Children.Count(row => row.Active));
        // A piece costs 2 points. The first leaves 18, enough for nine more, hence x9. Ten bought
        // on top of the five already owned make 15, and 10 of the day's 20 remain.
        Press(shop, "PropList/Content/1019/BuyBtn");
        Assert.Equal("x9", Shown(shop, "MoreBuy/MoreBuyBtn/Text"));
        Press(shop, "MoreBuy/MoreBuyBtn");
        Assert.Equal((0, 15), (lord.FriendshipPoints, Me.CountOf(1019)));
        Assert.EndsWith("10/20", Shown(shop, "PropList/Content/1019/Line"));
        Refused("{友情点不足}", "CSLogic_BuyFriendStoreProp", 1019, 1);
        Ask("CSLogic_GetFriendStoreProp");      // as who opens it again
        Assert.EndsWith("10/20", Shown(shop, "PropList/Content/1019/Line"));
        Skip(Day);
        Assert.EndsWith("20/20", Shown(shop, "PropList/Content/1019/Line"));
    }

    [Fact]
    public void The_merchant_sells_each_lot_once_leaves_and_is_met_at_his_return()
    {
        isOneSided = true;
        Have(BuildTypeEnum.YiZhan, 1);
        // Enough of all four currencies for any lot. Their sum, 1,890,900, lets the price be
        // checked below without knowing which one the lot is paid in.
        server.Game.Do(_ => (lord.Food, lord.Wood, lord.Gold, lord.Rubine) = (900_000, 900_000, 90_000, 900));
        var stage = Open<StagePanel>();
        var lot = lord.MerchantVisit!.Stock[0];
        // The percentage is signed and added to 100: at -20%, four pieces of 25 cost 25 * 4 * 80 /
        // 100 = 80. Dividing comes last, so whole numbers lose as little as possible.
        Assert.All(lord.MerchantVisit.Stock.Where(other => other.Type_ == PropIds.Rubies), other => Assert.Equal(
            server.Game.Tables.PropInfoDic[other.PropId].price * other.PropNum * (100 + int.Parse(other.val.TrimEnd('%'))) / 100, other.BuyPrice));
        int before = Me.CountOf(lot.PropId);
        Press(stage, $"Lines/1/Offers/Content/{lot.Id}/BuyBtn");
        Assert.Equal((before + lot.PropNum, true), (Me.CountOf(lot.PropId), GameMgr.Instance.IsShowStage));
        Assert.Equal(1_890_900 - lot.BuyPrice, lord.Food + lord.Wood + lord.Gold + lord.Rubine);
        Refused("{已售罄}", "CSLogic_StageBuyProp", 1, lot.Id);
        // One unsold lot for each remaining currency. The list is fixed beforehand, since buying
        // changes IsBuy, by which it is chosen.
        foreach (var other in lord.MerchantVisit.Stock.Where(other => other.IsBuy == 0).DistinctBy(other => other.Type_).ToList())
        {
            // Each currency has its own picture.
            Press(stage, $"Lines/{other.type_Prop}/Offers/Content/{other.Id}/BuyBtn");
            Assert.Equal(1, other.IsBuy);
        }

        // The first refresh is free, a repeated request for a free one costs nothing, and only the
        // next press is paid for: 20 rubies in all.
        int rubies = lord.Rubine;
        Press(stage, "FlushBtn");
        GameMgr.Ask("CSLogic_FlushStageInfo", StoreRules.FreeRefresh);      // a late second tap
        Refused("{该道具无法购买}", "CSLogic_StageBuyProp", 1, lot.Id + 1);
        Press(stage, "FlushBtn");
        Assert.Equal(rubies - 20, Me.Rubine);

        Press(stage, "CloseBtn");
        // Two seconds before he leaves. The client's countdown runs out during Wait(3), and the
        // panel closes by itself.
        Skip(Server.Merchant.Stay.TotalSeconds - 2);
        Open<StagePanel>();
        Wait(3);
        Assert.Null(StagePanel.instance);
        // Stay less two seconds plus the whole absence ends two seconds before his return, as the
        // three seconds of Wait passed only for the client.
        Skip(Server.Merchant.Absence.TotalSeconds);
        stage = Open<StagePanel>();
        Assert.True(stage.Need("Away").Active && !GameMgr.Instance.IsShowStage);
        Assert.EndsWith("00:00:02", Shown(stage, "TimeText"));
        Push("UntilTheNextRefresh", 2L);
        Push("GetStageInfo", 0L);       // in this order, too, his return is waited for
        // The server has to reach his return before the client's countdown ends, or its request
        // would still find him away.
        Skip(2);
        Wait(3);
        RoundTrip();
        Assert.True(stage.Need("Lines/3").Active && GameMgr.Instance.IsShowStage);
    }
}
