using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Markets Markets => The<Markets>(); }

/// <summary>What the cities trade in.</summary>
public sealed class Markets(Game game) : Feature(game)
{
    /// <summary>Fills in goods, special goods and news.</summary>
    public void Describe(WorldMapLandFace city, WorldMapCityInfo info)
    {
        info.SellProps = [.. Game.Tables.goodsInfos.Where(goods => goods.region == city.RegionId).Select(goods => goods.id)];
        info.SPPropId = info.SellProps[city.LandFaceId % info.SellProps.Count];
    }

    /// <summary>The player's caravans as the world information holds them.</summary>
    public void AddCaravans(ProtocolBytes message, Player player) => message.AddInt(0);

    /// <summary>The cities that get a red dot.</summary>
    public List<int> CitiesWithNews(Player player) => [];
}
