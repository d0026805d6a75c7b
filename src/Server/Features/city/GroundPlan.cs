using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Which cells of a city are taken. Whoever goes on building by it marks what they put up.</summary>
public sealed class GroundPlan(Tables tables)
{
    readonly bool[,] taken = new bool[Plot.Ground + 1, Plot.Ground + 1];

    public void Take(int type, Vector2Int place)
    {
        // Gate and towers are parts of the wall, not of the ground.
        if (type is Buildings.Gate or Buildings.Watchtower || PlotOf(type, place) is not { } plot)
            return;
        for (int x = Math.Max(plot.Left, 0); x <= Math.Min(plot.Right, Plot.Ground); x++)
            for (int y = Math.Max(plot.Bottom, 0); y <= Math.Min(plot.Top, Plot.Ground); y++)
                taken[x, y] = true;
    }

    public bool Fits(int type, Vector2Int place)
    {
        if (PlotOf(type, place) is not { OnGround: true } plot)
            return false;
        for (int x = plot.Left; x <= plot.Right; x++)
            for (int y = plot.Bottom; y <= plot.Top; y++)
                if (taken[x, y])
                    return false;
        return true;
    }

    Plot? PlotOf(int type, Vector2Int place) => tables.bulidDic.TryGetValue(type, out var info) ? Plot.At(place, info.x, info.y) : null;
}
