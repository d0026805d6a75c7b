namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>Something is ready to be collected there.</summary>
    public bool SmithyHasGoods { get; set; }
    public bool LibraryHasGoods { get; set; }
    internal bool WaitsForFreeDraw;
}

public sealed partial class Game { public Highlights Highlights => The<Highlights>(); }

/// <summary>The bubbles that the client can't work out by itself: over tavern, smithy and library.</summary>
public sealed class Highlights(Game game) : Feature(game)
{
    public override void Settle(Player player)
    {
        var waits = player.FreeDrawAt > Game.Clock.Now;
        if (player.WaitsForFreeDraw && !waits)
            Send(player);
        player.WaitsForFreeDraw = waits;
    }

    /// <summary>Lost on a client that hasn't drawn its buildings yet.</summary>
    public void Send(Player player)
    {
        var message = player.Message("SCLogic_HightLightTip");
        message.AddLong(Game.Clock.SecondsTo(player.FreeDrawAt));
        message.AddInts(player.SmithyHasGoods ? 1 : 0, player.LibraryHasGoods ? 1 : 0);
        player.Send(message);
    }
}
