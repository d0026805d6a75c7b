namespace Marrowgate.Client;

/// <summary>Keeps the player's state up to date from the servers' messages, and serves every screen; one file for each theme.</summary>
public sealed partial class GameMgr : SingleKeldFile<GameMgr>;
