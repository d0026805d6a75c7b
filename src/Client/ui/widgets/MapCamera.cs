using System.Numerics;

namespace Marrowgate.Client;

/// <summary>How the game moves the view of a map. The map is what scrolls and zooms, with its origin in its middle.</summary>
public static class MapCamera
{
    /// <summary>Of a longer way the view glides only so many units; the rest it jumps.</summary>
    const float GlideWay = 60;
    /// <summary>Units of the view in a sixtieth of a second.</summary>
    const float MapSliedSpeed = 15;
    /// <summary>The share of the window, at each of its sides, in which a dragged troop moves the view.</summary>
    const float SlidingEdge = 0.1f;

    /// <summary>The nearest position of the map at which it fills the view.</summary>
    public static Vector2 InPanBounds(Node map, Node view, Vector2 position)
    {
        var bound = Vector2.Max(Vector2.Zero, (map.Size * map.Scale.X - view.Size) / 2);
        return Vector2.Clamp(position, -bound, bound);
    }

    /// <summary>Brings a place of the map as near to the middle of the view as it can come.</summary>
    public static Routine? GlideTo(Node map, Node view, Vector2 place, ActionBase.ActionCall arrived)
    {
        var end = InPanBounds(map, view, -place * map.Scale.X);
        var way = end - map.Position;
        bool isFar = way.Length() > GlideWay;
        if (isFar)
        {
            MusicMgr.Instance.PlayOneShot("lockhero", 1);
            map.Position = end - Vector2.Normalize(way) * GlideWay;
        }
        var glide = ActionMgr.MoveTo(map, end, isFar ? 0.3f : 0.5f);
        glide.OnEndCall = arrived;
        return ActionMgr.instance.RunAction(glide);
    }

    /// <summary>Moves the map a short way, to show what a pane would cover.</summary>
    public static Routine? SlideBy(Node map, Node view, Vector2 way) =>
        ActionMgr.instance.RunAction(ActionMgr.MoveTo(map, InPanBounds(map, view, map.Position + way), 0.25f));

    /// <summary>One frame's way towards a point of the screen, if that lies at the edge of the view.</summary>
    public static void SlideTowards(Node map, Node view, Vector2 screen)
    {
        var fromMiddle = view.ToLocal(screen);
        var share = Vector2.Abs(fromMiddle) / view.Size;
        if (MathF.Max(share.X, share.Y) >= 0.5f - SlidingEdge)
            map.Position = InPanBounds(map, view, map.Position - Vector2.Normalize(fromMiddle) * MapSliedSpeed * 60 * Clock.Frame);
    }
}
