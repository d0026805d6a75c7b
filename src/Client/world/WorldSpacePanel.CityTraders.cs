/*
 * Lists the player's caravans on the trade page of a city, with buttons to send each one here,
 * trade, or see its events and goods. ShowCityTraders rebuilds all rows at each call. While there
 * are fewer than four caravans, a last row tells what unlocks the next one.
 */
namespace Marrowgate.Client;

// The player's caravans in the pane of a city: where each is, and what it can do there.
public sealed partial class WorldSpacePanel
{
    const int MostTraders = 4;

    void ShowCityTraders(WorldMapCityInfo city)
    {
        TradeContent.DestroyRows();
        // Sorts the shared list itself, so this must not be called from inside a loop over
        // MyTradeInfos.
        MyTradeInfos.Sort((a, b) => a.tradeNum.CompareTo(b.tradeNum));
        foreach (var trader in MyTradeInfos)
            ShowCityTrader(TradeContent.Need("Item").Row(), trader, city);
        if (MyTradeInfos.Count < MostTraders)
            ShowNextTrader(MyTradeInfos.Count + 1);
    }

    void ShowCityTrader(Node row, WorldMapTradeInfo trader, WorldMapCityInfo city)
    {
        var (goal, rests) = (Data.Instance.landFaces.Find(place => place.Pos == trader.endPos), trader.state == TradeRoute.Rests);
        row.Need<Text>("Title/TradeNumText").Content = $"{{我的商队}}{trader.tradeNum}";
        row.Need<Text>("Title/TradeStateText").Content =
            rests ? $"{{处于}}[{goal?.LandFaceName ?? "{无}"}]" : goal is null ? "{前往}{无}" : $"{{前往}}[{goal.LandFaceName}] {{城市}}";
        // Start plus duration is the end; from it go the server's time when it told and the
        // seconds since. With start 1000, duration 600, told at 1200 and 50 seconds gone, 350 are
        // left.
        var left = rests ? 0 : (long)(trader.startTime + trader.neadTime - trader.nowTime - trader.goTime);
        AddOneTimeTick(new(row.Need<Text>("TradeInfoText"), left));
        row.Need<Image>("WeightProgress/WeightHandle").Fill = Function.Share(trader.allPropWeight, trader.maxWeight);
        row.Need<Text>("WeightProgress/WeightText").Content = $"{trader.allPropWeight:N0} / {trader.maxWeight:N0}";

        // With no place found at the goal, this is false even for a resting caravan, and the row
        // offers to go instead of to trade.
        var isHere = rests && goal?.LandFaceId == city.CityNum;
        Bind(row, "GoBtn", () => RequestWorldMove(trader.tradeNum, city.CityNum)).Active = !isHere;
        Bind(row, "TradeBtn", () => AskForPrices(trader.tradeNum)).Active = isHere;
        Bind(row, "Event/TradeEventBtn", () =>
        {
            showIngTrader = trader;
            Want(TraderEventMsgPL);
            OpenTraderEventMsgPL();
        });
        Bind(row, "MyGoodsBtn", () =>
        {
            if (GoodsList.Active)
                GoodsList.Active = false;
            else
                OpenMyGoodsInfo(trader);
        });
    }

    /// <summary>What the trading post needs for one more.</summary>
    void ShowNextTrader(int number)
    {
        // The second number of a level's effect is its count of caravans. Several levels may have
        // the same count, so the lowest is taken; if none matches, no row is added.
        var needed = Data.Instance.BuildInfoDic
            .Where(level => level.Type == (int)BuildTypeEnum.YiZhan && NumberParse.ToNumberList(level.effect) is [_, int traders, ..] && traders == number)
            .MinBy(level => level.Lv);
        if (needed is null)
            return;
        var row = TradeContent.Need("AddItem").Row();
        row.Need<Text>("Title/TradeNumText").Content = $"{{我的商队}}{number}";
        // Level 1 as the condition means that the post has yet to be built, so the text says build
        // and not a level.
        row.Need<Text>("Lock/ULockText").Content = needed.Lv == 1 ? "{解锁条件}:{建造} {贸易站}" : $"{{解锁条件}}:{{贸易站}} {{等级}}{needed.Lv}";
        Bind(row, "ToCityBtn", GoToTradingPost);
    }

    static void GoToTradingPost()
    {
        const int economyPage = 1;
        MainPanel.instance?.OnClickCityFieldBtn();
        if (Me.BuildList.Find(building => building.BulidType == BuildTypeEnum.YiZhan) is { } post)
            PanelMgr.instance.OpenPanel<CityUpLvPanel>("", post);
        else
            PanelMgr.instance.OpenPanel<CityBuildPanel>("", economyPage);
    }
}
