/*
 * Lists the gallery scenes for the stores, pairing a scene name with an action that opens a panel.
 * Open brings the panel up through PanelMgr and then queues button presses on it by path, so a
 * scene can show a state reached after several clicks.
 */
namespace Marrowgate.Gallery;

/// <summary>Prestige, the stores of the city and the merchant.</summary>
sealed class StoreScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("stores-vip", () => Open<VIPPanel>(), rich: true),
        InGame("stores-vip-next", () => Open<VIPPanel>("NextBtn", "Gift/BoxBtn"), 1.5f, rich: true),
        InGame("stores-vip-signed", () => Open<VIPPanel>("Sign/SignBtn"), 1.5f),
        InGame("stores-tokens", () => Open<VIPPropUsingPanel>("List/Content/1001/UseBtn"), 1, rich: true),
        InGame("stores-tokens-none", () => Open<VIPPropUsingPanel>()),
        InGame("stores-vip-shop", () => Open<VIPShopPanel>("Shelf/List/Content/1027/BuyBtn"), 1, rich: true),
        InGame("stores-props", () => Open<ShopPanel>(), rich: true),
        InGame("stores-friendship", () => Open<FriendShopPanel>("PropList/Content/1026/BuyBtn"), 1, rich: true),
        InGame("stores-friendship-none", () => Open<FriendShopPanel>()),
        InGame("stores-merchant", () => Open<StagePanel>("FlushBtn", "Lines/2/Offers/Content/18/BuyBtn"), 1.5f, rich: true),
        InGame("stores-merchant-away", () =>
        {
            // The clock must move on by the merchant's stay before the panel opens, or he would
            // still be there.
            Server.Game.Skip(Marrowgate.Server.Merchant.Stay);
            Open<StagePanel>();
        }, rich: true),
    ];

    /// <summary>Presses the buttons one after another, with time for the answers.</summary>
    static void Open<T>(params string[] buttons) where T : PanelBase<T>, new()
    {
        PanelMgr.instance.OpenPanel<T>();
        var panel = PanelBase<T>.instance!;
        foreach (var (at, button) in buttons.Index())
            panel.After(0.4f * (at + 1), () => panel.skin.Find(button)?.Need<Button>("").OnClick(null!));
    }
}
