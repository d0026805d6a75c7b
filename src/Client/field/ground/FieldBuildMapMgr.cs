/*
 * Gives the screens one place to ask about the field, through the static instance. Created puts
 * itself there and reads the layout; after that, questions about cells, neighbours and ways go to
 * that FieldLayout, and conversions between positions and cells to the static MapGrid. Nothing is
 * cached here, so answers follow whichever layout was loaded last.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The field around the city, as the screens ask for it. Grid, layout and search are those that the server uses.</summary>
public sealed class FieldBuildMapMgr : Component
{
    public const float CellWidth = MapGrid.CellWidth, CellHeight = MapGrid.CellHeight;
    /// <summary>Seconds, and units a second, of a number that floats over a fight.</summary>
    public const float FightTextShowTime = 0.5f, FightActionTextSpeed = 250;

    /// <summary>Empty until the bundles are there.</summary>
    public static FieldBuildMapMgr instance = new();

    /// <summary>
    /// Replaced as a whole by each load. A list taken from fbItems or bounds earlier still belongs
    /// to the old layout.
    /// </summary>
    FieldLayout layout = new();

    public static Vector2 CellLeftVector => MapGrid.CellLeftVector;
    public static Vector2 CellRightVector => MapGrid.CellRightVector;
    public List<FieldBuildItem> fbItems => layout.fbItems;
    public List<FieldBuildItem> bounds => layout.bounds;
    public PlayerMainCity? MainCity => layout.MainCity;

    protected override void Created()
    {
        instance = this;
        LoadFieldBuildInfo();
    }

    public void LoadFieldBuildInfo()
    {
        layout = new();
        try
        {
            // A missing asset is thrown as an error too, so that it ends in the same log line as
            // an unreadable one. The game goes on with the new layout, however far Read got.
            layout.Read(LoadRes.Load<string>(FieldLayout.Asset) ?? throw new FormatException("it is missing"));
        }
        catch (Exception error)
        {
            Log.Error($"The field's layout can't be read: {error.Message}");
        }
        // Set after each load, because the city comes with the layout. As a function it looks the
        // skin up when called, and so follows a change of MainCityFacade.
        MainCity?.Skin = () => Data.Instance.CitySkinDic.GetValueOrDefault(Player.Instance.MainCityFacade);
    }

    /// <summary>For those who edit the map.</summary>
    public void SaveFieldBuilds()
    {
        var folder = Directory.CreateDirectory(LoadRes.GetStreamingAssetsPath());
        // Overwrites the earlier text; a folder that exists already is simply used.
        File.WriteAllText(Path.Combine(folder.FullName, "FieldBuildInfo.txt"), layout.Write());
    }

    public static Vector2Int StdAbsPos(Vector2 absPos) => MapGrid.StdAbsPos(absPos);
    public static Vector2 GetAbsPos(Vector2 pos) => MapGrid.GetAbsPos(pos);
    public static Vector2 GetRealPos(Vector2 absPos) => MapGrid.GetRealPos(absPos);
    public static Vector2 GetRealPos(Vector2Int cell) => MapGrid.GetRealPos(cell);

    public bool PointIsInMap(Vector2 pos) => FieldLayout.PointIsInMap(pos);
    public int GetMhadunDistance(Vector2Int pos1, Vector2Int pos2) => MapGrid.Steps(pos1, pos2);
    /// <summary>
    /// A new list, so callers may add or remove while fbItems stays as it is. The items themselves
    /// are shared.
    /// </summary>
    public List<FieldBuildItem> GetFieldItems() => [.. fbItems];
    public FieldBuildItem? GetBoundBuildByPos(Vector2Int cell) => layout.GetBoundBuildByPos(cell);
    public FieldBuildItem? GetItemsByAround(Vector2Int cell) => layout.GetItemsByAround(cell);
    public bool IsInFieldBuild(Vector2Int cell) => layout.IsInFieldBuild(cell);
    public bool IsCanCross(IFiledItem item) => layout.IsCanCross(item);
    public List<Vector2Int> GetAroundItenSize(IFiledItem? item) => layout.GetAroundItenSize(item);
    public List<IFiledItem> FindWayA(Vector2Int startPos, Vector2Int endPos) => layout.FindWayA(startPos, endPos);
}
