/*
 * Lets a caravan trade goods in a city, with one row and one slider per kind of goods.
 * OnReciveTradeInfoBack stores the prices, caravan and city, then builds the pane through
 * OpenTradePL or renews it in place. The sliders write to tempTradesInfos, from which
 * UpdateTradeGoldsAndWeight works out the change in gold and load. A click on a row's button notes
 * the trade in traded and sends it; FollowTrade later brings the rows up to date. isBuyModel
 * decides prices, order, limits and requests, so changing it means rebuilding the rows, as
 * OpenTradePL does.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The pane in which a caravan buys and sells, and the list of what it carries.
public sealed partial class WorldSpacePanel
{
    const int TradeHelp = 30;
    static readonly Colour Rising = new(0, 255, 0), Falling = new(255, 87, 68);

    public Node TradePL = null!, TradeItemContent = null!;
    List<GoodsInfo> goodsInfos = [];
    SPPropInfo? tradingSPPropInfo;
    int tradingTradeNum, tradingCity, NowTradeLimit, MaxDayTradeLimit = 999_999;
    bool isBuyModel = true;
    /// <summary>What is chosen on the sliders.</summary>
    readonly Dictionary<GoodsInfo, int> tempTradesInfos = [];
    /// <summary>What was bought or sold last, until the server has told the outcome.</summary>
    (int Goods, float Amount)? traded;
    /// <summary>The caravan whose goods the city's pane lists.</summary>
    WorldMapTradeInfo? goodsOwner;

    /// <summary>
    /// Looked up afresh on each use, so it gives the present entry of MyTradeInfos, or null once
    /// the caravan is gone; the methods here then leave out the work that needs it.
    /// </summary>
    WorldMapTradeInfo? TradingTrader => MyTradeInfos.Find(trader => trader.tradeNum == tradingTradeNum);

    void TradePLInit(Node skinTrans)
    {
        TradePL = skinTrans.Need("TradePL");
        TradeItemContent = TradePL.Need("TradeBgImg/TradeScroll/Mask/TradeItemContent");
        Bind(TradePL, "FuncBgImg/BuyBtn", () => OpenTradePL(true));
        Bind(TradePL, "FuncBgImg/SaleBtn", () => OpenTradePL(false));
        Bind(TradePL, "TradeBackBtn", CloseLeftPL);
        Bind(TradePL, "TipBtn", Opens<CurrencyIntroducePanel>(TradeHelp));
        Bind(skinTrans, "CityInfoPL/TradePage/GoodsList/GoodsCloseBtn", () => GoodsList.Active = false);
    }

    static void RequestTradeObjInfo(int tradeNum) => GameMgr.Ask("CSLogic_GetTradeObjInfo", tradeNum);
    static void RequestBuyTradeObj(int tradeNum, Prop prop) => GameMgr.Ask("CSLogic_BuyTradeObj", tradeNum, 1, prop.PropId, prop.PropCount);
    static void RequestSellTradeObj(int tradeNum, Prop prop) => GameMgr.Ask("CSLogic_SellTradeObj", tradeNum, 1, prop.PropId, prop.PropCount);

    /// <summary>The pane opens with the answer.</summary>
    void AskForPrices(int tradeNum)
    {
        Want(TradePL);
        RequestTradeObjInfo(tradeNum);
    }

    void OnReciveTradeInfoBack(ProtocolBytes protocol)
    {
        var told = TradePrices.Read(protocol);
        // An unwanted answer is dropped before any field changes, so prices, caravan and city
        // still belong together.
        if (!MayOpen(TradePL))
            return;
        // The special goods count only if the city on show is the one the prices are for.
        var special = showingCityInfo?.CityNum == told.City ? told.Special : null;
        // Both comparisons need the old fields, so they must come before the assignment that
        // overwrites them. An answer that arrives while selling, or for another caravan or city,
        // is not "again" and opens the buying side from scratch.
        bool isAgain = IsOpen(TradePL) && isBuyModel && (told.Caravan, told.City) == (tradingTradeNum, tradingCity);
        bool areAsBefore = told.Goods.SequenceEqual(goodsInfos) && special == tradingSPPropInfo;
        (MaxDayTradeLimit, NowTradeLimit, tradingTradeNum, tradingCity, _, goodsInfos) = told;
        tradingSPPropInfo = special;
        if (!isAgain)
            OpenTradePL(true);
        else if (areAsBefore)
            UpdateTradeLimit();
        else
            ShowNewPrices();
    }

    /// <summary>The player goes on buying where they were.</summary>
    void ShowNewPrices()
    {
        // OpenTradePL clears both fields and replaces the rows, so they are saved first. The
        // amounts are kept by propId because the rows are rebuilt from the goods of the new
        // answer.
        var (chosen, last) = (tempTradesInfos.ToDictionary(amount => amount.Key.propId, amount => amount.Value), traded);
        var scroll = TradePL.Need<Scroll>("TradeBgImg/TradeScroll");
        var offset = scroll.Offset;
        OpenTradePL(true);
        // OpenTradePL scrolls to the top, so the old place can be restored only after it.
        scroll.Offset = offset;
        // Goods that are no longer listed have no row, and their chosen amount is dropped.
        foreach (var (goods, amount) in chosen)
            if (TradeItemContent.Find($"{goods}") is { } row)
                AmountOf(row).Value = amount;
        // Put back after the rebuild, so that FollowTrade can still recognise the trade whose
        // outcome is awaited.
        traded = last;
    }

    void OpenTradePL(bool isBuy)
    {
        (TradePL.Need<Button>("FuncBgImg/BuyBtn").Interactable, TradePL.Need<Button>("FuncBgImg/SaleBtn").Interactable) = (!isBuy, isBuy);
        OnOpenLeftPL(TradePL);
        isBuyModel = isBuy;
        // Amounts chosen for buying must not be counted as sales, or the other way round, so each
        // opening starts empty.
        tempTradesInfos.Clear();
        traded = null;
        TradeItemContent.DestroyRows();
        if (TradingTrader is { } trader)
            foreach (var goods in ListedGoods(trader))
                ShowGoods(TradeItemContent.Need("Item").Row($"{goods.propId}"), goods, trader);
        TradePL.Need<Scroll>("TradeBgImg/TradeScroll").Offset = Vector2.Zero;
        UpdateTradeGoldsAndWeight();
        UpdateTradeLimit();
    }

    /// <summary>
    /// The rows stay, and with them what the player has chosen, or is just choosing. Only what was traded begins anew, unless he has
    /// gone on with it meanwhile.
    /// </summary>
    void FollowTrade()
    {
        if (TradingTrader is not { } trader)
            return;
        foreach (var goods in goodsInfos)
        {
            if (TradeItemContent.Find($"{goods.propId}") is not { } row)
                continue;
            // The slider returns to 0 only if it still stands where it was at the click. After
            // buying 20, a slider at 20 is reset, while one moved on to 35 keeps its 35.
            if (traded == (goods.propId, AmountOf(row).Value))
                AmountOf(row).Value = 0;
            // Every row is renewed, not just the traded one, since a trade changes the free weight
            // that limits all goods when buying.
            ShowStock(row, goods, trader);
        }
        traded = null;
        UpdateTradeGoldsAndWeight();
        UpdateTradeLimit();
    }

    /// <summary>
    /// False sorts before true. When buying, the city's special goods come first, then its
    /// SellProps, then the rest, each group by id: with special 7 and SellProps 3 and 9, the goods
    /// 2, 3, 7, 9 are listed as 7, 3, 9, 2. Goods without a buying price are left out. When
    /// selling, the goods on board come first.
    /// </summary>
    IEnumerable<GoodsInfo> ListedGoods(WorldMapTradeInfo trader) => isBuyModel
        ? goodsInfos.Where(goods => goods.BuyPrice > 0)
            .OrderBy(goods => (goods.propId != showingCityInfo?.SPPropId, showingCityInfo?.SellProps.Contains(goods.propId) != true, goods.propId))
        : goodsInfos.OrderBy(goods => (trader.CountOf(goods.propId) < 1, goods.propId));

    int PriceOf(GoodsInfo goods) => isBuyModel ? goods.BuyPrice : goods.sellPrice;
    /// <summary>
    /// Goods missing from the table count as weight 1.
    /// </summary>
    static int GetPropWeight(int propId) => Data.Instance.goodsInfos.Find(goods => goods.id == propId)?.weight ?? 1;

    void ShowGoods(Node row, GoodsInfo goods, WorldMapTradeInfo trader)
    {
        int id = goods.propId;
        var icon = GameMgr.Instance.InitPropObj(row.Need("Prop"), new(id, 0), false);
        icon.Position = Vector2.Zero;
        if (isBuyModel && id == showingCityInfo?.SPPropId)
        {
            var sign = CityInfoPL.Need("Sign").Copy(icon);
            (sign.Scale, sign.Position, sign.Active) = (new Vector2(1.5f), new Vector2(-14, 37), true);
        }
        row.Need<Text>("NameText").Content = Function.Instance.GetPropInfo(id)?.name ?? "";
        row.Need<Text>("Price/PriceText").Content = (isBuyModel ? "{买入价格}: " : "{卖出价格}: ") + PriceOf(goods);
        ShowPriceMark(row.Need("Price"), tradingSPPropInfo?.SPPropId == id ? tradingSPPropInfo.buff : 0);
        BindAmount(row, goods);
        ShowStock(row, goods, trader);
    }

    static Slider AmountOf(Node row) => row.Need<Slider>("Number/TradeSlider");

    void ShowStock(Node row, GoodsInfo goods, WorldMapTradeInfo trader)
    {
        var (stock, weight, slider) = (trader.CountOf(goods.propId), GetPropWeight(goods.propId), AmountOf(row));
        row.Need<Text>("HanvingNumText").Content = $"{{已有}}: {stock}";
        // When selling, the stock is the limit. When buying it is the free weight divided by the
        // weight of one piece: 140 free at weight 20 allows 7. A weight below 1 gives 0, which
        // also avoids dividing by zero, and an overloaded caravan has no free weight rather than a
        // negative one.
        slider.Most = !isBuyModel ? stock : weight < 1 ? 0 : Math.Max(0, trader.maxWeight - trader.allPropWeight) / weight;
        slider.Interactable = slider.Most > 0;
    }

    /// <summary>Only what is to the player's advantage is marked.</summary>
    void ShowPriceMark(Node price, int buff)
    {
        // A higher price helps only the seller and a lower one only the buyer, so a buff of 0 or
        // to the player's disadvantage leaves both icons off.
        var (up, down) = (!isBuyModel && buff > 0, isBuyModel && buff < 0);
        (price.Need("UpIcon").Active, price.Need("DownIcon").Active) = (up, down);
        price.Need("PriceLB1").Active = price.Need("PriceMsgText").Active = up || down;
        // The sign is always written: 12 gives "+12%)" and -8 gives "-8%)".
        price.Need<Text>("PriceMsgText").Content = $"{buff:+0;-0}%)";
    }

    void BindAmount(Node row, GoodsInfo goods)
    {
        var (slider, button) = (AmountOf(row), row.Need<Button>(isBuyModel ? "TradeBuyGoodsBtn" : "TradeSellGoodsBtn"));
        button.Node.Active = true;
        // Added before the handler that sends the request, so traded is already set when the
        // request goes out.
        button.Clicked += () => traded = (goods.propId, slider.Value);
        slider.Changed += amount =>
        {
            tempTradesInfos[goods] = (int)amount;
            Show((int)amount);
            UpdateTradeGoldsAndWeight();
        };
        // Chosen once, when the row is built. That holds because a change between buying and
        // selling rebuilds all rows.
        Action<int, Prop> request = isBuyModel ? RequestBuyTradeObj : RequestSellTradeObj;
        button.Clicked += () => request(tradingTradeNum, new(goods.propId, (int)slider.Value));
        Show(0);

        void Show(int amount)
        {
            row.Need<Text>("Number/TradeNumberText").Content = (isBuyModel ? "{购买数量}:" : "{卖出数量}:") + $"{amount:N0}";
            // Widened to long before multiplying: 50,000 pieces at 50,000 make 2,500,000,000,
            // which is more than an int can hold.
            button.Node.Need<Text>("TradeGoldText").Content = $"{(long)PriceOf(goods) * amount:N0}";
            button.Interactable = amount > 0;
        }
    }

    void UpdateTradeGoldsAndWeight()
    {
        if (TradingTrader is not { } trader)
            return;
        var gold = tempTradesInfos.Sum(chosen => (long)PriceOf(chosen.Key) * chosen.Value);
        var weight = (int)Data.Instance.Tables.WeightOf(tempTradesInfos.Select(chosen => new Prop(chosen.Key.propId, chosen.Value)));
        var (load, bar) = (trader.allPropWeight, TradePL.Need("GoldWeight/WeightProgress"));
        TradePL.Need<Text>("GoldWeight/TradeGoldNumText").Content = "{金币}: " + WithChange(Me.Gold, gold, !isBuyModel);
        bar.Need<Text>("WeightText").Content = WithChange(load, weight, isBuyModel) + $" / {trader.maxWeight:N0}";
        // The "Will" bar is the longer one in both modes, and the gap between the bars is the
        // chosen weight. With a load of 300 and 50 chosen, buying shows 350 and 300, selling 300
        // and 250.
        bar.Need<Image>("WillWeightHandle").Fill = Function.Share(isBuyModel ? load + weight : load, trader.maxWeight);
        bar.Need<Image>("NowWeightHandle").Fill = Function.Share(isBuyModel ? load : load - weight, trader.maxWeight);
    }

    /// <summary>
    /// Gold and load move in opposite directions in a trade, so the two callers pass opposite
    /// values for rises.
    /// </summary>
    static string WithChange(long now, long change, bool rises)
    {
        var line = new ColorString();
        line.AddString($"{now:N0}", Colour.White);
        line.AddString(rises ? $"(+{change:N0})" : $"(-{change:N0})", rises ? Rising : Falling);
        return line;
    }

    void UpdateTradeLimit() => TradePL.Need<Text>("TradeLimit/TradeLimitText").Content = $"{{每日卖出额上限}}: {NowTradeLimit:N0}{Function.OutOf(MaxDayTradeLimit, " / ")}";

    void OpenMyGoodsInfo(WorldMapTradeInfo tradeInfo)
    {
        (GoodsList.Active, goodsOwner) = (true, tradeInfo);
        GoodsList.Need<Text>("OwnerText").Content = $"{{我的商队}}{tradeInfo.tradeNum}";
        var icons = GoodsList.Need("GoodsScroll/Mask/TradeGoodsContent");
        icons.DestroyRows();
        tradeInfo.takeProps.ForEach(prop => GameMgr.Instance.InitPropObj(icons, prop, true));
    }
}
