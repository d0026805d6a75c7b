using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>Looks of city hall and wall; 0 is the plain one.</summary>
    public int HallSkin { get; set; }
    public int WallSkin { get; set; }
    public List<int> OwnedSkins { get; set; } = [];
}

/// <summary>Looks of the city hall (ids below 10) and of the wall.</summary>
public sealed class CitySkins(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        on.On("CSLogic_GetCitySkinInfo", (player, _) =>
            player.Send("SCLogic_GetCitySkinInfo", [player.OwnedSkins.Count, .. player.OwnedSkins]));
        on.On("CSLogic_BuyCitySkin", Buy);
        on.On("CSLogic_ChangeCitySkin", Change);
    }

    void Buy(Player player, ProtocolBytes request)
    {
        var id = request.GetInt();
        if (player.OwnedSkins.Contains(id) || !Game.Tables.CitySkinDic.TryGetValue(id, out var skin) || !Game.Treasury.PayRubine(player, skin.price))
            return;
        player.OwnedSkins.Add(id);
        player.Send("SCLogic_BuyCitySkin", id);
    }

    static void Change(Player player, ProtocolBytes request)
    {
        var id = request.GetInt();
        if (!player.OwnedSkins.Contains(id))
            return;
        if (id < 10)
            player.HallSkin = id;
        else
            player.WallSkin = id;
        player.Send("SCLogic_ChangeCitySkin", id);
    }
}
