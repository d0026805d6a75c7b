/*
 * Builds the two layers of the world map as XML text: the land from its picture tiles and the
 * places from their table. Both go through Layer, which gives them the full size of the map, so
 * their boxes use the same coordinates.
 */
using System.Xml.Linq;
using Marrowgate.Art.Realm;

namespace Marrowgate.Art.Build;

/// <summary>The world map's land and places as skins. The screen knows a place by where it lies, so each is centred on its cell.</summary>
public static class WorldItems
{
    public static IEnumerable<(string Path, string Text)> Skins => [("WorldSpacePanel/Land", Land.ToString()), ("WorldSpacePanel/Places", Places.ToString())];

    static XElement Land => Layer(RealmPictures.Tiles.Select(tile =>
        new XElement("Frame", new XAttribute("sprite", tile.Name), new XAttribute("touch", "yes"), Box(tile.Box))));

    /// <summary>
    /// Sorted by Y, so a place lower on the map comes later among the children. A place at 500, 300
    /// with a picture of 80 by 60 gets the box "460 270 80 60".
    /// </summary>
    static XElement Places => Layer(PlaceRow.All.OrderBy(place => place.At.Y).Select(place =>
    {
        var size = Miniatures.SizeOf(place.Kind);
        return new XElement("WorldPlace", new XAttribute("name", $"Place{place.Id}"), new XAttribute("sprite", Miniatures.NameOf(place.Kind)),
            new XAttribute("signs", place.Kind == PlaceKind.Ruins ? "no" : "yes"), new XAttribute("words", WordsOf(place.Kind)),
            Box(SKRect.Create(place.At.X - size.X / 2, place.At.Y - size.Y / 2, size.X, size.Y)));
    }));

    /// <summary>
    /// Kinds not named here, such as passes and ruins, fall to the last style.
    /// </summary>
    static string WordsOf(PlaceKind kind) => kind switch
    {
        PlaceKind.Capital or PlaceKind.City => "body bold gold",
        PlaceKind.Town => "small bold snow",
        _ => "small bold parchment",
    };

    static XElement Layer(IEnumerable<XElement> children) =>
        new("Node", new XAttribute("size", $"{PlaceRow.MapWidth} {PlaceRow.MapHeight}"), children);

    static XAttribute Box(SKRect box) => new("box", $"{box.Left} {box.Top} {box.Width} {box.Height}");
}
