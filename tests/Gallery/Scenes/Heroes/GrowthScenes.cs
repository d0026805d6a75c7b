/*
 * Builds gallery scenes for the panels where a hero advances, gains experience or turns into skill
 * experience. An entry pairs a scene name with an action that prepares the game and opens a panel.
 * The static helpers open the panel first and then work on its instance, so that order must stay.
 */
namespace Marrowgate.Gallery;

/// <summary>Advance, experience props, and cards that become skill experience.</summary>
sealed class GrowthScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("growth-advance", () => Advance(chosen: 0), rich: true),
        InGame("growth-advance-chosen", () => Advance(chosen: 3), rich: true),
        InGame("growth-advance-none", () => PanelMgr.instance.OpenPanel<HeroAdvancePanel>("", HeroOf(1))),
        InGame("growth-level", Level, rich: true),
        InGame("growth-level-none", () =>
        {
            // The props go before the panel opens, so it is built from an empty list.
            Client.Player.Instance.PropList.Clear();
            PanelMgr.instance.OpenPanel<HeroExpPanel>("", HeroOf(1));
        }),
        InGame("growth-convert", () => PanelMgr.instance.OpenPanel<HeroConvertExpPanel>()),
        InGame("growth-convert-full", Convert, rich: true),
        InGame("growth-convert-all", Convert),
    ];

    static Shared.Hero HeroOf(int id) => Function.Instance.GetHero(id)!;

    /// <summary>The rich lord's fifth hero is before the last star.</summary>
    static void Advance(int chosen)
    {
        PanelMgr.instance.OpenPanel<HeroAdvancePanel>("", HeroOf(5));
        var choice = HeroAdvancePanel.instance!.skin.Get<CardChoice>()!;
        // Take(0) chooses nobody, so one helper serves both the unchosen and the chosen scene.
        // ToList copies the offer before Choose runs.
        choice.Offered.Take(chosen).ToList().ForEach(hero => choice.Choose(hero));
        choice.ShowCard();
    }

    static void Level()
    {
        PanelMgr.instance.OpenPanel<HeroExpPanel>("", HeroOf(5));
        HeroExpPanel.instance!.OnUseBtn(1433, 1);
    }

    static void Convert()
    {
        PanelMgr.instance.OpenPanel<HeroConvertExpPanel>();
        HeroConvertExpPanel.instance!.OneKeyBtnOnClick();
    }
}
