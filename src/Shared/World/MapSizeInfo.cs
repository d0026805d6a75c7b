using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>
/// The grid over the world map. Cells count from the lower left; map positions from the middle of the picture, y up;
/// world positions, in which distances and speeds are given, are map positions made larger.
/// </summary>
public sealed class MapSizeInfo(Vector2 nativeMapSize, Vector2 nativeCellSize, Vector2 nativeSpace, Vector2 personlMapSize, float mapScale)
{
    public static readonly MapSizeInfo World = new(new(2048, 1024), new(6), new(1), new(4096), 1);

    /// <summary>How large one cell is in the world.</summary>
    public Vector2 PersonalMapSize { get; } = personlMapSize;
    public Vector2 MapSize { get; } = nativeMapSize * mapScale;
    public Vector2 CellSize { get; } = nativeCellSize * mapScale;
    /// <summary>The gap between two cells.</summary>
    public Vector2 Space { get; } = nativeSpace * mapScale;

    public Vector2 HalfMapSize => MapSize / 2;
    public Vector2 HalfCellSize => CellSize / 2;
    /// <summary>The middle of cell (0, 0).</summary>
    public Vector2 StartPos => Pitch / 2 - HalfMapSize;
    public int MaxHorIndxe => (int)(MapSize.X / Pitch.X);
    public int MaxVerIndex => (int)(MapSize.Y / Pitch.Y);
    public Vector2 MapToWorldSpaceScale => PersonalMapSize / CellSize;
    Vector2 Pitch => CellSize + Space;

    public Vector2Int GetIndex(Vector2 MapPos)
    {
        var cells = (MapPos + HalfMapSize) / Pitch;
        return new((int)cells.X, (int)cells.Y);
    }

    public bool IsInMap(Vector2 MapPos) => MathF.Abs(MapPos.X) <= HalfMapSize.X && MathF.Abs(MapPos.Y) <= HalfMapSize.Y;
    public Vector2 GetMapPos(Vector2Int Index) => StartPos + new Vector2(Index.X, Index.Y) * Pitch;
    public Vector2 GetWorldPos(Vector2Int Index) => GetMapPos(Index) * MapToWorldSpaceScale;
    public float WorldDistance(Vector2Int from, Vector2Int to) => Vector2.Distance(GetWorldPos(from), GetWorldPos(to));
    public Vector2 GetMapPosByWorldPos(Vector2 worldPos) => worldPos / MapToWorldSpaceScale;
    public Vector2Int GetIndexByWorldPos(Vector2 worldPos) => GetIndex(GetMapPosByWorldPos(worldPos));
}
