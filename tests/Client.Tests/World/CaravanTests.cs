/*
 * Plays a trading caravan on the world map: buying, travelling, tolls, selling and the marks that
 * tell of an arrival. The constructor gives the lord a trading post, a caravan in a town and some
 * gold, then reconnects so that the client learns of it. Some tests press the map's buttons.
 * Others send requests or server messages directly, to reach refusals and to bring answers in an
 * awkward order. The last tests leave the screens aside and check the price tables and the search
 * for ways.
 */
using System.Numerics;
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>A lord without a union has just built the trading post, and the caravan rests in a town.</summary>
public sealed class CaravanTests : WorldRun
{
    const int Town = 8, GreatCity = 7, BeyondPass = 4, HeldPass = 32, Horses = 4008, Tea = 4005;

    public CaravanTests()
    {
        // The caravan comes from the trading post, so the building must be there before the
        // muster, and the muster before the city is set on the first caravan.
        server.Game.Do(game =>
        {
            lord.Buildings.Add(new() { Id = 900, Type = (int)BuildTypeEnum.YiZhan, Level = 1 });
            game.Caravans.Muster(lord);
            (Caravan.City, lord.Gold) = (Town, 3_000);
        });
        Reconnect();
    }

    Caravan Caravan => lord.Caravans[0];
    /// <summary>
    /// Insists on one caravan of the lord's own. A test with two has to look at the lord's caravans
    /// on the server.
    /// </summary>
    static WorldMapTradeInfo Trader => Assert.Single(Map.MyTradeInfos);
    /// <summary>
    /// The list keeps inactive rows among its children, so the first active one is taken.
    /// </summary>
    static Node Row => Map.CityInfoPL.Need("TradePage/Trade/TradeScroll/Mask/TradeContent").Children.First(row => row.Active);
    static Vector2 PlaceOf(int id) => Made.LandFace(id)!.MapPos;

    /// <summary>
    /// Needs the trade pane open on a page that lists horses. The slider decides the amount, the
    /// button only confirms it.
    /// </summary>
    void Trade(string button, int count)
    {
        var row = Map.TradeItemContent.Need($"{Horses}");
        row.Need<Slider>("Number/TradeSlider").Value = count;
        Press(row, button);
    }

    /// <summary>
    /// One full round of trade, with each sum checked on the client.
    /// </summary>
    [Fact]
    public void A_lord_buys_goes_to_the_next_city_and_sells_with_a_gain()
    {
        OpenMap();
        // A resting caravan is shown by the picture at its city, and its own figure on the map is
        // hidden. On the road it is the other way round.
        Assert.Equal((true, false), (ItemOf(Town).Need("Image").Active, Trader.tf!.Active));
        Visit(Town);
        Assert.Contains("骏马 · 青石渡 +44%", Shown(Map.CityInfoPL, "TradePage/CityDetail/Msg/MsgScroll/Mask/CityMsgContent"));       // 260 there, 180 here
        Press(Row, "TradeBtn");
        Assert.Equal("-10%)", Shown(Map.TradeItemContent.Need($"{Horses}"), "Price/PriceMsgText"));
        Trade("TradeBuyGoodsBtn", 15);
        // Fifteen horses at 180 cost 2,700 of the 3,000 gold, and they weigh 10 each.
        Assert.Equal((300, 150), (Player.Instance.Gold, Trader.allPropWeight));
        // The slider is bounded by the load and not by the purse: 300 gold would pay for only one
        // more horse.
        Assert.Equal(5, Map.TradeItemContent.Need($"{Horses}").Need<Slider>("Number/TradeSlider").Most);
        Press(Map.TradePL, "TradeBackBtn");

        Visit(GreatCity);
        Press(Row, "GoBtn");
        Assert.InRange(Trader.neadTime, 120, 300);
        Assert.Equal((false, true, 1), (ItemOf(Town).Need("Image").Active, Trader.tf!.Active, Trader.drawLines.Count));
        // Exactly the time that the client was told, after which the line of the way is gone.
        Skip(Trader.neadTime);
        Assert.Equal((0, 0, true), (Trader.state, Trader.drawLines.Count, ItemOf(GreatCity).Need("Image").Active));

        Press(Row, "TradeBtn");
        Press(Map.TradePL, "FuncBgImg/SaleBtn");
        Trade("TradeSellGoodsBtn", 15);
        // The horses fetch 220 each here: 15 * 220 is 3,300, and with the 300 left that makes
        // 3,600. The same 3,300 counts towards what may be sold in a day.
        Assert.Equal((3_600, 0), (Player.Instance.Gold, Trader.takeProps.Count));
        Assert.EndsWith(": 3,300 / 20,000", Shown(Map.TradePL, "TradeLimit/TradeLimitText"));
        Press(Row, "Event/TradeEventBtn");
        var events = ActiveIn(Map.TraderEventMsgPL.Need("DetailMsgs/Mask/EventMsgContent"));
        Assert.Equal(3, events.Count);
        // The purchase was the first event and stands in the last row, so the list runs from new
        // to old.
        Assert.Contains("-2,700", Shown(events[2], "MsgText"));
    }

    [Fact]
    public void The_mark_of_an_arrival_lasts_until_the_player_has_looked()
    {
        Caravan.HasNews = true;
        OpenMap();
        // A siege elsewhere makes the world change while the map is open. Such an update must not
        // wipe out the mark.
        server.Game.Do(game => game.Sieges.Begin(GreatCity, 2, 1, game.Clock.Now.AddMinutes(1)));
        Rest();
        Assert.True(ItemOf(Town).Need("EventTips").Active);
        Visit(Town);
        // Asks for the world again after the visit: the server has to know that the player has
        // looked, or the mark would come back.
        GameMgr.Ask("CSLogic_GetWorldInfo");
        Rest();
        Assert.False(ItemOf(Town).Need("EventTips").Active);
    }

    /// <summary>
    /// Horses cost 180, so 17 come to 3,060 and exceed the 3,000 gold. The largest int would
    /// overflow if it were multiplied by the price, and has to be stopped by the load. Ten units of
    /// tea are on board, so 11 are too many, while 10 fail only on the day's limit.
    /// </summary>
    [Theory]
    [InlineData("CSLogic_BuyTradeObj", Horses, 17, "金币不足")]
    [InlineData("CSLogic_BuyTradeObj", Horses, int.MaxValue, "商队装不下这么多")]
    [InlineData("CSLogic_BuyTradeObj", Horses, -5, "请先选择数量")]
    [InlineData("CSLogic_BuyTradeObj", Tea, 1, "这里没有这种货物")]
    [InlineData("CSLogic_SellTradeObj", Tea, 11, "商队没有这么多货物")]
    [InlineData("CSLogic_SellTradeObj", Tea, 10, "超出今日的卖出额上限")]
    public void A_trade_that_cannot_be_changes_nothing(string request, int goods, int count, string tip)
    {
        // Leaves room for 100 gold of sales today. The date has to be set as well, as the sum
        // counts only for its own day.
        server.Game.Do(game => (Caravan.Goods, lord.Sold, lord.SoldOn) = ([new(Tea, 10)], game.Markets.DayLimit(lord) - 100, game.Clock.Today));
        Ask(request, 1, 1, goods, count);
        Assert.Contains(tip, Tips);
        Assert.Equal((3_000, 10), (lord.Gold, Assert.Single(Caravan.Goods).PropCount));

        // On the next day the same sale goes through, which shows that only the limit stood in its
        // way.
        Skip(24 * 3600);
        Ask("CSLogic_SellTradeObj", 1, 1, Tea, 10);
        Assert.Empty(Caravan.Goods);
    }

    /// <summary>
    /// Two price messages arrive in a row. The first always marks horses in the town, the second
    /// decides what may be left of that: a mark again, prices of another city, or no special goods.
    /// </summary>
    [Theory]
    [InlineData(Town, Horses, "+15%)")]
    [InlineData(GreatCity, Horses, null)]
    [InlineData(Town, 0, null)]
    public void A_price_mark_is_only_that_of_the_last_prices_and_of_this_city(int city, int special, string? mark)
    {
        OpenMap();
        Visit(Town);
        foreach (var (of, goods) in new[] { (Town, Horses), (city, special) })
            server.Game.Do(_ =>
            {
                var message = lord.Message("SCLogic_StartTradeBack");
                new TradePrices(1000, 0, 1, of, goods == 0 ? null : new(goods, 1, 15), [new(Horses, 230, 230)]).Write(message);
                lord.Send(message);
            });
        Rest();
        // Looked up anew at each use, because turning to the sale page may change the row.
        var price = () => Map.TradeItemContent.Need($"{Horses}/Price");
        // This special price concerns selling, so the buying page must not show it.
        Assert.False(price().Need("PriceMsgText").Active);
        Press(Map.TradePL, "FuncBgImg/SaleBtn");
        Assert.Equal(mark, price().Need("UpIcon").Active ? Shown(price(), "PriceMsgText") : null);
    }

    /// <summary>
    /// New prices for the same city may come while an amount is being chosen. The amount stays and
    /// the total follows, for example 3 * 230 = 690.
    /// </summary>
    [Theory]
    [InlineData(230), InlineData(200)]
    public void Prices_told_again_keep_the_chosen_amounts_and_a_new_visit_begins_at_none(int price)
    {
        OpenMap();
        Visit(Town);
        Press(Row, "TradeBtn");
        Amount().Value = 3;
        Tell(Town, price);
        Rest();
        Assert.Equal((3, $"{3 * price}"), (Amount().Value, Shown(Map.TradeItemContent, $"{Horses}/TradeBuyGoodsBtn/TradeGoldText")));
        // Prices of a different city belong to a different visit, so the choice starts again at
        // none.
        Tell(GreatCity, price);
        Rest();
        Assert.Equal(0, Amount().Value);

        Amount().Value = 3;
        Press(Map.TradePL, "TradeBackBtn");
        Press(Row, "TradeBtn");
        Assert.Equal(0, Amount().Value);

        Amount().Value = 3;
        // The tap goes out while the new prices are still held back, so the client gets both the
        // prices and the answer to its purchase afterwards.
        game.HoldsReplies = true;
        Tell(Town, price + 1);
        Tap(Map.TradeItemContent.Need($"{Horses}/TradeBuyGoodsBtn"));
        Rest();
        Assert.Equal((3, 0), (Trader.CountOf(Horses), Amount().Value));     // else the next tap would buy them again
    }

    static Slider Amount() => Map.TradeItemContent.Need<Slider>($"{Horses}/Number/TradeSlider");
    /// <summary>
    /// Sends prices that nobody asked for. The last number is what the lord pays for a horse.
    /// </summary>
    void Tell(int city, int price) =>
        server.Game.Do(_ => lord.Send("SCLogic_StartTradeBack", new TradePrices(1000, 0, 1, city, null, [new(Horses, 150, price)]).Write));

    /// <summary>
    /// Two panes are asked for before either answer is in. The one tapped last has to be in front,
    /// however late the prices come.
    /// </summary>
    [Fact]
    public void Prices_that_come_late_take_no_place_from_a_pane_that_was_opened_since()
    {
        OpenMap();
        Visit(Town);
        game.HoldsReplies = true;
        Tap(Row.Need("TradeBtn"));
        Tap(Row.Need("Event/TradeEventBtn"));
        Rest();
        Assert.Equal(Map.TraderEventMsgPL, Map.GetActiveLeftPL());
    }

    /// <summary>Servers are a moment away, and players turn away from what they have just asked for.</summary>
    [Theory]
    [InlineData("city"), InlineData("sign-up"), InlineData("prices")]
    public void A_pane_that_is_no_longer_wanted_when_its_answer_comes_stays_closed(string asked)
    {
        OpenMap();
        // The city pane must be fully open before answers are held back. In the first case it is
        // itself the answer that is awaited.
        if (asked != "city")
            Visit(Town);
        game.HoldsReplies = true;
        if (asked == "city")
            TapOnMap(ItemOf(Town));
        else if (asked == "prices")
            Tap(Row.Need("TradeBtn"));
        else
        {
            Tap(Map.CityInfoPL.Need("Head/CityFightBtn"));
            Tap(Map.CityInfoPL.Need("CityFightPage/CityFightJoin/CityFightTMInfo/TMInfo/JoinUnionBtn"));
        }
        // A click on the bare map turns away from every pane. The answers come only with the rest
        // that follows.
        Map.MapContent.Need<Button>("MapImg").OnClick(stage.Mouse);
        Rest();
        Assert.False(Map.HasPane);
    }

    /// <summary>
    /// Three journeys over a pass: the first pays a toll, the second goes through a pass of the
    /// lord's own union, the third ends while the client does not look at the map.
    /// </summary>
    [Fact]
    public void A_journey_outlasts_the_program_pays_its_toll_and_lights_the_world_button()
    {
        Ask("CSLogic_WorldMove", 1, BeyondPass);
        Skip(100);
        Restart();
        OpenMap();
        // A hundred seconds on the road, at about one unit of the map a second. The restarted
        // client has to work out the place from the times it is given.
        Assert.InRange(Vector2.Distance(PlaceOf(Town), Trader.NowPos), 100, 125);
        Ask("CSLogic_SellTradeObj", 1, 1, Tea, 1);
        Assert.Contains("商队还在路上", Tips);

        Map.ClosePanle();
        // The pass gets its holder only while the caravan is already under way, so the toll has to
        // be settled on the journey and not at the start.
        var (holder, keeper) = (new Union(), SampleGame.NewLord(server, "Bea", rich: false));
        server.Game.Do(game =>
        {
            holder = game.Unions.Found(keeper, "Gatekeepers");
            game.World.Holdings[HeldPass] = new() { Holder = holder.Id, Toll = 700 };
        });
        var points = holder.Points;
        Skip(3600);
        // The lord has 3,000 - 700 left, the pass has taken 700, and a tenth of that goes to the
        // holder's points.
        Assert.Equal((2_300, 700, 70), (Player.Instance.Gold, server.Game.Realm.At(HeldPass).TollsTaken, holder.Points - points));
        server.Game.Do(game => game.Unions.Admit(holder, lord));        // the own union's pass takes nothing
        Ask("CSLogic_WorldMove", 1, Town);
        Skip(3600);
        Assert.Equal(2_300, Player.Instance.Gold);
        Ask("CSLogic_WorldMove", 1, BeyondPass);
        Skip(3600);
        Restart();
        // The button outside the map is lit right after the start, before the map has been opened.
        Assert.True(MainPanel.instance!.skin.GetAll<Button>().Single(button => button.Node.Name == "WorldBtn").Node.Need("RedTip").Active);
        OpenMap();
        Assert.True(ItemOf(BeyondPass).Need("EventTips").Active);
    }

    /// <summary>
    /// After 60 seconds of travel the way back has to take about as long. A caravan that jumped to
    /// either end would need no time or far more.
    /// </summary>
    [Fact]
    public void A_caravan_that_is_called_back_turns_where_it_is()
    {
        OpenMap();
        Ask("CSLogic_WorldMove", 1, BeyondPass);
        Skip(60);
        Ask("CSLogic_WorldMove", 1, Town);
        Assert.InRange(Trader.neadTime, 55, 65);
        Assert.InRange(Vector2.Distance(PlaceOf(Town), Trader.NowPos), 55, 75);
        Skip(65);
        Assert.Equal((0, PlaceOf(Town)), (Trader.state, Trader.NowPos));
    }

    /// <summary>
    /// The second caravan arrives while an amount is being chosen for the first. The message of its
    /// arrival must not put the slider back.
    /// </summary>
    [Fact]
    public void An_amount_that_is_being_chosen_outlasts_the_arrival_of_another_caravan()
    {
        isOneSided = true;
        // The trading post was added last, and at this level it keeps two caravans.
        server.Game.Do(_ => lord.Buildings[^1].Level = 8);
        OpenMap();
        Ask("CSLogic_WorldMove", 2, GreatCity);
        Visit(Town);
        Press(Row, "TradeBtn");
        Map.TradeItemContent.Need<Slider>($"{Horses}/Number/TradeSlider").Value = 3;
        // Long enough for the arrival, while the trade pane stays open and untouched.
        Skip(3600);
        Press(Map.TradeItemContent, $"{Horses}/TradeBuyGoodsBtn");
        Assert.Equal((3, null), (Caravan.CountOf(Horses), lord.Caravans[1].Journey));
    }

    /// <summary>
    /// The answer to a purchase resets the slider of the bought goods only, and must leave the row
    /// under the player's hand as it is.
    /// </summary>
    [Fact]
    public void A_slider_that_is_being_dragged_stays_in_the_hand_when_a_trade_is_answered()
    {
        OpenMap();
        Visit(Town);
        Press(Row, "TradeBtn");
        var bought = Map.TradeItemContent.Need<Slider>($"{Horses}/Number/TradeSlider");
        var other = Map.TradeItemContent.Children.First(row => row.Active && row.Name != $"{Horses}").Need<Slider>("Number/TradeSlider");
        bought.Value = 3;
        game.HoldsReplies = true;
        Tap(Map.TradeItemContent.Need($"{Horses}/TradeBuyGoodsBtn"));
        // Pressed but not released, so the drag is still going on when the answer arrives.
        stage.Press(MiddleOf(other.Node));
        stage.Advance();
        float chosen = other.Value;
        RoundTrip();
        Assert.True(chosen > 0);
        Assert.Equal((3, 0, chosen), (Trader.CountOf(Horses), bought.Value, other.Value));
        // Moving on has to change the value further. A rebuilt row would have kept the number but
        // lost the hold.
        stage.Move(MiddleOf(other.Node) + new Vector2(20, 0));
        stage.Release();
        stage.Advance();
        Assert.True(other.Value > chosen);
    }

    /// <summary>
    /// With the server's message suppressed, the client has to notice by its own clock that the
    /// journey is over.
    /// </summary>
    [Fact]
    public void A_caravan_whose_arrival_nobody_tells_has_arrived()
    {
        OpenMap();
        Ask("CSLogic_WorldMove", 1, GreatCity);
        Visit(GreatCity);
        habits.Silence("SCLogic_UpdateTradeTeam");
        // A few seconds past the arrival, to give the client time to find out.
        Pass((int)Trader.neadTime + 6);
        Rest();
        Assert.Equal(0, Trader.state);
        Assert.True(Row.Need("TradeBtn").Active);
    }

    /// <summary>
    /// The filter is switched faster than answers come, so two answers may each bring the same
    /// caravans, or one may come after the filter is off.
    /// </summary>
    [Fact]
    public void Caravans_of_members_are_drawn_once_and_not_after_their_filter_is_off()
    {
        Join(1);
        OpenMap();
        var (filter, figures) = (Map.skin.Need<Toggle>("LeftTop/CheckBg/FriendTradeToggle"), Map.MapContent.Need("MapTrade/TradeItem"));
        foreach (var on in new[] { true, false, true })
            filter.On = on;
        Rest();
        Assert.Equal(6, figures.Children.Count(figure => figure.Active));
        // Ends on off, with the answer to the middle switch still on its way.
        foreach (var on in new[] { false, true, false })
            filter.On = on;
        Rest();
        Assert.DoesNotContain(figures.Children, figure => figure.Active);
    }

    /// <summary>
    /// Members' caravans keep travelling: where one journey ended, the next begins.
    /// </summary>
    [Fact]
    public void A_members_caravan_that_has_arrived_sets_out_again()
    {
        Join(1);
        OpenMap();
        Map.skin.Need<Toggle>("LeftTop/CheckBg/FriendTradeToggle").On = true;
        Rest();
        // The one that arrives first, which keeps the wait short.
        var first = Map.FriendTradeInfos.MinBy(SecondsLeft)!;
        Pass((int)SecondsLeft(first) + 3);
        Rest();
        // Found again by the player's name, since the list may hold new entries by now.
        Assert.Equal(first.endPos, Map.FriendTradeInfos.Single(trader => trader.PlayerName == first.PlayerName).startPos);

        static long SecondsLeft(WorldMapTradeInfo trader) => trader.startTime + trader.neadTime - trader.nowTime;
    }

    /// <summary>
    /// Guards the balance of the price tables: no profit from buying and selling in one city, but a
    /// worthwhile one within a short way.
    /// </summary>
    [Fact]
    public void Every_city_sells_something_that_pays_nearby_and_nothing_that_pays_on_the_spot() => server.Game.Do(game =>
    {
        foreach (var city in game.Markets.Cities.Select(city => city.LandFaceId))
        {
            // A buying price of 0 means that the city does not sell the goods.
            var sold = game.Tables.goodsInfos.Select(goods => (Goods: goods, Price: game.Markets.PriceOf(goods, city, 1.5))).Where(offer => offer.Price.BuyPrice > 0).ToList();
            Assert.All(sold, offer => Assert.True(offer.Price.sellPrice <= offer.Price.BuyPrice));
            // Compares each offer with its selling price in cities at most four places along the
            // way. The cast matters, since 260 / 180 in whole numbers would be 1 and not 1.44.
            var gains = from other in game.Markets.Cities
                        where game.Caravans.Way(city, other.LandFaceId).Count <= 4
                        from offer in sold
                        select (double)game.Markets.PriceOf(offer.Goods, other.LandFaceId).sellPrice / offer.Price.BuyPrice;
            // The best trade from any city gains at least 15 and at most 50 percent.
            Assert.InRange(gains.Max(), 1.15, 1.5);
        }
    });

    /// <summary>
    /// A way includes both its ends, so from 7 to 7 it is just that place. Place 1 can be passed on
    /// the way from 8 to 22, yet no way starts there. Without a way the search answers false and
    /// leaves the list empty.
    /// </summary>
    [Theory]
    [InlineData(3, 5, new[] { 3, 5 })]
    [InlineData(7, 7, new[] { 7 })]
    [InlineData(8, 22, new[] { 8, 7, 42, 1, 43, 22 })]
    [InlineData(1, 7, new int[0])]
    [InlineData(7, 44, new int[0])]
    public void The_shortest_way_is_found_between_places_of_trade(int from, int to, int[] places)
    {
        Assert.Equal(places.Length > 0, new TradeWays(Made.landFaces).TryLookTradeWays(from, to, out var ways, out _));
        Assert.Equal(places.Select(place => Made.LandFace(place)!.Pos), ways);
    }
}
