using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>Whether the dot on the affairs' button is lit, as the client was last told; null until it has asked.</summary>
    internal bool? AffairsDot;
}

public sealed partial class Game { public Affairs Affairs => The<Affairs>(); }

/// <summary>The daily affairs: harvest, levies, bonuses and charms on one screen, and the dot that calls the lord there.</summary>
public sealed class Affairs(Game game) : Feature(game)
{
    public override void Register(Requests on) => on.On("CSLogic_GetAffairsInfo", (player, _) =>
    {
        Game.Produce.Send(player);
        Game.Levies.Send(player);
        Game.Bonuses.Send(player);
        Game.Charms.Send(player);
    });

    public override void Enter(Player player) => player.AffairsDot = null;

    public override void Settle(Player player)
    {
        if (player.AffairsDot is not { } lit || lit == HasNews(player))
            return;
        if (!lit)
            Game.Produce.Send(player);      // an open screen that didn't know of it would put the dot out on closing
        Game.MainScreen.SendRedTips(player);
    }

    public bool HasNews(Player player) => Levies.StateOf(player) is LevyState.Possible or LevyState.Ready || Game.Produce.IsWorthCollecting(player);
}
