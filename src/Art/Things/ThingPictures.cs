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

    public static readonly Bundle[] Bundles =
    [
        Of("things/goods", Packs.Family, Speedups.Family, Learning.Family, Recruiting.Family, Papers.Family, Chests.Family,
            Provisions.Family, Charms.Family, Tokens.Family, Materials.Family, Equipment.Family, Wares.Family),
        Of("things/skills", Skills.Family, Sciences.Family),
        Of("things/signs", UnionSigns.Family, HeadFrames.Family, Faces.Family, Honours.Family, Marks.Family, Functions.Family),
    ];

    static Bundle Of(string name, params Thing[][] families) => new(name, nameof(Things))
    {
        Pictures = () => families.SelectMany(family => family).Select(Picture),
        Aliases = () =>
        {
            var here = families.SelectMany(family => family).Select(thing => thing.Name).ToHashSet();
            return Paths.All.Where(path => here.Contains(path.Thing)).Select(path => (path.Path, $"Prop/{path.Thing}"));
        },
    };

    static Sprite Picture(Thing thing)
    {
        int size = UnionSigns.Family.Contains(thing) ? SignSize : Size;
        return new($"Prop/{thing.Name}", size, size, 0, 0, 7 * size / Size, (canvas, box) => Catalogue.Draw(canvas, thing, box.MidX, box.MidY, size));
    }
}
