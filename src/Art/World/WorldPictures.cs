using Marrowgate.Art.Field;
using Marrowgate.Art.Packing;
using Marrowgate.Art.Solids;

namespace Marrowgate.Art.World;

/// <summary>What is shown of the great cities and passes that unions fight for.</summary>
public static class WorldPictures
{
    public static readonly Bundle Bundle = new("world", nameof(World))
    {
        Pictures = () =>
        [
            .. new (string Name, Func<Solid> Build)[] { ("bigCity", () => Sites.City(1)), ("smallCity", Places.Town), ("ChickPoint", Places.Pass) }
                .Select(place => Still.Framed($"FieldBuilds/UI_2/{place.Name}", place.Build, 280, 190)),
            // While a fight for one of them loads.
            .. new[] { Sites.Fortress, Places.Pass, Places.Town }.Select((place, i) => Still.Framed($"FBIcon/{i + 1}", place, 560, 360)),
        ],
    };
}
