using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The field map is open. Only then is the client told what happens there.</summary>
    internal bool WatchesField;

    public void SendToField(ProtocolBytes message)
    {
        if (WatchesField)
            Send(message);
    }
}

/// <summary>The land around the city. It looks the same for all, but every lord has their own: nobody else marches there.</summary>
public sealed class Field(Game game) : Feature(game)
{
    const int HighestLevel = 9;
    /// <summary>More than the field has cells, and than the client's preview tries: a way that exists is found.</summary>
    const int SearchRounds = 5000;

    /// <summary>Shared by all lords, so its items hold no state.</summary>
    public static readonly FieldLayout Layout = ReadLayout();
    public static readonly Vector2Int Home = Layout.MainCity!.GetRightCenterAbsPos();

    static FieldLayout ReadLayout()
    {
        var layout = new FieldLayout();
        layout.Read(LayoutTexts.Of(FieldLayout.Asset));
        return layout;
    }

    /// <summary>Of each kind the nearest has level 1 and the farthest the highest.</summary>
    public static int LevelOf(FieldBuildItem item)
    {
        var kind = Layout.fbItems.FindAll(other => other.FBType == item.FBType);
        return 1 + kind.IndexOf(item) * (HighestLevel - 1) / Math.Max(1, kind.Count - 1);
    }

    /// <summary>
    /// The cells from one to another; none when there is no way. City and resource points are entered from the lower right, and
    /// the way to a tower ends there, where the map has shown its flag.
    /// </summary>
    public static List<Vector2Int> WayTo(Vector2Int from, Vector2Int target)
    {
        List<Vector2Int> Search(Vector2Int end) => Layout.FindWayA(from, end, SearchRounds).ConvertAll(cell => cell.AbsPos);
        if (Layout.GetItemsByAround(target) is not { } item || item is not (PlayerMainCity or SourceFieldBuildItem or FieldTower))
            return Search(target);
        var inside = item.GetRightCenterAbsPos();
        var way = Search(inside with { X = inside.X + 1 });
        return way.Count == 0 || item is FieldTower ? way : [.. way, inside];
    }

    public override void Register(Requests on)
    {
        on.On("CSLogic_RequestFieldItemsInfo", (player, _) => Show(player));
        on.On("CSLogic_CloseFieldPanel", (player, _) => player.WatchesField = false);
    }

    public override void Enter(Player player) => player.WatchesField = false;

    /// <summary>The map waits for each list, also for an empty one.</summary>
    void Show(Player player)
    {
        player.WatchesField = true;
        Game.Marches.SendAll(player);
        Game.Attacks.SendQueues(player);      // only this one shows the troops that stand
        Game.Enemies.SendAll(player);
        ResourcePoints.SendAll(player);
    }
}
