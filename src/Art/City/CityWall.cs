using Marrowgate.Art.Solids;

namespace Marrowgate.Art.City;

/// <summary>
/// Wall, towers and gates as the city view takes them apart. Each piece is a window of fixed place and size onto one wall, in units
/// of the map: the city's skin repeats these boxes. Pieces with the lower numbers stand before the buildings, the others and 4-2 behind, towers on both sides.
/// </summary>
public static class CityWall
{
    /// <summary>Left and top count from the middle of the map, downwards. The four towers share one picture.</summary>
    static readonly (string Name, int Left, int Top, int Width, int Height, Action<Solid, Buildings.WallLook> Build)[] Pieces =
    [
        ("1", -60, -108, 140, 148, (s, look) => Tower(s, look, Ground.Cells / 2f + 0.46f, Ground.Cells / 2f - 0.48f)),
        ("2", -900, -36, 448, 346, (s, look) => AlongX(s, look, Outside, 0, Left)),
        ("4-1", -506, 200, 152, 164, (s, look) => Gate(s, look, Outside)),
        ("3-2", -430, 294, 440, 346, (s, look) => AlongX(s, look, Outside, Right, Ground.Cells)),
        ("5", -4, -36, 912, 676, (s, look) => AlongY(s, look, Ground.Cells - Ground.WallInside)),
        ("6-1", -900, -678, 910, 676, (s, look) => AlongY(s, look, Outside)),
        ("8-2", -4, -678, 440, 350, (s, look) => AlongX(s, look, Ground.Cells - Ground.WallInside, 0, Left)),
        ("4-2", 394, -440, 152, 164, (s, look) => Gate(s, look, Ground.Cells - Ground.WallInside)),
        ("8-1", 456, -348, 456, 350, (s, look) => AlongX(s, look, Ground.Cells - Ground.WallInside, Right, Ground.Cells)),
    ];

    const float Outside = Ground.WallOutside, Thick = Ground.WallInside - Ground.WallOutside, Height = 1.7f, Left = Ground.Cells / 2f - 2, Right = Ground.Cells / 2f + 2;

    public static IEnumerable<Sprite> Pictures =>
        from look in Enumerable.Range(0, Buildings.WallLooks.Length)
        from piece in Pieces
        select Still.Window($"CityPanel/CityWall/Skin{look}/{piece.Name}", () => Solid.Of(s => piece.Build(s, Buildings.WallLooks[look])),
            CityMap.Origin, piece.Left, piece.Top, piece.Width, piece.Height) with
        { Scale = Sharp.City };

    static void Tower(Solid s, Buildings.WallLook look, float x, float y) =>
        s.At(x - 1.25f, y - 1.25f, 0, () => s.Within(Matrix4x4.CreateScale(1.25f, 1.25f, 1.08f), () => Buildings.WatchTower(s, 3, look)));

    /// <summary>A wall that looks to the lower left, with a small tower on its way.</summary>
    static void AlongX(Solid s, Buildings.WallLook look, float y, float from, float to)
    {
        Buildings.Rampart(s, new(from, y, to, y + Thick), Height, look);
        Tower(s, look, (from + to) / 2, y + Thick / 2);
    }

    static void AlongY(Solid s, Buildings.WallLook look, float x)
    {
        Buildings.Rampart(s, new(x, 0, x + Thick, Ground.Cells), Height, look);
        foreach (var at in new[] { 0.25f, 0.5f, 0.75f })
            Tower(s, look, x + Thick / 2, Ground.Cells * at);
    }

    static void Gate(Solid s, Buildings.WallLook look, float y) =>
        s.At(Ground.Cells / 2f - 2.5f, y - 1.75f, 0, () => s.Within(Matrix4x4.CreateScale(1.25f), () => Buildings.Gate(s, 3, look)));
}
