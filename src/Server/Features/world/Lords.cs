namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>When they were last in the game.</summary>
    public DateTime LastSeen { get; set; }
    /// <summary>Nobody plays this lord: see <see cref="InventedLords"/>.</summary>
    public bool IsInvented => AccountId == InventedLords.Nobody;
}

public sealed partial class Game { public Lords Lords => The<Lords>(); }

/// <summary>Everybody in the realm, played or invented, and the one way to get at another lord.</summary>
public sealed class Lords(Game game) : Feature(game)
{
    /// <summary>A server that is killed forgets no more of a visit than this.</summary>
    static readonly TimeSpan seenEvery = TimeSpan.FromHours(1);

    public IEnumerable<Player> All => Game.Players.Values.Where(player => !player.IsInvented).Concat(Game.InventedLords.All);

    /// <summary>Only to look at: name, head and fame, as they were when the lord was last settled.</summary>
    public Player? Find(ulong id) => Game.Players.Peek(id) ?? Game.InventedLords.Find(id);

    /// <summary>
    /// To give to, take from or write to. A player is settled first, online or not, and saved with this turn. What is done to an
    /// invented lord isn't kept.
    /// </summary>
    public Player? Reach(ulong id)
    {
        if (!Game.Players.TryGetValue(id, out var player))
            return Game.InventedLords.Find(id);
        if (!player.IsInvented)
            Game.Settle(player);
        return player;
    }

    /// <summary>Zero while they are online. Whom a clock that was ahead has seen would else count as just seen until that time comes.</summary>
    public TimeSpan AwayFor(Player lord)
    {
        lord.LastSeen = Game.Clock.EndOf(lord.LastSeen, 0);
        return lord.IsInvented ? Game.InventedLords.AwayFor(lord)
            : lord.Session != null ? TimeSpan.Zero
            : TimeSpan.FromSeconds(Math.Max(1, (Game.Clock.Now - lord.LastSeen).TotalSeconds));
    }

    public override void Create(Player player) => player.LastSeen = Game.Clock.Now;
    public override void Enter(Player player) => player.LastSeen = Game.Clock.Now;

    public override void Settle(Player player)
    {
        if (player.Session != null && Game.Clock.Now - player.LastSeen > seenEvery)
            See(player);
    }

    public void See(Player player) => (player.LastSeen, player.Changed) = (Game.Clock.Now, true);
}
