using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

public sealed class WalkerTests : CityRun
{
    /// <summary>In cells, wherever the courier is seen on a ride to the square and back.</summary>
    List<Vector2> Ride()
    {
        var courier = City.Di.Need("CityObj2/NPCPath/NPC_4");
        var seen = new List<Vector2>();
        for (int i = 0; i < 500; i++)
        {
            stage.Advance(0.05f);
            if (courier.Alpha > 0.1f)
                seen.Add(MeshInfo.Instance.RetCoord(courier.Position));
        }
        return seen;
    }

    [Fact]
    public void The_courier_rides_the_main_street_but_not_over_what_is_built_on_it()
    {
        var ride = Ride();
        Assert.All(ride, at => Assert.InRange(at.X, 32, 33));
        Assert.All(Enumerable.Range(6, 18), y => Assert.Contains(ride, at => (int)at.Y == y));

        MeshInfo.Instance.MapBulidList.Add(new(Function.Instance.GetBulidInfo((int)BuildTypeEnum.JiuGuan)!, new Vector2Int(35, 12)));
        ride = Ride();
        Assert.DoesNotContain(ride, at => at.Y is > 13 and < 17);
        Assert.Contains(ride, at => at.Y > 20);
    }
}
