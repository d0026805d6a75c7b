using System.Numerics;

namespace Marrowgate.Client;

// The view: the player pans it, it glides to a place, and it slides when a troop is dragged to its edge.
public abstract partial class BattleMap
{
    /// <summary>Of a longer way the view glides only so many units; the rest it jumps.</summary>
    const float GlideWay = 60;
    /// <summary>Units of the view in a sixtieth of a second.</summary>
    const float MapSliedSpeed = 15;
    /// <summary>The share of the window, at each of its sides, in which a dragged troop moves the view.</summary>
    const float SlidingEdge = 0.1f;

    public Scroll MapScroll = null!;
    /// <summary>What scrolls and zooms. Its middle is the middle of the map.</summary>
    public Node Content = null!;
    Routine? CameraMoveAction;

    public Vector2 MapScale => Content.Scale;
    /// <summary>From map units to those of <see cref="Content"/>, in which the pictures lie.</summary>
    public Vector2 MapToScale => TroopSlib.Scale;
    Vector2 cavSz => MapScroll.View.Size;
    Vector2 halfSize => Content.Size / 2;

    /// <summary>The cell in which a map position lies.</summary>
    public static Vector2Int GetStdAbsPos(Vector2 pos) => MapGrid.CellAt(pos);
    public Vector2Int CellAt(Vector2 screen) => GetStdAbsPos(TroopSlib.ToLocal(screen));

    void BindView()
    {
        MapScroll = Content.GetInParents<Scroll>()!;
        MapScroll.Node.Need<MapZoom>("").WhileHeld = () => CameraMoveAction is null;
    }

    void AllowPanning() => MapScroll.Enabled = FocusTroopNum == NoTroop && CameraMoveAction is null;

    /// <summary>The nearest position of the content at which the map fills the window.</summary>
    Vector2 InPanBounds(Vector2 position)
    {
        var bound = Vector2.Max(Vector2.Zero, halfSize * MapScale.X - cavSz / 2);
        return Vector2.Clamp(position, -bound, bound);
    }

    /// <param name="target">In units of <see cref="Content"/>.</param>
    public void CameraMoveToPos(Vector2 target)
    {
        CameraMoveAction?.Stop();
        var end = InPanBounds(-target * MapScale.X);
        var way = end - Content.Position;
        bool isFar = way.Length() > GlideWay;
        if (isFar)
        {
            MusicMgr.Instance.PlayOneShot("lockhero", 1);
            Content.Position = end - Vector2.Normalize(way) * GlideWay;
        }
        var glide = ActionMgr.MoveTo(Content, end, isFar ? 0.3f : 0.5f);
        glide.OnEndCall = () =>
        {
            CameraMoveAction = null;
            AllowPanning();
        };
        CameraMoveAction = ActionMgr.instance.RunAction(glide);
        AllowPanning();
    }

    void SlideTowards(Vector2 screen)
    {
        var fromMiddle = MapScroll.View.ToLocal(screen);
        var share = Vector2.Abs(fromMiddle) / cavSz;
        if (MathF.Max(share.X, share.Y) >= 0.5f - SlidingEdge)
            Content.Position = InPanBounds(Content.Position - Vector2.Normalize(fromMiddle) * MapSliedSpeed * 60 * Clock.Frame);
    }
}
