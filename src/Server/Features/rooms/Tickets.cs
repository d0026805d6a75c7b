using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The day on which their tickets for the ruins were last filled up.</summary>
    public DateTime TicketsFilledOn { get; set; }
    /// <summary>What they have paid for the ruin that they are in.</summary>
    public int TicketsInRuin { get; set; }
}

/// <summary>Who may enter the ruins has three tickets at least when a day begins.</summary>
public sealed class Tickets(Game game) : Feature(game)
{
    public const int EachDay = 3;

    /// <summary>No battle in a ruin outlasts the server, so those who were in one get back what they paid.</summary>
    public override void StartWorld()
    {
        foreach (var player in Game.Players.Values.Where(player => player.TicketsInRuin > 0))
        {
            Props.Change(player, RoomRules.Ticket, player.TicketsInRuin);
            player.TicketsInRuin = 0;
        }
    }

    public override void Settle(Player player)
    {
        if (player.TicketsFilledOn >= Game.Clock.Today || player.HallLevel < RoomRules.LevelFor(1))
            return;
        (player.TicketsFilledOn, player.Changed) = (Game.Clock.Today, true);
        var lacking = EachDay - player.CountOf(RoomRules.Ticket);
        if (lacking <= 0)
            return;
        // Not as a reward, whose screen would come up over whatever the player does at midnight.
        Props.Change(player, RoomRules.Ticket, lacking);
        Game.Props.Enter(player);
    }
}
