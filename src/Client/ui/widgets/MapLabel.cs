using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// A name or badge on a map with <see cref="MapLabels"/>. It takes the room of all that it shows, or else its rectangle.
/// As it comes it never gives way; <see cref="Rise"/> and <see cref="Hides"/> say how it may.
/// </summary>
public sealed class MapLabel : Component
{
    /// <summary>The rank of what never gives way.</summary>
    public const int Fixed = 100;
    const float GlideSpeed = 850, FadeSeconds = 0.15f;
    /// <summary>What a hidden label needs beyond its room to come back, so that one on the edge doesn't flicker.</summary>
    const float Reluctance = 4;
    /// <summary>How much shorter another way must be than the one that it has taken, so that it doesn't swing while others pass.</summary>
    const float Habit = 30;
    /// <summary>So little isn't covering: sums are rounded, and ever otherwise while the map is dragged.</summary>
    const float Rounding = 0.1f;

    /// <summary>The higher rank has the first choice; among equals, the one in front.</summary>
    public int Rank = Fixed;
    /// <summary>How far above its place it may stand, in the units of its parent.</summary>
    public float Rise;
    /// <summary>How far beside its place it may stand, in widths of its own, where that is a shorter way than up.</summary>
    public float Sidestep;
    /// <summary>Where rising doesn't help it fades out; else it stays on its place.</summary>
    public bool Hides;
    /// <summary>The air that it wants around it, in units of the screen. Below 0 it bears being touched.</summary>
    public float Air;
    /// <summary>It is drawn in the map's layer of labels, where no figure walks over it.</summary>
    public bool InFront;
    /// <summary>An object beside it that belongs to it.</summary>
    public Node? Tail;

    public bool IsCrowdedOut { get; private set; }
    /// <summary>Where it is going to be, in units of the screen.</summary>
    internal (Vector2 Min, Vector2 Max) Room { get; private set; }
    /// <summary>Of what it names.</summary>
    internal float Depth { get; private set; }

    /// <summary>From its place to where it belongs, and how much of that it has gone, in the units of its parent.</summary>
    Vector2 way, gone;
    bool isSettled;

    /// <summary>It counts as what it names: from afar it is the larger of the two.</summary>
    public bool IsSeenAt(Vector2 screen)
    {
        if (IsCrowdedOut || !Node.Visible || Node.PaintedBounds() is not var (min, max))
            return false;
        var point = Stage.Current.ScreenToRoot(screen);
        return point.X >= min.X && point.X <= max.X && point.Y >= min.Y && point.Y <= max.Y;
    }

    Node? LivingTail => Tail is { Alive: true } ? Tail : null;

    protected override void Started()
    {
        if (Node.GetInParents<MapLabels>() is not { } map)
            return;
        map.Join(this);
        if (!InFront)
            return;
        Node.DrawIn(map.Layer);
        LivingTail?.DrawIn(map.Layer);
    }

    internal void Measure() => Depth = Node.Parent!.World.Translation.Y;

    /// <summary>Finds its room beside those that have theirs, which are sorted from the lowest up. Returns whether it takes any.</summary>
    internal bool Settle(List<MapLabel> before)
    {
        float unit = Node.Parent!.World.M22;
        if (!Node.Visible || unit <= 0)
            return false;
        var (min, max) = Node.PaintedBounds(LivingTail?.PaintedBounds()) ?? Node.RootBounds();
        (min, max) = (min - gone * unit, max - gone * unit);

        float highest = Rise * unit;
        var needed = Rise > 0 || Hides ? WayOut(min, max, way * unit, highest, before) : default;
        bool fits = needed.Y <= highest;
        IsCrowdedOut = Hides && !fits;
        if (!IsCrowdedOut)
            way = fits ? needed / unit : default;
        Room = (min + way * unit, max + way * unit);
        if (!isSettled)
            Glide(float.PositiveInfinity);      // it has never been seen anywhere else
        isSettled = true;
        return !IsCrowdedOut;
    }

    /// <summary>To the nearest free room that isn't too high: straight up, or past one side of what stands there.</summary>
    Vector2 WayOut(Vector2 min, Vector2 max, Vector2 taken, float highest, List<MapLabel> before)
    {
        float most = Sidestep * (max.X - min.X + 2 * Air);      // the same for one that is hidden, or it would come and go for ever
        var air = new Vector2(IsCrowdedOut ? Air + Reluctance : Air);
        (min, max) = (min - air, max + air);
        var best = new Vector2(0, WayUp(min, max, before));
        if (most <= 0 || best.Y == 0)
            return best;
        foreach (var other in before)
        {
            Try(other.Room.Min.X - max.X);
            Try(other.Room.Max.X - min.X);
        }
        return best;

        void Try(float aside)
        {
            if (MathF.Abs(aside) > most)
                return;
            var shift = new Vector2(aside, 0);
            var found = shift with { Y = WayUp(min + shift, max + shift, before) };
            if (Cost(found) < Cost(best))
                best = found;
        }

        float Cost(Vector2 found) => found.Y > highest ? float.PositiveInfinity : found.Length() + MathF.Min(Vector2.Distance(found, taken), Habit);
    }

    static float WayUp(Vector2 min, Vector2 max, List<MapLabel> before)
    {
        float up = 0;
        foreach (var other in before)
        {
            var (low, high) = other.Room;
            if (MathF.Min(max.X - low.X, high.X - min.X) > Rounding && MathF.Min(max.Y + up - low.Y, high.Y - min.Y - up) > Rounding)
                up = high.Y - min.Y;
        }
        return up;
    }

    internal void Glide(float seconds)
    {
        float fade = seconds / FadeSeconds, most = seconds * GlideSpeed;
        Node.Alpha = Math.Clamp(Node.Alpha + (IsCrowdedOut ? -fade : fade), 0, 1);
        LivingTail?.Alpha = Node.Alpha;
        var left = way - gone;
        float length = left.Length();
        if (length < 0.5f)
            return;
        var step = left * MathF.Min(1, most / length);
        Node.Position += step;
        LivingTail?.Position += step;
        gone += step;
    }
}
