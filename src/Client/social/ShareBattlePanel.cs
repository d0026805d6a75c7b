namespace Marrowgate.Client;

/// <summary>A battle that somebody shared.</summary>
public sealed class ShareBattlePanel : PanelBase<ShareBattlePanel>;
