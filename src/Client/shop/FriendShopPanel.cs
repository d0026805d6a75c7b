namespace Marrowgate.Client;

/// <summary>Sells for friendship points.</summary>
public sealed class FriendShopPanel : PanelBase<FriendShopPanel>;
