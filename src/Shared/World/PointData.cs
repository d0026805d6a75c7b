using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>A cell of the world map, and the region that it belongs to.</summary>
public sealed record PointData(Vector2Int Index, int RegionId)
{
    public Vector2 MapPos => MapSizeInfo.World.GetMapPos(Index);
    public Vector2 WorldPos => MapSizeInfo.World.GetWorldPos(Index);

    public float GetWorldDistance(PointData? p1) => p1 is null ? 0 : Vector2.Distance(WorldPos, p1.WorldPos);
    public float GetMapDistance(PointData? p1) => p1 is null ? 0 : Vector2.Distance(MapPos, p1.MapPos);
    public int GetMapMenhadunDistance(PointData? p1) => p1 is null ? 0 : MapGrid.Steps(Index, p1.Index);

    /// <summary>The corners of its cell on the map.</summary>
    public RectVertex<Vector2> Vertexs
    {
        get
        {
            var (low, high) = (MapPos - MapSizeInfo.World.HalfCellSize, MapPos + MapSizeInfo.World.HalfCellSize);
            return new(low, new(low.X, high.Y), high, new(high.X, low.Y));
        }
    }
}

public readonly record struct RectVertex<T>(T LeftBottom, T LeftUp, T RightUp, T RightBottom);
