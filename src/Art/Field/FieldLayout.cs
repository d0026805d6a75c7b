using Marrowgate.Art.Solids;

namespace Marrowgate.Art.Field;

public enum Site { City = -1, Obstacle, Farm, LumberCamp, Quarry, IronMine, Fortress, Chest, Village, Monument, Portal, Rebels }

/// <summary>An obstacle's number says what it is; the game counts obstacles anew and has no use for it.</summary>
public enum Terrain { Mountain = 1, Wood, Water }

/// <summary>One line of the field's layout, on the ground in units: a cell of the field is six units wide.</summary>
public sealed record FieldItem(Site Site, Plot Plot, int Number)
{
    public Vector2 Middle => new(Plot.Cx, Plot.Cy);
    public Terrain? Terrain => Site == Site.Obstacle ? (Terrain)Number : null;
}

public static class FieldLayout
{
    public const float Unit = 6, CellWidth = 113, CellHeight = 83;

    public static List<FieldItem> Read() => [.. Embedded.Rows("content/files/NewFieldBuild/FieldBuildInfo.txt", '_').Select(Parse)];

    /// <summary>Kind, anchor, size and number. An item reaches from its anchor toward smaller x and larger y.</summary>
    static FieldItem Parse(string[] cells)
    {
        var n = Array.ConvertAll(cells, int.Parse);
        return new((Site)n[0], new((n[1] - n[3]) * Unit, n[2] * Unit, n[1] * Unit, (n[2] + n[4]) * Unit), n[5]);
    }
}
