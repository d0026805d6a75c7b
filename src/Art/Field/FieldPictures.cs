using Marrowgate.Art.Packing;
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Field;

/// <summary>
/// The land of the field map in tiles, "Field/ground.2.0" for the third from the left in the upper row, and what stands on it.
/// The pictures of sites are as wide as their cells, since the game hangs them up by their lower left corner.
/// </summary>
public static class FieldPictures
{
    /// <summary>A little more than the map's 4096, so that the sides of a tile are whole pixels.</summary>
    const int Size = 4100, Tile = 820;

    public static readonly Bundle[] Bundles =
    [
        new("field/ground", nameof(Field)) { Pictures = Land },
        new("field/sites", nameof(Field)) { Pictures = () => Standing.Concat(Heads) },
    ];

    static IEnumerable<Sprite> Land()
    {
        var land = new Landscape(FieldGround.Build, FieldLayout.CellWidth / FieldLayout.Unit, FieldLayout.CellHeight / FieldLayout.Unit, new(Size / 2), Sharp.Field);
        for (var row = 0; row < Size / Tile; row++)
            for (var column = 0; column < Size / Tile; column++)
                yield return land.Part($"Field/ground.{column}.{row}", column * Tile, row * Tile, Tile, Tile);
    }

    /// <summary>Cells: how many the site is wide. Across: how wide the solid is in its own units.</summary>
    static readonly (string Name, int Cells, float Across, Func<Solid> Build)[] All =
    [
        ("1", 4, 18, () => Sites.City(1)), ("1002", 4, 18, () => Sites.City(1002)), ("1003", 4, 18, () => Sites.City(1003)), ("1004", 4, 18, () => Sites.City(1004)), ("1005", 4, 18, () => Sites.City(1005)),
        ("foods", 3, 6.2f, () => Sites.Single(4, 3)), ("woods", 3, 6.2f, () => Sites.Single(5, 3)), ("stones", 3, 6.2f, () => Sites.Single(6, 3)), ("irons", 3, 6.2f, () => Sites.Single(7, 3)),
        ("barbarnBig", 2, 12, Sites.Fortress), ("barbarnSmall", 2, 9, Sites.Camp), ("bx", 2, 7.5f, Sites.Chest), ("Tower", 2, 5.5f, () => Sites.Single(3, 3, 1.1f)),
    ];

    static IEnumerable<Sprite> Standing => All.Select(site =>
    {
        var width = site.Cells * FieldLayout.CellWidth;
        return Still.Standing($"NewFieldBuild/FieldBuildItem/{site.Name}", site.Build, new(site.Across / 2, -site.Across / 2, 0), width / (site.Across * Still.CellWidth), width) with { Scale = Sharp.Field };
    });

    /// <summary>The small round pictures of resource points.</summary>
    static IEnumerable<Sprite> Heads => new[] { ("foods", 4), ("woods", 5), ("stones", 6), ("irons", 7) }
        .Select(point => Still.Framed($"FieldBuilds/UI_1/{point.Item1}", () => Sites.Single(point.Item2, 3), 72, 72));
}
