/*
 * Follows the people who walk about the city and checks that they aren't seen on top of buildings,
 * at home or on a visit. Walk samples a walker's cells over time, and the tests compare these with
 * where a tavern stands.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class WalkerTests : CityRun
{
    const string Courier = "NPC_4";

    /// <summary>In cells, wherever somebody is seen on his way and back.</summary>
    List<Vector2> Walk(Node map, string name)
    {
        var walker = map.Need($"CityObj2/NPCPath/{name}");
        var seen = new List<Vector2>();
        // 500 steps of 0.05 make 25 seconds. Steps at which the walker is nearly transparent are
        // skipped, so fading out over a roof counts as not being there.
        for (int i = 0; i < 500; i++)
        {
            stage.Advance(0.05f);
            if (walker.Alpha > 0.1f)
                seen.Add(MeshInfo.Instance.RetCoord(walker.Position));
        }
        return seen;
    }

    [Fact]
    public void The_courier_rides_the_main_street_but_not_over_what_is_built_on_it()
    {
        var ride = Walk(City.Di, Courier);
        Assert.All(ride, at => Assert.InRange(at.X, 32, 33));
        // Range(6, 18) runs from 6 to 23, and each of these rows must be seen at least once.
        Assert.All(Enumerable.Range(6, 18), y => Assert.Contains(ride, at => (int)at.Y == y));

        // Only the list changes and nothing is reopened, so the courier must heed what is built
        // after his first ride.
        MeshInfo.Instance.MapBulidList.Add(new(Function.Instance.GetBulidInfo((int)BuildTypeEnum.JiuGuan)!, new Vector2Int(35, 12)));
        ride = Walk(City.Di, Courier);
        Assert.DoesNotContain(ride, at => at.Y is > 13 and < 17);
        Assert.Contains(ride, at => at.Y > 20);
    }

    /// <summary>A tavern stands on the main street, another one where a lady strolls.</summary>
    [Theory]
    [InlineData(Courier, 35, 12)]
    [InlineData("Stroller1", 25, 22)]
    public void In_the_city_of_another_they_keep_off_its_roofs(string name, int x, int y)
    {
        var tavern = new Build { BulidId = 1, BulidType = BuildTypeEnum.JiuGuan, BulidLv = 1, Post = new(x, y) };
        Panels.OpenPanel<OtherPlayerCityPanel>("", new OtherPlayerBuildsInfo { otherBuilds = [tavern] });
        Until(() => OtherPlayerCityPanel.instance!.IsDrawn);
        var seen = Walk(OtherPlayerCityPanel.instance!.skin.Need("Mask/di"), name);
        // DoesNotContain also holds for an empty list, so a walker who never appears has to be
        // ruled out first.
        Assert.NotEmpty(seen);
        Assert.DoesNotContain(seen, at => at.Y > y + 1 && at.Y < y + 5);
    }
}
