/*
 * Shows the list of heroes and the formation page, filled and empty. Open returns the panel with
 * the wanted page chosen, and the scenes call on from there.
 */
namespace Marrowgate.Gallery;

/// <summary>The list of heroes and the formation page.</summary>
sealed class FormationScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("heroes", () => Open(HeroPanel.ListPage), rich: true),
        InGame("heroes-none", () => Open(HeroPanel.ListPage).LeftPage.Need<Button>("RaceList/ElfBtn").OnClick(null!)),
        InGame("formation", () => Open(HeroPanel.TroopsPage).ShowFormationTroops(4), rich: true),
        InGame("formation-empty", () => Open(HeroPanel.TroopsPage)),
        InGame("formation-row", () =>
        {
            var panel = Open(HeroPanel.TroopsPage);
            // The row of cards is shown before it is filtered, as the filter works on that row.
            panel.ShowCardList();
            panel.FiltrateHero("StarGrid/Star4", 4);
        }, rich: true),
        InGame("formation-row-empty", () =>
        {
            var panel = Open(HeroPanel.TroopsPage);
            panel.ShowCardList();
            panel.FiltrateHero("RaceGrid/Elf", 8);
        }),
    ];

    static HeroPanel Open(int page)
    {
        PanelMgr.instance.OpenPanel<HeroPanel>();
        // The page is changed on the instance, which is there only once the panel has been opened.
        HeroPanel.instance!.ChangePage(page);
        return HeroPanel.instance;
    }
}
