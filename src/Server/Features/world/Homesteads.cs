using System.Numerics;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>Where their city stands on the world map. Ask <see cref="Homesteads.CellOf"/>, which knows invented lords, too.</summary>
    public Vector2Int Home { get; set; }
}

public sealed partial class World
{
    /// <summary>The cells of invented lords, by their ids.</summary>
    public Dictionary<ulong, Vector2Int> Homes { get; set; } = [];
}

public sealed partial class Game { public Homesteads Homesteads => The<Homesteads>(); }

/// <summary>
/// Gives each lord a cell of the world map, around the great city of their region. Its sites are taken in one order, by players and by
/// each union's invented members in turn: so whoever joins a union finds a fellow member a few minutes away.
/// </summary>
public sealed class Homesteads(Game game) : Feature(game)
{
    /// <summary>In map units: how far from the great city one may settle, the room that a place keeps, and the way to the sea in north and south.</summary>
    static readonly Vector2 Reach = new(235, 175), Room = new(78, 62);
    /// <summary>The room reaches further down, where the place's name stands.</summary>
    static readonly Vector2 ToName = new(0, -12);
    /// <summary>Above a city stand the signs of a resting caravan and of a siege.</summary>
    static readonly Vector2 SignsRoom = new(60, 40);
    /// <summary>So far from each other, neighbours' pins and names don't touch.</summary>
    static readonly Vector2 Apart = new(90, 48);
    /// <summary>For a region that the map doesn't have.</summary>
    static readonly Vector2Int Middle = MapSizeInfo.World.GetIndex(Vector2.Zero);
    const float Coast = 405;

    readonly Dictionary<int, List<Vector2Int>> sites = [];

    public override void Create(Player player)
    {
        if (!player.IsInvented)
            player.Home = FreeSite(player, Game.Players.Values.Select(other => other.Home));
    }

    public Vector2Int CellOf(Player lord)
    {
        if (!lord.IsInvented)
            return lord.Home;
        var homes = Game.World.Homes;
        if (!homes.ContainsKey(lord.Id))
            homes[lord.Id] = FreeSite(lord, Game.Unions.Of(lord)?.Members.Select(member => homes.GetValueOrDefault(member.Lord)) ?? []);
        return homes[lord.Id];
    }

    /// <summary>Players have every third site and invented lords the others. When all are taken, the least crowded is shared.</summary>
    Vector2Int FreeSite(Player lord, IEnumerable<Vector2Int> taken)
    {
        var crowd = taken.ToLookup(cell => cell);
        return SitesOf(lord.Region).Where((_, at) => at % 3 != 0 == lord.IsInvented).DefaultIfEmpty(Middle).MinBy(site => crowd[site].Count());
    }

    List<Vector2Int> SitesOf(int region)
    {
        if (sites.TryGetValue(region, out var known))
            return known;
        var places = Game.Tables.landFaces;
        if (places.Find(place => place.RegionId == region && place.faceType == LandFaceType.LargeCity) is not { } city)
            return [];
        List<(Vector2Int Cell, Vector2 At)> free = [];
        foreach (var site in LandAround(city).Where(site => places.All(place => IsClearOf(place, site.At))))
            if (!free.Exists(other => Vector2.LessThanAll(Vector2.Abs(site.At - other.At), Apart)))
                free.Add(site);
        // The first has the most neighbours.
        var hearth = free.MinBy(site => free.Select(other => Vector2.Distance(site.At, other.At)).Order().Take(4).Sum()).At;
        return sites[region] = [.. free.OrderBy(site => Vector2.Distance(site.At, hearth)).Select(site => site.Cell)];
    }

    static IEnumerable<(Vector2Int Cell, Vector2 At)> LandAround(WorldMapLandFace city)
    {
        var (low, high) = (MapSizeInfo.World.GetIndex(city.MapPos - Reach), MapSizeInfo.World.GetIndex(city.MapPos + Reach));
        return
            from row in Enumerable.Range(low.Y, high.Y - low.Y + 1)
            from column in Enumerable.Range(low.X, high.X - low.X + 1)
            let cell = new Vector2Int(column, row)
            let at = MapSizeInfo.World.GetMapPos(cell)
            where ((at - city.MapPos) / Reach).Length() <= 1 && MathF.Abs(at.Y) < Coast
            select (cell, at);
    }

    static bool IsClearOf(WorldMapLandFace place, Vector2 site)
    {
        var room = place.faceType == LandFaceType.LargeCity ? Room * 1.3f : Room;
        var isOnSigns = place.IsCity && Vector2.LessThanAll(Vector2.Abs(site - place.MapPos - new Vector2(0, room.Y)), SignsRoom);
        return !isOnSigns && ((site - place.MapPos - ToName) / room).Length() > 1;
    }
}
