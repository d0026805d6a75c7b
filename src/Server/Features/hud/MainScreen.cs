/*
 * Answers the client's request for red dots, then has other features send their own greetings.
 * SendRedTips can also be called alone; it works out all three dots afresh, since they share one
 * message.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public MainScreen MainScreen => The<MainScreen>(); }

/// <summary>Small questions that the main screen asks when it opens.</summary>
public sealed class MainScreen(Game game) : Feature(game)
{
    public override void Register(Requests on) => on.On("CSLogic_RequestRedTip", (player, _) => Greet(player));

    void Greet(Player player)
    {
        SendRedTips(player);
        Game.Enemies.SendBanner(player);
        Game.UnionEntry.Greet(player);
        Game.LimitedGifts.Greet(player);
        Game.Events.Greet(player);
        Caravans.SendRedPoint(player);
    }

    /// <summary>The dots of VIP, affairs and shop travel together.</summary>
    public void SendRedTips(Player player)
    {
        // The values are kept on the player as well as sent. The message has its own order: VIP,
        // affairs, shop.
        player.AffairsDot = Game.Affairs.NewsOf(player);
        player.ShopDots = Game.RechargeShop.NewsOf(player);
        player.VipDot = Game.Prestige.HasNews(player);
        player.Send("SCLogic_RedTip", player.VipDot.Value ? 1 : 0, player.AffairsDot.Value.IsLit ? 1 : 0, player.ShopDots.Value.IsLit ? 1 : 0);
    }
}
