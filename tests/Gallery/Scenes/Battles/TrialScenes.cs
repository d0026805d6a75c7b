/*
 * Sets up the screens of the expedition and of the rival lords as gallery scenes. The expedition's
 * windows are laid over its road by OverRoad, and Visit picks a city on the lords' map. The scenes
 * act on the live game, through its panels or through the server's state.
 */
namespace Marrowgate.Gallery;

/// <summary>The expedition and the lords.</summary>
sealed class TrialScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("expedition-new", () => Show<ExpeditionPanel>()),
        InGame("expedition-road", () => Show<ExpeditionPanel>(), rich: true),
        InGame("expedition-end", () =>
        {
            // Twenty-nine entries of three stars replace the lord's list before the panel is
            // shown, so the panel opens on a road already finished.
            Server.Game.Do(_ => Lord.StageStars = [.. Enumerable.Repeat(3, 29)]);
            Show<ExpeditionPanel>();
        }, rich: true),
        InGame("expedition-stage", () => OverRoad<ExpeditionStarPanel>(5, 2, false), rich: true),
        InGame("expedition-shop", () => OverRoad<ExpeditionShopPanel>(), rich: true),
        InGame("expedition-ranking", () => OverRoad<ExpeditionRankingPanel>(), rich: true),
        InGame("warlords-map", () => Show<ChallengeFLPanel>(), rich: true),
        InGame("warlords-open", () => Visit(9, picture: 8), rich: true),
        InGame("warlords-beaten", () => Visit(2, picture: 2), rich: true),
        InGame("warlords-locked", () => Visit(1, picture: 1), rich: true),
        InGame("warlords-victory", () =>
        {
            Show<ChallengeFLPanel>();
            Show<FightRetPanel>(1, new List<StarLvDes>(), new List<Prop> { new(6, 50), new(1433, 1) });
        }, 2.5f, rich: true),
    ];

    /// <summary>
    /// The road must be shown first, as T is meant to be seen lying over it.
    /// </summary>
    static void OverRoad<T>(params object[] args) where T : PanelBase, new()
    {
        Show<ExpeditionPanel>();
        Show<T>(args);
    }

    /// <summary>
    /// The icon is set here and not derived from the city, so callers pass both: city 9 goes with
    /// picture 8, cities 2 and 1 with their own numbers.
    /// </summary>
    static void Visit(int city, int picture)
    {
        Show<ChallengeFLPanel>();
        ChallengeFLPanel.instance!.SetInfoPageHeroIcon(picture);
        ChallengeFLPanel.GetLordLvInfo(city);
    }
}
