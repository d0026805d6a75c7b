namespace Marrowgate.Client;

/// <summary>Asks who a player is, also in the game.</summary>
public sealed class AuthenticationPanel : PanelBase<AuthenticationPanel>;
