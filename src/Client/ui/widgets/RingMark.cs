using System.Numerics;

namespace Marrowgate.Client;

/// <summary>A circle of light at the foot of what a ring of buttons belongs to. It stays there when the ring is pushed aside, and ends with it.</summary>
public sealed class RingMark : Component
{
    /// <summary>Below this width the rim of the large picture would be a hair.</summary>
    const float Small = 170;

    Node? mark;

    /// <summary>Middle and size are those of the ground that the object stands on, in the object's own units.</summary>
    public static void Put(Node ring, Node obj, Vector2 middle, Vector2 size)
    {
        var mark = new Node(nameof(RingMark), obj) { Size = size, Position = middle, Index = 0 };
        mark.Add(new Image { Sprite = size.X < Small ? "ring.mark.small" : "ring.mark" });
        mark.Add(new Arrival { Rise = 0 });
        ring.Add<RingMark>().mark = mark;
    }

    protected override void Destroyed() => mark?.Destroy();
}
