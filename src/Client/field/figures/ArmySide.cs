using System.Numerics;

namespace Marrowgate.Client;

/// <summary>On an army's badge: what its soldiers wear and carry, so that one sees from afar whose they are.</summary>
public sealed class ArmySide : Component
{
    /// <summary>In widths of the badge, and in units of the map.</summary>
    const float Sideways = 0.9f, Down = 170;
    const float GlideSeconds = 0.2f, LingerSeconds = 0.8f;

    public Colour Cloth = Colour.White;
    public string Banner = "";

    /// <summary>0 above the soldiers, 1 to their left, -1 to their right.</summary>
    float aside;

    public MapLabel Label => Node.Need<MapLabel>("TroopInfo");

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
