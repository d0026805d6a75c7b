/*
 * Shows the tavern's pools, the purchase of scrolls, the drawing of cards and the archive.
 * OpenTavern is the base of most scenes: it opens the panel, picks a pool and presses buttons in
 * turn. Draw then sends a made-up result, and the same draw is caught at 0.47, 0.9, 1.2 and 2.7
 * seconds to show stages of its animation.
 */
namespace Marrowgate.Gallery;

/// <summary>The tavern, the turning of its cards, and the archive.</summary>
sealed class TavernScenes : Scenes
{
    const string Purchase = "TopImg/MyReel/AddReelBtn";

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("tavern", () => OpenTavern(1)),
        InGame("tavern-gold", () => OpenTavern(2), rich: true),
        InGame("tavern-featured", () => OpenTavern(3), rich: true),
        InGame("tavern-scrolls", () => OpenTavern(1, Purchase, "BuyReel/MaxCountBtn")),
        InGame("tavern-scrolls-bought", () =>
        {
            // Both times are put seven hours ahead before the tavern opens, so neither the half
            // price nor the free draw is due yet.
            Server.Game.Do(game => Lord.HalfPriceAt = Lord.FreeDrawAt = game.Clock.Now.AddHours(7));
            OpenTavern(1, Purchase);
        }),
        InGame("tavern-draw-spreading", () => Draw(1, 3, 4, 3, 5, 3), seconds: 0.47f),
        InGame("tavern-draw-backs", () => Draw(1, 3, 4, 3, 5, 3), seconds: 0.9f),
        InGame("tavern-draw-turning", () => Draw(1, 3, 4, 3, 5, 3), seconds: 1.2f),
        InGame("tavern-draw-entrance", () => Draw(1, 3, 4, 3, 5, 3), seconds: 2.7f),
        InGame("tavern-draw", () => Draw(1, 5, 4, 3, 3, 3), seconds: 4),
        InGame("tavern-draw-gold", () => Draw(2, 2, 3, 2, 2, 4), seconds: 3),
        InGame("tavern-draw-one", () => Draw(1, 4), seconds: 3),
        InGame("tavern-gift", () => Server.Game.Do(game => game.Props.Give(Lord, [new(2081, 1), new(2007, 1)])), seconds: 4),
        InGame("tavern-archive", () => OpenArchive(3)),
        InGame("tavern-archive-gold", () => OpenArchive(2)),
        InGame("tavern-archive-hero", () => ArchivePanel.OpenInfo(Function.Instance.GetHeroInfo(57))),
    ];

    static void OpenTavern(int pool, params string[] buttons)
    {
        PanelMgr.instance.OpenPanel<PubPanel>();
        PubPanel.instance!.OnPoolBtn(pool);
        foreach (string button in buttons)
            Press(button);
    }

    static void Press(string button) => Press(PubPanel.instance!.skin, button);

    static void OpenArchive(int pool)
    {
        OpenTavern(pool);
        // The button is pressed a little after the pool is chosen, on the panel's own timer and
        // not in the same call.
        PubPanel.instance!.After(0.2f, () => Press("CardPool/PoolDesBtn"));
    }

    /// <summary>Luck is left out of it: the heroes have these stars.</summary>
    static void Draw(int pool, params int[] stars)
    {
        OpenTavern(pool);
        var heroes = Function.Instance.GetAllHeroInfo().Where(hero => hero.CanBeOwned);
        // The place in the draw also picks the hero, so equal stars give different heroes. For 3,
        // 4, 3 these are the first of three stars, the second of four and the third of three. A
        // star at place n therefore needs more than n heroes of that rarity, or ElementAt throws.
        var drawn = stars.Select((rare, at) => heroes.Where(hero => hero.rare == rare).ElementAt(at).HeroNum);
        Server.Game.Do(game =>
        {
            game.Tavern.SendInfo(Lord);
            // The numbers are a zero, the count of cards, then one hero number per card: a draw of
            // five sends seven numbers.
            Lord.Send("SCLogic_GetHeroCardBack", [0, stars.Length, .. drawn]);
        });
    }
}
