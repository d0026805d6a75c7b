using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Rebels who roam around a cell of the field.</summary>
public class RebelFieldItemCompt : Component
{
    /// <summary>The cell by which the server knows them.</summary>
    public Vector2Int CreateAbsPos;

    public bool IsInBround(Vector2 point) => Node.Need("ClickBound").Contains(point);
}

/// <summary>The master of the rebels.</summary>
public sealed class SuperRebel : RebelFieldItemCompt;

/// <summary>The enemies of an event.</summary>
public sealed class ActiveRebel : RebelFieldItemCompt;
