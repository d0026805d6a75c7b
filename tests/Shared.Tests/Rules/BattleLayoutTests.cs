/*
 * Checks the battle layouts shipped as embedded texts, and how damaged layouts and faraway cells
 * are handled. Layouts feeds each number to the theories, TextOf loads its text, and
 * CityFightMapNativeData.Read turns it into a map on which FindWay is tried from both sides.
 * Writing the map again must give the same text. The dungeon and small map grounds are tested only
 * for their limits and their choice of items.
 */
using static Marrowgate.Shared.CityFightAscription;

namespace Marrowgate.Shared.Tests;

public class BattleLayoutTests
{
    public static TheoryData<int> Layouts => [.. CityFightMapNativeData.Numbers];

    /// <summary>
    /// A number without an embedded text fails here, as StreamReader does not take null.
    /// </summary>
    static string TextOf(int number)
    {
        using var text = new StreamReader(typeof(BattleLayoutTests).Assembly.GetManifestResourceStream(CityFightMapNativeData.AssetOf(number))!);
        return text.ReadToEnd();
    }

    [Theory, MemberData(nameof(Layouts))]
    public void From_each_fortress_a_way_leads_to_every_free_cell_and_the_centre_is_as_far_for_both(int number)
    {
        var map = CityFightMapNativeData.Read(number, TextOf(number));
        var centre = map.Centre!;
        // Samples the field instead of trying each cell, as a search runs for every one from both
        // sides. The two sums bound a slanted rectangle, in which x and y reach at most (35 + 48)
        // / 2, so the range from -42 to 42 cuts nothing off. Cells under a building are left out.
        var free = (from x in Enumerable.Range(-42, 85)
                    from y in Enumerable.Range(-42, 85)
                    where Math.Abs(x + y) <= 35 && Math.Abs(y - x) <= 48 && (x + 2 * y) % 7 == 0
                    select new Vector2Int(x, y)).Where(cell => !map.Bounds.Exists(item => item.IsInIt(cell))).ToList();
        var stepsToCentre = new HashSet<int>();
        foreach (var (side, other) in new[] { (PlayerBottom, PlayerUp), (PlayerUp, PlayerBottom) })
        {
            var home = map.HomeOf(side)!.Doors[0].DoorPos;
            var theirs = map.HomeOf(other)!.Doors[0];
            var beyond = CityFightMapNativeData.Before(theirs, PlayerBottom);
            Assert.Equal(side, map.GetPosAsc(home));
            foreach (var end in free.Append(beyond).Append(centre.GetDoor(side)!.DoorPos))
                Walk(home, end, end);
            // Aiming at the fortress itself ends the way at its door, so the expected end differs
            // from the aim.
            Walk(beyond, map.HomeOf(side)!.AbsPos, home);
            Walk(centre.GetDoor(other)!.DoorPos, home, home);
            Walk(beyond, centre.GetDoor(other)!.DoorPos, centre.GetDoor(other)!.DoorPos);
            // The enemy's door gives no way at all, although the cell before it can be reached.
            Assert.Empty(map.FindWay(home, theirs.DoorPos, side));
            stepsToCentre.Add(map.FindWay(home, centre.GetDoor(side)!.DoorPos, side).Count);

            // Both ends belong to the way. Neighbouring cells must be one step apart, so there are
            // no jumps, and no cell may lie in an obstacle; other buildings are not checked here,
            // since doors are walked through.
            void Walk(Vector2Int start, Vector2Int aim, Vector2Int end)
            {
                var way = map.FindWay(start, aim, side).ConvertAll(cell => cell.AbsPos);
                Assert.True(way.Count > 0, $"No way from {start} to {aim}");
                Assert.Equal((start, end), (way[0], way[^1]));
                Assert.All(way.Zip(way.Skip(1)), step => Assert.Equal(1, MapGrid.Steps(step.First, step.Second)));
                Assert.DoesNotContain(way, cell => map.builds.Exists(build => build.buildType == CityFightBuildType.Obstacle && build.IsInIt(cell)));
            }
        }
        // The set holds one number only if both sides need equally many steps, which keeps the
        // battle fair.
        Assert.Single(stepsToCentre);
    }

    [Theory, MemberData(nameof(Layouts))]
    public void A_layout_is_written_as_it_was_read(int number) =>
        Assert.Equal(TextOf(number), CityFightMapNativeData.Read(number, TextOf(number)).Write());

    /// <summary>
    /// Null gives an empty map with the number asked for, while a good first line such as "7_2"
    /// wins over that number. A first line of three parts drops the whole text. Spaces count as
    /// separators and surplus fields are cut off, but a building with a part missing or with 1.5
    /// for a number is left out alone.
    /// </summary>
    [Theory]
    [InlineData(null, "3_1\n")]
    [InlineData("3_1_1\n1_2_4_4_5_3_0_", "3_1\n")]
    [InlineData("7_2\r\n \r\n-1 -2 4 4 5 3 0 9 9 9\r\n", "7_2\n-1_-2_4_4_5_3_0_\n")]
    [InlineData("3_1\n1_2_4_4_1_3_2_1_3_1_\n1.5_2_4_4_5_3_0_\n1_2_4_4_4_1_1_1_3_1_", "3_1\n1_2_4_4_4_1_1_1_3_1_\n")]
    public void What_is_no_building_is_left_out(string? text, string kept) => Assert.Equal(kept, CityFightMapNativeData.Read(3, text).Write());

    /// <summary>
    /// The extreme values would overflow in a plain distance or offset. They must end in an empty
    /// way, not in an exception or an endless search.
    /// </summary>
    [Theory]
    [InlineData(10, 9), InlineData(int.MinValue, 0), InlineData(int.MinValue, int.MinValue), InlineData(int.MaxValue, 1)]
    public void No_way_leads_off_a_map_however_far_the_cell_is(int x, int y)
    {
        Assert.Empty(new TeamFightMapData().FindWay(default, new(x, y)));
        Assert.Empty(SmallMapGround.FindWay(default, new(x, y)));
    }

    [Fact]
    public void A_dungeon_keeps_the_first_item_of_a_cell_and_the_last_start()
    {
        // The second item repeats cell 1,1 and is dropped. Two later lines end in 5, and the last
        // of them sets the start to 3,-3. Lines with four or six parts and the one ending in 9 are
        // left out.
        var map = TeamFightMapData.Read(new(44, 1), "1_1_2_2_4\r\n1_1_1_1_5\n2_2_1_1_5\n3_-3_1_1_5\n4_4_1_1_3\n5_5_1_1\n6_6_1_1_1_1\n7_7_1_1_9")!;

        Assert.Equal(new(3, -3), map.PlayerCreatePos);
        Assert.Equal(new(1, 1), Assert.Single(map.Bounds).AbsPos);
        Assert.Equal(TeamMapItemType.BoosAI, Assert.Single(map.AiItems).type);
    }
}
