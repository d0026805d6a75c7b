/*
 * Describes the fixed places of the world map and the goods of trade. A place stores its cell and
 * its neighbours' ids; map position and world distance are worked out from the cell by
 * MapSizeInfo.World on each call.
 */
using System.Numerics;

namespace Marrowgate.Shared;

public enum LandFaceType
{
    MainCity = 1,
    LargeCity = 2,
    City = 3,
    CheckPoint = 4,
    Ruins = 5,
}

/// <summary>A fixed place of the world map.</summary>
public sealed class WorldMapLandFace
{
    public int LandFaceId;
    /// <summary>
    /// Until it is set, a place counts as a small city, so IsCity is true.
    /// </summary>
    public LandFaceType faceType = LandFaceType.City;
    public string LandFaceName = "";
    public int RegionId;
    /// <summary>Its cell.</summary>
    public Vector2Int Pos;
    /// <summary>Ids of the neighbouring places.</summary>
    public List<int> ConnectionLands = [];

    public bool IsCity => faceType is LandFaceType.MainCity or LandFaceType.LargeCity or LandFaceType.City;
    public Vector2 MapPos => MapSizeInfo.World.GetMapPos(Pos);

    public string ChineseFaceTypeName => faceType switch
    {
        LandFaceType.MainCity => "{王城}",
        LandFaceType.LargeCity => "{大型城市}",
        LandFaceType.City => "{小型城市}",
        LandFaceType.CheckPoint => "{关卡}",
        LandFaceType.Ruins => "{遗迹}",
        _ => "{未知}",
    };

    /// <summary>
    /// Straight line in cells: 3 across and 4 down give 5. No other place gives 0, the same as the
    /// place itself.
    /// </summary>
    public float IndexDistance(WorldMapLandFace? other) => other is null ? 0 : new Vector2(other.Pos.X - Pos.X, other.Pos.Y - Pos.Y).Length();

    public float WorldDistance(WorldMapLandFace? other) => other is null ? 0 : MapSizeInfo.World.WorldDistance(Pos, other.Pos);
}

public sealed class TradeXmlGoodsInfo
{
    public int id;
    public int region;
    public int type;
    public int city;
    public int price;
    public int weight;
    public float profitRate;
}
