/*
 * Gallery scenes of the prestige panels, the city's stores and the merchant. Open shows a panel
 * and presses the given buttons once the server has answered, because the rows they lie in are
 * named by id and come with the answer. Scenes that need another state change it on the server
 * first.
 */
namespace Marrowgate.Gallery;

/// <summary>Prestige, the stores of the city and the merchant.</summary>
sealed class StoreScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("stores-vip", () => Open<VIPPanel>(), rich: true),
        InGame("stores-vip-next", () => Open<VIPPanel>("NextBtn", "Gift/BoxBtn"), rich: true),
        InGame("stores-vip-highest", () =>
        {
            // Done before opening, so the panel's first answer already holds the highest level.
            Server.Game.Do(game => game.Lord.GainVip(Lord, 10_000_000));
            Open<VIPPanel>();
        }, rich: true),
        InGame("stores-vip-signed", () => Open<VIPPanel>("Sign/SignBtn")),
        InGame("stores-tokens", () => Open<VIPPropUsingPanel>("List/Content/1002/UseBtn"), rich: true),
        InGame("stores-tokens-none", () => Open<VIPPropUsingPanel>()),
        InGame("stores-vip-shop", () => Open<VIPShopPanel>("Shelf/List/Content/1027/BuyBtn"), rich: true),
        InGame("stores-props", () => Open<ShopPanel>(), rich: true),
        InGame("stores-friendship", () => Open<FriendShopPanel>("PropList/Content/1026/BuyBtn"), rich: true),
        InGame("stores-friendship-none", () => Open<FriendShopPanel>()),
        InGame("stores-merchant", () => Open<StagePanel>("Lines/2/Offers/Content/6/BuyBtn"), rich: true),
        InGame("stores-merchant-away", () =>
        {
            // Skipping the whole length of the stay takes the clock past the merchant's visit.
            Server.Game.Skip(Marrowgate.Server.Merchant.Stay);
            Open<StagePanel>();
        }, rich: true),
    ];

    /// <summary>Presses the buttons when the screen has its answer.</summary>
    static void Open<T>(params string[] buttons) where T : PanelBase<T>, new()
    {
        PanelMgr.instance.OpenPanel<T>();
        var panel = PanelBase<T>.instance!;
        // The buttons are pressed in order within one callback, with no wait between them: each
        // must be there as soon as the press before it returns.
        Play(panel, WhenAnswered(() => Array.ForEach(buttons, button => Press(panel.skin, button))));
    }
}
