/*
 * Each fixed step moves the node 10 units towards PackPos; from 10 or less it lands exactly there
 * and is destroyed in the same step.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Goods that fly into the bag.</summary>
public sealed class GoodsUnitMove : Component
{
    public Vector2 PackPos = new(630, -250);

    protected override void FixedStep()
    {
        var way = PackPos - Node.Position;
        Node.Position = way.Length() <= 10 ? PackPos : Node.Position + Vector2.Normalize(way) * 10;
        if (Vector2.Distance(PackPos, Node.Position) < 5)
            Node.Destroy();
    }
}
