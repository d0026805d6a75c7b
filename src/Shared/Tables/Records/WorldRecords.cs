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
    public LandFaceType faceType = LandFaceType.City;
    public string LandFaceName = "";
    public int RegionId;
    /// <summary>Its cell.</summary>
    public Vector2Int Pos;
    /// <summary>Ids of the neighbouring places.</summary>
    public List<int> ConnectionLands = [];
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
