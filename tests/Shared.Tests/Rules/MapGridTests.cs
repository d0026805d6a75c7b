/*
 * Tests the grid that armies move on: the search for a way, the cutting of a way into straight
 * stretches, and the reading of field layouts. Cells and Items turn short texts such as "1,0 2,0"
 * into cells and into blocking items, so that expected ways can be written in one line. Read fills
 * a FieldLayout, whose items are then asked about their surroundings.
 */
using System.Numerics;

namespace Marrowgate.Shared.Tests;

public sealed class MapGridTests
{
    /// <summary>
    /// An empty text gives an empty list, which stands for nothing blocked or for no way found.
    /// </summary>
    static List<Vector2Int> Cells(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(cell => cell.Split(',')).Select(xy => new Vector2Int(int.Parse(xy[0]), int.Parse(xy[1])))];

    static List<IFiledItem> Items(string text) => [.. Cells(text).Select(cell => new WayCell(cell, 0, 0))];

    static FieldLayout Read(string text)
    {
        var layout = new FieldLayout();
        layout.Read(text);
        return layout;
    }

    /// <summary>
    /// Steps go along x or y, not diagonally, and the order of cells is part of what is expected. A
    /// blocked start is ignored, but a blocked aim gives no way. The last two rows wall in the
    /// start and then the aim.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "", "0,0")]
    [InlineData(2, 2, "", "0,0 0,1 0,2 1,2 2,2")]
    [InlineData(3, 1, "", "0,0 0,1 1,1 2,1 3,1")]
    [InlineData(2, 0, "1,-1 1,0 1,1", "0,0 0,-1 0,-2 1,-2 2,-2 2,-1 2,0")]
    [InlineData(2, 0, "0,0", "0,0 1,0 2,0")]
    [InlineData(2, 0, "2,0", "")]
    [InlineData(5, 0, "1,0 -1,0 0,1 0,-1", "")]
    [InlineData(5, 0, "6,0 4,0 5,1 5,-1", "")]
    public void A_way_goes_straight_on_and_around_what_blocks(int x, int y, string blocked, string way) =>
        Assert.Equal(Cells(way), WaySearch.FindWayA(default, new(x, y), Items(blocked)).Select(cell => cell.AbsPos));

    [Fact]
    public void A_path_is_cut_at_its_corners()
    {
        // Five steps with three turns make four stretches. The directions are 2 for rising x, 4
        // for rising y, 3 for falling x and 1 for falling y.
        var ways = MapGrid.GetMoveWays(Items("0,0 1,0 2,0 2,1 1,1 1,0"));
        Assert.Equal([2, 4, 3, 1], ways.Select(way => way.IntDir));
        // The first stretch is two cells long, so one cell along x moves the centre by 56.5 and
        // -41.5.
        Assert.Equal((new Vector2(0, 41.5f), new Vector2(113, -41.5f)), (ways[0].StartPos, ways[0].EndPos));
        Assert.Equal(Cells("2,0 2,1 1,1 1,0"), ways.Select(way => MapGrid.CellAt(way.EndPos)));
    }

    [Fact]
    public void A_layout_is_sorted_numbered_and_ringed()
    {
        // The second number of a line is x and the first is y, so 5_10 lies at 10,5. Writing sorts
        // by x, and 10_10 comes before 5_10 where x is equal. The size 9_9 becomes 2_2, and the
        // trailing "more" is dropped.
        var layout = Read("5_10_4_9_9_3\r\n0_11_3_1_2_7\n10_10_3_1_1_1\n0_0_5_1_1_7\n-1_5_0_4_4_1_more\n");
        Assert.Equal("0_0_5_1_1_2\n-1_5_0_4_4_1\n10_10_3_1_1_1\n5_10_4_2_2_3\n0_11_3_1_2_1\n", layout.Write());
        var fortress = Assert.IsType<BarbarinFieldBuildItem>(layout.GetItemsByAround(new(9, 5)));
        // A 2 by 2 item has 12 cells around it. Here 11 are expected, without 11,4, and their
        // order counts.
        Assert.Equal(Cells("11,3 10,3 9,3 8,3 11,5 11,6 8,4 8,5 8,6 10,6 9,6"), fortress.CanMovetoPos);
        Assert.Equal(new(5, 1), layout.MainCity!.GetRightCenterAbsPos());
        Assert.Equal([true, false, true], Items("10,3 9,5 9,6").Select(layout.IsCanCross));
        Assert.True(fortress.IsInBround(MapGrid.CentreOf(new(10, 4))));
        Assert.False(fortress.IsInBround(MapGrid.CentreOf(new(9, 4))));
    }

    /// <summary>
    /// Empty text, a line of five parts and a part that is no number must throw, rather than leave
    /// a layout with gaps.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("1_2_3_4_5")]
    [InlineData("1_2_3_4_5_x")]
    public void A_broken_layout_is_not_read(string text) => Assert.Throws<FormatException>(() => Read(text));
}
