/*
 * Checks the building menu and what comes out of it: locked entries, new buildings, paths laid
 * tile by tile, and the details of a building. OpenMenu opens a page, the helpers read its entries
 * by their type numbers, and PutDown confirms what is being placed. Where a test changes the lord
 * on the server directly, it restarts so that the client loads the change. Tiles is the client's
 * list, so it shows a change only after the answer has been handled.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class BuildMenuTests : CityRun
{
    /// <summary>
    /// The first three are type numbers, which also name the entries in the menu. PathPage is the
    /// number of a page button.
    /// </summary>
    const int Farm = 4, Stable = 15, Gravel = 403, PathPage = 6;

    static Node Menu => CityBuildPanel.instance!.skin;
    static Node Entry(int type) => Menu.Need($"BulidList/Mask/Content/{type}");
    /// <summary>
    /// In the order shown. Entries that are switched off stay in the content and have to be left
    /// out.
    /// </summary>
    static List<int> Listed => [.. Menu.Need("BulidList/Mask/Content").Children.Where(entry => entry.Active).Select(entry => int.Parse(entry.Name))];
    static List<Vector2Int> Tiles => Player.Instance.DecBuildList.Find(kind => kind.DecType == Gravel)!.POSList;

    void OpenMenu(int page)
    {
        Tap(MainPanel.instance!.BulidBtn);
        Tap(Menu.Need($"BtnList/Function{page}Btn"));
    }

    /// <summary>What is being placed starts on free cells, although the hall stands in the middle of the screen.</summary>
    void PutDown()
    {
        Tap(City.LastCtrlObj!.Need("CreatBtn/YesBtn"));
        RoundTrip();
    }

    [Fact]
    public void What_is_locked_says_which_level_brings_it_and_leads_to_the_hall()
    {
        OpenMenu(1);
        // What can still be unlocked comes before what the page can't offer any more, so the order
        // counts here too.
        Assert.Equal([4, 5, 7, 9, 20, 6, 10, 17, 21, 12, 22, 23, 8, 11, 18], Listed);
        Assert.Equal("解锁条件:市政厅 等级4", Shown(Entry(Farm), "UpLvInfo/LvNeed/Text"));
        Assert.True(Entry(8).Need("UpLvInfo/MaxImg").Active);
        Assert.False(Menu.Need("BtnList/Function2Btn/RedTip").Active);

        Tap(Entry(Farm).Need("UpLvInfo/GotoBtn"));
        Assert.Null(CityBuildPanel.instance);
        Assert.Equal(BuildTypeEnum.ShiZhengTing, CityUpLvPanel.instance!.bulid!.BulidType);
    }

    [Theory]
    [InlineData(610, 330, true)]        // its cross
    [InlineData(-660, 0, true)]         // beside it
    [InlineData(-445, 0, false)]        // between its rail and its list
    public void The_menu_slides_away_before_it_closes(int x, int y, bool closes)
    {
        OpenMenu(1);
        stage.Press(Menu.ToScreen(new(x, y)));
        stage.Release();
        stage.Advance(0.2f);
        stage.Advance(0.2f);
        // After 0.4 seconds the menu has sunk but is still there; a second later it is gone. A
        // press between rail and list does neither.
        Assert.Equal(closes, Menu.Position.Y < -20);
        Pass(1);
        Assert.Equal(closes, CityBuildPanel.instance is null);
    }

    [Fact]
    public void A_hall_of_level_five_brings_a_third_farm_and_a_stable_that_outlast_a_restart()
    {
        server.Game.Do(_ => lord.Buildings[0].Level = 5);
        Restart();
        foreach (var (page, type) in new[] { (1, Farm), (2, Stable) })
        {
            OpenMenu(page);
            // What has just become free to build moves to the head of its page.
            Assert.Equal(type, Listed[0]);
            Tap(Entry(type).Need("Create/CreateBtn"));
            PutDown();
        }
        Restart();
        Assert.NotNull(ObjectOf(BuildTypeEnum.MaJiu));
        OpenMenu(1);
        // The two farms of a new lord and the one just built. The fourth needs the hall at level
        // 7, as the next line shows.
        Assert.Equal("已建造:3/4", Shown(Entry(Farm), "Info"));
        Assert.Equal("解锁条件:市政厅 等级7", Shown(Entry(Farm), "UpLvInfo/LvNeed/Text"));
        Assert.True(Menu.Need("BtnList/Function2Btn/RedTip").Active);       // the scouts' camp is still to be built
    }

    [Fact]
    public void A_path_is_bought_laid_tile_by_tile_and_packed_away()
    {
        OpenMenu(PathPage);
        Tap(Entry(Gravel).Need("Place/PlaceBtn"));
        Assert.Contains("请先购买", Tips);
        Tap(Entry(Gravel).Need("Need/BuyBtn"));
        Tap(Entry(Gravel).Need("Need/BuyBtn"));
        RoundTrip();
        Assert.Equal("4,700", Shown(Menu, "Stone/Text"));

        Tap(Entry(Gravel).Need("Place/PlaceBtn"));
        PutDown();
        var first = Objects.Need($"{Gravel}_0");
        // What is being placed is the last child, so it is drawn above everything else.
        Assert.Same(City.LastCtrlObj, Objects.Children[^1]);
        Tap(City.LastCtrlObj!.Need("CreatBtn/YesBtn"));     // the next one waits beside it
        RoundTrip();
        Assert.True(first.Alive);       // a long path isn't made anew for each tile
        // One step in one direction: the second tile was offered on a cell that touches the first.
        Assert.Equal(1, Math.Abs(Tiles[1].X - Tiles[0].X) + Math.Abs(Tiles[1].Y - Tiles[0].Y));

        // With the last one the menu is back, on their page.
        Tap(Entry(Gravel).Need("Place/PlaceBtn"));
        // Two were bought and two are laid, so a third can't be placed.
        Assert.Contains("库存不足", Tips);
        Press(Entry(Gravel), "Place/CallBackBtn");
        // Nothing is packed away until the question is answered, so both tiles still lie and none
        // of the two is in stock.
        Assert.Equal((2, "已布置:2/200\n库存数:0/2"), (Tiles.Count, Shown(Entry(Gravel), "Place/Info")));
        Answer(true);
        RoundTrip();
        Assert.Equal("已布置:0/200\n库存数:2/2", Shown(Entry(Gravel), "Place/Info"));
        Assert.Empty(Tiles);
        // Their cells must be free again too, or nothing could be built there.
        Assert.DoesNotContain(MeshInfo.Instance.MapBulidList, plot => plot.BT == Gravel);
    }

    [Fact]
    public void A_small_piece_is_moved_by_its_handle()
    {
        server.Game.Do(_ => lord.Decorations.Add(new() { DecType = Gravel, BuyCount = 1, POSList = [new(33, 20)] }));
        Restart();
        City.OnLayoutBtn(true);
        var tile = Objects.Need($"{Gravel}_0");
        tile.Need<LongPressCS>("").onClick!();
        stage.Advance();
        // Turns four cells into a distance for the pointer: from cells to the map's units, then by
        // the map's scale and the pixels per unit.
        var (handle, way) = (tile.Need("MoveTip").ToScreen(default), MeshInfo.Instance.Way(new(0, 4)) * City.Di.Scale * stage.PixelsPerUnit);
        stage.Press(handle);
        stage.Move(handle + way / 2);
        stage.Move(handle + way);
        stage.Advance();
        // The tile follows while it is held, from row 20 to 24. Tiles gets the new cell only after
        // the release and the server's answer.
        Assert.Equal(new(33, 24), CityView.PlotOf(tile).Cell);
        Assert.True(tile.Need("CanMove").Active);
        stage.Release();
        stage.Advance();
        RoundTrip();
        Assert.Equal([new(33, 24)], Tiles);
    }

    [Fact]
    public void Pieces_keep_their_objects_and_get_their_new_numbers_when_one_goes()
    {
        Vector2Int[] cells = [new(3, 30), new(4, 30), new(5, 30)];
        City.AddNewBuild(new DecBuild { DecType = Gravel, POSList = [.. cells] });
        var last = Objects.Need($"{Gravel}_2");
        City.AddNewBuild(new DecBuild { DecType = Gravel, POSList = [.. cells[1..]] });
        // The first cell has gone, so the piece on (5, 30) is now number 1 instead of 2. It must
        // be the same object under a new name.
        Assert.Same(last, Objects.Need($"{Gravel}_1"));
        Assert.Equal(cells[1..], MeshInfo.Instance.MapBulidList.Where(plot => plot.BT == Gravel).Select(plot => plot.Cell));
        Assert.InRange(last.Index, 0, 1);       // beneath all that stands
    }

    /// <summary>
    /// Level 0 lists what level 1 will give, and a built farm lists its own level. At 25 there is
    /// no next level, so the button leaves the details open.
    /// </summary>
    [Theory]
    [InlineData(0, 1, true)]
    [InlineData(24, 24, true)]
    [InlineData(25, 25, false)]
    public void The_details_list_what_a_level_gives_and_lead_to_the_next(int level, int listed, bool canRise)
    {
        isOneSided = true;
        var farm = Building(BuildTypeEnum.NongChang);
        farm.BulidLv = level;
        Panels.OpenPanel<CityInfoPanel>("", farm);
        var details = CityInfoPanel.instance!.skin;
        // Only active rows count, since the list may keep rows it doesn't use.
        Assert.Equal(Function.Instance.GetBuildInfoDes(Farm, listed)!.DesDic.Values,
            details.Need("Info/Mask/Content").Children.Where(row => row.Active).Select(row => Shown(row, "Val")));
        Assert.Equal($"City/{CityView.PictureOf(farm, 0)}", details.Need<Image>("Img/Yard/Building").Sprite);
        Tap(details.Need("UpBtn"));
        Assert.Equal((canRise, canRise), (CityInfoPanel.instance is null, CityUpLvPanel.instance is not null));
    }
}
