using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>As the client was last told.</summary>
    public long Prosperity { get; set; }
    public long Power { get; set; }
    public long Culture { get; set; }
    /// <summary>Goes by the dwellings; an invented lord has about as many people as a player of the same prosperity.</summary>
    public long Population =>
        IsInvented ? Prosperity / 4 : Buildings.Where(building => building.Type == (int)BuildTypeEnum.JuMinLou).Sum(building => building.Level * 250L);
}

public sealed partial class Game { public Fame Fame => The<Fame>(); }

/// <summary>What a city is worth in the eyes of others: its buildings, its soldiers and heroes, its beauty and learning.</summary>
public sealed class Fame(Game game) : Feature(game)
{
    const int EachLevel = 100, EachCell = 10, EachHeroLevel = 50;

    public override void Create(Player player) => Count(player);

    public override void Settle(Player player)
    {
        var before = (player.Prosperity, player.Power, player.Culture);
        Count(player);
        if (before == (player.Prosperity, player.Power, player.Culture))
            return;
        player.Changed = true;
        var message = player.Message(PlayerValue.Fame);
        AddTo(message, player);
        player.Send(message);
    }

    void Count(Player player)
    {
        player.Prosperity = player.Buildings.Sum(building => (long)building.Level * EachLevel);
        player.Power = player.Soldiers.Sum(soldiers => (long)soldiers.SoldierCount * soldiers.SoldierLv)
            + player.Heroes.Sum(PowerOf);
        player.Culture = player.Decorations.Sum(kind => (long)kind.POSList.Count * Cells(kind.DecType) * EachCell) + Game.Academy.CultureOf(player);
    }

    public static long PowerOf(Hero hero) => (long)hero.HeroLv * EachHeroLevel + (long)hero.SoldierCount * hero.SoldierLv;

    int Cells(int type) => Game.Tables.bulidDic.TryGetValue(type, out var info) ? info.x * info.y : 1;

    public void AddTo(ProtocolBytes message, Player player)
    {
        if (!player.IsInvented)
            Count(player);
        message.AddLong(player.Prosperity);
        message.AddLong(player.Power);
        message.AddLong(player.Culture);
    }
}
