namespace Marrowgate.Shared;

// The ways of a siege map. The client draws ahead the way that the server then takes.
public sealed partial class CityFightMapNativeData
{
    /// <summary>On whose half of the map a cell lies.</summary>
    public CityFightAscription GetPosAsc(Vector2Int cell) =>
        cell.X > Centre?.CenterAbsPos.X ? CityFightAscription.PlayerBottom : CityFightAscription.PlayerUp;

    /// <summary>The step out of the centre's gate on a side.</summary>
    public static Vector2Int GetToCenterDoorDir(CityFightAscription side) => side switch
    {
        CityFightAscription.PlayerBottom => new(1, 0),
        CityFightAscription.PlayerUp => new(-1, 0),
        _ => default,
    };

    /// <summary>The cell before the centre's gate on a side.</summary>
    public static Vector2Int Before(CityFightDoor gate, CityFightAscription side) =>
        gate.DoorPos with { X = gate.DoorPos.X + GetToCenterDoorDir(side).X };

    /// <summary>
    /// The cells over which a troop of a side marches, start and end included; none when there is no way. A way into the centre or
    /// into the side's own fortress ends on its gate, and a way to the other half leads through the centre's gates.
    /// </summary>
    public List<IFiledItem> FindWay(Vector2Int start, Vector2Int end, CityFightAscription side)
    {
        var (from, to) = (GetPosAsc(start), GetPosAsc(end));
        if (Centre is not { } centre || centre.GetDoor(from) is not { } near)
            return [];
        if (centre.IsInIt(end))
            return WayInto(near, start, from);
        if (from == to)
            return WayWithinHalf(start, end, side);
        if (centre.GetDoor(to) is not { } far)
            return [];
        var inward = WayInto(near, start, from);
        var through = WaySearch.FindWayA(near.DoorPos, far.DoorPos, []);
        var onward = WayWithinHalf(Before(far, to), end, side);
        return inward.Count == 0 || onward.Count == 0 ? [] : [.. inward, .. through.Skip(1), .. onward];
    }

    /// <summary>A fortress opens toward the higher x, as the centre's lower gate does.</summary>
    List<IFiledItem> WayWithinHalf(Vector2Int start, Vector2Int end, CityFightAscription side) =>
        HomeOf(side) is { Doors: [var gate, ..] } home && home.IsInIt(end)
            ? WayInto(gate, start, CityFightAscription.PlayerBottom)
            : WaySearch.FindWayA(start, end, Bounds);

    List<IFiledItem> WayInto(CityFightDoor gate, Vector2Int start, CityFightAscription from)
    {
        var last = new WayCell(gate.DoorPos, gate.DoorPos);
        if (start == gate.DoorPos)
            return [last];
        var way = WaySearch.FindWayA(start, Before(gate, from), Bounds);
        return way.Count == 0 ? [] : [.. way, last];
    }
}
