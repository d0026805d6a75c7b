namespace Marrowgate.Server;

/// <summary>The pages of the recharge shop on which something can be claimed.</summary>
public readonly record struct ShopNews(bool FreePack, bool FreeBox, bool Fund, bool Pass)
{
    public bool IsLit => this != default;

    public bool AddsTo(ShopNews before) => FreePack && !before.FreePack || FreeBox && !before.FreeBox || Fund && !before.Fund || Pass && !before.Pass;
}

public sealed partial class Player
{
    /// <summary>What the client was last told; null until it has asked.</summary>
    internal ShopNews? ShopDots;
    /// <summary>The day whose pages the client was sent. Nobody tells us when the shop closes.</summary>
    internal DateTime? ShopDay;
}

public sealed partial class Game { public RechargeShop RechargeShop => The<RechargeShop>(); }

/// <summary>The recharge shop as a whole: its opening, its red dots, and a day that ends while it is open. Each page is a feature.</summary>
public sealed class RechargeShop(Game game) : Feature(game)
{
    public override void Register(Requests on) => on.On("CSLogic_ShopMoneyInfo", (player, _) => Open(player));

    public override void Enter(Player player) => (player.ShopDots, player.ShopDay) = (null, null);

    public ShopNews NewsOf(Player player) =>
        new(Game.Gifts.HasFreePack(player), Game.Gifts.HasFreeBox(player), Game.GrowthFund.HasNews(player), AdventurePass.HasNews(player));

    void Open(Player player)
    {
        Game.ChargeRewards.SendPage(player);
        Game.RubyPacks.SendPage(player);
        Game.GrowthFund.SendPage(player);
        SendDay(player);
        SendDots(player, NewsOf(player));
        AdventurePass.SendTab(player);
    }

    void SendDay(Player player)
    {
        player.ShopDay = Game.Clock.Today;
        Game.MonthCards.SendPage(player);
        Game.Gifts.SendDay(player);
        Game.Gifts.SendPacks(player);
    }

    public override void Settle(Player player)
    {
        if (player.ShopDay < Game.Clock.Today)
        {
            SendDay(player);
            Game.AdventurePass.SendPage(player);
        }
        if (player.ShopDots is { } told && NewsOf(player) is var news && news != told)
            Tell(player, news, told);
    }

    /// <summary>The dot of the main screen goes out when its button is pressed, and comes back only for something new.</summary>
    void Tell(Player player, ShopNews news, ShopNews told)
    {
        if (news.AddsTo(told) || !news.IsLit)
            player.Send("SCLogic_FeatRedPoint", news.IsLit ? 1 : 0);
        if (news.Fund && !told.Fund)
            Game.GrowthFund.SendStates(player);
        SendDots(player, news);
    }

    static void SendDots(Player player, ShopNews news)
    {
        player.ShopDots = news;
        player.Send("SCLogic_RedTipInfoBack", news.FreePack ? 1 : 0, news.FreeBox ? 1 : 0, news.Fund ? 1 : 0, news.Pass ? 1 : 0);
    }
}
