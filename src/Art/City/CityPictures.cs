using Marrowgate.Art.Packing;
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.City;

/// <summary>
/// What stands in the city: "City/13_2" is building type 13 of grade 2, "City/701" a decoration. The middle of a picture's lower
/// edge is the lower corner of its plot, which is where the game puts the object: no picture needs an offset.
/// </summary>
public static class CityPictures
{
    public static readonly Bundle[] Bundles =
    [
        new("city/buildings", nameof(City)) { Pictures = () => Of(type => type is <= Buildings.LastBuilding or > 1000 and < 1010).SelectMany(Graded) },
        new("city/decorations", nameof(City)) { Pictures = () => Of(IsDecoration).Select(type => Standing($"City/{type}", type, Buildings.Grades)) },
        new("city/ground", nameof(City)) { Pictures = () => [.. CityMap.Land(), .. CityWall.Pictures] },
        new("city/menu", nameof(City)) { Pictures = () => Buildings.All.Keys.SelectMany(Menu), Aliases = () => MenuPaths },
    ];

    static bool IsDecoration(int type) => type is > Buildings.LastBuilding and < 1000;

    static IEnumerable<int> Of(Func<int, bool> kind) => Buildings.All.Keys.Where(kind);

    static IEnumerable<Sprite> Graded(int type) => Enumerable.Range(1, Buildings.Grades).Select(grade => Standing($"City/{type}_{grade}", type, grade));

    static Sprite Standing(string name, int type, int grade) =>
        Still.Standing(name, () => Buildings.OnPlot(type, grade), new(Buildings.All[type].Size, 0, 0)) with { Scale = Sharp.City };

    /// <summary>Halls by the number of their look, and the pictures of the annals: each tells of one trade of the city.</summary>
    static IEnumerable<(string, string)> MenuPaths =>
    [
        ("CityPanel/BuildImg/Icon/2_1", "CityPanel/BuildImg/Icon/2"),
        .. new[] { 1, 1, 1002, 1003, 1004, 1005 }.Select((hall, look) => ($"CityPanel/BuildImg/Skin/{look}", $"CityPanel/BuildImg/Layout/{hall}")),
        .. Enumerable.Range(1, 40).Select(n => ($"AnnalsPanel/{n}", $"CityPanel/BuildImg/Layout/{(n - 1) % Buildings.LastBuilding + 1}")),
    ];

    /// <summary>Windows show a wide picture, buildings with what is around them; lists show a square one.</summary>
    static IEnumerable<Sprite> Menu(int type) =>
    [
        IsDecoration(type) ? Still.Framed($"CityPanel/BuildImg/Layout/{type}", () => Buildings.All[type].Solid(Buildings.Grades), 200, 140) : View.Of($"CityPanel/BuildImg/Layout/{type}", type),
        Still.Framed($"CityPanel/BuildImg/Icon/{type}", () => Buildings.All[type].Solid(Buildings.Grades), 96, 96),
    ];
}
