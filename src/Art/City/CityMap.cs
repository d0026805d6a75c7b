using Marrowgate.Art.Solids;

namespace Marrowgate.Art.City;

/// <summary>How the city's grid lies on the map that the player moves about.</summary>
public static class CityMap
{
    /// <summary>The grid's left corner from the middle of the map, downwards.</summary>
    public static readonly Vector2 Origin = new(-868, -9);

    const int Width = 2560, Height = 1600;

    /// <summary>The land in two halves; the seam between them lies on the middle of the map.</summary>
    public static IEnumerable<Sprite> Land()
    {
        var land = new Landscape(Ground.Build, Still.CellWidth, Still.CellHeight, Width, Height, Origin + new Vector2(Width, Height) / 2);
        return [land.Part("City/ground.left", 0, 0, Width / 2, Height), land.Part("City/ground.right", Width / 2, 0, Width / 2, Height)];
    }
}
