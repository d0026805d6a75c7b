using Marrowgate.Art.Solids;

namespace Marrowgate.Art.City;

/// <summary>How the city's grid lies on the map that the player moves about.</summary>
public static class CityMap
{
    /// <summary>The grid's left corner from the middle of the map, downwards.</summary>
    public static readonly Vector2 Origin = new(-868, -9);

    const int Columns = 4, Rows = 4, TileWidth = 640, TileHeight = 400;

    /// <summary>The land in tiles: "City/ground.2.0" is the third from the left in the upper row.</summary>
    public static IEnumerable<Sprite> Land()
    {
        var land = new Landscape(Ground.Build, Still.CellWidth, Still.CellHeight, Origin + new Vector2(Columns * TileWidth, Rows * TileHeight) / 2, Sharp.City);
        return from row in Enumerable.Range(0, Rows)
               from column in Enumerable.Range(0, Columns)
               select land.Part($"City/ground.{column}.{row}", column * TileWidth, row * TileHeight, TileWidth, TileHeight);
    }
}
