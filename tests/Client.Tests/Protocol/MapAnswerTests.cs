/*
 * Sends answers about the world map and the field to the client and compares the map's objects or
 * the texts of a panel. World works on WorldSpacePanel and its places, Field on the items of
 * FieldBuildMapMgr, which it looks up before its steps begin. The map has to be open before an
 * answer can be looked for on it.
 */
using Marrowgate.Engine;
using static Marrowgate.Client.Tests.RecordText;

namespace Marrowgate.Client.Tests;

/// <summary>What the game servers answer to the maps of the world and the field: each answer's fields, in their order.</summary>
public sealed class MapAnswerTests : AnswerRun
{
    const int Food = 1019;

    [Fact]
    public void World()
    {
        const int pass = 33, besieged = 13, news = 12;
        static WorldSpacePanel Map() => WorldSpacePanel.Instance!;
        // Null means that the place lacks this mark; a place that isn't on the map throws instead.
        static Node? On(int place, string mark) => Map().itemDefines.Find(item => item.landFace.LandFaceId == place)!.tf.Find(mark);
        // In the order of TradeRoute: number, state 0, speed 1.5, start 100, needed 200, now 150,
        // from (1, 2) to (3, 4), and a count of 0 for the nodes between.
        static object[] Route(int number) => [number, 0, 1.5f, 100L, 200L, 150L, 1, 2, 3, 4, 0];
        Each(
            Opens<WorldSpacePanel>(),
            Shows<WorldSpacePanel>("TaxValueInfo", [100, 900], "TaxNoticeText: 100~900"),
            Knows("GetWorldInfoBack", [50, 51, 3, 1, .. Route(7), 1, Food, 5, 9, 77, 1, "News", 1, news, 1, besieged],
                () => (Map().MyInfo!.p.Index, Map().MyTradeInfos[^1].maxWeight), (new Vector2Int(50, 51), 77)),
            Knows("GetWorldInfoBack", [50, 51, 3, 0, 1, news, 1, besieged],
                () => (On(besieged, "CityFightIcon") is not null, On(news, "CityFightIcon"), On(news, "EventTips")?.Active), (true, (Node?)null, (bool?)true)),
            Knows("UpdateTradeTeam", [500, .. Route(7), 1, Food, 6, 0], () => Whole(Map().MyTradeInfos.Find(caravan => caravan.tradeNum == 7)!.takeProps), $"[PropId={Food} PropCount=6]"),
            () => Map().OpenCheckPointPL(pass),
            RoundTrip,
            Knows("SetTaxValue", [1, pass, 700], () => Map().showingCheckInfo!.taxValue, 700));
    }

    [Fact]
    public void Field()
    {
        Hud.GoToField();
        RoundTrip();
        var farm = FieldBuildMapMgr.instance.fbItems.Find(item => item.FBType == FieldBuildItem.Farm)!;
        // Number 2 is what OneSourcesInfoBack names together with the kind, so any other quarry
        // would stay unchanged.
        var quarry = (SourceFieldBuildItem)FieldBuildMapMgr.instance.fbItems.Find(item => item.FBType == FieldBuildItem.Quarry && item.Num == 2)!;
        // OneBossInfoBack names the lair by number alone; its 4, 500 and 300 become the boss, the
        // most soldiers and those left.
        var lair = (RewardBoxFieldItem)FieldBuildMapMgr.instance.fbItems.Find(item => item is RewardBoxFieldItem { Num: 2 })!;
        Each(
            Knows("OneBossInfoBack", [2, 4, 1, 500, 300, 0], () => (lair.BossId, lair.MaxSoilderCount, lair.SoilderCount), (4, 500, 300)),
            Knows("OneSourcesInfoBack", [2, FieldBuildItem.Quarry, 1, 7, 0], () => quarry.SourceLv, 7),
            () => Open<NewSourceInfoPanel>(farm),
            Shows<NewSourceInfoPanel>("ResourcePointInfo", [1, 2, 1111, 2222, 333, 444, 3600L, 5, 1],
                "SourceCountText: 1,111 / 2,222", "CarryCountText: 333 / 444", "SourceNameLVText: 5", "NeadTimeTickText: 01:00:00"));
    }
}
