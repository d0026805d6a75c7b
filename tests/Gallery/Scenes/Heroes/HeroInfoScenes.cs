/*
 * Builds gallery scenes for a hero's info panel, its bonds, its recommended line-ups and its
 * entrance. Most go through OpenHero, which opens the panel for the first hero of the player's
 * list and then presses a chain of buttons to reach the wanted page.
 */
namespace Marrowgate.Gallery;

/// <summary>One hero's pages, and the windows that open from them.</summary>
sealed class HeroInfoScenes : Scenes
{
    /// <summary>
    /// Path from the panel's skin to the button that must be pressed before the paths under
    /// EquipBtns.
    /// </summary>
    const string Equipment = "InfoPage/EquipBtn";

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("hero-info", () => OpenHero(), rich: true),
        InGame("hero-info-new", () => OpenHero()),
        InGame("hero-info-growth", () => OpenHero("DownBtn", "InfoPage/GrowUpBtn"), rich: true),
        InGame("hero-info-points", () => OpenHero("UpBtn", "DownBtn", "DownBtn", "DownBtn", "InfoPage/AllotPointBtn"), rich: true),
        InGame("hero-info-special", () => PanelMgr.instance.OpenPanel<HeroInfoPanel>("", Marrowgate.Server.Heroes.Add(new(), Data.Instance.HeroInfoDic[83]))),
        InGame("hero-info-equipment", () => OpenHero(Equipment, "EquipBtns/1", "EquipPage/RCont/Viewport/Content/3063"), rich: true),
        InGame("hero-info-equipment-none", () => OpenHero(Equipment, "EquipBtns/2")),
        InGame("hero-info-bonds", () => PanelMgr.instance.OpenPanel<HeroFetterPanel>("", 57)),
        InGame("hero-info-bonds-none", () => PanelMgr.instance.OpenPanel<HeroFetterPanel>("", 1)),
        InGame("hero-info-line-ups", () => PanelMgr.instance.OpenPanel<HeroRecommendPanel>("", 57)),
        InGame("hero-info-entrance", () => HeroFeatureMrg.instance!.StartFeature(18), seconds: 1),
    ];

    /// <summary>
    /// The buttons are pressed in the order given, because a later one may sit on a page that an
    /// earlier one opens. With no buttons the panel stays as it opened.
    /// </summary>
    static void OpenHero(params string[] buttons)
    {
        PanelMgr.instance.OpenPanel<HeroInfoPanel>("", Client.Player.Instance.HeroList[0]);
        foreach (string button in buttons)
            Press(HeroInfoPanel.instance!.skin, button);
    }
}
