namespace Marrowgate.Server;

/// <summary>One theme of the game. <see cref="Game"/> lists them all.</summary>
public abstract class Feature(Game game)
{
    protected Game Game { get; } = game;

    /// <summary>Says which requests it answers.</summary>
    public virtual void Register(Requests on) { }
    /// <summary>At each start, when all is loaded: adds what the <see cref="World"/> still lacks of its part.</summary>
    public virtual void StartWorld() { }
    /// <summary>Does what the time that has passed asks of the world, whoever is online. Runs every second and before each request.</summary>
    public virtual void SettleWorld() { }
    /// <summary>What a new player starts with. A lord whose save is older than this feature gets it on loading.</summary>
    public virtual void Create(Player player) { }
    /// <summary>Sends its lists when the player comes into the game.</summary>
    public virtual void Enter(Player player) { }
    /// <summary>Does what the time that has passed asks for. Runs every second and before each request.</summary>
    public virtual void Settle(Player player) { }
    /// <summary>What it adds to a player's <see cref="Bonuses"/> just now.</summary>
    public virtual IEnumerable<Bonus> BonusesOf(Player player) => [];
    /// <summary>How far a player is with a goal of <see cref="Tasks"/> that is a state, such as a level; null for the goals of others.</summary>
    public virtual int? Reached(Player player, string goal) => null;

    /// <summary>Told to who would finish what has ended by itself.</summary>
    protected const string AlreadyDone = "{已完成}";

    /// <summary>Tells the player the reason, if there is one.</summary>
    protected static bool Refuses(Player player, string? reason)
    {
        if (reason != null)
            player.Tip(reason);
        return reason != null;
    }
}
