namespace Marrowgate.Art.Realm;

public enum PlaceKind { Capital = 1, City, Town, Pass, Ruins }

/// <summary>What the picture and the skin of the world need of a row of its table.</summary>
/// <param name="At">The middle of its cell, from the upper left corner of the map.</param>
public sealed record PlaceRow(int Id, PlaceKind Kind, int Region, Vector2 At, int[] Neighbours)
{
    public const int MapWidth = 2048, MapHeight = 1024;
    const float Pitch = 7;

    public static readonly PlaceRow[] All = Read();

    /// <summary>Each once.</summary>
    public static IEnumerable<(PlaceRow From, PlaceRow To)> Roads =>
        from place in All from other in All where place.Id < other.Id && place.Neighbours.Contains(other.Id) select (place, other);

    static PlaceRow[] Read()
    {
        const int id = 0, kind = 1, region = 3, cell = 4, neighbours = 5;
        return
        [
            .. from cells in Embedded.Rows("content/tables/Map.txt", '|')
               let xy = Numbers(cells[cell])
               let at = new Vector2((xy[0] + 0.5f) * Pitch, MapHeight - (xy[1] + 0.5f) * Pitch)
               select new PlaceRow(int.Parse(cells[id]), (PlaceKind)int.Parse(cells[kind]), int.Parse(cells[region]), at, Numbers(cells[neighbours])),
        ];
    }

    static int[] Numbers(string cell) => [.. cell.Split('_', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
}
