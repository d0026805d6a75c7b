namespace Marrowgate.Client;

/// <summary>Shows what the player has just been given.</summary>
public sealed class GetPropPanel : PanelBase<GetPropPanel>;
