/*
 * Gallery scenes of the recharge shop, one for each page number from 1 to 8, and of the limited
 * gifts. Open passes the page to the panel, and Press works on the panel's static instance, so a
 * scene must open the shop before it presses anything.
 */
namespace Marrowgate.Gallery;

/// <summary>The recharge shop's pages, and the limited gifts.</summary>
sealed class RechargeScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("recharge-rubies", () => Open(1), rich: true),
        InGame("recharge-fund", () => Open(2), rich: true),
        InGame("recharge-first", () => Open(3)),
        InGame("recharge-cards", () => Open(4), rich: true),
        InGame("recharge-daily", () =>
        {
            Open(5);
            // Pressed in the same step as the opening, so the button must exist as soon as
            // OpenPanel returns.
            Press("DayGiftPage/DayGift3/InfoBtn");
        }, rich: true),
        InGame("recharge-total", () => Open(6), rich: true),
        InGame("recharge-packs", () => Open(7), rich: true),
        InGame("recharge-pass", () => Open(8), rich: true),
        InGame("recharge-pass-missions", () =>
        {
            // The deeds are recorded on the server before the shop opens, so the missions show
            // progress.
            Server.Game.Do(game =>
            {
                game.Tasks.Did(Lord, "train", 120);
                game.Tasks.Did(Lord, "gather", 2);
            });
            Open(8);
            // This tab is pressed 0.3 seconds later, within the one second given to the scene.
            Shop_MoneyPanel.instance!.After(0.3f, () => Press("CZDMXPage/Views/CZDMXDayBtn"));
        }, 1, rich: true),
        InGame("recharge-pass-unlock", () =>
        {
            Open(8);
            Press("CZDMXPage/CZDMXRewardPage/Upper/UnlockBtn");
        }, rich: true),
        InGame("recharge-limited", () => PanelMgr.instance.OpenPanel<LimitTimeGiftPanel>(), rich: true),
        InGame("recharge-limited-none", () => PanelMgr.instance.OpenPanel<LimitTimeGiftPanel>()),
    ];

    static void Open(int page) => PanelMgr.instance.OpenPanel<Shop_MoneyPanel>("", page);
    static void Press(string button) => Press(Shop_MoneyPanel.instance!.skin, button);
}
