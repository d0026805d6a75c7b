using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>The two things that light the dot on the affairs' button.</summary>
public readonly record struct AffairsNews(LevyState Levy, bool Harvest)
{
    public bool IsLit => Harvest || Levy is LevyState.Possible or LevyState.Ready;
}

public sealed partial class Player
{
    /// <summary>How they stood when the client was last told of the dot; null until it has asked.</summary>
    internal AffairsNews? AffairsDot;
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

    /// <summary>The client puts the dot out by itself, so each new reason lights it again.</summary>
    public override void Settle(Player player)
    {
        if (player.AffairsDot is not { } told || told == NewsOf(player))
            return;
        if (!told.Harvest)
            Game.Produce.Send(player);      // an open screen that didn't know of it would put the dot out on closing
        Game.MainScreen.SendRedTips(player);
    }

    public AffairsNews NewsOf(Player player) => new(Levies.StateOf(player), Game.Produce.IsWorthCollecting(player));
}
