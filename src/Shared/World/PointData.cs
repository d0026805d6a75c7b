using System.Numerics;

namespace Marrowgate.Shared;

/// <summary>A cell of the world map, and the region that it belongs to.</summary>
public sealed record PointData(Vector2Int Index, int RegionId)
{
    public Vector2 MapPos => MapSizeInfo.World.GetMapPos(Index);
    public Vector2 WorldPos => MapSizeInfo.World.GetWorldPos(Index);

    public float GetWorldDistance(PointData? p1) => p1 is null ? 0 : Vector2.Distance(WorldPos, p1.WorldPos);
    public float GetMapDistance(PointData? p1) => p1 is null ? 0 : Vector2.Distance(MapPos, p1.MapPos);
}
