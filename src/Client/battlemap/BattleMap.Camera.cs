using System.Numerics;

namespace Marrowgate.Client;

// The view: the player pans it, it glides to a place, and it slides when a troop is dragged to its edge.
public abstract partial class BattleMap
{
    public Scroll MapScroll = null!;
    /// <summary>What scrolls and zooms. Its middle is the middle of the map.</summary>
    public Node Content = null!;
    Routine? CameraMoveAction;

    public Vector2 MapScale => Content.Scale;
    /// <summary>From map units to those of <see cref="Content"/>, in which the pictures lie.</summary>
    public Vector2 MapToScale => TroopSlib.Scale;

    /// <summary>The cell in which a map position lies.</summary>
    public static Vector2Int GetStdAbsPos(Vector2 pos) => MapGrid.CellAt(pos);
    public Vector2Int CellAt(Vector2 screen) => GetStdAbsPos(TroopSlib.ToLocal(screen));

    void BindView()
    {
        MapScroll = Content.GetInParents<Scroll>()!;
        MapScroll.Node.Need<MapZoom>("").WhileHeld = () => CameraMoveAction is null;
    }

    void AllowPanning() => MapScroll.Enabled = FocusTroopNum == NoTroop && CameraMoveAction is null;

    /// <param name="target">In units of <see cref="Content"/>.</param>
    public void CameraMoveToPos(Vector2 target)
    {
        CameraMoveAction?.Stop();
        CameraMoveAction = MapCamera.GlideTo(Content, MapScroll.View, target, () =>
        {
            CameraMoveAction = null;
            AllowPanning();
        });
        AllowPanning();
    }

    void SlideTowards(Vector2 screen) => MapCamera.SlideTowards(Content, MapScroll.View, screen);
}
