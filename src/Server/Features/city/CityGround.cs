using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public CityGround Ground => The<CityGround>(); }

/// <summary>Where in the city something may stand.</summary>
public sealed class CityGround(Game game) : Feature(game)
{
    /// <param name="moving">What stands there now and is about to leave: the building, or the type and cell of a decoration.</param>
    public bool Fits(Player player, int type, Vector2Int place, object? moving = null)
    {
        if (PlotOf(type, place) is not { OnGround: true } plot)
            return false;
        // Gate and towers are parts of the wall, not of the ground.
        return !player.Buildings.Exists(building => building != moving && building.Type is not (Buildings.Gate or Buildings.Watchtower)
                && PlotOf(building.Type, building.Place)?.Meets(plot) == true)
            && !player.Decorations.Exists(kind => IsInTheWay(kind, plot, moving));
    }

    bool IsInTheWay(DecBuild kind, Plot plot, object? moving) => Game.Tables.bulidDic.TryGetValue(kind.DecType, out var info)
        && kind.POSList.Exists(cell => Plot.At(cell, info.x, info.y).Meets(plot) && !(kind.DecType, cell).Equals(moving));

    Plot? PlotOf(int type, Vector2Int place) => Game.Tables.bulidDic.TryGetValue(type, out var info) ? Plot.At(place, info.x, info.y) : null;
}
