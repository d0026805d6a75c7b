/*
 * Gallery scenes of trade on the world map: buying and selling, caravans on the road, and
 * transports to another member. InCity prepares the caravans on the server and visits the great
 * city, while AtMember selects the nearest other lord. Both then hand their steps to OneByOne,
 * which runs each step only when the panes rest and waits for the server's answer after it. Steps
 * are therefore delegates that look up their nodes when they run, since the nodes may not be there
 * when the scene is put together.
 */
namespace Marrowgate.Gallery;

/// <summary>Caravans and transports on the world map, and their panes.</summary>
sealed class TradeScenes : Scenes
{
    const int GreatCity = 7, Town = 9, FarTown = 13;
    const string Caravan = "CityInfoPL/TradePage/Trade/TradeScroll/Mask/TradeContent", Cargo = "FriendInfoPL/CanTrans/TransSource/TransSourceContent";

    static WorldSpacePanel Map => WorldSpacePanel.Instance!;

    public override IEnumerable<GalleryScene> All =>
    [
        Scene("trade-buy", () => InCity(InFirstRow("TradeBtn"), () => Slide(Map.TradeItemContent.Children[1].Need("Number"), "TradeSlider", 0.4f))),
        Scene("trade-sell", () => InCity(InFirstRow("TradeBtn"), RaisePrice, Press("TradePL/FuncBgImg/SaleBtn"), () => Slide(Map.TradeItemContent.Children[1].Need("Number"), "TradeSlider", 1))),
        Scene("trade-events", () => InCity(InFirstRow("MyGoodsBtn"), InFirstRow("Event/TradeEventBtn"))),
        Scene("trade-roads", () => InCity(() => Map.CloseRightPL(), ShowFellows)),
        Scene("trade-member", () => AtMember(AmongNeighbours)),
        Scene("trade-loading", () => AtMember(Load)),
        Scene("trade-transport", () => AtMember([.. Load, Press("FriendInfoPL/CanTrans/TransBtn")])),
    ];

    static GalleryScene Scene(string name, Action open) => InGame(name, open, 1, rich: true);

    static Action[] Load => [Press("FriendInfoPL/TitleTranBtn"), () => Slide(Map.skin.Need(Cargo), "WoodItem/TransSlider", 0.5f), () => Slide(Map.skin.Need(Cargo), "IronItem/TransSlider", 0.2f)];

    /// <summary>Later scenes shall find the filter as it was.</summary>
    static void ShowFellows()
    {
        Map.skin.Need<Toggle>("LeftTop/CheckBg/FriendTradeToggle").On = true;
        // Written after the toggle is switched, so a value stored by the switch does not outlast
        // the scene.
        Settings.Set("isFrientTradeToggle", 0);
    }

    /// <summary>The local server only gives discounts.</summary>
    void RaisePrice() => Server.Game.Do(game =>
    {
        // The message is written by hand and names the first goods of the first caravan, so InCity
        // must have mustered the caravans before this step.
        var message = Lord.Message("SCLogic_StartTradeBack");
        List<GoodsInfo> prices = [.. game.Tables.goodsInfos.Select(goods => game.Markets.PriceOf(goods, GreatCity))];
        new TradePrices(game.Markets.DayLimit(Lord), 0, 1, GreatCity, new(Lord.Caravans[0].Goods[0].PropId, 1, 15), prices).Write(message);
        Lord.Send(message);
    });

    static void AmongNeighbours()
    {
        // Union keeps those already chosen in front and drops duplicates, so the member picked by
        // AtMember stays first and is the one whose pane opens.
        Map.choosedPlayers = [.. Map.choosedPlayers.Union(Map.playerInfos).Take(3)];
        Map.OpenFriendInfoPL(Map.choosedPlayers[0], true);
    }

    static Action Press(string button) => () => Press(Map.skin, button);
    static Action InFirstRow(string button) => () => Map.skin.Need(Caravan).Children.First(row => row.Active).Need<Button>(button).OnClick(Stage.Current.Mouse);
    /// <summary>
    /// The share is taken of the slider's own maximum: 0.4 of a Most of 50 gives 20.
    /// </summary>
    static void Slide(Node parent, string slider, float share) => parent.Need<Slider>(slider).Value = parent.Need<Slider>(slider).Most * share;

    /// <summary>Four caravans: the first has come to the city through a pass, and the others are on their way.</summary>
    void InCity(params Action[] steps)
    {
        Server.Game.Do(game =>
        {
            // The level is raised before Muster is called. The routes below are zipped with the
            // caravans, so any caravan beyond the fourth gets no journey.
            Lord.Buildings.Find(building => building.Type == (int)BuildTypeEnum.YiZhan)!.Level = 22;
            game.Caravans.Muster(Lord);
            Lord.Caravans.ForEach(caravan => (caravan.City, caravan.Journey) = (caravan.Number == 1 ? 6 : GreatCity, null));
            foreach (var (caravan, (goal, secondsAgo)) in Lord.Caravans.Zip([(GreatCity, 3600), (Town, 100), (FarTown, 300), (2, 110)]))
            {
                game.Caravans.Order(Lord, caravan.Number, goal);
                // Order must come first, as the journey was cleared above. Moving its start back
                // puts the caravan part of the way along, or at its goal.
                caravan.Journey!.Since -= TimeSpan.FromSeconds(secondsAgo);
            }
        });
        WorldScenes.Visit(GreatCity);
        Play(Map, OneByOne(steps));
    }

    void AtMember(params Action[] steps)
    {
        Play(WorldScenes.Open(), Steps());

        IEnumerator<Wait> Steps()
        {
            while (Map.MyInfo is null)
                yield return Wait.Frame;
            // The lord's own entry is left out, as its distance of zero would win. With nobody
            // else on the map MinBy finds nothing and this throws.
            Map.SetChooseBox(Map.playerInfos.Where(lord => lord != Map.MyInfo).MinBy(lord => lord.p.GetMapDistance(Map.MyInfo.p))!.p.MapPos, true, true);
            yield return Wait.For(OneByOne(steps));
        }
    }

    IEnumerator<Wait> OneByOne(Action[] steps)
    {
        // Checked once, before the first step, so a step that closes the right pane, as in
        // trade-roads, does not stall the rest.
        while (Map.GetActiveRightPL() is null)
            yield return Wait.Frame;
        foreach (var step in steps)
        {
            while (Map.PanesAreMoving)
                yield return Wait.Frame;
            step();
            yield return Wait.For(WhenAnswered(() => { }));
        }
    }
}
