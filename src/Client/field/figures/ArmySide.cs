using System.Numerics;

namespace Marrowgate.Client;

/// <summary>On an army's badge: what its soldiers wear and carry, so that one sees from afar whose they are.</summary>
public sealed class ArmySide : Component
{
    /// <summary>In widths of the badge, and in units of the map.</summary>
    const float Sideways = 0.9f, Down = 170;
    const float GlideSeconds = 0.2f, LingerSeconds = 0.8f;
    /// <summary>In heights of the badge: with the line of numbers above it.</summary>
    const float WithNumbers = 1.5f;

    public Colour Cloth = Colour.White;
    public string Banner = "";

    /// <summary>0 above the soldiers, 1 to their left, -1 to their right.</summary>
    float aside;
    /// <summary>How far the badge stands above its place, and how far it is going to, in units of the map.</summary>
    float risen, rise;

    /// <summary>Badges of armies that are close together stand above one another, the foremost army's lowest.</summary>
    public static void Stack(IEnumerable<Node> badges)
    {
        var taken = new List<(Vector2 Min, Vector2 Max)>();
        foreach (var badge in badges.Where(badge => badge is { Alive: true, Visible: true }).OrderBy(badge => badge.Parent!.Position.Y))
        {
            var room = badge.Need<ArmySide>("").RiseAbove(taken);
            taken.Insert(taken.FindLastIndex(other => other.Min.Y <= room.Min.Y) + 1, room);
        }
    }

    /// <summary>Returns the room on the map that it is going to take. What is taken is sorted from the lowest up.</summary>
    (Vector2 Min, Vector2 Max) RiseAbove(List<(Vector2 Min, Vector2 Max)> taken)
    {
        var badge = Node.Need("TroopInfo");
        var size = badge.Size * badge.Scale * new Vector2(1, WithNumbers);
        var rest = Node.Parent!.Position + badge.Position - new Vector2(badge.Pivot.X * size.X, risen);
        var corner = rest;
        foreach (var (min, max) in taken)
            if (corner.X < max.X && corner.X + size.X > min.X && corner.Y < max.Y && corner.Y + size.Y > min.Y)
                corner.Y = max.Y;

        rise = corner.Y - rest.Y;
        if (MathF.Abs(rise - risen) > 1)
            Run(Rise(badge), nameof(Rise));
        return (corner, corner + size);
    }

    IEnumerator<Wait> Rise(Node badge)
    {
        while (MathF.Abs(rise - risen) > 1)
        {
            yield return Wait.Frame;
            float most = Down * Clock.Frame / GlideSeconds;
            float step = Math.Clamp(rise - risen, -most, most);
            (badge.Position, risen) = (badge.Position + new Vector2(0, step), risen + step);
        }
    }

    /// <summary>Two armies that fight stand too close for their badges: each goes behind its soldiers' backs.</summary>
    public void MakeRoom(int facing) => Run(Glide(MathF.Sign(FieldV2Dirtion.GetDirV2(facing).X), 0), nameof(Glide));

    /// <summary>It lingers, since the next fight often follows.</summary>
    public void ComeBack() => Run(Glide(0, LingerSeconds), nameof(Glide));

    IEnumerator<Wait> Glide(float goal, float delay)
    {
        yield return Wait.Seconds(delay);
        var badge = Node.Need("TroopInfo");
        while (aside != goal)
        {
            float most = Clock.Frame / GlideSeconds;
            float next = MathF.Abs(goal - aside) <= most ? goal : aside + MathF.Sign(goal - aside) * most;
            var place = badge.Position - new Vector2(0, (MathF.Abs(next) - MathF.Abs(aside)) * Down);
            (badge.Pivot, badge.Position, aside) = (new(0.5f + next * Sideways, 0), place, next);
            yield return Wait.Frame;
        }
    }
}
