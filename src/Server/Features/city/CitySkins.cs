using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The looks that city hall and wall wear. Never 0, whatever was saved: that is the plain one.</summary>
    public int HallSkin { get => field == 0 ? CitySkinInfo.PlainHall : field; set; }
    public int WallSkin { get => field == 0 ? CitySkinInfo.PlainWall : field; set; }
    /// <summary>Those that were bought; the plain ones are everybody's.</summary>
    public List<int> OwnedSkins { get; set; } = [];
}

/// <summary>Looks of the city hall and of the wall. The two that are worn give their bonuses.</summary>
public sealed class CitySkins(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        on.On("CSLogic_GetCitySkinInfo", (player, _) => SendOwned(player));
        on.On("CSLogic_BuyCitySkin", Buy);
        on.On("CSLogic_ChangeCitySkin", Change);
    }

    public override IEnumerable<Bonus> BonusesOf(Player player) =>
        from id in new[] { player.HallSkin, player.WallSkin }
        let skin = Game.Tables.CitySkinDic.GetValueOrDefault(id)
        where skin != null
        from bonus in skin.list_BuffId.Zip(skin.list_BuffVal)
        where bonus.Second != 0
        select new Bonus((BuildingEffect)bonus.First, Math.Round(bonus.Second * 100.0, 2));

    static int[] Owned(Player player) => [.. player.OwnedSkins.Union([CitySkinInfo.PlainHall, CitySkinInfo.PlainWall]).Order()];

    static void SendOwned(Player player)
    {
        var owned = Owned(player);
        player.Send("SCLogic_GetCitySkinInfo", [owned.Length, .. owned]);
    }

    void Buy(Player player, ProtocolBytes request)
    {
        var id = request.GetInt();
        if (!Game.Tables.CitySkinDic.TryGetValue(id, out var skin))
            player.Tip("{请选择一种皮肤}");
        else if (Owned(player).Contains(id))
            player.Tip("{已拥有}");
        else if (Game.Treasury.PayRubine(player, skin.price))
        {
            player.OwnedSkins.Add(id);
            player.Send("SCLogic_BuyCitySkin", id);
        }
    }

    void Change(Player player, ProtocolBytes request)
    {
        var id = request.GetInt();
        if (!Owned(player).Contains(id))
        {
            player.Tip("{请先购买}");
            return;
        }
        var isWall = CitySkinInfo.IsWall(id);
        if (isWall)
            player.WallSkin = id;
        else
            player.HallSkin = id;
        // Who has closed the panel by now hears only the first.
        player.Send(isWall ? PlayerValue.WallSkin : PlayerValue.HallSkin, id);
        player.Send("SCLogic_ChangeCitySkin", id);
        Game.Tasks.Did(player, "skin");
    }
}
