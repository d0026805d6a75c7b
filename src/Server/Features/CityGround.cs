using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Where in the city something may stand. A place is the cell with the highest x and the lowest y.</summary>
public sealed class CityGround(Tables tables)
{
    /// <summary>Cells along each side.</summary>
    public const int Side = 65;
    const int Gate = 2, Watchtower = 3;     // parts of the wall, not of the ground

    /// <param name="moving">What stands there now and is about to leave: the building, or the type and cell of a decoration.</param>
    public bool Fits(Player player, int type, Vector2Int place, object? moving = null)
    {
        if (Area(type, place) is not { } area || area.Left < 1 || area.Right > Side || area.Bottom < 0 || area.Top >= Side)
            return false;
        var buildings = player.Buildings.Where(building => building != moving && building.Type is not (Gate or Watchtower))
            .Select(building => Area(building.Type, building.Place));
        var decorations = player.Decorations.SelectMany(kind => kind.POSList.Select(cell => (kind.DecType, cell)))
            .Where(piece => !piece.Equals(moving)).Select(piece => Area(piece.DecType, piece.cell));
        return !buildings.Concat(decorations).Any(taken => taken is { } other && other.Meets(area));
    }

    Cells? Area(int type, Vector2Int place) =>
        tables.bulidDic.TryGetValue(type, out var info) ? new(place.X - info.x + 1, place.X, place.Y, place.Y + info.y - 1) : null;

    readonly record struct Cells(int Left, int Right, int Bottom, int Top)
    {
        public bool Meets(Cells other) => Left <= other.Right && other.Left <= Right && Bottom <= other.Top && other.Bottom <= Top;
    }
}
