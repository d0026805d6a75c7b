namespace Marrowgate.Client;

/// <summary>A troop that somebody shared.</summary>
public sealed class ShareTroopsPanel : PanelBase<ShareTroopsPanel>;
