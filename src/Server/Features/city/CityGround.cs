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
        var buildings = player.Buildings.Where(building => building != moving && building.Type is not (Buildings.Gate or Buildings.Watchtower))
            .Select(building => PlotOf(building.Type, building.Place));
        var decorations = player.Decorations.SelectMany(kind => kind.POSList.Select(cell => (kind.DecType, cell)))
            .Where(piece => !piece.Equals(moving)).Select(piece => PlotOf(piece.DecType, piece.cell));
        return !buildings.Concat(decorations).Any(taken => taken is { } other && other.Meets(plot));
    }

    Plot? PlotOf(int type, Vector2Int place) => Game.Tables.bulidDic.TryGetValue(type, out var info) ? Plot.At(place, info.x, info.y) : null;
}
