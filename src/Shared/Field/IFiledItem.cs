using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>Something that takes up cells of a map.</summary>
public interface IFiledItem
{
    Vector2Int AbsPos { get; }
    Vector2Int ItemSize { get; }
    bool IsActive { get; set; }
    bool IsInIt(Vector2Int cell);
}

/// <summary>Something on a map that a tap can hit.</summary>
public interface IBround
{
    bool IsInBround(Vector2 point);
}

public interface IFocus
{
    void SetFocus(bool isFocus);
}

/// <summary>An enemy that can be looked at.</summary>
public interface IAIInfo
{
    /// <summary>An <see cref="EnemyKind"/>; 0 for what is no enemy.</summary>
    int AIType { get; }
    Vector2Int AIPos { get; }
    int AiNum { get; }
}
