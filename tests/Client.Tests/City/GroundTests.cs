/*
 * Checks which plots the ground accepts and that grid points and places convert both ways. Each
 * case runs on a fresh MeshInfo, set up in the constructor.
 */
using System.Numerics;

namespace Marrowgate.Client.Tests;

public sealed class GroundTests
{
    readonly MeshInfo ground = new();

    public GroundTests() => ground.Init(Plot.Ground, Plot.Ground, new(26.71875f, 19.125f), new(-868, 9));

    static MapBulid Stands(int x, int y, int width = 1, int depth = 1) => new(new BuildInfo { x = width, y = depth }, new Vector2Int(x, y));

    /// <summary>
    /// A plot spreads from its point to lower x and higher y. Three wide at x 2 covers 0 to 2 and
    /// fails, because x starts at 1; at x 3 it covers 1 to 3 and fits.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, 1, true)]
    [InlineData(65, 64, 1, 1, true)]
    [InlineData(0, 0, 1, 1, false)]
    [InlineData(66, 10, 1, 1, false)]
    [InlineData(10, 65, 1, 1, false)]
    [InlineData(2, 10, 3, 3, false)]
    [InlineData(3, 10, 3, 3, true)]
    [InlineData(23, 20, 3, 3, true)]       // beside what stands there
    [InlineData(22, 20, 3, 3, false)]
    [InlineData(22, 22, 5, 1, false)]      // right across, no corner inside
    public void What_fits(int x, int y, int width, int depth, bool fits)
    {
        ground.MapBulidList.Add(Stands(20, 20, 1, 5));
        var plot = Stands(x, y, width, depth);
        // The plot is already in the list when it is judged, so BulidIsCanDown must not count it
        // as standing in its own way.
        ground.MapBulidList.Add(plot);
        Assert.Equal(fits, ground.BulidIsCanDown(plot));
    }

    [Fact]
    public void Grid_points_and_places_belong_to_each_other()
    {
        Assert.Equal(new(-868, 9), ground.RetPost(Vector2.Zero));
        Assert.Equal(new(868.71875f, 9), ground.RetPost(new Vector2(65, 65)));
        for (int x = 0; x <= 65; x += 5)
            for (int y = 0; y <= 65; y += 5)
                Assert.Equal(new(x, y), ground.Snap(ground.RetPost(new Vector2(x, y)) + new Vector2(6, 1)));
    }
}
