/*
 * Builds two skins as XML text from the tables of stages and places. Stages numbers the points of
 * the road, while Cities sorts the places by kind and region into named nodes. On makes the
 * element for a place and Named gives it its name.
 */
using System.Xml.Linq;
using Marrowgate.Art.Realm;
using Marrowgate.Art.Trials;

namespace Marrowgate.Art.Build;

/// <summary>The stages on the expedition's road, and the lords' cities on a world that is small enough for one screen, as skins.</summary>
public static class TrialItems
{
    /// <summary>As the land in ChallengeFLPanel.xml.</summary>
    const float WorldScale = 0.67f;

    public static IEnumerable<(string Path, string Text)> Skins => [("ExpeditionPanel/Stages", Stages.ToString()), ("ChallengeFLPanel/Cities", Cities.ToString())];

    /// <summary>
    /// Counting starts at 1, so the first point is Level1 with number 1.
    /// </summary>
    static XElement Stages => new("Node", Road.Stages.Select((at, i) =>
        new XElement("RoadStage", new XAttribute("name", $"Level{i + 1}"), new XAttribute("number", i + 1), Shift(at))));

    /// <summary>
    /// Towns are named by id inside their region's node, cities by region, and the first capital
    /// becomes the boss. A table without a capital throws.
    /// </summary>
    static XElement Cities => new("Node",
        PlaceRow.All.Where(place => place.Kind is PlaceKind.Pass or PlaceKind.Ruins).Select(place => On("Frame", place)),
        PlaceRow.All.Where(place => place.Kind == PlaceKind.Town).GroupBy(place => place.Region).Select(area =>
            Named($"Area{area.Key}", new("Node", area.Select(town => Named($"{town.Id}", On("LordCity", town)))))),
        Named("BigCity", new("Node", PlaceRow.All.Where(place => place.Kind == PlaceKind.City).Select(city =>
            Named($"{city.Region}", On("LordCity", city, new XAttribute("area", city.Region)))))),
        Named("Boss", On("LordCity", PlaceRow.All.First(place => place.Kind == PlaceKind.Capital), new XAttribute("boss", "yes"))));

    /// <summary>
    /// Positions count from the middle of the map. A place 100 further in X and 50 further in Y
    /// gets the shift "67 33". Frames shrink by the same 0.67, but lords' cities only by 0.8.
    /// </summary>
    static XElement On(string element, PlaceRow place, params XAttribute[] more)
    {
        var size = Miniatures.SizeOf(place.Kind) * (element == "Frame" ? WorldScale : 0.8f);
        return new(element, new XAttribute("sprite", Miniatures.NameOf(place.Kind)), new XAttribute("size", $"{(int)size.X} {(int)size.Y}"),
            Shift((place.At - new Vector2(PlaceRow.MapWidth, PlaceRow.MapHeight) / 2) * WorldScale), more);
    }

    /// <summary>
    /// Changes the element it is given and returns that same one.
    /// </summary>
    static XElement Named(string name, XElement element)
    {
        element.SetAttributeValue("name", name);
        return element;
    }

    /// <summary>
    /// The casts cut towards zero, so 33.5 becomes 33 and -33.5 becomes -33.
    /// </summary>
    static XAttribute Shift(Vector2 by) => new("shift", $"{(int)by.X} {(int)by.Y}");
}
