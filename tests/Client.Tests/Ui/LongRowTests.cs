/*
 * Checks that a row with more entries than its window can hold is scrolled to its end by the mouse
 * wheel. The tests fill rows with six goods, or with more heroes or buildings than usual, either
 * by pushing a server message to an open screen or by changing the tables before the screen opens.
 * They then hand the row's content node to AssertScrolls, which does the looking and the
 * scrolling.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>Other servers and their tables fill some rows longer than ours do. What finds no room there is a turn of the wheel away.</summary>
public sealed class LongRowTests() : HudRun(rich: true)
{
    /// <summary>
    /// A count and then as many pairs, 13 values in all: 6, 1600, 1, 1600, 1 and so on. It is
    /// spread into the middle of the messages below, so count and pairs have to agree or the values
    /// after them would be read wrongly.
    /// </summary>
    static readonly object[] manyGoods = [6, .. Enumerable.Range(0, 6).SelectMany(_ => new object[] { 1600, 1 })];

    void AssertScrolls(Node content)
    {
        var (last, window) = (content.Children.Last(row => row.Active), content.Parent!);
        // The last entry must be out of sight first. A row that fits would pass the second check
        // without any scrolling.
        Assert.False(Shows(window, last));
        // The pointer goes over the window before the wheel turns, and the wait gives the content
        // time to arrive.
        stage.Move(MiddleOf(window));
        stage.Wheel(-40);
        Wait(1);
        Assert.True(Shows(window, last));
    }

    /// <summary>
    /// A row counts as shown when it lies wholly inside the window, give or take less than half a
    /// unit on each side: 0.4 over the edge passes, 0.5 doesn't.
    /// </summary>
    static bool Shows(Node window, Node row)
    {
        const float rounding = 0.5f;
        var (room, own) = (window.RootBounds(), row.RootBounds());
        return own.Min.X > room.Min.X - rounding && own.Max.X < room.Max.X + rounding && own.Min.Y > room.Min.Y - rounding && own.Max.Y < room.Max.Y + rounding;
    }

    [Fact]
    public void Rewards()
    {
        var arena = Open<JJCPanel>();
        Push("GetJJCInfoBack", [5, 5, 0, 1, 1000, 1000, .. manyGoods]);
        AssertScrolls(arena.Need("MySelf/PropList/Viewport/Content"));
        Push("FindJJCAwardInfoBack", ["", 1, "1", .. manyGoods]);
        AssertScrolls(arena.Need("AwardPage/List/Mask/Content").Children.Single(row => row.Active).Need("PropList/Viewport/Content"));

        var ranking = Open<UnionMebRankPanel>().Need("BackImg/Created/CreatedContent/UnionRankContent/MebList/Mask/MebListContent");
        Push("GetUnionRankBack", [1, 1, .. manyGoods, 1, 1L, "A", 1]);
        AssertScrolls(ranking.Children.Single(row => row.Active).Need("PropList/Viewport/Content"));

        var shop = Open<Shop_MoneyPanel>(8);
        Push("FeatUpGrade", [11, .. manyGoods, 4, 1, 1, 98]);
        AssertScrolls(shop.Need("CZDMXBuyMXUpGradePage/Shelf/Goods/Content"));
        shop.Need("CZDMXBuyMXUpGradePage").Active = false;
        // This message carries two lists of goods, one right after the other.
        Push("GetFeatInfo", [3600L, 7, 80, 9, 100, 0, "", 1, 1, 0, 1, .. manyGoods, .. manyGoods, 0, 0]);
        AssertScrolls(shop.Need("CZDMXPage/CZDMXRewardPage/List/Content/1/Normal/Prop/Content"));
    }

    [Fact]
    public void Rewards_that_stand_in_tables()
    {
        var tables = Data.Instance.Tables = Tables.ReadFolder(Path.Combine(Assets, "Xml"));     // its own, to write in
        List<Prop> many = [.. Enumerable.Repeat(new Prop(1600, 1), 6)];
        // Every mission gets the long list, so it doesn't matter which one the first row shows.
        foreach (var mission in tables.activityInfoList.SelectMany(info => info.faMission).SelectMany(group => group.missions))
            mission.rewards = many;
        AssertScrolls(Open<OAPanel>().Need("Body/Right/List/Mask/Content").Children.First(row => row.Active).Need("Goods/Content"));

        var box = Me.PlayerDailyTaskList.Values.First(task => task.IsBox);
        box.PropList = many;
        Open<TaskPanel>();
        var shown = TaskPanel.instance!.skin.Need($"PanelandBtnList/DailyTop/BoxList/{box.RowName}");
        TaskPanel.instance.OpenInfo(shown);
        AssertScrolls(shown.Need("Info/Goods/Content"));
    }

    [Fact]
    public void Heroes_of_a_bond_and_buildings_that_an_upgrade_needs()
    {
        var tables = Data.Instance.Tables = Tables.ReadFolder(Path.Combine(Assets, "Xml"));     // its own, to write in
        // The bond is looked up by hero 20, the same number the panel is opened with, and gets two
        // more heroes. This has to be done before the panel opens and reads the table.
        tables.TroopsEffectList.Find(row => row.Type == TroopEffects.ByFetter && row.ConditionList.Contains(20))!.ConditionList.AddRange([1, 2]);
        Panels.OpenPanel<HeroFetterPanel>("", 20);
        AssertScrolls(Layer(PanelLayer.Panel).Children[^1].Need("List/Mask/Content").Children.Single(line => line.Active).Need("List/Mask/Content"));

        var hall = Building(BuildTypeEnum.ShiZhengTing);
        // The row for the hall's next level gets four needs. The hall must have a next level in
        // the tables, or there is no row to write to.
        Function.Instance.GetBuildNeed((int)hall.BulidType, hall.BulidLv + 1)!.NeedBuildList = [new(2, 99), new(3, 99), new(4, 99), new(5, 99)];
        AssertScrolls(Open<CityUpLvPanel>(hall).Need("BulidList/Mask/Content"));
    }
}
