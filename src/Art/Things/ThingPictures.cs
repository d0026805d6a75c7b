using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Things;

/// <summary>
/// Every thing lies under "Prop/" and its name, as in "Prop/sword.4": a table row may name it so. Paths that the game's
/// code or fixed numbers ask for are in Paths.
/// </summary>
public static class ThingPictures
{
    const int Size = 64;
    /// <summary>A union's sign is shown large in its hall.</summary>
    const int SignSize = 160;

    public static readonly Bundle[] Bundles = [.. Catalogue.Shelves.Select(shelf => Of($"things/{shelf.Key}", shelf.Value))];

    static Bundle Of(string name, Thing[] things) => new(name, nameof(Things))
    {
        Pictures = () => things.Select(Picture),
        Aliases = () => from path in Paths.All join thing in things on path.Thing equals thing.Name select (path.Path, $"Prop/{thing.Name}"),
    };

    static Sprite Picture(Thing thing)
    {
        int size = UnionSigns.Family.Contains(thing) ? SignSize : Size;
        return new($"Prop/{thing.Name}", size, size, 0, 0, 7 * size / Size, (canvas, box) => Catalogue.Draw(canvas, thing, box.MidX, box.MidY, size));
    }
}
