/*
 * Plays the screens of a union's wealth (science tree, donations, warehouse, gifts and shop)
 * against a running server, then compares what the panels show with what the server holds. The
 * constructor founds a union for the lord, fills the treasury and opens the union hall, and each
 * test goes on from there. Buttons are found by their node paths and pressed as a player would.
 * Where a test needs a state the client has not been told of, it changes the server's game
 * directly, so that the refusal or the late news has to come over the connection.
 */
using Marrowgate.Engine;
using Marrowgate.Shared;

namespace Marrowgate.Client.Tests;

/// <summary>A founder who is alone, so that nobody else donates or researches.</summary>
public sealed class UnionWealthTests : UnionRun
{
    const int Help = 5011, Fields = 5021, Drums = 6011;

    public UnionWealthTests()
    {
        // The union and the resources must exist before the hall is opened, because the screens
        // are filled from what the server holds at that time.
        server.Game.Do(game =>
        {
            game.Unions.Found(lord, "Hearthstead").NeedsApplication = true;
            game.Treasury.Gain(lord, new Server.Cost(50_000, 50_000, 50_000, 50_000));
        });
        OpenUnion();
    }

    static Node Tree => UnionSiencePanel.instance!.skin.Need("BackImg");
    static Node Science => UnionDonatePanel.instance!.skin.Need("BackImg/Right");
    static Node Gifts => UnionGiftPanel.instance!.skin.Need("BackImg");
    static Node Shop => UnionShopPanel.instance!.skin.Need("BackImg");

    /// <summary>
    /// The row comes from the middle digits of the id: 5021 / 10 is 502, and 502 % 100 gives Row2,
    /// while 5011 and 6011 both lie in a Row1.
    /// </summary>
    static Node Item(int id) => Tree.Need($"SienceList/Mask/SienceListContent/RowLineContent/Row{id / 10 % 100}/Sience_{id}");
    void CloseScience() => Tap(UnionDonatePanel.instance!.skin.Need("BackImg/BackBtn"));

    /// <summary>
    /// Needs the hall in front, and leaves the donation panel open on the science.
    /// </summary>
    void OpenScience(int id)
    {
        PressInHall("UnionScienceBtn");
        Press(Item(id).Need("BtnMask"));
    }

    /// <summary>
    /// Follows one science from the first donation to its effect, with the panel closed halfway and
    /// the client restarted during the research.
    /// </summary>
    [Fact]
    public void A_science_is_filled_researched_and_raises_the_harvest()
    {
        // Fields stays locked until Help has a level. The harvest is read after this, so that the
        // later difference comes from Fields alone.
        server.Game.Do(_ => Mine.Sciences[Help] = new() { Level = 1 });
        var harvest = server.Game.Bonuses.Percent(lord, BuildingEffect.Food);
        OpenScience(Fields);
        Press(Science.Need("Donate/DonateSourceBtn"));
        var several = Science.Need("Donate/DonateSourceMutil/DonaeSourceMutilBtn");
        // The second button offers as many donations as whole hundreds are missing from 1100. If
        // the first one gave 100 points, that is (1100 - 100) / 100, so x10. The count is worked
        // out from the actual points because a donation may give more.
        Assert.Equal($"x{(1100 - Mine.PointsOf(Fields)) / 100}", Read(several, "Text"));
        Press(several);

        // Closed while the marks fly.
        CloseScience();
        // A full science that waits for its research is marked both on its own item and on the
        // button of its branch.
        Assert.True(Item(Fields).Need("RedTip").Active && Tree.Need("LeftFun/DevelopBtn/RedTip").Active);
        server.Game.Do(_ => Mine.Store(1, 5000));      // luck may have filled it with few donations
        Press(Item(Fields).Need("BtnMask"));
        // Taken just before the research starts, so that the differences below are its price
        // alone: 4400 food from the stores and 550 union points.
        var (food, points) = (Mine.Stored(1), Mine.Points);
        Press(Science.Need("Research/ResearchBtn"));
        Assert.Equal((food - 4400, points - 550), (Mine.Stored(1), Mine.Points));
        Assert.True(Science.Need("ResearchIng").Active);
        // The mark means that something can be started, so it has to go out as soon as the
        // research runs.
        Assert.False(Item(Fields).Need("RedTip").Active);

        CloseScience();
        Assert.Equal("00:40:00", Read(Tree, "LvUping/LvUpTimeTickText"));
        // Turns between the two branches six times, half a second each, and ends on the branch it
        // began with. Three seconds bring 2400 down to 2397 at most. A countdown started anew by
        // each turn would run several times too fast and fall below the range.
        for (var turn = 0; turn < 6; turn++)
        {
            Tap(Tree.Need(turn % 2 == 0 ? "LeftFun/WarBtn" : "LeftFun/DevelopBtn"));
            Wait(0.5f);
        }
        Assert.InRange(TimeSpan.Parse(Read(Tree, "LvUping/LvUpTimeTickText")).TotalSeconds, 2390, 2397);

        // The rest of the research has to be known to a client that starts afresh, with nothing
        // left in its memory.
        Restart();
        OpenUnion();
        OpenScience(Fields);
        // One second more than the forty minutes, with the panel of this very science open.
        Pass(2401);
        Wait(1);
        RoundTrip();
        // The end of the research closes the panel by itself, and the tree behind it already shows
        // the new level.
        Assert.Null(UnionDonatePanel.instance);
        Assert.False(Tree.Need("LvUping").Active);
        Assert.Equal("1 / 10", Read(Item(Fields), "Progress/ProgressText"));
        Assert.Equal(harvest + 1, server.Game.Bonuses.Percent(lord, BuildingEffect.Food));
        // The finished research has also brought the lord exactly one ordinary gift.
        Assert.Single(lord.UnionGifts, gift => gift.Kind == GiftData.Normal);
    }

    /// <summary>
    /// Covers two answers that could upset the open panel: a refusal, and news about a science
    /// other than the one on show.
    /// </summary>
    [Fact]
    public void A_refused_donation_frees_the_buttons_and_a_late_answer_leaves_the_science_on_show()
    {
        isOneSided = true;
        OpenScience(Help);
        Press(Science.Need("Donate/DonateRedStoneBtn"));
        // A donation of red stones is paid from the lord's own and uses none of the twenty
        // donations of the day.
        Assert.Equal((470, 20), (lord.Rubine, server.Game.UnionDonations.Left(lord)));
        Assert.Equal("300", Shown(Science, "Donate/DonateRedStoneMutil/DonaeRedStoneMutilBtn/Cost"));
        // Emptied on the server only. The client still believes in the 470, lets the button be
        // pressed and has to cope with the refusal.
        server.Game.Do(_ => lord.Rubine = 0);
        Press(Science.Need("Donate/DonateRedStoneMutil/DonaeRedStoneMutilBtn"));
        AssertTold("{红宝石不足}");
        // The buttons are locked while an answer is awaited, and a refusal has to unlock them just
        // as a success does.
        Assert.True(Science.Need<Button>("Donate/DonateRedStoneBtn").Interactable);

        // An answer that names Drums while Help is on show. If the panel took over its science,
        // the next press would donate to Drums.
        Push("DonateScienceBack", 1, Drums, 700, 19, 1, 100);
        Wait(2);
        var before = Mine.PointsOf(Help);
        Press(Science.Need("Donate/DonateSourceBtn"));
        Assert.True(Mine.PointsOf(Help) > before);
        Assert.Equal(0, Mine.PointsOf(Drums));
    }

    /// <summary>
    /// Help has no level here, so Fields shows its single unmet condition in place of the
    /// donations, with a button that leads there.
    /// </summary>
    [Fact]
    public void A_locked_science_leads_to_what_it_needs_and_that_becomes_the_main_one()
    {
        OpenScience(Fields);
        Press(ActiveIn(Science.Need("GotoSeince/ConditionList/ConditionListContent")).Single().Need("GotoBtn"));
        Assert.True(Science.Need("Donate").Active);
        // The button works as a switch: the first press makes Help the main science, the second
        // sets it back to 0, which stands for none. It lies beside the right half of the panel,
        // hence the step up to the parent.
        Press(Science.Parent!.Need("Left/MainSienceBtn"));
        Assert.Equal(Help, Mine.MainScience);
        Assert.True(Item(Help).Need("Suggest").Active);
        Press(Science.Parent.Need("Left/MainSienceBtn"));
        Assert.Equal(0, Mine.MainScience);
    }

    /// <summary>
    /// Both changes are made on the server while the tree is already open, so the client can learn
    /// of them only from messages.
    /// </summary>
    [Fact]
    public void An_open_tree_keeps_up_with_what_others_fill_and_start()
    {
        PressInHall("UnionScienceBtn");
        // Goes to the level that Help is being filled for, with enough points to make it ready for
        // research.
        server.Game.Do(game => game.UnionSciences.AddPoints(Mine, game.UnionSciences.Next(Mine, Help)!, 5000));
        Press(Item(Help).Need("BtnMask"));
        Assert.True(Science.Need("Research").Active);

        OnServer(game => game.UnionSciences.Start(Mine, Help, game.Clock.Now));
        Assert.True(Science.Need("ResearchIng").Active && Tree.Need("LvUping").Active);
    }

    /// <summary>
    /// The button for the main science depends on the rank, and the hall learns the rank from an
    /// answer that is held back here.
    /// </summary>
    [Fact]
    public void A_tap_before_the_hall_knows_the_rank_does_not_demote_the_master()
    {
        GameMgr.Instance.CloseAllUnionPanel();
        game.HoldsReplies = true;
        PanelMgr.instance.OpenPanel<UnionMainPanel>();
        Wait(1);
        // Tapped with the answers still outstanding. The round trip then lets them in, and the
        // master must be treated as master after all.
        Tap(Hall.Need("MainUnionFunsPL/Viewport/List/UnionScienceBtn"));
        RoundTrip();
        Press(Item(Help).Need("BtnMask"));
        Assert.True(Science.Parent!.Need("Left/MainSienceBtn").Active);
    }

    /// <summary>
    /// The shelf holds a single piece when the shop is opened and none when the lord buys.
    /// </summary>
    [Fact]
    public void What_another_has_bought_first_leaves_the_shelf()
    {
        server.Game.Do(game => (Mine.Shop[game.UnionShop.Goods[0]], lord.UnionCredit) = (1, 9000));
        PressInHall("UnionShoopBtn");
        // The client is not told, so it goes on offering the piece until the refusal corrects the
        // shelf. The credit must stay whole.
        server.Game.Do(_ => Mine.Shop.Clear());
        Press(Shop.Need("Detail/BuyItemCmd/BuyBtn"));
        AssertTold("{商店里没有这么多}");
        Assert.Empty(ActiveIn(Shop.Need("ItemList/Mask/Content")));
        Assert.Equal(9000, lord.UnionCredit);
    }

    [Fact]
    public void The_warehouse_takes_the_donations_of_one_day()
    {
        PressInHall("UnionWarehouseBtn");
        var iron = Front.Need("BgImg/Content/SourceItemList/Mask/SourceContent/UnionIron");
        Press(iron.Need("Send/SendBtn"));
        // One of the twenty daily donations is gone, and the second button offers all that are
        // left.
        Assert.Equal("x19", Read(iron, "Send/MutilBtn/Btn/Text"));
        Press(iron.Need("Send/MutilBtn/Btn"));
        Assert.StartsWith("10,000/", Read(iron, "SaveCountText"));
        // Twenty donations make 10,000 iron and 2000 of each reward, so one is worth 500 iron and
        // 100 credit, union points and contribution.
        Assert.Equal((41_000, 2000, 2000, 2000), (Player.Instance.IronCount, lord.UnionCredit, Mine.Points, Mine.Master.Contribution));
        Assert.False(Hall.Need("MainUnionFunsPL/Viewport/List/UnionWarehouseBtn/RedTip").Active);
        // The twenty-first is refused, and only a new day gives the twenty back.
        Press(iron.Need("Send/SendBtn"));
        AssertTold("{捐献次数不足}");
        server.Game.Skip(TimeSpan.FromDays(1));
        Assert.Equal(20, server.Game.UnionDonations.Left(lord));
    }

    /// <summary>
    /// One of four gifts disappears on the server alone, so from there on the client lists one more
    /// than the server knows.
    /// </summary>
    [Fact]
    public void Gifts_are_claimed_refused_and_deleted()
    {
        server.Game.Do(game =>
        {
            for (var gift = 0; gift < 4; gift++)
                game.UnionGifts.ForLeader(Mine, lord, game.Clock.Now);
        });
        PressInHall("UnionGiftBtn");
        var list = Gifts.Need("GiftList/Mask/GiftContent1");
        server.Game.Do(_ => lord.UnionGifts.RemoveAt(0));
        Press(list.Need("1/GetBtn"));
        AssertTold("{没有可领取的礼物}");
        // The row must not look claimed, since nothing was received for it.
        Assert.False(list.Need("1/HavingImg").Active);

        var things = lord.Props.Sum(prop => prop.PropCount);
        Claim(list.Need("2/GetBtn"));
        // A claimed gift moves to the end of the list. The client counts rows 1, 3 and 4 as still
        // waiting, the lost one included.
        Assert.Equal(("2", true, 3), (ActiveIn(list)[^1].Name, list.Need("2/HavingImg").Active, UnionMainPanel.instance!.girftCount));
        Press(Gifts.Need("DelAllBtn"));
        // The server has three gifts, one of them claimed, so the question speaks of two. Nothing
        // is deleted before it is answered.
        Assert.EndsWith("(2)", Question);
        Assert.Equal(3, lord.UnionGifts.Count);
        Press(TipssPanel.instance!.skin.Need("NoBtn"));
        Claim(Gifts.Need("GetAllBtn"));
        // Compared with the count from before the first claim, so each gift has to arrive once and
        // in full, whether claimed singly or with the rest.
        Assert.Equal(things + lord.UnionGifts.Sum(gift => gift.Content!.PropCount), lord.Props.Sum(prop => prop.PropCount));
        Press(Gifts.Need("DelAllBtn"));
        // With nothing left to claim the deletion asks no question. Row 1 stays, because the
        // server has no such gift to delete.
        Assert.Equal(["1"], ActiveIn(list).Select(row => row.Name));
    }

    /// <summary>And puts away the screen that shows the reward.</summary>
    void Claim(Node button)
    {
        // Also used where a purchase is refused and there is no reward to put away, so the screen
        // is closed by name and not looked up.
        Press(button);
        Wait(1);
        PanelMgr.instance.ClosePanel("GetPropPanel");
    }

    /// <summary>
    /// The master first restocks the shop from the union's points, then buys the goods with
    /// personal credit.
    /// </summary>
    [Fact]
    public void The_shop_is_restocked_and_bought_empty()
    {
        var item = server.Game.UnionShop.Goods[0];
        var (price, owned) = (server.Game.Tables.PropInfoDic[item].price, lord.CountOf(item));
        const int rest = 7;
        // Just enough for two pieces each way: restocking costs four times the table price apiece,
        // buying ten times. The odd 7 shows that no more than the price is taken.
        server.Game.Do(_ => (Mine.Points, lord.UnionCredit) = (8 * price, 20 * price + rest));
        PressInHall("UnionShoopBtn");
        Assert.True(Shop.Need("NeedsRestocking").Active);
        var controls = Shop.Need("Detail/BuyItemCmd");
        Tap(Shop.Need("AddItemBtn"));
        controls.Need<Input>("BuyCountInput").Content = "2500";
        // The field cuts what is typed to 999, which still costs far more than the points allow,
        // so the server's refusal can be seen.
        Assert.Equal("999", controls.Need<Input>("BuyCountInput").Content);
        Claim(controls.Need("BuyBtn"));
        AssertTold("{联盟积分不足}");
        controls.Need<Input>("BuyCountInput").Content = "2";
        // The price of two is the whole stock of points, 2 * 4 * price.
        Assert.Equal($"{Mine.Points:N0}", Shown(controls, "BuyBtn/CostDollerCountText"));
        Claim(controls.Need("BuyBtn"));

        Tap(Shop.Need("ShopBtn"));
        Tap(controls.Need("AddBtn"));
        Claim(controls.Need("BuyBtn"));
        Assert.Equal((0, rest, owned + 2), (Mine.Points, lord.UnionCredit, Player.Instance.CountOf(item)));
        Assert.Empty(ActiveIn(Shop.Need("ItemList/Mask/Content")));
        Claim(controls.Need("BuyBtn"));
        AssertTold("{商店里没有这么多}");
    }

    /// <summary>
    /// The lord leaves the founded union for an existing one whose other members are played by the
    /// server.
    /// </summary>
    [Fact]
    public void Invented_members_carry_on_while_nobody_looks()
    {
        server.Game.Do(game =>
        {
            game.Unions.Dissolve(Mine);
            game.Unions.Admit(game.Unions.All[0], lord);
            // Set after the admission, when Mine is the new union. The members' donations then go
            // to Drums, which makes its level a measure of their work.
            Mine.MainScience = Drums;
        });
        server.Game.Skip(TimeSpan.FromDays(3));
        Assert.InRange(Mine.LevelOf(Drums), 3, 9);
        Assert.NotEmpty(Mine.Shop);
        Assert.Contains(lord.UnionGifts, gift => gift.Kind == GiftData.Rare);
        Assert.All(lord.UnionGifts, gift => Assert.True(gift.Expires > server.Game.Clock.Now));

        // An ordinary member, and numbers that no screen sends.
        var (food, main) = (lord.Food, Mine.MainScience);
        // Sent past the panels, which would not offer such requests. One round trip waits for all
        // four, and nothing may have changed, in either direction.
        GameMgr.Ask("CSLogic_SetUnionInfo", 2, Help);
        GameMgr.Ask("CSLogic_DonateRes", 1, -5);
        GameMgr.Ask("CSLogic_DonateUnionScience", 5071, 1, 1);
        GameMgr.Ask("CSLogic_UnionStoreBuyProp", Mine.Shop.Keys.First(), -1);
        RoundTrip();
        Assert.Equal((food, main, 0), (lord.Food, Mine.MainScience, lord.UnionCredit));
    }

    /// <summary>
    /// Checks the tables themselves, so a change to the game's numbers can break it without any
    /// change in code.
    /// </summary>
    [Fact]
    public void One_day_pays_for_any_first_level_and_every_effect_is_known()
    {
        var tables = server.Game.Tables;
        Assert.All(tables.unionScienceInfos.Where(level => level.Lv == 1), first =>
        {
            // Even with the least gain from every donation, one lord can fill a first level in a
            // day. The lower bound keeps the points to fill from being fewer than the union points
            // that the research costs.
            Assert.InRange(first.NeedPoints, first.NeedUnionIntegral, UnionRules.DonationsADay * UnionRules.LeastGain);
            Assert.InRange(first.NeedFoodCount + first.NeedWoodCount + first.NeedStoneCount + first.NeedIronCount, 1, 10 * first.Donate.NeadSourceCount);
            // Every effect name has to yield one bonus, except for three sciences whose effect is
            // not a bonus.
            Assert.Equal(first.Id is 5011 or 5012 or 5071 ? 0 : 1, Server.Bonuses.Named(first.FunName, 1).Count());
        });
    }
}
